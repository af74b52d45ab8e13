/** A drop-down beside its label, or below it where there is little room. */
import { HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import type { MobileVylUiDropDownControl } from "../../../framework/ui.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { Configs, margin } from "./shared.ts";

const { width: labelWidth, height: labelHeight } = Configs.ItemLabel;

export class LabeledChoice extends MobileVylUiContainerView {
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_choice: MobileVylUiDropDownControl;
  declare readonly m_choiceWidth: number;

  constructor(text: string, choice: MobileVylUiDropDownControl, choiceWidth: number) {
    super();
    const label = new MobileVylUiTextView();
    label.Configure(Configs.ItemLabel);
    label.SetText(text);
    this.m_label = label;
    this.m_choice = choice;
    this.m_choiceWidth = choiceWidth;
    this.AddView(label);
    this.AddView(choice);
    // Gives a complete layout before the page's width is known: with unlimited room the drop-down
    // simply gets `m_choiceWidth`. The owner's `_Arrange` later calls this again with the real
    // room.
    this.SetRoom(Number.POSITIVE_INFINITY, false);
  }

  /**
   * Can be called repeatedly, as each call sets all positions and sizes anew. In a narrow room of
   * 250, a choice meant to be 300 wide starts at 0 under the label and shrinks to 250.
   */
  SetRoom(room: number, isNarrow: boolean): void {
    const { m_label: label, m_choice: choice } = this;
    const left = isNarrow ? 0 : labelWidth + margin;
    const top = isNarrow ? labelHeight : 0;
    label.SetTextAlignment(isNarrow ? HorizontalAlignment.Left : HorizontalAlignment.Right);
    label.SetDimensions(isNarrow ? room : labelWidth, isNarrow ? labelHeight : choice.m_rowHeight);
    choice.SetLeftPosition(left);
    choice.SetTopPosition(top);
    choice.SetWidth(Math.min(this.m_choiceWidth, room));
    // Comes last because it reads the width just given to the drop-down. One row's height is
    // counted for it.
    this.SetDimensions(left + choice.m_width, top + choice.m_rowHeight);
  }
}
