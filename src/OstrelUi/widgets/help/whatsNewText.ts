/** Plain text with stars around what is to be bold, as a text and the style for `SetFormattedText`. */
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";

interface Range {
  startpos: number;
  endpos: number;
  transforms: { type: string; value?: string }[];
}

const textColor = `#${(OstrelUiBalloonTipScheme.Color.TextDark >>> 8).toString(16).padStart(6, "0")}`;

export function PrepareTextAndStyle(text: string): { message: string; messageStyle: string } {
  const indices: Range[] = [];
  // Every second part stands between two stars. A last star without a partner marks nothing.
  const parts = text.split("*");
  const boldParts = Math.floor((parts.length - 1) / 2);
  let position = 0;
  for (const [index, part] of parts.entries()) {
    const end = position + part.length;
    if (index % 2 === 1 && index < 2 * boldParts) {
      indices.push({ startpos: position, endpos: end, transforms: [{ type: "bold" }] });
    }
    position = end;
  }
  indices.push({ startpos: 0, endpos: position, transforms: [{ type: "color", value: textColor }] });
  return { message: parts.join(""), messageStyle: JSON.stringify({ indices }) };
}
