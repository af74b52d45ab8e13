/**
 * Following the device's position in the model: off, the place is shown, the view follows it, the view turns with the compass as
 * well. Each press of the button goes one step on. The application state's key says where the cycle stands, since other panes
 * write it, too; the host finds the position, draws it and moves the view by that key.
 */
import { OrientationMode } from "../framework/bridge/enums.ts";
import { inTime } from "../framework/bridge/inTime.ts";
import { locationServices } from "../framework/bridge/LocationServicesManager.ts";
import { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { Promise } from "../framework/bridge/Promise.ts";
import {
  ConfigurableUiManager,
  type TaskManager,
  type VylViewportControl,
} from "../framework/screens/index.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { FTI_GPS_START_TRACKING, FTI_GPS_STOP_TRACKING } from "../gen/features.ts";
import {
  APPSTATE_GPS_Allowed,
  APPSTATE_GPS_State,
  APPSTATE_GPS_TriggeredByUser,
  APPSTATE_HasCompass,
} from "../gen/keys.ts";
import {
  ORVENDEL_MESSAGE_CancelSearch,
  ORVENDEL_MESSAGE_GPS,
  ORVENDEL_MESSAGE_GPSStart,
  ORVENDEL_MESSAGE_GPSStop,
} from "../gen/messages.ts";
import { Analytics } from "../OstrelUi/services/Analytics.ts";
import { logFlurry } from "./logFlurry.ts";

export const GPS_STATE_OFF = 0;
export const GPS_STATE_DECORATE = 1;
export const GPS_STATE_CENTER = 2;
export const GPS_STATE_CENTER_ROTATE = 3;

const unset = -1;

/** As the host's location services report it. */
const ProviderStatus = {
  NotDetermined: 0,
  Disabled: 1,
  Enabled: 2,
  TemporarilyUnavailable: 3,
  Available: 4,
  OutOfService: 5,
  LocationUnavailable: 6,
  Initializing: 7,
};
const unusable = [ProviderStatus.NotDetermined, ProviderStatus.Disabled, ProviderStatus.LocationUnavailable];

const isDesktop = () => MobileVylUiContext.GetContext().IsWpfPlatform();
const openFrontstage = () => ConfigurableUiManager.GetManager().Frontstage();
const { AbstractUiState, Messages } = MobileVyl;

export class GPS {
  static readonly enums = { ProviderStatus };

  static m_disabled = false;
  /** As this object recorded it last. Other panes may have written the key since. */
  static m_state: number | null = null;
  /** What comes back when the menu closes. */
  static m_lastState: number | null = null;

  static UpdateButton(): void {
    openFrontstage()
      ?.GetControl<TaskManager>("taskManager")
      ?.GetItem(ORVENDEL_MESSAGE_GPS, (item) => item?.Update());
  }

  static SetDisabled(value: boolean): void {
    GPS.m_disabled = value;
    AbstractUiState.SetValue(APPSTATE_GPS_Allowed, !value);
    GPS.UpdateButton();
  }
  static Disable(): void {
    GPS.SetDisabled(true);
  }
  static CheckStatus(): void {
    locationServices.getServicesEnabled((answer) => {
      if (unusable.includes(answer?.providerStatus)) GPS.Disable();
    });
  }

  /** A model has opened on a desktop: its place is shown. Whoever follows it already goes on as he is. */
  static Prep(): void {
    AbstractUiState.SetValue(APPSTATE_GPS_Allowed, true);
    GPS.SetDisabled(false);
    AbstractUiState.GetValue(APPSTATE_GPS_State, unset).Then((state) => {
      if (state !== GPS_STATE_OFF) return;
      Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_GPS, { triggeredByUser: false }));
    });
    GPS.CheckStatus();
  }

  static Start(): void {
    if (GPS.m_disabled) return;
    if (!isDesktop()) {
      Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_GPSStart, {}));
      return;
    }
    tryOnDesktop(() => {
      locationServices.beginTracking({ accuracy: 1, continuous: true });
      GPS.CheckStatus();
    });
  }

  /**
   * Also while disabled. To remember the state, call it before you write another one. What is remembered already stays when there
   * is nothing to remember: a menu that is pulled back while it shuts opens twice.
   */
  static Stop(rememberOldState = false): void {
    if (rememberOldState) {
      AbstractUiState.GetValue(APPSTATE_GPS_State, unset).Then((state) => {
        if (state > GPS_STATE_OFF) GPS.m_lastState = state;
      });
    }
    if (isDesktop()) tryOnDesktop(() => locationServices.endTracking());
    else Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_GPSStop, {}));
  }

  /** Nobody is followed any more until somebody asks for it, not even when the menu closes. */
  static End(): void {
    GPS.m_lastState = null;
    GPS.Stop();
    AbstractUiState.SetValue(APPSTATE_GPS_State, GPS_STATE_OFF);
  }

  static RestoreState(): void {
    if (GPS.m_lastState === null) return;
    const state = GPS.m_lastState;
    GPS.m_lastState = null;
    GPS.Start();
    record(state, false);
  }

  /**
   * The view is to show something else: it no longer follows the position, which stays shown. Settles in any case, so that
   * nobody waits for a state that can't be read.
   */
  static StopFollowing(): Promise<void> {
    return inTime(AbstractUiState.GetValue(APPSTATE_GPS_State, GPS_STATE_OFF)).Then(
      (state) => {
        if (state === GPS_STATE_CENTER || state === GPS_STATE_CENTER_ROTATE)
          AbstractUiState.SetValue(APPSTATE_GPS_State, GPS_STATE_DECORATE);
      },
      () => {},
    );
  }

  /** A press of the button: the next step, from whatever the key says. */
  static RespondToMessage(message: Message): void {
    const { triggeredByUser = true } = message.GetData() ?? {};
    Promise.All([
      AbstractUiState.GetValue(APPSTATE_GPS_State, unset),
      AbstractUiState.GetValue(APPSTATE_HasCompass, false),
    ]).Then(([state, hasCompass]) => {
      const viewport = openFrontstage()?.GetControl<VylViewportControl>("vylView");
      viewport?.CancelAlignWithGyroscope();
      const next = goOn(state, hasCompass, viewport);
      if (next !== null && !GPS.m_disabled) record(next, triggeredByUser === true);
    });
  }
}

