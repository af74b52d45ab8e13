/*
 * Checks the life of view groups: the order of their hooks, and what remains when a hook loads,
 * presents or unloads others midway. One app and one log serve all the tests. Classes made by
 * `screen` write each hook to the log before they run the extra action a test gives them, and two
 * listeners add the "VGL" and "VGU" messages. Tests then compare the log, the loaded and active
 * groups and the views left in the root container. What a test leaves loaded is cleared before the
 * next one.
 */
import { beforeEach, expect, test } from "vitest";
import { defineScript } from "../../../host/bridge/files.ts";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../ui.ts";

const app = await startApp();
const log: string[] = [];
/**
 * These listeners stay for the whole run, so even the clean-up between tests writes to the log.
 */
const channel = MobileVylUiViewGroup._GetMessageHandler();
for (const message of ["VGL", "VGU"]) {
  channel.RegisterMessageListener(message, (group: MobileVylUiViewGroup) => {
    log.push(`${message} ${group.GetName()}`);
  });
}

/**
 * Each hook gets the group as `this`, so it can act on the screen it belongs to.
 */
type Hook = "OnLoad" | "OnActivate" | "OnDeactivate" | "OnUnload" | "OnDestroy";

/** A screen with one view that writes down what happens to it. Its hooks may do more. */
function screen(name: string, hooks: Partial<Record<Hook, (this: MobileVylUiViewGroup) => void>> = {}) {
  return class extends MobileVylUiViewGroup {
    /**
     * Field initialisers run as soon as super() returns, so the view exists when the constructor
     * body sets its hook.
     */
    readonly view = this.AddView(new MobileVylUiContainerView());
    constructor() {
      super();
      this.view.OnDestroy = () => log.push(`${name}'s view`);
    }
    override GetName() {
      return name;
    }
    override OnLoad(parameters?: unknown) {
      log.push(parameters ? `${name} OnLoad ${parameters}` : `${name} OnLoad`);
      // The entry is written first, so it stands before everything that the extra action sets off.
      hooks.OnLoad?.call(this);
    }
    override OnActivate() {
      log.push(`${name} OnActivate`);
      hooks.OnActivate?.call(this);
    }
    override OnDeactivate() {
      log.push(`${name} OnDeactivate`);
      hooks.OnDeactivate?.call(this);
    }
    override OnUnload() {
      log.push(`${name} OnUnload`);
      hooks.OnUnload?.call(this);
    }
    override OnDestroy() {
      log.push(`${name} OnDestroy`);
      hooks.OnDestroy?.call(this);
    }
  };
}

/**
 * Matches anywhere in an entry: "A" would find those of "A2" too, so names need to be distinct.
 */
const life = (name: string) => log.filter((entry) => entry.includes(name));

beforeEach(() => {
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  app.root.RemoveAllViews();
  // Last, because the unloading above writes entries of its own.
  log.length = 0;
});

test("a screen gives way to the next, with what it presents, in one order", () => {
  const a = MobileVylUiViewGroup.Load(screen("A"), null, "with parameters");
  const a2 = a.PresentViewGroup(screen("A2"));
  // It belongs to no group, so unloading A doesn't take it. Its end shows that Load empties the
  // container.
  const loose = app.root.AddView(new MobileVylUiContainerView());
  // The presented group is the active one, while the loaded one is still the group at the bottom.
  expect(MobileVylUiViewGroup.GetActiveViewGroup()).toBe(a2);
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()).toBe(a);
  expect(app.root.GetViews()).toEqual([a.view, a2.view, loose]);

  // A2 has to go first, which activates A once more just before A itself leaves.
  const b = MobileVylUiViewGroup.Load(screen("B"));
  expect(log).toEqual([
    ...["A OnLoad with parameters", "A OnActivate", "VGL A"],
    ...["A2 OnLoad", "A OnDeactivate", "A2 OnActivate", "VGL A2"],
    ...["VGU A2", "A2 OnDeactivate", "A2 OnUnload", "A2's view", "A2 OnDestroy", "A OnActivate"],
    ...["VGU A", "A OnDeactivate", "A OnUnload", "A's view", "A OnDestroy"],
    ...["B OnLoad", "B OnActivate", "VGL B"],
  ]);
  expect(app.root.GetViews()).toEqual([b.view]);
  expect(loose?.__destroyed).toBe(true);
});

