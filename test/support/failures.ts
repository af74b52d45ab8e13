/**
 * The built app in a browser of its own, with a host that fails. `eachFault` opens a page once for each request that it sends:
 * there that request fails, comes late, or is never answered. The test says whether people can go on. `npm run build` first.
 */
import { fileURLToPath } from "node:url";
import { type Browser, chromium, type Page } from "playwright";
import { type PreviewServer, preview } from "vite";
import { type Fault, faultKinds, namesOf } from "../../host/bridge/faults.ts";
import { findChromium } from "../../scripts/chromium.js";

const root = fileURLToPath(new URL("../..", import.meta.url));
/** As many pages at a time. */
const width = 6;

interface Sent {
  type: string;
  text: string;
  /** Only who waits for a later answer can get one. */
  canBeLate: boolean;
}

type Check = (app: OpenedApp) => Promise<void>;

/** Runs in the page, before the host defines its global functions: notes what the layer asks of it. */
function noteRequests(): void {
  const sent: Sent[] = [];
  // The models' pictures, which cost most of the time, are drawn when a page is idle: here it never is.
  Object.assign(globalThis, { sent, requestIdleCallback: () => 0 });
  const note = (name: string, canBeLate: (...values: unknown[]) => boolean) => {
    let real: ((...values: unknown[]) => unknown) | undefined;
    Object.defineProperty(globalThis, name, {
      set: (value) => {
        real = value;
      },
      get: () => (type: string, text: string, callbackId: unknown) => {
        sent.push({ type, text, canBeLate: canBeLate(callbackId) });
        return real?.(type, text, callbackId);
      },
    });
  };
  note("__sendMobileVylMessageToWorkThread", () => true);
  note("executeMobileVylPluginAction", (callbackId) => callbackId !== null);
}

export class OpenedApp {
  readonly page: Page;
  /** What goes wrong: the request's name, or what it is about. */
  readonly request: string;
  readonly fault: Fault;

  constructor(page: Page, request: string, fault: Fault) {
    this.page = page;
    this.request = request;
    this.fault = fault;
  }

  /** Lets time pass, in milliseconds. */
  pass(time: number): Promise<void> {
    return this.page.clock.runFor(time);
  }
  /** Lets time pass until `read` gives what is wanted: 20 seconds of the page's as well as ours, since a busy machine is slow. */
  async until<Value>(read: () => Promise<Value>, wanted: Value): Promise<void> {
    const step = 200;
    const patience = 20_000;
    const end = Date.now() + patience;
    let value: Value | undefined;
    for (let time = 0; time < patience || Date.now() < end; time += step) {
      await this.pass(step);
      value = await read();
      if (value === wanted) return;
    }
    throw new Error(`${wanted} is awaited, but it is ${value}`);
  }
  /** From now on the request goes wrong. */
  break(): Promise<void> {
    return this.page.evaluate(`faults.${this.fault}.add("${this.request}")`);
  }
  /** From now on all requests are answered. */
  mend(): Promise<void> {
    return this.page.evaluate("for (const names of Object.values(faults)) names.clear()");
  }
  /** The frontstage that a touch in the middle of the screen reaches. Null when something covers it, or none is open. */
  touchedFrontstage(): Promise<string | null> {
    return this.page.evaluate(() => {
      const { quorvel } = globalThis as any;
      const manager = quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager();
      const touched = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      const page = touched?.closest('[data-id="ConfigurableUiLayoutView_ContentContainer"]');
      return page ? (manager.Frontstage()?.GetFrontstageId() ?? null) : null;
    });
  }
  /** The host's dialog on top: its text. Null without one. */
  async dialog(): Promise<string | null> {
    const dialog = this.page.locator("dialog[open]").last();
    return (await dialog.count()) > 0 ? dialog.innerText() : null;
  }
  press(button: string): Promise<void> {
    return this.page.locator("dialog[open]").last().getByRole("button", { name: button }).click();
  }
}

export class FailingHost {
  readonly #server: PreviewServer;
  readonly #browser: Browser;

