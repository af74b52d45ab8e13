/** A page given as a text that talks with the app, and one of the web. The line on top tells what the pages sent. */
import { appWindow } from "../native/device/appWindow.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

/**
 * Builds two framed web pages under a report line and writes there what either page does. The
 * first gets this text, whose button posts a JSON string to its parent window; the second loads an
 * address. Both go through the same helper, so they report alike, and a newer message replaces the
 * older.
 */
const text = `<!doctype html><meta charset="utf-8">
<style>body { font: 15px/1.5 sans-serif; margin: 16px } button { padding: 8px 16px }</style>
<h1>Licence</h1>
<button onclick="parent.postMessage(JSON.stringify({ accepted: true }), '*')">Accept</button>
${"<p>You may use the software on as many devices as you like, as long as you own them.</p>".repeat(12)}`;

export const web: SampleScreen = (container, ui) => {
  const { add, newLine } = flowIn(container);
  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  newLine();

  // Leaves 32 in all beside the frame and stops at 460: a window 400 wide gives 368, one 1024 wide
  // gives 460.
  const width = Math.min(appWindow.width - 32, 460);
  const addPage = (name: string) => {
    const frame = add(new ui.MobileVylUiWebViewContainer(), width, 300);
    frame.SetBorderWidth(1);
    frame.SetBorderColor(200, 205, 211);
    const page = ui.MobileVylUiWebView.GetPreloadedWebView(0);
    page.SetPlatformTargetId(name);
    frame.AddView(page);
    const tell = (what: string) => {
      report.SetText(`${name}: ${what}`);
      return "";
    };
    // Both handlers are in place before the page is returned, thus before its caller starts the
    // load.
    page.OnPageLoadFinished = () => tell("loaded");
    page.OnJsonReceived = (value) => tell(JSON.stringify(value));
    return page;
  };
  addPage("text").LoadHTMLString(text);
  addPage("address").LoadWebPage("https://example.com/");
};
