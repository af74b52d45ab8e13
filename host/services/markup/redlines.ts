/** Redlines as the layer asks for them: making, opening, naming and deleting them, their dates and their photos. */
import { sendSignal } from "../../bridge/layer.ts";
import { onPost } from "../../bridge/messages.ts";
import { hostText } from "../../bridge/strings.ts";
import type { Redline } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import { attachmentsOf } from "../../markup/markupFile.ts";
import { currentView, zoomToRedline } from "../../markup/showing.ts";
import { userMedia } from "../../native/media/userMedia.ts";
import { favorites } from "../../sample/markup/favorites.ts";
import { lineStyles } from "../../sample/markup/palette.ts";
import { uncoverPicture } from "../drawer.ts";
import { type Handler, type Service, ServiceError } from "../service.ts";
import { editorOrigin } from "./markupControl.ts";
import { changeAttachments, followRedlines, redlineRecord, tellRedlines } from "./redlineRecords.ts";
import { freeTitle, isTaken } from "./titles.ts";

/** The one that is being edited, or was last. Photos that were taken for it may come when its editor is covered. */
let editedId: string | null = null;
/** Whose titles people have typed since they were looked at last. */
const typedTitles = new Set<string>();

const edited = (): Redline | undefined => markup.open ?? markup.redline(editedId ?? "");

function findRedline(isMeant: (redline: Redline) => boolean): Redline {
  const redline = markup.redlines.find(isMeant);
  if (!redline) throw new ServiceError({ Message: hostText("noSuchRedline"), NotFound: true });
  return redline;
}
const byName = (name: unknown) => findRedline((redline) => redline.name === name);
/** Old lists may have numbers in place of texts. */
const byId = (id: unknown) => findRedline((redline) => redline.id === String(id));

// Titles.

/** Puts an own title in place of one that is empty or taken, and has the user asked for a better one. */
function judgeTitle(id: string): void {
  const redline = markup.redline(id);
  if (!redline) return;
  const title = redline.title.trim();
  const isValidTitle = title !== "";
  if (isValidTitle && !isTaken(title, id)) return;
  const autoTitle = isValidTitle ? freeTitle(title, 0, id) : freeTitle(hostText("redline"), 1, id);
  markup.update(id, { title: autoTitle });
  sendSignal("Orvendel.Message.InvalidRedlineTitle", {
    id,
    isValidTitle,
    autoTitle,
    userTitle: redline.title,
  });
}

export function judgeTitles(): void {
  const ids = [...typedTitles];
  typedTitles.clear();
  for (const id of ids) judgeTitle(id);
}

// The editor.

function edit({ id }: Redline): void {
  editedId = id;
  markup.edit(id);
}

/** A new one is edited at once. */
function create(): Redline {
  if (!markup.file) throw new ServiceError({ Message: hostText("redlineNeedsModel") });
  const redline = markup.create(freeTitle(hostText("redline"), 1), currentView(), lineStyles);
  edit(redline);
  return redline;
}

/** In milliseconds. Whoever taps twice wants one. */
const doubleTap = 1000;
let createdAt = -doubleTap;

function createForEditor(): void {
  if (performance.now() - createdAt < doubleTap && !markup.isInEditor) return;
  showEditor(create());
  createdAt = performance.now();
}

/** The layer opens the editor for it. */
function showEditor(redline: Redline): void {
  sendSignal("Orvendel.Message.OpenRedlinePropertiesDrawer", { redlineProperties: redlineRecord(redline) });
}

/** Whoever comes back to the editor, or begins with it, can draw there. */
function fillEditor(): void {
  if (!markup.isInEditor || markup.open || !markup.file) return;
  if (editorOrigin === "modelViewer" || editorOrigin === "walk") {
    // The layer says which redline people have chosen there. Until then no photo goes to the one before.
    editedId = null;
    return;
  }
  const last = edited();
  if (last) edit(last);
  else showEditor(create());
}

function tellLineStyles(): void {
  if (!markup.open) return;
  const { customLineStyles } = markup.open;
  sendSignal("Orvendel.Message.CustomLineStylesChanged", { customLineStyles });
}

let isFollowing = false;

/** Other tabs may have changed redlines since people were here, or given them photos. */
async function followOtherTabs(): Promise<void> {
  if (document.hidden || isFollowing) return;
  isFollowing = true;
  try {
    await userMedia.follow().catch(() => {});
    await markup.follow();
    // Whoever has deleted the open redline there has deleted its photos, too.
    const { open } = markup;
    if (!open) return;
    const attachments = attachmentsOf({ redline: open, elements: markup.elementsOf(open.id) });
    await userMedia.keepOn(attachments.map(({ fileName }) => fileName)).catch(() => {});
  } finally {
    isFollowing = false;
  }
}