  private constructor(server: PreviewServer, browser: Browser) {
    this.#server = server;
    this.#browser = browser;
  }
  static async start(): Promise<FailingHost> {
    const server = await preview({ root, logLevel: "error", preview: { port: 0 } });
    return new FailingHost(server, await chromium.launch({ executablePath: findChromium() }));
  }
  async stop(): Promise<void> {
    await this.#browser.close();
    await this.#server.close();
  }

  /** `address` is what stands behind the app's own. Gives what went wrong, once each. */
  async eachFault(address: string, check: Check): Promise<string[]> {
    const requests = await this.#withPage((page) => this.#requestsOf(page, address));
    await this.eachFaultOf(requests, address, check);
    return [...requests.keys()];
  }

  /** The same for requests that the page sends later. By name, whether they can be answered late. */
  eachFaultOf(requests: ReadonlyMap<string, boolean>, address: string, check: Check): Promise<void> {
    return this.#eachCase(requests, width, async (app) => {
      await this.#open(app.page, `${address}&${app.fault}=${encodeURIComponent(app.request)}`);
      await check(app);
    });
  }

  /** The same without a new page for each, for requests that people cause again and again there. */
  eachFaultInTurn(requests: readonly string[], address: string, check: Check): Promise<void> {
    const opened = new Set<Page>();
    const named = new Map(requests.map((name) => [name, true]));
    return this.#eachCase(named, width / 2, async (app) => {
      if (!opened.has(app.page)) await this.#open(app.page, address);
      opened.add(app.page);
      await app.break();
      await check(app);
      await app.mend();
    });
  }

  async #eachCase(requests: ReadonlyMap<string, boolean>, pages: number, check: Check): Promise<void> {
    const cases = [...requests].flatMap(([request, canBeLate]) =>
      faultKinds.filter((fault) => fault !== "late" || canBeLate).map((fault) => ({ request, fault })),
    );
    const work = async (page: Page) => {
      for (let next = cases.shift(); next; next = cases.shift()) {
        const { request, fault } = next;
        try {
          await check(new OpenedApp(page, request, fault));
        } catch (error) {
          throw new Error(`${request}, ${fault}: ${(error as Error).message}`, { cause: error });
        }
      }
    };
    await Promise.all(Array.from({ length: pages }, () => this.#withPage(work)));
  }

  async #requestsOf(page: Page, address: string): Promise<Map<string, boolean>> {
    await this.#open(page, address);
    let sent: Sent[] = [];
    // One request leads to the next, and a busy machine takes its time.
    for (let count = -1; count < sent.length; ) {
      count = sent.length;
      await page.clock.runFor(1000);
      await page.waitForTimeout(500);
      sent = await page.evaluate<Sent[]>("sent");
    }
    const names = sent.map(({ type, text, canBeLate }) => {
      const data = JSON.parse(text);
      return [namesOf(type, data?.__mobilevyl_message_data ?? data).at(-1) as string, canBeLate] as const;
    });
    return new Map(names);
  }

  async #withPage<Result>(use: (page: Page) => Promise<Result>): Promise<Result> {
    const context = await this.#browser.newContext({ viewport: { width: 1024, height: 768 } });
    try {
      // A busy machine is slow, not wrong.
      context.setDefaultTimeout(100_000);
      const page = await context.newPage();
      // As for whatever is awaited: a busy machine is slow.
      page.setDefaultNavigationTimeout(90_000);
      await page.clock.install();
      await page.addInitScript(noteRequests);
      return await use(page);
    } finally {
      await context.close();
    }
  }

  /** Nothing is left of the last visit. */
  async #open(page: Page, address: string): Promise<void> {
    if (page.url() !== "about:blank") await page.evaluate("localStorage.clear()");
    await page.goto(new URL(`?${address}`, this.#server.resolvedUrls?.local[0]).href);
    await page.waitForFunction("globalThis.OrvendelUi && globalThis.sent.length > 5");
  }
}
