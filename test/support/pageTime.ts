/**
 * The time of a page under test. It stands still unless the test lets it pass, and no timer runs before the page has done all that
 * came earlier. A busy machine is slow then, and people see what they see on any other.
 */

export interface PageTime {
  /** Lets so many milliseconds pass, and all happen that has to happen in them. */
  pass(time: number): Promise<void>;
}

/** Runs in the page before all other scripts, without anything of this module. */
export function holdTime(): void {
  // Web content in a frame has the usual time.
  if (window !== window.top) return;
  const { Date: RealDate, setTimeout: wait } = window;
  const start = RealDate.now();
  let now = 0;

  interface Timer {
    due: number;
    call(): unknown;
    interval?: number;
  }
  const timers = new Map<number, Timer>();
  let lastId = 0;
  const plan = (call: () => unknown, delay: unknown, isRepeated = false) => {
    const time = Math.max(Number(delay) || 0, 1);
    lastId += 1;
    timers.set(lastId, { due: now + time, call, ...(isRepeated && { interval: time }) });
    return lastId;
  };
  const drop = (id?: number) => void timers.delete(id ?? 0);
  type Call = (...values: unknown[]) => unknown;
  Object.assign(window, {
    setTimeout: (call: Call, delay?: number, ...values: unknown[]) => plan(() => call(...values), delay),
    setInterval: (call: Call, delay?: number, ...values: unknown[]) =>
      plan(() => call(...values), delay, true),
    clearTimeout: drop,
    clearInterval: drop,
    // Ten pictures a second will do: without a graphics card they take most of the machine's time.
    requestAnimationFrame: (call: Call) => plan(() => call(now), 100 - (now % 100)),
    cancelAnimationFrame: drop,
    // The models' pictures, which cost more still, are drawn when a page is idle: here it never is.
    requestIdleCallback: () => 0,
    cancelIdleCallback: () => {},
    Date: new Proxy(RealDate, {
      construct: (target, values, newTarget) =>
        Reflect.construct(target, values.length > 0 ? values : [start + now], newTarget),
      get: (target, key) => (key === "now" ? () => start + now : Reflect.get(target, key)),
    }),
  });
  performance.now = () => now;

  /** Answers of the browser's storage that are on their way. */
  let awaited = 0;
  const follow = <Target extends EventTarget>(target: Target, ends: string[]): Target => {
    const life = new AbortController();
    const end = () => {
      awaited -= 1;
      life.abort();
    };
    awaited += 1;
    for (const name of ends) target.addEventListener(name, end, { signal: life.signal });
    return target;
  };
  const { open } = IDBFactory.prototype;
  IDBFactory.prototype.open = function (...values) {
    return follow(open.apply(this, values), ["success", "error"]);
  };
  const { transaction } = IDBDatabase.prototype;
  IDBDatabase.prototype.transaction = function (...values) {
    return follow(transaction.apply(this, values), ["complete", "abort"]);
  };

  const channel = new MessageChannel();
  const nextTask = () =>
    new Promise<unknown>((resolve) => {
      channel.port1.onmessage = resolve;
      channel.port2.postMessage(null);
    });
  /** The layer has heard everything, and all views are in place. */
  const rest = async () => {
    for (let quiet = 0; quiet < 2; ) {
      await nextTask();
      if (awaited > 0) await new Promise((resolve) => wait(resolve, 1));
      quiet = awaited > 0 || (window as any).queue?.busy ? 0 : quiet + 1;
    }
  };
  const takeNext = (end: number): Timer | undefined => {
    let next: [number, Timer] | undefined;
    for (const entry of timers) if (!next || entry[1].due < next[1].due) next = entry;
    if (!next || next[1].due > end) return undefined;
    const [id, timer] = next;
    now = Math.max(now, timer.due);
    if (timer.interval) timer.due = now + timer.interval;
    else timers.delete(id);
    return timer;
  };
  const pageTime: PageTime = {
    async pass(time) {
      const end = now + time;
      await rest();
      for (let timer = takeNext(end); timer; timer = takeNext(end)) {
        try {
          timer.call();
        } catch (error) {
          reportError(error);
        }
        await rest();
      }
      now = end;
    },
  };
  Object.assign(window, { pageTime });
}
