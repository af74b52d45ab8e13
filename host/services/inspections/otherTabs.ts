/** Which drafts of inspections are open in other tabs of the app: they aren't left behind, though they lie in the records. */
import { inspections } from "../../inspections/index.ts";

/** In milliseconds. A tab that sleeps doesn't answer: what it has counts as left behind. */
const patience = 200;
const question = "";

/** From now on this tab asks the others, and answers them with its own draft's key. */
export function followOpenDrafts(): void {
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
