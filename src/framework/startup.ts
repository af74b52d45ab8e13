/**
 * What happens when the framework loads, in order. Importing a class does nothing by itself: here it is published in the
 * name space, and declares its host calls. A new class takes its place in this list and in `ui.ts`.
 */
import { AbstractUiStateManager } from "./bridge/AbstractUiStateManager.ts";
import { getPackedColorInt, rgbaToArgb } from "./bridge/colors.ts";
import { destroyContext, destroyPlatformInterface, entryPoints } from "./bridge/entryPoints.ts";
import * as enums from "./bridge/enums.ts";
import { __extends, QvAssert, QvCreateCallbackContext, s_usedContexts, using } from "./bridge/globals.ts";
import { convertJavaTypeToJniIdentifier, getNetTypeIdentifier } from "./bridge/hostTypes.ts";
import { JxDbConnection } from "./bridge/JxDbConnection.ts";
import { LocalState } from "./bridge/LocalState.ts";
import { LocationServicesManager, locationServices } from "./bridge/LocationServicesManager.ts";
import { _LOG, LOGD, LOGE, LOGI, LOGV, LOGW } from "./bridge/log.ts";
import { MarkupConnection } from "./bridge/MarkupConnection.ts";
import { Message } from "./bridge/Message.ts";
import { carrierOperations } from "./bridge/MessageCarrier.ts";
import { MessageManager } from "./bridge/MessageManager.ts";
import { _MobileVyl, MobileVyl } from "./bridge/MobileVyl.ts";
import {
  MobileVylUiPlatformInterface,
  registerReservedInterfaces,
} from "./bridge/MobileVylUiPlatformInterface.ts";
import { createContextContainerView } from "./bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "./bridge/nameSpace.ts";
import { declareNativeFunctions, native } from "./bridge/nativeFunctions.ts";
import { Promise } from "./bridge/Promise.ts";
import * as paths from "./bridge/paths.ts";
import { plugin, s_mobileVylPluginResponseHandler } from "./bridge/pluginActions.ts";
import { QvSharedResource } from "./bridge/QvSharedResource.ts";
import * as registry from "./bridge/registry.ts";
import { VylProjectConnection } from "./bridge/VylProjectConnection.ts";
import { ConfigurableUiLayoutView } from "./screens/ConfigurableUiLayoutView.ts";
import { ConfigurableUiManager } from "./screens/ConfigurableUiManager.ts";
import { configurableClasses, configurableui } from "./screens/index.ts";
import * as ui from "./ui.ts";

type Members = Record<string, unknown>;

const global = globalThis as unknown as Members;

/** Publishes classes in the UI name space, one after the other. A class that declares host calls does so now. */
function define(...names: Array<keyof typeof ui>): void {
  const classes = ui as unknown as Record<string, { _OnDefined?: () => void }>;
  for (const name of names) {
    const member = classes[name];
    (mobilevyl.ui as Members)[name] = member;
    if (Object.hasOwn(member, "_OnDefined")) member._OnDefined?.();
  }
}

function defineServices(): void {
  Object.assign(mobilevyl, paths, registry, carrierOperations, {
    getPackedColorInt,
    rgbaToArgb,
    _LOG,
    QvSharedResource,
    Promise,
  });
  Object.assign(mobilevyl, {
    convertJavaTypeToJniIdentifier,
    getNetTypeIdentifier,
    createContextContainerView,
  });
  Object.assign(mobilevyl, {
    destroyContext,
    destroyPlatformInterface,
    destroyPlatformInterfaceObjects() {},
  });
  Object.assign(mobilevyl, {
    Message,
    MessageManager,
    AbstractUiStateManager,
    MarkupConnection,
    JxDbConnection,
  });
  Object.assign(mobilevyl, { VylProjectConnection, LocalState, _MobileVyl, MobileVyl });
  Object.assign(mobilevyl, { s_mobileVylPluginResponseHandler });
}

function defineGlobals(): void {
  global.__global__ ??= globalThis;
  // What a host has put there before stays.
  const { quorvel, Quorvel } = global as Record<string, Members | undefined>;
  Object.assign(mobilevyl, { ...(quorvel?.mobilevyl as Members), ...mobilevyl });
  global.quorvel = Object.assign(quorvel ?? {}, { mobilevyl });
  global.Quorvel = Object.assign(Quorvel ?? {}, {
    MobileVyl: Object.assign(Quorvel?.MobileVyl ?? {}, { Script: { LocationServicesManager } }),
  });
  Object.assign(global, { s_usedContexts, using, QvAssert, QvCreateCallbackContext });
  Object.assign(global, { LOGV, LOGD, LOGI, LOGW, LOGE });
  global.__extends ??= __extends;
}

