/** The device's small services: time, files, dates, links, the clipboard. */
import { version } from "../../../package.json";
import { defineHostClass } from "../../bridge/classes.ts";
import { isFile, isFolder, listFolder } from "../../bridge/files.ts";
import { language } from "../../bridge/language.ts";
import { layer } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { hideKeyboard } from "../input/keyboard.ts";
import { appWindow } from "./appWindow.ts";
import { copyText } from "./copyText.ts";
import { openUrl } from "./openUrl.ts";

const dateStyles = [undefined, "short", "medium", "long"] as const;
const timeStyles = [undefined, "short", "medium"] as const;

type DateStyles = Pick<Intl.DateTimeFormatOptions, "dateStyle" | "timeStyle">;

/** A browser takes long to make one, and a list has a date in each row. */
const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterOf(styles: DateStyles): Intl.DateTimeFormat {
  const key = `${styles.dateStyle} ${styles.timeStyle}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(language.locale, styles);
  formatters.set(key, formatter);
  return formatter;
}

/** A text that is no date is shown as it is. */
function formatDate(text: string, dateFormat: number, timeFormat: number): string {
  // A bare day is a day here, not midnight in Greenwich.
  const date = new Date(/^\d+-\d+-\d+$/.test(text) ? `${text}T00:00` : text);
  if (Number.isNaN(date.getTime())) return text;
  const dateStyle = dateStyles[dateFormat];
  const timeStyle = timeStyles[timeFormat];
  // Without any style the browser would choose one.
  if (!dateStyle && !timeStyle) return "";
  return formatterOf({ dateStyle, timeStyle }).format(date);
}

const idioms = { phone: 1, tablet: 2 };

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  requestDelayedCallback(id: number, delay: number) {
    queue.addDelayed(
      "delayed callback",
      () => layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 0),
      delay,
    );
  },
  getDirectoryFileNames: (path: string) => JSON.stringify(listFolder(path)),
  isPathDirectory: isFolder,
  isPathFile: isFile,
  formatDate,
  openUrl,
  copyText,
  getAppVersion: () => version,
  getDeviceIdiom: () => idioms[appWindow.device],
  getDeviceScreenWidth: () => appWindow.width,
  getDeviceScreenHeight: () => appWindow.height,
  forceCloseSoftKeyboard: hideKeyboard,
  loseCurrentViewFocus() {
    (document.activeElement as HTMLElement | null)?.blur();
  },
});
