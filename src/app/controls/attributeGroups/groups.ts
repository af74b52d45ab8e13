/** What elements have in common, as the host describes it. Panes hand the records back as they came. */
import { toText } from "../../../framework/controls/toText.ts";
import { ColorScheme } from "../../schemes.ts";

export interface Attribute {
  alias?: unknown;
  value?: unknown;
}
export interface AttributeGroup {
  label?: string;
  attributes?: Attribute[];
  /** Highlighted now. */
  selected?: boolean;
  /** Red, green and blue, or one number. */
  color?: readonly number[] | number | null;
  /** Of the highlight that shows the group. 0 is none. */
  id?: number | null;
  /** Its values were entered by hand. */
  is_manual?: boolean;
}

/** Opaque, whatever the host says. */
export function colorOf({ color }: AttributeGroup): number {
  if (Array.isArray(color)) {
    const [red = 0, green = 0, blue = 0] = color;
    return ((red << 24) | (green << 16) | (blue << 8) | 0xff) >>> 0;
  }
  return typeof color === "number" ? color : ColorScheme.current.DrawerBackground;
}

export const lineOf = ({ alias, value }: Attribute): string => `${toText(alias)}: ${toText(value)}`;