const blocks: Array<() => void> = [
  () => Object.assign(global, entryPoints),
  () => {
    mobilevyl.s_displayDensity = __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY;
  },
  defineServices,
  defineGlobals,
  () => {
    global.plugin = plugin;
    MobileVyl.Messages.AddHandler(s_mobileVylPluginResponseHandler);
  },
  () => {
    global.mobilevyl = Object.assign(global.mobilevyl ?? {}, { locationServices });
  },
  () => define("Exception"),
  () => {
    mobilevyl.ui.enums = enums;
  },
  () => {
    define("MobileVylUiPlatformInterface");
    registerReservedInterfaces();
    mobilevyl.s_platformInterface = new MobileVylUiPlatformInterface();
  },
  () => {
    define("MobileVylUiJavaClassWrapper", "MobileVylUiJavaClassFunctionWrapper");
    declareNativeFunctions();
    Object.assign(mobilevyl.ui, native);
  },
  () => define("MobileVylUiViewContext", "MobileVylUiContext"),
  () => {
    define("_MobileVylUiThemeManager");
    mobilevyl.s_themeManager = new ui._MobileVylUiThemeManager();
    define("MobileVylUiTheme", "MobileVylUiThemeConfiguration", "MobileVylUiCompositeTheme");
    define(
      "MobileVylUiConfigurableTheme",
      "MobileVylUiConfigurableButtonTheme",
      "MobileVylUiQvStdButtonTheme",
    );
    define("MobileVylUiCompositeConfigurableTheme", "QuorvelStandardLightTheme", "QuorvelStandardDarkTheme");
  },
  () => {
    define("MobileVylUiGradient", "MobileVylUiLinearGradient");
    define("MobileVylUiView", "MobileVylUiContainerView", "MobileVylUiVirtualView");
    define("MobileVylUiVerticalScrollView", "MobileVylUiHorizontalScrollView");
  },
  () => define("MobileVylUiTextView", "MobileVylUiTextInputView"),
  () => define("MobileVylUiViewGroup"),
  () => define("MobileVylUiAdapterView", "MobileVylUiListView", "MobileVylUiGridView"),
  () => {
    define("MobileVylUiFileViewCaching", "MobileVylUiFileView");
    define("MobileVylUiPath", "MobileVylUiAbsolutePath", "MobileVylUiAssetPath", "MobileVylUiResourcePath");
    define("MobileVylUiPlatformAssetPath", "MobileVylUiPlatformResourcePath", "MobileVylUiURL");
    define("MobileVylUiImageView", "MobileVylUiImageLoadOptions");
  },
  () => {
    define("MobileVylUiHorizontalFlowGridLayoutView", "MobileVylUiVerticalFlowGridLayoutView");
    define("MobileVylUiRowLayoutView", "MobileVylUiColumnLayoutView");
  },
  () => define("MobileVylUiControl", "MobileVylUiButtonControl", "MobileVylUiIconView", "MobileVylUiButton"),
  () => {
    define("MobileVylUiDatePickerControl", "MobileVylUiPickerControl", "MobileVylUiSliderControl");
    define("MobileVylUiSwitchControl", "MobileVylUiSwitchBase", "MobileVylUiSectionListView");
    define("MobileVylUiDialog", "MobileVylUiCustomDialog", "MobileVylUiWebView");
  },
  () => {
    define("MobileVylUiExpandableListView", "MobileVylUiActivityIndicatorView", "MobileVylUiProgressBarView");
    define("MobileVylUiPagedHorizontalScrollView", "MobileVylUiPageIndicatorView");
    define("MobileVylUiDropDownControl");
    define("MobileVylUiHorizontalScrollingCollectionView", "MobileVylUiVerticalScrollingCollectionView");
  },
  () => define("MobileVylUiTextField"),
  () => {
    define("MobileVylUiEvent", "MobileVylUiPointerEvent", "MobileVylUiMouseEvent", "MobileVylUiTouchEvent");
  },
  () => define("MobileVylUiFormattedTextView", "MobileVylUiWebViewContainer", "MobileVylUiPasswordField"),
  () => define("ListViewWpf", "GridViewWpf", "SectionListViewWpf", "ViewTouchPointerStateSynchronizer"),
  () => {
    mobilevyl.s_defaultTheme = new ui.MobileVylUiTheme();
  },
  () => {
    global.__s_activeMobileVylScriptUiContext = new ui.MobileVylUiContext();
  },
  () => {
    mobilevyl.ui.configurableui = configurableui;
    ConfigurableUiLayoutView._OnDefined();
    ConfigurableUiManager._OnDefined();
    const manager = ConfigurableUiManager.GetManager();
    for (const [classId, member] of Object.entries(configurableClasses)) {
      manager.RegisterControl(classId, member);
    }
  },
];

/** Runs once, after the host has defined its global functions. */
export function startFramework(): void {
  for (const block of blocks) block();
}
