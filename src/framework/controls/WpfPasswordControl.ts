/** The desktop host's password box, for a password field that owns it and hears what the user does in it. */
import { type Color, getPackedColorInt } from "../bridge/colors.ts";
import { HorizontalAlignment } from "../bridge/enums.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import type { MobileVylUiPasswordField } from "./MobileVylUiPasswordField.ts";

/**
 * The host's lookup takes the assembly's name before the type's: the controls are in
 * PresentationFramework, IInputElement is in PresentationCore.
 */
const controls = "PresentationFramework.System.Windows.Controls";
const alignmentEnum = "PresentationFramework.System.Windows.HorizontalAlignment";
const inputElement = "PresentationCore.System.Windows.IInputElement";

/** What only a desktop host's classes and enumerations offer. */
interface DesktopInterface {
  GetClass(name: string): {
    GetProperty(
      name: string,
      type: string,
    ): { Get(target: unknown): any; Set(target: unknown, value: unknown): void };
  };
  GetEnum(name: string): { GetValue(name: string): unknown };
}

/**
 * Asked for at each use, so that importing this module does not yet need the desktop interface.
 * The cast is unchecked: DesktopInterface must match what the host offers.
 */
const desktop = () => MobileVylUiPlatformInterface.GetWpfInterface() as unknown as DesktopInterface;

/**
 * Argument types by call name. The same table makes the host object and declares the calls for the
 * class, so a new call needs an entry here.
 */
const calls = {
  SetPasswordTextColor: "int",
  SetPasswordBoxEnabled: "boolean",
  SetPasswordBackgroundColor: "int",
} as const;
const host = hostCalls(calls);

export class WpfPasswordControl extends MobileVylUiView {
  declare PasswordField: MobileVylUiPasswordField | null;
  declare m_editable: boolean;
  declare m_background: number;
  declare m_disabledBackground: number;

  constructor() {
    super(0, null, "MobileVylNet.QuorvelT2681.MobileVyl.Net.Controls.PortableUi.PortableUiPasswordControl");
    declareHostCalls(WpfPasswordControl, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.PasswordField = null;
    this.m_editable = true;
    // Only noted here; the colour is sent when a setter calls _RefreshBackground.
    this.m_background = 0xffffffff | 0;
    this.m_disabledBackground = 0;
  }

  /** A property of the platform's box, which is the content of the host's control. */
  private _Property(name: string, type: string) {
    // The platform target is the outer control, so its Content is read first, and the named
    // property is then used on that box. The type must be the property's own .NET type, such as
    // int for MaxLength.
    const box = desktop()
      .GetClass(`${controls}.ContentControl`)
      .GetProperty("Content", "object")
      .Get(this.m_platformTarget);
    const property = desktop().GetClass(`${controls}.PasswordBox`).GetProperty(name, type);
    return { Get: () => property.Get(box), Set: (value: unknown) => property.Set(box, value) };
  }

  /**
   * Read from the box each time; this class keeps no copy of the text.
   */
  get Password(): string {
    return this._Property("Password", "string").Get();
  }
  set Password(text: string) {
    this._Property("Password", "string").Set(text);
  }
  SetTextSize(size: number): void {
    this._Property("FontSize", "double").Set(size);
  }
  SetUserInputCharacterLimit(limit: number): void {
    this._Property("MaxLength", "int").Set(limit);
  }
  SetTextAlignment(alignment: HorizontalAlignment): void {
    // The host's enumeration is asked by name, so the value is turned back into its key, which
    // must be spelled as in WPF. A value without a key changes nothing.
    const name = Object.entries(HorizontalAlignment).find(([, value]) => value === alignment)?.[0];
    if (!name) return;
    this._Property("HorizontalContentAlignment", alignmentEnum).Set(
      desktop().GetEnum(alignmentEnum).GetValue(name),
    );
  }
  SetFocus(): void {
    // Keyboard.Focus takes an IInputElement and returns one, hence the type twice.
    MobileVylUiPlatformInterface.GetWpfInterface()
      .GetClass("PresentationCore.System.Windows.Input.Keyboard")
      .GetStaticFunction("Focus", inputElement, inputElement)
      .Call(this.m_platformTarget);
  }

  SetTextColor(...color: Color): void {
    host.SetPasswordTextColor(this, getPackedColorInt(...color));
  }
  override SetBackgroundColor(...color: Color): void {
    // Noted before it is sent, since this colour shows only while the box is editable.
    this.m_background = getPackedColorInt(...color);
    this._RefreshBackground();
  }
  SetDisabledBackground(...color: Color): void {
    this.m_disabledBackground = getPackedColorInt(...color);
    this._RefreshBackground();
  }
  SetEditable(editable: boolean): void {
    this.m_editable = editable;
    host.SetPasswordBoxEnabled(this, editable);
    this._RefreshBackground();
  }
  _RefreshBackground(): void {
    // With a background of 5 and a disabled one of 7, SetEditable(false) sends 7 and
    // SetEditable(true) sends 5 again.
    this._SetBackgroundColor(this.m_editable ? this.m_background : this.m_disabledBackground);
  }
  /**
   * Sends a packed colour without noting it, so the next _RefreshBackground replaces it.
   */
  _SetBackgroundColor(color: number): void {
    host.SetPasswordBackgroundColor(this, color);
  }

  // What the host reports. The answers are its owner's.
  _OnPasswordChanged(): unknown {
    // Without an owner the answer is undefined.
    return this.PasswordField?.OnChange();
  }
  _OnReturnKey(): unknown {
    return this.PasswordField?.OnReturnKeyPress();
  }
  _OnGotFocus(): unknown {
    return this.PasswordField?.OnFocus();
  }
  _OnLostFocus(): unknown {
    return this.PasswordField?.OnBlur();
  }
}
