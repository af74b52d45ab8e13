/** What people set up once. */
export { ProxySettings } from "./ProxySettings.ts";