test("groups inside a group load before it, unannounced, and end with it", () => {
  const Outer = screen("Outer");
  const outer = MobileVylUiViewGroup.Load(
    class extends Outer {
      inner = this.AddViewGroup(screen("Inner"));
    },
  );
  expect(MobileVylUiViewGroup.GetActiveViewGroup()).toBe(outer);
  // A group's own views are placed before its inner groups load, hence this order.
  expect(app.root.GetViews()).toEqual([outer.view, outer.inner.view]);
  outer.Unload();
  // On the way out the outer hooks come first, then the inner group's whole end, and the outer
  // views last.
  expect(log).toEqual([
    ...["Inner OnLoad", "Inner OnActivate", "Outer OnLoad", "Outer OnActivate", "VGL Outer"],
    ...["VGU Outer", "Outer OnDeactivate", "Outer OnUnload"],
    ...["Inner OnDeactivate", "Inner OnUnload", "Inner's view", "Inner OnDestroy"],
    ...["Outer's view", "Outer OnDestroy"],
  ]);
  expect(MobileVylUiViewGroup.GetActiveViewGroup()).toBeNull();
});

test.each(["OnLoad", "OnActivate"] as const)("a screen may load its successor in %s", (hook) => {
  const goOn = () => void MobileVylUiViewGroup.Load(screen("Next"));
  MobileVylUiViewGroup.Load(screen("First", { [hook]: goOn }));
  expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Next");
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName()).toBe("Next");
  // First is unloaded inside its own hook, so the remaining steps of its _Load are skipped and it
  // is never announced.
  expect(log.filter((entry) => entry.startsWith("VGL"))).toEqual(["VGL Next"]);
  expect(life("First").at(-1)).toBe("First OnDestroy");
  expect(app.root.GetViews().length).toBe(1);
});

test("a group inside may load the successor of the whole screen", () => {
  const goOn = () => void MobileVylUiViewGroup.Load(screen("Next"));
  const Outer = screen("Outer");
  MobileVylUiViewGroup.Load(
    class extends Outer {
      /**
       * Inner's hook runs while Outer is still loading, before Second's turn.
       */
      inner = [this.AddViewGroup(screen("Inner", { OnLoad: goOn })), this.AddViewGroup(screen("Second"))];
    },
  );
  // Next has unloaded Outer with both inner groups, so neither Second nor Outer reaches its
  // OnLoad.
  expect(life("OnLoad")).toEqual(["Inner OnLoad", "Next OnLoad"]);
  expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Next");
  expect(app.root.GetViews().length).toBe(1);
});

/** With a page over it, without which it goes on to a viewer. */
function loadPresenter(): MobileVylUiViewGroup {
  let isFirst = true;
  const presenter = MobileVylUiViewGroup.Load(
    screen("Presenter", {
      OnActivate() {
        // The first activation comes from loading. The second comes when Page has gone, and only
        // that one goes on to the viewer.
        if (isFirst) isFirst = false;
        else MobileVylUiViewGroup.Load(screen("Viewer"));
      },
    }),
  );
  presenter.PresentViewGroup(screen("Page"));
  return presenter;
}

test("a screen that leaves as soon as its page has gone is unloaded once", () => {
  const presenter = loadPresenter();
  // Page's end activates the presenter, whose hook loads Viewer and thereby unloads the presenter
  // from within. The outer Unload then finds it gone and stops.
  presenter.Unload();
  expect(life("Presenter OnDestroy").length).toBe(1);
  expect(life("VGU Presenter").length).toBe(1);
  expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Viewer");
});

test("a screen that was loaded while another makes room is unloaded as well", () => {
  loadPresenter();
  // Unloading the presenter brings in Viewer, so Load goes round a second time to remove that as
  // well.
  MobileVylUiViewGroup.Load(screen("Next"));
  expect(life("Viewer").slice(-2)).toEqual(["Viewer's view", "Viewer OnDestroy"]);
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName()).toBe("Next");
});

test.each(["OnDeactivate", "OnUnload", "OnDestroy"] as const)(
  "a screen may load the next one in %s, whatever asked for its end",
  (hook) => {
    const goOn = () => void MobileVylUiViewGroup.Load(screen("Next"));
    // First is leaving already when its hook calls Load, so it isn't unloaded again. Afterwards it
    // clears the loaded and active group only if they are still itself, which keeps Next.
    MobileVylUiViewGroup.Load(screen("First", { [hook]: goOn })).Unload();
    expect(life("First").at(-1)).toBe("First OnDestroy");
    expect([life("VGU First").length, life("VGU Next").length]).toEqual([1, 0]);
    expect(MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName()).toBe("Next");
    expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Next");
    expect(app.root.GetViews().length).toBe(1);

    const presenter = MobileVylUiViewGroup.Load(screen("Presenter"));
    // Here the hook's Load unloads the presenter while Page is still leaving. Page then finds its
    // presenter gone and doesn't activate it.
    presenter.PresentViewGroup(screen("Page", { [hook]: goOn })).Unload();
    expect(life("Presenter OnDestroy").length).toBe(1);
    expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Next");
  },
);

