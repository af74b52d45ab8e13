/** The layer's classes, reached as a script of a host reaches them. */
import type * as classes from "../../src/framework/ui.ts";

export type Ui = typeof classes & { enums: typeof import("../../src/framework/bridge/enums.ts") };

type Global = { quorvel: { mobilevyl: { ui: Ui } } };

export const ui = (): Ui => (globalThis as unknown as Global).quorvel.mobilevyl.ui;
