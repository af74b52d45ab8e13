/**
 * Signing in and out with the sample accounts. Neither password nor token is kept. Who is signed in is remembered from run to
 * run; after a sign-out, only that he was the last one.
 */
import { onPost } from "../../bridge/messages.ts";
import { isOffline, whenOnline } from "../../bridge/network.ts";
import { areUserRecordsHidden, leaveRecords } from "../../bridge/records.ts";
import { hostText } from "../../bridge/strings.ts";
import { type Account, accounts, licenceAgreement, samplePassword } from "../../sample/services/account.ts";
import { saveLocalState } from "../framework.ts";
import { timesLetGo } from "../letGo.ts";
import { memory, type ServiceContext, ServiceError, type UtilityService } from "../service.ts";
import { deleteUserData, hideUserData, showUserData } from "./userData.ts";

/**
 * What a user has begun counts for him: once another one has signed in, it writes nothing any more among what belongs to the user.
 * After a session that has run out, whoever holds the device finds nothing of the user's, as if he had never worked here; all of
 * it is there again once he has signed in.
 */
export function contextOfRequest(run: ServiceContext): ServiceContext {
  const { store } = run;
  const user = store.get(lastUserKey);
  const isHidden = areUserRecordsHidden();
  const isUsers = (key: string) => key.startsWith("user.") && key !== sessionKey;
  const get = (key: string) => (isHidden && isUsers(key) ? undefined : store.get(key));
  const set = (key: string, value: unknown) => {
    if (isUsers(key) && (isHidden || store.get(lastUserKey) !== user)) return;
    store.set(key, value);
  };
  const before = timesLetGo();
  const isOver = () => timesLetGo() !== before;
  // Nor is there anything for those who have never signed in.
  const isSessionOut = isHidden || user === undefined;
  return { ...run, run, isSessionOut, isOver, store: { ...store, get, set } };
}

interface Session {
  userName: string;
  /** False once the session has run out. */
  isSignedIn: boolean;
  /** In milliseconds since 1970. */
  end?: number;
}

const sessionKey = "user.session";
const lastUserKey = "account.lastUser";
const licenceKey = "account.licenceAcceptedBy";

/** Also when somebody else has begun to sign in since, and has declined the licence. */
const hasRunOut = ({ store }: ServiceContext): boolean =>
  store.get(lastUserKey) !== undefined && store.get(sessionKey)?.isSignedIn !== true;

const memoryOf = memory(() => ({
  /** Has signed in, but not accepted the licence agreement yet. */
  undecided: null as Account | null,
  isSessionOver: false,
}));

export const acceptedBy = ({ store }: ServiceContext): string[] => store.get(licenceKey) ?? [];
export const findAccount = (userName: unknown) => accounts.find((account) => account.userName === userName);

export function acceptLicence(account: Account, context: ServiceContext): void {
  context.store.set(licenceKey, [...acceptedBy(context), account.userName]);
  begin(account, context);
}

/** The layer only reads these. Without a session they are cleared. */
function publish({ state, store }: ServiceContext): void {
  const session: Session | undefined = store.get(sessionKey);
  state.set("QuorvelZendry_UserName", session?.userName);
  state.set("QuorvelZendry_DisplayUserName", findAccount(session?.userName)?.displayName);
  state.set("QuorvelZendry_UserId", session?.userName);
  state.set("QuorvelZendry_UserAvatarPath", undefined);
  state.set("QuorvelZendry_SignedIn", session?.isSignedIn ?? false);
}

/** Without one nobody is signed in. */
export function setSession(session: Session | undefined, context: ServiceContext): void {
  context.store.set(sessionKey, session);
  publish(context);
}

export function begin({ userName, sessionLength }: Account, context: ServiceContext): void {
  const lastUser = context.store.get(lastUserKey);
  // A session that ran out has left everything in its place.
  if (lastUser && lastUser !== userName) deleteUserData(context);
  else showUserData(context);
  context.store.set(lastUserKey, userName);
  const end = sessionLength && Date.now() + sessionLength;
  setSession({ userName, isSignedIn: true, ...(end && { end }) }, context);
  endInTime(context);
}

function expire(context: ServiceContext): void {
  const session: Session | undefined = context.store.get(sessionKey);
  if (session) setSession({ ...session, isSignedIn: false }, context);
}

/** At the next screen: what the user was at is saved while his last one closes. */
function hideAfterSession(context: ServiceContext): void {
  if (hasRunOut(context)) hideUserData(context);
}

/** People are told, and what they are at is saved. Another tab may have noted it first. */
function tellExpired(context: ServiceContext): void {
  if (!context.state.get("QuorvelZendry_SignedIn")) return;
  expire(context);
  context.signal("MU.ZendrySignInHandler.TokenExpired");
}