test("whoever loads another screen each time that one leaves keeps nobody from going on", () => {
  const events = MobileVylUiViewGroup._GetMessageHandler();
  const comeBack = () => void MobileVylUiViewGroup.Load(screen("Home"));
  MobileVylUiViewGroup.Load(screen("First"));
  events.RegisterMessageListener("VGU", comeBack);
  // Load gives up after five rounds: First and four Homes are unloaded, and the fifth Home loses
  // its view when Next empties the container.
  MobileVylUiViewGroup.Load(screen("Next"));
  // Otherwise it would answer the unloading in later tests too.
  events.UnregisterMessageListener("VGU", comeBack);
  expect(MobileVylUiViewGroup.GetActiveViewGroup()?.GetName()).toBe("Next");
  expect(app.root.GetViews().length).toBe(1);
});

test("a screen that fails while it leaves is gone all the same, and the next one comes", () => {
  const fail = () => {
    throw new Error("no");
  };
  // Each hook is attempted by itself, so the failure of one keeps neither the other nor the
  // removal of the views from happening.
  const failing = MobileVylUiViewGroup.Load(screen("Failing", { OnDeactivate: fail, OnUnload: fail }));
  MobileVylUiViewGroup.Load(screen("Next"));
  expect([failing.__destroyed, failing.view.__destroyed]).toEqual([true, true]);
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName()).toBe("Next");
});

test("a page that comes too late, over a screen that has gone, changes nothing and leaves nothing", async () => {
  const gone = MobileVylUiViewGroup.Load(screen("Gone"));
  const next = MobileVylUiViewGroup.Load(screen("Next"));
  log.length = 0;
  const late = gone.PresentViewGroup(screen("Late"));
  const added = [late, gone].map((group) => group.GetContainerView().AddView(new MobileVylUiContainerView()));
  // Late never loads, so nothing is logged, and its view lives on for now because the caller may
  // still use it.
  expect([log, late.view.__destroyed]).toEqual([[], false]);
  expect(MobileVylUiViewGroup.GetActiveViewGroup()).toBe(next);
  // The late group is discarded in a later call, which has to run first.
  await app.settle();
  expect([late.view, ...added].map((view) => view?.__destroyed)).toEqual([true, true, true]);
  expect(app.root.GetViews()).toEqual([next.view]);
});

test("a screen that always presents another one leaves with the last of them", () => {
  const always = MobileVylUiViewGroup.Load(
    screen("Always", {
      OnActivate() {
        this.PresentViewGroup(screen("Page"));
      },
    }),
  );
  // Unloading the first page activates the screen, which presents a second. By the time that one
  // goes, the screen is leaving and isn't activated again, so it stops at two.
  always.Unload();
  expect(life("Page OnLoad").length).toBe(2);
  expect(life("Page OnDestroy").length).toBe(2);
  expect([MobileVylUiViewGroup.GetActiveViewGroup(), app.root.GetViews()]).toEqual([null, []]);
});

test("screens are found by name, and their script runs only when there is none", () => {
  const runs: string[] = [];
  defineScript("test/found", () => {
    runs.push("found");
    MobileVylUiViewGroup.RegisterViewGroupConstructor(screen("Found"), "Found");
  });
  defineScript("test/silent", () => runs.push("silent"));

  // The first round runs the script, which registers the name. The second finds it there.
  for (let i = 0; i < 2; i++) MobileVylUiViewGroup.LoadFromFile("test/found", "Found", null, i);
  const loaded = MobileVylUiViewGroup.GetLoadedViewGroup();
  expect(loaded?.GetName()).toBe("Found");
  // The name stays unknown, yet the script is run only once for both rounds.
  for (let i = 0; i < 2; i++) MobileVylUiViewGroup.LoadFromFile("test/silent", "Nobody");
  expect(MobileVylUiViewGroup.LoadByName("Nobody")).toBeUndefined();
  // An unknown name returns before anything is unloaded.
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()).toBe(loaded);
  expect(runs).toEqual(["found", "silent"]);
  MobileVylUiViewGroup.UnregisterViewGroupConstructor("Found");
});

test("without a container, views are handed back and go nowhere", () => {
  // Made but never loaded, the group has only the placeholder for a container. The inner
  // parentheses make `new` apply to the class that `screen` returns.
  const group = new (screen("Apart"))();
  const view = new MobileVylUiContainerView();
  expect(group.GetContainerView().AddView(view)).toBe(view);
  expect(view.GetParent()).toBeNull();
});

test("hiding a group hides its container only when that holds nothing else", () => {
  const group = MobileVylUiViewGroup.Load(screen("A"));
  const visible = () => [app.root.m_visible, group.view.m_visible];
  group.ToggleVisibility();
  expect(visible()).toEqual([false, true]);
  // Shown again before the other view comes: after that the counts differ, and Show would no
  // longer reach the container.
  group.ToggleVisibility();
  app.root.AddView(new MobileVylUiContainerView());
  group.Hide();
  expect(visible()).toEqual([true, false]);
});
