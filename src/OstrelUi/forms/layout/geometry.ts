/** Where a definition puts a control inside what holds it: at fixed places, or by shares of the width. */
import type { MobileVylUiContainerView } from "../../../framework/ui.ts";
import type { ElementDefinition, StyleGroup } from "../data/definition.ts";
import { isOn, readNumeral } from "../data/values.ts";
import type { FormElement } from "../elements/formElement.ts";

/** What controls stand in: the form's area, a panel, a labelled control, a table's row. */
export type FormParent = MobileVylUiContainerView & {
  /** The width that shares are taken of. */
  absoluteWidth?: number;
  Style?: StyleGroup | null;
  IsFlow?: boolean;
  ContentSpacing?: number;
  ContentPadding?: number;
};

export interface Place {
  left: number;
  top: number;
  width: number;
  height: number;
  isPercent: boolean;
}

const sizeKeys = ["LeftPosition", "TopPosition", "Width", "Height"] as const;

/** Makes numbers of what reads as one; what is absent becomes 0. */
export function CorrectPositioning(definition: ElementDefinition): void {
  for (const key of sizeKeys) definition[key] = readNumeral(definition[key] ?? 0) ?? definition[key];
}

export function readPlace(definition: ElementDefinition): Place {
  CorrectPositioning(definition);
  return {
    left: readNumeral(definition.LeftPosition) ?? 0,
    top: readNumeral(definition.TopPosition) ?? 0,
    width: readNumeral(definition.Width) ?? 0,
    height: readNumeral(definition.Height) ?? 0,
    isPercent: isOn(definition.IsPercent),
  };
}

/** Gives the view a share of its parent's width, from `left` percent on. */
export function alignShare(element: FormElement, parent: FormParent, left: number, width: number): void {
  element.rightShare = 100 - width - left;
  element.AlignRightToRight(parent, element.rightShare, true);
  element.AlignLeftToLeft(parent, left, true);
}
