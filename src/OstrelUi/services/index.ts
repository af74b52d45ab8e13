/** What the kit asks of the host for screens: scripts, files of other apps, stored values. */
export { LocalStateAdapter } from "./LocalStateAdapter.ts";
export * from "./openIn.ts";
export * from "./scripts.ts";
