/**
 * Signing in and out. Every user name is welcome with any password; neither password nor token is kept. The last user
 * is remembered from run to run.
 */
import { account, licenceAgreement } from "../sample/services/account.ts";
import { saveLocalState } from "./framework.ts";
import { memory, type ServiceContext, ServiceError, type UtilityService } from "./service.ts";

interface LastUser {
  userName: string;
  isSignedIn: boolean;
}

const userKey = "account.user";
const licenceKey = "account.licenceAcceptedBy";

const memoryOf = memory(() => ({
  /** Has signed in, but not accepted the licence agreement yet. */
  undecidedUser: null as string | null,
  isSessionOver: false,
}));

const acceptedBy = ({ store }: ServiceContext): string[] => store.get(licenceKey) ?? [];

function publish({ userName, isSignedIn }: LastUser, { state }: ServiceContext): void {
  state.set("QuorvelZendry_UserName", userName);
  state.set("QuorvelZendry_DisplayUserName", userName === account.userName ? account.displayName : userName);
  state.set("QuorvelZendry_UserId", userName);
  state.set("QuorvelZendry_SignedIn", isSignedIn);
}

function setUser(user: LastUser, context: ServiceContext): void {
  context.store.set(userKey, user);
  publish(user, context);
}

function signIn(userName: string, context: ServiceContext) {
  if (!acceptedBy(context).includes(userName)) {
    memoryOf(context).undecidedUser = userName;
    return { Eula: licenceAgreement };
  }
  setUser({ userName, isSignedIn: true }, context);
  return {};
}

/** Puts the user of the last run into the application state. Before the layer starts. */
export function restoreAccount(context: ServiceContext): void {
  const user = context.store.get(userKey);
  if (user) publish(user, context);
}

/** As if the sample user had signed in, and gone through the guide. */
export function beSignedIn(context: ServiceContext): void {
  setUser({ userName: account.userName, isSignedIn: true }, context);
  saveLocalState(context, { namespace: "Orvendel", key: "QSG.LastShownVersion", value: 505 });
}

function signOut(context: ServiceContext): void {
  const user = context.store.get(userKey);
  if (user) setUser({ ...user, isSignedIn: false }, context);
}

/** From now on the user has to sign in again. The layer hears of it at its next question. */
export function endSession(context: ServiceContext): void {
  memoryOf(context).isSessionOver = true;
}

export const accountService: UtilityService = {
  "MU.ZendrySignInHandler.ShouldUseZendryClient": () => ({ UseZendryClient: false }),
  "MU.ZendrySignInHandler.CheckIfTokenExpired"(_, context) {
    if (!memoryOf(context).isSessionOver) return;
    memoryOf(context).isSessionOver = false;
    signOut(context);
    context.delay(0).then(() => context.signal("MU.ZendrySignInHandler.TokenExpired"));
  },
  "MU.ZendrySignInHandler.GetFederatedSignInUrl": () => "signin.html?wtrealm=urn%3Aorvendel",

  "MU.ZendrySignInHandler.SignInWithCredentials": async ({ Username, Password }, context) => {
    await context.delay(500);
    if (!Username || !Password) {
      throw new ServiceError({ MessageTitle: "Sign In", Message: "The user name or the password is wrong." });
    }
    return signIn(Username, context);
  },
  "MU.ZendrySignInHandler.SignInWithToken": async ({ IgnoreLastUser }, context) => {
    await context.delay(500);
    const lastUser = context.store.get(userKey)?.userName ?? account.userName;
    if (lastUser !== account.userName && !IgnoreLastUser) {
      throw new ServiceError({
        MessageTitle: "Another User",
        Message: `${lastUser} signed in last on this device. Do you want to sign in all the same?`,
        AnotherUser: true,
        AnotherUserName: lastUser,
      });
    }
    return signIn(account.userName, context);
  },

  "MU.ZendrySignInHandler.AcceptEula": (_, context) => {
    const { undecidedUser: userName } = memoryOf(context);
    if (!userName) return;
    context.store.set(licenceKey, [...acceptedBy(context), userName]);
    setUser({ userName, isSignedIn: true }, context);
    memoryOf(context).undecidedUser = null;
  },
  "MU.ZendrySignInHandler.SignOut": (_, context) => {
    memoryOf(context).undecidedUser = null;
    signOut(context);
  },
};
