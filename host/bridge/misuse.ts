/** Tells developers where the layer finds that it is used wrongly: on the console, each text once. */
import type { mobilevyl } from "../../src/framework/bridge/nameSpace.ts";

/** Once the layer has been evaluated. */
export function tellMisuse(): void {
  const { quorvel } = globalThis as unknown as { quorvel: { mobilevyl: typeof mobilevyl } };
  const told = new Set<string>();
  quorvel.mobilevyl.OnAssertFailed = (message) => {
    if (told.has(message)) return;
    told.add(message);
    console.warn(message);
  };
}
