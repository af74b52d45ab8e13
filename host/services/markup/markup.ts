/** Elements of redlines: what the layer's panes show of the selected one and change of it, undo, and texts that people type. */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { findString, hostText } from "../../bridge/strings.ts";
import { type ElementInfo, type MarkupElement, packColor } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import type { TextEntry } from "../../markup/Markup.ts";
import { session } from "../../model/session.ts";
import { type Handler, type Service, ServiceError } from "../service.ts";
import { drawsFavorite } from "./markupControl.ts";
import { attachmentRecords, changeAttachments, redlineRecord } from "./redlineRecords.ts";

// What the element's pane shows.

/** Whose pane the layer has. Favourites have one shown that isn't selected. */
let shownId: string | null = null;
/** What that pane shows. */
let shownInfo: MarkupElement["info"] | null = null;
/** The pane shows its own edits already. */
let isPaneEdit = false;

function describe({ id, type, info }: MarkupElement) {
  const redline = markup.redlineOf(id);
  return {
    ...info,
    elId: id,
    type,
    customLineStyles: redline?.customLineStyles ?? [],
    imageFilePaths: attachmentRecords(info.imageFilePaths),
  };
}

/** Each time the layer makes a new pane: never while somebody is typing in it. */
function show(element: MarkupElement): void {
  shownId = element.id;
  shownInfo = element.info;
  const redline = markup.redlineOf(element.id);
  if (markup.isInEditor) sendSignal("MVC.Command.ShowRedlineElementInfo", describe(element));
  else {
    sendSignal("MVC.Command.ShowUneditableRedlineElementInfo", {
      ...(redline && redlineRecord(redline)),
      ...describe(element),
    });
  }
}

function hide(): void {
  if (shownId === null) return;
  shownId = null;
  sendSignal("MVC.Command.HideRedlineElementInfo");
}

let selectedId: string | null = null;

function tellSelection(): void {
  const { selected } = markup;
  const isOther = (selected?.id ?? null) !== selectedId;
  selectedId = selected?.id ?? null;
  // The model's own selection has been told already.
  if (isOther && !session.selected)
    sendSignal("Orvendel.Message.SelectionChanged", { isSelected: selected !== null });
  if (!selected) hide();
  else if (isOther || selected.info !== shownInfo) show(selected);
}

/** An undo, a handle or a new photo may have changed what the pane shows. */
function followElement(): void {
  if (shownId === null) return;
  const element = markup.element(shownId);
  if (!element) hide();
  else if (isPaneEdit) shownInfo = element.info;
  else if (element.info !== shownInfo) show(element);
}

function editFromPane(id: string, info: Partial<ElementInfo>): void {
  isPaneEdit = true;
  try {
    markup.change(id, info);
  } finally {
    isPaneEdit = false;
  }
}

// Texts.

/** Where the layer writes what people type. */
const typedKey = "Orvendel.UiState.MarkupText";

let entry: TextEntry | null = null;

function askText(next: TextEntry | null): void {
  const value = next?.text ?? "";
  // The answer to the last question still stands there. It is none to this one.
  entry = null;
  appState.set(typedKey, value);
  entry = next;
  const placeholder = findString("Orvendel", "Label_Text");
  const question = { open: next !== null, placeholder, key: typedKey, value };
  sendSignal("Ostrel.Message.PromptForString", question);
}

const endText =
  (end: (entry: TextEntry) => void): Handler =>
  ({ key }) => {
    if (key !== typedKey || !entry) return;
    const ended = entry;
    entry = null;
    end(ended);
  };

/** What was typed or drawn by then counts. */
function endWork(): void {
  if (entry) {
    entry.accept(String(appState.get(typedKey) ?? entry.text));
    askText(null);
  }
  markup.endTool();
}

export function closeEditor(): void {
  endWork();
  sendSignal("Orvendel.Message.CloseMarkupControl");
  markup.close();
}

export function startMarkup(): void {
  // People reload the page, or close it. Tests have none.
  globalThis.addEventListener?.("pagehide", endWork);
  globalThis.addEventListener?.("visibilitychange", () => {
    if (document.hidden) markup.keepDraft();
    else markup.forgetDraft();
  });
  markup.onChange((event) => {
    if (event.about === "selection") tellSelection();
    if (event.about === "text") askText(event.entry);
    if (event.about === "drawn" && drawsFavorite()) show(event.element);
    // Of what was drawn last: nobody sees any more whose pane it is.
    if (event.about === "tool" && !markup.tool && !markup.selected) hide();
    if (event.about === "elements") followElement();
  });
  appState.onChange((key, value) => {
    if (key === typedKey) entry?.type(String(value ?? ""));
  });
}

