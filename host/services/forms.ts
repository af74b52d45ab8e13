/** What forms ask of their host: how they look, their values, the options of their lists, pictures, photos and films. */
import { defineHostClass } from "../bridge/classes.ts";
import { faultOf, lateness } from "../bridge/faults.ts";
import { layer, sendSignal } from "../bridge/layer.ts";
import { queue } from "../bridge/queue.ts";
import { hostText } from "../bridge/strings.ts";
import type { Upload } from "../forms/description.ts";
import { type Change, FormError, type FormIds, type ValueRequest } from "../forms/Forms.ts";
import { forms } from "../forms/index.ts";
import { findOptions } from "../forms/optionQueries.ts";
import { placeOf } from "../native/media/photoPlace.ts";
import { userMedia } from "../native/media/userMedia.ts";
import { askForMedia } from "./markup/media.ts";
import { type Handler, ServiceError } from "./service.ts";

/** Answers from the form that is served. People may read why a request was refused. */
const onForm =
  (answer: (data: any) => unknown): Handler =>
  async (data) => {
    try {
      // Inside the try, so that a FormError from getting the form ready is turned into an answer
      // as well.
      await forms.whenReady();
      return await answer(data);
    } catch (error) {
      // Only the text of a FormError is meant for people; other errors go on unchanged.
      if (error instanceof FormError) throw new ServiceError({ Message: error.message });
      throw error;
    }
  };

function optionsOf(query: string) {
  const options = findOptions(forms.served.lists ?? {}, query);
  // Thrown as a FormError so that onForm passes its text on. An empty list is a valid result and
  // gets through.
  if (!options) throw new FormError(hostText("listUnreadable"));
  return options;
}

const uploadsOf = (elementId: string): readonly Upload[] => forms.served.uploads?.[elementId] ?? [];

export const formQueries: Record<string, Handler> = {
  /** The frontstage for forms may open though nobody has chosen one. */
  RequestFormDef: async () => (forms.isServing ? (await forms.whenReady()).definition : {}),
  RequestCollForm: onForm(({ FormId }) => forms.definition(String(FormId))),
  InitFormData: onForm(({ requests, ...ids }: { requests: ValueRequest[] } & FormIds) =>
    forms.read(requests, ids),
  ),
  DataChanged: onForm((change: Change) => forms.change(change)),
  InitSelectOptions: onForm(({ Query, ElementId }) => ({ ElementId, ListItems: optionsOf(String(Query)) })),
  InitSchemaSelectOptions: onForm(({ ClassName, PropertyName, ElementId }) => {
    const classes = Object.entries(forms.served.schema);
    // Names in the schema may have a prefix: "a:Pump" is compared as "Pump". Without a colon
    // indexOf gives -1, so the slice starts at 0 and keeps the whole name. An unknown class or
    // property ends as an empty list.
    const found = classes.find(([name]) => name.slice(name.indexOf(":") + 1) === ClassName)?.[1];
    return { ElementId, ListItems: found?.[PropertyName]?.options ?? [] };
  }),

  async LoadImage({ FileId, ElementId }, { delay, signal }) {
    const FilePath = (await forms.whenReady()).pictures?.[FileId];
    // The path travels in a signal, not in the reply. The delay lets this handler finish first.
    delay(0).then(() => signal("DisplayImage", { ElementId, FilePath }));
  },
  UploadedAttachments: onForm(({ ElementId, NumberOfImages }) => {
    const uploads = uploadsOf(ElementId);
    // The number in the request leaves out the uploads, so they are added: 2 images and 3 uploads
    // make 5.
    return {
      ElementId,
      NumberOfImages: Number(NumberOfImages) + uploads.length,
      ListItems: uploads.map(({ name, remoteId }) => ({ Name: name, $RemoteId: remoteId })),
    };
  }),
  async ImageLocation({ Files }) {
    const locate = async (file: { File: string }) => {
      const photo = userMedia.read(file.File);
      // A file without a photo or a place goes back as it came. Promise.all keeps the order of the
      // request.
      return { ...file, ...(photo && (await placeOf(photo))) };
    };
    return { Files: await Promise.all(Files.map(locate)) };
  },
  async DownloadAttachment({ RemoteId }, { delay, signal }) {
    // The request doesn't say which element the attachment belongs to, so the uploads of all of
    // them are searched.
    const uploads = Object.values((await forms.whenReady()).uploads ?? {}).flat();
    const upload = uploads.find(({ remoteId }) => remoteId === RemoteId);
    if (!upload) throw new ServiceError({ Message: hostText("noSuchFile"), NotFound: true });
    delay(300).then(() => signal("ReturnDownloadedAttachment", { FilePath: upload.filePath }));
  },
};

// Photos and films.

