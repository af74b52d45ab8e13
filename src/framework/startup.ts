/**
 * What happens when the framework loads, in order. Importing a class does nothing by itself: here it is published in the
 * name space, and declares its host calls. A new class takes its place in `ui.ts`, one of the screens in `screens/index.ts`.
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
import { registerReservedInterfaces } from "./bridge/MobileVylUiPlatformInterface.ts";
import { createContextContainerView } from "./bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "./bridge/nameSpace.ts";
import { declareNativeFunctions, native } from "./bridge/nativeFunctions.ts";
import { Promise } from "./bridge/Promise.ts";
import * as paths from "./bridge/paths.ts";
import { plugin, s_mobileVylPluginResponseHandler } from "./bridge/pluginActions.ts";
import { QvSharedResource } from "./bridge/QvSharedResource.ts";
import * as registry from "./bridge/registry.ts";
import { VylProjectConnection } from "./bridge/VylProjectConnection.ts";
import { publish } from "./publish.ts";
import { ConfigurableUiLayoutView } from "./screens/ConfigurableUiLayoutView.ts";
import * as configurableui from "./screens/index.ts";
import * as ui from "./ui.ts";

type Members = Record<string, unknown>;

const global = globalThis as unknown as Members;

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
  () => {
    registerReservedInterfaces();
    mobilevyl.s_platformInterface = new ui.MobileVylUiPlatformInterface();
    declareNativeFunctions();
    mobilevyl.s_themeManager = new ui._MobileVylUiThemeManager();
    Object.assign(mobilevyl.ui, native, { enums, configurableui: {} });
  },
  () => {
    // All views need the base view's calls, and all contexts the base context's. The lists declare some of the scroll view's
    // again, and theirs hold for both.
    const { MobileVylUiView, MobileVylUiViewContext, MobileVylUiVerticalScrollView } = ui;
    const first = { MobileVylUiView, MobileVylUiViewContext, MobileVylUiVerticalScrollView };
    publish(mobilevyl.ui, Object.assign(first, ui));
  },
  () => {
    mobilevyl.s_defaultTheme = new ui.MobileVylUiTheme();
    global.__s_activeMobileVylScriptUiContext = new ui.MobileVylUiContext();
  },
  () => {
    ConfigurableUiLayoutView._OnDefined();
    publish(mobilevyl.ui.configurableui, configurableui);
    const { ConfigurableUiManager, Frontstage, Backstage, TaskManager, ViewGroupBrowser } = configurableui;
    const { VylViewportControl, SharedVylViewportControl, VylViewSetControl } = configurableui;
    const byClassId = {
      Frontstage,
      Backstage,
      TaskManager,
      VylViewport: VylViewportControl,
      SharedVylViewport: SharedVylViewportControl,
      VylViewSet: VylViewSetControl,
      ViewGroupBrowser,
    };
    for (const [classId, member] of Object.entries(byClassId)) {
      ConfigurableUiManager.GetManager().RegisterControl(classId, member);
    }
  },
];

/** Runs once, after the host has defined its global functions. */
export function startFramework(): void {
  for (const block of blocks) block();
}
