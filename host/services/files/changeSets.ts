/** Change sets that a server has for models on the device. Requests are answered by signals, one after the other. */
import type { ModelRecord } from "../../../src/MobileUtils/records.ts";
import { isOffline } from "../../bridge/network.ts";
import { hostText } from "../../bridge/strings.ts";
import { type ChangeSets, changeSets, guarded, server } from "../../sample/services/changeSets.ts";
import { memory, type Service, type ServiceContext } from "../service.ts";
import { logInsOf } from "./repositoryLogIns.ts";

/**
 * Holds, by source path, how many change sets were applied. It lies in the store, while the cancel
 * flag is only in memory.
 */
const appliedKey = "user.changeSets.applied";
const stepTime = 400;

const memoryOf = memory(() => ({ isCancelled: false }));

const applied = ({ store }: ServiceContext): Record<string, number> => store.get(appliedKey) ?? {};

/**
 * With 5 waiting on the server and 2 already applied, 3 are left.
 */
function waitingFor(srcPath: string, { waiting }: ChangeSets, context: ServiceContext): number {
  return waiting - (applied(context)[srcPath] ?? 0);
}

/**
 * Applies the change sets one at a time and records each as soon as it is done, so that a run
 * which stops early keeps what it has and the next one starts with the rest.
 */
async function download(model: ModelRecord, context: ServiceContext): Promise<void> {
  const { srcPath = "" } = model;
  const known = changeSets[srcPath] ?? { repository: "", waiting: 0 };
  const memory = memoryOf(context);
  // A cancellation of an earlier download must not end this one.
  memory.isCancelled = false;
  // Taken once, before the loop: the applied count grows with each round, and a total worked out
  // anew would shrink while `done` rises.
  const total = waitingFor(srcPath, known, context);
  let done = 0;
  while (done < total) {
    const item = done + 1;
    for (const part of [0, 0.5]) {
      // Each change set reports at its start and at its half. With `total` 4 and `done` 1 that is
      // 25 and then 38, rounded from 37.5.
      const progress = Math.round(((done + part) / total) * 100);
      const message = hostText("updatingModel");
      context.signal("MVC.Progress.ChangeSetsDownload", { srcPath, progress, item, total, message });
      await context.delay(stepTime);
    }
    // Checked before the change set is recorded, so the one under way counts as failed. `failsAt`
    // is compared with the position in this run, counted from 1; without it, or with 0, no change
    // set fails for that reason.
    if (memory.isCancelled || isOffline() || (known.failsAt && item >= known.failsAt)) break;
    done = item;
    // Read again in each round, and spread, so that the counts of other models are kept.
    const before = applied(context);
    context.store.set(appliedKey, { ...before, [srcPath]: (before[srcPath] ?? 0) + 1 });
  }
  // Whatever wasn't reached counts as failed: 5 in total with 2 done gives 3. With nothing waiting
  // the loop is skipped and the answer reports 0.
  const answer = { srcPath, failedItems: total - done, wasCanceled: memory.isCancelled };
  context.signal("MVC.Response.ChangeSetsDownload", answer);
}

export const changeSetService: Service = {
  "MVC.Request.ChangeSetsHasProperties": ({ model, iteration }, { delay, signal }) => {
    const known = changeSets[model.srcPath];
    // Stays undefined for a model that the server has nothing for, which the answer turns into
    // null.
    const properties = known && {
      ChangeSetsFullyQualifiedServerName: server,
      ChangeSetsRepository: known.repository,
    };
    const answer = { iteration, modelInfo: model, properties: properties ?? null };
    // Even without a wait the signal goes out only after the handler has returned.
    delay(0).then(() => signal("MVC.Response.ChangeSetsHasProperties", answer));
  },
  "MVC.Request.ChangeSetsCounter": (question, context) => {
    const { srcPath } = question.modelInfo;
    const known = changeSets[srcPath];
    const { credentials } = logInsOf(context);
    const { username, password } = guarded.user;
    // Without a network nobody knows of any, and a name and a password would be asked for in vain.
    const isRefused =
      !isOffline() &&
      known.repository === guarded.repository &&
      !(credentials?.username === username && credentials.password === password);
    const result = isRefused
      ? {
          changeSets: 0,
          isError: true,
          loginFailed: true,
          credentials: { username: credentials?.username },
          error: { MessageTitle: hostText("signOn"), Message: hostText("signOnRefused") },
        }
      : { changeSets: isOffline() ? 0 : waitingFor(srcPath, known, context), isError: false };
    // The question goes back with the result, whose fields win where both have one of the same
    // name.
    context
      .delay(stepTime)
      .then(() => context.signal("MVC.Response.ChangeSetsCounter", { ...question, ...result }));
  },
  /** Answered when it has begun. */
  "MVC.Request.ChangeSetsDownload": (model, context) => {
    download(model, context);
  },
  "Orvendel.Message.ChangeSetsCancel": (_, context) => {
    memoryOf(context).isCancelled = true;
  },
  "Orvendel.Message.SaveKtpRepositoryCredentials": ({ username, password }, context) => {
    // The automatic uploads check the same log-in, so a name and password saved here count for
    // them too, and clearing them does as well.
    logInsOf(context).credentials = { username, password };
  },
  "Orvendel.Message.ClearChangeSetsCredentials": (_, context) => {
    logInsOf(context).credentials = null;
  },
};
