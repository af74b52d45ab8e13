/*
 * Builds a caption with an entry field below it, and leads presses into the field. The inner
 * `EntryField` reports each change of focus to its container, whose `OnPointerUp` relies on that
 * flag to leave a focused field alone. The sizes are set in `_SetDefaults` and read once, in the
 * constructor, so a later change to them does not move anything.
 */
import { MobileVylUiContainerView, MobileVylUiTextField, MobileVylUiTextView } from "../../framework/ui.ts";
import type { Sides, TextConfiguration, ViewConfiguration } from "../views/configure.ts";

export interface LabeledTextFieldConfiguration extends ViewConfiguration {
  label?: TextConfiguration;
  input?: TextConfiguration;
}

/** A caption over an entry field. A press on either goes into the field. */
export class LabeledTextField extends MobileVylUiContainerView {
  /**
   * `declare` creates no field at run time. A real one could be initialised after `super()` and
   * wipe out what `_SetDefaults` has stored.
   */
  declare m_topMargin: number;
  declare m_labelTextSize: number;
  declare m_inputHeight: number;
  declare m_inputTopSpace: number;
  declare m_inputPadding: Sides;
  declare m_inputCornerRadius: number;
  declare m_isFocused: boolean;
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_textField: MobileVylUiTextField;

  /**
   * Has to run within `super()`, since the constructor reads these values right after it. Of the
   * height of 64, the field takes 32 and the two gaps 2 each, which leaves 28 for the caption.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_topMargin = 2;
    this.m_labelTextSize = 14;
    this.m_inputHeight = 32;
    this.m_inputTopSpace = 2;
    this.m_inputPadding = [3, 6, 3, 3];
    this.m_inputCornerRadius = 4;
    this.m_isFocused = false;
  }

  constructor() {
    super();
    // Not wholly opaque: hosts give no pointers to a view without a background.
    super.Configure({ height: 64, background: 0xfffffffe });

    const label = new MobileVylUiTextView();
    label.SetTextSize(this.m_labelTextSize);
    label.AlignLeftToLeft(this);
    label.AlignTopToTop(this, this.m_topMargin);
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    this.m_label = label;

    const field = new EntryField();
    field.m_onFocusChanged = (isFocused) => {
      this.m_isFocused = isFocused;
    };
    // The caption starts at the container's left edge, so the field spans the whole width, however
    // short the caption is.
    field.AlignLeftToLeft(label);
    field.AlignTopToBottom(label, this.m_inputTopSpace);
    field.AlignRightToRight(this);
    field.Configure({
      border: { width: 1 },
      text: { padding: this.m_inputPadding },
      height: this.m_inputHeight,
    });
    if (!this.IsWpfPlatform()) field.SetCornerRadius(this.m_inputCornerRadius);
    this.m_textField = field;

    this.AddView(label);
    this.AddView(field);
  }

  /**
   * Does nothing while the field has the focus or cannot be edited. The keyboard opens unless
   * `isTouch` is exactly false, so a caller that leaves it out counts as a touch.
   */
  override OnPointerUp(_x: number, _y: number, _pointerId: number, isTouch?: boolean): unknown {
    if (this.m_isFocused || !this.m_textField.m_isEditable) return false;
    this.m_textField.SetFocus();
    if (isTouch !== false) this.m_textField.RequestKeyboardOpen();
    return false;
  }

  /**
   * The parts for caption and field go on to those views; a part left out keeps its present
   * settings.
   */
  override Configure(args: LabeledTextFieldConfiguration): void {
    super.Configure(args);
    if (args.label) this.m_label.Configure(args.label);
    if (args.input) this.m_textField.Configure(args.input);
  }

  GetTextField(): MobileVylUiTextField {
    return this.m_textField;
  }
  GetLabelView(): MobileVylUiTextView {
    return this.m_label;
  }
}

/** Tells of its focus without its hooks, which are for screens. */
class EntryField extends MobileVylUiTextField {
  declare m_onFocusChanged?: (isFocused: boolean) => void;

  /**
   * The owner is told before the base class acts, so `m_isFocused` is already right when the
   * base's own handling runs.
   */
  override _OnFocus(): unknown {
    this.m_onFocusChanged?.(true);
    return super._OnFocus();
  }
  override _OnBlur(): unknown {
    this.m_onFocusChanged?.(false);
    return super._OnBlur();
  }
}
