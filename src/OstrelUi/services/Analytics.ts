/**
 * Tells the host which features are used, by the ids of `gen/features.ts`. A platform that has an analytics service of its own
 * takes the place of the operations: until then the four about events do nothing.
 */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContext, MobileVylUiPlatformInterface } from "../../framework/ui.ts";

interface EventService {
  log(event: string): void;
  logWithParams(event: string, parameters: object): void;
  isFlurryAnalyticsEnabled(): boolean | undefined;
  enableFlurryAnalytics(enable: boolean): void;
}
interface FeatureService {
  /** Nobody waits for the host's reply. */
  trackFeature(featureId: string, productId?: string): void;
  /** Where the application's state has true under the key, features are told to a class of the desktop host instead. */
  SetupDesktopFeatureTracking(stateKey: string, className: string): void;
  /** Has events told to a class of an Android host, by the static functions that `docs/host.md` names. */
  RegisterAndroidFunctions(className: string): void;
}

const noService: EventService = {
  log() {},
  logWithParams() {},
  isFlurryAnalyticsEnabled: () => undefined,
  enableFlurryAnalytics() {},
};

const text = "java.lang.String";

export const Analytics: EventService & FeatureService = {
  ...noService,

  trackFeature(featureId, productId) {
    const use = { ProductVersion: MobileVylUiContext.GetContext().GetAppVersion(), FeatureName: featureId };
    const data = productId === undefined ? use : { ...use, ProductID: productId };
    MobileVyl.Messages.Send(new Message("Ostrel.Message.TrackFeature", data));
  },

  SetupDesktopFeatureTracking(stateKey, className) {
    MobileVyl.AbstractUiState.GetValue(stateKey, false).Then((isWanted) => {
      if (isWanted !== true) return;
      const hostClass = MobileVylUiPlatformInterface.GetWpfInterface().GetClass(className);
      const track = hostClass?.GetStaticFunction("TrackFeature", text);
      if (track) Analytics.trackFeature = (featureId) => track.Call(featureId);
    });
  },

  RegisterAndroidFunctions(className) {
    if (!MobileVylUiContext.GetContext().IsAndroidPlatform()) return;
    const hostClass = MobileVylUiPlatformInterface.GetAndroidInterface().GetClass(className);
    if (!hostClass) return;
    const logEvent = (event: string, parameters: string | null) =>
      hostClass.GetStaticFunction("logEvent", `${text}, ${text}`).Call(event, parameters);
    const service: EventService = {
      log: (event) => logEvent(event, null),
      logWithParams: (event, parameters) => logEvent(event, JSON.stringify(parameters)),
      isFlurryAnalyticsEnabled: () =>
        hostClass.GetStaticFunction("isFlurryAnalyticsEnabled", "", "boolean").Call(),
      enableFlurryAnalytics: (enable) =>
        hostClass.GetStaticFunction("enableFlurryAnalytics", "boolean").Call(enable),
    };
    Object.assign(Analytics, service);
  },
};

/** An iOS host brings its service as a class with the same operations. */
function bindIosService(): void {
  const service = MobileVylUiPlatformInterface.GetIosInterface().GetClass("Analytics") as
    | (Partial<EventService> & object)
    | null;
  if (!service?.log) return;
  for (const name of Object.keys(noService) as (keyof EventService)[]) {
    Analytics[name] = (...values: any[]) => (service[name] as (...values: any[]) => any)(...values);
  }
}

export function startAnalytics(): void {
  if (MobileVylUiContext.GetContext().IsIosPlatform()) bindIosService();
  MobileVyl.Messages.AddHandlerFunction("Analytics.Message.TrackFeature", (message) =>
    Analytics.trackFeature(message.GetData()?.featureID),
  );
}
