/** From opening the app's page to its first page painted. Nothing is in the browser's cache. */
import { type Browser, chromium } from "playwright";
import { build, preview } from "vite";
import { type Measure, median } from "./measure.ts";

const runs = 10;
const settling = 1000;

/** The first text or picture: until then the window is blank. */
async function open(browser: Browser, address: string): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 1024, height: 768 }, locale: "en-US" });
  const page = await context.newPage();
  // The browser goes on loading parts of its own into a new window for a while.
  await page.waitForTimeout(settling);
  await page.goto(address);
  const painted = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const observer = new PerformanceObserver((list) => {
          const [paint] = list.getEntriesByName("first-contentful-paint");
          if (paint) resolve(paint.startTime);
        });
        observer.observe({ type: "paint", buffered: true });
      }),
  );
  await context.close();
  return painted;
}

export async function measureStart(
  root: string,
  outDir: string,
  executablePath?: string,
): Promise<Measure[]> {
  // What loaded this file has set it for development, and the build would go by that.
  process.env.NODE_ENV = "production";
  await build({ root, logLevel: "error", build: { outDir } });
  const server = await preview({ root, logLevel: "error", build: { outDir }, preview: { port: 0 } });
  const browser = await chromium.launch({ executablePath });
  try {
    const address = server.resolvedUrls?.local[0] as string;
    await open(browser, address);
    const times: number[] = [];
    for (let run = 0; run < runs; run++) times.push(await open(browser, address));
    return [{ name: "Start: the first page is painted", value: median(times), unit: "ms", target: 250 }];
  } finally {
    await browser.close();
    await server.close();
  }
}
