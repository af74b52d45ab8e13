/** The inspections of this device, all of them or one inspector's; or those nearby. Their dates have a colour for how urgent they are. */
import type { MobileVylUiDropDownControl, MobileVylUiView } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { readDate } from "../../../OstrelUi/text/dates.ts";
import { textOf } from "../../../OstrelUi/widgets/table/tableCells.ts";
import { recordsOf } from "../../recordsOf.ts";
import { tell } from "../requests.ts";
import {
  dateColumn,
  formatDistance,
  type ListColumn,
  type ListRow,
  locateColumn,
  margin,
  placeOf,
  setOptionCount,
  TablePageViewGroup,
  textColumn,
} from "./TablePageViewGroup.ts";

/**
 * BY_INSPECTOR being 0 lets a page that is opened without a mode fall back to it in OnLoad.
 */
const ListMode = { BY_INSPECTOR: 0, NEARBY: 1 } as const;

type Data = Readonly<Record<string, any>>;
interface InspectionInfo {
  Inspection?: Data | null;
  InspectionType?: Data | null;
  CategoryType?: Data | null;
  Works?: Data | null;
  ValidationReport?: Data | null;
  InspectionSite?: Data | null;
}
interface Inspector {
  INSPECTOR_NAME?: string;
  USER_ID?: unknown;
}
/**
 * The underscored fields keep the records as they were sent, since the form and the map take those
 * and not the texts of the cells.
 */
interface InspectionRow extends ListRow {
  Schedule: string;
  ValidationState: unknown;
  InspectorId?: unknown;
  _Inspection?: Data | null;
  _Site?: Data | null;
}

/**
 * Its id of -1 is also what toRow gives an inspection without an inspector, so such rows show
 * under "All" and under no real inspector.
 */
const everybody: Inspector = { INSPECTOR_NAME: "All", USER_ID: -1 };

/**
 * Made anew for each page, because the table's header writes its sort icon into every column
 * object. The place has to stay first, as a press on column 0 leads to the map, and the date
 * second, as the list is first sorted by column 1.
 */
const inspectorColumns = (): ListColumn[] => [
  locateColumn(),
  dateColumn("Schedule Date", "Schedule"),
  // Long words, such as "Reinstatement", stay whole.
  textColumn("Type", "Type", 108),
  textColumn("Category", "Category", 120),
  textColumn("Promoter", "Promoter", 152),
  dateColumn("Works Start", "WorksStart"),
  dateColumn("Works End", "WorksEnd"),
  textColumn("Works Reference #", "WorksRefNum", 128),
  dateColumn("Guarantee Date", "GuaranteeDate"),
  textColumn("Street", "Street", 148),
  textColumn("Town", "Town", 128),
];
const nearbyColumns = (): ListColumn[] => [
  locateColumn(),
  dateColumn("Schedule Date", "Schedule"),
  textColumn("Type", "Type", 128),
  textColumn("Category", "Category", 128),
  textColumn("Inspector", "InspectorName", 192),
  textColumn("Distance (m)", "Distance", 128),
  textColumn("Works Reference #", "WorksRefNum", 128),
  textColumn("Street", "Street", 192),
  textColumn("Town", "Town", 160),
];

/** What has become of an inspection on this device. Others are as the server has sent them. */
const states = { changed: 0, sent: 2 };
const colors = {
  changed: 0x00bfffff,
  sent: 0xffffffff,
  due: 0xff0000ff,
  dueSoon: 0xffff00ff,
  later: 0x00ff00ff,
  /** The row's own. */
  none: 0x00000000,
};
/**
 * In milliseconds, 604,800,000, to compare with differences of getTime.
 */
const week = 7 * 24 * 60 * 60 * 1000;

/**
 * OnLoad builds the controls and each OnActivate asks for the rows. They are kept unfiltered in
 * m_inspectionInfo, so that another inspector can be chosen without asking again; the table gets
 * what the filter leaves of them.
 */
export class ZOVInspectionListViewGroup extends TablePageViewGroup<InspectionRow> {
  static ListMode = ListMode;

