/*
 * Drives the drawer as the host would: rectangles and pointer events are reported to real views,
 * and the tests read back depth, size, tabs and visibility. A fresh screen and drawer are put into
 * the shared variables by create before each test, and some tests call it again for another edge
 * or a phone. Because pointer positions depend on where the drawer stands, drag reports the layout
 * anew before each event. Depth is the part of the drawer that shows: 48 when closed and 300 when
 * open by default, with 50 of the screen kept free at most sizes.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiView } from "../../framework/ui.ts";
import { OstrelUi } from "../OstrelUi.ts";
import type { KitDrawerPane } from "./KitDrawerSizing.ts";
import type { MobileVylUiDrawerControl } from "./MobileVylUiDrawerControl.ts";
import { OstrelUiDrawer } from "./OstrelUiDrawer.ts";

const context = MobileVylUiContext.GetContext();
const { bottom, left, top, right } = OstrelUiDrawer.position;
let screen: MobileVylUiContainerView;
let drawer: OstrelUiDrawer;

const resize = (width: number, height: number) => host.place(screen.GetId(), 0, 0, width, height);

/**
 * The phone flag is set before the drawer is constructed, because the defaults read it. The screen
 * gets its size before that too, and once more afterwards, so that the new drawer hears a report
 * and takes 768 - 50 = 718 as its maximum.
 */
function create(position: number = right, isPhone = false): void {
  OstrelUi._DeviceIsPhoneValue = isPhone;
  screen = new MobileVylUiContainerView();
  vi.spyOn(context, "GetDefaultViewContext").mockReturnValue({
    GetContainerView: () => screen,
    IsVisible: () => true,
  } as never);
  resize(768, 768);
  drawer = new OstrelUiDrawer(position, screen);
  // The host's first report.
  resize(768, 768);
}
/**
 * The pane added last ends up selected, which the expectations on colours and shown panes rely on.
 */
function addPanes(...names: string[]): KitDrawerPane[] {
  return names.map((name) => {
    const pane: KitDrawerPane = new MobileVylUiView();
    pane.SetDrawerIcon(`${name}.png`);
    drawer.AddDrawerItem(pane);
    return pane;
  });
}
/**
 * The inset is negative for the part that shows, so a closed drawer has -48 and a depth of 48.
 */
const depth = () => -drawer._GetDrawerInset();
const size = () => (drawer.m_position === right ? drawer.m_width : drawer.m_height);
const shown = () => drawer.m_items.filter((pane) => pane.m_visible).map((pane) => pane.m_drawerIcon);
const length = () => drawer.m_selectorPane[drawer.m_position === right ? "m_height" : "m_width"];

/** As the host reports it. */
function layOut(): void {
  // A closed drawer at the right thus starts at 768 - 48 = 720. At the top one of height 300
  // starts at 48 - 300 = -252, with its lower part in view.
  const inset = drawer._GetDrawerInset();
  if (drawer.m_position === right) host.place(drawer.GetId(), 768 + inset, 0, drawer.m_width, 768);
  else if (drawer.m_position === top) {
    host.place(drawer.GetId(), 0, -inset - drawer.m_height, 768, drawer.m_height);
  } else host.place(drawer.GetId(), 0, 768 + inset, 768, drawer.m_height);
}
/** A finger on the view goes that far into the screen, in two steps, and lifts unless told otherwise. */
function drag(view: MobileVylUiView, way: number, release: "Up" | "Cancel" | null = "Up"): void {
  layOut();
  const isRight = drawer.m_position === right;
  const direction = drawer.m_position === top ? 1 : -1;
  const start = isRight ? drawer.GetLeftPosition() : drawer.GetTopPosition();
  // Pointer positions are relative to the drawer, which moves along with the finger. At the right,
  // for a way of 100, the first step lands at -50; the drawer then starts at 670 and not 720, so
  // the second step is at 620 - 670 = -50 again.
  const at = (part: number): [number, number] => {
    layOut();
    const place =
      start + way * part * direction - (isRight ? drawer.GetLeftPosition() : drawer.GetTopPosition());
    return isRight ? [place, 9] : [9, place];
  };
  // The last argument makes this a finger; the mouse events further down pass false.
  view._OnPointerDown(...at(0), 0, false, true);
  if (way !== 0) {
    view._OnPointerMove(...at(0.5), 0, false, true);
    view._OnPointerMove(...at(1), 0, false, true);
  }
  if (release) view[`_OnPointer${release}`](...at(1), 0, false, true);
}

// Mocks go first, so that the new drawer is built on the plain platform and not on one that the
// test before had set.
beforeEach(() => {
  vi.restoreAllMocks();
  create();
});

