/*
 * Plays the host to a virtual mouse: `tell` sends it messages, and the requests it makes are
 * recorded and answered from `answers`. Before each test a container with three viewports is
 * built, and the first viewport is asked for the control. `take` empties the record, so a test
 * calls it before the step that it wants to look at and compares what has come in since. The tests
 * send pointer events and key presses straight to the handlers of the controls, then check
 * requests, places and visibility.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/recordingHost.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiView,
  MobileVylUiVylView,
  VirtualMouseControl,
} from "../../ui.ts";

/** Answers by request id; those without one get none. */
let answers: Record<string, (data: any) => object | undefined>;
let requests: [id: string, data: object][];
/**
 * Kept from one test to the next, so that `beforeEach` can destroy the container that the last
 * test used.
 */
let root: MobileVylUiContainerView;
let mouse: VirtualMouseControl;
let viewports: MobileVylUiVylView[];

/**
 * A timer runs after the promise callbacks that are already queued, so those are done when this
 * resolves.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
const tell = (name: string, data: object) =>
  host.layer.__onMobileVylMessageReceived(`MobileVyl.Message.VirtualMouse.${name}`, JSON.stringify(data));
/**
 * Empties the record as it reads it. The question whether drawing is active is left out, so that
 * tests needn't count it.
 */
const take = () => requests.splice(0).filter(([id]) => id !== "isTolvexDrawActive");
const placeOf = (view: MobileVylUiView) => [view.GetXTranslation(), view.GetYTranslation()];
const point = (x: number, y: number) => ({ x, y });
const panel = () => mouse.m_tolvexDrawPanel;
/** As a finger presses it. */
const press = (button: { _OnPressed(button: never): void }) => button._OnPressed(button as never);
/**
 * Goes through the text character by character: "5+3" is three keys. A key with a longer name,
 * such as "backspace", can't be sent this way.
 */
const pressKeys = (keys: string) => {
  for (const key of keys) panel().numericEntryPanel.HandleKey(key);
};

beforeEach(async () => {
  host.answers.executeMobileVylPluginAction = (action, text) => {
    // Other plugin actions succeed with no data, and don't enter the record.
    if (action !== "virtualMouseRequest") return '{"responseType":1}';
    const { requestId, ...data } = JSON.parse(text);
    requests.push([requestId, data]);
    // Looked up at the moment of the request, so a test can change or delete an answer halfway
    // through.
    const answer = answers[requestId]?.(data);
    // Type 1 is success, 0 failure. An answer function that returns nothing makes the request fail
    // too. Either result has taken effect when the call returns, which is why the tests check at
    // once without waiting.
    return JSON.stringify(answer ? { responseType: 1, ...answer } : { responseType: 0 });
  };
  answers = { isTolvexDrawActive: () => ({ active: true }) };
  requests = [];
  // The one before goes with its container.
  root?._OnDestroy();
  // Destroying the container must also let go of the one shared instance, or the next viewports
  // would meet the mouse of the test before.
  expect(VirtualMouseControl.GetInstance()).toBeNull();
  root = new MobileVylUiContainerView();
  viewports = [0, 1, 2].map((index) => new MobileVylUiVylView(index));
  for (const viewport of viewports) root.AddView(viewport);
  host.place(root.GetId(), 10, 20, 1000, 700);
  // In the window, as is the container's place. Within the container the viewport thus begins at
  // 110 - 10 = 100 and 70 - 20 = 50, the offsets that the tests add to a point.
  host.place(viewports[1].GetId(), 110, 70, 400, 600);
  await settle();
  mouse = viewports[0].GetVirtualMouse() as VirtualMouseControl;
  // Drops what building the mouse has asked, so that tests begin with an empty record.
  take();
});

