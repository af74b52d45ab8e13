/** The built app in WebKit, the engine of Safari and of every browser on iPhones. `npm run build` first. */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { type AddressInfo, createServer } from "node:net";
import { vi } from "vitest";
import { findWebkit } from "../../scripts/webkit.js";
import { servePages } from "./builtApp.ts";

type Place = readonly [x: number, y: number];

/**
 * Starts the screen, and on it what drives the browser. All of them end, with whatever they have started, as soon as nobody holds
 * the shell's input any more: also when the test is killed.
 */
const startAll = `
  Xvfb -displayfd 1 2>/dev/null | { read -r screen; DISPLAY=:$screen exec WebKitWebDriver --port="$1"; } &
  read -r _
  trap "" TERM; kill 0; wait; kill -KILL 0`;

async function freePort(): Promise<number> {
  const server = createServer().listen(0, "localhost");
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** Where to press the button, unless something covers it. Runs in the page. */
function placeOf(name: string): Place | null {
  for (const button of document.querySelectorAll<HTMLElement>("[role=button]")) {
    if (button.ariaLabel !== name && button.textContent?.trim() !== name) continue;
    const { left, top, width, height } = button.getBoundingClientRect();
    const [x, y] = [Math.round(left + width / 2), Math.round(top + height / 2)];
    if (button.contains(document.elementFromPoint(x, y))) return [x, y];
  }
  return null;
}

/** Runs in the page. */
const isShown = (selector: string): boolean =>
  [...document.querySelectorAll(selector)].some((element) =>
    element.checkVisibility({ visibilityProperty: true }),
  );

/** Runs in the page, which it is a picture of. */
async function readColor(picture: string, [x, y]: Place): Promise<string> {
  const image = new Image();
  image.src = `data:image/png;base64,${picture}`;
  await image.decode();
  const canvas = new OffscreenCanvas(image.width, image.height).getContext("2d");
  canvas?.drawImage(image, 0, 0);
  return String(canvas?.getImageData(x, y, 1, 1).data);
}

export type WebkitPage = Awaited<ReturnType<typeof openWebkit>>;

export async function openWebkit() {
  const pages = await servePages();
  const port = await freePort();
  const shell = spawn("sh", ["-c", startAll, "sh", String(port)], {
    // With a group of its own, that it can end.
    detached: true,
    stdio: ["pipe", "ignore", "inherit"],
  });
  const end = once(shell, "exit");

  const ask = async (method: string, path: string, body?: object) => {
    const answer = await fetch(`http://localhost:${port}/session${path}`, {
      method,
      body: JSON.stringify(body),
    });
    const { value } = await answer.json();
    if (!answer.ok) throw new Error(`${value.error}: ${value.message}`);
    return value;
  };
  const stop = async () => {
    shell.stdin.end();
    await end;
    await pages.stop();
  };
  const browserOptions = { binary: findWebkit(), args: ["--automation"] };
  const capabilities = {
    alwaysMatch: { browserName: "MiniBrowser", "webkitgtk:browserOptions": browserOptions },
  };
  const { sessionId } = await vi
    .waitFor(() => ask("POST", "", { capabilities }), 60_000)
    .catch(async (error) => {
      await stop();
      throw error;
    });

  const evaluate = <Values extends unknown[], Result>(
    act: (...values: Values) => Result,
    ...args: Values
  ): Promise<Awaited<Result>> =>
    ask("POST", `/${sessionId}/execute/sync`, { script: `return (${act})(...arguments)`, args });
  const press = (first: Place, ...others: Place[]) => {
    const move = ([x, y]: Place) => ({ type: "pointerMove", x, y });
    const [down, up] = ["pointerDown", "pointerUp"].map((type) => ({ type, button: 0 }));
    const actions = [move(first), down, ...others.map(move), up];
    return ask("POST", `/${sessionId}/actions`, { actions: [{ type: "pointer", id: "mouse", actions }] });
  };
  return {
    stop,
    /** `address` is what stands behind the app's own. */
    open: (address: string): Promise<void> =>
      ask("POST", `/${sessionId}/url`, { url: `${pages.address}${address}` }),
    reload: (): Promise<void> => ask("POST", `/${sessionId}/refresh`, {}),
    evaluate,
    /** Moves on to the other places while the button is down. */
    press,
    /** Once the button is there, and still. */
    async tap(button: string): Promise<void> {
      let place: Place | null = null;
      await vi.waitFor(async () => {
        const before = place;
        place = await evaluate(placeOf, button);
        if (!place || String(place) !== String(before)) throw new Error(`"${button}" can't be pressed`);
      });
      if (place) await press(place);
    },
    /** Waits until something shows that the selector finds. */
    async sees(selector: string): Promise<void> {
      await vi.waitFor(async () => {
        if (!(await evaluate(isShown, selector))) throw new Error(`Nothing shows that is ${selector}`);
      });
    },
    async colorAt(place: Place): Promise<string> {
      return evaluate(readColor, await ask("GET", `/${sessionId}/screenshot`), place);
    },
  };
}
