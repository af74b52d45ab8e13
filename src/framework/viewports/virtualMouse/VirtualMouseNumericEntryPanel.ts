/** The key pad on which a value is put together. Enter has the host work it out, and the field gets what comes back. */
import { Cursor, HorizontalAlignment, VerticalAlignment } from "../../bridge/enums.ts";
import { MobileVylUiTextView } from "../../controls/MobileVylUiTextView.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { Colors } from "./colors.ts";
import { pressNumericKey } from "./numericEntry.ts";
import { setIcon } from "./pictures.ts";
import { textOf } from "./texts.ts";
import { RegularVirtualMouseButton } from "./VirtualMouseButtonBase.ts";
import type { VirtualMouseNumericEntryTextView } from "./VirtualMouseNumericEntryTextView.ts";
import type { VirtualMouseTolvexDrawPanel } from "./VirtualMouseTolvexDrawPanel.ts";

/**
 * With a step of 48, the fifth key starts at 4 * 48 = 192 and ends at 234, both across and down.
 * That fits the 250 by 244 that the owner gives this panel.
 */
const keySize = 42;
/** From one key to the next. */
const step = keySize + 6;

/** By rows. Enter takes two by two. */
const keys = [
  ["", "", "", "", "backspace"],
  ["7", "8", "9", "/", "+"],
  ["4", "5", "6", "*", "-"],
  ["1", "2", "3", "Enter", ""],
  ["0", ".", ":", "", ""],
];

/**
 * The label's text is the only store for what has been typed. A key press reads it, changes it and
 * writes it back, and the hint standing there counts as an empty value.
 */
export class VirtualMouseNumericEntryPanel extends MobileVylUiContainerView {
  declare readonly m_tolvexDrawPanel: VirtualMouseTolvexDrawPanel;
  declare readonly m_hint: string;
  declare readonly m_valueLabel: MobileVylUiTextView;
  /** The field that gets the value. Null while the key pad is closed. */
  declare m_activeTextView: VirtualMouseNumericEntryTextView | null;

  constructor(panel: VirtualMouseTolvexDrawPanel) {
    super();
    this.m_tolvexDrawPanel = panel;
    // Has to be set before the first _ShowValue, which falls back to it for an empty value.
    this.m_hint = textOf("EnterAValue");
    this.SetCursor(Cursor.None);
    this.m_valueLabel = this._AddValueLabel();
    this._ShowValue("");
    for (const [row, names] of keys.entries()) {
      // An empty name leaves its place free. In the first row that is the room for the value
      // label, beside Enter it is the room that the large key covers.
      for (const [column, name] of names.entries()) if (name) this._AddKey(name, column * step, row * step);
    }
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_activeTextView = null;
  }

  private _AddValueLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    // Spans four columns: 3 * 48 + 42 = 186, which ends 6 short of the backspace key at 192.
    label.SetDimensions(3 * step + keySize, keySize);
    label.SetTextSize(14);
    label.SetTextAlignment(HorizontalAlignment.Right);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextPadding(8, 4, 8, 4);
    label.SetBackgroundColor(Colors.VirtualMouseTextViewBackground);
    label.SetCornerRadius(4);
    label.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(label);
    return label;
  }

  private _AddKey(name: string, left: number, top: number): void {
    const key = new RegularVirtualMouseButton();
    if (name === "backspace") setIcon(key, "Backspace");
    else key.SetLabel(name);
    // 48 + 42 = 90 each way, so the key at column 3, row 3 also covers column 4 and row 4.
    if (name === "Enter") key.SetDimensions(step + keySize, step + keySize);
    key.OnPressed(() => (name === "Enter" ? this.Submit() : this.HandleKey(name)));
    key.LeftTopCorner().Align(this.LeftTopCorner(), left, false, top);
    this.AddView(key);
  }

  private _GetValue(): string {
    const text = this.m_valueLabel.GetText();
    // Without this the first key would be added to the hint's words.
    return text === this.m_hint ? "" : text;
  }
  private _ShowValue(value: string): void {
    this.m_valueLabel.SetText(value || this.m_hint);
    this.m_valueLabel.SetTextColor(
      value ? Colors.VirtualMouseTextViewForeground : Colors.VirtualMouseTextViewHint,
    );
  }

  SetActiveTextView(field: VirtualMouseNumericEntryTextView): void {
    this.m_activeTextView = field;
  }

  HandleKey(key: string): void {
    this._ShowValue(pressNumericKey(this._GetValue(), key));
  }

  /** An answer that comes when the key pad has closed, or is open for another field, changes nothing. */
  Submit(): void {
    const panel = this.m_tolvexDrawPanel;
    // Remembered at the press, because m_activeTextView may be null or another field by the time
    // the answer comes.
    const field = this.m_activeTextView;
    panel.GetVirtualMouse().EvaluateTextFieldValue((value) => {
      // The last check is needed besides the field: a change of compass mode takes the key pad
      // away without OnClose, and then m_activeTextView still holds the same field.
      if (this.__destroyed || !field || field !== this.m_activeTextView || !panel._IsOnTop(this)) return;
      // Runs the field's OnChange, through which the owner sends the value to the host. A text
      // equal to the present one sends nothing.
      field.SetText(value);
      panel.CloseNumericEntryPanel();
    }, this._GetValue());
  }

  OnClose(): void {
    this._ShowValue("");
    this.m_activeTextView = null;
  }
}
