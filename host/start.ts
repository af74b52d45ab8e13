/** Starts the stand-in host in a page. The layer is evaluated afterwards, and finds the host's global functions. */
import "./native/native.css";
import "./native/Activity.ts";
import "./native/ScriptUi.ts";
import "./native/views.ts";
import "./native/pictures.ts";
import "./native/texts.ts";
import "./native/buttons.ts";
import "./native/controls.ts";
import "./native/indicators.ts";
import "./native/lists.ts";
import "./native/pages.ts";
import "./native/dialogs.ts";
import "./native/drawer.ts";
import "./native/web.ts";
import "./bridge/englishTexts.ts";
import { appState } from "./bridge/appState.ts";
import { defineAssets } from "./bridge/files.ts";
import { defineGlobals } from "./bridge/globals.ts";
import { sendSignal } from "./bridge/layer.ts";
import { createRequestReceiver } from "./bridge/messages.ts";
import { createStore } from "./bridge/store.ts";
import { appWindow, type Device } from "./native/appWindow.ts";
import { moveFocusAlong } from "./native/focus.ts";
import { listenToPointers } from "./native/input.ts";
import { listenToKeys } from "./native/keyboard.ts";
import { beginLife, listenToHistory } from "./native/lifecycle.ts";
import { listenToPressingKeys } from "./native/pressing.ts";
import { stopStrayClicks } from "./native/strayClicks.ts";
import { openScreens } from "./screens/open.ts";
import { answer, restoreAccount } from "./services/index.ts";

export interface HostOptions {
  /** The page's element that the app fills. */
  page: HTMLElement;
  /** Chosen by the page's width when left out. */
  device?: Device;
  /** Messages that are to fail, so that errors can be looked at. */
  fail?: string[];
  /** Whether the browser's back button is the app's. */
  history?: boolean;
  storage?: Storage;
}

export interface Host {
  /** Tells the layer that the app is on screen. Called once it has been evaluated. */
  begin(): void;
  /** Starts the screens of the app's layout files with this frontstage. */
  openScreens(frontstageId?: string): void;
}

// The screens' layout files have comments, and are none of the layer's.
const assets = import.meta.glob(["../assets/**/*.json", "!../assets/UIConfig/**"], {
  eager: true,
  import: "default",
});

export function startHost(options: HostOptions): Host {
  appWindow.open(options.page, options.device);
  defineAssets(
    Object.fromEntries(
      Object.entries(assets).map(([path, value]) => [path.replace("../assets/", ""), value]),
    ),
  );
  const context = {
    store: createStore(options.storage ?? localStorage, "orvendel."),
    state: appState,
    signal: sendSignal,
    delay: (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms)),
    fail: new Set(options.fail),
  };
  restoreAccount(context);
  defineGlobals(createRequestReceiver(answer, context));
  stopStrayClicks();
  listenToPointers();
  listenToKeys();
  listenToPressingKeys();
  moveFocusAlong();
  if (options.history) listenToHistory();
  return { begin: beginLife, openScreens };
}
