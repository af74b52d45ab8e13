/** The texts of the dialogs with which people sign in and out. */
import { englishTexts } from "../../gen/englishTexts.ts";
import { GetLocalizedStrings } from "../text/localisation.ts";

/** Those that the message-based dialogs show as well. */
export const sharedNames = [
  "OSTREL_SingleSignOn",
  "OSTREL_DontHaveAnAccount",
  "OSTREL_SignUp",
  "OSTREL_Email",
  "OSTREL_Password",
  "OSTREL_ForgotPassword",
  "OSTREL_SignIn",
  "OSTREL_SignUpSuggestion",
  "OSTREL_SignUpSuggestionLink",
  "OSTREL_EmailAndPasswordRequired",
  "OSTREL_Error",
  "OSTREL_Warning",
  "OSTREL_SignInFailed",
  "OSTREL_UnknownError",
  "OSTREL_SignInAs",
  "OSTREL_SignOut",
  "OSTREL_SigningInDotDotDot",
  "OSTREL_EulaAccept",
  "OSTREL_EulaDecline",
  "OSTREL_EulaAgree",
  "OSTREL_EulaHeader",
  "OSTREL_EulaChecking",
  "OSTREL_EulaAccepting",
] as const;
const names = [
  "BUTTON_Cancel",
  "BUTTON_Retry",
  "LABEL_Error",
  "TEXT_CouldNotConnect",
  ...sharedNames,
  "OSTREL_SignInConnecting",
  "OSTREL_SigningOut",
  "OSTREL_ZendryClientSignIn",
  "OSTREL_SignInHandledByZC",
] as const;

export type SignInTexts = Record<(typeof names)[number], string>;

const english: SignInTexts = englishTexts("OstrelUi", names);

/** `l10n` is replaced as a whole with each answer: read it when a view is made. */
export const OstrelUiOskanSignIn = { names, l10n: english };

/** Fetches the texts in the user's language. What the host lacks is English. */
export function loadSignInTexts(): void {
  GetLocalizedStrings("OstrelUi", names, (answer) => {
    const translated = names.flatMap((name) => {
      const text = answer[name];
      return typeof text === "string" && text ? [[name, text]] : [];
    });
    OstrelUiOskanSignIn.l10n = { ...english, ...Object.fromEntries(translated) };
  });
}