function record(state: number, triggeredByUser: boolean): void {
  GPS.m_state = state;
  AbstractUiState.SetValue(APPSTATE_GPS_TriggeredByUser, triggeredByUser);
  AbstractUiState.SetValue(APPSTATE_GPS_State, state);
}

function tryOnDesktop(call: () => void): void {
  try {
    call();
  } catch {
    GPS.Disable();
  }
}

/** Does what the step takes, and gives the state after it. */
function goOn(state: unknown, hasCompass: boolean, viewport?: VylViewportControl | null): number | null {
  switch (state) {
    case GPS_STATE_OFF:
      Analytics.trackFeature(FTI_GPS_START_TRACKING);
      logFlurry("Start_GPS_tracking");
      GPS.Start();
      return GPS_STATE_DECORATE;
    case GPS_STATE_DECORATE:
      Messages.Send(new Message(ORVENDEL_MESSAGE_CancelSearch, { type: "view_search" }));
      return GPS_STATE_CENTER;
    case GPS_STATE_CENTER:
      if (!hasCompass) return end();
      viewport?.AlignWithGyroscope(true, OrientationMode.CompassHeading, true);
      GPS.Start();
      return GPS_STATE_CENTER_ROTATE;
    case GPS_STATE_CENTER_ROTATE:
      return end();
    default:
      return null;
  }
}

function end(): number {
  Analytics.trackFeature(FTI_GPS_STOP_TRACKING);
  logFlurry("Stop_GPS_tracking");
  GPS.Stop();
  return GPS_STATE_OFF;
}