test.each([bottom, top, right])(
  "at the edge %i a drawer is dragged, and snaps where it is nearly open or closed",
  (position) => {
    create(position);
    addPanes("a");
    for (const [way, after] of [
      [102, 150],
      [120, 300],
      [-210, 48],
      [252, 300],
      [100, 400],
      [900, 718],
      [-800, 48],
    ]) {
      // The ways add up from one row to the next: 48 + 102 stays at 150, 150 + 120 = 270 snaps
      // open to 300, 300 - 210 = 90 snaps shut to 48, and 400 + 900 is held at 718.
      drag(drawer.m_handle, way);
      expect([way, depth(), size()]).toEqual([way, after, Math.max(after, 300)]);
    }
    drawer.Open().DisableDrawerStetching();
    drag(drawer.m_handle, 120);
    expect(depth()).toBe(300);
    // The system takes the finger away.
    drag(drawer.m_handle, -230, "Cancel");
    // 300 - 230 = 70 lies near enough to 48 to snap shut, so a cancelled touch settles just as a
    // lifted one does.
    expect(depth()).toBe(48);
  },
);

test("a tab opens the drawer with its pane; one by which the drawer is dragged shut leaves it so", () => {
  const [a, b] = addPanes("a", "b");
  const heard: string[] = [];
  a.OnDrawerItemSelected = () => heard.push("a");
  b.WillCloseDrawer = () => {
    throw new Error("No");
  };
  // Leaves drawerDragged set, so the next touch proves that pointer down clears it.
  drag(drawer.m_handle, 60);
  drawer.Close();
  // A finger that trembles is a press all the same.
  drag(drawer.m_selectorItems[0], 3);
  expect([depth(), shown(), heard]).toEqual([300, ["a.png"], ["a"]]);
  // 300 - 240 = 60 snaps shut. The lift still counts as a press here and selects b, but after a
  // drag it doesn't open the drawer again.
  drag(drawer.m_selectorItems[1], -240);
  expect([depth(), shown()]).toEqual([48, ["b.png"]]);
  // A pane joins while a finger holds a tab.
  drag(drawer.m_selectorItems[0], 230, null);
  addPanes("c");
  // The finger had left the drawer at 48 + 230 = 278 without lifting. Adding c replaced the held
  // tab, which settled the drag at 300.
  expect(depth()).toBe(300);
  drawer.RemoveDrawerItem(drawer.m_items[2]).Close();
  vi.spyOn(OstrelUiDrawer.prototype, "IsAndroidPlatform").mockReturnValue(false);
  // Off Android a drag is no press: the drawer stays at 148 and b, chosen when c was removed,
  // stays selected.
  drag(drawer.m_selectorItems[0], 100);
  expect([depth(), shown()]).toEqual([148, ["b.png"]]);
});

test("there is a tab for each pane, the selected one's in its own colour; without panes the drawer hides", () => {
  const panes = addPanes("a", "b", "c");
  const colors = () => drawer.m_selectorItems.map((tab) => tab.imageView?.GetColor());
  expect([length(), colors()]).toEqual([176, [0xffffffff, 0xffffffff, 0x40a3faff]]);
  drawer.SelectDrawerItemAtIndex(1);
  drawer.RemoveDrawerItem(panes[0]);
  expect([shown(), length(), colors()]).toEqual([["b.png"], 120, [0x40a3faff, 0xffffffff]]);
  // Removing b hands the selection to c, and a view that the drawer doesn't hold changes nothing.
  drawer.RemoveDrawerItem(panes[1]).RemoveDrawerItem(new MobileVylUiView());
  expect([shown(), drawer.m_visible]).toEqual([["c.png"], true]);
  drawer.Open().RemoveDrawerItem(panes[2]);
  expect([drawer.m_visible, drawer.IsDrawerOpen()]).toEqual([false, false]);
  // An empty container isn't worth showing, so the drawer stays hidden until d, a plain view,
  // joins.
  drawer.AddDrawerItem(new MobileVylUiContainerView()).ShowIfNotEmpty();
  expect(drawer.m_visible).toBe(false);
  addPanes("d");
  drawer.ShowIfNotEmpty();
  expect(drawer.m_visible).toBe(true);
});

test("a screen that shrinks takes an open drawer along, and leaves a closed one closed", () => {
  drawer.SetMinMaxSizes(320, 800);
  // Sizes given here are those of the pane; the drawer adds 48 for its tabs.
  expect([drawer.m_minSize, drawer.m_maxSize, depth()]).toEqual([368, 848, 368]);
  // 368 + 400 = 768 fits below 848, but the screen then shrinks to 600 and allows 550.
  drawer.ChangeSizeBy(400);
  resize(600, 768);
  expect([drawer.m_maxSize, depth(), size()]).toEqual([550, 550, 550]);
  drawer.SetPreserveDrawerSize(true);
  drag(drawer.m_handle, -100);
  drawer.Close().Open();
  // The drag went from 550 to 450, and with the size preserved that depth comes back on opening.
  expect(depth()).toBe(450);
  drawer.Close();
  resize(360, 640);
  expect(depth()).toBe(48);
  drawer.SetPreserveDrawerSize(false);
  drawer.Open();
  // The minimum of 368 is more than the screen has, so the drawer opens to its full width of 360.
  expect(depth()).toBe(360);
  screen.RemoveView(drawer);
  resize(1024, 768);
  // Once removed the drawer no longer follows the screen: the maximum stays 360 - 50 = 310.
  expect(drawer.m_maxSize).toBe(310);
});

