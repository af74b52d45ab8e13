/** The host's side of a frontstage's tool bars: which task, groups and tools are active, and what starting one does. */
import { runningToolKey } from "../bridge/stateKeys.ts";
import type { Store } from "../services/service.ts";
import type { Scope } from "./expressions.ts";
import { differ, evaluate, type ItemState } from "./items.ts";
import type { LayerObject, Request, Send } from "./LayerObject.ts";
import type { Item, ToolsLayout } from "./layout.ts";

const defaultTool = "Orvendel.Tool.Default";

interface ToolState extends ItemState {
  isActive: boolean;
  options: Record<string, unknown>;
}

/** What the layer has to ask for again. */
const lookOf = ({ record, isVisible, isEnabled }: ToolState) => ({ record, isVisible, isEnabled });

export interface ToolContext {
  scope: Scope;
  state: Store;
  send: Send;
}

export class TaskManager {
  readonly #layout: ToolsLayout;
  readonly #context: ToolContext;
  readonly #object: LayerObject;
  readonly #options: Record<string, Record<string, unknown>>;
  /** Their panels show. */
  readonly #openGroups = new Set<string>();
  #taskId: string;
  /** As the layer heard of the items last. */
  #told: Map<string, ToolState>;

  constructor(layout: ToolsLayout, context: ToolContext, object: LayerObject) {
    this.#layout = layout;
    this.#context = context;
    this.#object = object;
    this.#options = Object.fromEntries(
      [...layout.items.values()].map(({ id, options }) => [id, { ...options }]),
    );
    this.#taskId = layout.defaultTaskId;
    this.#told = this.#evaluateItems();
  }

  /** What the layer's control is made with: all items as they are. */
  get options() {
    const items = [...this.#told].map(([id, { record, ...state }]) => [id, { ...record, ...state }]);
    return { activeTaskId: this.#taskId, items: Object.fromEntries(items) };
  }

  /** The bars stay empty until the control hears which task has started. */
  begin(): void {
    this.#object.notify("itemStarted", this.#taskId);
    this.refresh();
  }

  /** Bars without tools, such as the walk's, leave what runs alone. */
  get lacksRunningTool(): boolean {
    const running = this.#context.state.get(runningToolKey);
    const tools = [...this.#layout.items.values()].filter(({ type }) => type === "Tool");
    return running !== undefined && tools.length > 0 && !tools.some(({ id }) => id === running);
  }

  /** For the host itself. The layer hears of it with the next refresh. */
  startTask(id: string): void {
    if (this.#layout.taskIds.includes(id)) this.#taskId = id;
  }

  /** For the host itself, as well. */
  setOption(itemId: string, optionId: string, value: unknown): void {
    if (Object.hasOwn(this.#options, itemId)) this.#options[itemId][optionId] = value;
  }

  answer(request: Request): object | undefined {
    const item = this.#layout.items.get(request.itemId);
    switch (request.requestId) {
      case "getItem":
        return { item: item && this.#evaluate(item.id).record };
      case "getTaskIds":
        return { taskIds: this.#layout.taskIds };
      case "getActiveTaskId":
        return { taskId: this.#taskId };
      case "handleItemRequest":
        return item ? this.#answerItem(item, request) : {};
    }
  }

  #answerItem(item: Item, { itemRequestId, path, optionId, value }: Request): object | undefined {
    switch (itemRequestId) {
      case "isActive":
      case "isEnabled":
      case "isVisible":
        return { [itemRequestId]: this.#evaluate(item.id)[itemRequestId as "isActive"] };
      case "getOption":
        return { optionValue: this.#evaluate(item.id).options[optionId] };
      case "getFirstItemId":
        return { firstItemId: this.#findFirst(item.id) };
      case "setOption":
        this.#options[item.id][optionId] = value;
        break;
      case "start":
        this.#start(item, path ?? []);
        break;
      case "end":
        this.#end(item);
    }
    this.refresh();
  }

  /** The path leads from the task through open groups to the item. */
  #start({ id, type, messageData }: Item, path: string[]): void {
    for (const group of this.#openGroups) {
      // Only one panel shows, with those it was opened from. A list is done once something has been chosen.
      const isList = this.#told.get(group)?.record.displayStyle === "list";
      if (!path.includes(group) || (isList && type !== "Group")) this.#openGroups.delete(group);
    }
    if (type === "Task") this.#taskId = id;
    else if (type === "Group") this.#openGroups.add(id);
    else if (type === "Tool") this.#context.state.set(runningToolKey, id);
    else if (type === "Message") this.#context.send(id, messageData);
  }

  #end({ id, type, messageData }: Item): void {
    if (type === "Group") this.#openGroups.delete(id);
    else if (!this.#isActive(id)) return;
    else if (type === "Tool") this.#context.state.set(runningToolKey, undefined);
    // Whoever acts on the message turns off what it turned on.
    else if (type === "Message") this.#context.send(id, messageData);
  }

  /** Tells the layer what has changed since it last heard of the items. */
  refresh(): void {
    for (const id of this.#openGroups) {
      // The layer closes the panel of a group that loses its highlight.
      if (this.#told.get(id)?.options.highlight && !this.#isHighlighted(id)) this.#openGroups.delete(id);
    }
    const before = this.#told;
    this.#told = this.#evaluateItems();
    const items = [...this.#told].map(([id, now]) => ({ id, now, last: before.get(id) as ToolState }));

    // First what ends: a panel that opens over another one offers the way back to it.
    const turned = items.filter(({ now, last }) => now.isActive !== last.isActive);
    for (const { id, now } of turned) if (!now.isActive) this.#object.notify("itemEnded", id);

    const changed = items.filter(({ now, last }) => differ(lookOf(now), lookOf(last)));
    if (changed.length > 0) {
      // All in one, so that the bars are built again once, and for the task that is active.
      this.#object.notify("suspended", true);
      for (const { id } of changed) this.#object.notify("itemChanged", id);
      this.#object.notify("suspended", false);
    }
    for (const { id: itemId, now, last } of items) {
      for (const [optionId, optionValue] of Object.entries(now.options)) {
        if (!differ(optionValue, last.options[optionId])) continue;
        this.#object.notify("itemOptionChanged", JSON.stringify({ itemId, optionId, optionValue }));
      }
    }
    for (const { id, now } of turned) if (now.isActive) this.#object.notify("itemStarted", id);
  }

  #evaluateItems(): Map<string, ToolState> {
    return new Map([...this.#layout.items.keys()].map((id) => [id, this.#evaluate(id)]));
  }

  #evaluate(id: string): ToolState {
    const item = this.#itemOf(id);
    const options = { ...this.#options[id] };
    if (item.type === "Group") options.highlight = this.#isHighlighted(id);
    return { ...evaluate(item, this.#context.scope, options), isActive: this.#isActive(id), options };
  }

  /** The layout's reader has seen to it that every id has its item. */
  #itemOf = (id: string) => this.#layout.items.get(id) as Item;

  #isActive(id: string): boolean {
    const { type, isActive } = this.#itemOf(id);
    const { scope } = this.#context;
    if (isActive) return Boolean(isActive(scope, this.#options[id]));
    if (type === "Task") return id === this.#taskId;
    if (type === "Tool") return id === (scope.getState(runningToolKey) ?? defaultTool);
    return this.#openGroups.has(id);
  }

  /** Whether one of the group's tools is active. */
  #isHighlighted(groupId: string): boolean {
    return this.#itemOf(groupId).itemIds.some((id) =>
      this.#itemOf(id).type === "Group" ? this.#isHighlighted(id) : this.#isActive(id),
    );
  }

  /** What a tap on the group's button starts, or ends: the tool that is active, else the first to be seen. */
  #findFirst(groupId: string): string | undefined {
    const ids = this.#itemOf(groupId).itemIds.filter((id) => this.#evaluate(id).isVisible);
    return ids.find((id) => this.#isActive(id)) ?? ids[0];
  }
}
