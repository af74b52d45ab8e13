/*
 * Drives the walk screen's views against a fake host and checks, in order, what that host gets to
 * hear. Each test feeds in pointer events, button presses or host messages, and the answers set up
 * before it turn tool starts, messages and written speeds into short lines in one shared list.
 * Reading that list also empties it, so an expectation covers only what came since the last
 * reading. Pane and container are made by a helper, and the container is destroyed after the test
 * so that its listeners don't reach into the next one.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { takeRequest } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { DeviceIdiom } from "../../framework/bridge/enums.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { ElevationIndicatorViewWpf } from "./ElevationIndicatorViewWpf.ts";
import { OstrelUiCompassItem } from "./OstrelUiCompassItem.ts";
import { OstrelUiCompassView } from "./OstrelUiCompassView.ts";
import { OstrelUiWalkControlPane } from "./OstrelUiWalkControlPane.ts";

const context = MobileVylUiContext.GetContext();
const settle = () => new Promise((resolve) => setTimeout(resolve));
/**
 * Plays the host's part: a message arrives with its data as JSON text, as over the real bridge.
 */
const signal = (type: string, data: object = {}) =>
  host.layer.__onMobileVylMessageReceived(type, JSON.stringify(data));

/** What the host has heard: tools that start, messages, and speeds. */
let heard: string[];
/**
 * Hands over the lines and empties the same array, so the closures that push into it keep working.
 */
const take = () => heard.splice(0);

/**
 * Stands in for the model's view and notes under which frontstage it was asked for.
 */
const viewport = (name: string) => ({
  AlignWithGyroscope: () => heard.push(`align ${name}`),
  CancelAlignWithGyroscope: () => heard.push(`free ${name}`),
});

beforeEach(() => {
  heard = [];
  host.answers = {
    executeMobileVylPluginAction: (_action, text) => {
      const { requestId, arg } = JSON.parse(text);
      // A written state value is noted by the last part of its key, rounded to three decimals:
      // "HorizontalPan 0".
      if (requestId === "SetValue")
        heard.push(`${arg.key.split(".").at(-1)} ${Math.round(arg.value * 1000) / 1000}`);
      // A read gets back the default that the caller sent along, as if nothing had been stored.
      return JSON.stringify({ responseType: 1, value: arg?.defaultValue });
    },
    __sendMobileVylMessageToWorkThread: (type, text) => {
      const { toolId } = JSON.parse(text).__mobilevyl_message_data ?? {};
      // A tool start is noted by the tool's id, any other message by its type.
      heard.push(toolId ?? type);
    },
    __sendMobileVylMessageToUiThread: (type) => void heard.push(type),
  };
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockImplementation(
    (id?: string) =>
      ({ GetControl: (control: string) => (control === "vylView" ? viewport(String(id)) : null) }) as never,
  );
  OstrelUi._DeviceIsPhoneValue = undefined;
});
afterEach(() => {
  container._OnDestroy();
  vi.restoreAllMocks();
  OstrelUi._DeviceIsPhoneValue = undefined;
});

let container: MobileVylUiContainerView;

/**
 * Both sticks are placed at 175 by 175 from the origin, so their middle is at 87.5 and the pointer
 * positions in the tests can be read as pulls from there.
 */
function openPane() {
  container = new MobileVylUiContainerView();
  const createInfo = { classId: "", uniqueId: "", id: "walk", viewContext: context.GetDefaultViewContext() };
  const pane = new OstrelUiWalkControlPane(createInfo, container);
  for (const stick of [pane.travelJoystick, pane.viewJoystick]) host.place(stick.GetId(), 0, 0, 175, 175);
  return pane;
}
/**
 * Calls the handler directly. A button that is null is passed over silently, so the expectation
 * after it has to notice.
 */
const press = (button: { _OnPressed(button: never): void } | null) => button?._OnPressed(button as never);

const clear = "Ostrel.Tool.ClearSelection";
const walk = "VylPlatform.Tool.View.WalkMobile";

