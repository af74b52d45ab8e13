/**
 * The web page's entry: first the host, then the layer on it. The address chooses the device, the first frontstage or a sample
 * screen in place of the app, and what goes wrong.
 */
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
  isSignedIn: address.has("signedIn"),
  history: true,
  thumbnails: true,
  view: address.get("view"),
  position: address.get("gps"),
});
await import("./src/main.ts");
host.begin();
const sample = address.get("screen");
const workbench = sample === null ? null : await import("./host/workbench/index.ts");
if (workbench && sample !== null) workbench.openSampleScreen(sample);
if (!workbench || workbench.needsApp(sample ?? "")) host.startApp(address.get("frontstage"));
