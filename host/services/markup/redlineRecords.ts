/** What the layer is told of redlines, and the markup file that goes with the open model. */
import { sendSignal } from "../../bridge/layer.ts";
import { logFailure } from "../../bridge/queue.ts";
import type { Attachment, Redline } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import { session } from "../../model/session.ts";
import { sampleRedlines } from "../../sample/markup/redlines.ts";
import { modelFolder } from "../../sample/services/models.ts";

/** With their places in the list, by which they are edited and deleted. */
export const attachmentRecords = (attachments: readonly Attachment[]) =>
  attachments.map((attachment, arrayIndex) => ({ ...attachment, arrayIndex }));

/** By its place, unless the list has changed meanwhile. */
function findAttachment(
  attachments: readonly Attachment[],
  { filePath, arrayIndex }: { filePath?: unknown; arrayIndex?: unknown },
): number {
  const place = Number(arrayIndex);
  if (attachments[place]?.fileName === filePath) return place;
  return attachments.findIndex(({ fileName }) => fileName === filePath);
}

/** The list after a request that adds, edits or deletes one. Null when it changes nothing. */
export function changeAttachments(
  attachments: readonly Attachment[],
  action: "add" | "edit" | "delete",
  data: any,
): readonly Attachment[] | null {
  const { filePath, attachmentType, thumbnailPath } = data;
  const description = String(data.description ?? "");
  const imageTitle = String(data.imageTitle ?? "");
  if (action === "add") {
    if (typeof filePath !== "string") return null;
    const mediaType = attachmentType === "video" ? "video" : "photo";
    const added = { fileName: filePath, mediaType, imageTitle, description } as const;
    return [...attachments, thumbnailPath ? { ...added, thumbnailPath } : added];
  }
  const place = findAttachment(attachments, data);
  if (place < 0) return null;
  if (action === "delete") return attachments.toSpliced(place, 1);
  return attachments.with(place, { ...attachments[place], description, imageTitle });
}

export const redlineRecord = ({ view, customLineStyles, redlineImageFilePaths, ...record }: Redline) => ({
  ...record,
  redlineImageFilePaths: attachmentRecords(redlineImageFilePaths),
});

export function tellRedlines(): void {
  sendSignal("MVC.Command.ShowRedlineList", markup.redlines.map(redlineRecord));
}

/** Where the samples are. */
const samplePath = `${modelFolder}/Pump House.vornix`;

let onLoaded = () => {};

/** Settles when those of the open model are there. */
export let redlinesLoaded: Promise<void> = Promise.resolve();

/** Brings what was drawn in that file of the open model. */
export function loadRedlines(file: string): void {
  // They are there, or on their way.
  if (file === markup.file) return;
  redlinesLoaded = load(file).catch((error) => logFailure("Loading redlines", error));
}

async function load(file: string): Promise<void> {
  const { model } = session;
  if (!model) return;
  await markup.load(file, () => (file === samplePath ? sampleRedlines(model.description) : []));
  if (markup.file === file) onLoaded();
}

function followModel(): void {
  const { model } = session;
  // Who opens a file names it right after this. Views that are opened by their numbers belong to the model's own file.
  if (model) loadRedlines(`${modelFolder}/${model.description.name}.vornix`);
  else markup.unload();
}

/** Calls back each time that a model's redlines are there. */
export function followRedlines(whenLoaded: () => void): void {
  onLoaded = whenLoaded;
  markup.onChange(({ about }) => {
    if (about === "redlines") tellRedlines();
  });
  session.onChange((change) => {
    if (change === "model") followModel();
  });
  // The first view may have opened before the services came.
  if (session.model) followModel();
}
