/** Redlines that leave the device, and come back: the open model's markup as a file, handed to other apps or taken from them. */
import { sendSignal } from "../../bridge/layer.ts";
import { onPost } from "../../bridge/messages.ts";
import { saveFile } from "../../bridge/saveFile.ts";
import { hostText } from "../../bridge/strings.ts";
import type { Attachment } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import { type MarkupFile, readMarkupFile, writeMarkupFile } from "../../markup/markupFile.ts";
import { userMedia } from "../../native/media/userMedia.ts";
import { timesLetGo } from "../letGo.ts";
import { type Service, ServiceError } from "../service.ts";
import { freeTitle } from "./titles.ts";

/** Where markup lies that was saved for export. */
export const exportFolder = "/device/Exports";

/** The last one. Whoever names or uploads it means this. */
let exported: File | null = null;

const baseName = (path: string) => path.replace(/^.*[\\/]/, "").replace(/\.[^.]*$/, "");

/** Saves the redlines whose ids aren't named. */
export function exportMarkup(unusedRedlines: readonly unknown[] = []): File {
  const unused = new Set(unusedRedlines.map(String));
  const redlines = markup.redlines
    .filter(({ id }) => !unused.has(id))
    .map((redline) => ({ redline, elements: markup.elementsOf(redline.id) }));
  const content = writeMarkupFile(redlines, (fileName) => userMedia.read(fileName));
  exported = new File([content], `${baseName(markup.file ?? "Redlines")}.markupdb`, { type: content.type });
  return exported;
}

export const lastExport = (): File => exported ?? exportMarkup();

/** By the device's own choice of apps, or as a download where there is none. */
async function share(file: File): Promise<void> {
  if (navigator.canShare?.({ files: [file] })) {
    try {
      return await navigator.share({ files: [file] });
    } catch (error) {
      // The user has thought better of it.
      if ((error as Error).name === "AbortError") return;
    }
  }
  saveFile(file.name, file);
}

/** In milliseconds. Whatever address is opened sooner ends the download in Safari. */
const downloadStart = 300;

/** A mail program takes no files from a page: it lies ready beside it. */
async function mail(file: File, subject: string, body: string): Promise<void> {
  saveFile(file.name, file);
  await new Promise((resolve) => setTimeout(resolve, downloadStart));
  location.assign(`mailto:?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`);
}

export function startMarkupExport(): void {
  markup.onChange(() => {
    // The next user isn't handed the last one's.
    if (!markup.file) exported = null;
  });
  onPost("Orvendel.Message.SendRedlineEmail", async ({ messageData, subject = "", bodyText = "" }) => {
    sendSignal("Orvendel.Message.StopTextSpinner");
    const file = lastExport();
    if (messageData?.showAll) await share(file);
    else await mail(file, subject, bodyText);
  });
}

// What comes in.

/** Photos and films get new places. Those that can't be kept are left out. */
async function keepMedia({
  media,
}: MarkupFile): Promise<(attachments: readonly Attachment[]) => Attachment[]> {
  const kept = new Map<string, Partial<Attachment> | null>();
  for (const [fileName, blob] of media) {
    const name = fileName.replace(/^.*[\\/]/, "");
    const medium = await userMedia.choose(blob, name).catch(() => null);
    kept.set(fileName, medium && { fileName: medium.filePath, thumbnailPath: medium.thumbnailPath });
  }
  return (attachments) =>
    attachments.flatMap((attachment) => {
      const medium = kept.get(attachment.fileName);
      return medium === null ? [] : [{ ...attachment, ...medium }];
    });
}

/** Adds the redlines of a file to the open model. */
export async function importMarkup(file: Blob): Promise<void> {
  const alert = (message: string) =>
    sendSignal("Orvendel.Message.Alert", { title: hostText("redlines"), message });
  if (!markup.file) return alert(hostText("importNeedsModel"));
  const target = markup.file;
  const user = timesLetGo();
  let content: MarkupFile;
  try {
    content = await readMarkupFile(file);
  } catch {
    return alert(hostText("importUnreadable"));
  }
  const placed = await keepMedia(content);
  if (markup.file !== target || timesLetGo() !== user) return alert(hostText("importTooLate"));
  for (const { redline, elements } of content.redlines) {
    const title = redline.title.trim();
    markup.add({
      redline: {
        ...redline,
        title: title ? freeTitle(title, 0) : freeTitle(hostText("redline"), 1),
        redlineImageFilePaths: placed(redline.redlineImageFilePaths),
      },
      elements: elements.map((element) => ({
        ...element,
        info: { ...element.info, imageFilePaths: placed(element.info.imageFilePaths) },
      })),
    });
  }
  const message = hostText("redlinesAdded", content.redlines.length);
  sendSignal("MVC.Command.ShowPopupMessage", { message });
}

/** What the layer wants to hear when the file is there. It names no other messages. */
const returnMessages = ["Orvendel.Message.OpenKtpUploadMenu", "Orvendel.Message.ShareFile"] as const;

export const markupExportService: Service = {
  "Orvendel.Message.SaveMarkupForEmail": ({ unusedRedlines, showAll }) => {
    try {
      const { name } = exportMarkup(unusedRedlines);
      const data = { filePath: `${exportFolder}/${name}`, messageData: { showAll: showAll === true } };
      sendSignal("Orvendel.Message.TempRedlineFileCreated", data);
    } catch (error) {
      sendSignal("Orvendel.Message.StopTextSpinner");
      throw error;
    }
  },
  "Orvendel.Message.SaveMarkupForExport": ({ unusedRedlines, exportMessage }) => {
    const answer = returnMessages.find((name) => name === exportMessage);
    if (!answer) throw new ServiceError({ Message: hostText("messageNotSent"), Description: exportMessage });
    exportMarkup(unusedRedlines);
    sendSignal(answer);
  },
};