/** What is selected for an image selector. */
function selectionOf(ElementId: string, IsSingleImage: boolean) {
  // Paths that userMedia doesn't find drop out here, before the counting, so the number fits the
  // files listed. Files and thumbnails match by place, which is why a missing thumbnail becomes an
  // empty text instead of being left out.
  const media = forms.mediaOf(ElementId).flatMap((path) => userMedia.find(path) ?? []);
  return {
    ElementId,
    IsSingleImage,
    NumberOfImages: media.length,
    files: media.map(({ filePath }) => filePath),
    thumbnails: media.map(({ thumbnailPath }) => thumbnailPath ?? ""),
  };
}

/** One takes the place of what was there; several are added to it. What comes when another form is open is none of its. */
async function addMedia(elementId: string, isSingle: boolean, source: "gallery" | "photo" | "film") {
  // Remembered before the wait, since the user can open another form while he chooses.
  const { served } = forms;
  const added = (await askForMedia(source, !isSingle)).map(({ filePath }) => filePath);
  // Whoever chooses nothing keeps what was selected, even where one medium would replace another.
  if (added.length === 0) return;
  // Compared as objects, not by id: the same form served anew counts as another. The new media
  // belong to no form then, so they are deleted.
  if (!forms.isServing || forms.served !== served) return userMedia.delete(added);
  // The present media are read after the wait, so that those added in the meantime aren't lost.
  await forms.setMedia(elementId, isSingle ? added : [...forms.mediaOf(elementId), ...added]);
}

/** For buttons outside the form. The form learns of it. */
export async function giveMedia(elementId: string, isSingle: boolean, source: "gallery" | "photo") {
  await addMedia(elementId, isSingle, source);
  // Read after adding, so the signal bears the whole selection and not just what is new. It is
  // sent even when nothing was chosen.
  const { files, thumbnails, ...selection } = selectionOf(elementId, isSingle);
  sendSignal("ImagesSelected", {
    ...selection,
    Files: JSON.stringify(files),
    Thumbnails: JSON.stringify(thumbnails),
  });
}

/** The paths as JSON texts, with commas between them. */
const listed = (paths: readonly string[]): string => JSON.stringify(paths).slice(1, -1);

/** Calls the script function that the layer has registered under the id. */
function call(id: number, selection: object): void {
  const text = JSON.stringify(selection);
  // The text is made before it enters the queue, so it shows the selection at the time of the
  // call.
  queue.add("images", () => layer.__getMobileVylScriptStringObjectInterfaceValueString(id, text));
}

type Select = (elementId: string, isSingle: boolean) => unknown;

/** Does something with what is selected, then tells the layer what that is. */
const onSelection =
  (name: string, select: Select) =>
  async (callbackId: number, _auid: string, elementId: string, isSingle: boolean) => {
    // The faults act at different points: "fail" skips the selecting and reports a problem,
    // "unanswered" does the work but never calls back, and "late" does the work and then waits.
    const fault = faultOf(name, null);
    let problem: object | null = fault === "fail" ? { Message: hostText("photosUnreadable") } : null;
    try {
      await forms.whenReady();
      if (!problem) await select(elementId, isSingle);
    } catch (error) {
      console.warn(`${name}: ${error}`);
      // Not thrown on: the layer still gets its call, with what is selected now and the problem as
      // Error.
      problem = { Message: hostText("photoNotKept") };
    }
    if (fault === "unanswered") return;
    if (fault === "late") await new Promise((resolve) => setTimeout(resolve, lateness));
    const { files, thumbnails, ...selection } = selectionOf(elementId, isSingle);
    // Unlike in giveMedia, the lists go without their brackets: two paths give "/a.jpg","/b.jpg"
    // with the quotes, and no paths give an empty text.
    call(callbackId, {
      ...selection,
      Files: listed(files),
      Thumbnails: listed(thumbnails),
      ...(problem && { Error: problem }),
    });
  };

export function startForms(): void {
  // The forms only tell which media they no longer use; the files themselves are deleted here.
  forms.onUnused = (paths) => {
    userMedia.delete(paths).catch(() => console.warn("Photos that nobody needs can't be deleted"));
  };
  defineHostClass("com.quorvel.util.FormsCaptureMediaUtils", {
    loadSelector: onSelection("loadSelector", () => {}),
    displayFormsGallery: onSelection("displayFormsGallery", (id, isSingle) =>
      addMedia(id, isSingle, "gallery"),
    ),
    capturePhoto: onSelection("capturePhoto", (id, isSingle) => addMedia(id, isSingle, "photo")),
    captureVideo: onSelection("captureVideo", (id, isSingle) => addMedia(id, isSingle, "film")),
    // Has no callback, so a failure can only be logged. The catch also keeps it from becoming an
    // unhandled rejection.
    deleteFile(path: string) {
      forms.removeMedium(path).catch((error) => console.warn(`${path} stays in the form: ${error}`));
    },
  });
}
