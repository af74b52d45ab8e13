import { OstrelUiOskanSignIn, type SignInTexts, sharedNames } from "../signIn/OstrelUiOskanSignIn.ts";

/** The texts of these dialogs. They come with those of the app's own sign-in. */
export const OstrelUiZendrySignOn = {
  names: sharedNames,
  get l10n(): SignInTexts {
    return OstrelUiOskanSignIn.l10n;
  },
};