/** Without a network nobody could sign in again: until there is one, people go on. */
async function endInTime(context: ServiceContext): Promise<void> {
  const { end }: Partial<Session> = context.store.get(sessionKey) ?? {};
  if (!end) return;
  await context.delay(end - Date.now());
  await whenOnline();
  if (context.store.get(sessionKey)?.end === end) tellExpired(context);
}

function signIn(account: Account, ignoreLastUser: unknown, context: ServiceContext) {
  const lastUser = context.store.get(lastUserKey);
  if (lastUser && lastUser !== account.userName && !ignoreLastUser) {
    throw new ServiceError({
      MessageTitle: hostText("anotherUser"),
      Message: hostText("anotherUserQuestion", lastUser),
      AnotherUser: true,
      AnotherUserName: lastUser,
    });
  }
  hideAfterSession(context);
  if (account.isRefused) {
    throw new ServiceError({
      MessageTitle: hostText("signIn"),
      Message: hostText("userRefused", account.displayName),
    });
  }
  if (!acceptedBy(context).includes(account.userName)) {
    memoryOf(context).undecided = account;
    return { Eula: licenceAgreement };
  }
  begin(account, context);
  return {};
}

/** Another tab may have signed somebody in or out: what shows here would be none of his. */
function followOtherTabs(context: ServiceContext, startAnew: () => void): void {
  const { store, state } = context;
  const session: Session | undefined = store.get(sessionKey);
  const userThere = session?.isSignedIn ? session.userName : undefined;
  const userHere = state.get("QuorvelZendry_SignedIn") ? state.get("QuorvelZendry_UserName") : undefined;
  if (userThere === userHere) return;
  if (session?.userName === userHere) {
    tellExpired(context);
    return;
  }
  const lastHere = state.get("QuorvelZendry_UserName");
  if (lastHere && lastHere !== store.get(lastUserKey)) leaveRecords();
  startAnew();
}

/** Puts the user of the last run into the application state. Before the layer starts. */
export function restoreAccount(context: ServiceContext, startAnew = () => {}): void {
  const session: Session | undefined = context.store.get(sessionKey);
  if (session?.end && session.end <= Date.now() && !isOffline()) expire(context);
  else publish(context);
  endInTime(context);
  const hide = () => hideAfterSession(context);
  hide();
  onPost("Orvendel.Message.FrontstageOpened", hide);
  // A session's end stores several things. Chromium's tab may crash when it is told to load anew while it does so.
  const life = new AbortController();
  const startOnce = () => {
    life.abort();
    startAnew();
  };
  // Browsers don't tell of storage while they keep a page that people have left, and maybe late after a tab has slept.
  for (const event of ["storage", "pageshow", "visibilitychange"])
    globalThis.addEventListener?.(event, () => followOtherTabs(context, startOnce), life);
}

/** As if the last user had signed in again, or else the first sample user, and gone through the guide. */
export function beSignedIn(context: ServiceContext): void {
  begin(findAccount(context.store.get(lastUserKey)) ?? accounts[0], context);
  saveLocalState(context, { namespace: "Orvendel", key: "QSG.LastShownVersion", value: 505 });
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
    expire(context);
    context.delay(0).then(() => context.signal("MU.ZendrySignInHandler.TokenExpired"));
  },
  "MU.ZendrySignInHandler.GetFederatedSignInUrl": () =>
    `https://identity.example.com/signin?wa=wsignin1.0&wtrealm=${encodeURIComponent("https://orvendel.example.com/")}`,

  "MU.ZendrySignInHandler.SignInWithCredentials": async ({ Username, Password, IgnoreLastUser }, context) => {
    await context.delay(500);
    const account = findAccount(Username);
    if (!account || Password !== samplePassword) {
      throw new ServiceError({ MessageTitle: hostText("signIn"), Message: hostText("wrongPassword") });
    }
    return signIn(account, IgnoreLastUser, context);
  },
  "MU.ZendrySignInHandler.SignInWithToken": async ({ Token, IgnoreLastUser }, context) => {
    await context.delay(500);
    const account = findAccount(/<saml:NameID>([^<]*)/.exec(String(Token))?.[1]);
    if (!account)
      throw new ServiceError({ MessageTitle: hostText("signIn"), Message: hostText("signInInvalid") });
    return signIn(account, IgnoreLastUser, context);
  },

  "MU.ZendrySignInHandler.AcceptEula": (_, context) => {
    const { undecided } = memoryOf(context);
    if (!undecided) return;
    acceptLicence(undecided, context);
    memoryOf(context).undecided = null;
  },
  "MU.ZendrySignInHandler.SignOut": (_, context) => {
    memoryOf(context).undecided = null;
    setSession(undefined, context);
  },
};
