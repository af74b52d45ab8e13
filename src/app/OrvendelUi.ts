/**
 * The app's global object, under which its screens and hosts find what the whole app shares. At the start come the classes and
 * functions that `members.ts` exports.
 */
import { L10nConsts } from "../gen/l10n.ts";
import type * as members from "./members.ts";

const shared = {
  /** The app's texts by name. Read them when they show: the table changes with the language. */
  l10n: L10nConsts as Record<string, string>,

  /** The project that comes with the app. */
  SampleProjectId: "00000000-0000-0000-0000-000000000000",
  /** Models whose user did not want to sign on to their repository, by `GetRepositoryKey`. */
  SkippedKtpRepositories: {} as Record<string, object[]>,
};

export const OrvendelUi = shared as typeof shared & typeof members;
