/** The native class that shows web pages, and the way by which a page sends the app JSON: a message to its parent window. */
import "./web.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { readAsset } from "../../bridge/files.ts";
import { queue } from "../../bridge/queue.ts";
import { viewOf } from "../input/input.ts";
import { defineViewClass } from "../views/views.ts";
import { SignInView } from "./SignInView.ts";
import { WebView } from "./WebView.ts";

defineViewClass("PortableUiWebView", () => new WebView());
defineViewClass("OstrelUiOskanSignInWebView", () => new SignInView());

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  loadFile(view: WebView, path: string) {
    const page = readAsset(path);
    if (typeof page === "string") view.View_LoadHtmlString(page);
    else console.warn(`There is no page ${path}`);
  },
  executeScript: (view: WebView, script: string) => view.executeScript(script),
});

/** Only from the window of a web view's own frame, not from frames inside it. */
addEventListener("message", ({ source, data, ports }) => {
  const frames = document.querySelectorAll<HTMLIFrameElement>(".web > iframe");
  const frame = [...frames].find(({ contentWindow }) => contentWindow === source);
  const view = frame && viewOf(frame);
  if (!(view instanceof WebView)) return;
  if (ports.length > 0) view.takeLine(ports[0]);
  else if (typeof data === "string") queue.add("JSON of a page", () => view.receive(data));
});
