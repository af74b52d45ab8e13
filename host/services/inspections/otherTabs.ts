/** Which drafts of inspections are open in other tabs of the app: they aren't left behind, though they lie in the records. */
import { inspections } from "../../inspections/index.ts";

/** In milliseconds. A tab that sleeps doesn't answer: what it has counts as left behind. */
const patience = 200;

/** From now on this tab asks the others, and answers them. */
export function followOpenDrafts(): void {
  // An empty message asks, all others answer.
  const tabs = new BroadcastChannel("orvendel.openInspections");
  let open: string[] = [];
  tabs.onmessage = ({ data }) => {
    if (data) open.push(data);
    else if (inspections.openDraft) tabs.postMessage(inspections.openDraft);
  };
  inspections.findOpenDrafts = async () => {
    open = [];
    tabs.postMessage("");
    await new Promise((resolve) => setTimeout(resolve, patience));
    return open;
  };
}
