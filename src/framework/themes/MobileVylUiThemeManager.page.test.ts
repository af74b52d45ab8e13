import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { ThemeEvents } from "../bridge/enums.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTheme,
  MobileVylUiThemeConfiguration,
  MobileVylUiView,
} from "../ui.ts";
import type { _MobileVylUiThemeManager } from "./MobileVylUiThemeManager.ts";

const app = await startApp();
const manager = mobilevyl.s_themeManager as _MobileVylUiThemeManager;
const log: string[] = [];
const takeLog = () => log.splice(0);

beforeEach(() => {
  app.root.RemoveAllViews();
  takeLog();
});

/** Writes down what it is called with. */
class Theme extends MobileVylUiTheme {
  /** How often it was asked what a press looks like. */
  asked = 0;
  isCacheable = true;
  readonly #name: string;
  readonly #configuration: MobileVylUiThemeConfiguration;
  readonly #events: number[];

  constructor(name: string, settings: object = {}, events: number[] = [ThemeEvents.OnCreated]) {
    super();
    this.#name = name;
    this.#configuration = new MobileVylUiThemeConfiguration(Object.entries(settings));
    this.#events = events;
  }
  override GetConfiguration(_view: MobileVylUiView, event: number) {
    if (event === ThemeEvents.OnPointerDown) this.asked += 1;
    return this.#events.includes(event) ? this.#configuration : undefined;
  }
  override IsCacheable() {
    return this.isCacheable;
  }
  override OnCreated(_view: MobileVylUiView, configuration: MobileVylUiThemeConfiguration) {
    this.#write("created", configuration);
  }
  override OnSetParent(_view: MobileVylUiView, configuration: MobileVylUiThemeConfiguration) {
    this.#write("set parent", configuration);
  }
  override Reapply(_view: MobileVylUiView, configuration: MobileVylUiThemeConfiguration) {
    this.#write("reapply", configuration);
  }
  override OnDestroyed(view: MobileVylUiView) {
    log.push(`${this.#name} destroyed ${view.GetPlatformTargetId()}`);
  }
  override OnPointerDown(...[, x, y, , configuration]: Parameters<MobileVylUiTheme["OnPointerDown"]>) {
    this.#write(`down ${Math.round(x)} ${Math.round(y)}`, configuration);
  }
  #write(event: string, configuration: MobileVylUiThemeConfiguration) {
    log.push(
      [this.#name, event, ...[...configuration.GetEntries()].map((entry) => entry.join("="))].join(" "),
    );
  }
}

function view<T extends MobileVylUiView>(id: string, made: T, parent = app.root): T {
  parent.AddView(made);
  made.SetPlatformTargetId(id);
  return made;
}

test("each theme is called with what no stronger one overrides", () => {
  const reapply = [ThemeEvents.OnThemeReapply];
  const a = new Theme("A", { x: 1, y: 2 }, reapply);
  const b = new Theme("B", { y: 3, z: 4 }, reapply);
  const c = new Theme("C", { z: 5 }, reapply);
  const silent = new Theme("silent", { x: 6 }, []);
  const parent = view("parent", new MobileVylUiContainerView());
  const child = view("child", new MobileVylUiView(), parent);

  manager.ReapplyThemes([a, b, silent, c], child);
  expect(takeLog()).toEqual(["A reapply x=1", "B reapply y=3", "C reapply z=5"]);
  // The last place of a theme counts.
  manager.ReapplyThemes([a, b, a, c, b], child);
  expect(takeLog()).toEqual(["A reapply x=1", "C reapply", "B reapply y=3 z=4"]);

  // The class's themes are the weakest, then come the parent's and the view's own.
  MobileVylUiView.AddTheme(a);
  child.AddTheme(c);
  parent.AddTheme(b);
  takeLog();
  child.ReapplyThemes();
  expect(takeLog()).toEqual(["A reapply x=1", "B reapply y=3", "C reapply z=5"]);
  MobileVylUiView.RemoveTheme(a);
});

