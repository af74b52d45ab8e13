/** The works that were tapped on the map, or the site of an inspection: what they are, and the ways to their forms. */
import { ButtonState, FontWeight } from "../../../framework/bridge/enums.ts";
import { nameButton } from "../../../framework/controls/localizedText.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiListView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { PropertyRow } from "../../controls/instanceInfo/propertyRows.ts";
import { panes } from "../../controls/panes.ts";
import { createIcon } from "../../controls/paneViews.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { FormatLocalizedDate } from "../../texts.ts";
import { createInspection } from "../create/createInspection.ts";
import { ZOVCreateInspectionDialog } from "../create/ZOVCreateInspectionDialog.ts";
import { ask } from "../requests.ts";
import { openPage } from "../ZOVPagePresenterViewGroup.ts";
import { zoomTo } from "../zoomTo.ts";

/**
 * Records keep the host's own field names and are untyped, so the compiler doesn't catch a
 * misspelt field: it reads as undefined.
 */
type Data = Readonly<Record<string, any>>;

/** Either both of a site, or works. */
export interface StreetWorksInfo {
  /**
   * Counts only together with `inspectionInfo`; when both are there they win over `works`.
   */
  site?: Data | null;
  inspectionInfo?: Data | null;
  works?: Data | null;
}

/**
 * The value stays raw here; ConfigureInfoItem turns it into text when the row is drawn.
 */
type InfoRow = readonly [label: string, value: unknown];

const iconSize = 24;
const titleHeight = 26;
const buttonSize = 48;
const buttonIconSize = 32;
const rowHeight = 52;
const spacing = 10;
const listDistance = 26;

/**
 * The dialog is given these labels, and its chosen values are read back by the same ones, so both
 * uses must share this object.
 */
const labels = { typeLabel: "Type", categoryLabel: "Category" };

/**
 * Only text is formatted. Null, undefined and other types go through unchanged, so works without a
 * start date still have their row.
 */
const toDate = (value: unknown): unknown => (typeof value === "string" ? FormatLocalizedDate(value) : value);

/**
 * Rows come partly from the site and partly from the records nested in `info`, each of which may
 * be missing; its rows then stay, with an undefined value. Two rows are left out altogether when
 * they have nothing to tell: the site number and the coordinates.
 */
function siteRows(site: Data, info: Data): InfoRow[] {
  const { Inspection, InspectionType, CategoryType, Works } = info;
  // Zero counts as no coordinate here: X 5 with Y 0 gives 0, so there is no Coordinates row. A
  // truthy result also proves that `Works` exists, which is why the row below reads it without
  // `?.`.
  const isPlaced = Works?.X_COORD && Works.Y_COORD;
  return [
    ...(site.INSP_SITE_NO ? [["Site #", site.INSP_SITE_NO] as const] : []),
    ["Inspector", Inspection?.INSPECTOR_NAME],
    ["Inspection Date", toDate(Inspection?.INSP_DATE)],
    ["Type", InspectionType?.INSP_TYPE_NAME],
    ["Category", CategoryType?.INSP_CATEGORY_NAME],
    ["Promoter", Works?.PROMOTER_ORG_NAME],
    ["Works Reference", Inspection?.WORKS_REF],
    ["Works Start", toDate(Works?.START_DATE)],
    ["Works End", toDate(Works?.END_DATE)],
    ["Guarantee Date", toDate(Works?.SITE_GUARANTEE_DATE)],
    ["Street", Works?.STR_DESCR],
    ["Town", Works?.STR_TOWN],
    ...(isPlaced ? [["Coordinates", `${Works.X_COORD}, ${Works.Y_COORD}`] as const] : []),
  ];
}
/**
 * The list is fixed, with no row left out, so a row's position doesn't depend on the data. A zero
 * is kept as a value: PHASE_NO 0 gives ["Phase#", 0] at index 3.
 */
const worksRows = (works: Data): InfoRow[] => [
  ["Promoter", works.PROMOTER_ORG_NAME],
  ["Works Reference", works.WORKS_REF],
  ["Permit Status", works.PERMIT_STATUS],
  ["Phase#", works.PHASE_NO],
  ["Site#", works.SITE_NO],
  ["Category", works.WORKS_CATEGORY_DESCR],
  ["Phase Status", works.PHASE_STATUS_DESCR],
  ["Start Date", toDate(works.START_DATE)],
  ["End Date", toDate(works.END_DATE)],
  ["Description", works.WORKS_DESCR],
  ["Street", works.STR_DESCR],
  ["Town", works.STR_TOWN],
  ["Location", works.SITE_LOCATION_DESCR],
  ["Carriageway Restriction", works.CWAY_RESTRICT_TYPE_DESCR],
];

