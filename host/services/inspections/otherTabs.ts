/** Which drafts of inspections are open in other tabs of the app: they aren't left behind, though they lie in the records. */
import { inspections } from "../../inspections/index.ts";

/** In milliseconds. A tab that sleeps doesn't answer: what it has counts as left behind. */
const patience = 200;
const question = "";

/** Once a tab has a draft it holds a lock of its name until it is closed, also while it sleeps. */
function followByLocks(locks: LockManager): void {
  const untilClosed = (lock: Lock | null) => lock && new Promise(() => {});
  const hold = (key?: string) => {
    if (key) locks.request(key, { ifAvailable: true }, untilClosed).catch(() => {});
  };
  inspections.onDraft = hold;
  // Safari takes them from a page that people leave, also when they come back to it.
  globalThis.addEventListener?.("pageshow", () => hold(inspections.openDraft));
  inspections.findOpenDrafts = async () => {
    const { held = [] } = await locks.query();
    return held.map(({ name = "" }) => name);
  };
}

/** This tab asks the others, and answers them with its own draft's key. */
function followByMessages(): void {
  const tabs = new BroadcastChannel("orvendel.openInspections");
  tabs.addEventListener("message", ({ data }) => {
    if (data === question && inspections.openDraft) tabs.postMessage(inspections.openDraft);
  });
  inspections.findOpenDrafts = async () => {
    const open: string[] = [];
    const hear = ({ data }: MessageEvent<string>) => {
      if (data !== question) open.push(data);
    };
    tabs.addEventListener("message", hear);
    tabs.postMessage(question);
    await new Promise((resolve) => setTimeout(resolve, patience));
    tabs.removeEventListener("message", hear);
    return open;
  };
}

/** From now on each tab of the app knows of the others' drafts. Pages that aren't secure have no locks. */
export function followOpenDrafts(): void {
  const locks = globalThis.navigator?.locks;
  if (locks) followByLocks(locks);
  else followByMessages();
}
