/** A message that waits for an answer, above everything else. The statics show one and return at once. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { release } from "../bridge/release.ts";
import { MobileVylUiCustomDialog } from "./MobileVylUiCustomDialog.ts";

const types = { alert: "DTA", confirm: "DTC" };
const confirmed = 1;

type Answer = ((isConfirmed: boolean) => void) | null;

export class MobileVylUiDialog {
  m_message: string | null = null;
  m_title: string | null = null;
  m_callback: Answer = null;
  readonly m_type: string;
  readonly m_id = mobilevyl.uid();
  m_platformTarget: HostHandle | null;
  __destroyed = false;

  constructor(type: string) {
    this.m_type = type;
    // The host may bind its answer while it makes the dialog.
    mobilevyl.s_views.set(this.m_id, this);
    this.m_platformTarget = native.s_com_quorvel_android_vyl_ScriptUi_createDialog.Call(
      mobilevyl.s_context?.GetPlatformTarget(),
      this.m_id,
      type,
    );
  }

  static Alert(message: string, callback?: Answer, title?: string | null): void {
    showDialog(types.alert, message, callback, title);
  }
  /** The callback hears whether the user confirmed. */
  static Confirm(message: string, callback?: Answer, title?: string | null): void {
    showDialog(types.confirm, message, callback, title);
  }
  /**
   * The options are JSON: `{"title", "message", "buttons": [{"key", "text", "isCancel"?}]}`, one to three buttons. The
   * callback gets the key of the one that was picked, "" when the dialog went without one. Gives the function that dismisses it.
   */
  static CustomDialog(options: string, callback?: ((key: string) => void) | null): unknown {
    const dialog = new MobileVylUiCustomDialog(options);
    dialog.SetCallback(callback);
    dialog.Show();
    return () => dialog.Dismiss();
  }

  _SetMessage(message: string): void {
    this.m_message = message;
    native.s_android_app_AlertDialog_setMessage.Call(this.m_platformTarget, message);
  }
  _SetTitle(title?: string | null): void {
    this.m_title = title || "";
    native.s_android_app_AlertDialog_setTitle.Call(this.m_platformTarget, this.m_title);
  }
  _SetCallback(callback?: Answer): void {
    this.m_callback = callback ?? null;
  }
  _Show(): void {
    native.s_android_app_Dialog_show.Call(this.m_platformTarget);
  }

  /** The user's answer: the message id tells which. The dialog is gone afterwards, also when the callback fails. */
  _OnPlatformTargetMessage(_type: number, id: unknown, _content: unknown, _group: unknown): number {
    try {
      this.m_callback?.(id === confirmed);
    } finally {
      this._OnDestroy();
    }
    return 0;
  }
  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    this.m_message = null;
    this.m_title = null;
    this.m_callback = null;
    release(this.m_platformTarget);
    this.m_platformTarget = null;
    mobilevyl.s_views.delete(this.m_id);
  }
}

function showDialog(type: string, message: string, callback?: Answer, title?: string | null): void {
  const dialog = new MobileVylUiDialog(type);
  dialog._SetMessage(message);
  dialog._SetTitle(title);
  dialog._SetCallback(callback);
  dialog._Show();
}
