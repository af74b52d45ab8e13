/** Dates that come as texts, from files and servers. */
import { DateFormat, TimeFormat } from "../../framework/bridge/enums.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";

const isoDate = /^(\d{4}-\d\d-\d\d)(?:(T\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(?:(Z)|([+-]\d\d):?(\d\d))?)?$/;

/** Date and time to the millisecond: hosts store them without a zone, and mean UTC. */
const storedLength = 23;

/**
 * The one way to read a date text. Null for what is none in ISO 8601 form. A date without a time is that day wherever people are: it
 * begins at their midnight.
 */
export function readDate(text: unknown): Date | null {
  const parts = typeof text === "string" && isoDate.exec(text);
  if (!parts) return null;
  const [whole, day, time = "T00:00", utc, hours, minutes] = parts;
  // Engines let the 31st of a short month run over into the next.
  if (!new Date(day).toJSON()?.startsWith(day)) return null;
  const isStored = whole.length === storedLength && !utc && !hours;
  const zone = hours ? `${hours}:${minutes}` : utc || isStored ? "Z" : "";
  const date = new Date(day + time + zone);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** As people here write it: a short date without the time, unless told otherwise. What is no date stays as it is. */
export function formatDateText(
  text: string,
  dateFormat: DateFormat = DateFormat.Short,
  timeFormat: TimeFormat = TimeFormat.None,
): string {
  const date = readDate(text);
  if (!date) return text;
  return MobileVylUiContext.GetContext().FormatLocalizedDate(date.toISOString(), dateFormat, timeFormat);
}