test("it marks the point in its viewport, and asks for that one's units", () => {
  expect(mouse.GetParent()).toBe(root);
  tell("Show", { viewIndex: 1, point: point(200, 300) });
  expect(mouse.IsVisible()).toBe(true);
  // The control's corner lies 105 to the left of the marked point and 224 above it: 195 and 126
  // here.
  expect(placeOf(mouse)).toEqual([200 + 100 - 105, 300 + 50 - 224]);
  const info = [
    ["getStorageUnitsInfo", { viewIndex: 1 }],
    ["getViewInfo", { viewIndex: 1 }],
  ];
  expect(take()).toEqual(info);
  // The same viewport again: its units and view info are known, so nothing is asked until the view
  // is opened anew.
  tell("Show", { viewIndex: 1, point: point(0, 0) });
  expect(take()).toEqual([]);
  viewports[1]._OnViewOpened(null);
  expect(take()).toEqual(info);

  root.RemoveView(viewports[1]);
  expect([...VirtualMouseControl.s_viewports.keys()]).toEqual([0, 2]);
  tell("Show", { viewIndex: 1, point: point(200, 300) });
  // With viewport 1 gone, no offset is added to the point: 200 - 105 = 95 and 300 - 224 = 76.
  expect(placeOf(mouse)).toEqual([95, 76]);
});

test("near the right edge the panel stays clear of what stands there, and changes sides before it covers the dot", () => {
  // From 500 to 548 the panel gives way by as much as the point moves, from 48 to 96. One step
  // further, at 549, it changes sides. The second 500 comes after 800 and gives the same place as
  // the first: the side depends on the point, not on where the panel stood before.
  const places = [300, 500, 548, 549, 800, 500].map((x) => {
    tell("Show", { viewIndex: 1, point: point(x, 300) });
    return [panel().GetXTranslation(), mouse.GetLeftInset()];
  });
  const beside = [-48, 0];
  const onOtherSide = [-412, -199];
  expect(places).toEqual([[0, 0], beside, [-96, 0], onOtherSide, onOtherSide, beside]);
});

test("a drag tells each move over the model, and its end goes to the point that the host knows there", () => {
  const over = vi.fn(() => viewports[1].GetId());
  host.answers.getViewAtPoint = over;
  tell("Show", { viewIndex: 1, point: point(200, 300) });
  take();
  const { m_handle: handle } = mouse;
  const move = (x: number, y: number) => handle._OnPointerMove(x, y, 0, false, true);
  // Grabbed at 39, 39 and moved to 49, 34, the handle has gone 10 to the right and 5 up, so the
  // point goes from 200, 300 to 210, 295.
  handle._OnPointerDown(39, 39, 0, false, true);
  move(49, 34);
  expect(take()).toEqual([["handleVirtualMouseMove", { pt: point(210, 295) }]]);
  // The host looks in the window.
  expect(over).toHaveBeenLastCalledWith(110 + 210, 70 + 295);
  // The finger is now over the container and not over the model, so the move isn't told.
  over.mockReturnValue(root.GetId());
  move(60, 39);
  expect(take()).toEqual([]);
  // Its panel goes with it, and may stand left of it.
  over.mockReturnValue(panel().GetId());
  // Positions count within the handle, which has moved along. Back at 39, 39 it is where it was
  // grabbed, so the point is still 210, 295, as the request at the end of the drag shows.
  move(39, 39);
  expect(take()).toHaveLength(1);

  answers.getMouseLocation = () => ({ isSnapped: true, point: point(212, 290) });
  handle._OnPointerUp(39, 39, 0, false, true);
  expect(take()).toEqual([
    ["getMouseLocation", { pt: point(210, 295) }],
    ["requestCompassLocation", {}],
  ]);
  expect(mouse.GetCursorLocation()).toEqual(point(212, 290));
  expect(placeOf(mouse)).toEqual([212 + 100 - 105, 290 + 50 - 224]);

  // A location that isn't snapped must not be used: the mouse stays at 212, 290 and doesn't jump
  // to 0, 0. A cancelled drag asks the same two questions as one that ends normally.
  answers.getMouseLocation = () => ({ isSnapped: false, point: point(0, 0) });
  handle._OnPointerDown(39, 39, 0, false, true);
  handle._OnPointerCancel(39, 39, 0, false, true);
  expect(take().map(([id]) => id)).toEqual(["getMouseLocation", "requestCompassLocation"]);
  expect(mouse.GetCursorLocation()).toEqual(point(212, 290));
});

