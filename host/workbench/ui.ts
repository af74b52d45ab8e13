/** The layer's classes, reached as a script of a host reaches them. */

import type { appGlobals } from "../../src/app/startup.ts";
import type { MessageManager } from "../../src/framework/bridge/MessageManager.ts";
import type { mobilevyl } from "../../src/framework/bridge/nameSpace.ts";
import type * as kitClasses from "../../src/OstrelUi/globals.ts";
import type { OstrelUi } from "../../src/OstrelUi/OstrelUi.ts";

export type Ui = typeof mobilevyl.ui;

type Global = { quorvel: { mobilevyl: { ui: Ui; MobileVyl: { Messages: MessageManager } } } };

export const ui = (): Ui => (globalThis as unknown as Global).quorvel.mobilevyl.ui;

export const messages = () => (globalThis as unknown as Global).quorvel.mobilevyl.MobileVyl.Messages;

/** The field UI kit: the kit object, and the classes that have bare names. */
export const kit = () => globalThis as unknown as { OstrelUi: typeof OstrelUi } & typeof kitClasses;

/** What the app has put on the global object when it started. */
export const app = () => globalThis as unknown as typeof appGlobals;
