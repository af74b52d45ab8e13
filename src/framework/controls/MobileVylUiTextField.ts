/** An entry field, with the kinds of keyboard and return key. A line feed in its text counts as the return key. */
import type { TextFieldKeyboardType, TextFieldReturnKeyType } from "../bridge/enums.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { foreignCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { MobileVylUiTextInputView, textInputCalls } from "./MobileVylUiTextInputView.ts";

const host = hostCalls(textInputCalls);
const iosHost = foreignCalls({ SetUserInteractionEnabled: "boolean" });

export class MobileVylUiTextField extends MobileVylUiTextInputView {
  static override readonly ViewType: number = 28;
  static override readonly ThemeListName: ThemeListName = "s_textFieldThemes";

  declare m_secureEntry: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_secureEntry = false;
  }

  override OnReturnKeyPress(): unknown {
    return true;
  }
  OnClearButtonPress(): unknown {
    return true;
  }
  _OnClearButtonPress(): unknown {
    return this.OnClearButtonPress();
  }

  SetKeyboardType(kind: TextFieldKeyboardType): void {
    host.TextInputViewSetKeyboardType(this, kind);
  }
  SetReturnKeyType(kind: TextFieldReturnKeyType): void {
    host.TextInputViewSetReturnKeyType(this, kind);
  }

  /** The host hides the characters: the text stays as it was typed. */
  override SetSecureTextEntry(state: boolean): void {
    this.m_secureEntry = state;
    host.TextInputViewSetSecureTextEntry(this, state);
  }
  override IsSecureTextEntrySet(): boolean {
    return this.m_secureEntry;
  }

  // For other platforms.
  EnableSystemViewCloseButton(): void {}
  DisableSystemViewCloseButton(): void {}
  override _IOSPlatformSetEditable(editable: boolean): void {
    iosHost.SetUserInteractionEnabled?.(this, editable);
  }
}
