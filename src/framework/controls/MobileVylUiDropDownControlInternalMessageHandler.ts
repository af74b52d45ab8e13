/**
 * Passes the back button and changes of the screen's size on to every drop-down. Others hear of them as well, except of a back
 * button that closed options.
 */
import { QvCreateCallbackContext } from "../bridge/globals.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiDropDownControl } from "./MobileVylUiDropDownControl.ts";

/**
 * Both callbacks are made once per handler and kept in fields, so registering passes the same
 * objects each time.
 */
export class MobileVylUiDropDownControlInternalMessageHandler {
  readonly m_messageListeners: MobileVylUiDropDownControl[] = [];

  readonly m_onContextScreenChangeAndroid = QvCreateCallbackContext(
    (widthChange: number, heightChange: number) => {
      // Goes through a copy, because a control that unregisters while it is told would shift the
      // live array and make the loop skip its neighbour.
      for (const control of [...this.m_messageListeners]) {
        control._OnContextScreenChangeAndroid(widthChange, heightChange);
      }
      return false;
    },
    this,
  );
  readonly m_onBackButtonPressed = QvCreateCallbackContext(() => {
    // `map` asks every control before the answers are looked at; `some` would stop at the first
    // true and leave the rest uninformed. Answers of false, true, false give true.
    const taken = [...this.m_messageListeners].map((control) => control._OnBackButtonPressed());
    return taken.includes(true);
  }, this);

  OnContextCreated(): void {
    // Without a context neither line does anything, so this has to run once `s_context` is set.
    mobilevyl.s_context?.RegisterScreenChangeAndroidMessageListener(this.m_onContextScreenChangeAndroid);
    mobilevyl.s_context?.RegisterBackButtonPressedAndroidMessageListener(this.m_onBackButtonPressed);
  }
  RegisterDropDownControl(control: MobileVylUiDropDownControl): void {
    // A control that registers twice is kept once, so a single unregister is enough.
    if (!this.m_messageListeners.includes(control)) this.m_messageListeners.push(control);
  }
  UnregisterDropDownControl(control: MobileVylUiDropDownControl): void {
    const index = this.m_messageListeners.indexOf(control);
    // An unknown control gives -1, and `splice(-1, 1)` would take out the last one instead.
    if (index >= 0) this.m_messageListeners.splice(index, 1);
  }
}
