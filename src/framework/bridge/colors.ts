/** Colours packed into one signed 32-bit number. Views take red in the top byte, alpha in the lowest. */

/** What every colour setter takes: one packed colour, or red, green, blue and maybe alpha, 0 to 255 each. */
export type Color = [packed: number] | [r: number, g: number, b: number, a?: number];

export function getPackedColorInt(...color: Color): number {
  const [r, g, b, a = 255] = color;
  if (g === undefined || b === undefined) return r ?? 0;
  return (r << 24) | (g << 16) | (b << 8) | a;
}

/** The order that the host's text and icon colours take: alpha in the top byte. */
export function rgbaToArgb(rgba: number): number {
  return (rgba << 24) | (rgba >>> 8);
}
