/** Which frontstage is open, those it covers, and what the layer hears when that changes. */
import { runningToolKey } from "../bridge/stateKeys.ts";
import { findControl, type SetItemOption } from "./hostControls.ts";
import { type Answer, LayerObject, type Request } from "./LayerObject.ts";
import type { ControlLayout, FrontstageLayout } from "./layout.ts";
import { TaskManager, type ToolContext } from "./TaskManager.ts";

export interface FrontstagesContext extends ToolContext {
  /** Calls in line with what has been sent. */
  later(call: () => void): void;
  /** Who answers for an object of the layer's, by its unique id. */
  answers: Map<string, Answer>;
  closeBackstage(): void;
}

interface Control extends ControlLayout {
  object: LayerObject;
  taskManager?: TaskManager;
}

interface Frontstage extends FrontstageLayout {
  object: LayerObject;
  /** Those that the layer holds. None once it has let them go. */
  live: Control[];
}

interface Visit {
  frontstage: Frontstage;
  parameters: unknown;
}

/** How one frontstage takes the place of another. The layer only tells "push" from the others. */
type ReplaceMode = "push" | "replace" | "return";

export class Frontstages {
  readonly #context: FrontstagesContext;
  readonly #all = new Map<string, Frontstage>();
  /** The open one last, before it those to which closing leads back. */
  #stack: Visit[] = [];
  /** The one that was closed last without another in its place. */
  #last: Visit | undefined;
  readonly #commands: (() => void)[] = [];
  #isBusy = false;
  #controlCount = 0;

  constructor(layouts: Iterable<FrontstageLayout>, context: FrontstagesContext) {
    this.#context = context;
    for (const layout of layouts) {
      const object = new LayerObject(`frontstage/${layout.id}`, context.send);
      const frontstage = { ...layout, object, live: [] };
      this.#all.set(layout.id, frontstage);
      context.answers.set(object.uniqueId, (request) => this.#answer(frontstage, request));
    }
  }

  get #open(): Frontstage | undefined {
    return this.#stack.at(-1)?.frontstage;
  }

