/** How wide texts are. The letters are drawn with the same font. */
export const letterFont = (height: number): string => `500 ${height}px system-ui, sans-serif`;

const size = 100;
let context: CanvasRenderingContext2D | null | undefined;

/** For letters 1 high. */
export function widthOfText(text: string): number {
  if (context === undefined) {
    context = typeof document === "undefined" ? null : document.createElement("canvas").getContext("2d");
    if (context) context.font = letterFont(size);
  }
  return context ? context.measureText(text).width / size : text.length * 0.55;
}

/** Breaks at line ends, and between words where a line would be wider. */
export function linesOf(text: string, width: number): string[] {
  return text.split("\n").flatMap((paragraph) => {
    const lines: string[] = [];
    let line = "";
    for (const word of paragraph.split(" ")) {
      const longer = line ? `${line} ${word}` : word;
      if (line && widthOfText(longer) > width) {
        lines.push(line);
        line = word;
      } else line = longer;
    }
    return [...lines, line];
  });
}
