/** The scale of heights as the layer draws it on desktops, whose hosts have none. */
import { FontWeight, HorizontalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { sprintf } from "../text/sprintf.ts";
import type { ElevationIndicator } from "./OstrelUiElevationIndicatorView.ts";

/** From the right edge to the texts at the scale. The marks' texts reach beyond that edge. */
const ELEVATION_RIGHT_OFFSET = 12;
const markInset = -3;
const textWidth = 200;

// Distances from the top. The marks move between the first and the last.
const MAX_ELEVATION_TOP_OFFSET = 0;
const MID_ELEVATION_TOP_OFFSET = 102;
const MIN_ELEVATION_TOP_OFFSET = 197;
/**
 * The keys also form the field names, as `max` leads to `m_maxText`, so a key and its field must
 * be renamed together.
 */
const tops = { max: MAX_ELEVATION_TOP_OFFSET, mid: MID_ELEVATION_TOP_OFFSET, min: MIN_ELEVATION_TOP_OFFSET };
type ScaleName = keyof typeof tops;
/** A text at the scale gives way to a mark that comes closer than this. */
const clearance = 14;
/** How much of the range lies between two marks at least. */
const separation = 0.08;

/**
 * Keeps the heights and the unit's label, and draws them as three fixed texts at the scale and up
 * to two marks that move along it. The setters store a value and call `SetElevationText`, which
 * works everything out anew from the fields. The heights may therefore arrive in any order.
 */
export class ElevationIndicatorViewWpf extends MobileVylUiContainerView implements ElevationIndicator {
  declare m_maxElevation: number | undefined;
  declare m_minElevation: number | undefined;
  declare m_currentElevation: number | undefined;
  declare m_alternateElevation: number | undefined;
  declare m_elevationLabel: string | undefined;
  declare m_alternateElevationEnabled: boolean;
  declare m_elevationIndicator: MobileVylUiImageView;
  declare m_minText: ShadowedText;
  declare m_midText: ShadowedText;
  declare m_currentText: ShadowedText;
  declare m_alternateText: ShadowedText;
  declare m_maxText: ShadowedText;

  constructor() {
    super();
    this.SetDimensions(300, 300);
    this.AddElevationIndicatorView();
  }
  AddElevationIndicatorView(): void {
    const scale = new MobileVylUiImageView();
    scale.SetPath(new MobileVylUiResourcePath("ElevationIndicator.png"));
    scale.SetDimensions(14, 200);
    scale.AlignRightToRight(this);
    scale.AlignTopToTop(this, 13);
    this.AddView(scale);
    this.m_elevationIndicator = scale;
    // These texts must exist before the first setter runs, since each redraw writes to them.
    this.m_minText = new ShadowedText(this, ELEVATION_RIGHT_OFFSET, tops.min);
    this.m_midText = new ShadowedText(this, ELEVATION_RIGHT_OFFSET, tops.mid);
    this.m_currentText = new ShadowedText(this, markInset);
    this.m_alternateText = new ShadowedText(this, markInset);
    this.m_maxText = new ShadowedText(this, ELEVATION_RIGHT_OFFSET, tops.max);
    // The alternate mark stays hidden until a redraw finds it enabled.
    this.m_alternateText.SetShown(false);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_alternateElevationEnabled = false;
  }

  SetMaxElevation(value: number): void {
    // An equal value changes nothing on the screen, so the redraw is spared.
    if (value === this.m_maxElevation) return;
    this.m_maxElevation = value;
    this.SetElevationText();
  }
  GetMaxElevation(): number | undefined {
    return this.m_maxElevation;
  }
  SetMinElevation(value: number): void {
    if (value === this.m_minElevation) return;
    this.m_minElevation = value;
    this.SetElevationText();
  }
  GetMinElevation(): number | undefined {
    return this.m_minElevation;
  }
  SetCurrentElevation(value: number): void {
    if (value === this.m_currentElevation) return;
    this.m_currentElevation = value;
    this.SetElevationText();
  }
  GetCurrentElevation(): number | undefined {
    return this.m_currentElevation;
  }
  SetElevationLabel(value: string): void {
    if (value === this.m_elevationLabel) return;
    this.m_elevationLabel = value;
    this.SetElevationText();
  }
  GetElevationLabel(): string | undefined {
    return this.m_elevationLabel;
  }
  /** Shows with the next change. */
  EnableAlternateElevation(enable: boolean): void {
    this.m_alternateElevationEnabled = enable;
  }
  /**
   * Giving a value also turns the alternate mark on, without a call of `EnableAlternateElevation`.
   */
  SetAlternateElevation(value: number): void {
    this.m_alternateElevationEnabled = true;
    if (value === this.m_alternateElevation) return;
    this.m_alternateElevation = value;
    this.SetElevationText();
  }
  GetAlternateElevation(): number | undefined {
    return this.m_alternateElevation;
  }

  /** Draws it again. */
  SetElevationText(): void {
    // Heights may still be unset here. A missing maximum falls back to the minimum and a missing
    // alternate to the current height, so the order of these lines matters.
    const {
      m_minElevation: min = 0,
      m_maxElevation: max = min,
      m_currentElevation: current = 0,
      m_alternateElevation: alternate = current,
      m_elevationLabel: label = "",
    } = this;
    const write = (value: number, pattern = "%.1f%s") => sprintf(pattern, value, label);
    // What stands on flat ground is at the bottom.
    const shareOf = (value: number) =>
      value > max ? 1 : value > min && max > min ? (value - min) / (max - min) : 0;
    // Shares of the range, held between 0 and 1. From 100 to 300, a height of 150 is at 0.25, 350
    // at 1 and 50 at 0.
    const marks = { current: shareOf(current), alternate: shareOf(alternate) };
    const hasAlternate = this.m_alternateElevationEnabled;
    // Keeps the two marks from being written over each other: the lower one stays and the higher
    // one moves up. With current at 0.5 and alternate at 0.45, current goes to 0.53. If they are
    // equal, current is the one that moves. Two marks at 1 put it at 1.08, above the end of the
    // scale.
    if (hasAlternate && Math.abs(marks.current - marks.alternate) <= separation) {
      if (marks.current >= marks.alternate) marks.current = marks.alternate + separation;
      else marks.alternate = marks.current + separation;
    }
    const covered: number[] = [];
    const placeMark = (name: keyof typeof marks, value: number) => {
      // A share of 1 is at the top and 0 at the bottom: 0.25 gives 197 * 0.75 = 147.75. The text
      // still shows the real height, even where the mark was moved or held at an end.
      const top = tops.max + (tops.min - tops.max) * (1 - marks[name]);
      this[`m_${name}Text`].Show(write(value, "%.1f%s >"), top);
      covered.push(top);
    };
    placeMark("current", current);
    this.m_alternateText.SetShown(hasAlternate);
    // A hidden alternate mark is not placed, so it covers none of the texts at the scale.
    if (hasAlternate) placeMark("alternate", alternate);
    const values = { max, mid: min + (max - min) / 2, min };
    // Runs after the marks are placed, because `covered` must be complete. A covered text is
    // emptied, not hidden, and is written again by the next redraw that finds it free.
    for (const name of Object.keys(tops) as ScaleName[]) {
      const isCovered = covered.some((top) => covers(top, name));
      this[`m_${name}Text`].Show(isCovered ? "" : write(values[name]));
    }
  }
}

/** A mark may lie above the scale's end, when another one has pushed it there. */
function covers(top: number, name: ScaleName): boolean {
  // Raising `top` to the end of the scale matters for a pushed mark: a share of 1.08 lies at
  // -15.76, which is more than 14 from the top text, yet it has to count as covering it. A
  // distance of exactly 14 does not cover.
  return Math.abs(Math.max(top, tops.max) - tops[name]) < clearance;
}

/** White, with a black copy behind it that lies one unit further right and down. */
class ShadowedText {
  readonly #container: MobileVylUiContainerView;
  readonly text: MobileVylUiTextView;
  readonly #shadow: MobileVylUiTextView;

  constructor(container: MobileVylUiContainerView, rightInset: number, top = 0) {
    // Must be set first, as `#add` and `#place` use it.
    this.#container = container;
    // The shadow is added before the white text so that it lies behind it. An inset smaller by one
    // moves it one unit to the right.
    this.#shadow = this.#add(0x000000ff, rightInset - 1);
    this.#shadow.SetTextWeight(FontWeight.Bold);
    this.text = this.#add(0xffffffff, rightInset);
    this.#place(top);
  }
  #add(color: number, rightInset: number): MobileVylUiTextView {
    const isPhone = DeviceIsPhone();
    const view = new MobileVylUiTextView();
    view.SetDimensions(textWidth, isPhone ? 24 : 30);
    view.SetTextSize(isPhone ? 12 : 18);
    view.SetTextColor(color);
    view.SetTextAlignment(HorizontalAlignment.Right);
    view.AlignRightToRight(this.#container, rightInset);
    this.#container.AddView(view);
    return view;
  }
  /**
   * Moves both copies together, which keeps the shadow one unit lower.
   */
  #place(top: number): void {
    this.text.AlignTopToTop(this.#container, top);
    this.#shadow.AlignTopToTop(this.#container, top + 1);
  }

  Show(text: string, top?: number): void {
    this.text.SetText(text);
    this.#shadow.SetText(text);
    // Without `top` the text stays where it is. The test is for undefined because 0 is a valid
    // place, the top of the scale.
    if (top !== undefined) this.#place(top);
  }
  /**
   * Both copies change together, or a shadow would be left standing alone. Their text and place
   * are kept.
   */
  SetShown(isShown: boolean): void {
    for (const view of [this.text, this.#shadow]) {
      if (isShown) view.Show();
      else view.Hide();
    }
  }
}
