/**
 * The built app in a browser of its own, with a host that fails. `eachFault` opens a page once for each request that it sends:
 * there that request fails, comes late, or is never answered. The test says whether people can go on. `npm run build` first.
 */
import type { Locator, Page, Request } from "playwright";
import { type Fault, faultKinds, namesOf } from "../../host/bridge/faults.ts";
import { type BuiltApp, serveBuiltApp } from "./builtApp.ts";
import { holdTime } from "./pageTime.ts";

/** As many pages at a time. Each is a window of its own, which takes more to open than most cases. */
const width = 4;

interface Sent {
  type: string;
  text: string;
  /** Only who waits for a later answer can get one. */
  canBeLate: boolean;
}

/** The files that a page has asked for and doesn't have yet. */
const fetched = new WeakMap<Page, Set<Request>>();

function followRequests(page: Page): void {
  const requests = new Set<Request>();
  fetched.set(page, requests);
  page.on("request", (request) => {
    // Other sites may never answer.
    if (new URL(request.url()).host === new URL(page.url()).host) requests.add(request);
  });
  for (const end of ["requestfinished", "requestfailed"] as const) {
    page.on(end as "requestfinished", (request) => requests.delete(request));
  }
}

type Check = (app: OpenedApp) => Promise<void>;

/** Runs in the page, before the host defines its global functions: notes what the layer asks of it. */
function noteRequests(): void {
  const sent: Sent[] = [];
  Object.assign(globalThis, { sent });
  // Without a graphics card, pictures of models take more time than all the rest: large ones have rough edges here, and in place of
  // the small ones lists show icons.
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, kind: string, options?: any) {
    return options?.preserveDrawingBuffer
      ? null
      : getContext.call(this, kind, { ...options, antialias: false });
  } as typeof getContext;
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

/** The host has brought what comes after the first page: the menu, and the panes of an opened view. No finger is faster. */
const hasBegun = (page: Page) =>
  page.evaluate<boolean>(() => {
    const { quorvel, SearchContainerInstance: pane } = globalThis as any;
    const manager = quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager();
    return manager.m_backstage !== null && (!new URLSearchParams(location.search).has("view") || !!pane);
  });

/** Where the view shows in the window; empty when it doesn't. What lies further down in a list is scrolled to. Runs in the page. */
function placeOf([element]: Element[]): string {
  if (!element?.checkVisibility({ visibilityProperty: true })) return "";
  const middleOf = (shown: Element) => {
    const { left, top, width, height } = shown.getBoundingClientRect();
    return [left + width / 2, top + height / 2];
  };
  for (let frame = element.parentElement; frame; frame = frame.parentElement) {
    const distance = middleOf(element)[1] - middleOf(frame)[1];
    const isScrolled = /auto|scroll/.test(getComputedStyle(frame).overflowY);
    if (isScrolled && Math.abs(distance) > frame.clientHeight / 2) frame.scrollTop += distance;
  }
  const [x, y] = middleOf(element);
  return x > 0 && y > 0 && x < innerWidth && y < innerHeight ? `${x} ${y}` : "";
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

  /** Lets time pass, in milliseconds. Else it stands still. */
  async pass(time: number): Promise<void> {
    const step = 500;
    for (let rest = time; rest > 0; rest -= step) {
      await this.page.evaluate((part) => (globalThis as any).pageTime.pass(part), Math.min(rest, step));
      // The machine's time for them isn't the page's.
      while (fetched.get(this.page)?.size) await this.page.waitForTimeout(5);
    }
  }
  /** Lets time pass until `read` gives what is wanted. */
  async until<Value>(read: () => Promise<Value>, wanted: Value): Promise<void> {
    const step = 200;
    const patience = 20_000;
    const end = Date.now() + patience;
    let value: Value | undefined;
    // What the browser does by itself, as drawing a model, takes its own time.
    for (let time = 0; time < patience || Date.now() < end; time += step) {
      await this.pass(step);
      value = await read();
      if (value === wanted) return;
    }
    throw new Error(`${wanted} is awaited, but it is ${value}`);
  }
  /** Lets time pass until the page has an answer. */
  async answer<Value>(answer: Promise<Value>): Promise<Value> {
    let isThere = false;
    const end = () => {
      isThere = true;
    };
    answer.then(end, end);
    await this.until(async () => isThere, true);
    return answer;
  }
  /** Touches a view as people do, who wait until it is in sight and still. Whatever covers it takes the touch. */
  async tap(view: Locator): Promise<void> {
    let place = "";
    const isStill = async () => {
      const last = place;
      place = await view.evaluateAll(placeOf);
      return place !== "" && place === last;
    };
    await this.until(isStill, true).catch((cause) => {
      throw new Error(`${view} doesn't come into sight`, { cause });
    });
    await view.click({ force: true });
    await this.pass(1);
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
    return this.tap(this.page.locator("dialog[open]").last().getByRole("button", { name: button }));
  }
}

