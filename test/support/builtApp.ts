/** The built app in a browser. `npm run build` first. */
import { fileURLToPath } from "node:url";
import { type Browser, chromium } from "playwright";
import { preview } from "vite";
import { findChromium } from "../../scripts/chromium.js";

const root = fileURLToPath(new URL("../..", import.meta.url));

export interface BuiltApp {
  browser: Browser;
  /** What stands behind it is the app's own. */
  address: string;
  stop(): Promise<void>;
}

/** Models show only with `drawsModels`: that takes much of a machine without a graphics card. */
export async function serveBuiltApp(drawsModels = false): Promise<BuiltApp> {
  const server = await preview({ root, logLevel: "error", preview: { port: 0 } });
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: drawsModels ? ["--enable-unsafe-swiftshader"] : [],
  });
  return {
    browser,
    address: server.resolvedUrls?.local[0] as string,
    async stop() {
      await browser.close();
      await server.close();
    },
  };
}