  isModal(id: string): boolean {
    return this.#find(id).isModal ?? false;
  }
  #find(id: string): Frontstage {
    const frontstage = this.#all.get(id);
    if (!frontstage) throw new RangeError(`There is no frontstage ${id}`);
    return frontstage;
  }

  /** Opens it, unless it is open already when its turn comes. */
  open(id: string, parameters?: unknown, closeBackstage = false): void {
    const frontstage = this.#find(id);
    this.#enqueue(() => {
      if (frontstage !== this.#open) this.#visit({ frontstage, parameters });
      if (closeBackstage) this.#context.closeBackstage();
    });
  }

  /** The open frontstage's tools follow the application state. Those of a kept one catch up when it opens again. */
  refresh(): void {
    for (const { taskManager } of this.#open?.live ?? []) taskManager?.refresh();
  }

  /** Wherever the tool bars have the task. */
  startTask(id: string): void {
    for (const { live } of this.#all.values()) {
      for (const { taskManager } of live) taskManager?.startTask(id);
    }
    this.refresh();
  }

  #setItemOption =
    (frontstageId: string): SetItemOption =>
    (itemId, optionId, value) => {
      for (const { taskManager } of this.#find(frontstageId).live)
        taskManager?.setOption(itemId, optionId, value);
      this.refresh();
    };

  #answer(frontstage: Frontstage, { requestId, params, closeBackstage }: Request): undefined {
    const whileOpen = (command: () => void) =>
      this.#enqueue(() => {
        if (frontstage === this.#open) command();
      });
    switch (requestId) {
      case "open":
        this.open(frontstage.id, params, closeBackstage);
        break;
      case "close":
        whileOpen(() => {
          this.#last = this.#stack.at(-1);
          this.#change(this.#stack.slice(0, -1), "return");
        });
        break;
      case "ExitTool":
        whileOpen(() => this.#context.state.set(runningToolKey, undefined));
        break;
      case "minimize":
        whileOpen(() => frontstage.object.notify("minimized"));
        break;
      case "restore":
        whileOpen(() => frontstage.object.notify("restored"));
    }
  }

  /** One command at a time: the next one waits until the layer has built the screen of the last. */
  #enqueue(command: () => void): void {
    this.#commands.push(command);
    if (!this.#isBusy) this.#next();
  }

  #next(): void {
    const command = this.#commands.shift() ?? this.#comeBack;
    this.#isBusy = command !== undefined;
    if (!command) return;
    command();
    // The layer builds a screen once it hears that its container is there. It asks for the container while it hears the
    // command's messages, so when those have all been heard, that report is in line, and what comes after it is time.
    this.#context.later(() => this.#context.later(() => this.#next()));
  }

  /** When the only frontstage was closed and nobody has opened one since, it opens again: some screen must show. */
  get #comeBack(): (() => void) | undefined {
    const last = this.#last;
    return last && !this.#open ? () => this.#visit(last) : undefined;
  }

  /** A modal frontstage covers the open one; any other takes the place of all. */
  #visit(visit: Visit): void {
    const { isModal } = visit.frontstage;
    const covered = this.#stack.findIndex(({ frontstage }) => frontstage === visit.frontstage);
    if (!isModal) this.#change([visit], "replace");
    else if (covered < 0) this.#change([...this.#stack, visit], "push");
    else this.#change([...this.#stack.slice(0, covered), visit], "return");
  }

  #change(stack: Visit[], mode: ReplaceMode): void {
    const last = this.#open;
    const next = stack.at(-1);
    const dropped = this.#stack
      .slice(0, -1)
      .map(({ frontstage }) => frontstage)
      .filter((frontstage) => !stack.some((visit) => visit.frontstage === frontstage));
    this.#stack = stack;
    if (next) {
      const { id, isModal, keepAlive, object } = next.frontstage;
      object.initialize("Frontstage", { id, isModal, keepAlive });
    }
    if (last) this.#leave(last, next?.frontstage, mode);
    // Nothing leads back to these any more, so the layer need not keep them.
    for (const frontstage of dropped) {
      const isKept = frontstage.keepAlive === "modal" && frontstage.live.length > 0;
      if (isKept) this.#leave(frontstage, undefined, "replace");
    }
    if (next) this.#enter(next);
  }

  #leave(
    { object, keepAlive, live }: Frontstage,
    next: Frontstage | undefined,
    replaceMode: ReplaceMode,
  ): void {
    const replacedByFrontstage = next && { id: next.id, controls: next.controls.map(({ id }) => id) };
    object.notify("closed", next ? { replacedByFrontstage, replaceMode } : {});

    // The layer decides by the same rule.
    const isCovered = next?.isModal && replaceMode === "push";
    if (keepAlive === "always" || (keepAlive === "modal" && isCovered)) return;
    for (const { object } of live.splice(0)) this.#context.answers.delete(object.uniqueId);
  }

  #enter({ frontstage, parameters }: Visit): void {
    const { id, object, controls, live } = frontstage;
    object.notify("opening", parameters);
    if (live.length === 0) live.push(...controls.map((layout) => this.#create(id, layout)));
    for (const { id, object, classId, options, taskManager } of live) {
      object.open(classId, id, taskManager?.options ?? options);
      taskManager?.begin();
    }
    object.notify("opened");
    // A tool that the other screen's bars had would go on with no button to end it.
    if (live.some(({ taskManager }) => taskManager?.lacksRunningTool)) {
      this.#context.state.set(runningToolKey, undefined);
    }
  }

  #create(frontstageId: string, layout: ControlLayout): Control {
    this.#controlCount += 1;
    const object = new LayerObject(`${frontstageId}/${layout.id}/${this.#controlCount}`, this.#context.send);
    const control = findControl(layout.classId);
    if (control) {
      this.#context.answers.set(object.uniqueId, (request) => {
        control.answer(request, this.#setItemOption(frontstageId));
        return undefined;
      });
      return { ...layout, object, options: { ...layout.options, ...control.options() } };
    }
    if (!layout.tools) return { ...layout, object };
    const taskManager = new TaskManager(layout.tools, this.#context, object);
    this.#context.answers.set(object.uniqueId, (request) => taskManager.answer(request));
    return { ...layout, object, taskManager };
  }
}
