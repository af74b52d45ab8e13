/**
 * For what holds a text field. On iOS keyboards lie over the page: while the field has the focus, its owner hears how much of the
 * view is covered.
 */
import { MobileVylUiContext, type MobileVylUiView } from "../../framework/ui.ts";

/**
 * TypeScript accepts a class as the base of a mixin only if its constructor takes `any[]`.
 */
type ViewClass = new (...args: any[]) => MobileVylUiView;

const context = () => MobileVylUiContext.GetContext();

export function coveredByKeyboard<Base extends ViewClass>(base: Base) {
  return class extends base {
    declare m_isFocused: boolean;
    /** On iOS only. */
    declare m_boundOnKeyboardShow?: (width: number, height: number) => void;

    /**
     * One function is made and kept, because the listener must be removed with the same one that
     * was registered. On other platforms it stays undefined, and nothing is registered or removed.
     */
    override _SetDefaults(): void {
      super._SetDefaults();
      this.m_isFocused = false;
      if (this.IsIosPlatform()) this.m_boundOnKeyboardShow = (...size) => this._OnKeyboardShow(...size);
    }

    /** Owners replace it. */
    OnAdjustForKeyboard(_adjustAmount: number): void {}

    _OnFocus(): void {
      this.m_isFocused = true;
      const show = this.m_boundOnKeyboardShow;
      if (show) context().RegisterShowKeyboardIosMessageListener(show);
    }
    _OnBlur(): void {
      this._StopHearingKeyboard();
      this.m_isFocused = false;
    }
    _OnKeyboardShow(_width: number, keyboardHeight: number): void {
      this._CheckIfUnderKeyboard(keyboardHeight);
    }
    /**
     * Tells the owner only of a real overlap, never of 0. With a bottom edge at 700, a keyboard of
     * 300 and a screen of 800, it hears 700 + 300 - 800 = 200; with the edge at 400 it hears
     * nothing.
     */
    _CheckIfUnderKeyboard(keyboardHeight: number): void {
      if (keyboardHeight <= 0) return;
      const bottom = this.GetTopPositionRelativeToScreen() + this.GetHeight();
      const screen = context().GetDefaultViewContext().GetContainerView();
      const covered = bottom + keyboardHeight - (screen?.GetHeight() ?? 0);
      if (covered > 0) this.OnAdjustForKeyboard(covered);
    }
    _StopHearingKeyboard(): void {
      const show = this.m_boundOnKeyboardShow;
      if (show) context().UnregisterShowKeyboardIosMessageListener(show);
    }

    override _OnDestroy(): void {
      // A view may go while it still listens. This must come before the base call, and is skipped
      // for a view already destroyed.
      if (!this.__destroyed) this._StopHearingKeyboard();
      super._OnDestroy();
    }
  };
}
