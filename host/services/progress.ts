/** Work that takes a second or two, and reports how far it is. */
import { cancelled, type ServiceContext } from "./service.ts";

const steps = 10;
const stepTime = 150;

/** The last report is always "Finalize", also when the work is cancelled: it then fails so. */
export async function work(
  id: string,
  action: "Retrieve" | "Sync",
  { signal, delay }: ServiceContext,
  isCancelled = () => false,
): Promise<void> {
  const report = (Progress: number | "Finalize") =>
    signal("MU.ProgressHandler.Progress", { Data: { Id: id, Action: action, Progress, Label: "" } });
  for (let step = 0; step <= steps && !isCancelled(); step++) {
    report(step / steps);
    await delay(stepTime);
  }
  report("Finalize");
  if (isCancelled()) throw cancelled();
}
