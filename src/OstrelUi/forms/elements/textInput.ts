/** What a form's entry field and its text box have in common. */
import type { Color } from "../../../framework/bridge/colors.ts";
import { unifyLineEnds } from "../../../framework/controls/inputText.ts";
import type { MobileVylUiTextInputView } from "../../../framework/ui.ts";
import { isOn, toFormText } from "../data/values.ts";
import { readOnlyColors, white } from "../layout/styles.ts";
import { type FormClass, input } from "./formElement.ts";
import type { QuickTextButton } from "./QuickTextButton.ts";

/**
 * TypeScript lets a class extend a type parameter only when its constructor takes a single rest
 * parameter of type any[].
 */
type TextInputClass = new (...args: any[]) => MobileVylUiTextInputView;

function makeTextInput<Base extends TextInputClass>(base: Base) {
  return class extends input(base, "TextBox") {
    /**
     * Declared without a field of its own, so a value that is stored while super(...) runs isn't
     * reset to undefined afterwards.
     */
    declare isReadOnly: boolean;
    declare m_quickTextButton: QuickTextButton | null;

    constructor(...args: any[]) {
      super(...args);
      this.SetBackgroundColor(white);
      this.SetDisabledBackground(readOnlyColors.background);
    }
    override _SetDefaults(): void {
      super._SetDefaults();
      this.isReadOnly = false;
      this.m_quickTextButton = null;
    }

    override Clear(): void {
      this.SetText("");
    }
    /**
     * Takes whatever isOn understands, not just booleans. Both branches set pointer events,
     * typing, colours and the quick text button, so a field can be switched back and forth.
     */
    override SetReadOnly(readOnly: unknown): void {
      this.isReadOnly = isOn(readOnly);
      const builder = this.m_builder;
      if (this.isReadOnly) {
        this.SetDisablePointerEvents();
        this.SetDisabledBackground(readOnlyColors.background);
        this._SetTyping(false);
        this.SetTextColor(readOnlyColors.text);
        this.RequestKeyboardClose();
        builder?.HideQuickTextButton(this);
      } else {
        this.UnsetDisablePointerEvents();
        // Typing is allowed before the background is set, because SetBackgroundColor looks at
        // m_isEditable and colours the disabled background too while that is false.
        this._SetTyping(true);
        this.SetTextColor(0, 0, 0);
        this.SetBackgroundColor(white);
        builder?.ShowQuickTextButton(this);
      }
    }
    /** Rules colour what can't be typed in, too. */
    override SetBackgroundColor(...color: Color): void {
      super.SetBackgroundColor(...color);
      if (!this.m_isEditable) this.SetDisabledBackground(...color);
    }
    _SetTyping(isAllowed: boolean): void {
      this.SetEditable(isAllowed);
    }

    override Hide(): void {
      super.Hide();
      // The button is a view of its own and would stay on the page without its field.
      this.m_quickTextButton?.Hide();
    }
    override Show(): void {
      super.Show();
      // A field that is only read gets no button when it reappears; SetReadOnly(false) asks for it
      // later.
      if (!this.isReadOnly) this.m_builder?.ShowQuickTextButton(this);
    }

    override _ShowValue(value: unknown, _dataType: string | undefined): void {
      this.SetText(toFormText(value));
    }
    /**
     * Unlike _ShowValue, this reports the new text as if it had been typed.
     */
    override _ChangeValue(value: unknown): void {
      this.SetText(toFormText(value));
      this.SubmitChanges();
    }
    override SubmitChanges(): void {
      this._Report(this.GetText());
    }

    /** Hosts may tell of a text that the form has set itself, also with other line ends, or of one that they told before. */
    override _OnChange(): unknown {
      // With "a\nb" shown, a host that tells of the same text with "\r\n" gets false here, so
      // nothing is reported and no script runs.
      return unifyLineEnds(this.GetText()) === unifyLineEnds(this.m_shownText) ? false : super._OnChange();
    }
    override OnChange(): unknown {
      if (this.m_changesFrozen) return false;
      // Reports before the scripts run, so that they start after the new value has been handed on.
      this.SubmitChanges();
      this._RunScripts(this.ChangeEvents);
      return false;
    }
    override OnFocus(): unknown {
      if (this.isReadOnly) {
        this.RequestKeyboardClose();
        return false;
      }
      if (this.m_builder) this.m_builder.m_selectedInput = this;
      this._RunScripts(this.FocusEvents);
      return false;
    }
    override OnBlur(): unknown {
      const builder = this.m_builder;
      // Another field may have taken the focus already; its entry must not be cleared by this late
      // blur.
      if (builder?.m_selectedInput === this) builder.m_selectedInput = null;
      const run = () => this._RunScripts(this.BlurEvents);
      // Keys lead through a form that is only read as well.
      if (this.isReadOnly && builder?.m_isReadOnly) builder._KeepingValues(run);
      else run();
      return false;
    }

    /** The way here from the field before. */
    Focus(): void {
      if (!this.IsWpfPlatform()) this.RequestKeyboardOpen();
    }
  };
}
export type TextInput = InstanceType<ReturnType<typeof makeTextInput<TextInputClass>>>;

export const textInput = <Base extends TextInputClass>(base: Base) =>
  makeTextInput(base) as unknown as FormClass<Base, TextInput>;
