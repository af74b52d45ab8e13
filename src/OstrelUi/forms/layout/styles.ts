/** The looks that a definition names, and how a control inherits those of what it stands in. */
import { Borders, FontStyle, FontWeight, HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGW } from "../../../framework/bridge/log.ts";
import { MobileVylUiTextView, type MobileVylUiView } from "../../../framework/ui.ts";
import type { StyleGroup } from "../data/definition.ts";
import { isOn, readNumeral } from "../data/values.ts";

export const white = 0xffffffff | 0;
/** Of what can be read and not changed. */
export const readOnlyColors = { text: 0x4d575fff, background: 0xeef0f3ff | 0 };

const keys = [
  "BackgroundColor",
  "BorderColor",
  "BorderSide",
  "BorderWidth",
  "FontColor",
  "FontFamily",
  "FontSize",
  "IsBold",
  "IsItalic",
  "IsUnderlined",
  "TextAlignment",
] as const;

/** A new style: the child's settings, and the parent's where the child has none. A setting of null is one. */
export function MergeStyles(parent: StyleGroup | null | undefined, child: StyleGroup): StyleGroup {
  const merged: Record<string, unknown> = {};
  for (const key of keys) {
    if (key in child) merged[key] = child[key];
    else if (parent) merged[key] = parent[key];
  }
  return merged;
}

/** "#" or "0x" before six or eight digits becomes "0x" before eight. A number stays as it is, also one in decimal digits. */
export function convertHtmlColorCodeToHexadecimal(color: string | number): string | number {
  if (typeof color === "number") return color;
  const text = color.startsWith("#") ? `0x${color.slice(1)}` : color;
  return text.length === 8 && text.startsWith("0x") ? `${text}ff` : text;
}

/** The packed colour that a definition or a script writes; none when it can't be read. */
export function toColor(color: unknown): number | undefined {
  if (typeof color !== "string" && typeof color !== "number") return undefined;
  const packed = Number(convertHtmlColorCodeToHexadecimal(color));
  return color === "" || Number.isNaN(packed) ? undefined : packed | 0;
}

export function showBox(view: MobileVylUiView, style: StyleGroup): void {
  const background = toColor(style.BackgroundColor);
  if (background !== undefined) view.SetBackgroundColor(background);
  const border = toColor(style.BorderColor);
  if (border !== undefined) view.SetBorderColor(border);
  // Its bits are those of `Borders`.
  view.SetBorderWidth(readNumeral(style.BorderWidth) ?? 0, readNumeral(style.BorderSide) || Borders.All);
}

export function showText(view: MobileVylUiView | null, style: StyleGroup): void {
  if (style.FontFamily) LOGW("FontFamily is not supported");
  if (isOn(style.IsUnderlined)) LOGW("Underline is not supported");
  if (!(view instanceof MobileVylUiTextView)) return;
  const color = toColor(style.FontColor);
  if (color !== undefined) view.SetTextColor(color);
  const size = readNumeral(style.FontSize);
  if (size) view.SetTextSize(size);
  if (style.IsBold != null) view.SetTextWeight(isOn(style.IsBold) ? FontWeight.Bold : FontWeight.Normal);
  if (style.IsItalic != null) view.SetTextStyle(isOn(style.IsItalic) ? FontStyle.Italic : FontStyle.Normal);
  const alignment = [HorizontalAlignment.Left, HorizontalAlignment.Center, HorizontalAlignment.Right];
  const chosen = alignment.find((value) => value === readNumeral(style.TextAlignment));
  if (chosen) view.SetTextAlignment(chosen);
}
