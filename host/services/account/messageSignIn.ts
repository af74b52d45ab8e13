/** Signing in and out by messages, whose outcome comes as signals: for the dialogs that work so. */
import { hostText } from "../../bridge/strings.ts";
import { licenceAgreement, samplePassword } from "../../sample/services/account.ts";
import { type Service, type ServiceContext, ServiceError } from "../service.ts";
import { acceptedBy, acceptLicence, begin, findAccount, setSession } from "./account.ts";

const currentAccount = ({ state }: ServiceContext) => findAccount(state.get("QuorvelZendry_UserName"));

async function signIn(
  { username, password }: { username: string; password: string },
  context: ServiceContext,
) {
  await context.delay(500);
  if (!password) {
    setSession(undefined, context);
    return "SignOut_Succeeded";
  }
  const account = findAccount(username);
  if (!account || account.isRefused || password !== samplePassword) return "SignIn_Failed";
  // The name stands at once, but nobody is signed in before the agreement.
  if (acceptedBy(context).includes(account.userName)) begin(account, context);
  else setSession({ userName: account.userName, isSignedIn: false }, context);
  return "SignIn_Succeeded";
}

export const messageSignInService: Service = {
  "Ostrel.Message.Zendry.SignIn": async ({ Data: user }, context) => {
    const outcome = await signIn(user, context);
    context.signal(
      `Ostrel.Message.Zendry.${outcome}`,
      outcome === "SignIn_Failed" ? { message: hostText("wrongPassword") } : undefined,
    );
  },
  "ZendrySpaces.Message.CheckEula": async (_, context) => {
    await context.delay(500);
    const accepted = acceptedBy(context).includes(currentAccount(context)?.userName ?? "");
    context.signal("ZendrySpaces.Message.EulaStatus", { data: { accepted, EULA: licenceAgreement } });
  },
  "ZendrySpaces.Message.AcceptEula": async (_, context) => {
    await context.delay(500);
    const account = currentAccount(context);
    if (account) acceptLicence(account, context);
    context.signal("ZendrySpaces.Message.EulaStatus", { data: { accepted: account !== undefined } });
  },
  "ZendrySpaces.Message.SetEulaToken": () => {},
};

/** The same for whoever sends them as utility requests, and waits for the answer. */
export const zendryService: Service = {
  "Ostrel.Message.Zendry.SignIn": async (user, context) => {
    if ((await signIn(user, context)) === "SignIn_Failed")
      throw new ServiceError({ Message: hostText("wrongPassword") });
  },
  /** There is nothing to set up here. */
  "ZENDRY.Message.Setup": () => {},
};
