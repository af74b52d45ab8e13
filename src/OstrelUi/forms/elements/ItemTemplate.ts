/** A row of a table: a control for each column. It will show many records. */
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { FormRecord } from "../data/boundData.ts";
import type { ElementEntry } from "../data/definition.ts";
import { propertyOf } from "../data/rows.ts";
import { isOn } from "../data/values.ts";
import { FlowArea } from "../layout/FlowArea.ts";
import { l10n } from "../texts.ts";
import { Button } from "./Button.ts";
import { Checkbox } from "./Checkbox.ts";
import {
  type FormElement,
  type FormInput,
  forControls,
  formContainer,
  isFormElement,
} from "./formElement.ts";
import { showControl } from "./Panel.ts";

export interface RowTemplate {
  /**
   * Null or left out gives a row without controls.
   */
  Columns?: ElementEntry[] | null;
  StyleGroup?: string | null;
  ContentPadding?: unknown;
  ContentSpacing?: unknown;
}

/**
 * Asks whether the property is there, not what it holds, so an input that is marked as refused is
 * still an input.
 */
const isInput = (control: FormElement): control is FormInput => "m_valid" in control;

/**
 * The `| 0` makes signed 32-bit numbers of colours above 0x7fffffff: 0xa9a9a9aa becomes
 * -1448498774.
 */
const coverColors = { chosen: 0xa9a9a9aa | 0, others: 0xdcdcdcaa | 0 };

/** Lies over the row while rows are being chosen. Fingers, keys and screen readers have it in place of the controls. */
class RowCover extends MobileVylUiContainerView {
  /**
   * Has to be set right after the cover is made, since the tooltip is read from the row.
   */
  declare m_row: ItemTemplate;
  declare m_isChosen: boolean;

  override IsModalView(): boolean {
    return true;
  }
  IsSelected(): boolean {
    return this.m_isChosen;
  }
  GetTooltip(): string {
    return this.m_row._GetName();
  }
}

/**
 * The constructor only keeps the columns and makes the cover. `SetAbsoluteWidth` then makes the
 * controls, and `SetData` fills them, again and again as the row gets other records.
 */
export class ItemTemplate extends formContainer(FlowArea, "ItemTemplate") {
  declare columns: ElementEntry[];
  declare m_cover: RowCover;
  declare m_isReadOnly: boolean;
  declare m_record: FormRecord | undefined;

  constructor(builder: FormBuilder, template: RowTemplate) {
    super(builder);
    this._SetGaps(template);
    this.columns = template.Columns ?? [];
    this.m_cover = new RowCover();
    this.m_cover.m_row = this;
    this.m_cover.RegisterPlatformTargetPressGestureListener();
    this.m_cover.FitInView(this);
    this.m_cover.Hide();
  }
  /**
   * The `declare` fields have no initializers of their own, so their first values come from here.
   * The constructor puts the template's columns in afterwards.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.columns = [];
    this.m_isReadOnly = false;
    this.m_record = undefined;
  }

  /** Makes the controls. */
  SetAbsoluteWidth(width: number): void {
    this.absoluteWidth = width;
    this.m_builder?._BuildApart(this.columns, this);
    // `SetReadOnly` may have been called before there were controls, so the kept state is applied
    // to the new ones.
    this.SetReadOnly(this.m_isReadOnly);
  }
  /** A box without a text of its own goes by its column's caption. */
  _NameBoxes(captions: readonly MobileVylUiView[]): void {
    // Filtered before counting, so that other views don't shift the columns: the first cell goes
    // with `captions[0]` even if another view stands before it.
    const cells = this.GetViews().filter((view) => isFormElement(view) && view.rowNumber > 0);
    for (const [column, cell] of cells.entries()) {
      const caption = captions[column];
      // With fewer captions than cells the caption is undefined, fails this test and leaves the
      // box as it is.
      if (cell instanceof Checkbox && caption instanceof MobileVylUiTextView)
        cell._SetCaption(caption.GetText());
    }
  }
  override SetReadOnly(readOnly: unknown): void {
    // Kept for controls that are made later, and for those that get their state back when a rule's
    // record goes.
    this.m_isReadOnly = isOn(readOnly);
    super.SetReadOnly(readOnly);
  }

