/** Reads the layout files: which screens there are, what stands on them, and the items of the menu and the tool bars. */
import { usualBackground } from "../model/background.ts";
import { Entry, type LayoutFiles } from "./Entry.ts";
import type { Expression } from "./expressions.ts";

export interface Layout {
  menu: Menu;
  frontstages: Map<string, FrontstageLayout>;
}

export interface Menu {
  items: Item[];
  /** Each stands before the item of that index. */
  separators: number[];
}

export interface FrontstageLayout {
  id: string;
  isModal?: boolean;
  /** Whether the layer keeps it when it closes: always, or when a modal one covers it. */
  keepAlive?: "always" | "modal";
  controls: ControlLayout[];
}

export interface ControlLayout {
  id: string;
  classId: string;
  /** As they stand in the file. */
  options: Record<string, unknown>;
  /** What a control of class "TaskManager" shows. Read when it is first asked for. */
  readonly tools?: ToolsLayout;
}

export interface ToolsLayout {
  items: Map<string, Item>;
  taskIds: string[];
  defaultTaskId: string;
}

export interface Item {
  id: string;
  /** The name under which the layer knows its kind. */
  type: string;
  /** The layer's record of it, besides id and type: texts, pictures, members. */
  record: Record<string, Expression | undefined>;
  isVisible: Expression;
  isEnabled: Expression;
  /** When missing, an item is active while it runs. */
  isActive?: Expression;
  /** Comes with the message that the item sends. */
  messageData?: unknown;
  /** The members of a group or a task. */
  itemIds: string[];
  options: Record<string, unknown>;
}

/** The types of items, by the key that holds an item's id. */
const menuTypes = { tabId: "Tab" };
const toolTypes = {
  taskId: "Task",
  groupId: "Group",
  messageId: "Message",
  toolId: "Tool",
  ostrelUiCompass: "OstrelUiCompassItem",
};

/** The keys that are the item's options. */
const optionKeys = ["alwaysVisible", "tapFeatureTrackingID"];

const always: Expression = () => true;

export function readLayout(files: LayoutFiles): Layout {
  const root = Entry.ofFile(files, "UIConfig/ui.json");
  const stages = root.at("frontstages");
  const frontstages = new Map(stages.keys.map((id) => [id, readFrontstage(id, stages.at(id).content)]));
  return { menu: readMenu(root.at("backstage").content, frontstages), frontstages };
}

/** Throws a `LayoutError` when one is in what is read later, too. */
export function checkTools({ frontstages }: Layout): void {
  for (const { controls } of frontstages.values()) for (const control of controls) control.tools;
}

function readMenu(entry: Entry, frontstages: Layout["frontstages"]): Menu {
  const items = new Map<string, Item>();
  const separators: number[] = [];
  for (const element of entry.at("items").elements) {
    if (element.value === "separator") {
      separators.push(items.size);
      continue;
    }
    const frontstage = element.at("frontstageId");
    if (!frontstages.has(frontstage.text)) frontstage.fail(`there is no frontstage ${frontstage.text}`);
    add(items, readItem(element, menuTypes), element);
  }
  return { items: [...items.values()], separators };
}

function readFrontstage(id: string, entry: Entry): FrontstageLayout {
  const { isModal, keepAlive } = entry.members as Partial<FrontstageLayout>;
  const controls = new Map<string, ControlLayout>();
  for (const { content } of entry.at("controls").elements) add(controls, readControl(content), content);
  return { id, isModal, keepAlive, controls: [...controls.values()] };
}

function readControl(entry: Entry): ControlLayout {
  const classId = entry.at("classId").text;
  const id = (entry.members.id as string | undefined) ?? classId;
  const control = { id, classId, options: { ...ownOptions[classId], ...entry.members } };
  if (classId !== "TaskManager") return control;
  let tools: ToolsLayout | undefined;
  return {
    ...control,
    get tools() {
      tools ??= readTools(entry);
      return tools;
    },
  };
}

/** What controls need beside what the files say. */
const ownOptions: Record<string, object> = {
  SharedVylViewport: { backgroundColor: usualBackground },
};

function readTools(entry: Entry): ToolsLayout {
  const items = new Map<string, Item>();
  const entries = entry.at("items").elements.flatMap((element) => {
    const { content } = element;
    return content === element ? element : content.elements;
  });
  for (const element of entries) add(items, readItem(element, toolTypes), element);

  const check = (id: Entry) => (items.has(id.text) ? id.text : id.fail(`there is no item ${id.text}`));
  for (const element of entries) {
    for (const key of ["items", "commonItems"]) element.at(key).elements.forEach(check);
  }
  return {
    items,
    taskIds: entry.at("tasks").elements.map(check),
    defaultTaskId: check(entry.at("defaultTask")),
  };
}

function readItem(entry: Entry, types: Record<string, string>): Item {
  const members = entry.members as Record<string, any>;
  const kinds = Object.keys(types).filter((key) => key in members);
  if (kinds.length !== 1) entry.fail(`one of ${Object.keys(types).join(", ")} expected`);
  const id = entry.at(kinds[0]).text;
  const type = types[kinds[0]];

  const constant = (value: unknown): Expression | undefined =>
    value === undefined ? undefined : () => value;
  const localized = (key: string): Expression | undefined =>
    members[key] && ((scope) => scope.text(members.l10nNamespace, members[key]));
  const picture = (key: string) => entry.at(`${key}Expr`).expression ?? constant(members[key]);
  const label = entry.at("labelExpr").expression ?? localized("l10nLabelId");
  // Most tools show no text: without any, the end of the id says what they are.
  const nameOfTool = types === toolTypes ? (label ?? constant(id.split(".").at(-1))) : undefined;

  return {
    id,
    type,
    record: {
      label,
      tooltip: localized("l10nTooltipId") ?? nameOfTool,
      iconPath: picture("iconPath"),
      imagePath: picture("imagePath"),
      size: constant(members.size),
      frontstageId: constant(members.frontstageId),
      displayStyle: constant(members.displayStyle ?? (type === "Group" ? "list" : undefined)),
      _itemIds: constant(members.items),
      _commonItemIds: constant(members.commonItems),
    },
    isVisible: entry.at("isVisible").expression ?? always,
    isEnabled: entry.at("isEnabled").expression ?? always,
    isActive: entry.at("isActive").expression,
    messageData:
      members.messageData && entry.at("messageData").attempt(() => JSON.parse(members.messageData)),
    itemIds: members.items ?? [],
    options: Object.fromEntries(optionKeys.filter((key) => key in members).map((key) => [key, members[key]])),
  };
}

function add<T extends { id: string }>(all: Map<string, T>, one: T, entry: Entry): void {
  if (all.has(one.id)) entry.fail(`${one.id} is there twice`);
  all.set(one.id, one);
}
