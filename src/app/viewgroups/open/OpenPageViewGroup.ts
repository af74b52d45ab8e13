/**
 * The first thing people see each morning: their project's models, with pictures, one tap away, and the folders where they find
 * more. This last link of the chain is the frame: loading, the project, the bars, and how all of it fits the screen.
 */
import { inTime } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import * as features from "../../../gen/features.ts";
import * as keys from "../../../gen/keys.ts";
import {
  ORVENDEL_METHOD_SetZendryProjectId,
  ORVENDEL_QUERY_GetOpenScreenSettings,
} from "../../../gen/messages.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { ProjectHandler } from "../../../MobileUtils/ProjectHandler.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { tellNoAnswer } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { SetReadyForOpenIn } from "../../../OstrelUi/services/openIn.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { TorviskBasicTextButton } from "../../../OstrelUi/torvisk/TorviskBasicTextButton.ts";
import { TorviskOpenBackstageButton } from "../../../OstrelUi/torvisk/TorviskOpenBackstageButton.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbar } from "../../../OstrelUi/torvisk/TorviskToolbar.ts";
import { OstrelUiGridListViewModeButton } from "../../../OstrelUi/widgets/browser/OstrelUiGridListViewModeButton.ts";
import { OstrelUiProjectPickerSortButton } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPickerSortButton.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { OstrelUiZendryProjectDialog } from "../../../OstrelUi/widgets/projects/OstrelUiZendryProjectDialog.ts";
import { ChangeSetsHelper } from "../../changeSets/ChangeSetsHelper.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { iconColor, LeftButton } from "./LeftButton.ts";
import { favoriteMode, OpenPageFolders, recentMode, serverTime } from "./OpenPageFolders.ts";
import { OpenPageModels } from "./OpenPageModels.ts";

/** What people have chosen on the page, as the host reads it from the local state. */
type Settings = Record<string, unknown>;

/**
 * All three panes are made in one go in _ShowPage, so a set m_panes also tells LoadActiveProject
 * that the page stands already and only the project has to change.
 */
interface Panes {
  header: MobileVylUiContainerView;
  left: MobileVylUiContainerView;
  right: MobileVylUiContainerView;
}

/**
 * Besides the gaps between views, this is part of the sum for the search's width in
 * _OnLayoutChanged, so a change here shifts the width at which the search gets its own row.
 */
const margin = 8;
const barHeight = 48;
const buttonWidth = 48;
/**
 * The width is part of the sum for the search's room. The height is also that of the browse
 * button, and with it both are centred in the bar.
 */
const modePicker = { width: 170, height: 32 };
const browseWidth = 120;
const grey = 0x808080ff;

/**
 * The folders get this width on wide screens. On narrow ones that aren't stacked they get at most
 * 290, and when stacked the full width of the page.
 */
const widestFolders = 340;
/** Folders and models stand side by side from their sum on. */
const leastFolders = 200;
/**
 * With the folders' least width this makes 580: a page 579 wide is stacked, one 580 wide has
 * folders of 200 beside models of 380.
 */
const leastModels = 380;
const leastSearch = 200;
/**
 * Holds only for stacked pages while the search has the focus: if the folders would leave the
 * models less than this, they are hidden.
 */
const leastModelsHeight = 200;
const leastColumn = 224;
const lowScreen = 450;
/** The height of a tile for each unit of its width. */
const usualTile = 0.75;
/**
 * For stacked pages, where height is scarce: a tile 300 wide is 168 high instead of 225.
 */
const flatTile = 0.56;
/** Of the folders' pane above the models, less its list. */
const stackedFolders = 113;
/** The models' width from which on there is room for the change sets' buttons. */
const updateAllFrom = 428;
const refreshFrom = 476;

/** One of the first numbers, or what holds where the host says nothing. */
const choice = (value: unknown, count: number, otherwise: number): number =>
  Number.isInteger(value) && Number(value) >= 0 && Number(value) < count ? Number(value) : otherwise;

/**
 * OnLoad asks for the settings, _Begin takes them over and asks for the project, and only with a
 * project, be it the sample, does _ShowPage build the views. Sizes come later still, with the
 * first layout report. Questions to the host run under the names "settings", "project" and
 * "sample"; first loading, reading again and changing the project share "project", so a new
 * question must take its name with care.
 */
export class OpenPageViewGroup extends OpenPageModels {
  static LeftButton = LeftButton;

