/** How a text looks in which something was searched for: the style of a `MobileVylUiFormattedTextView`, as JSON. */

const highlightColor = "#FFFF00";

/** Wherever the searched text occurs, in whatever case, it is marked. Places may overlap. */
export function GetHighlightTextStyle(text: string, highlightText: string, isBold?: boolean): string {
  const bold = { type: "bold" };
  const background = { type: "bgcolor", value: highlightColor };
  const indices = [{ startpos: 0, endpos: text.length, transforms: isBold ? [bold as object] : [] }];
  const searched = highlightText.toLowerCase();
  if (searched) {
    const folded = text.toLowerCase();
    for (let at = folded.indexOf(searched); at >= 0; at = folded.indexOf(searched, at + 1)) {
      indices.push({ startpos: at, endpos: at + searched.length, transforms: [background] });
    }
  }
  return JSON.stringify({ indices });
}
