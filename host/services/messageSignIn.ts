/** Signing in and out by messages, whose outcome comes as signals: for the dialogs that work so. */
import { licenceAgreement, samplePassword } from "../sample/services/account.ts";
import { acceptedBy, acceptLicence, begin, findAccount, setSession } from "./account.ts";
import type { Service, ServiceContext } from "./service.ts";

/**
 * Looked up afresh at each call, so it follows the user name in the state; callers must expect
 * undefined.
 */
const currentAccount = ({ state }: ServiceContext) => findAccount(state.get("QuorvelZendry_UserName"));

export const messageSignInService: Service = {
  "Ostrel.Message.Zendry.SignIn": async ({ Data: { username, password } }, context) => {
    await context.delay(500);
    // A request without a password signs out, and is answered by the signal for that instead of a
    // failure.
    if (!password) {
      setSession(undefined, context);
      context.signal("Ostrel.Message.Zendry.SignOut_Succeeded");
      return;
    }
    const account = findAccount(username);
    // An unknown name, a refused account and a wrong password all get the same message, so the
    // dialog can't tell them apart.
    if (!account || account.isRefused || password !== samplePassword) {
      const message = "The user name or the password is wrong.";
      context.signal("Ostrel.Message.Zendry.SignIn_Failed", { message });
      return;
    }
    // The name stands at once, but nobody is signed in before the agreement.
    if (acceptedBy(context).includes(account.userName)) begin(account, context);
    else setSession({ userName: account.userName, isSignedIn: false }, context);
    // Sent even while the agreement is still to be accepted; CheckEula is what tells the two cases
    // apart.
    context.signal("Ostrel.Message.Zendry.SignIn_Succeeded");
  },
  "ZendrySpaces.Message.CheckEula": async (_, context) => {
    await context.delay(500);
    const accepted = acceptedBy(context).includes(currentAccount(context)?.userName ?? "");
    context.signal("ZendrySpaces.Message.EulaStatus", { data: { accepted, EULA: licenceAgreement } });
  },
  "ZendrySpaces.Message.AcceptEula": async (_, context) => {
    await context.delay(500);
    const account = currentAccount(context);
    // With no current account nothing is stored, and the answer below says accepted: false.
    if (account) acceptLicence(account, context);
    context.signal("ZendrySpaces.Message.EulaStatus", { data: { accepted: account !== undefined } });
  },
  "ZendrySpaces.Message.SetEulaToken": () => {},
};
