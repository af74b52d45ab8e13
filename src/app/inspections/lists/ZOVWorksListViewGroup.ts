/** The works in a street, in those of a town, or in all. The page begins with the street that is selected on the map. */
import type { MobileVylUiDropDownControl } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { textOf } from "../../../OstrelUi/widgets/table/tableCells.ts";
import { recordsOf } from "../../recordsOf.ts";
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

type Data = Readonly<Record<string, any>>;
interface Street {
  STR_USRN?: unknown;
  STR_TOWN?: string;
  STR_DESCR?: string;
}
/** Streets of one name have an option each. */
interface StreetOption {
  /**
   * Not unique, so streets are told apart by STR_USRN.
   */
  name: string;
  /** What the host is asked for. */
  street: Street | Street[];
}
/**
 * The whole record goes along for the form, which needs more than the cells show.
 */
interface WorksRow extends ListRow {
  _Works: Data;
}

/**
 * New objects for each page, as the header keeps its sort icon in them. The first sort is by the
 * works reference, column 1.
 */
const columns = (): ListColumn[] => [
  locateColumn(),
  textColumn("Works Ref_Phase No", "WorksRef_PhaseNo", 192),
  textColumn("Status", "Status", 120),
  textColumn("Site", "Site", 88),
  dateColumn("Start", "Start"),
  dateColumn("End", "End"),
  textColumn("Length", "Length", 88),
  textColumn("Width", "Width", 88),
  textColumn("Location", "Location", 142),
  textColumn("Distance (m)", "Distance", 88),
];

/**
 * Stands first in both pickers. The code goes by that index 0 and not by this text.
 */
const all = "<All>";
/** On phones, where the two pickers stand below each other. */
const labelWidth = 48;

/** Plain order of the codes. */
const byCode = (one: string, other: string): number => (one < other ? -1 : Number(one > other));

/**
 * Choices run one way: a town fills the street options and selects the first of them, and
 * selecting a street asks for its works. At the start the streets are loaded, then the street
 * selected on the map, and _SelectStreet sends both through the same handlers that people's
 * choices take.
 */
export class ZOVWorksListViewGroup extends TablePageViewGroup<WorksRow> {
  m_works: WorksRow[] = [];
  /**
   * All that were sent, whatever town is chosen; each choice of a town filters them afresh.
   */
  m_streets: Street[] = [];
  /** The options. None before the streets are there. */
  m_townNames: string[] = [];
  /**
   * The first holds an array with every street of the chosen town, each of the others a single
   * street.
   */
  m_streetOptions: StreetOption[] = [];
  /** Null stands for all. */
  m_selectedTown: string | null = null;
  m_selectedStreet: string | null = null;
  /** While the page chooses a town, in order to choose a street of it. */
  m_ignoreStreetSelection = false;
  m_townPicker!: MobileVylUiDropDownControl;
  m_streetPicker!: MobileVylUiDropDownControl;

  override GetName(): string {
    return "ZOVWorksList";
  }

  override OnLoad(): void {
    const isPhone = DeviceIsPhone();
    const bar = this._AddPage();
    const town = this._AddLabel("Town");
    town.LeftTopCorner().Align(bar.LeftBottomCorner(), margin, false, margin);
    // Made before the street's label, which is placed beside this picker on wider screens.
    this.m_townPicker = this._AddPicker(
      town,
      isPhone,
      (index) => this.m_townNames[index] ?? "",
      (index) => this._OnTownSelected(index),
    );
    const street = this._AddLabel("Street");
    if (isPhone) {
      // One width for both, so that the pickers below each other begin at the same edge.
      for (const label of [town, street]) label.SetWidth(labelWidth);
      street.LeftTopCorner().Align(town.LeftBottomCorner(), 0, false, margin);
    } else {
      street.AlignLeftToRight(this.m_townPicker, 2 * margin);
      street.AlignTopToTop(town);
    }
    this.m_streetPicker = this._AddPicker(
      street,
      true,
      (index) => this.m_streetOptions[index]?.name ?? "",
      (index) => this._OnStreetSelected(index),
    );
    this._AddTable(columns(), street);
  }

  /** Once for each load: after a form, everything is as it was. */
  override OnActivate(): void {
    // The names are filled only once the streets have come, so a retry after a failure gets past
    // this check.
    if (this.m_townNames.length > 0) return;
    this._BeginActivation();
    this.GetStreets((streets) => {
      if (!streets) {
        this._EndActivation();
        this._ShowUnavailable(() => this.OnActivate());
        return;
      }
      this.InitializeStreetTownDropdowns(streets);
      this.GetSelectedStreet((street) => {
        // Without a selected street, the empty object matches no town and no name, which leads to
        // "<All>" in both pickers.
        this._SelectStreet(street ?? {});
      });
    });
  }

  InitializeStreetTownDropdowns(streets: Street[]): void {
    this.m_streets = streets;
    // Streets without a town add no option and are found under "<All>" only.
    const towns = new Set(streets.map(({ STR_TOWN }) => textOf(STR_TOWN)).filter(Boolean));
    this.m_townNames = [all, ...[...towns].sort(byCode)];
    setOptionCount(this.m_townPicker, this.m_townNames.length);
  }
  /** A street that isn't among the options leaves "<All>" chosen. Asks for works once. */
  private _SelectStreet(street: Street): void {
    // Selecting a town also selects its "<All>" street. Unless that is ignored, works of the whole
    // town would be asked for just before those of the street.
    this.m_ignoreStreetSelection = true;
    try {
      // An unknown town has index -1, which becomes 0, "<All>".
      this.m_townPicker.SelectOption(Math.max(this.m_townNames.indexOf(textOf(street.STR_TOWN)), 0));
    } finally {
      // Put back even after an error: left on, it would make every later choice of a street do
      // nothing.
      this.m_ignoreStreetSelection = false;
    }
    // Index 0 is left out because its street is an array, which the cast in isSame relies on. Say
    // a town has two streets named High Street, numbered 5 and 9: a selected 9 finds the second,
    // and an unknown number takes the first. With no town chosen, an unknown number finds none.
    const named = this.m_streetOptions.filter(({ name }, index) => index > 0 && name === street.STR_DESCR);
    const isSame = (option: StreetOption) => (option.street as Street).STR_USRN === street.STR_USRN;
    // Another town may have a street of that name.
    const option = named.find(isSame) ?? (this.m_selectedTown === null ? undefined : named[0]);
    // The flag is down again, so this is the selection that loads the works.
    this.m_streetPicker.SelectOption(option ? this.m_streetOptions.indexOf(option) : 0);
  }

