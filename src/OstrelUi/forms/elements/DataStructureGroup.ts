/** The rows of a table. The records are looked up each time: screens may put others in their place. */

import { LOGE } from "../../../framework/bridge/log.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { MobileVylUiListView, type MobileVylUiView } from "../../../framework/ui.ts";
import { Alert } from "../../dialogs/alerts.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { FormRecord } from "../data/boundData.ts";
import type { ElementEntry } from "../data/definition.ts";
import { propertyOf, restoreRow, toRowAddress } from "../data/rows.ts";
import { isOn, memberOf } from "../data/values.ts";
import { FlowArea } from "../layout/FlowArea.ts";
import { toColor } from "../layout/styles.ts";
import { l10n } from "../texts.ts";
import type { DataStructureContainer } from "./DataStructureContainer.ts";
import { formElement } from "./formElement.ts";
import { ItemTemplate, type RowTemplate } from "./ItemTemplate.ts";

export interface RowListDefinition {
  StyleGroup?: string | null;
  ItemTemplate?: { ItemTemplate?: RowTemplate | null } | null;
  Header?: { Header?: { Columns?: ElementEntry[] | null } | null } | null;
  Footer?: ElementEntry | null;
}

export class DataStructureGroup extends formElement(MobileVylUiListView, "DataStructureGroup") {
  declare m_table: DataStructureContainer;
  declare m_styleName: string | null;
  declare m_itemDefinition: RowTemplate;
  // For hosts whose lists show sections: elsewhere the table has its own header and footer alone.
  declare m_headerDefinition: { Columns?: ElementEntry[] | null } | null;
  declare m_footerDefinition: ElementEntry | null;
  /** The rows that came with the table's value, for a record that has none itself. */
  declare m_data: unknown[];
  declare m_containerBinding: string;
  declare m_inSelectionMode: boolean;
  declare m_isReadOnly: boolean;
  /** The first row, from which all have their height. */
  declare m_tempItemView: ItemTemplate | null;
  /** Only the covers change. */
  declare m_isChoosing: boolean;
  /** People are being told that the host has refused something. */
  declare m_isTelling: boolean;

  constructor(table: DataStructureContainer, builder: FormBuilder, definition: RowListDefinition) {
    super(builder);
    this.m_table = table;
    this.m_styleName = definition.StyleGroup ?? null;
    this.m_itemDefinition = definition.ItemTemplate?.ItemTemplate ?? {};
    this.m_headerDefinition = definition.Header?.Header ?? null;
    this.m_footerDefinition = definition.Footer ?? null;
    this.m_isReadOnly = table.IsReadOnly;
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_data = [];
    this.m_containerBinding = "";
    this.m_inSelectionMode = false;
    this.m_isReadOnly = false;
    this.m_tempItemView = null;
    this.m_isChoosing = false;
    this.m_isTelling = false;
  }
  SetAbsoluteWidth(width: number): void {
    this.absoluteWidth = width;
  }
  override SetReadOnly(readOnly: unknown): void {
    if (this.m_isReadOnly === isOn(readOnly)) return;
    this.m_isReadOnly = isOn(readOnly);
    this.Update();
  }

  // Records.

  /** The list in the form's record, which hosts and rules read as well. */
  GetRows(): unknown[] {
    const rows = memberOf(this._GetRecord(), propertyOf(this.m_containerBinding));
    return Array.isArray(rows) ? rows : this.m_data;
  }
  private _GetRecord(): FormRecord | undefined {
    return this.m_builder?._EditedRecord;
  }
  SetData(binding: string, value: unknown): void {
    this.m_builder?.ApplyStyle(this, this.m_styleName, this.m_table.Style);
    this.m_containerBinding = binding;
    this.m_data = Array.isArray(value) ? value : [];
    const record = this._GetRecord();
    const rows = Array.isArray(value) ? value : memberOf(record, propertyOf(binding)) || value;
    if (rows && !Array.isArray(rows)) LOGE("DataStructureContainer supplied with nonarray data");
    // From now on the rows are changed there.
    else if (record && binding) record[propertyOf(binding)] = this.GetRows();
    this._ShowRows();
    this._CallLater(() => this.Update());
  }
  private _ShowRows(): void {
    const { length } = this.GetRows();
    this.SetItemCount(length);
    if (length > 0) this.m_table._ShowRows();
  }

  // Row views.