test("it shows while the host wants it and its viewport is there", () => {
  tell("Show", { viewIndex: 1, point: point(200, 300) });
  viewports[1].Hide();
  expect(mouse.IsVisible()).toBe(false);
  // As when the device is turned meanwhile.
  tell("ViewParametersChanged", { point: point(1, 1) });
  expect(mouse.IsVisible()).toBe(false);
  viewports[1].Show();
  expect(mouse.IsVisible()).toBe(true);

  // The answer comes when it has gone on, then when the tool has ended.
  for (const signal of ["ViewParametersChanged", "Close"]) {
    // The signal arrives while the request is still being answered, so 2, 2 is out of date by the
    // time it gets back. The mouse must keep 3, 3.
    answers.getMouseLocation = () => {
      tell(signal, { point: point(3, 3) });
      return { isSnapped: true, point: point(2, 2) };
    };
    mouse._OnDragEnded();
    expect(mouse.GetCursorLocation()).toEqual(point(3, 3));
  }
  expect(mouse.IsVisible()).toBe(false);
});

test("a real mouse over it puts it away, a finger doesn't", () => {
  tell("Show", { viewIndex: 0, point: point(200, 300) });
  take();
  // Moves at 50 and 52 don't suffice. The touch at 90 doesn't count, and the next real move, at
  // 53, puts the mouse away.
  const move = (x: number, isTouch = false) => mouse._OnPointerMove(x, 50, 0, false, isTouch);
  move(50);
  move(52);
  move(90, true);
  expect(take()).toEqual([]);
  move(53);
  expect(take()).toEqual([["deactivate", {}]]);
});

test("where there is no room for values, the panel closes and its button is disabled", () => {
  tell("Show", { viewIndex: 0, point: point(200, 300) });
  press(mouse.m_tolvexDrawButton);
  tell("FieldLockChanged", { field: 2, locked: true });
  expect([panel().IsVisible(), mouse.m_tolvexDrawButton.IsActive()]).toEqual([true, true]);
  // A close that isn't permanent leaves the panel open for when the mouse comes back.
  tell("Close", { permanently: false });
  tell("ViewParametersChanged", { point: point(1, 1) });
  expect(panel().IsVisible()).toBe(true);
  // Takes effect with the next message, when the mouse asks again. The lock on x that was reported
  // above is then gone as well.
  answers.isTolvexDrawActive = () => ({ active: false });
  tell("ViewParametersChanged", { point: point(2, 2) });
  expect([panel().IsVisible(), panel().coordinatesPanel.button.x.IsActive()]).toEqual([false, false]);
  expect([mouse.m_tolvexDrawButton.IsActive(), mouse.m_tolvexDrawButton.IsEnabled()]).toEqual([false, false]);
});

test("a typed value goes to the host to be worked out, and then once as the field's own", () => {
  const { input } = panel().coordinatesPanel;
  const keyPad = panel().numericEntryPanel;
  answers.evaluateTextFieldValue = () => ({ evaluatedValue: "8" });
  press(input.distance);
  expect(keyPad.m_visible).toBe(true);
  pressKeys("5+3");
  keyPad.Submit();
  // The value is sent without blanks between numbers and operators. Field 0 is the distance, and
  // its value is set once, with the result and not with what was typed.
  expect(take()).toEqual([
    ["evaluateTextFieldValue", { rawValue: "5+3" }],
    ["setItemFieldValue", { field: 0, value: "8" }],
  ]);
  expect([input.distance.GetText(), keyPad.m_visible]).toEqual(["8", false]);

  // One that fails leaves all as it is.
  delete answers.evaluateTextFieldValue;
  press(input.distance);
  // The field shows "8" from before, yet the key pad ends up with "7" and not "87": typing begins
  // a new value.
  pressKeys("7");
  keyPad.Submit();
  expect([keyPad.m_visible, keyPad.m_valueLabel.GetText()]).toEqual([true, "7"]);
});

