/** People highlight by other values than the picked element's: each attribute of a group has a field. */
import {
  HorizontalAlignment,
  TextFieldReturnKeyType,
  TextTransform,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import { LOGW } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiControl, type IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiTextField,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
} from "../../../framework/ui.ts";
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import {
  MVC_COMMAND_FOCUS_TO_MAP,
  MVC_COMMAND_SHOW_POPUP_MESSAGE,
  ORVENDEL_MESSAGE_ShowAttributeGroup,
} from "../../../gen/messages.ts";
import { joinOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import type { AttributeGroup } from "./groups.ts";

/**
 * Read when rows are built, once for a row's own height and once for the distance between rows, so
 * the two agree.
 */
export const ManualEntryDialogConfig = { RowHeight: 32 };

const boxWidth = 320;
const boxHeight = 200;
/**
 * The preferred distance from the top. _PlaceBox goes below it when the height is too small.
 */
const boxTop = 200;
const headerHeight = 48;
const margin = 8;

/**
 * Callers reach these through the dialog's own ValidationTypes field and pass one of them to
 * ShowDialog.
 */
const ValidationTypes = { None: 0, NumbersOnly: 1 } as const;

/** Without spaces around it, and with a point. */
export const isNumber = (text: string) => text !== "" && text === text.trim() && !Number.isNaN(Number(text));

/**
 * One attribute in the dialog: its name on the left, the editable text on the right. The dialog
 * reads the text back from the value field, and takes the name from the label for its messages.
 */
class AttributeRow extends MobileVylUiContainerView {
  declare readonly label: MobileVylUiTextView;
  declare readonly value: MobileVylUiTextField;

  constructor(alias: string, text: string) {
    super();
    this.SetHeight(ManualEntryDialogConfig.RowHeight);
    const label = new MobileVylUiTextView();
    label.Configure({ width: 120, text: { size: 14, color: ColorScheme.current.DrawerForeground } });
    label.SetText(alias);
    label.AlignLeftToLeft(this);
    const value = new MobileVylUiTextField();
    value.Configure({
      width: 100,
      background: 0xffffffff,
      text: { size: 14, color: 0x000000ff, padding: [4, 4, 4, 4], alignment: HorizontalAlignment.Right },
    });
    value.SetTextTransform(TextTransform.NoAutoCapitalization);
    value.SetText(text);
    value.AlignRightToRight(this);
    // Both views are stretched over the row's full height, which is set above.
    for (const view of [label, value]) {
      view.AlignTopToTop(this);
      view.AlignBottomToBottom(this);
      this.AddView(view);
    }
    this.label = label;
    this.value = value;
  }
}

export class ManualEntryDialog extends ConfigurableUiControl {
  declare readonly ValidationTypes: typeof ValidationTypes;
  declare m_hiliteId: number;
  declare m_container: MobileVylUiContainerView;
  /**
   * One row for each entry of m_attributeGroup.attributes, in the same order. SaveGroupDefinition
   * pairs the two by index, so neither may be sorted or filtered alone.
   */
  declare m_rowValues: AttributeRow[];
  declare m_validationType: number;
  declare m_dialog: MobileVylUiContainerView;
  declare m_header: MobileVylUiTextView;
  declare m_cancelButton: MobileVylUiButton;
  declare m_doneButton: MobileVylUiButton;
  declare m_attributeContainer: MobileVylUiContainerView;
  /** A copy: the caller's stays as it is. */
  declare m_attributeGroup: AttributeGroup;
  declare m_focusToMapListener: () => void;

  override _SetDefaults(): void {
    super._SetDefaults();
    // Object.assign is used because TypeScript refuses a plain assignment to a readonly field
    // outside the constructor.
    Object.assign(this, { ValidationTypes });
    this.m_hiliteId = 0;
    this.m_rowValues = [];
    this.m_validationType = ValidationTypes.None;
    this.m_attributeGroup = {};
  }

  /**
   * Builds everything but the attribute rows and leaves the dialog hidden in its container. One
   * instance can be shown many times: ShowDialog fills in labels and rows anew.
   */
  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options?: unknown) {
    super(info, container, options);
    this.m_container = container;
    // The dialog covers the whole container, not just the box, so it also lies over what is beside
    // the box.
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.SetBackgroundColor(0x00000080);

    const box = new MobileVylUiContainerView();
    box.Configure({
      width: boxWidth,
      height: boxHeight,
      background: ColorScheme.current.DrawerBackground,
      corner: { radius: 4 },
    });
    // This centres the box horizontally. Its distance from the top is set later by _PlaceBox.
    box.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
    // A tap on the box or beside it does nothing.
    box.OnPointerUp = () => true;
    this.AddView(box);
    // Must be set before the buttons are made, as _AddButton adds them to m_dialog.
    this.m_dialog = box;

    const header = new MobileVylUiTextView();
    header.Configure({
      height: headerHeight,
      background: ColorScheme.current.DrawerContextPane,
      text: {
        size: 18,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    header.AlignLeftToLeft(box);
    header.AlignRightToRight(box);
    header.AlignTopToTop(box);
    box.AddView(header);
    this.m_header = header;

    this.m_cancelButton = this._AddButton("Cancel", () => this.HideDialog());
    this.m_cancelButton.LeftBottomCorner().Align(box.LeftBottomCorner(), margin, false, margin);
    this.m_doneButton = this._AddButton("Done", () => this.SaveGroupDefinition());
    this.m_doneButton.RightBottomCorner().Align(box.RightBottomCorner(), margin, false, margin);

    // Groups with many values scroll.
    const scroll = new MobileVylUiVerticalScrollView();
    scroll.AlignLeftToLeft(box, LayoutScheme.current.DrawerMarginLeft);
    scroll.AlignRightToRight(box, LayoutScheme.current.DrawerMarginRight);
    scroll.AlignTopToBottom(header, margin);
    // The scroll view ends above Cancel, so the buttons have to be made first and stay visible
    // however many rows there are.
    scroll.AlignBottomToTop(this.m_cancelButton, margin);
    box.AddView(scroll);
    // Holds the rows inside the scroll view. Its height doesn't follow from its children:
    // _Initialize sets it from their number.
    const rows = new MobileVylUiContainerView();
    rows.AlignLeftToLeft(scroll);
    rows.AlignRightToRight(scroll);
    rows.AlignTopToTop(scroll);
    scroll.AddView(rows);
    this.m_attributeContainer = rows;

    container.AddView(this);
    this.Hide();
    this.m_focusToMapListener = () => this.HideDialog();
    this._ListenToMessages(MVC_COMMAND_FOCUS_TO_MAP, this.m_focusToMapListener);
    const close = () => this.HideDialog();
    // The back key does the same as Cancel: it hides the dialog and sends nothing.
    this._UntilEnd(joinOverlays({ views: [this], onBack: close, end: close }));
    // The keyboard may come, or the screen turn, while it is open: all of the box stays in sight.
    this._ListenTo(this, "ELC", (_left: number, _top: number, _width: number, height: number) =>
      this._PlaceBox(height),
    );
  }
  override IsModalView(): boolean {
    return true;
  }
  /**
   * The blank title is replaced by _Initialize each time the dialog is shown, so the buttons
   * follow the current language.
   */
  private _AddButton(id: string, press: () => void): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({
      id,
      width: 80,
      height: 40,
      title: { title: " ", color: ColorScheme.current.DrawerForeground, size: 14 },
    });
    button.OnPressed(press);
    this.m_dialog.AddView(button);
    return button;
  }

  private _PlaceBox(height: number): void {
    // Moves the box up just as far as needed to fit, but never above the top edge. A height of 768
    // gives min(200, 568) = 200, 360 gives 160, and 150 would give -50, which becomes 0.
    this.m_dialog.SetTopInset(Math.max(Math.min(boxTop, height - boxHeight), 0));
  }

  /**
   * The order matters: the group and the validation type must be set before _Initialize, which
   * builds rows from the one and checks them by the other.
   */
  ShowDialog(attributeGroup: AttributeGroup, hiliteId: number, validationType: number): void {
    this.m_hiliteId = hiliteId;
    // The round trip through JSON makes a deep copy. SaveGroupDefinition writes into the attribute
    // objects, and a shallow copy would let those writes reach the caller's group.
    const { attributes, ...group }: AttributeGroup = JSON.parse(JSON.stringify(attributeGroup));
    this.m_attributeGroup = { ...group, attributes: recordsOf(attributes) };
    this.m_validationType = validationType;
    this._PlaceBox(this.m_container.GetHeight());
    this._Initialize();
    this.Show();
    noteChange();
    this.BringToFront();
  }
  _Initialize(): void {
    const { Label_Edit, cancel, done } = OrvendelUi.l10n;
    this.m_header.SetText(Label_Edit);
    this.m_cancelButton.SetLabel(cancel);
    this.m_doneButton.SetLabel(done);
    const container = this.m_attributeContainer;
    // Rows of the previous group are thrown away, along with anything typed in them.
    container.RemoveAllViews();
    const { RowHeight } = ManualEntryDialogConfig;
    const gap = LayoutScheme.current.DrawerControlMargin;
    const rows = (this.m_attributeGroup.attributes ?? []).map(({ alias, value }) =>
      this._BuildDialogRow(toText(alias), toText(value)),
    );
    this.m_rowValues = rows;
    for (const [index, row] of rows.entries()) {
      row.AlignLeftToLeft(container);
      row.AlignRightToRight(container);
      // With a gap of 8, for example, rows would start at 0, 40 and 80.
      row.AlignTopToTop(container, index * (RowHeight + gap));
      container.AddView(row);
      const next = rows[index + 1];
      // Return moves down from field to field. In the last row it tries to save.
      row.value.SetReturnKeyType(next ? TextFieldReturnKeyType.Next : TextFieldReturnKeyType.Go);
      row.value.OnReturnKeyPress = () => (next ? this.OnNext(next) : this.OnReturn(row));
    }
    // There is no gap after the last row: three rows with a gap of 8 would take 3 * 40 - 8 = 112.
    // With no rows the sum is negative, hence the 0.
    container.SetHeight(Math.max(rows.length * (RowHeight + gap) - gap, 0));
    // Checks the initial values too, so Done starts disabled if the group already holds something
    // that is no number.
    this.ValidateInputs();
  }
  _BuildDialogRow(label: string, value: string): AttributeRow {
    const row = new AttributeRow(label, value);
    // Any edit checks all the rows, not just this one, because Done depends on every value.
    row.value.OnChange = () => {
      this.ValidateInputs();
      return false;
    };
    return row;
  }

  /** People may type their language's decimal comma. The host reads points. */
  private _GetValue({ value }: AttributeRow): string {
    const text = value.GetText();
    const hasNumber = this.m_validationType === ValidationTypes.NumbersOnly;
    // Formatting 1.5 shows which mark the current locale uses. Where it is a comma, "-400,5"
    // becomes "-400.5". Just the first comma is replaced, so "1,234,5" turns into "1.234,5", which
    // isNumber refuses. Without NumbersOnly the text stays as typed, commas included.
    return hasNumber && (1.5).toLocaleString().includes(",") ? text.replace(",", ".") : text;
  }
  /** Tells the first value that is none. */
  ValidateInputs(): void {
    // Stays undefined when nothing is to be validated or there are no rows, and Done is enabled
    // then.
    const wrong =
      this.m_validationType === ValidationTypes.NumbersOnly
        ? this.m_rowValues.find((row) => !isNumber(this._GetValue(row)))
        : undefined;
    this.m_doneButton.SetEnabled(!wrong);
    if (!wrong) return;
    const message = sprintf(OrvendelUi.l10n.Message_MustBeNumber_format, wrong.label.GetText());
    // Sent at every check that finds a wrong value, thus also while someone is still typing.
    MobileVyl.Messages.SendToUiThread(new Message(MVC_COMMAND_SHOW_POPUP_MESSAGE, { message }));
  }
  /**
   * Relies on its callers for valid input: Done is disabled while a value is wrong, and OnReturn
   * asks the button first. A new caller has to do likewise.
   */
  SaveGroupDefinition(): void {
    const attributes = this.m_attributeGroup.attributes ?? [];
    for (const [index, row] of this.m_rowValues.entries()) {
      const value = this._GetValue(row);
      // Writes into the dialog's own copy. The value goes out as text, in the form that was
      // validated, with the point in place of a decimal comma.
      attributes[index].value = value;
      LOGW(`key: ${row.label.GetText()} value: ${value}`);
    }
    const request = { definition: this.m_attributeGroup, is_manual: true };
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ShowAttributeGroup, request));
    this.HideDialog();
  }

  OnNext(nextElm: AttributeRow): boolean {
    nextElm.value.RequestKeyboardOpen();
    return true;
  }
  OnReturn(currentElm: AttributeRow): boolean {
    // The button's state stands for the last validation. If it is disabled, the dialog stays open
    // for a correction and just the keyboard closes.
    if (this.m_doneButton.IsEnabled()) this.SaveGroupDefinition();
    currentElm.value.RequestKeyboardClose();
    return true;
  }
  HideDialog(): void {
    // Asks every field, since the dialog doesn't track which one has the keyboard. Before the
    // first ShowDialog there are no rows, and the loop does nothing.
    for (const row of this.m_rowValues) row.value.RequestKeyboardClose();
    this.Hide();
  }
}
