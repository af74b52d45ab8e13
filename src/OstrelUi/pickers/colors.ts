/** The forms that colours take in the kit: packed words 0xRRGGBBAA, numbers 0xRRGGBB, and records. */

export interface ColorRecord {
  red: number;
  green: number;
  blue: number;
  /** Opaque when left out. */
  alpha?: number;
}

/** A number is a packed word, or 0xRRGGBB when it doesn't include the alpha. */
export function packColor(color: ColorRecord | number, includesAlpha = true): number {
  if (typeof color === "number") return (includesAlpha ? color : (color << 8) | 0xff) >>> 0;
  const { red, green, blue, alpha = 0xff } = color;
  return ((red << 24) | (green << 16) | (blue << 8) | alpha) >>> 0;
}

export function unpackColor(word: number): Required<ColorRecord> {
  const byte = (shift: number) => (word >>> shift) & 0xff;
  return { red: byte(24), green: byte(16), blue: byte(8), alpha: byte(0) };
}
