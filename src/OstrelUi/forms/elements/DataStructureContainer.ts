/**
 * A table: captions, a row for each record of a list, and a bar with which people add rows, or choose some and delete them.
 */
import { Borders, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiHorizontalScrollView,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../device.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { ElementDefinition, ElementEntry } from "../data/definition.ts";
import { isOn } from "../data/values.ts";
import { FlowArea } from "../layout/FlowArea.ts";
import { l10n } from "../texts.ts";
import { DataStructureGroup, type RowListDefinition } from "./DataStructureGroup.ts";
import { forControls, formElement } from "./formElement.ts";

/**
 * The most a button gets; a narrow bar on a phone makes it smaller.
 */
const buttonWidth = 100;
const buttonInset = 1;
/** On average. */
const leastColumnWidth = 140;
/** In percent: the columns of a single line may be a little more than the whole. */
const severalLines = 110;

interface TableDefinition extends ElementDefinition {
  Header?: any;
  Body?: { DataStructureGroup?: RowListDefinition } | null;
  Footer?: ElementEntry | null;
}

/**
 * Keeps no records itself. A value goes through SetData to m_body, which holds or looks up the
 * rows and calls back _ShowRows and _ShowWhetherEmpty, so that message and buttons fit the number
 * of rows. The buttons of the bar only pass on to m_body and then switch what is visible.
 */
export class DataStructureContainer extends formElement(MobileVylUiContainerView, "DataStructureContainer") {
  /**
   * Declared only, so no field is initialised after super() has returned. A plain field could wipe
   * out what was set while super() ran.
   */
  declare AllowsEditing: boolean;
  declare AllowsRowAdding: boolean;
  declare AllowsRowDeletion: boolean;
  declare IsReadOnly: boolean;
  declare m_changesFrozen: boolean;
  /** Holds the captions and the rows: on a phone they may be wider than the table. */
  declare m_scrollView: MobileVylUiContainerView;
  declare m_header: FlowArea;
  declare m_body: DataStructureGroup;
  declare m_footer: FlowArea;
  /** The bar. Only the buttons that the definition allows exist. */
  declare m_editFooter: MobileVylUiContainerView;
  declare m_emptyMessage: MobileVylUiTextView;
  declare m_addButton: MobileVylUiTextView | null;
  declare m_editButton: MobileVylUiTextView | null;
  declare m_deleteButton: MobileVylUiTextView | null;
  declare m_cancelButton: MobileVylUiTextView | null;

  constructor(builder: FormBuilder, definition: TableDefinition) {
    super(builder);
    this.AllowsEditing = isOn(definition.AllowsEditing);
    this.AllowsRowAdding = isOn(definition.AllowsRowAdding);
    this.AllowsRowDeletion = isOn(definition.AllowsRowDeletion);
    // Must come before m_body is made, whose constructor copies it.
    this.IsReadOnly = builder._IsReadOnly(definition);
    // The body and the message below are aligned to the views made here.
    this._CreateFrame(definition);
    this.m_body = new DataStructureGroup(this, builder, definition.Body?.DataStructureGroup ?? {});
    this.m_emptyMessage = new MobileVylUiTextView();
    this.m_emptyMessage.SetText(l10n.TEXT_EmptyFormsGridControl1);
    this.m_emptyMessage.SetTextSize(LayoutScheme.current.ButtonFontSize);
    this.m_emptyMessage.SetTextAlignment(HorizontalAlignment.Center);
    this.m_emptyMessage.SetIsMultiline(true);
    this.m_body.LeftTopCorner().Align(this.m_header.LeftBottomCorner());
    this.m_body.RightBottomCorner().Align(this.m_scrollView.RightBottomCorner());
    this.m_scrollView.AddView(this.m_body);
    this.m_emptyMessage.AlignTopToBottom(this.m_header);
    this.m_emptyMessage.AlignLeftToLeft(this);
    this.m_emptyMessage.RightBottomCorner().Align(this.m_editFooter.RightTopCorner());
    this.AddView(this.m_emptyMessage);
    // Until a value brings rows, the message stands in the body's place.
    this.m_body.Hide();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_changesFrozen = true;
    this.m_addButton = null;
    this.m_editButton = null;
    this.m_deleteButton = null;
    this.m_cancelButton = null;
  }
  /**
   * Stacks the parts: the footer at the bottom, the bar upon it, and the scroll view in all that
   * is left above. Header, bar and footer start with no height, so a part that is never filled
   * takes no room.
   */
  private _CreateFrame(definition: TableDefinition): void {
    this.m_scrollView = DeviceIsPhone()
      ? new MobileVylUiHorizontalScrollView()
      : new MobileVylUiContainerView();
    this.m_header = new FlowArea();
    this.m_header._SetGaps(definition);
    this.m_header.SetHeight(0);
    this.m_header.LeftTopCorner().Align(this.m_scrollView.LeftTopCorner());
    this.m_header.AlignRightToRight(this.m_scrollView);
    this.m_scrollView.AddView(this.m_header);
    this.m_footer = new FlowArea();
    this.m_footer.LeftBottomCorner().Align(this.LeftBottomCorner());
    this.m_editFooter = new MobileVylUiContainerView();
    this.m_editFooter.LeftBottomCorner().Align(this.m_footer.LeftTopCorner());
    for (const view of [this.m_footer, this.m_editFooter]) {
      view.AlignRightToRight(this);
      view.SetHeight(0);
      this.AddView(view);
    }
    this.m_scrollView.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_scrollView.RightBottomCorner().Align(this.m_editFooter.RightTopCorner());
    this.AddView(this.m_scrollView);
  }

  /** Once it has its width. */
  CompleteBuild(definition: TableDefinition): void {
    const least = this._GetLeastRowWidth();
    const width = Math.max(this.absoluteWidth, least);
    // Also where there is room for all now: the phone may be turned.
    if (least > 0) {
      const widen = (room: number) => {
        for (const view of [this.m_header, this.m_body]) view.SetWidth(Math.max(room, least));
      };
      widen(width);
      // Runs again whenever the scroll view gets another size. With a least width of 280, a room
      // of 600 gives 600 and a room of 200 gives 280.
      this._ListenTo(this.m_scrollView, "ELC", (_left: number, _top: number, room: number) => widen(room));
    }
    this.m_header.absoluteWidth = width;
    this.m_body.SetAbsoluteWidth(width);
    this.BuildHeader(definition.Header?.Header);
    this.BuildFooter(definition.Footer);
    this.BuildEditFooter();
  }
  /** Shares of a phone's width would leave too little of each value, unless they stand in several lines. */
  private _GetLeastRowWidth(): number {
    const columns = (this.m_body.m_itemDefinition.Columns ?? []).flatMap((entry) => Object.values(entry));
    const shares = columns.reduce(
      (sum, { IsPercent, Width }) => sum + (isOn(IsPercent) ? Number(Width) : 0),
      0,
    );
    return DeviceIsPhone() && shares < severalLines ? columns.length * leastColumnWidth : 0;
  }
  BuildHeader(header?: { Columns?: ElementEntry[] | null } | null): void {
    // Without captions the header keeps its height of 0 and the rows begin at the top.
    if (!header?.Columns) return;
    this._FillArea(this.m_header, header.Columns);
    for (const cell of this.m_header.GetViews()) {
      cell.SetBackgroundColor(238, 240, 243);
      cell.SetBorderColor(255, 255, 255);
      cell.SetBorderWidth(1, Borders.All);
    }
  }
  BuildFooter(footer?: ElementEntry | null): void {
    if (footer && !("Control" in footer)) this._FillArea(this.m_footer, [footer]);
  }
  _FillArea(area: FlowArea, elements: ElementEntry[]): void {
    // The header already has its width, perhaps more than the table's, and keeps it. The footer
    // and the section views of m_body have none yet and take the table's.
    area.absoluteWidth ||= this.absoluteWidth;
    this.m_builder?._BuildApart(elements, area);
    // Only after building, since the height comes from the controls now in the area.
    area.SetHeight(this.m_builder?.calculateMaxHeight(area) ?? 0);
  }

  // The bar.

  BuildEditFooter(): void {
    // Without AllowsEditing the other two have no effect. The bar then keeps its height of 0 and
    // the buttons stay null, which is why they are called with ?. elsewhere.
    if (!this.AllowsEditing || !(this.AllowsRowAdding || this.AllowsRowDeletion)) return;
    this.m_editFooter.SetHeight(LayoutScheme.current.ButtonHeight);
    // Beside a phone's list of forms there is little room for two.
    if (DeviceIsPhone()) {
      this._ListenTo(this.m_editFooter, "ELC", (_left: number, _top: number, width: number) => {
        const buttons = this.m_editFooter.GetViews();
        // Two buttons must fit side by side: a bar of 150 gives each 73, and from 204 on they have
        // their full 100. The views are read at each event because the buttons are added only
        // after this.
        for (const button of buttons) button.SetWidth(Math.min(buttonWidth, width / 2 - 2 * buttonInset));
      });
    }
    if (this.AllowsRowAdding) {
      this.m_addButton = this._CreateButton(l10n.BUTTON_Add, "left", () => this.AddPressed());
      // The other text tells people to use the button that exists now.
      this.m_emptyMessage.SetText(l10n.TEXT_EmptyFormsGridControl2);
    }
    if (!this.AllowsRowDeletion) return;
    this.m_cancelButton = this._CreateButton(l10n.BUTTON_Cancel, "left", () => this.CancelPressed());
    this.m_editButton = this._CreateButton(l10n.BUTTON_Edit, "right", () => this.EditPressed());
    this.m_deleteButton = this._CreateButton(l10n.BUTTON_Delete, "right", () => this.DeletePressed());
    // Cancel shares its place with Add, and Delete with Edit, so only one of each pair may be
    // visible. Edit also waits until there are rows.
    for (const button of [this.m_cancelButton, this.m_editButton, this.m_deleteButton]) button.Hide();
  }
  private _CreateButton(text: string, side: "left" | "right", onPressed: () => void): MobileVylUiTextView {
    const button = new MobileVylUiTextView();
    button.Configure({
      background: ColorScheme.current.BasicTextButtonBackground,
      corner: { radius: LayoutScheme.current.ButtonCornerRadius },
      text: {
        text,
        size: LayoutScheme.current.ButtonFontSize,
        color: ColorScheme.current.BasicTextButtonText,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    button.SetWidth(buttonWidth);
    if (side === "left") button.AlignLeftToLeft(this.m_editFooter, buttonInset);
    else button.AlignRightToRight(this.m_editFooter, buttonInset);
    button.AlignTopToTop(this.m_editFooter);
    button.AlignBottomToBottom(this.m_editFooter);
    button.RegisterPlatformTargetPressGestureListener();
    button.OnPressGesture = onPressed;
    this.m_editFooter.AddView(button);
    return button;
  }

  AddPressed(): void {
    // The row appears at once; m_body takes it out again if the host refuses.
    this.m_body.AddRow();
  }
  EditPressed(): void {
    this.m_addButton?.Hide();
    this.m_editButton?.Hide();
    this.m_deleteButton?.Show();
    this.m_cancelButton?.Show();
    this.m_body.EnterSelectMode();
  }
  DeletePressed(): void {
    // Also ends the selection mode in m_body. The buttons follow afterwards, when the number of
    // remaining rows is known.
    this.m_body.DeleteSelection();
    this.ExitSelectMode();
  }
  CancelPressed(): void {
    this.m_body.CancelSelection();
    this.ExitSelectMode();
  }
  ExitSelectMode(): void {
    this.m_addButton?.Show();
    this.m_editButton?.Show();
    this.m_deleteButton?.Hide();
    this.m_cancelButton?.Hide();
    // Has to come last: it hides Edit again if no row is left.
    this._ShowWhetherEmpty();
  }

  _ShowRows(): void {
    this.m_body.Show();
    this.m_emptyMessage.Hide();
    // A refused deletion can bring a row back while people are choosing again. Edit must not
    // appear over Delete then.
    if (!this.m_body.m_inSelectionMode) this.m_editButton?.Show();
  }
  /** Without it nobody sees where an empty row begins. */
  _ShowFirstColumn(): void {
    if (this.m_scrollView instanceof MobileVylUiHorizontalScrollView) this.m_scrollView.ScrollToLeft();
  }
  _ShowWhetherEmpty(): void {
    // Handles the empty table only; _ShowRows does the opposite.
    if (this.m_body.GetRows().length > 0) return;
    this.m_body.Hide();
    this.m_emptyMessage.Show();
    this.m_editButton?.Hide();
  }

  // What every control has.

  override _ShowValue(value: unknown, dataType: string | undefined): void {
    // A list may come as JSON text: "[{}]" becomes one empty record. An empty string is passed on
    // as it is, since parsing it would throw.
    this.SetData(dataType === "Array" && typeof value === "string" && value ? JSON.parse(value) : value);
  }
  SetData(value: unknown): void {
    this.m_body.SetData(this.Binding ?? "", value);
  }
  override SetReadOnly(readOnly: unknown): void {
    // Null or undefined means that nothing is said about it, so the present state stays.
    if (readOnly == null) return;
    this.IsReadOnly = isOn(readOnly);
    this.m_body.SetReadOnly(readOnly);
  }
  override FreezeChanges(): void {
    this.m_changesFrozen = true;
    // Reaches the controls of the footer only.
    forControls(this.m_footer, (control) => control.FreezeChanges());
  }
  /** Rows do so by themselves. */
  override UnfreezeChanges(): void {
    this.m_changesFrozen = false;
    forControls(this.m_footer, (control) => control.UnfreezeChanges());
  }
}
