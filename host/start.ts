/** Starts the stand-in host in a page. The layer is evaluated afterwards, and finds the host's global functions. */
import "./native/device/lacking.ts";
import "./native/views/native.css";
import "./native/device/Activity.ts";
import "./native/device/ScriptUi.ts";
import "./native/views/views.ts";
import "./native/pictures/pictures.ts";
import "./native/texts/texts.ts";
import "./native/controls/buttons.ts";
import "./native/controls/controls.ts";
import "./native/controls/indicators.ts";
import "./native/lists/lists.ts";
import "./native/pages/pages.ts";
import "./native/dialogs/dialogs.ts";
import "./native/drawer/drawer.ts";
import "./native/viewport/viewport.ts";
import "./native/media/media.ts";
import "./native/web/web.ts";
import { appState } from "./bridge/appState.ts";
import { type Fault, faultKinds, faults } from "./bridge/faults.ts";
import { defineAssets } from "./bridge/files.ts";
import { defineGlobals } from "./bridge/globals.ts";
import { chooseLanguage, language } from "./bridge/language.ts";
import { sendSignal } from "./bridge/layer.ts";
import { createRequestReceiver, delay } from "./bridge/messages.ts";
import { tellMisuse } from "./bridge/misuse.ts";
import { queue } from "./bridge/queue.ts";
import { gpsStateKey } from "./bridge/stateKeys.ts";
import { createStore } from "./bridge/store.ts";
import { loadLanguage } from "./bridge/strings.ts";
import { fetchRest } from "./fetchedLater.ts";
import { drawing } from "./model/drawing.ts";
import { addEnginePart } from "./model/engineParts.ts";
import { setPosition } from "./model/position.ts";
import { viewports } from "./model/viewports.ts";
import { listenToCaptions } from "./native/controls/captions.ts";
import { appWindow, type Device } from "./native/device/appWindow.ts";
import { listenToDroppedFiles } from "./native/device/droppedFiles.ts";
import { beginLife, listenToHistory } from "./native/device/lifecycle.ts";
import { keepFieldInSight } from "./native/input/fieldInSight.ts";
import { moveFocusAlong } from "./native/input/focus.ts";
import { listenToPointers } from "./native/input/input.ts";
import { listenToKeys } from "./native/input/keyboard.ts";
import { listenToPressingKeys } from "./native/input/pressing.ts";
import { stopStrayClicks } from "./native/input/strayClicks.ts";
import { letSwipesPassFields } from "./native/input/swipes.ts";
import { showTouches } from "./native/input/touched.ts";
import { listenToTab } from "./native/lists/ListKeys.ts";
import { listenToTextEntries } from "./native/texts/EditTextView.ts";
import { widthOf } from "./native/texts/font.ts";
import { readScreens, startScreens } from "./screens/open.ts";
import { applyPreferences, readSetting } from "./services/account/preferences.ts";
import {
  answer,
  beSignedIn,
  contextOfRequest,
  endSession,
  loadServices,
  restoreAccount,
} from "./services/index.ts";
import { beLoggedIn, offerInspections } from "./services/inspections/inspectionState.ts";
import { defineMarkupControl } from "./services/markup/markupControl.ts";
import type { ServiceContext } from "./services/service.ts";

export interface HostOptions {
  /** The page's element that the app fills. */
  page: HTMLElement;
  /** Told by the screen when left out. A phone that one asks for is shown in a frame, where there is room. */
  device?: Device;
  /** What is to go wrong, so that errors can be looked at. */
  faults?: { [fault in Fault]?: string[] };
  /** For this run, in place of what the user has chosen. */
  language?: string | null;
  /** Spares the way through the sign-in page and the guide. */
  isSignedIn?: boolean;
  /** Whether the sample street has inspections. */
  hasInspections?: boolean;
  /** The layer learns that the user has been signed in for too long. */
  isSessionOver?: boolean;
  /** Loads the page anew: another tab has signed somebody in or out. */
  startAnew?: () => void;
  /** Whether the browser's back button is the app's. */
  history?: boolean;
  storage?: Storage;
  /** Whether the listed models get pictures that are drawn from them. */
  thumbnails?: boolean;
  /** The saved view with which the first viewport begins. */
  view?: string | null;
  /** Of the device: "stop", or how far along its way it stands, from 0 to 1. Else it walks. */
  position?: string | null;
}

