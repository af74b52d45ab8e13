/** Hosts that only take note of a question, and send what it asks for by a signal. */
import { Promise } from "../../../framework/bridge/Promise.ts";
import { isMissing, memberOf } from "../data/values.ts";

/** The answer, once it has one of these members. An empty one leaves the question as open as none. */
export const whenTold = <Answer>(answer: Promise<Answer>, ...members: string[]): Promise<Answer> =>
  new Promise((resolve, reject) => {
    const take = (data: Answer) => {
      if (members.some((name) => !isMissing(memberOf(data, name)))) resolve(data);
    };
    answer.Then(take, reject);
  });
