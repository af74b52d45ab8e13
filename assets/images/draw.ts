/**
 * The pencil case of the app's images. A drawing is made of SVG path data on a grid of 24 by 24, in lines 2 thick;
 * what has a size of its own says so with `sized`. Holes are real holes, so that an image still reads when the host
 * fills it with a single colour.
 */

export interface Drawing {
  /** SVG elements. */
  readonly body: string;
  readonly width: number;
  readonly height: number;
}

/**
 * Drawings by the name that the layer asks for, without its ending. Braces list variants: "trash{,_32}" is both
 * "trash" and "trash_32". A plain text is drawn on the grid, and path data alone is a line.
 */
export type Drawings = Readonly<Record<string, string | Drawing>>;

export const grid = 24;

/** Dark on light, unless the host tints the image. */
export const ink = "currentColor";
export const white = "#FFFFFF";
export const blue = "#1497EA";
export const red = "#E5393A";
export const orange = "#F18C00";
export const night = "#2A2F34";

export function line(path: string, colour = ink, width = 0): string {
  return `<path d="${path}" stroke="${colour}"${width ? ` stroke-width="${width}"` : ""}/>`;
}

export function solid(path: string, colour = ink): string {
  return `<path d="${path}" fill="${colour}"/>`;
}

/** Path data of a circle, or of an ellipse. */
export function circle(x: number, y: number, rx: number, ry = rx): string {
  return `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0z`;
}

export function rect(x: number, y: number, width: number, height: number): string {
  return `M${x} ${y}h${width}v${height}h${-width}z`;
}

/** Punches `holes`, drawn in ink, out of `body`. One in a drawing. */
export function cut(body: string, holes: string): string {
  const mask = `<mask id="cut" maskUnits="userSpaceOnUse"><path d="M-9-9h999v999H-9z" fill="#FFF"/><g color="#000">`;
  return `${mask}${holes}</g></mask><g mask="url(#cut)">${body}</g>`;
}

/** Strikes a line drawing through: off, hidden, missing. */
export function crossedOut(path: string): string {
  return cut(line(path), line("M3 3l18 18", ink, 6)) + line("M4 4l16 16");
}

export function placed(transform: string, body: string): string {
  return `<g transform="${transform}">${body}</g>`;
}

export function faded(opacity: number, body: string): string {
  return `<g opacity="${opacity}">${body}</g>`;
}

export function sized(width: number, height: number, body: string): Drawing {
  return { body, width, height };
}

/** All names of the tables, each with its drawing. */
export function named(drawings: Drawings): Map<string, Drawing> {
  return new Map(
    Object.entries(drawings).flatMap(([names, drawing]) =>
      variants(names).map((name): [string, Drawing] => {
        if (typeof drawing !== "string") return [name, drawing];
        return [name, sized(grid, grid, drawing.startsWith("M") ? line(drawing) : drawing)];
      }),
    ),
  );
}

/** "a{b,c{1,2}}" is ab, ac1, ac2. */
function variants(names: string): string[] {
  const inner = /^(.*)\{([^{}]*)\}(.*)$/.exec(names);
  if (!inner) return [names];
  const [, before, choices, after] = inner;
  return choices.split(",").flatMap((choice) => variants(before + choice + after));
}
