/** The chain's link that makes the controls of a definition and fills them. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { MobileVylUiTextView } from "../../../framework/ui.ts";
import type { ElementDefinition } from "../data/definition.ts";
import { isBinding, isOn, memberOf, toFormText } from "../data/values.ts";
import { Button } from "../elements/Button.ts";
import { Checkbox } from "../elements/Checkbox.ts";
import type { FormElement } from "../elements/formElement.ts";
import { Image } from "../elements/Image.ts";
import { Label } from "../elements/Label.ts";
import { LabeledControl } from "../elements/LabeledControl.ts";
import { isPropertySheet, showProperty } from "../elements/propertySheet.ts";
import { QuickTextButton } from "../elements/QuickTextButton.ts";
import { TextBox } from "../elements/TextBox.ts";
import { type NextInput, TextField } from "../elements/TextField.ts";
import type { TextInput } from "../elements/textInput.ts";
import type { FormParent } from "../layout/geometry.ts";
import { FormImages } from "./FormImages.ts";

/** By the kind that a definition names, the method that makes the control. A "GenericControl" can only be a survey. */
const builders = {
  Panel: "BuildPanel",
  LabeledControl: "BuildLabeledControl",
  Label: "BuildLabel",
  TextBox: "BuildTextBox",
  Checkbox: "BuildCheckbox",
  Button: "BuildButton",
  Image: "BuildImage",
  ImageSelector: "BuildImageSelector",
  SelectList: "BuildSelectList",
  DataStructureContainer: "BuildDataStructureContainer",
  GenericControl: "BuildSurvey",
} as const;

const isTextBox = (kind: string): boolean => kind.toLowerCase() === "textbox";

/** The types of custom attributes whose values aren't plain texts. */
const customDataTypes: Record<string, string | undefined> = { 4: "Date", 5: "Boolean" };
const padding = 5;
const quickTextPadding = 32;

export class FormElements extends FormImages {
  /** The field whose return key leads to the next input. */
  m_previousTextInput: TextField | null = null;
  m_lastInput: NextInput | null = null;

  /** Nothing for a kind that there isn't. */
  BuildElement(kind: string, definition: ElementDefinition, parent: FormParent): FormElement | undefined {
    const isGeneric = kind === "GenericControl";
    if (isGeneric && !definition.KeyType) LOGE("Found GenericControl without a KeyType.");
    const name = isTextBox(kind) ? "TextBox" : kind;
    if (!Object.hasOwn(builders, name) || (isGeneric && definition.KeyType !== "Survey")) {
      LOGE(`Element type not supported: ${kind}`);
      return undefined;
    }
    return this[builders[name as keyof typeof builders]](definition, parent);
  }

  BuildLabeledControl(definition: ElementDefinition, parent: FormParent): LabeledControl {
    const element = new LabeledControl(this._Self);
    const id = this.BuildControl(element, definition, parent);
    this._RequestValue(definition, id);
    if (definition.Label) this._Self.BuildForm([definition.Label], element);
    for (const control of Object.values(definition.Control ?? {})) {
      control.Binding = definition.Binding;
      if (isOn(definition.IsReadOnly)) control.IsReadOnly = true;
      if (isOn(definition.IsRequired)) control.IsRequired = true;
    }
    if (definition.Control) this._Self.BuildForm([definition.Control], element);
    const [caption, control] = element.GetViews();
    if (control instanceof Checkbox && caption instanceof Label) control._SetCaption(caption.GetText());
    return element;
  }

  BuildLabel(definition: ElementDefinition, parent: FormParent): Label {
    const label = new Label(this._Self);
    label.SetText(definition.DisplayLabel);
    this._RequestValue(definition, this.BuildControl(label, definition, parent));
    return label;
  }

  BuildTextBox(definition: ElementDefinition, parent: FormParent): TextField | TextBox {
    const isSingleLine = definition.IsSingleLine == null || isTrueText(definition.IsSingleLine);
    const input = isSingleLine ? new TextField(this._Self) : new TextBox(this._Self);
    if (!isSingleLine) input.SetTextVerticalAlignment(VerticalAlignment.Top);
    input.SetPlaceholderText(definition.DisplayLabel);
    const id = this.BuildControl(input, definition, parent);
    if (isBinding(definition.Binding)) {
      input.Binding = this.m_bindingDic[definition.ElementId ?? ""] ?? definition.Binding;
      this._RequestValue(definition, id, true);
    }
    const isReadOnly = this._IsReadOnly(definition);
    // A new one is editable, and looks so unless a style says otherwise.
    if (isReadOnly || input.Style) input.SetReadOnly(isReadOnly);
    this._ChainInput(input);
    return input;
  }

