/**
 * The drawer's way into inspections: log in and out, the lists, new inspections of the street that is selected on the map, and the
 * exchange with the inspection server.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiRowLayoutView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
} from "../../../framework/ui.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { tellNoAnswer, tellOfDelay } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { whenSessionEnds } from "../../../OstrelUi/services/session.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { createInspection } from "../create/createInspection.ts";
import { ZOVCreateInspectionDialog } from "../create/ZOVCreateInspectionDialog.ts";
import { ShowError } from "../errors.ts";
import { roundCoordinate } from "../form/sites.ts";
import { ZOVInspectionListViewGroup } from "../lists/ZOVInspectionListViewGroup.ts";
import { CloseDrawer, leaveLogIn, OnLoggedIn, OnLoggedOut, ShowLoginDialog } from "../logIn.ts";
import { ask, tell } from "../requests.ts";
import { openPage } from "../ZOVPagePresenterViewGroup.ts";
import { openCoordsTool } from "../ZOVSelectCoordsTool.ts";
import { ActionRow } from "./ActionRow.ts";

const rowHeight = 48;
const spacing = 10;
const title = "ZOV";
/**
 * Update Data may use this twice in a row: once for the answer to its request, then for the signal
 * that ends it.
 */
const longPatience = 5 * patience.work;

/**
 * The dialog shows these texts and its values are looked up by them again, so each must be unique
 * and both uses must take it from here.
 */
const labels = {
  orgLabel: "Organisation",
  districtLabel: "District",
  locationLabel: "Location Descr",
  typeLabel: "Type",
  categoryLabel: "Category",
};

/**
 * Shows one of two sets of rows, for people who are logged in or not; the log-in code finds this
 * pane and switches between them. Questions to the host go out under names such as "start",
 * "update" or "street": a new one replaces an older one of the same name and leaves the others
 * alone.
 */
