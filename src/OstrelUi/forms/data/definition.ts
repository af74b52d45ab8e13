/** What a host says of a form: its controls, what they are bound to, how they look and which rules hold. */

/** One key, the element's kind, unless the definition has a `Type` of its own. */
export type ElementEntry = Record<string, ElementDefinition>;

export interface ElementDefinition {
  ElementId?: string | null;
  /** By which screens find the control. */
  Name?: string | null;
  Type?: string;
  Binding?: unknown;
  DisplayLabel?: string | null;
  IsReadOnly?: unknown;
  IsRequired?: unknown;
  IsSingleLine?: unknown;
  KeyType?: string;
  FileId?: unknown;
  StyleGroup?: string | null;
  ScriptEvents?: { ScriptEvent: ScriptEvent }[] | null;
  /** What stands in a panel. */
  Children?: ElementEntry | ElementEntry[] | null;
  /** What stands in a labelled control. */
  Label?: ElementEntry | null;
  Control?: ElementEntry | null;
  LeftPosition?: unknown;
  TopPosition?: unknown;
  Width?: unknown;
  Height?: unknown;
  IsPercent?: unknown;
  /** 1 lets a panel's children follow one another in rows. */
  LayoutType?: unknown;
  ContentSpacing?: unknown;
  ContentPadding?: unknown;
  [key: string]: unknown;
}

export type ScriptEventName = "Change" | "Focus" | "Blur" | "Load" | "Unload" | "Click";
export interface ScriptEvent {
  Event: ScriptEventName;
  Scripts?: ScriptEntry[] | null;
}
export interface ScriptEntry {
  Script: Script;
}
export interface Script {
  Conditions?: { ScriptCondition: ScriptCondition }[] | null;
  Actions?: { ScriptAction: ScriptAction }[] | null;
}
export interface ScriptCondition {
  Property: string;
  Operator: string;
  Value?: unknown;
  Conditional?: string | null;
}
export interface ScriptAction {
  ActionType: string;
  Expression?: string | null;
  TargetControlId?: string | null;
}

export interface StyleGroup {
  Name?: string;
  BackgroundColor?: string | number | null;
  BorderColor?: string | number | null;
  /** Bits: 1 left, 2 top, 4 right, 8 bottom. None means all. */
  BorderSide?: number | null;
  BorderWidth?: number | null;
  FontColor?: string | number | null;
  FontFamily?: string | null;
  FontSize?: number | null;
  IsBold?: unknown;
  IsItalic?: unknown;
  IsUnderlined?: unknown;
  /** 1 left, 2 centre, 3 right. */
  TextAlignment?: number | null;
}

export interface DataBinding {
  Binding: string;
  ElementId: string;
  IsRequired?: unknown;
}
export interface RelatedObject {
  /** Schema and class, with a colon between them. */
  Type: string;
  /** The form's own record has none. */
  Alias?: string | null;
}

export interface FormDefinition {
  Controls?: ElementEntry | ElementEntry[] | null;
  StyleGroups?: { StyleGroup: StyleGroup }[] | null;
  /** A form without them has its controls ask for their values. */
  DataBindings?: { DataBinding: DataBinding }[] | null;
  RelatedObjects?: { RelatedObject: RelatedObject }[] | null;
  GpsBindingType?: string | null;
  GpsFirstBinding?: string | null;
  GpsSecondBinding?: string | null;
}

/** One of several forms that are shown side by side with their list. */
export interface CollectionEntry {
  FormId: string;
  Order?: number;
  RelationshipDisplayName?: string;
  /** The member of the whole record that the form works on. */
  Relationship?: string | null;
  Multiform?: unknown;
  NumberOfForms?: number;
  InstanceNumber?: number;
  [key: string]: unknown;
}

/** One form, or a list of forms. */
export interface DefinitionAnswer {
  Auid?: string | null;
  IsReadOnly?: unknown;
  Form?: FormDefinition | null;
  Forms?: CollectionEntry[] | null;
}
