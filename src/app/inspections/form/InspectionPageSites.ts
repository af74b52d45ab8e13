/** The chain's link for the form "Sites": which site it shows, adding and deleting them, their places, the state of their items. */
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { readNumeral } from "../../../OstrelUi/forms/data/values.ts";
import { SelectList } from "../../../OstrelUi/forms/elements/SelectList.ts";
import { recordsOf } from "../../recordsOf.ts";
import { openCoordsTool } from "../ZOVSelectCoordsTool.ts";
import { InspectionPageData } from "./InspectionPageData.ts";
import type { Inspection, Item, Site, WorksSite } from "./records.ts";
import {
  CreateAddSiteHeaderTextView,
  CreateAddSiteTextView,
  showSelectSiteDialog,
} from "./SelectSiteDialog.ts";
import {
  addSite,
  findFreeSites,
  findSite,
  isSameSite,
  removeActiveSite,
  roundCoordinate,
  sitesOf,
} from "./sites.ts";

/**
 * Stands for no choice. _SetUpSite puts it first in the list of defect codes and also recognises
 * it there by its Value, so -1 must not be the Value of a real code.
 */
const emptyOption = { Value: -1, DisplayLabel: "" };

export abstract class InspectionPageSites extends InspectionPageData {
  static CreateAddSiteTextView = CreateAddSiteTextView;
  static CreateAddSiteHeaderTextView = CreateAddSiteHeaderTextView;

  /** One option for each site. */
  protected _OfferSites(list: SelectList, inspection: Inspection): void {
    // The options keep the order of sitesOf, as _OnSiteChosen takes the position of the chosen
    // option as an index into the same sites.
    const options = sitesOf(inspection).map(({ INSP_SITE_NO }) => ({
      Value: INSP_SITE_NO,
      DisplayLabel: String(INSP_SITE_NO),
    }));
    this.ReplaceListItems(list, options);
  }

  protected _SetUpSite(inspection: Inspection): void {
    const sites = this.GetFormElementByName("SiteDropdown");
    if (sites instanceof SelectList) {
      sites.OnChange = (position) => this._OnSiteChosen(sites, position);
      // Also where nothing else can be changed, people want to see them all.
      sites.SetReadOnly(false);
      this._OfferSites(sites, inspection);
      // The record can hold the shown site as a separate copy of the list's entry, so isSameSite
      // compares them instead of ===. Without a match findIndex gives -1 and nothing is selected.
      const active = sitesOf(inspection).findIndex((site) =>
        isSameSite(site, inspection.InspectionSiteInspections),
      );
      if (active >= 0) sites.SelectOption(active);
    }
    const defectCode = this._FindFilledList("DefectCode");
    if (!defectCode) return;
    const options = defectCode.ListItems ?? [];
    // A list that begins with the empty option already, as after an earlier set-up, is left alone:
    // values 5, 7 become -1, 5, 7 and stay so. An empty list has no first Value and gets the
    // option too.
    if (options[0]?.Value !== emptyOption.Value) this.ReplaceListItems(defectCode, [emptyOption, ...options]);
    defectCode.m_textInput.SetIsMultiline(true);
  }
  private _OnSiteChosen(list: SelectList, position: number): void {
    const record = this._Record;
    const site = sitesOf(record)[position];
    if (!record || !site) return;
    list.SetOptionText(list.ListItems?.[position]?.DisplayLabel ?? "");
    // Only what has items can have a defect.
    const hasItems = recordsOf(site.InspectionSiteItems_Item).length > 0;
    this.GetFormElementByName("DefectCode")?.SetReadOnly(!hasItems || this.m_form?.m_isReadOnly);
    // The shown site was chosen again, as when _SetUpSite selects it. Going on would reload the
    // form, whose set-up selects the site again, without end.
    if (isSameSite(record.InspectionSiteInspections, site)) return;
    // Has to run while the old site is still the active one, for what was entered belongs to that
    // site.
    this.UpdateActiveSite();
    this._SetActiveSite(site);
    this.ReloadForm();
  }

  AddSite(): void {
    if (!this._CanChange) return;
    const data = { inspection: { WORKS_ID: this._Record?.WORKS_ID } };
    this._AskAndWait<{ works?: WorksSite[] }>("GetWorks", data, ({ works }) => {
      const record = this._Record;
      if (!record) return;
      const sites = findFreeSites(recordsOf(works), record);
      if (sites.length > 0) showSelectSiteDialog(sites, (site) => this._AddWorksSite(site));
      else {
        const message =
          "Cannot add works site because all works sites for this inspection are already in use.";
        Alert(message, null, "No unused works sites.");
      }
    });
  }
  /**
   * Runs when the dialog is confirmed, by which time the page may be closed or no longer open to
   * changes; hence the checks at its start. The items come from the host first, and the site joins
   * the record together with them.
   */
  _AddWorksSite(works: WorksSite): void {
    if (this.__destroyed || !this._CanChange) return;
    const { INSPECTION_ID, INSP_CATEGORY } = this._Record ?? {};
    const data = { INSPECTION_ID, INSP_CATEGORY, INSP_SITE_NO: works.SITE_NO };
    this._AskAndWait<{ items?: Item[] }>("CreateItems", data, ({ items }) => {
      const record = this._Record;
      // A late answer may find the site there already.
      if (!record || findFreeSites([works], record).length === 0) return;
      this.UpdateActiveSite();
      addSite(record, works, recordsOf(items));
      this._ShowSites(record);
    });
  }
  protected _DeleteSite(): void {
    const record = this._Record;
    // removeActiveSite comes last in the condition, so that nothing is removed where changes
    // aren't allowed. If it removes nothing, neither a change is noted nor the form loaded again.
    if (!record || !this._CanChange || !removeActiveSite(record)) return;
    noteChange();
    this._ShowSites(record);
  }
  private _ShowSites(record: Inspection): void {
    this.m_inspectionHasSites = sitesOf(record).length > 0;
    this._SetActiveSite(record.InspectionSiteInspections ?? null);
    this.ReloadForm();
  }

  protected _SelectSiteCoordinates(): void {
    const site = this._Record?.InspectionSiteInspections;
    if (!site || !this._CanChange) return;
    openCoordsTool((tool) => {
      tool.SetCoordsSelectedCallback((x, y) => this._PlaceSite(site, x, y));
      // People may have typed them.
      const place = { X_COORD: readNumeral(site.X_COORD), Y_COORD: readNumeral(site.Y_COORD) };
      tool.Activate(place, this._Record?.WorksInspections);
    });
  }
  /** The record may be another one by then, and so may the site that is shown. */
  _PlaceSite(key: Site, x: unknown, y: unknown): void {
    // Number.isFinite converts nothing, so undefined and text are turned away as well as NaN,
    // which makes the casts below hold.
    if (this.__destroyed || !Number.isFinite(x) || !Number.isFinite(y)) return;
    this.UpdateActiveSite();
    // Looked up by key after UpdateActiveSite, so that the place goes to the object that the
    // record holds now, not to the one from when the tool was opened.
    const site = findSite(this._Record, key);
    if (!site) return;
    site.X_COORD = roundCoordinate(x as number);
    site.Y_COORD = roundCoordinate(y as number);
    this.ReloadForm();
  }

  protected _SetAllStatuses(): void {
    const status = this._FindFilledList("DefectItemStatus")?.m_choice.Value;
    for (const item of recordsOf(this._Record?.InspectionSiteInspections?.InspectionSiteItems_Item)) {
      // Compared with null and not just for truth, so that a status of 0 is set as well.
      if (status != null) item.INSP_ITEM_STATUS = status;
    }
    this.ReloadForm();
  }
}
