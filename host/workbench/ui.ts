/** The layer's classes, reached as a script of a host reaches them. */
import type { mobilevyl } from "../../src/framework/bridge/nameSpace.ts";

export type Ui = typeof mobilevyl.ui;

type Global = { quorvel: { mobilevyl: { ui: Ui } } };

export const ui = (): Ui => (globalThis as unknown as Global).quorvel.mobilevyl.ui;
