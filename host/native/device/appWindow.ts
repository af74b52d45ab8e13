/** The window that the app lives in: the whole page, or a frame of a phone's size on it, where one asks for it. */
import { layer, messageObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { windowSize } from "../../bridge/windowSize.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { copyStand } from "../layout/measureContents.ts";

export type Device = "phone" | "tablet";

const phoneSize = { width: 390, height: 780 };
/** A screen whose shorter side is below this is a phone's, however it is held. */
const narrow = 600;
const screenSizeChanged = -15;

const isPhone = () => Math.min(screen.width, screen.height) < narrow;

const root = document.createElement("div");
root.className = "app-window";
root.append(copyStand);

let isFrameWanted = false;
let isLayerThere = false;

export const appWindow = {
  /** Holds the elements of the view contexts. */
  root,
  device: "tablet" as Device,
  width: 0,
  height: 0,
  /** Where the window's corner is on the page. */
  left: 0,
  top: 0,

  /** Puts the window into the page's element. The device stays what it is, also when the window's size changes. */
  open(page: HTMLElement, device?: Device): void {
    appWindow.device = device ?? (isPhone() ? "phone" : "tablet");
    isFrameWanted = device === "phone";
    page.append(root);
    measure();
    new ResizeObserver(onResized).observe(root);
    addEventListener("resize", onResized);
  },

  /** Tells the layer the size, now that it has been evaluated, and from now on whenever it changes. */
  beginReporting(): void {
    isLayerThere = true;
    queue.add("screen size", tellSize);
  },

  /** Changes the device while the app runs. */
  setDevice(device: Device): void {
    appWindow.device = device;
    isFrameWanted = device === "phone";
    onResized();
  },
};

function measure(): void {
  // On a real phone the frame would only be in the way.
  const framed = isFrameWanted && innerWidth >= narrow && !isPhone();
  root.classList.toggle("phone", framed);
  root.style.width = framed ? `${phoneSize.width}px` : "";
  root.style.height = framed ? `${phoneSize.height}px` : "";
  const { left, top, width, height } = root.getBoundingClientRect();
  Object.assign(appWindow, { left, top, width, height });
  Object.assign(windowSize, { width, height });
  layoutPass.setWindowSize(width, height);
}

function onResized(): void {
  const { width, height } = appWindow;
  measure();
  const widthChange = appWindow.width - width;
  const heightChange = appWindow.height - height;
  if (!isLayerThere || (widthChange === 0 && heightChange === 0)) return;
  queue.add("screen size", () => {
    tellSize();
    messageObject(-1, screenSizeChanged, widthChange, heightChange);
  });
}

function tellSize(): void {
  layer.__setMobileVylScriptPlatformContextDimensions(appWindow.width, appWindow.height);
}
