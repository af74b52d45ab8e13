/*
 * Checks where features and events end up: in a message to the work thread, or in a class of an
 * Android, iOS or desktop host. `Analytics` is one object for the whole file, and binding a host
 * replaces its operations for good, so the order of the tests matters: the one that expects
 * silence has to log before any class is registered.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";
import { Analytics, startAnalytics } from "./Analytics.ts";

const sent = () =>
  host
    .take("__sendMobileVylMessageToWorkThread")
    .map(([, type, text]) => [type, JSON.parse(String(text)).__mobilevyl_message_data]);

beforeEach(() => {
  host.answers = { getAppVersion: () => "4.2" };
  host.take();
});

test("a feature is told with the app's version, whether a screen or the host reports it", () => {
  Analytics.trackFeature("A");
  host.layer.__onMobileVylMessageReceived("Analytics.Message.TrackFeature", '{"featureID":"B"}');
  // A message without data still counts as a use. Its feature id is undefined, and JSON leaves
  // such a field out.
  host.layer.__onMobileVylMessageReceived("Analytics.Message.TrackFeature", "");
  expect(sent()).toEqual([
    ["Ostrel.Message.TrackFeature", { ProductVersion: "4.2", FeatureName: "A" }],
    ["Ostrel.Message.TrackFeature", { ProductVersion: "4.2", FeatureName: "B" }],
    ["Ostrel.Message.TrackFeature", { ProductVersion: "4.2" }],
  ]);
});

test("events go nowhere until a host has named its class", () => {
  Analytics.log("WALK");
  expect([Analytics.isFlurryAnalyticsEnabled(), host.take()]).toEqual([undefined, []]);
  Analytics.RegisterAndroidFunctions("com.host.Events");
  host.answers.isFlurryAnalyticsEnabled = () => true;
  Analytics.log("WALK");
  Analytics.logWithParams("OPEN", { size: 3 });
  Analytics.enableFlurryAnalytics(false);
  // This question goes to the host as well, which is why it ends the list of calls below.
  expect(Analytics.isFlurryAnalyticsEnabled()).toBe(true);
  expect(host.take()).toEqual([
    ["logEvent", "WALK", null],
    ["logEvent", "OPEN", '{"size":3}'],
    ["enableFlurryAnalytics", false],
    ["isFlurryAnalyticsEnabled"],
  ]);
});

test("an iOS host's class takes the events, a desktop host's the features when the state says so", async () => {
  const log = vi.fn();
  const context = vi.spyOn(MobileVylUiContext.GetContext(), "IsIosPlatform").mockReturnValue(true);
  const { MobileVylUiPlatformInterface } = await import("../../framework/ui.ts");
  const ios = vi.spyOn(MobileVylUiPlatformInterface, "GetIosInterface");
  ios.mockReturnValue({ GetClass: () => ({ log }) } as never);
  startAnalytics();
  context.mockRestore();
  Analytics.log("WALK");
  expect(log).toHaveBeenCalledWith("WALK");

  // False has to come first: once the state says true, `trackFeature` is replaced and no longer
  // asks for the version or sends a message.
  for (const value of [false, true]) {
    host.answers.executeMobileVylPluginAction = () => JSON.stringify({ responseType: 1, value });
    Analytics.SetupDesktopFeatureTracking("tracked", "Host.Features");
    await new Promise((resolve) => setTimeout(resolve));
    // Drops the calls made for the setup, so that only those of `trackFeature` are compared.
    host.take();
    Analytics.trackFeature("A", "product");
    expect(host.take().map(([name]) => name)).toEqual(
      value ? ["TrackFeature"] : ["getAppVersion", "__sendMobileVylMessageToWorkThread"],
    );
  }
});