  BuildCheckbox(definition: ElementDefinition, parent: FormParent): Checkbox {
    const checkbox = new Checkbox(this._Self);
    const id = this.BuildControl(checkbox, definition, parent);
    checkbox.SetLabel(definition.DisplayLabel);
    this._RequestValue(definition, id);
    checkbox.SetReadOnly(this._IsReadOnly(definition));
    return checkbox;
  }

  BuildButton(definition: ElementDefinition, parent: FormParent): Button {
    const button = new Button(this._Self);
    button.SetLabel(definition.DisplayLabel);
    this.BuildControl(button, definition, parent);
    return button;
  }

  BuildImage(definition: ElementDefinition, parent: FormParent): Image {
    const image = new Image(this._Self);
    const ElementId = this.BuildControl(image, definition, parent);
    if (definition.FileId) this._LoadImage({ FileId: definition.FileId, ElementId });
    return image;
  }

  /** Lets the return key lead from the field before to this text control or list. Only fields of one line lead on. */
  _ChainInput(input: NextInput): void {
    if (this.m_previousTextInput) this.m_previousTextInput.Next = input;
    if (this.m_lastInput) this.m_lastInput.m_following = input;
    this.m_lastInput = input;
    this.m_previousTextInput = input instanceof TextField ? input : null;
  }

  // Canned texts.

  AddQuickTextButtonIfNeeded(element: FormElement, kind: string, parent: FormParent): void {
    if (!isTextBox(kind)) return;
    const input = element as TextInput;
    if (this._Self.GetBoundQuickTextStrings(input.Binding, input.id).length === 0) return;
    const button = new QuickTextButton(this._Self, input);
    if (input.isReadOnly) this.HideQuickTextButton(input);
    else this.ShowQuickTextButton(input);
    parent.AddView(button);
  }
  HideQuickTextButton(input: TextInput): void {
    if (!input.m_quickTextButton) return;
    input.m_quickTextButton.Hide();
    input.SetTextPadding(padding, padding, padding, padding);
  }
  ShowQuickTextButton(input: TextInput): void {
    // Dates are picked.
    if (!input.m_quickTextButton || !input.m_visible || (input instanceof TextField && input.IsDate)) return;
    input.m_quickTextButton.Show();
    input.SetTextPadding(padding, padding, quickTextPadding, padding);
  }

  // Values.

  /** Shows a value of the record's. It isn't reported, since the control's changes are frozen. */
  SetDataOnElement(element: FormElement, value: unknown, dataType?: string, readOnly?: unknown): void {
    if (dataType === "Hidden" || element.formControlType === "QuickTextButton") return;
    const control = element instanceof LabeledControl ? element.GetControl() : element;
    if (!control) return;
    const attribute = this.#FindCustomAttribute(control.Binding);
    if (attribute) {
      const type = customDataTypes[String(memberOf(attribute, "type"))];
      const shown = memberOf(attribute, "value") ?? "";
      if (control instanceof MobileVylUiTextView) this.DisplayLabeledView(control as Label, type, shown);
      else control._ShowValue(shown, type);
      return;
    }
    control._ShowValue(value ?? "", dataType);
    if (readOnly != null) control.SetReadOnly(readOnly);
  }
  /** "custom_3" names one by its number. Other properties may be called alike. */
  #FindCustomAttribute(binding: string | null): unknown {
    const [, number] = /^[^_]*custom[^_]*_(\d+)(_|$)/.exec(binding ?? "") ?? [];
    return number && memberOf(memberOf(this.m_fullData, "adHocCustomAttributesSection"), number);
  }

  DisplayLabeledView(label: Label, dataType: string | undefined, value: unknown): void {
    label.SetText(toFormText(value));
    if (!isPropertySheet(this.GetPresentingViewGroup())) return;
    showProperty(label, dataType, value);
    this.RealignElements(label);
  }
}

const isTrueText = (value: unknown): boolean => value === true || value === "true";