// Edits.

interface ColorRecord {
  r: number;
  g: number;
  b: number;
}
const packed = ({ r, g, b }: ColorRecord) => packColor(r, g, b);

/** The keys that a message brings, as the element has them. */
const changes: Record<string, (data: any) => Partial<ElementInfo>> = {
  MarkupElementLabel: ({ label }) => ({ label: String(label) }),
  MarkupElementDescription: ({ description }) => ({ description: String(description) }),
  MarkupElementColor: ({ color }) => ({ color: packed(color) }),
  MarkupElementDuctWidth: ({ ductWidth }) => ({ ductWidth }),
  MarkupElementLabelScale: ({ scale }) => ({ labelScale: scale }),
  MarkupSymbol: ({ symbolName, red, green, blue, sizeMultiplier }) => ({
    symbolName,
    color: packColor(red, green, blue),
    sizeMultiplier,
  }),
  TextColor: ({ color }) => ({ textColor: packed(color) }),
  TextBoxColor: ({ color }) => ({ color: packed(color) }),
  TextSize: ({ size }) => ({ textSize: size }),
  TextLeaderSize: ({ size }) => ({ leaderSize: size }),
  TextAlignment: ({ alignment }) => ({ alignment }),
};
// Shapes and texts have messages of their own for the same.
for (const kind of ["MarkupElement", "Text"]) {
  Object.assign(changes, {
    [`${kind}LineStyle`]: ({ lineStyle, lineStyleName }: any) => ({ lineStyle, lineStyleName }),
    [`${kind}Weight`]: ({ weight }: any) => ({ weight }),
    [`${kind}Transparency`]: ({ transparency }: any) => ({ transparency }),
    // 0 stands for a weight that isn't in the pane's list.
    [`${kind}Fill`]: ({ fill, weight, transparency }: any) => ({
      filled: fill ? 1 : 0,
      transparency,
      ...(weight && { weight }),
    }),
  });
}

/** Elements have texts as ids. One that is gone changes nothing. */
const onElement =
  (act: (element: MarkupElement, data: any) => void): Handler =>
  ({ id, elId = id, ...data }) => {
    const element = markup.element(String(elId));
    if (element) act(element, data);
  };

const onAttachment = (action: "add" | "edit" | "delete"): Handler =>
  onElement(({ id, info }, data) => {
    const imageFilePaths = changeAttachments(info.imageFilePaths, action, data);
    if (!imageFilePaths) throw new ServiceError({ Message: hostText("noSuchMedium") });
    markup.change(id, { imageFilePaths });
  });

export const markupService: Service = {
  ...Object.fromEntries(
    Object.entries(changes).map(([name, read]) => [
      `Orvendel.Message.Edit${name}`,
      onElement(({ id }, data) => editFromPane(id, read(data))),
    ]),
  ),
  "Orvendel.Message.DeleteMarkupElement": onElement(({ id }) => markup.delete(id)),
  "Orvendel.Message.AddMarkupElementAttachment": onAttachment("add"),
  "Orvendel.Message.EditMarkupElementAttachment": onAttachment("edit"),
  "Orvendel.Message.DeleteMarkupElementAttachment": onAttachment("delete"),
  "Orvendel.Message.UpdateMarkupElementDrawer": onElement(show),

  "Orvendel.Message.MarkupUndo": () => markup.undo(),
  "Orvendel.Message.MarkupRedo": () => markup.redo(),
  "Orvendel.Message.ClearSelection": () => {
    session.select(null);
    markup.select(null);
    hide();
  },
  "Orvendel.Message.CloseMarkupControl": closeEditor,

  "Ostrel.Message.PromptForStringDone": endText((ended) =>
    ended.accept(String(appState.get(typedKey) ?? "")),
  ),
  /** The state is empty by then: what was typed is taken back. */
  "Ostrel.Message.PromptForStringCancel": endText((ended) => ended.cancel()),
};
