/** Texts that come from files and servers, as people read them. */
import { DateFormat, type TimeFormat } from "../framework/bridge/enums.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { formatDateText } from "../OstrelUi/text/dates.ts";
import { GetFileNameFromFullPath } from "../OstrelUi/text/names.ts";

export { RemoveFileProtocolPrefix } from "../OstrelUi/text/names.ts";
export { GetFileNameFromFullPath as GetFilenamePart };

/** Some texts are stored with escapes for their quotes and signs. */
export function RemoveEscapes(text: string): string {
  return text
    .replaceAll('\\"', '"')
    .replace(/\\u00a9/gi, "(c)")
    .replaceAll("&#8211;", "-")
    .replace(/\\u00b7/gi, "·");
}

/** What a repository is known by, whoever wrote its server's name. */
export function GetRepositoryKey(serverName: string, repositoryName: string): string {
  return `${serverName.toLocaleLowerCase()}:${repositoryName}`;
}

/** A short date without the time, unless told otherwise. A text that is no date stays as it is. */
export function FormatLocalizedDate<Text extends string | null | undefined>(
  text: Text,
  dateFormat?: DateFormat | null,
  timeFormat?: TimeFormat | null,
): Text | string {
  if (text == null) return text;
  // There the medium form is as long as the long one.
  const isTooLong = dateFormat === DateFormat.Medium && MobileVylUiContext.GetContext().IsWpfPlatform();
  return formatDateText(text, (isTooLong ? null : dateFormat) ?? undefined, timeFormat ?? undefined);
}
