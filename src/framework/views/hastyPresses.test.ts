/*
 * Sends pointer events through the host's entry point and checks which presses the views hear
 * after something has opened, slid or gone. Handlers on the views push names into arrays, so an
 * expectation shows both what was heard and in which order. The rule under test keeps its state in
 * module variables that outlive a test, and it reads the clock. Time is therefore faked, and each
 * test begins long after the presses of the one before. The first tests are about place and time,
 * the later ones about which press an end or a gesture belongs to.
 */
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { noteChange, noteSliding } from "./hastyPresses.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

// The rule compares values of Date.now(), which the fake timers replace as well. A pause thus
// lasts exactly as long as a test says, and limits such as 400 ms can be tried from both sides.
vi.useFakeTimers();
afterAll(() => vi.useRealTimers());

let page: MobileVylUiContainerView;
let button: MobileVylUiView;
let beneath: MobileVylUiView;
let beside: MobileVylUiView;
/**
 * Names in the order in which the views heard the pointer go up. A press that is ignored leaves no
 * entry.
 */
let presses: string[];
/**
 * Not set back between tests, so each tap gets a higher event number than the tap before.
 */
let lastEvent = 0;

/** The button lies over another view, both 100 wide at 100, 100. One more is beside them. */
beforeEach(() => {
  // Far more than the 1000 ms within which two presses can belong together. Without it, the last
  // press of one test could make the first of the next a second one.
  vi.advanceTimersByTime(5000);
  presses = [];
  page = new MobileVylUiContainerView();
  const add = (name: string, left: number) => {
    const view = new MobileVylUiView();
    page.AddView(view);
    host.place(view.GetId(), left, 100, 100, 100);
    view.OnPointerUp = () => presses.push(name);
    return view;
  };
  beneath = add("beneath", 100);
  button = add("button", 100);
  beside = add("beside", 200);
});

/**
 * `x` counts from the view's left edge and the window's place is derived from it: 50 on the button
 * is 150 in the window. The height is fixed at 50 in the view, which is 150 in the window as the
 * views are placed at 100. Distances between presses are thus purely horizontal.
 */
function report(type: number, view: MobileVylUiView, eventId: number, pointerId = 0, x = 50): void {
  const windowX = view.GetLeftPosition() + x;
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(
    type,
    x,
    50,
    pointerId,
    view.GetId(),
    eventId,
    windowX,
    150,
  );
}

/**
 * Here `x` is the window's, unlike in `report`, so that presses on different views can be compared
 * by their distance. The pause comes before the press. Down and up share one event number.
 */
function tap(view: MobileVylUiView, x: number, pause = 0): void {
  vi.advanceTimersByTime(pause);
  lastEvent += 1;
  for (const type of [0, 2]) report(type, view, lastEvent, 0, x - view.GetLeftPosition());
}

// The first two rows tell the rule directly that something came up. The other two only change the
// views, and the rule has to hear or find out for itself that the pressed button is gone.
test.each<[string, () => unknown]>([
  ["has opened over the page", noteChange],
  ["slides over it", noteSliding],
  ["a closed window has uncovered", () => page.Hide()],
  ["lay beneath a button that has gone", () => page.RemoveView(button)],
])("the second press of a double one isn't meant for what %s", (_name, change) => {
  tap(button, 150);
  change();
  // Both presses are 5 from the first, and come 100 and 350 ms after it, which is below the limit
  // of 400. The one after them comes at 450 ms and counts. Ignored presses don't replace the
  // remembered one, so the time isn't prolonged by them.
  tap(beneath, 155, 100);
  tap(beneath, 155, 250);
  expect(presses).toEqual(["button"]);
  // By now people have seen it.
  tap(beneath, 155, 100);
  expect(presses).toEqual(["button", "beneath"]);
});

test("who opens or deletes something by a double press doesn't close it again, nor delete the next record in that view", () => {
  // The change is noted while the first press is still being handled, after that press was
  // remembered. It clears the remembered view, and so even the same button counts as something
  // new.
  button.OnPointerUp = () => {
    presses.push("delete");
    noteChange();
  };
  tap(button, 150);
  // 200 ms after the change, so ignored. The next press comes at 500 ms and deletes again.
  tap(button, 150, 200);
  expect(presses).toEqual(["delete"]);
  tap(button, 150, 300);
  expect(presses).toEqual(["delete", "delete"]);
});

test("all other quick presses count", () => {
  // As on the keys of a number pad.
  for (const [view, x] of [
    [button, 190],
    [beside, 210],
    [button, 190],
    [button, 190],
  ] as const) {
    // Pauses of 80 ms are well within those of a double press, but nothing has opened. Besides,
    // 190 and 210 are 20 apart on different views, and beside the pressed view only less than 16
    // counts as near.
    tap(view, x, 80);
  }
  // `splice(0)` hands out the names and empties the array, so each part of the test starts its own
  // list.
  expect(presses.splice(0)).toEqual(["button", "beside", "button", "button"]);
  // Such as "Undo" beside a drawer that opens, and what has opened can be used at once.
  noteSliding();
  // Sliding keeps the remembered view, other than `noteChange`, so the button that was pressed
  // before can be pressed again at once.
  tap(button, 190, 50);
  noteChange();
  // 280 is 90 away from the last press at 190: too far to be its second half, although the change
  // is only 50 ms old.
  tap(beside, 280, 50);
  tap(beside, 280, 50);
  expect(presses.splice(0)).toEqual(["button", "beside", "beside"]);
  // The first option, right below its list. Who presses twice hits nearly the same place.
  tap(button, 190, 1000);
  noteChange();
  // 205 is 15 from 190, just inside the reach of 16, so this press is dropped. The next at 210 is
  // 20 away and counts. It is still measured from 190, since a dropped press isn't remembered.
  // Hence \"beside\" appears once.
  tap(beside, 205, 50);
  tap(beside, 210, 50);
  expect(presses.splice(0)).toEqual(["button", "beside"]);
  // What is beside a button that has gone was there before.
  tap(button, 190, 1000);
  // The pressed button lay up to 200, where the other view begins. The place of the press, 190, is
  // outside that view, so the removal hasn't uncovered it, and 210 is out of reach too.
  page.RemoveView(button);
  tap(beside, 210, 50);
  expect(presses).toEqual(["button", "beside"]);
});

