/**
 * The chain's link for rule scripts: which a control has, and how those of an event run. What they say is read in
 * `rules/`, and done here.
 */
import { FontStyle, FontWeight } from "../../../framework/bridge/enums.ts";
import { attempt, LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { Alert } from "../../dialogs/alerts.ts";
import type { FormRecord } from "../data/boundData.ts";
import type { ElementDefinition, Script, ScriptAction, ScriptCondition } from "../data/definition.ts";
import { findRow } from "../data/rows.ts";
import { memberOf, unwrap } from "../data/values.ts";
import { type FormElement, isFormElement } from "../elements/formElement.ts";
import { showControl } from "../elements/Panel.ts";
import type { TextField } from "../elements/TextField.ts";
import type { TextInput } from "../elements/textInput.ts";
import { toColor } from "../layout/styles.ts";
import { mathFunctions, readMathExpression, readNumerals, readStyleExpression } from "../rules/actions.ts";
import { allowRule, areEqual, type ConditionSubject } from "../rules/conditions.ts";
import { readOperand } from "../rules/values.ts";
import { FormGps } from "./FormGps.ts";

const eventNames = ["Change", "Focus", "Blur", "Load", "Unload", "Click"] as const;

/** A field that is taking the focus settles before it loses its keyboard. */
const disableDelay = 5;
/** Rules may set off others. Deeper than this they only go round in a circle. */
const deepestEvent = 16;

const isRecord = (value: unknown): value is FormRecord =>
  typeof value === "object" && value !== null && !Array.isArray(value);
const isStyleAction = ({ ActionType }: ScriptAction) =>
  ActionType === "FormatControl" || ActionType === "Style";
const actionsOf = (script: Script) => unwrap(script.Actions, "ScriptAction");

/** The table's row that a control stands in. */
function findRowView(element: FormElement | null): FormElement | null {
  for (let view: MobileVylUiView | null = element; view; view = view.m_parent) {
    if (isFormElement(view) && view.formControlType === "ItemTemplate") return view;
  }
  return null;
}
function findInside(view: MobileVylUiView, id: string): FormElement | undefined {
  if (!(view instanceof MobileVylUiContainerView)) return undefined;
  for (const inner of view.GetViews()) {
    const found = isFormElement(inner) && inner.definitionId === id ? inner : findInside(inner, id);
    if (found) return found;
  }
  return undefined;
}

type StyleSetter = (element: FormElement, value: string) => void;

/** For what shows a text: a button's is its label's. */
function forText(set: (view: MobileVylUiTextView, value: string) => void): StyleSetter {
  return (element, value) => {
    const button = element as FormElement & { GetLabelView?(): MobileVylUiView | null };
    const view = button.GetLabelView ? button.GetLabelView() : element;
    if (view instanceof MobileVylUiTextView) set(view, value);
  };
}
function withNumber<View>(set: (view: View, number: number) => void): (view: View, value: string) => void {
  return (view, value) => {
    const number = Number.parseInt(value, 10);
    if (!Number.isNaN(number)) set(view, number);
  };
}
function withColor<View>(set: (view: View, color: number) => void): (view: View, value: string) => void {
  return (view, value) => {
    const color = toColor(value);
    if (color !== undefined) set(view, color);
  };
}

function setShown(element: FormElement, isShown: boolean): void {
  const panel = element as FormElement & { OnLoad?(): void; OnUnload?(): void };
  element.m_isSetByRule = true;
  showControl(element, isShown);
  if (isShown) panel.OnLoad?.();
  else panel.OnUnload?.();
}

/** A form may colour hundreds of controls with each key: the host hears of those that change. */
function setBackground(element: FormElement, color: number): void {
  if (element.GetBackgroundColor() !== color) element.SetBackgroundColor(color);
}

const styleSetters: Record<string, StyleSetter | undefined> = {
  BackgroundColor: withColor((element, color) => {
    element.m_defaultBackgroundColor ??= element.GetBackgroundColor();
    setBackground(element, color);
  }),
  BorderColor: withColor((element, color) => element.SetBorderColor(color)),
  // The value's bits are those of `Borders`.
  BorderSide: withNumber((element, sides) => element.SetBorderWidth(element.m_borderWidth, sides)),
  BorderWidth: withNumber((element, width) => element.SetBorderWidth(width)),
  FontColor: forText(withColor((view, color) => view.SetTextColor(color))),
  FontSize: forText(withNumber((view, size) => view.SetTextSize(size))),
  IsBold: forText((view, value) => view.SetTextWeight(value === "1" ? FontWeight.Bold : FontWeight.Normal)),
  IsItalic: forText((view, value) => view.SetTextStyle(value === "1" ? FontStyle.Italic : FontStyle.Normal)),
  Visible: (element, value) => {
    if (value === "1" || value === "0") setShown(element, value === "1");
  },
  Show: (element) => setShown(element, true),
  Hide: (element) => setShown(element, false),
};

/** The colour that it has then is the one to which it returns. What has no such state keeps the one that it had. */
function setReadOnly(element: FormElement, isReadOnly: boolean): void {
  const before = element.GetBackgroundColor();
  element.m_isSetByRule = true;
  element.SetReadOnly(isReadOnly);
  const after = element.GetBackgroundColor();
  if (after !== before) element.m_defaultBackgroundColor = after;
  else element.m_defaultBackgroundColor ??= after;
}

export class FormRules extends FormGps {
  /** How many events are at work, each set off by the one before. */
  m_eventDepth = 0;
  /** They went round in a circle: all that are at work end. */
  m_isCircleFound = false;
  /** The table's row whose event is at work. Its rules are about itself: each row has the same controls. */
  m_rulesRow: FormElement | null = null;
  /** What takes a control back that is about to become read-only. */
  m_stopDisabling = new Map<FormElement, () => void>();

  /** Nobody has changed anything: rules may say how the form looks, and not what the record has. */
  m_keepsValues = false;
  _KeepingValues<Result>(run: () => Result): Result {
    const before = this.m_keepsValues;
    this.m_keepsValues = true;
    try {
      return run();
    } finally {
      this.m_keepsValues = before;
    }
  }

  /** A later entry for the same event takes the earlier one's place. */
  AttachScripts(element: FormElement, definition: ElementDefinition): void {
    for (const event of unwrap(definition.ScriptEvents, "ScriptEvent")) {
      if (eventNames.includes(event.Event)) element[`${event.Event}Events`] = event.Scripts ?? [];
    }
  }

  /**
   * Runs the scripts of one event of the control's. The position is that of the table's row in which a button was pressed.
   */
  ExecuteScripts(scripts: readonly Script[], position = -1, source: FormElement | null = null): void {
    if (scripts.length === 0 || this.m_isCircleFound) return;
    if (this.m_eventDepth === deepestEvent) {
      LOGE("The rules of a form set off each other without end");
      this.m_isCircleFound = true;
      return;
    }
    const outerRow = this.m_rulesRow;
    this.m_rulesRow = findRowView(source);
    this.m_eventDepth += 1;
    try {
      this.#RunEvent(scripts, position);
    } finally {
      this.m_rulesRow = outerRow;
      this.m_eventDepth -= 1;
      if (this.m_eventDepth === 0) this.m_isCircleFound = false;
    }
  }
  /** Colours go back when none of the event's rules about looks applies any more. */
  #RunEvent(scripts: readonly Script[], position: number): void {
    const styleScripts: Script[] = [];
    let isStyled = false;
    for (const script of scripts) {
      let hasRun = false;
      attempt("a form's rule", () => {
        hasRun = this.ExecuteScript(script, position);
      });
      if (!actionsOf(script).some(isStyleAction)) continue;
      styleScripts.push(script);
      isStyled ||= hasRun;
    }
    if (!isStyled) for (const script of styleScripts) this.ResetStyle(script);
  }
  /** Whether its conditions hold, so that it has run. */
  ExecuteScript(script: Script, position = -1): boolean {
    const conditions = (script.Conditions ?? []).map(({ ScriptCondition: condition }) => condition);
    if (!allowRule(conditions, (condition) => this.#FindSubject(condition))) return false;
    for (const action of actionsOf(script)) {
      if (!this.m_isCircleFound) attempt("a form's rule", () => this.#Execute(action, position));
    }
    return true;
  }

  // Conditions.

  /** None for a property of a record that isn't there. */
  #FindSubject({ Property }: ScriptCondition): ConditionSubject | undefined {
    const dataType = this.m_bindingDataTypeDic[this.ConvertToFullBinding(Property)];
    const [alias, property] = Property.split(".");
    const formRecord = this._EditedRecord;
    if (property === undefined) {
      return isRecord(formRecord) ? { record: formRecord, property: Property, dataType } : undefined;
    }
    const address = this.m_rulesRow?.containerBinding ?? "";
    const row = address.startsWith(`${alias}[`) && findRow(formRecord, address);
    const related = [row, memberOf(formRecord, alias), memberOf(this.m_fullData, alias)].find(isRecord);
    const record = related ?? this.m_fullData;
    if (this.ConvertToFullBinding(alias).includes(":"))
      return { record, property, dataType, others: { ...record, ...this.m_fullData, ...formRecord } };
    LOGE("Handle class alias case in scripting");
    return { record: this.m_fullData, property: Property, dataType };
  }
  static CheckEqual(left: unknown, right: unknown): boolean {
    return areEqual(left, right);
  }
  GetValue(value: unknown, record: FormRecord): unknown {
    return readOperand(value, record);
  }

  // Actions.

  #Execute(action: ScriptAction, position: number): void {
    const { ActionType, Expression } = action;
    if (isStyleAction(action)) this.ExecuteStyleAction(action);
    else if (ActionType === "ChangeValue" && this.#MayChange(action)) this.ExecuteValueAction(action);
    else if (ActionType === "Math" && this.#MayChange(action)) this.ExecuteMathAction(action);
    else if (ActionType === "PromptUser") this.ExecutePromptAction(action);
    else if (ActionType === "RunClientAction" && Expression) {
      MobileVyl.Messages.SendToUiThread(new Message(Expression, position === -1 ? {} : { position }));
    }
  }
  #MayChange(action: ScriptAction): boolean {
    // Of a record that isn't there nothing can be changed.
    if (this._EditedRecord === undefined) return false;
    const element = this.#FindTarget(action);
    // Captions, and what is bound to nothing, only show.
    return !this.m_keepsValues || !element?.Binding || element.formControlType === "Label";
  }
  #FindElement(id: string | null | undefined): FormElement | undefined {
    if (!id) return undefined;
    return (this.m_rulesRow && findInside(this.m_rulesRow, id)) ?? this.m_elementDic[id];
  }
  /** Where a desktop's date field lies over a text field, it is the one that people see. */
  #FindTarget({ TargetControlId }: ScriptAction): FormElement | undefined {
    const element = this.#FindElement(TargetControlId) as (Partial<TextField> & FormElement) | undefined;
    return element?.DatePicker ?? element;
  }

  /** A reset takes a background back to what it was. Other looks stay. */
  ExecuteStyleAction(action: ScriptAction, isReset = false): void {
    const element = this.#FindTarget(action);
    if (!element) return;
    const { key, value } = readStyleExpression(action.Expression ?? "");
    if (isReset) {
      const color = element.m_defaultBackgroundColor;
      if (key === "BackgroundColor" && color !== null) setBackground(element, color);
    } else if (key === "Disable") this.#DisableSoon(element);
    else if (key === "Enable") {
      if (this.m_keepsValues && this.m_isReadOnly) return;
      this.#StopDisabling(element);
      setReadOnly(element, false);
    } else if (Object.hasOwn(styleSetters, key)) styleSetters[key]?.(element, value);
  }
  #DisableSoon(element: FormElement): void {
    this.#StopDisabling(element);
    const end = this._CallLater(() => {
      this.m_stopDisabling.delete(element);
      if (!element.__destroyed) setReadOnly(element, true);
    }, disableDelay);
    this.m_stopDisabling.set(element, end);
  }
  #StopDisabling(element: FormElement): void {
    this.m_stopDisabling.get(element)?.();
    this.m_stopDisabling.delete(element);
  }
  ResetStyle(script: Script): void {
    for (const action of actionsOf(script)) if (isStyleAction(action)) this.ExecuteStyleAction(action, true);
  }

  ExecuteValueAction(action: ScriptAction): void {
    this.#FindTarget(action)?._ChangeValue(this.GetValue(action.Expression ?? "", this.m_fullData));
  }

  ExecuteMathAction(action: ScriptAction): void {
    const target = this.#FindElement(action.TargetControlId);
    if (target?.formControlType !== "TextBox") return;
    const { name, ids } = readMathExpression(action.Expression ?? "");
    const isKnown = Object.hasOwn(mathFunctions, name);
    target._ChangeValue(String(isKnown ? this.#Calculate(name as keyof typeof mathFunctions, ids) : 0));
  }
  #Calculate(name: keyof typeof mathFunctions, ids: readonly string[]): number {
    const inputs = ids
      .map((id) => this.#FindElement(id))
      .filter((input) => input?.formControlType === "TextBox");
    return mathFunctions[name](readNumerals(inputs.map((input) => (input as TextInput).GetText())));
  }
  SumControls(ids: readonly string[]): number {
    return this.#Calculate("Sum", ids);
  }
  AvgControls(ids: readonly string[]): number {
    return this.#Calculate("Average", ids);
  }
  MultControls(ids: readonly string[]): number {
    return this.#Calculate("Product", ids);
  }
  MaxControls(ids: readonly string[]): number {
    return this.#Calculate("Max", ids);
  }
  MinControls(ids: readonly string[]): number {
    return this.#Calculate("Min", ids);
  }

  ExecutePromptAction({ Expression }: ScriptAction): void {
    Alert(Expression ?? "", null, "");
  }
}
