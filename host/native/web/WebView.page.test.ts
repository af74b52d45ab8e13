/*
 * Loads real pages into a web view and checks what the app hears of them. One app serves all
 * tests, but each gets a new view, and the unloading afterwards clears it away. The handlers write
 * load events and received JSON into the one list `heard`, in the order of arrival. Frames load
 * and post in their own time, so the tests poll that list.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { defineAssets } from "../../bridge/files.ts";

const app = await startApp();
type View = InstanceType<typeof app.ui.MobileVylUiWebView>;

let view: View;
let heard: unknown[];

beforeEach(() => {
  heard = [];
  view = new app.ui.MobileVylUiWebView();
  app.root.AddView(view);
  view.SetPlatformTargetId("web");
  for (const event of ["OnPageLoadStarted", "OnPageLoadFinished"] as const) {
    view[event] = () => {
      heard.push(event);
      return "";
    };
  }
  view.OnJsonReceived = (value) => heard.push(value);
});
afterEach(() => app.unload());

const both = ["OnPageLoadStarted", "OnPageLoadFinished"];
/**
 * Looked up anew at each call, because each load makes a new frame. It is null while the view
 * holds none.
 */
const frame = () => app.view("web").querySelector("iframe") as HTMLIFrameElement;

test("scripts run in the page, in the order of the calls, and the page sends JSON", async () => {
  view.LoadHTMLString("<!doctype html><title>x</title><script>sent = 1</script>");
  view.ExecuteScript("sent += 1");
  view.ExecuteScript("parent.postMessage(JSON.stringify([sent, document.compatMode]), '*')");
  // 1 + 1 gives 2 only if both scripts ran, in order. "CSS1Compat" proves that the script put into
  // the page stands behind its doctype: in front of it, the page would fall into quirks mode.
  await expect.poll(() => heard).toEqual([...both, [2, "CSS1Compat"]]);
  view.ExecuteScript("parent.postMessage('null', '*')");
  await expect.poll(() => heard.at(-1)).toBeNull();
});

test("pages of the app's own are found by their path", async () => {
  defineAssets({ "help/start.html": "<script>parent.postMessage('7', '*')</script>" });
  view.LoadFile("help/start.html");
  await expect.poll(() => heard).toContain(7);
});

test("a page reaches nothing of the app", async () => {
  // Without allow-same-origin in the sandbox the page has an opaque origin: reading the parent's
  // document throws, and `origin` is the text "null".
  const steal = "try { result = parent.document.title } catch (error) { result = error.name }";
  view.LoadHTMLString(`<script>${steal}; parent.postMessage(JSON.stringify([result, origin]), "*")</script>`);
  await expect.poll(() => heard).toContainEqual(["SecurityError", "null"]);

  // Neither do others speak for it: frames in the page, and our own window.
  heard = [];
  // From the inner frame `parent.parent` is the app's window. The message does arrive there, but
  // its source is not the web view's own frame, nor is it for the "3" that the window posts to
  // itself.
  const inner = "<script>top.postMessage('1', '*'); parent.parent.postMessage('2', '*')</script>";
  view.LoadHTMLString(`<iframe srcdoc="${inner}"></iframe>`);
  postMessage("3", "*");
  await expect.poll(() => heard).toEqual(both);
  // The poll ends as soon as both events are there. The wait gives a message that comes late the
  // time to show up.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(heard).toEqual(both);
});

test("a page that the user has gone on to gets no scripts of the app", async () => {
  view.LoadHTMLString("<p>Ours</p>");
  view.ExecuteScript(`location.href = ${JSON.stringify(new URL("/package.json", location.href).href)}`);
  // The view learns of the second page only when it has loaded, and then reports its start and its
  // finish together.
  await expect.poll(() => heard).toEqual([...both, ...both]);
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  view.ExecuteScript("secret()");
  expect(warn).toHaveBeenCalledExactlyOnceWith("Scripts run only in pages that were given as a text");
  warn.mockRestore();
});

test("nor does it while it loads", async () => {
  const listen = "addEventListener('message', ({ data }) => parent.postMessage(JSON.stringify(data), '*'))";
  // Ten inner frames hold back the page's load event, so that scripts are sent while its listener
  // already runs. Had one reached the page, it would come back as JSON in `heard`.
  const slow = "<iframe srcdoc='<p>'></iframe>".repeat(10);
  const page = `data:text/html,${encodeURIComponent(`<script>${listen}</script>${slow}`)}`;
  view.LoadHTMLString("<p>Ours</p>");
  view.ExecuteScript(`location.href = ${JSON.stringify(page)}`);
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const sending = setInterval(() => view.ExecuteScript("'a secret'"));
  await expect.poll(() => heard.filter((entry) => entry === "OnPageLoadFinished").length).toBe(2);
  clearInterval(sending);
  await app.settle();
  expect(heard).toEqual([...both, ...both]);
  warn.mockRestore();
});

test("only web addresses load", async () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  // The first three parse but have other schemes; "start.html" has none and doesn't parse. Each
  // warns once and makes no frame.
  for (const address of ["javascript:alert(1)", "data:text/html,x", "file:///etc/hosts", "start.html"]) {
    view.LoadWebPage(address);
  }
  await app.settle();
  expect([frame(), warn.mock.calls.length]).toEqual([null, 4]);
  warn.mockRestore();
  view.LoadWebPage(new URL("/package.json", location.href).href);
  await expect.poll(() => heard).toEqual(both);
  // The address is of our own origin, yet the sandbox keeps the document out of reach.
  expect(frame().contentDocument).toBeNull();
});

test("without a network a page says so, and is none until there is one", async () => {
  const onLine = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  view.LoadWebPage(new URL("/package.json", location.href).href);
  await app.settle();
  // Still offline, so the tap only puts up the same notice again, and no event is heard.
  await app.tap("Try again");
  expect([app.texts(), heard]).toEqual([expect.arrayContaining(["Try again"]), []]);
  onLine.mockRestore();
  await app.tap("Try again");
  await expect.poll(() => heard).toEqual(both);
});