  ShowCover(isChosen: boolean, onPressed: () => void): void {
    this.m_cover.SetBackgroundColor(isChosen ? coverColors.chosen : coverColors.others);
    this.m_cover.m_isChosen = isChosen;
    this.m_cover.OnPressGesture = onPressed;
    this.m_cover.Show();
    // The controls were made after the cover, and would otherwise lie over it.
    this.m_cover.BringToFront();
  }
  HideCover(): void {
    this.m_cover.Hide();
  }
  /** What it shows. */
  _GetName(): string {
    const texts: string[] = [];
    forControls(this, (control) => {
      // A control with a text input inside, such as a drop-down, is read through that; others are
      // read themselves.
      const { m_textInput: input = control } = control as { m_textInput?: MobileVylUiView };
      if (input instanceof MobileVylUiTextView) texts.push(input.GetText());
    });
    // The texts "Pump", "" and "3" give "Pump, 3". If nothing is left, the row goes by the label
    // for empty ones.
    return texts.filter(Boolean).join(", ") || l10n.LABEL_Empty;
  }

  /** Shows a record, or nothing when there is none at that place. */
  SetData(address: string, record: FormRecord | undefined, position: number): void {
    // Compared by reference: the same object shown again keeps what rules have set, while a copy
    // with equal values loses it.
    if (record !== this.m_record) this._ForgetRecord(this);
    this.m_record = record;
    this.containerBinding = address;
    for (const view of this.GetViews()) {
      if (view instanceof Button) view.DataStructureGroupPosition = position;
    }
    this.SetViewData(this, address, record);
  }
  /** What rules have done was about another record, and so is what people are picking. */
  private _ForgetRecord(container: MobileVylUiContainerView): void {
    forControls(container, (control) => {
      control._CloseAttached();
      const { m_defaultBackgroundColor: color } = control;
      // Null means that no colour was noted. The test is against null because 0 is a colour, too.
      if (color !== null) control.SetBackgroundColor(color);
      if (control.m_isSetByRule) {
        showControl(control, true);
        // Goes back to the state of the row, which may itself be read-only.
        control.SetReadOnly(this.m_isReadOnly);
        control.m_defaultBackgroundColor = null;
        control.m_isSetByRule = false;
      }
      if (control instanceof MobileVylUiContainerView) this._ForgetRecord(control);
    });
  }
  /** Each control has the property that it is bound to itself, wherever in the row it stands. */
  SetViewData(container: MobileVylUiContainerView, address: string, record: FormRecord | undefined): void {
    forControls(container, (control) => {
      // These two only hold other controls, so the search goes on inside them with the same
      // address and record.
      const isLeaf = control.formControlType !== "LabeledControl" && control.formControlType !== "Panel";
      if (isLeaf) this._Fill(control, address, record);
      else this.SetViewData(control as unknown as MobileVylUiContainerView, address, record);
    });
  }
  private _Fill(control: FormElement, address: string, record: FormRecord | undefined): void {
    const builder = this.m_builder;
    const { Binding: binding } = control;
    // Captions and pictures are the same in every row.
    if (!binding && !isInput(control)) return;
    control.FreezeChanges();
    // An input without a binding is emptied as well, so that nothing typed for one record stays
    // for the next.
    if (!binding || !record) control.Clear();
    if (!binding || !builder) return;
    control.containerBinding = address;
    const property = propertyOf(binding);
    const isRefused = record !== undefined && builder._IsRefused(record, property);
    if (record) {
      // Writes into the record itself: a missing or null property becomes an empty text there,
      // while 0 and false stay.
      record[property] ??= "";
      // Types are kept under the full binding, values in the record under the property alone.
      const dataType = builder.m_bindingDataTypeDic[builder.ConvertToFullBinding(binding)];
      builder.SetDataOnElement(control, record[property], dataType);
    }
    // Comes after the value, and without a record too: then `isRefused` is false and the mark of
    // the record before goes.
    if (isInput(control)) control.SetValid(!isRefused);
    control.UnfreezeChanges();
  }
}
