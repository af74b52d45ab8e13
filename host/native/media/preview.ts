/** Shows a photo or a film over the whole app, as the device's own viewer would. */
import { hostText } from "../../bridge/strings.ts";
import { findPicture } from "../../images/load.ts";
import { Dialog } from "../dialogs/Dialog.ts";
import { findMedia } from "./mediaFiles.ts";

function createContent(path: string): HTMLElement | null {
  // A path that both know is shown as a film, since that is tried first.
  const film = findMedia(path);
  const photo = findPicture(path);
  if (film) {
    const player = document.createElement("video");
    player.controls = true;
    player.src = film;
    return player;
  }
  if (!photo) return null;
  const image = document.createElement("img");
  image.src = photo.url;
  image.alt = "";
  return image;
}

export function previewFile(path: string): void {
  const dialog = new Dialog([{ key: "close", text: hostText("close"), isCancel: true }], () => {});
  // Without a slash, lastIndexOf gives -1 and the slice starts at 0, so the whole path becomes the
  // title.
  dialog.setTitle(path.slice(path.lastIndexOf("/") + 1));
  const content = createContent(path);
  // The dialog opens in either case: a path that neither lookup knows gets a message in place of
  // the content.
  if (content) dialog.setContent(content);
  else dialog.setMessage(hostText("fileNotShown"));
  dialog.show();
}
