/** A dialog with buttons of the caller's. Shown through `MobileVylUiDialog.CustomDialog`. */
import { attempt } from "../bridge/log.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { release } from "../bridge/release.ts";
import { unseenTime } from "../views/hastyPresses.ts";

export class MobileVylUiCustomDialog {
  m_callback: ((key: string) => void) | null = null;
  readonly m_id = mobilevyl.uid();
  readonly m_jsonOptions: string;
  m_platformTarget: HostHandle | null;
  __destroyed = false;

  constructor(options: string) {
    this.m_jsonOptions = options;
    // The host may bind its answer while it makes the dialog.
    mobilevyl.s_views.set(this.m_id, this);
    this.m_platformTarget = native.s_com_quorvel_android_vyl_ScriptUi_createSpecialDialog.Call(
      mobilevyl.s_context?.GetPlatformTarget(),
      this.m_id,
      options,
    );
  }

  SetCallback(callback?: ((key: string) => void) | null): void {
    this.m_callback = callback ?? null;
  }
  Show(): void {
    native.s_android_app_Dialog_show.Call(this.m_platformTarget);
    // Until it can be seen, presses still reach the page.
    mobilevyl.s_context?.RequestDelayedCallback(() => {
      if (!this.__destroyed) mobilevyl.s_context?.RegisterPointerDownMessageListener(this._onPagePressed);
    }, unseenTime);
  }
  /**
   * While it is there, it takes all presses. So it has gone, and the host hasn't told: some don't when people press beside it. That
   * counts as a no, but not before the press has done what it is for: what follows may take the page away from under the finger.
   */
  _onPagePressed = () => {
    mobilevyl.s_context?.RequestDelayedCallback(() => {
      // It may have come late, after the press.
      this.Dismiss();
      this._OnOptionPicked("");
    }, unseenTime);
  };

  /** As the button does that cancels. A host that can't do it leaves the dialog where it is. */
  Dismiss(): void {
    if (this.__destroyed) return;
    attempt("dismissing a dialog", () =>
      native.s_android_app_AlertDialog_dismiss.Call(this.m_platformTarget),
    );
  }

  /** The host calls it with the key of the picked button. Only the first pick counts. */
  _OnOptionPicked(key: string): void {
    const callback = this.m_callback;
    this._OnDestroy();
    callback?.(key);
  }
  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    mobilevyl.s_context?.UnregisterPointerDownMessageListener(this._onPagePressed);
    this.m_callback = null;
    release(this.m_platformTarget);
    this.m_platformTarget = null;
    mobilevyl.s_views.delete(this.m_id);
  }
}