  readonly m_projectHandler = new ProjectHandler(Messenger.global);

  /**
   * A number from 0 to 3; _Begin turns anything else in the settings into 0.
   */
  m_sortField = 0;
  /**
   * Goes to the host with the project's id, and decides in LoadActiveProject whether the project
   * is read once more.
   */
  m_usingSampleProject = false;
  /** What people have chosen last, while the host hasn't changed to it yet. */
  m_awaitedProject: ProjectRecord | null = null;

  /**
   * From here on the fields are null until _ShowPage has run, so methods that can be called
   * earlier have to check them.
   */
  m_toolbar: TorviskToolbar | null = null;
  m_panes: Panes | null = null;
  m_projectListModeButton: OstrelUiGridListViewModeButton | null = null;
  m_updateAllButton: MobileVylUiButton | null = null;
  m_refreshButton: MobileVylUiButton | null = null;
  m_browseButton: MobileVylUiButton | null = null;
  m_projectButton: LeftButton | null = null;
  // How these two look depends on whether the page is stacked.
  m_placeToolbar: ((isStacked: boolean) => void) | null = null;
  /**
   * Unlike m_placeToolbar, which runs only when the arrangement changes, this one runs at every
   * new size.
   */
  m_placeFolders: ((isStacked: boolean) => void) | null = null;

  /**
   * Replaced as a whole by _OnLayoutChanged. These first values serve the layout that
   * FinishHeaderPane does before any size is known.
   */
  m_places = {
    /** On narrow screens everything stands one above the other. */
    isStacked: false,
    hasSearchRow: false,
    foldersWidth: DeviceIsPhone() ? leastFolders : widestFolders,
  };
  /**
   * Undefined at first, so the first report with a real width differs from it and is handled.
   */
  m_previousWidth: number | undefined;
  m_previousHeight: number | undefined;

  static LoadLocalizedText(): void {
    LocalizeStrings("Orvendel", OpenPageFolders.l10n);
  }

  override GetName(): string {
    return "Open";
  }

  // Loading.

  override OnLoad(_params?: unknown): void {
    this.AddBoundEventListener("Orvendel.Message.BackStageActivityOnStart", this.SetAndroidActivityActive);
    this.AddBoundEventListener("Orvendel.Message.BackStageActivityOnStop", this.SetAndroidActivityStopped);
    // The loading state begins before the first question and lasts through settings and project;
    // _ShowPage ends it.
    this.m_loading.begin(this.GetContainerView());
    const settings = MobileVyl.Project.RequestApplicationQuery(ORVENDEL_QUERY_GetOpenScreenSettings, {});
    // A failed answer and an empty one both lead to _Begin({}), so the page opens with its
    // defaults instead of waiting for its settings.
    this._TakeLatest(
      "settings",
      inTime(settings),
      (data) => this._Begin(data ?? {}),
      () => this._Begin({}),
    );
  }
  SetAndroidActivityActive(): void {
    this.m_AndroidActivityIsActive = true;
  }
  SetAndroidActivityStopped(): void {
    this.m_AndroidActivityIsActive = false;
  }
  private _Begin(settings: Settings): void {
    // Stored values count only as whole numbers within range. With a count of 2, the values 0 and
    // 1 pass, while 2, -1, the text "1" and a missing entry give the default. _ShowFolders relies
    // on this, as it uses the mode as an index.
    this.m_selectedFileMode = choice(settings[keys.LOCALSTATE_OpenScreenFileMode], 2, favoriteMode);
    this.m_selectedFolderMode = choice(settings[keys.LOCALSTATE_OpenScreenFolderMode], 2, recentMode);
    this.m_selectedPickerMode = choice(settings[keys.LOCALSTATE_OpenScreenPickerMode], 2, 0) as 0 | 1;
    // Only a real true counts, so a missing entry or the text "true" means ascending.
    this.m_sortDescending = settings[keys.LOCALSTATE_OpenScreenSortDescending] === true;
    this.m_sortField = choice(settings[keys.LOCALSTATE_OpenScreenSortField], 4, 0);
    this.m_skipShowItems = true;
    SetReadyForOpenIn(true);
    // The modes and the sort order have to be set before this, because the views that are built
    // once the project is there take them over.
    this.GetAndLoadActiveProject();
    this.AddBoundEventListener("Orvendel.Message.FavoriteFolderSelected", (message) =>
      this.HandleMessageFavoriteFolderSelected(message),
    );
  }