  override CreateItemView(): MobileVylUiView {
    // Some hosts ask for a row when they hear of the height.
    if (this.m_tempItemView) return this.m_tempItemView;
    const builder = this.m_builder as FormBuilder;
    const row = new ItemTemplate(builder, this.m_itemDefinition);
    row.SetAbsoluteWidth(this.absoluteWidth);
    row._NameBoxes(this.m_table.m_header.GetViews());
    builder.ApplyStyle(row, this.m_itemDefinition.StyleGroup, this.Style);
    row.SetReadOnly(this.m_isReadOnly);
    if (this.GetRowHeight() === 0) {
      this.m_tempItemView = row;
      this.SetRowHeight(builder.calculateMaxHeight(row));
      this.m_tempItemView = null;
    }
    return row;
  }
  override ConfigureItemView(
    view: MobileVylUiView,
    position: number,
    section: number,
    isChosen: boolean,
  ): void {
    const row = view as ItemTemplate;
    if (this.m_inSelectionMode) row.ShowCover(isChosen, () => this._Choose(position, section));
    else row.HideCover();
    if (this.m_isChoosing) return;
    const [own, others] = [row.Style, this.Style].map((style) => toColor(style?.BackgroundColor));
    if (own !== undefined && others !== undefined && own !== others) {
      row.SetBackgroundColor(position % 2 === 0 ? own : others);
    }
    if (row.m_isReadOnly !== this.m_isReadOnly) row.SetReadOnly(this.m_isReadOnly);
    const record = this.GetRows()[position] as FormRecord | undefined;
    row.SetData(toRowAddress(this.m_containerBinding, position), record, position);
  }

  /** None when the definition has no captions. */
  override CreateSectionHeaderView(): MobileVylUiView {
    return this._CreateSectionView(this.m_headerDefinition?.Columns);
  }
  override CreateSectionFooterView(): MobileVylUiView {
    const footer = this.m_footerDefinition;
    return this._CreateSectionView(footer && !("Control" in footer) ? [footer] : null);
  }
  private _CreateSectionView(elements: ElementEntry[] | null | undefined): MobileVylUiView {
    if (!elements) return null as unknown as MobileVylUiView;
    const area = new FlowArea();
    this.m_table._FillArea(area, elements);
    return area;
  }

  // Adding and deleting. What the host refuses is undone: rows are addressed by their places.

  AddRow(): void {
    const rows = this.GetRows();
    const record = this._GetRecord();
    const property = propertyOf(this.m_containerBinding);
    // What the record has there may be no list.
    const before = record?.[property];
    if (record && property) record[property] = rows;
    const row = {};
    rows.push(row);
    this._ShowRows();
    if (this.GetHeight() < rows.length * this.GetRowHeight()) this.ScrollToBottom();
    this.m_table._ShowFirstColumn();
    const answer = this.m_builder?.SendAddRowRequest(this.m_containerBinding, this.m_table.id);
    this._Undo(answer, () => {
      const place = rows.indexOf(row);
      if (place >= 0) rows.splice(place, 1);
      if (rows.length === 0 && record?.[property] === rows) record[property] = before;
    });
  }
  private _Undo(answer: Promise<unknown> | undefined, undo: () => void): void {
    answer?.Then(null, () => {
      const chosen = this.GetSelectedItems().map(({ index }) => this.GetRows()[index]);
      undo();
      if (this.__destroyed) return;
      // They may have other places now.
      this.ResetSelection();
      for (const [place, row] of this.GetRows().entries())
        if (chosen.includes(row)) this.SelectItem(place, 0);
      this._ShowRows();
      this.m_table._ShowWhetherEmpty();
      this._TellRefusal();
    });
  }
  /** Once for all the rows that were deleted together. */
  private _TellRefusal(): void {
    if (this.m_isTelling) return;
    this.m_isTelling = true;
    const onClosed = () => {
      this.m_isTelling = false;
    };
    Alert(l10n.OSTREL_UnknownError, onClosed, l10n.LABEL_Error);
  }

  EnterSelectMode(): void {
    this.m_builder?.BlurInputs();
    this.m_inSelectionMode = true;
    this.SelectionLimit = null;
    this.Update();
  }
  private _Choose(position: number, section: number): void {
    this.m_isChoosing = true;
    try {
      this.ToggleItemSelection(position, section);
    } finally {
      this.m_isChoosing = false;
    }
  }
  /** From the last to the first: each place is right when the host hears of it. */
  DeleteSelection(): void {
    const rows = this.GetRows();
    const before = [...rows];
    const places = this.GetSelectedItems().map(({ index }) => index);
    this.CancelSelection();
    for (const place of places.sort((first, second) => second - first)) {
      const [row] = rows.splice(place, 1);
      const answer = this.m_builder?.SendDeleteRowRequest(this.m_containerBinding, place, this.m_table.id);
      this._Undo(answer, () => restoreRow(rows, before, row));
    }
    this.SetItemCount(rows.length);
  }
  CancelSelection(): void {
    this.m_inSelectionMode = false;
    this.ResetSelection();
    this.Update();
  }
}
