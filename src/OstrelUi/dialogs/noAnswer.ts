/** What people are told when they have waited for the host in vain. */
import { Messenger } from "../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { l10n } from "../text/l10n.ts";
import { LastingAlert } from "./alerts.ts";

export const noAnswer = (): ErrorRecord => ({
  MessageTitle: l10n.LABEL_Error,
  Message: l10n.TEXT_CouldNotConnect,
});

export const tellNoAnswer = (): void => Messenger.global.DefaultErrorHandler(noAnswer());

/** What a request has failed with. Hosts that don't say why couldn't be reached. */
export const tellFailure = (error?: Partial<ErrorRecord> | null): void =>
  Messenger.global.DefaultErrorHandler(error?.Message ? (error as ErrorRecord) : noAnswer());

let closeNotice = () => {};

/** The host's work goes on, and people can, too. What this gives closes the notice, and so does the next one. */
export function tellOfDelay(): () => void {
  closeNotice();
  closeNotice = LastingAlert(l10n.TEXT_TakesLonger);
  return closeNotice;
}