test("a class's theme reaches the views that exist, those of derived classes included", () => {
  view("plain", new MobileVylUiView());
  const container = view("container", new MobileVylUiContainerView());
  const theme = new Theme("T");
  MobileVylUiContainerView.AddTheme(theme);
  const styled = manager.m_themesInitWithViews.get(theme.__id);
  expect(styled?.has(container)).toBe(true);
  expect([...(styled ?? [])].every((one) => one instanceof MobileVylUiContainerView)).toBe(true);

  // Twice in force: it ends with the last way by which it came.
  container.AddTheme(theme);
  takeLog();
  container.RemoveTheme(theme);
  expect(takeLog()).toEqual([]);
  MobileVylUiContainerView.RemoveTheme(theme);
  expect(takeLog()).toContain("T destroyed container");
  expect(manager.m_themesInitWithViews.has(theme.__id)).toBe(false);
});

test("a container's theme styles its children, and leaves them with it", () => {
  const outer = view("outer", new MobileVylUiContainerView());
  const inner = view("inner", new MobileVylUiContainerView(), outer);
  view("deep", new MobileVylUiView(), inner);
  const unused = new Theme("unused", {}, []);
  const theme = new Theme("T", {}, [ThemeEvents.OnCreated, ThemeEvents.OnSetParent]);
  outer.AddTheme(unused);
  outer.AddTheme(theme);
  expect(takeLog()).toEqual(["T created", "T set parent"]);
  outer.ClearThemes();
  expect(takeLog()).toEqual(["T destroyed outer", "T destroyed inner"]);
});

test("themes follow a pointer in their order, and are asked once when that is enough", async () => {
  const area = view("area", new MobileVylUiContainerView());
  area.SetDimensions(100, 100);
  const button = view("button", new MobileVylUiView(), area);
  button.SetDimensions(40, 40);
  button.SetLeftInset(50);
  button.SetBackgroundColor(0, 0, 0);
  const down = [ThemeEvents.OnPointerDown];
  const first = new Theme("first", { x: 1, y: 1 }, down);
  const second = new Theme("second", { y: 2 }, down);
  area.AddTheme(first);
  area.AddTheme(second);
  second.RegisterPointerMessageListeners(area);
  first.RegisterPointerMessageListeners(area);
  first.RegisterPointerMessageListeners(area);
  await app.settle();

  // A press on a child is one on the container, in its coordinates.
  for (let i = 0; i < 2; i++) await app.tap("button");
  expect(takeLog()).toEqual(Array(2).fill(["first down 70 20 x=1", "second down 70 20 y=2"]).flat());
  expect(first.asked).toBe(1);
  second.isCacheable = false;
  MobileVylUiTheme.ClearPointerEventsConfigurationCache();
  for (let i = 0; i < 2; i++) await app.tap("button");
  expect(first.asked).toBe(3);

  takeLog();
  first.UnregisterPointerMessageListeners(area);
  second.UnregisterPointerMessageListeners(area);
  await app.tap("button");
  expect(takeLog()).toEqual([]);
  expect(area.m_messageListeners).toEqual([]);
});

test("a destroyed view leaves nothing with the themes", () => {
  const followed = view("followed", new MobileVylUiView());
  const theme = new Theme("T");
  followed.AddTheme(theme);
  theme.RegisterPointerMessageListeners(followed);
  MobileVylUiTheme.CachePointerEventsConfiguration(app.root, true);
  expect(manager.m_pointerEventsConfigCache.get(followed.GetId())?.size).toBe(5);
  takeLog();
  app.root.RemoveAllViews();
  expect(takeLog()).toEqual(["T destroyed followed"]);
  expect(manager.m_themesInitWithViews.has(theme.__id)).toBe(false);
  expect(manager.m_pointerMessageListenersRegistry.size + manager.m_pointerEventsConfigCache.size).toBe(0);
});
