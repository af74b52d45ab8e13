/**
 * What all controls of a form have in common, whichever view they are: `formElement` for those that show something,
 * `formContainer` for those that hold others, `formInput` for those whose value people change.
 *
 * A control's life: made, frozen; placed, styled and registered by `BuildControl`; `_ShowValue` for the record's value;
 * `UnfreezeChanges`. From then on each change of the user's is reported, then the "Change" scripts run.
 */
import { Borders } from "../../../framework/bridge/enums.ts";
import type { MobileVylUiContainerView, MobileVylUiView } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { ScriptEntry, StyleGroup } from "../data/definition.ts";
import { unwrap } from "../data/values.ts";

export type FormControlType =
  | "Panel"
  | "LabeledControl"
  | "Label"
  | "TextBox"
  | "DatePicker"
  | "Checkbox"
  | "Button"
  | "Image"
  | "ImageSelector"
  | "SelectList"
  | "DataStructureContainer"
  | "DataStructureGroup"
  | "ItemTemplate"
  | "Survey"
  | "QuickTextButton";

export interface FormElementMembers {
  formControlType: FormControlType;
  /** None once the control is gone. */
  m_builder: FormBuilder | null;
  /** The key in the builder's `m_elementDic`. */
  id: string;
  /** The one that the definition gives it. In a table, each row has a control of that id. */
  definitionId: string;
  /** The short binding. */
  Binding: string | null;
  /** In a table: the row's. */
  containerBinding: string | null;
  /** The merged style, which controls inside inherit. */
  Style: StyleGroup | null;
  /** To which it returns when no rule colours it any more. Null until one has. */
  m_defaultBackgroundColor: number | null;
  /** Whether a rule has shown or hidden it, or has said whether it can be changed. */
  m_isSetByRule: boolean;

  // What the layout keeps.
  absoluteWidth: number;
  IsPercent: boolean;
  Width: number;
  /** What a share of the width leaves at the right, in percent. */
  rightShare: number;
  elementToLeft: FormElement | null;
  rowNumber: number;

  // The scripts of each event, as the definition has them.
  ChangeEvents: readonly ScriptEntry[];
  FocusEvents: readonly ScriptEntry[];
  BlurEvents: readonly ScriptEntry[];
  LoadEvents: readonly ScriptEntry[];
  UnloadEvents: readonly ScriptEntry[];
  ClickEvents: readonly ScriptEntry[];

  /** Empties what shows, and reports nothing. */
  Clear(): void;
  /** True or 1 make it read-only, anything else editable. */
  SetReadOnly(readOnly: unknown): void;
  FreezeChanges(): void;
  UnfreezeChanges(): void;
  /** Reports what shows now, or the given value where a control takes one. */
  SubmitChanges(value?: unknown): void;
  /** Shows a value of the record's. It is never null. */
  _ShowValue(value: unknown, dataType: string | undefined): void;
  /** Shows a value of a rule script's, and reports it where the control has one to report. */
  _ChangeValue(value: unknown): void;
  _RunScripts(events: readonly ScriptEntry[], position?: number): void;
  /** Whether the host took the latest change: fields show a red border when it didn't. */
  SetValid(valid: boolean): void;
  /** Closes what hangs at it, such as a calendar: the control is about to show another record. */
  _CloseAttached(): void;
  /** Runs when a property changes that was given to `RegisterChangeListener`. */
  OnDependentDataChange?(): void;
}
export type FormElement = MobileVylUiView & FormElementMembers;

export interface FormInputMembers extends FormElementMembers {
  m_changesFrozen: boolean;
  m_valid: boolean;
  /** Tells the host the control's value, unless it is bound to nothing. */
  _Report(value: unknown): void;
}
export type FormInput = MobileVylUiView & FormInputMembers;

type ViewClass = new (...args: any[]) => MobileVylUiView;

/** A view class that is made for a builder. */
export type FormClass<Base extends ViewClass, Members> = Pick<Base, keyof Base> &
  (new (
    builder: FormBuilder,
  ) => InstanceType<Base> & Members);

/** Shared: whoever wants others sets a list of his own. */
const noScripts: readonly ScriptEntry[] = Object.freeze([]);

/** What most controls never set stands once, not in each of a form's hundreds. */
const rarelyChanged: Partial<FormElementMembers> = {
  definitionId: "",
  containerBinding: null,
  Style: null,
  m_defaultBackgroundColor: null,
  m_isSetByRule: false,
  IsPercent: false,
  Width: 0,
  rightShare: 0,
  ChangeEvents: noScripts,
  FocusEvents: noScripts,
  BlurEvents: noScripts,
  LoadEvents: noScripts,
  UnloadEvents: noScripts,
  ClickEvents: noScripts,
};

