/**
 * The web page's entry: first the host, then the layer on it. The address chooses the device, the
 * screen and what fails.
 */
import { startHost } from "./host/start.ts";

const address = new URLSearchParams(location.search);
const device = address.get("device");

const host = startHost({
  page: document.body,
  device: device === "phone" || device === "tablet" ? device : undefined,
  fail: address.getAll("fail"),
  history: true,
});
await import("./src/main.ts");
host.begin();
const { openSampleScreen } = await import("./host/workbench/index.ts");
openSampleScreen(address.get("screen") ?? "");