  m_listMode: number = ListMode.BY_INSPECTOR;
  /** As the table shows them while no inspector is chosen. */
  m_inspectionInfo: InspectionRow[] = [];
  /**
   * In the order of the picker's options: the index of an option is the index here, with everybody
   * at 0.
   */
  m_inspectors: Inspector[] = [];
  /**
   * While this is null, a refresh shows everybody's rows and, if there is a picker, goes on to ask
   * for the inspectors. Once it is set, refreshes keep the choice and don't ask for them again.
   */
  m_activeInspectorFilter: Inspector | null = null;
  /**
   * Stays null in the nearby list, which is how _Refresh knows that no inspectors are needed.
   */
  m_inspectorPicker: MobileVylUiDropDownControl | null = null;

  override GetName(): string {
    return "ZOVInspectionList";
  }

  override OnLoad({ mode }: { mode?: number } = {}): void {
    this.m_listMode = mode || ListMode.BY_INSPECTOR;
    const bar = this._AddPage();
    if (this.m_listMode === ListMode.NEARBY) {
      this._AddTable(nearbyColumns(), bar, 2 * margin);
    } else {
      const label = this._AddLabel("Inspection list for");
      label.LeftTopCorner().Align(bar.LeftBottomCorner(), margin, false, margin);
      this.m_inspectorPicker = this._AddPicker(
        label,
        DeviceIsPhone(),
        (index) => textOf(this.m_inspectors[index]?.INSPECTOR_NAME),
        (index) => this._OnInspectorSelected(index),
      );
      this._AddTable(inspectorColumns(), label);
    }
    // One whose form has closed meanwhile.
    this._ListenToMessages("ZOV.Message.Signal.InspectionPushed", () => {
      // With a form open nothing is done, as OnActivate refreshes after it anyway. Otherwise the
      // scroll offset is handed on, so that the list doesn't jump to its top under people's hands.
      if (!this.GetPresentedViewGroup()) this._Refresh(this.m_table.grid.GetScrollOffset());
    });
  }
  protected override _OnRowFilled(cells: readonly MobileVylUiView[], row: InspectionRow | null): void {
    const scheduled = this.m_table.Columns.findIndex(({ key }) => key === "Schedule");
    // A colour is set even for an empty row, because the cell may still have that of the row it
    // showed before.
    cells[scheduled].SetBackgroundColor(row ? this.GetRowColor(row) : colors.none);
  }
  /**
   * What has happened on this device goes before the date. Without such a state, a date three days
   * ahead leaves 259,200,000 ms, within the week, and gives dueSoon; eight days ahead gives later;
   * one that has passed, or is this very moment, gives due. A date that can't be read gives no
   * colour.
   */
  GetRowColor({ ValidationState, Schedule }: Pick<InspectionRow, "ValidationState" | "Schedule">): number {
    if (ValidationState === states.changed) return colors.changed;
    if (ValidationState === states.sent) return colors.sent;
    const date = readDate(Schedule);
    if (!date) return colors.none;
    const rest = date.getTime() - Date.now();
    if (rest <= 0) return colors.due;
    return rest <= week ? colors.dueSoon : colors.later;
  }

  /** Also after a form: what was changed in it shows at once. */
  override OnActivate(): void {
    this._Refresh();
  }
  /**
   * People can't leave the page between _BeginActivation and _EndActivation, so every way through
   * here has to reach the latter: on failure, after the rows, or after the inspectors.
   */
  private _Refresh(offset = 0): void {
    this._BeginActivation();
    // The names are those of two methods below, which take the same callback.
    const request = this.m_listMode === ListMode.NEARBY ? "GetInspectionInfoNearby" : "GetInspectionInfo";
    this[request]((rows) => {
      if (!rows) {
        // Rows from an earlier answer stay in the table, and the offer to retry appears only if it
        // is empty.
        this._EndActivation();
        this._ShowUnavailable(() => this.OnActivate());
        return;
      }
      // Has to come before the filter, which reads this field.
      this.m_inspectionInfo = rows;
      this.FilterTableByInspector(this.m_activeInspectorFilter ?? everybody);
      // Only now does the table hold the new rows that the offset is meant for.
      if (offset > 0) this.m_table.grid.ScrollToVerticalOffset(offset);
      if (!this.m_inspectorPicker || this.m_activeInspectorFilter) this._EndActivation();
      else this._LoadInspectors();
    });
  }
  private _LoadInspectors(): void {
    this.GetInspectors((inspectors) => {
      // Without an answer "All" is still offered, so the list remains usable.
      this.m_inspectors = [everybody, ...(inspectors ?? [])];
      if (this.m_inspectorPicker) setOptionCount(this.m_inspectorPicker, this.m_inspectors.length);
      this.m_inspectorPicker?.SelectOption(0);
      this._EndActivation();
    });
  }