/** What the layer has put on the global object for its host. */
interface LayerGlobals {
  onDeviceReady(): void;
  OrvendelUi?: { FillDrawer?(model: object): void };
}

export interface Host {
  /** Fulfilled when the texts are there: the layer asks for some while it is evaluated. */
  hasTexts: Promise<void>;
  /** Tells the layer that the app is on screen. Called once it has been evaluated. */
  begin(): void;
  /** Loads what the first page can do without. */
  loadRest(): Promise<void>;
  /** Starts the app; the rest of the host comes after its first page. The frontstage opens in place of the one that the app begins with. */
  startApp(frontstageId?: string | null): void;
}

// The screens' layout files have comments, and are none of the layer's. Texts come with their language.
const assets = import.meta.glob(["../assets/**/*.json", "!../assets/{UIConfig,texts}/**"], {
  eager: true,
  import: "default",
});

async function speakTo(context: ServiceContext, wish?: string | null): Promise<void> {
  const code = chooseLanguage([wish, readSetting(context, "lang_preference")], navigator.languages);
  await loadLanguage(code, navigator.languages);
  appState.set("Orvendel.UiState.Language", language.code);
  // Else Japanese gets the shapes of Chinese characters.
  document.documentElement.lang = language.code === "pseudo" ? "en" : language.code;
}

export function startHost(options: HostOptions): Host {
  appWindow.open(options.page, options.device);
  defineAssets(
    Object.fromEntries(
      Object.entries(assets).map(([path, value]) => [path.replace("../assets/", ""), value]),
    ),
  );
  const context: ServiceContext = {
    store: createStore(() => options.storage ?? localStorage, "orvendel."),
    state: appState,
    signal: sendSignal,
    delay,
    fail: faults.fail,
    forRequest: () => contextOfRequest(context),
  };
  for (const kind of faultKinds) for (const name of options.faults?.[kind] ?? []) faults[kind].add(name);
  if (options.isSignedIn) {
    beSignedIn(context);
    beLoggedIn(context);
  }
  if (options.hasInspections) offerInspections(options.view);
  if (options.isSessionOver) endSession(context);
  restoreAccount(context, options.startAnew);
  applyPreferences(context, appState);
  const hasTexts = speakTo(context, options.language);
  appState.set("QuorvelIsPhone", appWindow.device === "phone");
  viewports.firstViewId = options.view ?? null;
  setPosition(options.position);
  // Until they are there the button for the position is hidden, or dead.
  appState.set(gpsStateKey, 0);
  appState.set("Orvendel.UiState.GPSAllowed", true);
  appState.set("VylMapsApp.UiState.HasCompass", true);
  addEnginePart(async () => {
    await import("./inspections/engine/index.ts");
    // The last one gets taps first.
    await import("./markup/engine/index.ts");
  });
  defineMarkupControl(context);
  drawing.load = async () => (await import("./model/engine/drawViews.ts")).drawViews;
  drawing.hasFilePictures = options.thumbnails ?? false;
  defineGlobals(createRequestReceiver(answer, context));
  stopStrayClicks();
  listenToCaptions();
  listenToTextEntries();
  letSwipesPassFields();
  listenToPointers();
  listenToDroppedFiles(async (file) =>
    (await import("./services/markup/markupExport.ts")).importMarkup(file),
  );
  keepFieldInSight();
  listenToPressingKeys();
  moveFocusAlong();
  showTouches();
  listenToTab();
  if (options.history) listenToHistory();
  // There is time for these while the layer is on its way. The browser looks for a font when it is first needed.
  readScreens();
  widthOf("a", { size: 16, weight: 400, italic: false });
  const begin = () => {
    tellMisuse();
    beginLife();
    listenToKeys();
  };
  const startApp = (frontstageId?: string | null) => {
    startScreens(frontstageId, () => {
      // As when a user opens the view.
      if (options.view)
        (globalThis as unknown as LayerGlobals).OrvendelUi?.FillDrawer?.({
          projectInfoDir: "/device/projectInfo",
        });
      loadServices()
        .catch(() => {})
        .then(() => fetchRest(context));
    });
    queue.add("onDeviceReady", () => (globalThis as unknown as LayerGlobals).onDeviceReady());
  };
  return { hasTexts, begin, loadRest: loadServices, startApp };
}
