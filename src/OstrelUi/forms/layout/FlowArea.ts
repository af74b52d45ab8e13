/** Lets the controls in it follow one another: a table's header, its footer and its rows. */
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import type { ElementDefinition, StyleGroup } from "../data/definition.ts";
import { readNumeral } from "../data/values.ts";
import type { FormElement } from "../elements/formElement.ts";
import type { FlowPanel } from "./flow.ts";

/**
 * Holds the state that placeInFlow in flow.ts reads and moves on: the last element, the row above
 * and the tallest one so far. The width has to be set before controls are placed; at 0, a second
 * control of width 50 has -50 left and begins a new row.
 */
export class FlowArea extends MobileVylUiContainerView implements FlowPanel {
  declare absoluteWidth: number;
  declare Style: StyleGroup | null;
  declare IsFlow: boolean;
  declare ContentSpacing: number;
  declare ContentPadding: number;
  declare leftElement: FormElement | null;
  declare topElement: FormElement | null;
  declare tallestElement: FormElement | null;
  declare needsScrollPadding: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.absoluteWidth = 0;
    this.Style = null;
    this.IsFlow = true;
    this.ContentSpacing = 0;
    this.ContentPadding = 0;
    this.leftElement = null;
    this.topElement = null;
    this.tallestElement = null;
    this.needsScrollPadding = false;
  }

  /**
   * Numbers may come as text. What is absent or doesn't read as a number becomes 0, so the
   * controls then touch.
   */
  _SetGaps({
    ContentSpacing,
    ContentPadding,
  }: Pick<ElementDefinition, "ContentSpacing" | "ContentPadding">): void {
    this.ContentSpacing = readNumeral(ContentSpacing) ?? 0;
    this.ContentPadding = readNumeral(ContentPadding) ?? 0;
  }
}