  private _OnInspectorSelected(index: number): void {
    this.m_activeInspectorFilter = this.m_inspectors[index];
    this.FilterTableByInspector(this.m_activeInspectorFilter);
  }
  /**
   * Ids are compared strictly, so a USER_ID of 7 doesn't match an InspectorId of "7". The filter
   * makes a new array and leaves m_inspectionInfo whole.
   */
  FilterTableByInspector({ USER_ID }: Inspector): void {
    const isEverybody = USER_ID === everybody.USER_ID;
    const rows = this.m_inspectionInfo;
    this._ShowRows(isEverybody ? rows : rows.filter(({ InspectorId }) => InspectorId === USER_ID));
  }

  // Each gives null when there is no answer.

  GetInspectionInfo(callback: (rows: InspectionRow[] | null) => unknown): void {
    this._Ask("GetInspectionInfo", {}, (answer: InspectionAnswer) => toRows(answer), callback);
  }
  GetInspectionInfoNearby(callback: (rows: InspectionRow[] | null) => unknown): void {
    this._Ask("GetInspectionInfoNearby", {}, (answer: InspectionAnswer) => toRows(answer), callback);
  }
  GetInspectors(callback: (inspectors: Inspector[] | null) => unknown): void {
    const read = ({ inspectors }: { inspectors?: Inspector[] }) => recordsOf(inspectors);
    this._Ask("GetInspectors", {}, read, callback);
  }

  protected override _OpenForm(row: InspectionRow): void {
    this.OnInspectionFormSelected(row);
  }
  OnInspectionFormSelected({ _Inspection }: InspectionRow): void {
    this._PresentForm("ZOVInspectionForm", { inspection: _Inspection });
  }
  protected override _MarkOnMap({ _Site }: InspectionRow): void {
    // A site without an id can't be picked out among the symbols, so the map is just zoomed to the
    // place.
    if (_Site?.$JxInstanceId) tell("SelectSiteIcon", { site: _Site });
  }
}

interface InspectionAnswer {
  inspectionInfo?: (InspectionInfo | null)[];
  /** Of those nearby, in the same order. */
  distances?: unknown[];
}

function toRows({ inspectionInfo, distances }: InspectionAnswer): InspectionRow[] {
  if (!Array.isArray(inspectionInfo)) return [];
  // Empty entries are dropped while the index still counts them, which keeps the distances paired:
  // of [a, null, c] with [10, 20, 30], c gets 30. Filtering first would give it 20.
  return inspectionInfo.flatMap((info, index) => (info ? [toRow(info, distances?.[index])] : []));
}

/** With what either list shows. */
function toRow(info: InspectionInfo, distance: unknown): InspectionRow & Data {
  // Any part of the answer may be missing; the empty objects turn its cells blank instead of
  // failing the whole list.
  const inspection = info.Inspection ?? {};
  const type = info.InspectionType ?? {};
  const works = info.Works ?? {};
  const site = info.InspectionSite ?? {};
  // The keys are those of the columns in both lists. A distance of 12.6 shows as "13", while
  // NumericSortValues keeps 12.6 for sorting. The place is that of the works, or the site's if the
  // works lack a coordinate; with neither, Locate is false.
  return {
    Schedule: inspection.INSP_DATE || "",
    Type: [type.INSP_TYPE, type.INSP_TYPE_NAME].map(textOf).filter(Boolean).join(" - "),
    Category: info.CategoryType?.INSP_CATEGORY_NAME || "",
    Promoter: works.PROMOTER_ORG_NAME || "",
    WorksStart: works.START_DATE || "",
    WorksEnd: works.END_DATE || "",
    WorksRefNum: inspection.WORKS_REF || "",
    GuaranteeDate: works.SITE_GUARANTEE_DATE || "",
    Street: works.STR_DESCR || "",
    Town: works.STR_TOWN || "",
    InspectorId: inspection.INSPECTOR_ID || -1,
    InspectorName: inspection.INSPECTOR_NAME || "",
    Distance: formatDistance(distance),
    NumericSortValues: { Distance: distance ?? null },
    ValidationState: info.ValidationReport?.STATE,
    _Inspection: info.Inspection,
    _Site: info.InspectionSite,
    ...placeOf([works.X_COORD, works.Y_COORD], [site.X_COORD, site.Y_COORD]),
  };
}