  private _OnTownSelected(index: number): void {
    this.m_selectedTown = index === 0 ? null : this.m_townNames[index];
    const town = this.m_selectedTown;
    const streets =
      town === null ? this.m_streets : this.m_streets.filter(({ STR_TOWN }) => STR_TOWN === town);
    // A new array, so that sorting it doesn't reorder m_streets.
    const options = streets.map((street) => ({ name: textOf(street.STR_DESCR), street }));
    options.sort((one, other) => byCode(one.name, other.name));
    // With the array in one option, the works of a whole town take a single question. A town of
    // three streets gets four options.
    this.m_streetOptions = [{ name: all, street: streets }, ...options];
    setOptionCount(this.m_streetPicker, this.m_streetOptions.length);
    this.m_streetPicker.SelectOption(0);
  }
  private _OnStreetSelected(index: number): void {
    const option = this.m_streetOptions[index];
    if (this.m_ignoreStreetSelection || !option) return;
    // People have chosen meanwhile: nothing else is waited for.
    this._ForgetQuestion("GetSelectedStreet");
    // The start of the page ends here too, whether the page or a person made the choice. Without
    // this, people couldn't leave.
    if (this.m_isActivating) this._EndActivation();
    this.m_selectedStreet = option.name;
    this.ReloadWorksInStreetList(option.street);
  }

  /** Nothing is shown meanwhile: it would be another street's. */
  ReloadWorksInStreetList(street: Street | Street[]): void {
    // Emptying the table also matters for a failure, as the offer to retry appears only over an
    // empty one.
    this._ShowWorks([]);
    this.GetWorksInStreet(street, (works) => {
      // Comes before the offer to retry, because showing rows hides that offer.
      this._ShowWorks(works ?? []);
      if (!works) this._ShowUnavailable(() => this.ReloadWorksInStreetList(street));
    });
  }
  private _ShowWorks(works: WorksRow[]): void {
    this.m_works = works;
    this._ShowRows(works);
  }

  // Each gives null when there is no answer.

  GetStreets(callback: (streets: Street[] | null) => unknown): void {
    // An answer without streets counts as none and leads to a retry, whereas an empty list is a
    // valid one.
    const read = ({ streets }: { streets?: Street[] | null }) => (streets ? recordsOf(streets) : null);
    this._Ask("GetStreets", {}, read, callback);
  }
  GetSelectedStreet(callback: (street: Street | null) => unknown): void {
    // Null may mean a failure or that no street is selected; the page begins with "<All>" either
    // way.
    this._Ask("GetSelectedStreet", {}, ({ street }: { street?: Street | null }) => street ?? null, callback);
  }
  GetWorksInStreet(street: Street | Street[], callback: (works: WorksRow[] | null) => unknown): void {
    this._Ask("GetWorksInStreet", { street }, toRows, callback);
  }

  protected override _OpenForm(row: WorksRow): void {
    this.OnWorksFormSelected(row);
  }
  OnWorksFormSelected({ _Works }: WorksRow): void {
    this._PresentForm("ZOVWorksForm", { works: _Works });
  }
}

interface WorksAnswer {
  works?: (Data | null)[];
  distances?: unknown[];
}

function toRows({ works, distances }: WorksAnswer): WorksRow[] {
  if (!Array.isArray(works)) return [];
  // The index counts empty records too, so each distance stays with its own works.
  return works.flatMap((record, index) => (record ? [toRow(record, distances?.[index])] : []));
}

/**
 * Numbers get the separators of the user's locale, so 1234.5 reads "1,234.5" in English.
 */
const formatLength = (value: unknown): string =>
  typeof value === "number" ? value.toLocaleString() : textOf(value);

function toRow(works: Data, distance: unknown): WorksRow & Data {
  const { SITE_NO, SITE_REINST_LENGTH, SITE_REINST_WIDTH } = works;
  // The reference "AB1" and phase "2" become "AB1_2". Lengths and widths sort by their raw values,
  // since as texts "10" would come before "9". Here the site's own coordinates go first, and those
  // of the works stand in when either is missing.
  return {
    WorksRef_PhaseNo: `${textOf(works.WORKS_REF)}_${textOf(works.PHASE_NO)}`,
    Status: works.PHASE_STATUS || "",
    Site: textOf(SITE_NO),
    Start: works.START_DATE || "",
    End: works.END_DATE || "",
    Length: formatLength(SITE_REINST_LENGTH),
    Width: formatLength(SITE_REINST_WIDTH),
    Location: works.SITE_LOCATION_DESCR || "",
    Distance: formatDistance(distance),
    NumericSortValues: {
      Site: SITE_NO,
      Length: SITE_REINST_LENGTH,
      Width: SITE_REINST_WIDTH,
      Distance: distance ?? null,
    },
    _Works: works,
    ...placeOf([works.SITE_X_COORD, works.SITE_Y_COORD], [works.X_COORD, works.Y_COORD]),
  };
}
