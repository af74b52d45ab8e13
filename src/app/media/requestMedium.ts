/** Asks the user, through the host, for a photo or a film: of the camera, from his gallery, or from a file. */
import { LOGW } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { nextSignal, overtaken } from "../../framework/bridge/signals.ts";
import { noteChange } from "../../framework/views/hastyPresses.ts";
import { ORVENDEL_MESSAGE_CaptureMedia, ORVENDEL_MESSAGE_MediaCaptured } from "../../gen/messages.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import type { MediaRecord } from "./RedlineMediaPage.ts";

export type MediaType = "photo" | "video";

interface Source {
  /** What it gives, unless the host says otherwise. */
  mediaType: MediaType;
  request: () => Message;
}

const capture = (mediaType: MediaType, data: object): Source => ({
  mediaType,
  request: () => new Message(ORVENDEL_MESSAGE_CaptureMedia, data),
});

export const mediaSources = {
  cameraPhoto: capture("photo", { source: 0, requestCode: 1 }),
  cameraVideo: capture("video", { source: 1, requestCode: 2 }),
  gallery: capture("photo", { requestCode: 3, source: 4 }),
  photoFile: {
    mediaType: "photo",
    request: () => new Message("Orvendel.Message.SelectImage", { filter: OrvendelUi.l10n.FILTER_ImageFiles }),
  },
  videoFile: {
    mediaType: "video",
    request: () => new Message("Orvendel.Message.SelectVideo", { filter: OrvendelUi.l10n.FILTER_VideoFiles }),
  },
} satisfies Record<string, Source>;

/**
 * Calls back once, unless the user cancels, or somebody asks for another one meanwhile. The page that asked may be gone by then:
 * people take their time with a camera.
 */
export function requestMedium(
  { mediaType, request }: Source,
  onMedium: (medium: MediaRecord & { mediaType: string }) => unknown,
): void {
  // The host's camera or chooser comes over the page.
  noteChange();
  nextSignal(ORVENDEL_MESSAGE_MediaCaptured, () => MobileVyl.Messages.SendToUiThread(request())).Then(
    (message) => {
      const { filePath, thumbnailPath, ...answer } = message.GetData() ?? {};
      if (!filePath) return;
      const medium = { fileName: filePath, mediaType: answer.mediaType || mediaType };
      onMedium(thumbnailPath ? { ...medium, thumbnailPath } : medium);
    },
    (reason) => {
      if (reason !== overtaken) LOGW(`No photo or film: ${reason}`);
    },
  );
}