  /**
   * There are three ways out: a project is taken over, an empty or failed answer leads to the
   * sample, and a late one shows the sample for now. Since the late case doesn't drop the
   * question, an answer after it meets a page that stands already, and LoadActiveProject then
   * swaps the project instead of building again.
   */
  GetAndLoadActiveProject(): void {
    this._TakeLatest(
      "project",
      this.m_projectHandler.GetActiveProject(null, () => {}),
      (project) => {
        // Some hosts have none to tell of.
        if (!project) {
          this.LoadHardCodedSampleProject();
          return;
        }
        this.m_usingSampleProject = false;
        this.m_project = project;
        this.LoadActiveProject();
      },
      // Whoever has none works in the sample: there is nothing to tell him.
      () => this.LoadHardCodedSampleProject(),
      {
        // He may have one: the sample is only what shows meanwhile, and the host isn't told of it.
        onLate: () => {
          this._UseSampleProject();
          this._ShowPage();
        },
      },
    );
  }
  /**
   * Here the host is told of the sample, through LoadActiveProject. The late case above calls
   * _UseSampleProject and _ShowPage directly to avoid just that.
   */
  LoadHardCodedSampleProject(): void {
    this._UseSampleProject();
    this.LoadActiveProject();
  }
  private _UseSampleProject(): void {
    const { LABEL_SampleProject: Name } = OpenPageFolders.l10n;
    this.m_usingSampleProject = true;
    // The id has to be OrvendelUi.SampleProjectId, since SetProject and _ShowProject recognise the
    // sample by it alone.
    this.m_project = { $RemoteId: OrvendelUi.SampleProjectId, Id: "P1", Number: "", Name };
  }
  private _TellHost({ $RemoteId: projectId }: ProjectRecord, isSample: boolean) {
    return MobileVyl.Messages.Send(new Message(ORVENDEL_METHOD_SetZendryProjectId, { projectId, isSample }));
  }

  /**
   * Tells the host first, then builds the page, or swaps the project if the page stands. With the
   * sample on a standing page nothing is redrawn: it was put there by the late case and shows the
   * sample already.
   */
  LoadActiveProject(): void {
    const { m_project: project } = this;
    if (!project) return;
    const isKnown = this._TellHost(project, this.m_usingSampleProject);
    // The host's record can be asked for only after it has heard of the sample, hence the wait for
    // its answer.
    if (this.m_usingSampleProject) this._TakeLatest("sample", isKnown, () => this._ReadProjectAgain());
    if (!this.m_panes) this._ShowPage();
    else if (!this.m_usingSampleProject) this._ShowProject(project);
  }
  private _ShowPage(): void {
    const { l10n } = OpenPageFolders;
    OstrelUiSearchBox.Initialize(l10n.Label_Search, "magnifier.png", "cancel_16.png", ColorScheme.Light);
    this.m_loading.end();
    const container = new MobileVylUiContainerView();
    container.SetBackgroundColor(this.m_backgroundColor);
    container.FitInView(this.GetContainerView());
    this._CreateToolbar(container, this.m_project?.Name ?? "");
    // The order matters: the header hangs below the toolbar, the other two are placed against the
    // header, and FinishHeaderPane needs both m_panes and the models' picker, or it returns
    // without making any controls.
    const header = this.CreateHeaderPane(container);
    const left = this.CreateLeftPane(container);
    this.m_panes = { header, left, right: this.CreateRightPane(container) };
    this.FinishHeaderPane();
    // The button is missing if FinishHeaderPane returned early; then there is no helper, and the
    // calls to it elsewhere are skipped.
    if (this.m_updateAllButton) {
      this.m_changeSetsHelper = new ChangeSetsHelper(
        this.m_picker,
        this.m_updateAllButton,
        this.m_refreshButton,
      );
    }
    // The callback has to be set before the report is asked for. Until that report the left pane
    // has neither width nor top, as only _PlacePanes gives it these.
    container.OnLayoutChanged = (...place) => this._OnLayoutChanged(...place);
    container.RequestLayoutChangedCallback();
    // The folders wait for these texts. The answer may come after the page is gone, hence the
    // check.
    LocalizeStrings("Repository", OpenPageFolders.repositoryL10n, () => {
      if (!this.__destroyed) this.InitializeFavoriteFolders();
    });
  }
  /** The host's own record of the sample; or the user's project, when there is one after all. */
  private _ReadProjectAgain(): void {
    this._TakeLatest("project", this.m_projectHandler.GetActiveProject(), (project) => {
      if (!project) return;
      // With the same id only the record is exchanged, since the page shows that project already.
      // With another id the host is told and the page goes over to it.
      this.m_usingSampleProject = false;
      if (project.$RemoteId === this.m_project?.$RemoteId) this.m_project = project;
      else {
        this._TellHost(project, false);
        this._ShowProject(project);
      }
    });
  }

