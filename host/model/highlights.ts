/** Which attribute groups are highlighted in the open model, and in which colours. */
import type { Color } from "./description.ts";
import type { SharedAttributes } from "./Model.ts";
import { session } from "./session.ts";

export interface ShownGroup extends SharedAttributes {
  id: number;
  /** Red, green, blue. */
  color: [number, number, number];
  /** Made from values that somebody typed. */
  isManual: boolean;
  /** From whose facts it was chosen. */
  elementId: number | null;
}

const colors: Color[] = [0x8e44c9, 0x0fa3a3, 0xd9487d, 0x5b8c1a, 0x3f6fe0, 0xb8860b];

let shown: ShownGroup[] = [];
let lastId = 0;

const show = (groups: ShownGroup[]): void => {
  shown = groups;
  session.setHighlights(
    new Map(
      groups.map((group) => {
        const [red, green, blue] = group.color;
        const elements = session.model?.elementsOf(group) ?? [];
        return [group.id, { color: (red << 16) | (green << 8) | blue, elements }];
      }),
    ),
  );
};

const isSame = (a: SharedAttributes, b: SharedAttributes): boolean =>
  a.label === b.label &&
  a.attributes.every(({ value }, i) => String(value) === String(b.attributes[i]?.value));

export const highlights = {
  get all(): readonly ShownGroup[] {
    return shown;
  },

  /** The highlight with the same values. */
  find: (group: SharedAttributes): ShownGroup | undefined => shown.find((other) => isSame(group, other)),

  /** An element has one group highlighted at a time: the last takes the place of the one before. */
  add({ label, attributes }: SharedAttributes, elementId: number | null, isManual: boolean): ShownGroup {
    lastId += 1;
    const color = colors[lastId % colors.length];
    const group: ShownGroup = {
      id: lastId,
      label,
      attributes,
      color: [color >> 16, (color >> 8) & 0xff, color & 0xff],
      isManual,
      elementId,
    };
    const others = shown.filter(
      (other) => !isSame(group, other) && (elementId === null || other.elementId !== elementId),
    );
    show([...others, group]);
    return group;
  },

  remove(ids: readonly number[]): void {
    show(shown.filter(({ id }) => !ids.includes(id)));
  },
};

// They end with the view that they were made in.
session.onChange((change) => {
  if (change === "highlights" && session.highlights.size === 0) shown = [];
});
