/**
 * The web page's entry: first the host, then the layer on it. The address chooses the device, the first frontstage or a sample
 * screen in place of the app, and what goes wrong.
 */
import { faults } from "./host/bridge/faults.ts";
import { queue } from "./host/bridge/queue.ts";
import { startHost } from "./host/start.ts";

const address = new URLSearchParams(location.search);
const device = address.get("device");

const host = startHost({
  page: document.body,
  device: device === "phone" || device === "tablet" ? device : undefined,
  faults: {
    fail: address.getAll("fail"),
    late: address.getAll("late"),
    unanswered: address.getAll("unanswered"),
  },
  language: address.get("language"),
  isSignedIn: address.has("signedIn"),
  hasInspections: address.get("inspections") !== "off",
  isSessionOver: address.has("expired"),
  startAnew() {
    // Else this tab would sign in or out anew, and the others with it, or be in a model where nobody is signed in.
    for (const name of ["expired", "signedIn", "view", "frontstage"]) address.delete(name);
    history.replaceState(history.state, "", `?${address}`);
    location.reload();
  },
  history: true,
  thumbnails: true,
  view: address.get("view"),
  position: address.get("gps"),
});
// For the browser's console: `faults.fail.add("open")` while the app runs. `queue.busy` is true while the layer hasn't heard all.
Object.assign(globalThis, { faults, queue });
await host.hasTexts;
await import("./src/main.ts");
host.begin();
if (import.meta.env.DEV) (await import("./host/workbench/whatIs.ts")).answerWhatIs();
const sample = address.get("screen");
// A saved view is seen there.
const frontstage = address.get("frontstage") ?? (address.has("view") ? "modelViewer" : null);
if (sample === null) {
  host.startApp(frontstage);
} else {
  const { needsApp, openSampleScreen } = await import("./host/workbench/index.ts");
  await host.loadRest();
  openSampleScreen(sample, true);
  if (needsApp(sample)) host.startApp(frontstage ?? "modelViewer");
}
