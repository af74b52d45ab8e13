/** The built app in a browser. `npm run build` first. */
import { fileURLToPath } from "node:url";
import { type Browser, chromium } from "playwright";
import { preview } from "vite";
import { findChromium } from "../../scripts/chromium.js";

const root = fileURLToPath(new URL("../..", import.meta.url));
const phoneHost = "phone.test";

export interface BuiltApp {
  browser: Browser;
  /** What stands behind it is the app's own. */
  address: string;
  /** As phones in the same network have it. Browsers don't hold it for secure, and leave some functions out. */
  phoneAddress: string;
  stop(): Promise<void>;
}

export async function servePages() {
  const server = await preview({
    root,
    logLevel: "error",
    preview: { port: 0, allowedHosts: [phoneHost] },
  });
  return { address: server.resolvedUrls?.local[0] as string, stop: () => server.close() };
}

/** Models show only with `drawsModels`: that takes much of a machine without a graphics card. */
export async function serveBuiltApp(drawsModels = false): Promise<BuiltApp> {
  const pages = await servePages();
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      `--host-resolver-rules=MAP ${phoneHost} localhost`,
      ...(drawsModels ? ["--enable-unsafe-swiftshader"] : []),
    ],
  });
  return {
    browser,
    address: pages.address,
    phoneAddress: pages.address.replace("localhost", phoneHost),
    async stop() {
      await browser.close();
      await pages.stop();
    },
  };
}