test("walking begins with its tool, gives way to selecting, and ends with all that it has begun", () => {
  const pane = openPane();
  expect(take()).toEqual(["Ostrel.Message.HideOutputPrompt", clear, walk]);
  // Walking is already on, so a second press must not start the tool again.
  press(pane.walkButton);
  expect(take()).toEqual([]);
  press(pane.selectElementsButton);
  expect(take().at(-1)).toBe("VylPlatform.Tool.SelectElements");
  expect([pane.basePlate?.m_visible, pane.selectElementsButton?.IsActive()]).toEqual([false, true]);
  press(pane.walkButton);
  expect(take()).toEqual(["Ostrel.Message.HideOutputPrompt", clear, walk]);

  // The stick is still held when the pane goes, so leaving must also bring its speeds to rest.
  pane.travelJoystick._OnPointerDown(87, 87, 0, false, true);
  take();
  // The alignment with the gyroscope is ended through the frontstage of this id, hence "free main"
  // below.
  OstrelUiWalkControlPane.VylViewMainFrontstageId = "main";
  container.RemoveView(pane);
  expect(take()).toEqual([
    clear,
    "Ostrel.Message.CloseWalkTool",
    "free main",
    "HorizontalPan 1",
    "Travel 1",
    "HorizontalPan 0",
    "Travel 0",
  ]);
});

test("sticks move the walk by the square of their pull, and stop it when they are let go, however that happens", () => {
  vi.spyOn(context, "GetDeviceIdiom").mockReturnValue(DeviceIdiom.Tablet);
  const pane = openPane();
  // The lines of speeds coming to rest: first all the ones, then all the zeros, so "Yaw" and
  // "Pitch" give Yaw 1, Pitch 1, Yaw 0, Pitch 0.
  const rest = (...speeds: string[]) => [1, 0].flatMap((value) => speeds.map((speed) => `${speed} ${value}`));
  const { travelJoystick: travel, viewJoystick: look, elevationSlider: slider } = pane;
  take();
  travel._OnPointerDown(87, 87, 3, false, true);
  expect(take()).toEqual(rest("HorizontalPan", "Travel"));
  // Straight up and far outside the stick. The pull stops at about 0.634, and 10 times its square
  // is 4.023; sideways the pointer is in the middle, which gives 0.
  travel._OnPointerMove(87.5, -100, 3, false, true);
  expect(take()).toEqual(["HorizontalPan 0", "Travel 4.023"]);
  // Another thumb at the same time.
  look._OnPointerDown(87, 87, 4, false, true);
  take();
  // Only 87.5 from the middle, yet the pull is the same 0.634 as above, so both are at the stick's
  // limit: -4 times the square is -1.609.
  look._OnPointerMove(175, 87.5, 4, false, true);
  expect(take()).toEqual(["Yaw -1.609", "Pitch 0"]);
  look._OnPointerCancel(0, 0, 4, false, true);
  expect(take()).toEqual(rest("Yaw", "Pitch"));
  // The first stick is still held by pointer 3. Selecting lets it go, and its later moves must not
  // bring the walk back.
  press(pane.selectElementsButton);
  expect(take().slice(0, 4)).toEqual(rest("HorizontalPan", "Travel"));
  travel._OnPointerMove(87.5, -100, 3, false, true);
  expect(take().filter((line) => line.startsWith("Travel"))).toEqual([]);
  host.place(slider.GetId(), 0, 0, 48, 100);
  // The knob covers 34 to 66 of 100, which leaves it 34 to move down. Against half the height, 50,
  // that is a pull of 0.68, and its square is 0.462.
  host.place(slider.knob?.GetId() ?? 0, 0, 34, 48, 32);
  slider._OnPointerDown(20, 50, 0, false, true);
  take();
  slider._OnPointerMove(20, 100, 0, false, true);
  expect(take()).toEqual(["VerticalPan 0.462"]);
});

test("after a zoom the next touch of a stick takes up the walk again", () => {
  const pane = openPane();
  // Counts how often one touch starts the walk tool.
  const touch = () => {
    pane.travelJoystick._OnPointerDown(87, 87, 0, false, true);
    pane.travelJoystick._OnPointerUp(87, 87, 0, false, true);
    return take().filter((line) => line === walk).length;
  };
  take();
  expect(touch()).toBe(0);
  signal("MVC.Command.TrackEvent", { type: "other" });
  expect(touch()).toBe(0);
  signal("MVC.Command.TrackEvent", { type: "zoom_view" });
  // Only the first touch after the zoom starts the tool; the second finds it running.
  expect([touch(), touch()]).toEqual([1, 0]);
});