function element<Base extends ViewClass>(base: Base, kind: FormControlType) {
  return class extends base implements FormElementMembers {
    declare formControlType: FormControlType;
    declare m_builder: FormBuilder | null;
    declare id: string;
    declare definitionId: string;
    declare Binding: string | null;
    declare containerBinding: string | null;
    declare Style: StyleGroup | null;
    declare m_defaultBackgroundColor: number | null;
    declare m_isSetByRule: boolean;
    declare absoluteWidth: number;
    declare IsPercent: boolean;
    declare Width: number;
    declare rightShare: number;
    declare elementToLeft: FormElement | null;
    declare rowNumber: number;
    declare ChangeEvents: readonly ScriptEntry[];
    declare FocusEvents: readonly ScriptEntry[];
    declare BlurEvents: readonly ScriptEntry[];
    declare LoadEvents: readonly ScriptEntry[];
    declare UnloadEvents: readonly ScriptEntry[];
    declare ClickEvents: readonly ScriptEntry[];

    static {
      Object.assign(this.prototype, rarelyChanged, { formControlType: kind });
    }

    constructor(...args: any[]) {
      super();
      this.m_builder = args[0];
    }

    override _SetDefaults(): void {
      super._SetDefaults();
      this.m_builder = null;
      this.id = "";
      this.Binding = null;
      this.absoluteWidth = 0;
      this.elementToLeft = null;
      this.rowNumber = 0;
    }

    Clear(): void {}
    SetReadOnly(_readOnly: unknown): void {}
    FreezeChanges(): void {}
    UnfreezeChanges(): void {}
    SubmitChanges(_value?: unknown): void {}
    _ShowValue(_value: unknown, _dataType: string | undefined): void {}
    _ChangeValue(_value: unknown): void {}
    SetValid(_valid: boolean): void {}
    _CloseAttached(): void {}

    _RunScripts(events: readonly ScriptEntry[], position?: number): void {
      this.m_builder?.ExecuteScripts(unwrap(events, "Script"), position, this);
    }

    override _OnDestroy(): void {
      super._OnDestroy();
      this.m_builder = null;
    }
  };
}

export const isFormElement = (view: MobileVylUiView): view is FormElement => "formControlType" in view;

/** For each control that stands in the view itself. */
export function forControls(
  container: MobileVylUiContainerView,
  act: (control: FormElement) => unknown,
): void {
  for (const view of [...container.GetViews()]) if (isFormElement(view)) act(view);
}

type ContainerClass = new (...args: any[]) => MobileVylUiContainerView;

/** For what holds other controls: it passes what it is told on to them. */
function container<Base extends ContainerClass>(base: Base, kind: FormControlType) {
  return class extends element(base, kind) {
    override Clear(): void {
      forControls(this, (control) => control.Clear());
    }
    override SetReadOnly(readOnly: unknown): void {
      forControls(this, (control) => control.SetReadOnly(readOnly));
    }
    override FreezeChanges(): void {
      forControls(this, (control) => control.FreezeChanges());
    }
    override UnfreezeChanges(): void {
      forControls(this, (control) => control.UnfreezeChanges());
    }
    override SubmitChanges(): void {
      forControls(this, (control) => control.SubmitChanges());
    }
  };
}

/** The control's class extends what these give, and passes its builder to `super`. */
export const formElement = <Base extends ViewClass>(base: Base, kind: FormControlType) =>
  element(base, kind) as unknown as FormClass<Base, FormElementMembers>;
export const formContainer = <Base extends ContainerClass>(base: Base, kind: FormControlType) =>
  container(base, kind) as unknown as FormClass<Base, FormElementMembers>;
export const formInput = <Base extends ViewClass>(base: Base, kind: FormControlType) =>
  input(base, kind) as unknown as FormClass<Base, FormInputMembers>;

const invalidBorder = 0xee0000ff | 0;

export function input<Base extends ViewClass>(base: Base, kind: FormControlType) {
  return class extends element(base, kind) implements FormInputMembers {
    declare m_changesFrozen: boolean;
    declare m_valid: boolean;
    declare _oldBorderColor: number;
    declare _oldBorderWidth: number;
    declare _oldBorders: Borders;

    override _SetDefaults(): void {
      super._SetDefaults();
      this.m_changesFrozen = true;
      this.m_valid = true;
      this._oldBorderColor = 0;
      this._oldBorderWidth = 0;
      this._oldBorders = Borders.All;
    }

    override FreezeChanges(): void {
      this.m_changesFrozen = true;
    }
    override UnfreezeChanges(): void {
      this.m_changesFrozen = false;
    }

    override SetValid(valid: boolean): void {
      if (valid === this.m_valid) return;
      this.m_valid = valid;
      if (valid) {
        this.SetBorderColor(this._oldBorderColor);
        this.SetBorderWidth(this._oldBorderWidth, this._oldBorders);
        return;
      }
      this._oldBorderColor = this.m_borderColor;
      this._oldBorderWidth = this.m_borderWidth;
      this._oldBorders = this.m_borderWidthMask;
      this.SetBorderColor(invalidBorder);
      this.SetBorderWidth(1);
    }

    _Report(value: unknown): void {
      if (this.Binding) this.m_builder?.SendChangeRequest(this.Binding, value, this.id);
    }
  };
}