test("a late answer finds its field, or changes nothing", () => {
  const { input } = panel().coordinatesPanel;
  const keyPad = panel().numericEntryPanel;
  let callbackId = "";
  // The handler from `beforeEach` still serves all other requests. It is set again before the next
  // test, so this replacement ends with this one.
  const plugin = host.answers.executeMobileVylPluginAction;
  host.answers.executeMobileVylPluginAction = (action, text, id) => {
    if (!text.includes("evaluateTextFieldValue")) return plugin?.(action, text, id);
    callbackId = id;
    // Type 2 puts the answer off: `answer` delivers it later under the id kept here, which is that
    // of the latest request.
    return '{"responseType":2}';
  };
  const answer = () =>
    host.layer.__onMobileVylMessageReceived(
      "MobileVyl.Plugin.ResponseSuccess",
      JSON.stringify({ callbackId, evaluatedValue: "9" }),
    );
  const submit = () => {
    press(input.x);
    keyPad.Submit();
  };
  submit();
  // Two things can come between: first another field is chosen, then the compass mode changes.
  // Neither x nor y may receive the "9" after that.
  panel().Clear();
  press(input.y);
  answer();
  submit();
  tell("CompassModeChanged", { compassMode: 0 });
  answer();
  expect([input.x.GetText(), input.y.GetText(), panel().polarModeCoordinatesPanel.m_visible]).toEqual([
    "",
    "",
    true,
  ]);
  // With nothing in between, the same answer does arrive, which shows that the two before were
  // dropped on purpose.
  submit();
  answer();
  expect(input.x.GetText()).toBe("9");
});

test("the panel shows what the host reports, sends none of it back, and waits for it after each press", () => {
  const { input, button, unitLabel } = panel().coordinatesPanel;
  tell("FieldValueChanged", { field: 2, value: "12.5" });
  // Fields 2, 3 and 4 are x, y and z. There is no field 9, and its entry must not disturb the
  // others.
  tell("FieldValuesChanged", [
    { field: 3, value: "1" },
    { field: 4, value: "2" },
    { field: 9, value: "3" },
  ]);
  expect([input.x.GetText(), input.y.GetText(), input.z.GetText()]).toEqual(["12.5", "1", "2"]);
  expect(take()).toEqual([]);

  press(button.x);
  press(button.angle);
  // The press has sent the value, but the button waits for the host to report the lock. Unlocking
  // works alike: after the second press the button stays active, since no report has come.
  expect(button.x.IsActive()).toBe(false);
  tell("FieldLockChanged", { field: 2, locked: true });
  press(button.x);
  expect(button.x.IsActive()).toBe(true);
  press(panel().compassModeButton);
  expect(take()).toEqual([
    ["setItemFieldValue", { field: 2, value: "12.5" }],
    ["setItemFieldValue", { field: 1, value: "" }],
    ["setFieldLock", { field: 2, locked: false }],
    ["setCompassMode", { mode: 0 }],
  ]);

  press(input.x);
  pressKeys("4");
  const shown = () =>
    (
      [
        "rectModeCoordinatesPanel",
        "polarModeCoordinatesPanel",
        "numericEntryPanel",
        "zCoordinatePanel",
        "closePanelButton",
      ] as const
    ).filter((name) => panel()[name].m_visible);
  // While a value is typed, the key pad takes the place of the coordinates. A change of compass
  // mode brings them back, in the layout of the new mode.
  expect(shown()).toEqual(["numericEntryPanel", "closePanelButton"]);
  tell("CompassModeChanged", { compassMode: 0 });
  expect(shown()).toEqual(["polarModeCoordinatesPanel", "zCoordinatePanel"]);
  expect(panel().numericEntryPanel.m_valueLabel.GetText()).toBe("4");

  panel().SetStorageUnitsInfo({ distance: { master: { label: "ft" } }, angle: 4 });
  panel().SetViewInfo({ is3d: false });
  expect([unitLabel.distance.GetText(), unitLabel.angle.GetText(), input.z.m_visible]).toEqual([
    "ft",
    "grad",
    false,
  ]);
  tell("Show", { viewIndex: 0, point: point(5, 6) });
  tell("CompassLocationChanged", { compass: point(5, 6) });
  // The origin is already at the mouse's point, 5, 6, so there is nowhere to move it. One unit
  // away, at 5, 7, the button works again.
  expect(panel().originButton.IsEnabled()).toBe(false);
  tell("CompassLocationChanged", { compass: point(5, 7) });
  expect(panel().originButton.IsEnabled()).toBe(true);
});
