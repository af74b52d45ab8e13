/** What people are told when they have waited for the host in vain. */
import { Messenger } from "../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { l10n } from "../text/l10n.ts";

export const noAnswer = (): ErrorRecord => ({
  MessageTitle: l10n.LABEL_Error,
  Message: l10n.TEXT_CouldNotConnect,
});

export const tellNoAnswer = (): void => Messenger.global.DefaultErrorHandler(noAnswer());
