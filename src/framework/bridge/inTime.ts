import { mobilevyl } from "./nameSpace.ts";
import { Promise } from "./Promise.ts";

/**
 * The same answer, or a failure when the host hasn't given one after that many milliseconds, since it may never do so. An
 * answer that comes later changes nothing.
 */
export function inTime<Answer>(answer: Promise<Answer>, milliseconds = 3000): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const context = mobilevyl.s_context;
    const timer = context?.RequestDelayedCallback(
      () => reject(`No answer after ${milliseconds} ms`),
      milliseconds,
    );
    const stopTimer = () => timer !== undefined && context?.CancelDelayedCallback(timer);
    answer.Then(stopTimer, stopTimer);
    answer.Then(resolve, reject);
  });
}