export function startRedlines(): void {
  // Two windows may be in sight at once.
  for (const event of ["visibilitychange", "focus"]) globalThis.addEventListener?.(event, followOtherTabs);
  followRedlines(() => {
    // The app may have ended while somebody typed one. Of two that are the same the newer one gives way.
    const dateOf = ({ creationDate = "" }: Redline) => creationDate;
    const newestFirst = markup.redlines.toSorted((a, b) => dateOf(b).localeCompare(dateOf(a)));
    for (const { id } of newestFirst) judgeTitle(id);
    // The model may come after the screen.
    fillEditor();
  });
  onPost("Orvendel.Message.FrontstageOpened", () => {
    fillEditor();
    // The first time there was no palette yet when the redline was opened.
    if (markup.isInEditor) tellLineStyles();
  });
  markup.onChange((event) => {
    if (event.about === "unused") {
      userMedia.delete(event.files).catch(() => console.warn("Photos that nobody needs can't be deleted"));
    }
    if (event.about === "unread" || event.about === "unsaved") {
      const message = hostText(event.about === "unread" ? "redlinesUnreadable" : "redlinesNotKept");
      sendSignal("Orvendel.Message.Alert", { title: hostText("redlines"), message });
    }
    if (event.about === "open") tellLineStyles();
  });
}

// Photos and films.

const onAttachments =
  (action: "add" | "edit" | "delete"): Handler =>
  (data) => {
    const redline = edited();
    const changed = redline && changeAttachments(redline.redlineImageFilePaths, action, data);
    if (!redline || !changed) throw new ServiceError({ Message: hostText("noSuchMedium") });
    markup.update(redline.id, { redlineImageFilePaths: changed });
    const record = redlineRecord({ ...redline, redlineImageFilePaths: changed });
    sendSignal("Orvendel.Message.UpdateRedlinePropertiesDrawer", record);
  };

const properties: Record<string, (redline: Redline, value: string) => void> = {
  User1(redline, title) {
    if (redline.statusData?.readOnlyTitle) return;
    markup.update(redline.id, { title });
    // Else a question would interrupt whoever types "Pump 2" beside "Pump".
    if (redline.id === markup.open?.id) typedTitles.add(redline.id);
    else judgeTitle(redline.id);
  },
  User2: ({ id }, submissionDate) => markup.update(id, { submissionDate }),
};

const connection = "MobileVyl.Message.MarkupConnection.";

export const redlineService: Service = {
  "Orvendel.Message.CreateMarkup": createForEditor,
  "Orvendel.Message.EditMarkup": ({ redlineModelName }) => edit(byName(redlineModelName)),
  "Orvendel.Message.ZoomToRedline": ({ redlineModelName }, context) => {
    if (zoomToRedline(byName(redlineModelName).id)) uncoverPicture(context);
    else sendSignal("MVC.Command.ShowPopupMessage", { message: hostText("redlineOutOfView") });
  },
  "Orvendel.Message.DeleteMarkup": ({ redlineModelName }) => markup.remove([byName(redlineModelName).id]),
  "Orvendel.Message.DeleteMultipleMarkups": ({ deletedRedlines = [] }) =>
    markup.remove(markup.redlines.filter(({ name }) => deletedRedlines.includes(name)).map(({ id }) => id)),
  "Orvendel.Message.EditMarkupProperty": ({ redlineModelId, property, value }) => {
    if (Object.hasOwn(properties, property)) properties[property](byId(redlineModelId), String(value ?? ""));
  },
  "Orvendel.Message.SaveMarkupChanges": judgeTitles,
  "Orvendel.Message.AddMarkupAttachment": onAttachments("add"),
  "Orvendel.Message.EditMarkupAttachment": onAttachments("edit"),
  "Orvendel.Message.DeleteMarkupAttachment": onAttachments("delete"),

  // For the panel over the model.
  [`${connection}RequestRedlineList`]: () => ({
    redlineList: markup.redlines.map(({ id, title, creationDate, submissionDate }) => ({
      RedlineModelId: id,
      Name: title,
      CreateDate: creationDate?.slice(0, 10),
      Status: submissionDate && "Shared",
    })),
  }),
  [`${connection}CreateRedline`]: createForEditor,
  [`${connection}OpenRedline`]: ({ redlineModelId }) => {
    const redline = byId(redlineModelId);
    edit(redline);
    showEditor(redline);
  },
  [`${connection}CloseRedline`]: () => markup.close(),
};

export const redlineQueries: Record<string, Handler> = {
  /** Asked by each new list of redlines, which is told of them right after the answer. */
  "Orvendel.Query.LoadRedlineFavorites": (_, { delay }) => {
    delay(0).then(tellRedlines);
    return { favoriteData: favorites };
  },
};
