/** Opens addresses out of models and projects: web pages beside the app, the others in the device's apps. */
import { hostText } from "../../bridge/strings.ts";
import { Dialog } from "../dialogs/Dialog.ts";

const webSchemes = ["http:", "https:"];
/** "mt" leads to repositories. */
const applicationSchemes = ["mailto:", "tel:", "mt:"];

export function openUrl(text: string): void {
  const url = URL.parse(text.trim());
  if (url && webSchemes.includes(url.protocol)) openPage(url);
  else if (url && applicationSchemes.includes(url.protocol)) location.assign(url);
  else console.warn("An address of a kind that isn't opened");
}

/**
 * The page knows nothing of the app, whose address `index.html` keeps back. The app learns all the same whether the browser has
 * opened it: with "noopener" it wouldn't.
 */
function openPage(url: URL): void {
  const page = open(url, "_blank");
  if (page) page.opener = null;
  else offerLink(url);
}

/** Safari opens windows only while it tells of a press, which the layer hears a moment later. */
function offerLink(url: URL): void {
  const dialog = new Dialog([{ key: "close", text: hostText("close"), isCancel: true }], () => {});
  const link = document.createElement("a");
  link.href = url.href;
  link.target = "_blank";
  link.rel = "noreferrer";
  link.textContent = url.href;
  link.addEventListener("click", () => dialog.dismiss());
  const line = document.createElement("p");
  line.append(link);
  dialog.setTitle(url.host);
  dialog.setContent(line);
  dialog.show();
}
