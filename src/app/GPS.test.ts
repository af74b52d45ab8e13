/*
 * Takes the GPS button through its cycle against a fake host. `state` plays the application
 * state's keys, which the class under test reads and writes through the host's answers, and
 * `heard` collects calls and writes in the order in which they arrive. A test presses, lets
 * pending promises settle and compares what `take` returns, which also empties the list for the
 * next step. The setup runs anew before each test, since `GPS` keeps its own state in static
 * fields.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../test/support/kitHost.ts";
import { Message } from "../framework/bridge/Message.ts";
import { ConfigurableUiManager } from "../framework/screens/index.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { APPSTATE_GPS_Allowed, APPSTATE_GPS_State, APPSTATE_HasCompass } from "../gen/keys.ts";
import { GPS } from "./GPS.ts";

let state: Record<string, unknown>;
/** What the host was asked for, and what was written. */
let heard: string[];
/** What the location services answer with. */
let providerStatus: number;

const viewport = {
  AlignWithGyroscope: (...values: unknown[]) => heard.push(`align ${values}`),
  CancelAlignWithGyroscope: () => heard.push("cancel"),
};
const manager = ConfigurableUiManager.GetManager();
const settle = () => new Promise((resolve) => setTimeout(resolve));
const take = () => heard.splice(0);

async function press(data?: object): Promise<string[]> {
  GPS.RespondToMessage(new Message("Orvendel.Message.GPS", data));
  await settle();
  return take();
}
/** As the app does it. */
async function openMenu(): Promise<void> {
  // Must come before the key is set to 0: `Stop(true)` reads the key to remember it, and a 0 would
  // leave it nothing to remember.
  GPS.Stop(true);
  state[APPSTATE_GPS_State] = 0;
  await settle();
}

beforeEach(() => {
  vi.restoreAllMocks();
  heard = [];
  providerStatus = 4;
  state = { [APPSTATE_GPS_State]: 0, [APPSTATE_HasCompass]: true };
  Object.assign(GPS, { m_disabled: false, m_state: null, m_lastState: null });
  // Any other control is null, so `UpdateButton` ends at its optional chaining.
  vi.spyOn(manager, "Frontstage").mockReturnValue({
    GetControl: (id: string) => (id === "vylView" ? viewport : null),
  } as never);
  host.answers.executeMobileVylPluginAction = (action, text) => {
    const { requestId, arg } = JSON.parse(text);
    if (requestId === "GetValue") {
      // A key that is missing gives the caller's default, which for the GPS state is -1: a value
      // that no step of the cycle knows.
      return JSON.stringify({ responseType: 1, value: state[arg.key] ?? arg.defaultValue });
    }
    if (requestId === "SetValue") {
      state[arg.key] = arg.value;
      heard.push(`${arg.key.split(".").at(-1)} ${arg.value}`);
    } else {
      heard.push(action);
      if (action === "beginTracking" && providerStatus === -1) throw new Error("no");
    }
    return JSON.stringify({ responseType: 1, providerStatus });
  };
  host.answers.__sendMobileVylMessageToUiThread = (type, text) => {
    if (type !== "LogFlurryEvent") heard.push(`${type.split(".").at(-1)}${text === "{}" ? "" : text}`);
  };
  host.answers.__sendMobileVylMessageToWorkThread = (type) => {
    if (type === "Orvendel.Message.CancelSearch") heard.push("CancelSearch");
  };
});

test("each press goes one step on, from the state that the key tells", async () => {
  const write = (next: number, isUser = true) => [`GPSStateTriggeredByUser ${isUser}`, `GPSState ${next}`];
  expect(await press({})).toEqual(["cancel", "GPSStart", ...write(1)]);
  expect(await press()).toEqual(["cancel", "CancelSearch", ...write(2)]);
  expect(await press({})).toEqual(["cancel", "align true,0,true", "GPSStart", ...write(3)]);
  // Only `true` itself counts as the user, so "yes" is written as false.
  expect(await press({ triggeredByUser: "yes" })).toEqual(["cancel", "GPSStop", ...write(0, false)]);
  // Another pane has written it.
  state[APPSTATE_GPS_State] = 2;
  state[APPSTATE_HasCompass] = false;
  expect(await press({})).toEqual(["cancel", "GPSStop", ...write(0)]);
  // With -1 as the state there is no next step. The cancel is heard all the same, because it comes
  // before the step is chosen.
  delete state[APPSTATE_GPS_State];
  expect(await press({})).toEqual(["cancel"]);
});

test("the menu's end brings back what was on, and only that", async () => {
  await press();
  await press();
  await openMenu();
  // The second call finds 0 in the key and must keep the 2 that the first one remembered.
  await openMenu();
  take();
  GPS.RestoreState();
  expect(take()).toEqual(["GPSStart", "GPSStateTriggeredByUser false", "GPSState 2"]);

  // The saved views have switched it off, and then the user.
  for (const off of [0, undefined]) {
    state[APPSTATE_GPS_State] = off;
    await openMenu();
    take();
    GPS.RestoreState();
    expect(take()).toEqual([]);
  }
});

test("on a desktop the place shows with the model, unless services are off", async () => {
  vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  const prepare = async () => {
    GPS.Prep();
    await settle();
    return take();
  };
  const own = 'GPS{"triggeredByUser":false}';
  expect(await prepare()).toContain(own);
  state[APPSTATE_GPS_State] = 2;
  expect(await prepare()).not.toContain(own);
  // Status 1 is `Disabled`, so the check at the end of `Prep` takes back the permission that
  // `Prep` has just written.
  providerStatus = 1;
  await prepare();
  expect(state[APPSTATE_GPS_Allowed]).toBe(false);
  state[APPSTATE_GPS_State] = 0;
  expect(await press()).toEqual(["cancel"]);
  providerStatus = -1;
  // Writes true to the key first, so that the false below can come only from `beginTracking`
  // throwing.
  GPS.SetDisabled(false);
  GPS.Start();
  expect(state[APPSTATE_GPS_Allowed]).toBe(false);
});
