/** What the host keeps of the help tours: whether they are off, which ones were seen, and the version of the last news. */
import { LocalStateAdapter, type StoredValues } from "../../services/LocalStateAdapter.ts";

export const OSTRELUI_BALLOONTIPS_NAMESPACE = "OstrelUi.BalloonTipHelp";
export const OSTRELUI_BALLOONTIPS_LOCALSTATE_KEY = "BalloonTipHelpDisableStatus";
export const OSTRELUI_BALLOONTIPS_LAST_DISPLAY_APP_VERSION = "LastWelcomeDisplayAppVersion";
export const OSTRELUI_BALLOONTIPS_GENERALHELP = "GeneralHelp";

/** By a tour's id whether it was seen, and under "GeneralHelp" whether all of them are off. */
export type HelpSettings = Record<string, boolean>;

export const createHelpStore = (): StoredValues => new LocalStateAdapter(OSTRELUI_BALLOONTIPS_NAMESPACE);
