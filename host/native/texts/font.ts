/** The app's one font, and the room that texts take in it. Asking for a width reads nothing from the page. */
import { appWindow } from "../device/appWindow.ts";

export interface Font {
  size: number;
  weight: number;
  italic: boolean;
}

/** Every system has its own, made for its screens. */
const family = "system-ui, sans-serif";
appWindow.root.style.fontFamily = family;

/** A whole number of pixels, so that all lines are alike. The style sheet has the same rule. */
export const lineHeight = (size: number): number => Math.round(size * 1.25);

const canvas = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D;

export function widthOf(text: string, { size, weight, italic }: Font): number {
  canvas.font = `${italic ? "italic " : ""}${weight} ${size}px ${family}`;
  return canvas.measureText(text).width;
}
