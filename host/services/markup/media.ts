/** Photos and films that a page asks for. One that the user takes or picks comes as a signal; so does that he hasn't. */
import { isFile } from "../../bridge/files.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { onPost } from "../../bridge/messages.ts";
import { hostText } from "../../bridge/strings.ts";
import { chooseMedia, type MediaSource, type Medium, userMedia } from "../../native/media/userMedia.ts";
import type { Handler, Service } from "../service.ts";

const sources: Readonly<Record<number, MediaSource>> = { 0: "photo", 1: "film", 2: "photo", 4: "gallery" };

/** Asks the user, and keeps what he has chosen. People are told when that can't be kept. */
export async function askForMedia(source: MediaSource, isMany = false): Promise<Medium[]> {
  const media: Medium[] = [];
  for (const file of await chooseMedia(source, isMany)) {
    try {
      media.push(await userMedia.choose(file, file.name));
    } catch (error) {
      console.warn(`${file.name} can't be kept: ${error}`);
      sendSignal("Orvendel.Message.Alert", {
        title: hostText("photosAndVideos"),
        message: hostText("mediumNotKept", file.name),
      });
    }
  }
  return media;
}

/** From now on pages get what they ask for; what was taken earlier is there again. */
export function startMedia(): void {
  const answer = async (source: MediaSource) => {
    const [medium] = await askForMedia(source);
    sendSignal("Orvendel.Message.MediaCaptured", medium ?? {});
  };
  onPost("Orvendel.Message.CaptureMedia", (data) => answer(sources[data?.source] ?? "photo"));
  onPost("Orvendel.Message.SelectImage", () => answer("gallery"));
  onPost("Orvendel.Message.SelectVideo", () => answer("film"));
  // A browser that keeps nothing has none.
  userMedia.restore().catch(() => {});
}

export const mediaService: Service = {
  /** They lie open on the device. Nobody gets a path when there is none. */
  "Orvendel.Message.ExtractEmbeddedFile": ({ filePath }, { signal, delay }) => {
    const found = isFile(String(filePath)) ? { filePath } : {};
    delay(0).then(() => signal("Orvendel.Message.ExtractionComplete", found));
  },
};

export const mediaQueries: Record<string, Handler> = {
  // Browsers turn photos upright by themselves.
  "Orvendel.Query.GetImageOrientation": () => ({ orientation: 0 }),
};
