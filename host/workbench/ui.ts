/** The layer's classes, reached as a script of a host reaches them. */

import type { appGlobals } from "../../src/app/startup.ts";
import type { MessageManager } from "../../src/framework/bridge/MessageManager.ts";
import type { mobilevyl } from "../../src/framework/bridge/nameSpace.ts";
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import type * as kitClasses from "../../src/OstrelUi/globals.ts";
import type { OstrelUi } from "../../src/OstrelUi/OstrelUi.ts";
import type * as ZendrySignOn from "../../src/OstrelUi/signOn/index.ts";

export type Ui = typeof mobilevyl.ui;

type Global = {
  quorvel: {
    mobilevyl: { ui: Ui; MobileVyl: { Messages: MessageManager }; s_views: typeof mobilevyl.s_views };
  };
};

export const ui = (): Ui => (globalThis as unknown as Global).quorvel.mobilevyl.ui;

export const messages = () => (globalThis as unknown as Global).quorvel.mobilevyl.MobileVyl.Messages;

/** The layer's view with the id under which the host knows it. */
export const findView = (id: number) =>
  (globalThis as unknown as Global).quorvel.mobilevyl.s_views.get(id) as MobileVylUiView | undefined;

/** The field UI kit: the kit object, and the classes that have bare names. */
export const kit = () =>
  globalThis as unknown as {
    OstrelUi: typeof OstrelUi;
    ZendrySignOn: typeof ZendrySignOn;
  } & typeof kitClasses;

/** What the app has put on the global object when it started. */
export const app = () => globalThis as unknown as typeof appGlobals;
