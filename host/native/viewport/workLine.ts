/**
 * Steps that wait for one another, since the engine has to be loaded first. What fails is logged and ends there. Each gives a
 * promise of its end.
 */
import { logFailure } from "../../bridge/queue.ts";

export function createWorkLine(name: string): (step: () => unknown) => Promise<void> {
  let work = Promise.resolve();
  return (step) => {
    work = work.then(async () => {
      try {
        await step();
      } catch (error) {
        logFailure(name, error);
      }
    });
    return work;
  };
}
