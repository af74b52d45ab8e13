/** What a repository's items are to the Browse page, and how large. */
import type { NavigationItem } from "../../../MobileUtils/records.ts";

/** It has items of its own. */
export const IsKtpNavigationItemNavigable = ({ FlurryDataType }: NavigationItem): boolean =>
  FlurryDataType === "FOLDER" || FlurryDataType === "PROJECT";

/** It holds files. */
export const IsKtpNavigationItemDocument = ({ IconType }: NavigationItem): boolean => IconType === "Document";

/** A name without a point is all extension. */
export const IsKtpNavigationItemFileType = ({ IconType, Label }: NavigationItem, type: string): boolean =>
  IconType === type ||
  String(Label ?? "")
    .split(".")
    .at(-1) === type;

/** The host answers in groups. */
export function FlattenNavigation(groups?: NavigationItem[][] | null): NavigationItem[] {
  return (groups ?? []).flatMap((group) => (group ?? []).filter((item) => item));
}

/** Only the first letter counts: the rest of the unit may be translated. */
const unitSizes = new Map(["b", "K", "M", "G", "T"].map((unit, power) => [unit, 1024 ** power]));

/** Of texts such as "10.345 MB". What can't be read counts as 0. */
export function BytesFromSizeString(text?: string | null): number {
  const [number, unit = ""] = String(text ?? "")
    .trim()
    .split(" ");
  return Math.floor((Number.parseFloat(number) || 0) * (unitSizes.get(unit.charAt(0)) ?? 0));
}