test("on a phone tabs show while the drawer is open, and the lower one fills the screen", () => {
  // Must precede create, since a phone's minimum is read from the device when the drawer is made:
  // 768 - 2 = 766.
  vi.spyOn(context, "GetDeviceScreenHeight").mockReturnValue(768);
  create(bottom, true);
  addPanes("a", "b");
  expect([drawer.m_selectorPane.m_visible, drawer.m_selectorItems, length()]).toEqual([false, [], 8]);
  drag(drawer.m_handle, 300);
  // A phone's lower drawer ignores pointer moves, so dragging the handle has no effect and just a
  // press opens it.
  expect(depth()).toBe(48);
  drawer._OnHandlePress();
  expect([depth(), drawer.m_selectorItems.length, drawer.m_backgroundShade?.m_visible]).toEqual([
    766,
    2,
    true,
  ]);
});

test("Windows: touches are slowed down, the last one counts; the mouse drags while it is down and colours what is under it", () => {
  addPanes("a", "b");
  vi.spyOn(OstrelUiDrawer.prototype, "IsAndroidPlatform").mockReturnValue(false);
  vi.spyOn(OstrelUiDrawer.prototype, "IsWpfPlatform").mockReturnValue(true);
  // With the clock stopped, both moves fall within the pause of 70 and are dropped. The lift sets
  // the remembered time back by 71, so its own position counts and gives 48 + 100 = 148.
  vi.spyOn(Date, "now").mockReturnValue(1000);
  drag(drawer.m_handle, 100, null);
  expect(depth()).toBe(48);
  drawer.m_handle._OnPointerUp(-100, 9, 0, false, true);
  expect(depth()).toBe(148);
  // Fetched after the lift, because that has made the tabs anew.
  const [tab, selected] = drawer.m_selectorItems;
  const colors = [tab, selected].map((button) => {
    button._OnPointerEnter(9, 9, 0, false, false);
    const under = button.imageView?.GetColor();
    button._OnPointerLeave(9, 9, 0, false, false);
    return [under, button.imageView?.GetColor()];
  });
  expect(colors).toEqual([
    [0x008be1ff, 0xffffffff],
    [0x008be1ff, 0x40a3faff],
  ]);
});

test("a layout file has a drawer with registered panes; it goes with its screen", () => {
  class Pane extends MobileVylUiView {}
  OstrelUiDrawer.RegisterDrawerPane("Known", Pane);
  const Control = ConfigurableUiManager.GetManager().m_registeredControls.get("DrawerControl");
  const make = (options: object) => {
    const info = { id: "drawer", classId: "DrawerControl", uniqueId: "1", viewContext: null as never };
    const control = new (Control as typeof MobileVylUiDrawerControl)(info, screen, options);
    screen.AddView(control);
    return control;
  };
  // Giving minSize opens the drawer although it starts closed, at 320 + 48 = 368, and having a
  // populated pane shows it although it starts hidden. The disabled and the unknown pane are
  // passed over.
  const control = make({
    position: right,
    initiallyHidden: true,
    initiallyClosed: true,
    minSize: 320,
    initialDrawers: [
      { classId: "Known", id: "first" },
      { classId: "Known", id: "off", enabled: "0" },
      { classId: "Unknown" },
      { classId: "Known", id: "last", enabled: true },
    ],
  });
  const made = control.m_drawer as OstrelUiDrawer;
  const names = made.m_items.map((pane) => pane.GetPlatformTargetId());
  expect([names, made._selectedItem, -made._GetDrawerInset(), made.m_visible]).toEqual([
    ["first", "last"],
    made.m_items[1],
    368,
    true,
  ]);
  control._OnMinimize();
  expect(made.m_visible).toBe(false);
  control._OnRestore();
  expect(made.m_visible).toBe(true);
  // Empties the log, so that the expectation below sees just what the control without an edge
  // writes.
  host.takeLog();
  const homeless = make({ position: left });
  homeless._OnMinimize();
  expect([homeless.m_drawer, host.takeLog()]).toEqual([null, [expect.stringContaining("no edge")]]);
  // Control and drawer are siblings in the screen, so destroying it ends both, and the control
  // drops its reference.
  screen._OnDestroy();
  expect([control.m_drawer, made.__destroyed]).toEqual([null, true]);
});
