/**
 * The app as a user has it, for tests that run in a page: real fingers and keys, and what shows. The host and the layer are
 * started once for each test file; `startApp` begins every time with an empty screen.
 */
import { cdp, page, userEvent } from "vitest/browser";
import { queue } from "../../host/bridge/queue.ts";
import { appWindow, type Device } from "../../host/native/device/appWindow.ts";
import { type Host, startHost } from "../../host/start.ts";
import { openSampleScreen, rootContainer } from "../../host/workbench/index.ts";
import { type Ui, ui } from "../../host/workbench/ui.ts";

export interface AppOptions {
  device?: Device;
  /** One of the sample screens. */
  screen?: string;
  /** Starts the app, with this one in place of the first that it opens: once in a test file. */
  frontstage?: string;
  /** The first call in a test file says so. */
  isSignedIn?: boolean;
}

/** A view by its host id, a text that shows, or a place in the window. */
export type Target = string | HTMLElement | { x: number; y: number };

let host: Host | undefined;

const now = Date.now.bind(Date);
let skipped = 0;
/** While it stands still. */
let held: number | null = null;
Date.now = () => held ?? now() + skipped;

/**
 * Tests are faster than people: a press on what has just come would be taken for the second half of a double press. A second has passed,
 * as far as anybody knows.
 */
function skipTime(): void {
  skipped += 1000;
}

/** Nothing is left of the last screen. */
function clearScreen(): void {
  rootContainer().RemoveAllViews();
  skipTime();
}

export async function startApp({ device = "tablet", screen, frontstage, isSignedIn }: AppOptions = {}) {
  if (!host) {
    document.body.style.cssText = "margin: 0; height: 100vh; font-family: system-ui, sans-serif";
    host = startHost({ page: document.body, language: "en", device, isSignedIn });
    await import("../../src/main.ts");
    host.begin();
    await host.loadRest();
  }
  clearScreen();
  appWindow.setDevice(device);
  if (screen) openSampleScreen(screen);
  if (frontstage) {
    host.startApp(frontstage);
    // The menu comes after the first page.
    while (!ui().configurableui.ConfigurableUiManager.GetManager().m_backstage) await settle();
  }
  await settle();
  return app;
}

const app = {
  /** The layer's classes. */
  get ui(): Ui {
    return ui();
  },
  get root() {
    return rootContainer();
  },

  settle,
  view,
  frame,
  texts,
  finger,

  /** A short touch. */
  tap: (target: Target) => finger().tap(target),
  doubleTap: (target: Target) => finger().doubleTap(target),

  /** Keys for whatever has the focus. */
  async type(text: string): Promise<void> {
    // The browser shows a tapped button as pressed for a moment, and when that ends, a key that is down no longer presses it.
    while (document.activeElement?.matches(":active")) await new Promise(requestAnimationFrame);
    await userEvent.keyboard(text);
    await settle();
  },

  /** Saves what shows, for people to look at. */
  async picture(path: string): Promise<void> {
    await page.screenshot({ path });
  },

  /** Ends whatever screen is open. */
  async unload(): Promise<void> {
    clearScreen();
    await settle();
  },
};

/** Waits until the layer has heard everything and all views are in place. Timers that run are not waited for. */
export async function settle(): Promise<void> {
  do {
    await new Promise((resolve) => setTimeout(resolve));
  } while (queue.busy);
}

/** The element of the view that bears the host id; the last one added, when several do. */
function view(id: string): HTMLElement {
  const found = [...appWindow.root.querySelectorAll<HTMLElement>(`[data-id="${CSS.escape(id)}"]`)].at(-1);
  if (!found) throw new Error(`No view "${id}" on the page`);
  return found;
}

/** Where the view shows in the window. */
function frame(id: string) {
  const { left, top, width, height } = view(id).getBoundingClientRect();
  return { left: left - appWindow.left, top: top - appWindow.top, width, height };
}

/** The elements whose own text shows, in the page's order. */
function textElements(): HTMLElement[] {
  return [...appWindow.root.querySelectorAll<HTMLElement>("*")].filter(
    (element) =>
      [...element.childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.nodeValue?.trim()) &&
      element.checkVisibility({ visibilityProperty: true, opacityProperty: true }),
  );
}

function texts(): string[] {
  return textElements().map((element) => element.textContent?.trim() ?? "");
}

function placeOf(target: Target): { x: number; y: number } {
  if (typeof target === "object" && "x" in target && !(target instanceof HTMLElement)) return target;
  const element =
    target instanceof HTMLElement
      ? target
      : (textElements().find((found) => found.textContent?.trim() === target) ?? view(target as string));
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2 - appWindow.left, y: top + height / 2 - appWindow.top };
}

interface TouchPoint {
  id: number;
  x: number;
  y: number;
}

const touching = new Map<number, TouchPoint>();

/**
 * Touches as the browser gets them from a screen, so that it scrolls, taps and focuses by its own rules. An end names the fingers
 * that are lifted; none means all.
 */
async function touch(
  type: "touchStart" | "touchMove" | "touchEnd",
  time?: number,
  fingers = [...touching.values()],
): Promise<void> {
  // The test runs in a frame, which the runner may scale.
  const tester = window.frameElement?.getBoundingClientRect();
  const scale = tester ? tester.width / innerWidth : 1;
  const touchPoints = fingers.map(({ id, x, y }) => ({
    id,
    x: (x + appWindow.left) * scale + (tester?.left ?? 0),
    y: (y + appWindow.top) * scale + (tester?.top ?? 0),
  }));
  await cdp().send("Input.dispatchTouchEvent", {
    type,
    touchPoints,
    ...(time && { timestamp: time / 1000 }),
  });
}

/** Nobody touches what isn't drawn yet; the browser would look for what scrolls there in an older picture. */
async function drawn(): Promise<void> {
  await settle();
  for (let frames = 0; frames < 10; frames++) await new Promise(requestAnimationFrame);
}

/** One finger of a hand; several may touch at once. */
function finger(id = 0) {
  const press = async (target: Target) => {
    await drawn();
    skipTime();
    touching.set(id, { id, ...placeOf(target) });
    await touch("touchStart");
  };
  const lift = () => {
    const lifted = touching.get(id);
    touching.delete(id);
    return touch("touchEnd", undefined, lifted && touching.size > 0 ? [lifted] : []);
  };
  return {
    /** Waits for nothing in between: on a busy machine it would be a long press. */
    async tap(target: Target): Promise<void> {
      await press(target);
      await lift();
      await settle();
    },
    /** So fast that people haven't seen what the first tap has done, however slow the machine is. */
    async doubleTap(target: Target): Promise<void> {
      await press(target);
      held = Date.now();
      const place = touching.get(id);
      await lift();
      await settle();
      if (place) touching.set(id, place);
      await touch("touchStart");
      await lift();
      await settle();
      held = null;
    },
    async down(target: Target): Promise<void> {
      await press(target);
      await settle();
    },
    async move(x: number, y: number): Promise<void> {
      touching.set(id, { id, x, y });
      await touch("touchMove");
      await settle();
    },
    async up(): Promise<void> {
      await lift();
      await settle();
    },
    /** So fast, up or down, that what scrolls goes on by itself. */
    async flick(target: Target, distance: number): Promise<void> {
      await drawn();
      const { x, y } = placeOf(target);
      // The browser's time.
      const start = now();
      for (let step = 0; step <= 5; step++) {
        touching.set(id, { id, x, y: y + (step * distance) / 5 });
        await touch(step === 0 ? "touchStart" : "touchMove", start + step * 10);
      }
      touching.delete(id);
      await touch("touchEnd", start + 55);
    },
  };
}
