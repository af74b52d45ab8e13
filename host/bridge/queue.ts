/**
 * The one way into the layer. Everything that the host tells it waits here in one line: replies, signals, returned posts,
 * timers, pointers. One call runs at a time, each as a task of its own, so that the layer's promise handlers run between
 * them, and none starts from inside a call of the layer into the host.
 */

type Call = () => unknown;

interface Waiting {
  name: string;
  call: Call;
  /** The layout is brought up to date first. */
  laidOut: boolean;
  /** Runs in one task with others like it that follow. */
  isSmall?: boolean;
}

/** What lays the views out. It runs between calls: when nothing waits, before those that ask for it, and once a frame. */
export interface LayoutPass {
  readonly needed: boolean;
  run(): void;
}

let waiting: Waiting[] = [];
let next = 0;
let running = false;
let posted = false;
let afterTask: Call[] = [];
let frameRequested = false;
let timers = 0;
let layout: LayoutPass = { needed: false, run() {} };

// A posted message is a task without the delay that timers have.
const channel = new MessageChannel();
channel.port1.onmessage = step;
// Firefox drops what is posted while people leave the page, also when they come back to it by the browser's history.
globalThis.addEventListener?.("pageshow", ({ persisted }) => {
  if (persisted) step();
});

export const queue = {
  /** Calls later, after everything that waits. The name is for the log. */
  add(name: string, call: Call): void {
    waiting.push({ name, call, laidOut: false });
    post();
  },

  /** As `add`, for answers that come by the thousand: those that wait next to one another share a task. */
  addSmall(name: string, call: Call): void {
    waiting.push({ name, call, laidOut: false, isSmall: true });
    post();
  },

  /** As `add`, with all views laid out and reported before. */
  addAfterLayout(name: string, call: Call): void {
    waiting.push({ name, call, laidOut: true });
    post();
  },

  /** As `addAfterLayout`, once the time in milliseconds has passed. */
  addDelayed(name: string, call: Call, delay: number): void {
    if (delay <= 0) {
      queue.addAfterLayout(name, call);
      return;
    }
    timers += 1;
    setTimeout(() => {
      timers -= 1;
      queue.addAfterLayout(name, call);
    }, delay);
  },

  /** Calls when the browser's current task has ended, with its promises: before anything else enters the layer. */
  afterTask(call: Call): void {
    afterTask.push(call);
    post();
  },

  /**
   * For events that only the user causes: calls at once when nothing waits, so that what the layer does is in the very
   * next frame. Events that a call of the layer may cause itself (focus, change) must use `add`.
   */
  enter(name: string, call: Call): void {
    if (!running) endTask();
    if (running || next < waiting.length) {
      queue.addAfterLayout(name, call);
      return;
    }
    if (layout.needed) layOut();
    run(name, call);
  },

  setLayout(pass: LayoutPass): void {
    layout = pass;
  },

  /** A rule changed: the pass runs after the current work, and before the next frame at the latest. */
  layoutNeeded(): void {
    post();
    if (frameRequested) return;
    frameRequested = true;
    requestAnimationFrame(() => {
      frameRequested = false;
      if (layout.needed && !running) layOut();
    });
  },

  /** Whether a call waits or a layout is due. Timers that still run don't count. */
  get busy(): boolean {
    return running || afterTask.length > 0 || next < waiting.length || layout.needed;
  },

  get pendingTimers(): number {
    return timers;
  },
};

function post(): void {
  if (posted) return;
  posted = true;
  channel.port2.postMessage(null);
}

function endTask(): void {
  const calls = afterTask;
  afterTask = [];
  for (const call of calls) call();
}

function step(): void {
  posted = false;
  endTask();
  const first = waiting[next];
  if (layout.needed && (!first || first.laidOut)) {
    layOut();
  } else if (first) {
    runFirst();
    if (first.isSmall) while (waiting[next]?.isSmall) runFirst();
  }
  if (next < waiting.length || layout.needed) post();
}

function runFirst(): void {
  const { name, call } = waiting[next];
  next += 1;
  if (next === waiting.length) {
    waiting = [];
    next = 0;
  }
  run(name, call);
}

function layOut(): void {
  run("layout", () => layout.run());
}

function run(name: string, call: Call): void {
  running = true;
  attempt(name, call);
  running = false;
}

/** What fails is logged and ends there. */
export function attempt(name: string, call: Call): void {
  try {
    call();
  } catch (error) {
    logFailure(name, error);
  }
}

/**
 * What a call threw, without what it was about: only the engine's own errors keep their message, since other texts may
 * hold data of the user's.
 */
export function logFailure(name: string, error: unknown): void {
  if (!(error instanceof Error)) {
    console.error(`${name} failed`);
    return;
  }
  const own = error instanceof TypeError || error instanceof ReferenceError || error instanceof RangeError;
  const stack = error.stack ?? "";
  const frames = stack.slice(Math.max(stack.indexOf("\n    at "), 0));
  console.error(`${name} failed: ${error.name}${own ? `: ${error.message}` : ""}${frames}`);
}