  // The bars.

  private _CreateToolbar(container: MobileVylUiContainerView, title: string): void {
    const { BSTAB_LABEL_Open, LABEL_ChangeProject } = OpenPageFolders.l10n;
    const change = new TorviskTextToolButton(() => this.OnChangeProject(change), LABEL_ChangeProject);
    if (change.IsAndroidPlatform()) change.SetWidth(120);
    const toolbar = new TorviskToolbar(title, null, [change], true);
    // Kept as a function because the toolbar is needed again when the arrangement changes. It
    // makes a new menu button each time and replaces all the left items.
    this.m_placeToolbar = (isStacked) => {
      const menu = new TorviskOpenBackstageButton();
      // On narrow screens the project's name needs the room.
      toolbar.SetLeftItems(isStacked ? [menu] : [menu, BSTAB_LABEL_Open]);
    };
    // Has to agree with the first value of m_places.isStacked: _OnLayoutChanged calls this only
    // when the arrangement changes, so a page that starts wide would otherwise never get its left
    // items.
    this.m_placeToolbar(false);
    toolbar.Attach(container);
    this.m_toolbar = toolbar;
  }

  CreateHeaderPane(container: MobileVylUiContainerView): MobileVylUiContainerView {
    const pane = new MobileVylUiContainerView();
    pane.Configure({ height: barHeight, background: this.m_backgroundColor });
    pane.AlignLeftToLeft(container);
    pane.AlignRightToRight(container);
    // The toolbar must exist by now, or the header is left without a top.
    if (this.m_toolbar) pane.AlignTopToBottom(this.m_toolbar);
    container.AddView(pane);
    return pane;
  }
  FinishHeaderPane(): void {
    const { m_picker: picker, m_panes: panes } = this;
    if (!picker || !panes) return;
    const { l10n } = OpenPageFolders;
    const search = new OstrelUiSearchBox();
    // Each file mode keeps its own search text. It is put in before the handler is attached, so
    // restoring it doesn't run OnSearch.
    const searchText = this.m_searchTextForMode[this.m_selectedFileMode];
    if (searchText) search.SetSearchValue(searchText);
    search.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    this.m_searchBox = search;

    const mode = new OstrelUiGridListViewModeButton(picker);
    // The picker has the mode by then; it is only read back and saved under the key that _Begin
    // reads at the next opening.
    mode.OnModeChanged = () => {
      this.m_selectedPickerMode = picker.GetMode();
      this.m_localState.SaveValue(keys.LOCALSTATE_OpenScreenPickerMode, this.m_selectedPickerMode);
    };
    this.m_projectListModeButton = mode;

    const sort = new OstrelUiProjectPickerSortButton(picker, null, this.m_sortField, this.m_sortDescending);
    // Only remembers the choice, under the two keys that _Begin reads; no sorting is asked for
    // here.
    sort.OnSortOrderChanged = () => {
      this.m_sortDescending = sort.GetSortDescending();
      this.m_sortField = sort.GetSelectedSortField();
      this.m_localState.SaveValue(keys.LOCALSTATE_OpenScreenSortDescending, this.m_sortDescending);
      this.m_localState.SaveValue(keys.LOCALSTATE_OpenScreenSortField, this.m_sortField);
    };
    this.m_projectListSortButton = sort;

    this.m_updateAllButton = this._CreateIconButton("download_light_24.png", OrvendelUi.l10n.LABEL_UpdateAll);
    // Its neighbours are anchored to it, so while hidden it needs a width of 0, or a gap would
    // stay in the row.
    this.m_updateAllButton.SetWidth(0);
    this.m_updateAllButton.Hide();
    this.m_refreshButton = this._CreateIconButton(
      "refresh_dark_24.png",
      OrvendelUi.l10n.TASK_TOOLTIP_Refresh,
    );

    const modes = this._CreateModePicker();
    modes.OnChoicePicked = (index) => this.OnFileModeSelected(index);
    this.m_fileModePicker = modes;

    const browse = new TorviskBasicTextButton(
      () => this.OnDesktopBrowseRepository(),
      null,
      l10n.LABEL_Browse,
    );
    browse.SetDimensions(browseWidth, modePicker.height);
    this.m_browseButton = browse;

    // Comes after the fields for the search, the modes and the browse button are set, because
    // without one of them LayoutHeaderPane does nothing.
    this.LayoutHeaderPane(false);
    // As they are seen from left to right: keys go by this order.
    const controls = [browse, modes, this.m_updateAllButton, this.m_refreshButton, sort, mode, search];
    for (const control of controls) panes.header.AddView(control);
    // The focus has a say in the layout too: _PlacePanes looks at it to decide whether a low,
    // stacked page still shows the folders.
    search.SetFocus();
  }
  private _CreateIconButton(icon: string, tooltip: string): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.SetDimensions(buttonWidth, barHeight);
    button.SetIcon(new MobileVylUiResourcePath(icon), iconColor, 24, 24);
    button.SetTooltip(tooltip);
    return button;
  }
  private _CreateModePicker(): MobileVylUiHorizontalPicker {
    const { LABEL_Favorites, LABEL_Recent } = OpenPageFolders.l10n;
    const picker = new MobileVylUiHorizontalPicker();
    picker.ConfigureFromTheme(ColorScheme.Light);
    picker.SetDimensions(modePicker.width, modePicker.height);
    picker.SetTitles(LABEL_Favorites, LABEL_Recent);
    return picker;
  }

  /**
   * Views are anchored to different neighbours in the two arrangements. Without this a button
   * could keep its right anchor from the stacked one next to the left anchor of the other.
   */
  static ClearDependencies(view: MobileVylUiView): void {
    view._UnsetLeftDependency();
    view._UnsetRightDependency();
    view._UnsetTopDependency();
    view._UnsetBottomDependency();
    view.UnsetLeftPosition();
  }
  /** One row above the folders and the models; with a second one for the search where that would get too little room. */
  LayoutHeaderPane(_centerModePicker: boolean): void {
    const { m_panes: panes, m_searchBox: search, m_fileModePicker: modes, m_browseButton: browse } = this;
    if (!panes || !search || !modes || !browse) return;
    const { header } = panes;
    const buttons = [
      this.m_updateAllButton,
      this.m_refreshButton,
      this.m_projectListSortButton,
      this.m_projectListModeButton,
    ].filter((button) => button !== null);
    // The browse button isn't among them, as its anchors are the same in both arrangements.
    for (const view of [search, modes, ...buttons]) OpenPageViewGroup.ClearDependencies(view);
    const { isStacked, hasSearchRow, foldersWidth } = this.m_places;
    // Half of what the bar has left: (48 - 32) / 2 = 8 above and below the picker.
    const top = (barHeight - modePicker.height) / 2;
    header.SetHeight(hasSearchRow ? 2 * barHeight : barHeight);
    browse.AlignLeftToLeft(header, margin);
    browse.AlignTopToTop(header, top);
    modes.AlignTopToTop(header, top);
    if (isStacked) modes.AlignLeftToRight(browse, margin);
    else modes.AlignLeftToLeft(header, foldersWidth);
    // Stacked pages have the search row as well, so there the search and the buttons share the
    // second bar. Side by side, the buttons stay in the first bar and only the search may move
    // down.
    search.AlignTopToTop(header, hasSearchRow ? barHeight : 0);
    for (const button of buttons) button.AlignTopToTop(header, isStacked ? barHeight : 0);

    let last: MobileVylUiView = modes;
    if (isStacked) {
      // The buttons stand at the right, and the search has what they leave.
      let next: MobileVylUiView | null = null;
      // Goes from the last button to the first, so the last one gets the right edge and the order
      // from left to right stays that of the keys.
      for (const button of buttons.reverse()) {
        if (next) button.AlignRightToLeft(next);
        else button.AlignRightToRight(header);
        next = button;
      }
      search.AlignLeftToLeft(header, margin);
      if (next) search.AlignRightToLeft(next);
      return;
    }
    for (const button of buttons) {
      button.AlignLeftToRight(last);
      last = button;
    }
    // In its own row the search begins where the models do; otherwise it follows the last button
    // and takes the rest of the bar.
    if (hasSearchRow) search.AlignLeftToLeft(header, foldersWidth);
    else search.AlignLeftToRight(last);
    search.AlignRightToRight(header, margin);
  }

  // The folders' pane.

  CreateLeftPane(container: MobileVylUiContainerView): MobileVylUiContainerView {
    const { l10n } = OpenPageFolders;
    const isDesktop = container.IsWpfPlatform();
    // The page that opens has it as its title.
    if (isDesktop) l10n.LABEL_OnDevice = l10n.LABEL_OnComputer;
    const pane = new MobileVylUiContainerView();
    pane.SetBackgroundColor(this.m_backgroundColor);
    pane.AlignLeftToLeft(container);
    container.AddView(pane);

    // The first line is above the two buttons, the second between them and the lists. The buttons
    // are anchored to the first line, so its right margin, 8 on a phone and 48 elsewhere, is
    // theirs too.
    const lines = [0, 1].map(() => {
      const line = new MobileVylUiContainerView();
      line.Configure({ height: 1, background: grey });
      line.AlignLeftToLeft(pane, margin);
      line.AlignRightToRight(pane, DeviceIsPhone() ? margin : 48);
      return line;
    });
    const project = new LeftButton("org_qz_48.png", l10n.LABEL_Folvane, null, () => this.OnBrowseProject());
    const deviceIcon = isDesktop ? "device_desktop_48.png" : "device_mobile_48.png";
    const device = new LeftButton(deviceIcon, l10n.LABEL_OnDevice, null, () => this.OnDevice());
    this.m_projectButton = project;
    const modes = this._CreateModePicker();
    modes.SelectChoice(this.m_selectedFolderMode);
    modes.OnChoicePicked = (index) => this.OnFolderModeSelected(index);
    modes.AlignLeftToLeft(pane, margin);
    // Both lists are made and take up the same place; _ShowFolders lets just one of them be seen.
    const lists = [this.CreateFavoriteFoldersView(), this.CreateRecentFolderView()];
    for (const view of [...lines, project, device, modes, ...lists]) pane.AddView(view);
    for (const list of lists) {
      list.AlignLeftToLeft(pane, margin);
      list.AlignRightToRight(pane);
      list.AlignTopToBottom(modes, margin);
      list.AlignBottomToBottom(pane, margin);
    }
    this._ShowFolders();

    const [line, secondLine] = lines;
    line.AlignTopToTop(pane);
    project.AlignLeftToLeft(line);
    project.AlignTopToBottom(line, margin);
    device.AlignRightToRight(line);
    // Both branches set the same edges: the right of project, the left and top of device and the
    // top of modes. Nothing is unset here, so an edge set in one branch only would stay on in the
    // other arrangement.
    this.m_placeFolders = (isStacked) => {
      if (isStacked) {
        project.AlignRightToLeft(device);
        device.AlignLeftToLeft(line, 50, true);
        device.AlignTopToTop(project);
        secondLine.Hide();
        modes.AlignTopToBottom(project, margin);
      } else {
        project.AlignRightToRight(line);
        device.AlignLeftToLeft(line);
        device.AlignTopToBottom(project, margin);
        secondLine.AlignTopToBottom(device, margin);
        secondLine.Show();
        modes.AlignTopToBottom(secondLine, margin);
      }
    };
    return pane;
  }
  private _ShowFolders(): void {
    // The order has to match the titles of the mode picker, since the mode is the index. Mode 1
    // hides lists[0], the favorites, and shows lists[1], the recent ones. 1 - mode works only for
    // 0 and 1.
    const lists = [this.m_favoriteFoldersView, this.m_recentFolderView];
    lists[1 - this.m_selectedFolderMode]?.Hide();
    lists[this.m_selectedFolderMode]?.Show();
  }
  OnFolderModeSelected(index: number): void {
    // Picking the mode that is shown already neither saves, nor counts as use, nor reads the list
    // again.
    if (index === this.m_selectedFolderMode) return;
    this.m_selectedFolderMode = index;
    this.m_localState.SaveValue(keys.LOCALSTATE_OpenScreenFolderMode, index);
    const isRecent = index === recentMode;
    Analytics.trackFeature(isRecent ? features.FTI_OPEN_FOLDERS_RECENT : features.FTI_OPEN_FOLDERS_FAVORITES);
    if (isRecent) this.RefreshRecentFolderView();
    else this.RefreshFavoriteFoldersView();
    this._ShowFolders();
  }

  // How it fits the screen.

  _OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    // Reports without a change of size are dropped. A width of 0 or less isn't remembered either,
    // so the first real size is still handled. A change of height alone goes through, as it can
    // hide or bring back the folders.
    if ((width === this.m_previousWidth && height === this.m_previousHeight) || width <= 0) return;
    this.m_previousWidth = width;
    this.m_previousHeight = height;
    const isStacked = width < leastFolders + leastModels;
    // A page that is higher than wide is narrow whatever its width. For such pages the folders
    // give way first: 600 wide gives them 220 and the models 380, and from 670 on they have their
    // 290.
    const isNarrow = height > width || width < 740;
    let foldersWidth = widestFolders;
    if (isStacked) foldersWidth = width;
    else if (isNarrow) foldersWidth = Math.min(290, width - leastModels);
    const modelsWidth = isStacked ? width : width - foldersWidth;
    // For a page 700 wide the models have 410 and both buttons are withheld; at 730 they have 440
    // and only refresh is; at 768 in portrait they have 478 and both are allowed. Pages that
    // aren't narrow withhold neither.
    const noUpdateAll = isNarrow && modelsWidth < updateAllFrom;
    const noRefresh = isNarrow && modelsWidth < refreshFrom;
    this.m_changeSetsHelper?.SetNoUpdateAllButton(noUpdateAll);
    this.m_changeSetsHelper?.SetNoRefreshButton(noRefresh);
    // The scheme's own value stays for wide pages. Narrow ones aim at two columns within 224 and
    // 300: models 478 wide give 239, a stacked page 400 wide gives 224 instead of 200.
    let minColumnWidth = LayoutScheme.current.MinFileColumnWidth;
    // On a phone's side a wider tile would be higher than what is seen of the list.
    if (height < lowScreen && DeviceIsPhone()) minColumnWidth = leastColumn;
    else if (isNarrow) minColumnWidth = Math.max(leastColumn, Math.min(300, Math.floor(modelsWidth / 2)));
    this.m_picker?.SetMinColumnWidth(minColumnWidth);
    this.m_picker?.SetThumbnailAspect(isStacked ? flatTile : usualTile);
    // Compares with the old m_places, so it has to come before they are replaced below.
    if (isStacked !== this.m_places.isStacked) this.m_placeToolbar?.(isStacked);
    // Whether some of them are hidden now doesn't count: the search would jump to and fro.
    const buttons = [true, true, !noUpdateAll, !noRefresh].filter(Boolean).length;
    // At 1024 by 768 the models have 684, and 684 - 170 - 4 * 48 - 8 = 314 is enough for one row.
    // In portrait, 768 wide, they have 478, which leaves 108, less than 200, so the search gets a
    // row of its own.
    const searchWidth = modelsWidth - modePicker.width - buttons * buttonWidth - margin;
    // _PlacePanes and LayoutHeaderPane read their arrangement from here, so both have to run after
    // this.
    this.m_places = { isStacked, hasSearchRow: isStacked || searchWidth < leastSearch, foldersWidth };
    this._PlacePanes(height);
    if (this.m_changeSetsHelper?.IsUpdateAllButtonShown()) this.m_changeSetsHelper.ShowUpdateAllButton();
    this.LayoutHeaderPane(false);
    // Its own layout came before, and counted with other columns.
    this.m_picker?._OnGridLayoutChanged();
  }
  private _PlacePanes(height: number): void {
    if (!this.m_panes) return;
    const { header, left, right } = this.m_panes;
    const { isStacked, foldersWidth } = this.m_places;
    const container = left.GetParent() as MobileVylUiView;
    left.SetWidth(foldersWidth);
    this.m_placeFolders?.(isStacked);
    if (isStacked) {
      // Three bars are taken off before folders and models share the rest; two of them are the
      // header's rows, as a stacked page has both. At a height of 800 the folders get 113 + 100 =
      // 213 of 656. At 400 they would get 163 of 256 and leave 93 for the models, so they are
      // hidden while the search has the focus.
      const rest = height - 3 * barHeight;
      const foldersHeight = stackedFolders + Math.round(height / 8);
      // Beside a keyboard there isn't room for both, and people look for a model.
      const isSearching = this.m_searchBox?.IsFocused() === true && rest - foldersHeight < leastModelsHeight;
      // The bottom anchor from the other arrangement has to go, because here the pane's height is
      // set directly.
      left._UnsetBottomDependency();
      left.SetHeight(isSearching ? 0 : foldersHeight);
      if (isSearching) left.Hide();
      else left.Show();
      left.AlignTopToBottom(header);
      right.AlignLeftToLeft(container, margin);
      right.AlignTopToBottom(left);
    } else {
      // The header's second row is above the models alone.
      left.Show();
      // The reverse of the stacked case: the height goes, and top and bottom anchors decide. The
      // top is one bar below the header's own, so the folders begin beside the search row if there
      // is one.
      left.UnsetHeight();
      left.AlignTopToTop(header, barHeight);
      left.AlignBottomToBottom(container);
      right.AlignLeftToRight(left);
      right.AlignTopToBottom(header);
    }
    right.AlignRightToRight(container);
    right.AlignBottomToBottom(container);
  }

  // Changing the project.

  OnChangeProject(_button: MobileVylUiButton): void {
    if (!this.m_project) return;
    new OstrelUiZendryProjectDialog(this.GetContainerView(), this.m_project, (project) =>
      this.SetProject(project),
    );
  }
  SetProject(project: ProjectRecord): void {
    // Compares with the project still being waited for, if there is one, so choosing it twice
    // doesn't ask the host twice. The name counts too: the same id under a new name goes through.
    const current = this.m_awaitedProject ?? this.m_project;
    if (project.$RemoteId === current?.$RemoteId && project.Name === current.Name) return;
    this.m_awaitedProject = project;
    this._ForgetChoice();
    // He leaves it.
    this._ForgetQuestion("sample");
    this._TellHost(project, project.$RemoteId === OrvendelUi.SampleProjectId);
    Analytics.trackFeature(features.FTI_OPEN_CHANGE_PROJECT);
    // The answer is the host's record of the new project. If that can't be read or is empty, the
    // record from the dialog serves instead; only a failure of SetActiveProject itself makes the
    // page stay where it was.
    const { m_projectHandler: handler } = this;
    // The host has changed, whether it says more about the project or not.
    const answer = handler
      .SetActiveProject(project.$RemoteId)
      .Then(() => handler.GetActiveProject(null, () => {}).Catch(() => null))
      .Then((active) => active ?? project);
    // Uses the same serverTime as the question below, so the loading state and the waiting have
    // the same limit.
    this.m_loading.until(answer, this.GetContainerView(), serverTime);
    const stay = () => this._StayInProject();
    const onLate = () => {
      // The host is set back: an answer that is still to come is about what was.
      this._ForgetQuestion("project");
      stay();
      tellNoAnswer();
    };
    // Either way m_awaitedProject is cleared, by _ShowProject or by _StayInProject, and the next
    // choice is compared with the project that is shown.
    this._TakeLatest("project", answer, (active) => this._ShowProject(active), stay, {
      patience: serverTime,
      onLate,
    });
  }
  private _ShowProject(project: ProjectRecord): void {
    this.m_awaitedProject = null;
    // An answer that is still to come has the other project's.
    this.m_picker?._ForgetQuestion("models");
    // The project and its flag are exchanged before the folders and the favorite files are read at
    // the end.
    this.m_project = project;
    this.m_usingSampleProject = project.$RemoteId === OrvendelUi.SampleProjectId;
    this.m_toolbar?.SetTitle(project.Name);
    this.InitializeFavoriteFolders();
    this._ReadFavoriteFiles();
  }
  /** The host may have gone over to the other one already, or to one that was chosen in between. */
  private _StayInProject(): void {
    // Has to be cleared, or a second try at the same project would be taken for one already under
    // way and ignored.
    this.m_awaitedProject = null;
    const { m_project: project } = this;
    if (!project) return;
    // Both messages that SetProject sent are sent again with the old project. Nobody waits for the
    // answers, as the page still shows that project.
    this._TellHost(project, this.m_usingSampleProject);
    this.m_projectHandler.SetActiveProject(project.$RemoteId, null, () => {});
  }

  /**
   * Questions and handlers are ended before the views go. Setting the fields to null makes a late
   * call harmless to the page: FinishHeaderPane, LayoutHeaderPane and _PlacePanes return at once
   * without the panes.
   */
  override OnUnload(): void {
    this._CancelChangeSets();
    for (const handler of [
      this.m_projectHandler,
      this.m_vylProjectFileHandler,
      this.m_repositoryShortcutHandler,
    ]) {
      handler.Detach();
    }
    this.m_loading.clear();
    this.GetContainerView().RemoveAllViews();
    this.m_toolbar = null;
    this.m_panes = null;
    this.m_picker = null;
    this.m_searchBox = null;
    this.m_projectListSortButton = null;
    this.m_changeSetsHelper = null;
  }
}