/**
 * Holds either a site with its inspection info or works, and sets the other kind to null.
 * SetupWithData is the one place that fills these fields and the rows made from them; the buttons
 * then decide by which record is there, and the list draws from the rows by position.
 */
export class ZOVInfoContainer extends MobileVylUiContainerView {
  /**
   * `declare` emits no field, so a value that is set while the base constructor runs isn't
   * replaced by undefined afterwards.
   */
  declare m_site: Data | null;
  declare m_inspectionInfo: Data | null;
  /**
   * What the list draws from. Whoever replaces it must also tell the list the new length, as
   * SetupWithData does at its end.
   */
  declare m_infoRows: InfoRow[];
  declare readonly m_iconView: MobileVylUiIconView;
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_formButton: MobileVylUiButton;
  declare readonly m_addFormButton: MobileVylUiButton;
  declare readonly m_locateButton: MobileVylUiButton;
  declare readonly m_listView: MobileVylUiListView;
  declare m_works: Data | null;

  /**
   * Nothing is shown at first: with both records null, each of the three buttons does nothing when
   * pressed.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_site = null;
    this.m_inspectionInfo = null;
    this.m_infoRows = [];
    this.m_works = null;
  }

  /**
   * Views are anchored to one another, so they are made in the order icon, label, buttons, list.
   * What they say about the data comes later, with SetupWithData.
   */
  constructor() {
    super();
    this.Configure({
      id: "ZOVInfoContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "properties_light_24.png",
      drawerTooltip: "Street Works",
      drawerPriority: 0,
    });
    const { DrawerMarginTop, DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    const icon = createIcon("empty.png", iconSize);
    icon.LeftTopCorner().Align(this.LeftTopCorner(), DrawerMarginLeft, false, DrawerMarginTop);
    this.AddView(icon);
    this.m_iconView = icon;
    const label = new MobileVylUiTextView();
    label.Configure({
      height: titleHeight,
      text: { size: 20, weight: FontWeight.Normal, color: ColorScheme.current.DrawerForeground },
    });
    label.AlignLeftToRight(icon, spacing);
    label.AlignTopToTop(icon);
    label.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(label);
    this.m_label = label;

    // From here on `m_label` must be set, because _AddButton places each button below it.
    this.m_formButton = this._AddButton("inspection_form_32.png", () => this.OnFormButtonPressed());
    this.m_formButton.SetTooltip("Open Form");
    this.m_addFormButton = this._AddButton("inspection_new_32.png", () => this.OnAddFormButtonPressed());
    this.m_addFormButton.SetTooltip("Create Ad Hoc Inspection");
    this.m_locateButton = this._AddButton("locate.png", () => this.OnLocateButtonPressed());
    nameButton(this.m_locateButton, "TOOLTIP_ShowElement");
    this.m_formButton.AlignLeftToLeft(icon);
    // The buttons form a chain, each starting at the right edge of the one before: 0, 48 and 96
    // from the icon's left. A change of one width therefore moves those after it.
    this.m_addFormButton.AlignLeftToRight(this.m_formButton);
    this.m_locateButton.AlignLeftToRight(this.m_addFormButton);

    const list = new MobileVylUiListView();
    list.SetRowHeight(rowHeight);
    // The list gets its rows through these two functions: one makes an empty row, the other fills
    // it for a position.
    list.CreateItemView = () => this.CreateInfoItem();
    list.ConfigureItemView = (view, position, section) =>
      this.ConfigureInfoItem(view as PropertyRow, position, section);
    list.AlignLeftToLeft(this);
    list.AlignRightToRight(this);
    list.AlignTopToBottom(this.m_formButton, listDistance);
    list.AlignBottomToBottom(this);
    this.AddView(list);
    this.m_listView = list;
  }
  /**
   * Places the button only vertically, below the label. The caller aligns it sideways, once its
   * neighbours exist.
   */
  private _AddButton(icon: string, onPressed: () => unknown): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({
      width: buttonSize,
      height: buttonSize,
      icon: { icon, width: buttonIconSize, height: buttonIconSize },
    });
    // The colours are looked up at each call, not once when the button is made, so that the scheme
    // in force at that moment counts.
    button.OnApplyStyle((state) => {
      const { DrawerActiveButton, DrawerBackground } = ColorScheme.current;
      button.SetBackgroundColor(state === ButtonState.Pressed ? DrawerActiveButton : DrawerBackground);
    });
    button.OnPressed(onPressed);
    button.AlignTopToBottom(this.m_label, spacing);
    this.AddView(button);
    return button;
  }