export class FailingHost {
  readonly #app: BuiltApp;
  /** Whose cases are done. */
  readonly #free: Page[] = [];

  private constructor(app: BuiltApp) {
    this.#app = app;
  }
  static async start(): Promise<FailingHost> {
    return new FailingHost(await serveBuiltApp());
  }
  stop(): Promise<void> {
    return this.#app.stop();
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
      await this.#open(app, `${address}&${app.fault}=${encodeURIComponent(app.request)}`);
      await check(app);
    });
  }

  /** The same without a new page for each, for requests that people cause again and again there. */
  eachFaultInTurn(requests: readonly string[], address: string, check: Check): Promise<void> {
    const opened = new Set<Page>();
    const named = new Map(requests.map((name) => [name, true]));
    return this.#eachCase(named, width - 1, async (app) => {
      if (!opened.has(app.page)) {
        await this.#open(app, address);
        await app.until(() => hasBegun(app.page), true);
      }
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
          const seen = await page.evaluate<string>("document.body.innerText").catch(() => "");
          const shows = `The page shows: ${seen.replace(/\s+/g, " ").slice(0, 1000)}`;
          throw new Error(`${request}, ${fault}: ${(error as Error).message}\n${shows}`, { cause: error });
        }
      }
    };
    await Promise.all(Array.from({ length: pages }, () => this.#withPage(work)));
  }

  async #requestsOf(page: Page, address: string): Promise<Map<string, boolean>> {
    // Nothing goes wrong.
    const app = new OpenedApp(page, "", "fail");
    await this.#open(app, address);
    let sent: Sent[] = [];
    // One request leads to the next.
    for (let count = -1; count < sent.length; ) {
      count = sent.length;
      await app.pass(2000);
      sent = await page.evaluate<Sent[]>("sent");
    }
    const names = sent.map(({ type, text, canBeLate }) => {
      const data = JSON.parse(text);
      return [namesOf(type, data?.__mobilevyl_message_data ?? data).at(-1) as string, canBeLate] as const;
    });
    return new Map(names);
  }

  /** After a failure nobody uses the page again. */
  async #withPage<Result>(use: (page: Page) => Promise<Result>): Promise<Result> {
    const page = this.#free.pop() ?? (await this.#openWindow());
    const result = await use(page);
    this.#free.push(page);
    return result;
  }
  async #openWindow(): Promise<Page> {
    const context = await this.#app.browser.newContext({
      viewport: { width: 1024, height: 768 },
      reducedMotion: "reduce",
      locale: "en-US",
    });
    // A busy machine is slow, not wrong.
    context.setDefaultTimeout(100_000);
    const page = await context.newPage();
    page.setDefaultNavigationTimeout(90_000);
    followRequests(page);
    await page.addInitScript(holdTime);
    await page.addInitScript(noteRequests);
    return page;
  }

  /** Nothing is left of the last visit. */
  async #open(app: OpenedApp, address: string): Promise<void> {
    const { page } = app;
    if (page.url() !== "about:blank") await page.evaluate("localStorage.clear()");
    // Nobody tells what became of the last page's.
    fetched.get(page)?.clear();
    await page.goto(new URL(`?${address}`, this.#app.address).href);
    await app.until(() => page.evaluate("!!globalThis.OrvendelUi && sent.length > 5"), true);
  }
}
