/**
 * The app's global object, under which its screens and hosts find what the whole app shares. At the start come the classes and
 * functions that `members.ts` exports.
 */

import type { MobileVylUiView } from "../framework/ui.ts";
import { L10nConsts } from "../gen/l10n.ts";
import type { ModelRecord } from "../MobileUtils/records.ts";
import type { ZendrySignInHandler } from "../MobileUtils/ZendrySignInHandler.ts";
import type { LoadingView } from "../OstrelUi/dialogs/LoadingView.ts";
import type * as members from "./members.ts";

const shared = {
  /** The app's texts by name. Read them when they show: the table changes with the language. */
  l10n: L10nConsts,

  /** The project that comes with the app. */
  SampleProjectId: "00000000-0000-0000-0000-000000000000",
  /** Models whose user did not want to sign on to their repository, by `GetRepositoryKey`. */
  SkippedKtpRepositories: {} as Record<string, ModelRecord[]>,

  /** Keeps the keyboard open at the drawer's next change of tabs. */
  SkipDismissKeyboard: false,
  /** How many of the drawer's close messages are to leave the keyboard alone: those that it sends without having closed. */
  DrawerClosesToSkip: 0,

  zendrySignInHandler: null as ZendrySignInHandler | null,
  /** Whether the desktop client signs the user in and out. Not known until the host has said it. */
  s_useZendryClient: undefined as boolean | undefined,

  // What covers the screen while the user waits.
  loadingView: null as MobileVylUiView | null,
  blankView: null as MobileVylUiView | null,
  blankParent: null as MobileVylUiView | null,
  s_spinnerViews: {} as Record<string, LoadingView | undefined>,
};

export const OrvendelUi = shared as typeof shared & typeof members;