  /**
   * Fills the pane when something is tapped, and again with the answer that Refresh gets. The same
   * pane can thus go from works to a site and back, so each branch sets title, icons, records and
   * rows together.
   */
  SetupWithData({ site, inspectionInfo, works }: StreetWorksInfo): void {
    // An answer that is on its way is about what was shown before.
    this._ForgetQuestion("refresh");
    if (site && inspectionInfo) {
      this._ShowKind("Inspection Site", "inspection_site_24.png", "inspection_form_32.png", false);
      // The other kind must be cleared: the form and locate buttons look at `m_site` first, so a
      // site left over from before would win over the works shown now.
      Object.assign(this, { m_site: site, m_inspectionInfo: inspectionInfo, m_works: null });
      this.m_infoRows = siteRows(site, inspectionInfo);
    } else if (works) {
      this._ShowKind("Street Works", "works_in_street_24.png", "works_form_32.png", true);
      Object.assign(this, { m_site: null, m_inspectionInfo: null, m_works: works });
      this.m_infoRows = worksRows(works);
    } else this.m_infoRows = [];
    // Comes after the rows are replaced, since the list reads them by position.
    this.m_listView.SetItemCount(this.m_infoRows.length);
  }
  /**
   * `canAdd` is true for works and false for a site, because an ad hoc inspection is made from the
   * record of the works.
   */
  private _ShowKind(title: string, icon: string, formIcon: string, canAdd: boolean): void {
    this.m_label.SetText(title);
    this.m_iconView.SetPath(new MobileVylUiResourcePath(icon));
    this.m_formButton.GetIconView()?.SetPath(new MobileVylUiResourcePath(formIcon));
    // Hiding is joined by a width of 0 because the locate button hangs on this one's right edge:
    // for a site it moves from 96 to 48, right beside the form button.
    this.m_addFormButton.SetWidth(canAdd ? buttonSize : 0);
    if (canAdd) this.m_addFormButton.Show();
    else this.m_addFormButton.Hide();
  }
  /** A form was saved: the host may know more by now. */
  Refresh(): void {
    // All three go to the host; the kind that isn't shown goes as null.
    const { m_inspectionInfo: inspectionInfo, m_site: site, m_works: works } = this;
    const answer = ask<StreetWorksInfo>("GetUpdatedInfo", { inspectionInfo, site, works });
    // The name "refresh" is the one that SetupWithData forgets, so a tap on something else drops
    // this answer. An answer with an error leaves the rows as they are.
    this._TakeLatest("refresh", answer, (data) => this.SetupWithData(data));
  }

  CreateInfoItem(): MobileVylUiView {
    return new PropertyRow();
  }
  ConfigureInfoItem(view: PropertyRow, position: number, _section?: number): void {
    // A position past the last row gives an empty row instead of an error.
    const [label, value] = this.m_infoRows[position] ?? ["", ""];
    view.ShowProperty(label, toText(value), null);
  }

  /**
   * A site opens the inspection's form at the site that was tapped, works open their own form, and
   * with neither nothing happens.
   */
  OnFormButtonPressed(): void {
    if (this.m_site) {
      const inspection = this.m_inspectionInfo?.Inspection;
      const data = { inspection, startOnSitesForm: true, startSite: this.m_site };
      openPage({ page: "ZOVInspectionForm", data });
    } else if (this.m_works) openPage({ page: "ZOVWorksForm", data: { works: this.m_works } });
  }
  OnAddFormButtonPressed(): void {
    // Kept in a constant, so that the inspection is made for these works even if the pane shows
    // something else by the time the dialog is confirmed.
    const works = this.m_works;
    if (!works) return;
    const dialog = new ZOVCreateInspectionDialog();
    // Ties the dialog to this pane: when the pane is removed, the dialog closes with it.
    this._UntilEnd(() => dialog.End());
    // The callback runs on confirmation, so type and category are read from the dialog only then.
    dialog.ShowAdHocInspection(labels, () =>
      // This pane may go with the selection meanwhile.
      createInspection(panes.inspections.find() ?? this, "CreateAdhocInspection", {
        worksId: works.WORKS_ID,
        worksRef: works.WORKS_REF,
        inspectionType: dialog.GetViewValueByLabel(labels.typeLabel),
        inspectionCategory: dialog.GetViewValueByLabel(labels.categoryLabel),
        xCoord: works.X_COORD,
        yCoord: works.Y_COORD,
      }),
    );
  }
  OnLocateButtonPressed(): void {
    const shown = this.m_site ?? this.m_works;
    if (shown) zoomTo(shown.X_COORD, shown.Y_COORD);
  }
}
