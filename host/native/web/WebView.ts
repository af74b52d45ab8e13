/**
 * A page of somebody else's in a frame of its own. The frame is sandboxed without our origin: what runs in it reaches neither
 * the app nor what the app stores. Each load gets a new frame, so that nothing of the last page lives on, nor its history.
 */
import { layer, notifyObject } from "../../bridge/layer.ts";
import { isOffline } from "../../bridge/network.ts";
import { hostText } from "../../bridge/strings.ts";
import { NativeView } from "../views/NativeView.ts";
import type { Size } from "../views/PlacedView.ts";

const permissions = "allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox";

/**
 * Runs the scripts that the app sends. Only pages given as a text have it: others don't let anybody in. They come by a line of
 * the page's own, which ends with it: whatever the user goes on to hears none of them, not even while it loads. A page that doesn't
 * name its language is in the app's: browsers choose the shapes of letters by it.
 */
const scriptRunner = () => `<script>{
  addEventListener('DOMContentLoaded', () => (document.documentElement.lang ||= '${document.documentElement.lang}'))
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = ({ data }) => (0, eval)(data)
  parent.postMessage(null, '*', [port2])
}</script>`;
const documentType = /^\s*(<!doctype[^>]*>)?/i;

export class WebView extends NativeView {
  #isLoading = false;
  #takesScripts = false;
  #line: MessagePort | null = null;
  #frame: HTMLIFrameElement | null = null;
  /** They wait for the page. */
  #scripts: string[] = [];

  constructor() {
    super(undefined, true);
    this.element.className += " web";
  }

  /** Pages don't tell. */
  override knownContentSize(): Size {
    return { width: 300, height: 150 };
  }

  View_LoadHtmlString(html: string): void {
    this.#load({ srcdoc: html.replace(documentType, (start) => start + scriptRunner()) });
    this.#takesScripts = true;
  }

  View_LoadWebPage(address: string): void {
    const url = URL.parse(address);
    if (!url || !["http:", "https:"].includes(url.protocol)) {
      console.warn("A page of a kind that isn't loaded");
    } else if (isOffline()) {
      this.#showOffline(url.href);
    } else {
      this.#load({ src: url.href });
    }
  }

  /** In the field that is the normal case. The layer hears of a page once there is one. */
  #showOffline(address: string): void {
    const message = document.createElement("div");
    message.role = "alert";
    const retry = document.createElement("button");
    retry.textContent = hostText("tryAgain");
    retry.addEventListener("click", () => this.View_LoadWebPage(address));
    message.append(hostText("noNetwork"), retry);
    this.element.replaceChildren(message);
    this.#frame = null;
    this.#takesScripts = false;
  }

  #load(content: { srcdoc: string } | { src: string }): void {
    const frame = document.createElement("iframe");
    frame.setAttribute("sandbox", permissions);
    frame.referrerPolicy = "no-referrer";
    // Screen readers tell people what they go into.
    frame.title = hostText("webPage");
    Object.assign(frame, content);
    frame.addEventListener("load", () => this.#onLoaded());
    this.element.replaceChildren();
    this.#frame = frame;
    this.#showFrame(frame);
    this.#takesScripts = false;
    this.#line = null;
    this.#scripts = [];
    this.#onLoading();
  }

  /** Once the screen around it is painted: a frame takes the browser longer than all of that. A hidden window paints nothing. */
  #showFrame(frame: HTMLIFrameElement): void {
    const show = () => {
      if (frame === this.#frame) this.element.append(frame);
    };
    if (document.hidden) show();
    else requestAnimationFrame(() => setTimeout(show));
  }

  /** Only the first one is our page's. */
  takeLine(line: MessagePort): void {
    if (!this.#takesScripts || this.#line) return;
    this.#line = line;
    this.#sendScripts();
  }
  /** What a page has posted to the window that it lies in. From the queue only. */
  receive(text: string): void {
    layer.__getMobileVylScriptBooleanObjectInterfaceValueString(this.id, text);
  }
  protected tell(event: "Started" | "Finished"): void {
    notifyObject(this.id, `_OnPageLoad${event}`);
  }

  #onLoading(): void {
    this.#isLoading = true;
    this.tell("Started");
  }
  #onLoaded(): void {
    // The user has followed a link: nobody tells when such a load begins. Scripts of the app are not for that page.
    if (!this.#isLoading) {
      this.#takesScripts = false;
      this.#onLoading();
    }
    this.#isLoading = false;
    this.#sendScripts();
    this.tell("Finished");
  }
  #sendScripts(): void {
    if (this.#isLoading || !this.#line) return;
    for (const script of this.#scripts.splice(0)) this.#line.postMessage(script);
  }

  executeScript(script: string): void {
    if (!this.#takesScripts) {
      console.warn("Scripts run only in pages that were given as a text");
      return;
    }
    this.#scripts.push(script);
    this.#sendScripts();
  }
}
