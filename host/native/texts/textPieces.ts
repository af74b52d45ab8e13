/** Texts with styled ranges, as pieces that each have one look. */

export interface TextPiece {
  text: string;
  bold?: boolean;
  color?: string;
  background?: string;
}

interface Range {
  startpos: number;
  endpos: number;
  transforms: Array<{ type: "bold" | "color" | "bgcolor"; value?: string }>;
}

/** Applies the ranges of the layer's style text, later ones over earlier ones. One that makes no sense changes nothing. */
export function applyStyle(text: string, style: string): TextPiece[] {
  try {
    return split(text, JSON.parse(style).indices);
  } catch {
    return [{ text }];
  }
}

function split(text: string, ranges: Range[]): TextPiece[] {
  const edges = ranges.flatMap(({ startpos, endpos }) => [startpos, endpos]);
  const inside = edges.filter((edge) => edge > 0 && edge < text.length);
  const bounds = [...new Set([0, ...inside, text.length])].sort((a, b) => a - b);
  return bounds.slice(1).map((end, i) => {
    const start = bounds[i];
    const piece = { text: text.slice(start, end) };
    const covering = ranges.filter(({ startpos, endpos }) => startpos <= start && endpos >= end);
    return Object.assign(piece, ...covering.flatMap(({ transforms }) => transforms.map(look)));
  });
}

/** Texts come from servers, too: nothing but a colour gets into a style. */
const isColor = (value = ""): boolean => /^#[0-9a-f]{6}$/i.test(value);

function look({ type, value }: Range["transforms"][number]): Omit<TextPiece, "text"> {
  if (type === "bold") return { bold: true };
  if (!isColor(value)) return {};
  return type === "color" ? { color: value } : { background: value };
}

/** What lies between two places in the text. */
export function slicePieces(pieces: TextPiece[], from: number, to: number): TextPiece[] {
  let start = 0;
  const slices = pieces.map((piece) => {
    const slice = piece.text.slice(Math.max(from - start, 0), Math.max(to - start, 0));
    start += piece.text.length;
    return { ...piece, text: slice };
  });
  return slices.filter(({ text }) => text !== "");
}

/**
 * The part in the text's middle, or at its beginning, that must go for the rest and the ellipsis to fit. As little as
 * possible, and no half characters.
 */
export function findCut(
  text: string,
  keepsHead: boolean,
  fits: (from: number, to: number) => boolean,
): [number, number] {
  const characters = [...text];
  const positions = [0];
  for (const character of characters) positions.push((positions.at(-1) as number) + character.length);
  const cutKeeping = (count: number): [number, number] => {
    const head = keepsHead ? Math.ceil(count / 2) : 0;
    return [positions[head], positions[characters.length - (count - head)]];
  };
  let kept = 0;
  let tooMany = characters.length;
  while (tooMany - kept > 1) {
    const count = (kept + tooMany) >> 1;
    if (fits(...cutKeeping(count))) kept = count;
    else tooMany = count;
  }
  return cutKeeping(kept);
}