export class ZOVContainer extends MobileVylUiContainerView {
  /** While data goes to the server or comes from it. */
  declare m_isUpdating: boolean;
  /** For data that is on its way. */
  declare m_stopWaiting: () => void;
  declare readonly m_loadingCard: LoadingCount;
  declare readonly m_title: MobileVylUiTextView;
  declare readonly m_frame: MobileVylUiVerticalScrollView;
  declare readonly m_actions: MobileVylUiRowLayoutView;
  /** Enabled while the host confirms that a street is selected. */
  declare m_streetRows: ActionRow[];
  /** What the selected street is known by. */
  declare m_streetReference: unknown;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isUpdating = false;
    // An empty function, so that `_EndUpdate` can call it even when nothing was being waited for.
    this.m_stopWaiting = () => {};
    this.m_streetRows = [];
    this.m_streetReference = null;
  }

  constructor() {
    super();
    this.m_loadingCard = new LoadingCount();
    // Takes the card away if the pane ends in the middle of an update.
    this._UntilEnd(() => this.m_loadingCard.clear());
    // Another model has none of it.
    this._UntilEnd(leaveLogIn);
    this.Configure({
      id: "ZOVContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "zov_24.png",
      drawerTooltip: title,
    });
    const { DrawerMarginTop, DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    this.m_title = new MobileVylUiTextView();
    this.m_title.Configure({
      height: rowHeight,
      text: { size: 24, color: ColorScheme.current.DrawerForeground },
    });
    this.m_title.AlignLeftToLeft(this, DrawerMarginLeft);
    this.m_title.AlignRightToRight(this, DrawerMarginRight);
    this.m_title.AlignTopToTop(this, DrawerMarginTop);
    this.AddView(this.m_title);
    this.SetLocalizedText();

    // A phone on its side has no room for all rows.
    const frame = new MobileVylUiVerticalScrollView();
    frame.AlignLeftToLeft(this, DrawerMarginLeft);
    frame.AlignRightToRight(this, DrawerMarginRight);
    frame.AlignTopToBottom(this.m_title, spacing);
    frame.AlignBottomToBottom(this);
    this.AddView(frame);
    this.m_frame = frame;
    this.m_actions = new MobileVylUiRowLayoutView();
    this.m_actions.SetRowHeight(rowHeight);
    this.m_actions.AlignLeftToLeft(frame);
    this.m_actions.AlignRightToRight(frame);
    // No bottom edge is set, so the rows decide the height and the frame can scroll it. Logged in
    // there are nine rows with the help, which take at least 9 × 48 = 432.
    this.m_actions.AlignTopToTop(frame);
    frame.AddView(this.m_actions);

    // The signal isn't tied to a request of this pane: it is handled whether or not an update is
    // under way.
    this._ListenToMessages("ZOV.Message.Signal.ServerDataPulled", (message) =>
      this._OnServerDataPulled(message),
    );
    // Comes last because it may fill the frame and the rows, which must exist by then.
    this._Start();
  }

  SetLocalizedText(): void {
    this.m_title.SetText(title);
  }

  /** Only projects with inspections get any rows. */
  private _Start(): void {
    const wait = {
      patience: patience.work,
      // The retry starts over under the same name, which replaces the question that is still open.
      // If the old answer comes first, it counts and takes this notice away.
      onLate: () =>
        showUnavailable(this.m_frame, () => this._Start(), { color: ColorScheme.current.DrawerForeground }),
    };
    // Serves both when the host says that nobody is logged in and when it fails to say.
    const logIn = () => {
      this.ShowLoginActions();
      ShowLoginDialog();
    };
    const begin = ({ loggedIn }: { loggedIn?: boolean }) => {
      if (!loggedIn) return logIn();
      // The rows are there at once, while `OnLoggedIn` still fetches; it shows them again when it
      // is done.
      this.ShowDefaultActions();
      OnLoggedIn();
    };
    this._TakeLatest(
      "start",
      ask("IsZOVProject"),
      ({ IsZOVProject }) => {
        hideUnavailable(this.m_frame);
        if (IsZOVProject === true) this._TakeLatest("start", ask("IsLoggedIn"), begin, logIn, wait);
      },
      undefined,
      wait,
    );
  }

  // Rows.

  CreateActionRow(text: string, iconPath: string, onPressed: () => unknown): ActionRow {
    return new ActionRow(text, iconPath, onPressed);
  }
  private _ShowRows(rows: readonly ActionRow[]): void {
    hideUnavailable(this.m_frame);
    this.m_actions.RemoveAllViews();
    for (const row of rows) this.m_actions.AddView(row);
    this.AddHelpRow();
  }
  AddHelpRow(): void {
    this.m_actions.AddView(this.CreateActionRow("ZOV Help", "help_32.png", () => this.OnHelpTap()));
  }
  ShowDefaultActions(): void {
    // Taken off the object, which works only as long as `CreateActionRow` doesn't use `this`. The
    // handlers are arrow functions and keep the pane.
    const create = this.CreateActionRow;
    const apparatus = create("Defective Apparatus", "apparatus_32.png", () => this.OnDefectiveApparatusTap());
    const unattributable = create("Unattributable", "unattributable_32.png", () =>
      this.OnUnattributableTap(),
    );
    this.m_streetRows = [apparatus, unattributable];
    this._ShowRows([
      create("Inspection List", "inspection_list_32.png", () => this.OnInspectionListTap()),
      create("Inspections Nearby", "inspections_nearby_32.png", () => this.OnInspectionsNearbyTap()),
      create("Works In Street", "works_in_street_32.png", () => this.OnWorksInStreetTap()),
      apparatus,
      unattributable,
      create("Update Data", "refresh_light_32.png", () => this.OnUpdateDataTap()),
      create("Batch Upload", "upload_light_32.png", () => this.OnBatchUploadTap()),
      create("Log Out", "logout_light_32.png", () => this.OnLogOutTap()),
    ]);
    // New rows start disabled and the known street is forgotten, also when the same set is shown
    // again. They stay so until `HandleShowInstanceInfo` has a street confirmed.
    this.SetStreetRelatedViewsEnabledState(false);
  }
  ShowLoginActions(): void {
    // The two street rows are about to be removed, so nothing should enable or disable them any
    // longer.
    this.m_streetRows = [];
    this._ShowRows([this.CreateActionRow("Log In", "login_light_32.png", () => this.OnLogInTap())]);
  }

  OnInspectionListTap(): void {
    const { BY_INSPECTOR } = ZOVInspectionListViewGroup.ListMode;
    openPage({ page: "ZOVInspectionList", data: { mode: BY_INSPECTOR } });
  }
  OnInspectionsNearbyTap(): void {
    const { NEARBY } = ZOVInspectionListViewGroup.ListMode;
    openPage({ page: "ZOVInspectionList", data: { mode: NEARBY } });
  }
  OnWorksInStreetTap(): void {
    openPage({ page: "ZOVWorksList", data: {} });
  }
  OnHelpTap(): void {
    Alert("ZOV Help is coming soon.", null, "Not Implemented.");
  }
  /** The dialog asks whatever the host says, or doesn't say. */
  OnLogInTap(): void {
    const open = () => {
      CloseDrawer();
      ShowLoginDialog();
    };
    this._TakeLatest("log in", inTime(ask("IsLoggedIn")), open, open);
  }
  OnLogOutTap(): void {
    const wait = { patience: patience.work, onLate: tellNoAnswer };
    const logOut = ({ loggedIn }: { loggedIn?: boolean }) => {
      // A log-out that fails is treated like one that succeeds: either way the pane goes back to
      // the log-in row.
      if (loggedIn) this._TakeLatest("log out", ask("Logout"), OnLoggedOut, OnLoggedOut, wait);
      // It has run out: nobody gets in again without the row for it.
      else OnLoggedOut();
    };
    this._TakeLatest("log out", ask("IsLoggedIn"), logOut, undefined, wait);
  }

  // The exchange with the server. One at a time; after a while people can go on without its end.

  PerformUpdate(
    messageName: string,
    messageOptions: object = {},
    onDone?: (() => unknown) | null,
    longest = patience.work,
  ): void {
    // A second update is dropped altogether while one runs, and its `onDone` is not called.
    if (this.m_isUpdating) return;
    this.m_isUpdating = true;
    this.m_loadingCard.begin();
    const fail = (error: unknown) => {
      // The update ends before the error shows and before `onDone` runs, so `onDone` finds
      // `m_isUpdating` false after a failure.
      this._EndUpdate();
      ShowError(error);
      onDone?.();
    };
    // `ask` takes the bare operation: "ZOV.Message.BatchUpload" becomes "BatchUpload".
    const answer = ask(messageName.replace("ZOV.Message.", ""), messageOptions);
    const onLate = () => {
      this._GiveUpdateUp();
      // Who has opened another model by then still reads what went wrong, and nobody who signs in after him.
      let isSignedOut = false;
      const forget = whenSessionEnds(() => {
        isSignedOut = true;
      });
      // While the pane exists `fail` reports the error, so this one speaks up only once the pane
      // is destroyed; otherwise it would show twice. Afterwards the listener for the session's end
      // is removed.
      answer.Then(null, (error) => this.__destroyed && !isSignedOut && ShowError(error)).Then(forget);
    };
    const wait = { patience: longest, onLate };
    // Success alone doesn't end the update. The caller sees to it, through `onDone` as in the
    // batch upload or through a signal as in the data update; until then `m_isUpdating` keeps
    // further updates out.
    this._TakeLatest("update", answer, () => onDone?.(), fail, wait);
  }
  /** What the host says later still counts. A signal may have ended it without an answer. */
  private _GiveUpdateUp(): void {
    if (!this.m_isUpdating) return;
    this._EndUpdate();
    tellOfDelay();
  }
  private _EndUpdate(): void {
    this.m_isUpdating = false;
    // Stops the wait for the signal, so that it can't report a delay for an update that is over.
    this.m_stopWaiting();
    this.DismissLoadingView();
  }
  DismissLoadingView(): void {
    this.m_loadingCard.clear();
  }
  /** Photos may take minutes. */
  OnBatchUploadTap(): void {
    this.PerformUpdate("ZOV.Message.BatchUpload", {}, () => this._EndUpdate(), longPatience);
  }
  /** Its end comes as a signal, after minutes when there is much to fetch. */
  OnUpdateDataTap(): void {
    const watch = () => {
      // Runs after success and failure alike. After a failure, or if the signal came before the
      // answer, the update is over already and no second wait begins.
      if (this.m_isUpdating) this.m_stopWaiting = this._CallLater(() => this._GiveUpdateUp(), longPatience);
    };
    this.PerformUpdate("ZOV.Message.PullServerData", {}, watch, longPatience);
  }
  private _OnServerDataPulled(message: Message): void {
    // Used on success and failure, so the card goes and the filters are refreshed in both cases.
    const finish = () => {
      this._EndUpdate();
      tell("RefreshViewFilters");
    };
    const fail = (error: unknown) => {
      finish();
      ShowError(error);
    };
    const error = message.GetData()?.error;
    // Without an error the update lasts until the graphics are reset as well, not just until the
    // data is there.
    if (error) fail(error);
    else this._TakeLatest("pulled data", ask("ResetGraphics"), finish, fail, { patience: patience.work });
  }

  // The selected street.

  SetStreetRelatedViewsEnabledState(streetSelected: boolean): void {
    for (const { button } of this.m_streetRows) button.SetEnabled(streetSelected);
    // Enabling changes only the buttons. Disabling also drops the reference and any open question,
    // so a late answer for an earlier selection can't enable the rows.
    if (streetSelected) return;
    this.m_streetReference = null;
    this._ForgetQuestion("street");
  }
  HandleShowInstanceInfo(message: Message): void {
    // Must come before the new reference is stored, since it sets the reference to null. A
    // selection without a reference thus leaves the rows disabled.
    this.SetStreetRelatedViewsEnabledState(false);
    const reference = message.GetData()?.instance?.Data?.NSG_REFERENCE;
    if (!reference) return;
    this.m_streetReference = reference;
    this._TakeLatest("street", ask("GetSelectedStreet"), ({ street }) => {
      // The comparison is strict: a reference "12" and a number 12 would not match, and the rows
      // would stay disabled.
      if (street?.STR_USRN === reference) this.SetStreetRelatedViewsEnabledState(true);
    });
  }

  OnDefectiveApparatusTap(): void {
    this.CreateSelectedStreetInspection(true);
  }
  OnUnattributableTap(): void {
    this.CreateSelectedStreetInspection(false);
  }
  CreateSelectedStreetInspection(isDefective: boolean): void {
    // Whatever is selected later, the inspection is of this street.
    const usrn = this.m_streetReference;
    const name = isDefective ? "Defective Apparatus" : "Unattributable";
    tell("ZoomToSelection", { rangePadding: 1.15 });
    CloseDrawer();
    // The place is chosen first and the dialog opens only with it, so its coordinates are fixed
    // while the rest is entered.
    this.SelectCoordinates(`${name} - Select Location`, (x, y) => {
      const dialog = new ZOVCreateInspectionDialog();
      // The dialog isn't left behind when the pane ends.
      this._UntilEnd(() => dialog.End());
      // The values are read when the dialog calls back, not when it opens, so they are what has
      // been entered by then.
      dialog.ShowOtherInspection(`${name} Inspection`, labels, isDefective, () =>
        createInspection(this, "CreateOtherInspection", {
          promoterOrgRef: dialog.GetViewValueByLabel(labels.orgLabel),
          promoterDistRef: dialog.GetViewValueByLabel(labels.districtLabel),
          locationDescription: dialog.GetViewValueByLabel(labels.locationLabel),
          inspectionType: dialog.GetViewValueByLabel(labels.typeLabel),
          inspectionCategory: dialog.GetViewValueByLabel(labels.categoryLabel),
          usrn,
          xCoord: roundCoordinate(x),
          yCoord: roundCoordinate(y),
          isDefective,
        }),
      );
    });
  }
  SelectCoordinates(toolTitle: string, callback: (x: number, y: number) => unknown): void {
    openCoordsTool((tool) => {
      // Set before the tool starts, so that no choice of a place can come without a receiver.
      tool.SetCoordsSelectedCallback(callback);
      tool.StartTool();
      tool.SetTitle(toolTitle);
    });
  }
}
