/** What the dialogs ask of the host, which answers by signals. */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MU_MSG_ZendryHandler_SignIn } from "../../MobileUtils/gen/messages.ts";
import { DismissSpinner, patience, ShowSpinner, type SpinnerOwner } from "../signIn/dialogSpinner.ts";

/** With an empty password the user is signed out. */
export function signInMessage(username: string, password: string): Message {
  const user = { username, password };
  return new Message(MU_MSG_ZendryHandler_SignIn, { Data: user, ...user });
}

/**
 * Sends the message, and covers the screen until the dialog dismisses its card at the host's signal. A host that refuses the
 * message, or sends no signal in time, has failed: then the card goes by itself.
 */
export function askAndWait(
  dialog: SpinnerOwner,
  caption: string,
  message: Message,
  onFailure: () => void,
): void {
  ShowSpinner(dialog, caption);
  const card = dialog.m_spinner;
  const fail = () => {
    if (!card || dialog.m_spinner !== card) return;
    DismissSpinner(dialog);
    onFailure();
  };
  MobileVyl.Messages.Send(message).Catch(fail);
  dialog._CallLater(fail, patience);
}
