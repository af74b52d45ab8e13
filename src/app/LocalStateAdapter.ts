import { createLocalStateAdapterClass } from "../OstrelUi/services/LocalStateAdapter.ts";

/** The app's own settings, unless a name space is given. */
export const LocalStateAdapter = createLocalStateAdapterClass("Orvendel");
