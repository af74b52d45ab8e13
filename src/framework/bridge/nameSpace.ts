/**
 * The framework's name space: the one object in which every class finds the shared state, by name and by id. It is
 * reachable for the host as `quorvel.mobilevyl`.
 */
import type * as configurableui from "../screens/index.ts";
import type * as ui from "../ui.ts";
import { MessageCarrier } from "./MessageCarrier.ts";
import type { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";

/** What stands under an id of `s_views`: a view, a view context or a dialog. */
export interface Registered {
  /** True for views only. */
  m_isView?: boolean;
  __destroyed?: boolean;
  _OnPlatformTargetMessage?(type: number, id: unknown, content: unknown, group: unknown): unknown;
}

/** A function that the host may call by its id. */
export type ObjectInterface = ((...values: any[]) => unknown) & { cancelled?: boolean };

type Theme = ui.MobileVylUiTheme;

/** One list for each view class; its themes style every view of that class. */
const themeLists = {
  s_viewThemes: [] as Theme[],
  s_containerViewThemes: [] as Theme[],
  s_virtualViewThemes: [] as Theme[],
  s_verticalScrollViewThemes: [] as Theme[],
  s_horizontalScrollViewThemes: [] as Theme[],
  s_textViewThemes: [] as Theme[],
  s_textInputViewThemes: [] as Theme[],
  s_listViewThemes: [] as Theme[],
  s_gridViewThemes: [] as Theme[],
  s_imageViewThemes: [] as Theme[],
  s_horizontalFlowGridLayoutViewThemes: [] as Theme[],
  s_verticalFlowGridLayoutViewThemes: [] as Theme[],
  s_rowLayoutViewThemes: [] as Theme[],
  s_columnLayoutViewThemes: [] as Theme[],
  s_controlThemes: [] as Theme[],
  s_buttonControlThemes: [] as Theme[],
  s_buttonThemes: [] as Theme[],
  s_datePickerControlThemes: [] as Theme[],
  s_pickerControlThemes: [] as Theme[],
  s_sliderControlThemes: [] as Theme[],
  s_switchControlThemes: [] as Theme[],
  s_sectionListViewThemes: [] as Theme[],
  s_webViewThemes: [] as Theme[],
  s_activityIndicatorThemes: [] as Theme[],
  s_ProgressBarThemes: [] as Theme[],
  s_pagedHorizontalScrollViewThemes: [] as Theme[],
  s_pageIndicatorThemes: [] as Theme[],
  s_textFieldThemes: [] as Theme[],
  s_passwordFieldThemes: [] as Theme[],
};

export type ThemeListName = keyof typeof themeLists;

let lastId = 100;
let lastSharedResourceId = 0;

export const mobilevyl = {
  /** The classes, as the host and later scripts see them. Filled block by block at start. */
  ui: {} as typeof ui & { enums: typeof import("./enums.ts"); configurableui: typeof configurableui },

  s_views: new Map<number, Registered>(),
  s_objectInterfaces: new Map<number, ObjectInterface>(),
  s_containerViews: new Map<unknown, ui.MobileVylUiContainerView>(),
  s_loadedScriptFiles: new Set<string>(),
  s_loadedFiles: new Map<string, unknown>(),
  s_imageViewBitmapCache: new Map<string, HostHandle>(),
  s_viewGroupConstructorLookup: new Map<string, new () => ui.MobileVylUiViewGroup>(),
  s_assemblyNames: new Map<string, string>(),
  s_objectTypes: [] as MobileVylUiJavaClassWrapper[],
  s_activeObjectTypeIndex: 0,

  s_context: null as ui.MobileVylUiContext | null,
  s_platformInterface: null as ui.MobileVylUiPlatformInterface | null,
  s_defaultTheme: null as Theme | null,
  s_themeManager: null as ui._MobileVylUiThemeManager | null,
  s_viewGroupMessageHandler: new MessageCarrier(),
  /** The view context that views take while one is being allocated in it. */
  s_tmpViewContext: null as ui.MobileVylUiViewContext | null,
  s_focusedViewId: -1,
  s_userInputFocusedViewId: -1,
  s_availableScreenWidth: 0,
  s_availableScreenHeight: 0,
  s_displayDensity: 1,
  s_loadedViewGroup: null as ui.MobileVylUiViewGroup | null,
  s_activeViewGroup: null as ui.MobileVylUiViewGroup | null,
  s_defaultViewGroupContainerView: null as ui.MobileVylUiContainerView | null,
  s_viewGroupVirtualContainerView: null as ui.MobileVylUiVirtualView | null,
  /** Hears of misuse while one develops. Apps in use leave it unset. */
  OnAssertFailed: undefined as ((message: string) => void) | undefined,
  s_resourcePathPrefix: "",
  s_imageViewPathPrefix: "",
  s_iconViewPathPrefix: "",
  MobileVylViewportEvents: { Opened: "opened", Closed: "closed" } as const,

  ...themeLists,

  /** The next id. Views, view contexts, dialogs, requests and callbacks all draw from it; none comes twice. */
  uid(): number {
    lastId += 1;
    return lastId;
  },

  createSharedResourceId(): number {
    lastSharedResourceId += 1;
    return lastSharedResourceId;
  },
};