test("presses are heard when the device's clock has been set back", () => {
  tap(button, 150);
  noteChange();
  // An hour back makes the time since the last press negative. Only its absolute value shows that
  // it isn't a short pause. A plain comparison would take each press nearby for a hasty one until
  // the clock had caught up.
  vi.setSystemTime(Date.now() - 3_600_000);
  tap(beneath, 150);
  expect(presses).toEqual(["button", "beneath"]);
});

/**
 * The event types by the host's numbers. Only an up and a tap are the consequences of a press that
 * these tests expect to be withheld; entering, moving the mouse and scrolling are heard in any
 * case.
 */
const [down, up, enter, tapped, mouseMove, scrolled] = [0, 2, 4, 7, 13, 15];

// Each row numbers the same events in another way: by press, by report, or with 7 throughout. The
// results must not differ, so the rule can't go by event numbers and has to go by pointers.
test.each<[string, (press: number, report: number) => number]>([
  ["each press", (press) => press],
  ["each report", (_press, report) => report],
  ["all events", () => 7],
])("what follows of a press that wasn't heard isn't, on a host with a number for %s", (_name, numberOf) => {
  let reports = 0;
  // Counts each report, whether or not the row's numbering uses the count.
  const send = (press: number, type: number, view: MobileVylUiView, finger: number) =>
    report(type, view, numberOf(press, ++reports), finger);
  const heard: string[] = [];
  beneath.OnPressGesture = () => heard.push("tap");
  beneath.OnPointerEnter = () => heard.push("mouse enters");
  beneath.OnPointerMove = () => heard.push("mouse moves");
  beneath._OnScroll = () => heard.push("scrolls");

  for (const type of [down, up]) send(1, type, button, 0);
  noteChange();
  // Finger 0 hits the place of the first press and is ignored. Finger 1 presses 100 further right
  // and is heard, while finger 0 is still down. Each finger's verdict has to be kept apart, or the
  // up and tap of finger 0 would be judged by the press of finger 1.
  send(2, down, beneath, 0);
  send(3, down, beside, 1);
  for (const type of [scrolled, up, tapped, enter, mouseMove]) send(2, type, beneath, 0);
  send(3, up, beside, 1);
  expect([presses, heard]).toEqual([
    ["button", "beside"],
    ["scrolls", "mouse enters", "mouse moves"],
  ]);
  // After the pause the same finger on the same view is heard again, tap included: a verdict lasts
  // only until the pointer's next press.
  vi.advanceTimersByTime(1000);
  for (const type of [down, up, tapped]) send(4, type, beneath, 0);
  expect([presses.at(-1), heard.at(-1)]).toEqual(["beneath", "tap"]);
});

test("a tap belongs to the last press where gestures have the mouse's number, and fingers others", () => {
  const heard: number[] = [];
  const press = (finger: number) => {
    lastEvent += 1;
    for (const type of [down, up]) report(type, beneath, lastEvent, finger);
    // Set before the tap is reported, so that the entry names the finger whose press the tap
    // followed, not the pointer number 0 that it comes with.
    beneath.OnPressGesture = () => heard.push(finger);
    report(tapped, beneath, lastEvent, 0);
  };
  // With 7, the tap's number 0 is that of the earlier press on the button, which was heard. That
  // press has ended, and the new press removes its entry, so the tap is judged by the last press
  // and is withheld as well.
  for (const finger of [0, 7]) {
    tap(button, 150, 5000);
    noteChange();
    press(finger);
  }
  expect(heard).toEqual([]);
  vi.advanceTimersByTime(5000);
  // The second of these comes at once and at the same place, but hits the view of the last heard
  // press with nothing newly opened, so both taps arrive.
  for (const finger of [8, 9]) press(finger);
  expect(heard).toEqual([8, 9]);
});

test("where all fingers have one number, what is pressed hears of its end", () => {
  report(down, button, 1);
  noteChange();
  report(down, beneath, 2);
  // The ignored press has taken over the entry of pointer 0 by now. The button still gets its end
  // because it is down; otherwise it would stay pressed. The view beneath never went down, so its
  // up is withheld.
  report(up, button, 1);
  report(up, beneath, 2);
  expect([presses, button._IsPointerDown()]).toEqual([["button"], false]);
});

test("gestures without a finger's number belong to the last press", () => {
  const heard = vi.fn();
  beneath.OnPressGesture = heard;
  const tapBeneath = (eventId: number) => {
    for (const type of [down, up]) report(type, beneath, eventId);
    // No press has the number -1, so the verdict on the last press decides, whichever pointer made
    // it.
    report(tapped, beneath, eventId, -1);
  };
  for (const type of [down, up]) report(type, button, 1);
  noteChange();
  tapBeneath(2);
  expect(heard).not.toHaveBeenCalled();
  // Beyond the time of a double press, so the next press is heard and its tap with it.
  vi.advanceTimersByTime(1000);
  tapBeneath(3);
  expect(heard).toHaveBeenCalledOnce();
});
