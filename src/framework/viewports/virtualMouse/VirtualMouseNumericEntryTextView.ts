/** A field for a value. It takes no keys: a press opens the key pad for it. */
import { Cursor, HorizontalAlignment, VerticalAlignment } from "../../bridge/enums.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiTextView } from "../../controls/MobileVylUiTextView.ts";
import { Colors } from "./colors.ts";
import type { VirtualMouseTolvexDrawPanel } from "./VirtualMouseTolvexDrawPanel.ts";

export class VirtualMouseNumericEntryTextView extends MobileVylUiButton {
  declare readonly m_tolvexDrawPanel: VirtualMouseTolvexDrawPanel;
  /** Stands there while the field is empty. */
  declare readonly m_hint: string;

  constructor(panel: VirtualMouseTolvexDrawPanel, hint: string) {
    super();
    this.m_tolvexDrawPanel = panel;
    this.m_hint = hint;
    this.SetLabel(hint);
    const label = this._GetLabel();
    label.SetInset(4);
    label.SetLeftInset(12);
    label.SetTextColor(Colors.VirtualMouseTextViewHint);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextSize(16);
    this.SetBackgroundColor(Colors.VirtualMouseTextViewBackground);
    this.SetCornerRadius(4);
    this.SetCursor(Cursor.None);
  }
  private _GetLabel(): MobileVylUiTextView {
    return this.GetLabelView() as MobileVylUiTextView;
  }

  GetText(): string {
    const text = this._GetLabel().GetText();
    return text === this.m_hint ? "" : text;
  }
  SetText(text: string): void {
    if (text === this.GetText()) return;
    const label = this._GetLabel();
    const isEmpty = text === "";
    label.SetText(isEmpty ? this.m_hint : text);
    label.SetTextColor(isEmpty ? Colors.VirtualMouseTextViewHint : Colors.VirtualMouseTextViewForeground);
    label.SetTextAlignment(isEmpty ? HorizontalAlignment.Left : HorizontalAlignment.Right);
    this.OnChange();
  }
  /** For the owner: the text is another one, whoever set it. */
  OnChange(): void {}

  override _OnPressed(): void {
    this.m_tolvexDrawPanel.ShowNumericEntryPanel(this);
  }
  /** It looks the same in every state. */
  override _OnApplyStyle(): void {}
}