test("the readouts show what the host tells, the dial's own size only on desktops", () => {
  openPane();
  host.take();
  const info = {
    XYAngle: 90,
    ZAngle: -10,
    MaxElevation: 5,
    MinElevation: 1,
    CurrentElevation: 2,
    ElevationLabel: " m",
  };
  signal("Ostrel.Message.WalkInfo", info);
  // The label begins with a space of its own, so its line has two.
  expect(host.take().map(([name, value]) => `${String(name).replace(/^View_/, "")} ${value}`)).toEqual([
    "CompassSetCompassAngle 90",
    "EyeSetVerticalAngle -10",
    "ElevationIndicatorSetMaxElevation 5",
    "ElevationIndicatorSetMinElevation 1",
    "ElevationIndicatorSetCurrentElevation 2",
    "ElevationIndicatorSetElevationLabel  m",
  ]);
  const compass = new OstrelUiCompassView();
  host.take();
  // The size is asked for first, and the empty list then proves that the question never went to
  // the host.
  expect([compass.GetCompassSize(), host.take()]).toEqual([0, []]);
});

test("the desktop's scale gives way to the marks", () => {
  const scale = new ElevationIndicatorViewWpf();
  const shown = () =>
    [scale.m_minText, scale.m_midText, scale.m_currentText, scale.m_alternateText, scale.m_maxText].map(
      ({ text }) => text.GetText(),
    );
  scale.SetMaxElevation(10);
  scale.SetMinElevation(0);
  scale.SetElevationLabel("m");
  scale.SetCurrentElevation(2.345);
  expect(shown()).toEqual(["0.0m", "5.0m", "2.3m >", "", "10.0m"]);
  // The current mark now stands at the middle of 0 and 10, so the middle's text gives way.
  scale.SetCurrentElevation(5);
  expect(shown()).toEqual(["0.0m", "", "5.0m >", "", "10.0m"]);
  scale.SetAlternateElevation(12);
  // Both marks are above the maximum of 10. They hide its text, while the middle, free again,
  // comes back.
  scale.SetCurrentElevation(12);
  expect(shown()).toEqual(["0.0m", "5.0m", "12.0m >", "12.0m >", ""]);
  // Above flat ground, and on it.
  scale.SetMinElevation(10);
  // Minimum and maximum are both 10 now, and the minimum's text alone remains.
  expect([shown()[0], shown()[4]]).toEqual(["10.0m", ""]);
  scale.SetCurrentElevation(10);
  expect(shown()[0]).toBe("");
});

test("the north button shows where north isn't up, and each angle counts again after a press", async () => {
  const options: Record<string, unknown> = { alwaysVisible: false, tapFeatureTrackingID: "feature" };
  const item = {
    id: "compass",
    IsActive() {},
    IsEnabled() {},
    // Answers at once, so the button has its options before its constructor returns.
    GetOption: (id: string, callback: (value: unknown) => void) => callback(options[id]),
    RegisterMessageListener() {},
    _Listen() {},
    UnregisterMessageListener() {},
  };
  const create = () =>
    new OstrelUiCompassItem({ GetConfigurableUiControlId: () => "bar" } as never, item as never);
  const button = create();
  const turn = (angle: number) => {
    signal("Ostrel.Message.CompassAngle", { angle });
    return button.m_visible;
  };
  expect([turn(0), turn(30), turn(0), turn(40)]).toEqual([false, true, false, true]);
  // What the button asked at first is older.
  await takeRequest("CompassGetAngle").succeed({ angle: 0 });
  expect(button.m_visible).toBe(true);
  take();
  press(button);
  expect([button.m_visible, take()]).toEqual([
    false,
    ["Ostrel.Message.TrackFeature", "Ostrel.Message.CompassItemTap"],
  ]);
  // The same angle as before the press; it must not be passed over as unchanged.
  expect(turn(40)).toBe(true);
  signal("MobileVyl.Message.ViewOpened");
  expect([button.m_visible, turn(40)]).toEqual([false, true]);

  signal("Ostrel.Message.CompassChangeAlwaysVisible", { alwaysVisible: true });
  expect(turn(0)).toBe(true);
  // Being hidden outright wins over being always visible.
  signal("Ostrel.Message.CompassChangeVisibility", { Visible: false });
  expect(button.m_visible).toBe(false);
  signal("Ostrel.Message.CompassChangeVisibility", { Visible: true });
  signal("Ostrel.Message.CompassChangeAlwaysVisible", { alwaysVisible: false });
  // Neither switch decides any more, so the last angle, 0, does.
  expect(button.m_visible).toBe(false);
  await settle();
});
