import { mobilevyl } from "./nameSpace.ts";
import { Promise } from "./Promise.ts";

/** How long people wait before a page says that nothing has come, and lets them go on. In milliseconds. */
export const patience = {
  /** For an answer. Servers may take their time. */
  answer: 15_000,
  /** For work of the host, or from one of its signals to the next. */
  work: 60_000,
};

/** For who asks the same once more, having waited in vain: whichever answer comes first. */
export const firstOf = <Answer>(earlier: Promise<Answer>, again: Promise<Answer>): Promise<Answer> =>
  new Promise((resolve, reject) => {
    earlier.Then(resolve);
    again.Then(resolve, reject);
  });

/**
 * The same answer, or a failure when the host hasn't given one after that many milliseconds, since it may never do so. An
 * answer that comes later changes nothing.
 */
export function inTime<Answer>(answer: Promise<Answer>, milliseconds = 3000): Promise<Answer> {
  return new Promise((resolve, reject) => {
    let stopTimer = () => {};
    let isAnswered = false;
    const end = () => {
      isAnswered = true;
      stopTimer();
    };
    answer.Then(end, end);
    answer.Then(resolve, reject);
    // Most answers are there already, and need no timer.
    Promise.Resolve().Then(() => {
      const context = mobilevyl.s_context;
      if (isAnswered || !context) return;
      const fail = () => reject(`No answer after ${milliseconds} ms`);
      const timer = context.RequestDelayedCallback(fail, milliseconds);
      stopTimer = () => context.CancelDelayedCallback(timer);
    });
  });
}
