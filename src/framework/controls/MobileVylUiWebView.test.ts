/*
 * Drives a web view against the recording host, which notes the native calls. One test sends text
 * in through the layer's entry point under the view's id; the other collects what loading pages
 * and running scripts cause. Both end with _OnDestroy, after which nothing may pass in either
 * direction.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiWebView } from "../ui.ts";

test("a page's JSON reaches the view, parsed, as long as the view is there", () => {
  const view = MobileVylUiWebView.GetPreloadedWebView(0);
  expect(MobileVylUiWebView.GetPreloadedWebView(0)).not.toBe(view);
  const received: unknown[] = [];
  view.OnJsonReceived = (value) => received.push(value);
  const send = (text: string) =>
    host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(view.GetId(), text);

  expect(send('"a \\"token\\""')).toBe(true);
  expect(() => send("no JSON")).toThrow(SyntaxError);
  view._OnDestroy();
  expect(send('"late"')).toBeUndefined();
  expect(received).toEqual(['a "token"']);
});

test("what is loaded and run goes to the native view, while there is one", () => {
  const view = new MobileVylUiWebView();
  const loadAll = () => {
    host.take();
    view.LoadFile("help/start.html");
    view.LoadFileAbsolute("/help/start.html");
    view.LoadWebPage("https://example.com");
    view.LoadHTMLString("<p>");
    view.SetEnableZoom(true);
    view.ExecuteScript("run()");
    // Only the last argument is kept, because the calls also carry the view's platform target
    // before the value.
    return host.take().map(([name, ...values]) => [name, values.at(-1)]);
  };
  // Six calls give four entries: LoadFileAbsolute and SetEnableZoom do nothing here.
  expect(loadAll()).toEqual([
    ["loadFile", "help/start.html"],
    ["View_LoadWebPage", "https://example.com"],
    ["View_LoadHtmlString", "<p>"],
    ["executeScript", "run()"],
  ]);
  expect(view._OnPageLoadFinished()).toBe("");
  view.OnPageLoadFinished = () => "done";
  expect(view._OnPageLoadFinished()).toBe("done");
  view._OnDestroy();
  expect(loadAll()).toEqual([]);
});
