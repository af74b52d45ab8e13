/**
 * The words in which the forms of inspections and works are written. A form is 720 wide: its fields stand in two columns, or one over
 * the whole width, and each row lies below the one before.
 */

export type Scalar = string | number | boolean | null;
/** Of a form's definition: a list has one member in each of its records, named after what it is. */
export type Part = Scalar | Part[] | { [member: string]: Part };
export type Definition = { [member: string]: Part };

export interface Condition {
  property: string;
  operator: string;
  value?: string;
  joined?: "and" | "or";
}
export type Action = [type: string, expression: string, target?: string];
export type Rule = [conditions: Condition[], ...actions: Action[]];
export type Events = { [event in "Change" | "Click" | "Load"]?: Rule[] };

const formWidth = 720;
/** An upright tablet shows that much of it. */
const fieldsWidth = 676;
const darkInk = "0x1F2933FF";
const margin = 12;
const gap = 8;
const lineHeight = 32;
const rowGap = 8;
const captionWidth = 124;
/** Beside a box over the whole width there is room for long ones. */
const wideCaptionWidth = 188;
const half = (fieldsWidth - 2 * margin - gap) / 2;
const whole = fieldsWidth - 2 * margin;

/** A property of the form's record, compared with a value. */
export const is = (property: string, operator: string, value?: string | number): Condition => ({
  property,
  operator,
  value: value === undefined ? undefined : `'${value}'`,
});
export const or = (condition: Condition): Condition => ({ ...condition, joined: "or" });
/** One of them. */
export const oneOf = (property: string, ...values: (string | number)[]): Condition[] =>
  values.map((value, index) => (index > 0 ? or(is(property, "=", value)) : is(property, "=", value)));
export const noneOf = (property: string, ...values: (string | number)[]): Condition[] =>
  values.map((value) => is(property, "<>", value));

export const enable = (target: string): Action => ["Style", "Enable", target];
export const disable = (target: string): Action => ["Style", "Disable", target];
export const hide = (target: string): Action => ["Style", "Hide", target];
export const paint = (target: string, color: string): Action => ["Style", `BackgroundColor=${color}`, target];
export const ink = (target: string, color: string): Action => ["Style", `FontColor=${color}`, target];
export const write = (target: string, text: string): Action => ["ChangeValue", `'${text}'`, target];
/** The screen around the form gets a message of that name. */
export const tell = (message: string): Action => ["RunClientAction", `ZOV.Message.Form.${message}`];

const scriptEvents = (events: Events): Part =>
  Object.entries(events).map(([Event, rules]) => ({
    ScriptEvent: {
      Event,
      Scripts: rules.map(([conditions, ...actions], index) => ({
        Script: {
          Name: `${Event}${index + 1}`,
          Conditions: conditions.map(({ property, operator, value = null, joined = "and" }, Order) => ({
            ScriptCondition: { Conditional: joined, Operator: operator, Property: property, Value: value, Order },
          })),
          Actions: actions.map(([ActionType, Expression, TargetControlId = null], Order) => ({
            ScriptAction: { ActionType, Expression, Order, TargetControlId },
          })),
        },
      })),
    },
  }));

/** What a form is made of: a row of fields, a heading, a table. */
export interface Row {
  height: number;
  /** `id` is the form's: what it makes of it is found nowhere else in the collection. */
  build(top: number, id: string): Definition[];
  /** Boxes that are only read. */
  readOnlyBoxes?: string[];
  bindings(id: string): [elementId: string, binding: string][];
}

interface Field {
  caption: string;
  property?: string;
  kind: "TextBox" | "SelectList";
  more: Definition;
  lines: number;
  name?: string;
  events?: Events;
  isWide?: boolean;
}
type FieldOptions = Partial<Pick<Field, "name" | "events" | "isWide">> & { isReadOnly?: boolean };

/** The box that holds a property, for rules. Its field, with the caption, has "Field" behind it. */
export const box = (property: string): string => `@${property}`;
export const field = (property: string): string => `@${property}Field`;

export function text(
  caption: string,
  property: string,
  { sample, lines = 1, isReadOnly, ...options }: FieldOptions & { sample?: string; lines?: number } = {},
): Field {
  const more = {
    ...(sample && { DisplayLabel: sample }),
    IsSingleLine: lines === 1,
    IsReadOnly: isReadOnly ?? false,
  };
  return { caption, property, kind: "TextBox", more, lines, ...options };
}

/** `items` are the options themselves, or a query for them. Without a property the screen fills the list and hears of choices. */
export const list = (
  caption: string,
  property: string | undefined,
  items: readonly string[] | string,
  options: FieldOptions = {},
): Field => ({
  caption,
  property,
  kind: "SelectList",
  more: { ListItems: typeof items === "string" ? items : JSON.stringify(items), IsSingleSelect: true },
  lines: 1,
  ...options,
});

const idOf = (form: string, { property, name }: Field): string => `${form}_${property ?? name}`;

/** One field over the whole width, or two beside each other. */
export function row(...fields: Field[]): Row {
  const heightOf = ({ lines }: Field) => (lines === 1 ? lineHeight : 20 * lines + 12);
  return {
    height: Math.max(...fields.map(heightOf)),
    readOnlyBoxes: fields.flatMap(({ more, property }) => (more.IsReadOnly && property ? [box(property)] : [])),
    build: (TopPosition, form) =>
      fields.map((field, index) => {
        const width = field.isWide ? whole : half;
        const captionSpace = field.isWide ? wideCaptionWidth : captionWidth;
        const Height = heightOf(field);
        const id = idOf(form, field);
        return {
          LabeledControl: {
            ElementId: `${id}Field`,
            Type: "LabeledControl",
            LeftPosition: margin + index * (half + gap),
            TopPosition,
            Width: width,
            Height,
            Label: {
              Label: {
                ElementId: `${id}Caption`,
                Type: "Label",
                DisplayLabel: field.caption,
                LeftPosition: 0,
                TopPosition: 0,
                Width: captionSpace,
                Height: lineHeight,
                StyleGroup: "Caption",
              },
            },
            Control: {
              [field.kind]: {
                ElementId: id,
                Type: field.kind,
                ...(field.name && { Name: field.name }),
                LeftPosition: captionSpace + 8,
                TopPosition: 0,
                Width: width - captionSpace - 8,
                Height,
                StyleGroup: "Box",
                ...field.more,
                ...(field.events && { ScriptEvents: scriptEvents(field.events) }),
              },
            },
          },
        };
      }),
    bindings: (form) =>
      fields.flatMap((field): [string, string][] =>
        field.property ? [[`${idOf(form, field)}Field`, field.property]] : [],
      ),
  };
}

export const heading = (DisplayLabel: string): Row => ({
  height: 30,
  build: (TopPosition, form) => [
    {
      Label: {
        ElementId: `${form}_${DisplayLabel.replaceAll(" ", "")}`,
        Type: "Label",
        DisplayLabel,
        LeftPosition: margin,
        TopPosition,
        Width: whole,
        Height: 30,
        StyleGroup: "Heading",
      },
    },
  ],
  bindings: () => [],
});

const buttonPart = (DisplayLabel: string, message: string, name?: string): Definition => ({
  Type: "Button",
  ...(name && { Name: name }),
  DisplayLabel,
  StyleGroup: "Button",
  ScriptEvents: scriptEvents({ Click: [[[], tell(message)]] }),
});

export const buttons = (...all: [caption: string, message: string, name?: string][]): Row => ({
  height: 40,
  build: (TopPosition, form) =>
    all.map(([caption, message, name], index) => ({
      Button: {
        ElementId: `${form}_${message}`,
        LeftPosition: margin + index * (200 + 2 * gap),
        TopPosition,
        Width: 200,
        Height: 40,
        ...buttonPart(caption, message, name),
      },
    })),
  bindings: () => [],
});

export interface Column {
  caption: string;
  property?: string;
  /** In percent of the table. */
  width: number;
  isReadOnly?: boolean;
  lines?: number;
  /** A query: the column has lists. */
  items?: string;
  /** The column has buttons that say this to the screen. */
  message?: string;
}

/** A row for each record of the related list. */
export const table = (
  binding: string,
  columns: Column[],
  { height, isReadOnly = false }: { height: number; isReadOnly?: boolean },
): Row => ({
  height,
  build(TopPosition, form) {
    const id = `${form}_${binding}`;
    const rowHeight = columns.some(({ lines = 1 }) => lines > 1) ? 52 : 40;
    const cell = ({ property, width, lines = 1, items, message, ...column }: Column, index: number): Definition => {
      const common = {
        ElementId: `${id}_${index + 1}`,
        IsPercent: true,
        Width: width,
        Height: rowHeight,
        StyleGroup: "Cell",
      };
      if (message) return { Button: { ...common, ...buttonPart("Open", message) } };
      // Boxes can all be typed in, or none in the table, and those that can't are faint.
      if (isReadOnly || column.isReadOnly) return { Label: { ...common, Type: "Label", StyleGroup: "Read" } };
      return items
        ? { SelectList: { ...common, Type: "SelectList", ListItems: items, IsSingleSelect: true } }
        : { TextBox: { ...common, Type: "TextBox", IsSingleLine: lines === 1 } };
    };
    return [
      {
        DataStructureContainer: {
          ElementId: id,
          Type: "DataStructureContainer",
          LeftPosition: margin,
          TopPosition,
          Width: whole,
          Height: height,
          Binding: binding,
          IsReadOnly: isReadOnly,
          AllowsEditing: false,
          AllowsRowAdding: true,
          AllowsRowDeletion: true,
          Header: {
            Header: {
              Columns: columns.map(({ caption, width }, index) => ({
                Label: {
                  ElementId: `${id}_Caption${index + 1}`,
                  Type: "Label",
                  DisplayLabel: caption,
                  IsPercent: true,
                  Width: width,
                  Height: 28,
                  StyleGroup: "Column",
                },
              })),
            },
          },
          Body: { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns: columns.map(cell) } } } },
        },
      },
    ];
  },
  bindings: (form) => [
    [`${form}_${binding}`, binding],
    ...columns.flatMap(({ property }, index): [string, string][] =>
      property ? [[`${form}_${binding}_${index + 1}`, `${binding}.${property}`]] : [],
    ),
  ],
});

/** Rules name boxes by their properties. */
function nameTargets(part: Part, form: string): Part {
  if (typeof part === "string") return part.startsWith("@") ? `${form}_${part.slice(1)}` : part;
  if (Array.isArray(part)) return part.map((item) => nameTargets(item, form));
  if (typeof part !== "object" || part === null) return part;
  return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, nameTargets(value, form)]));
}

const styles: Definition[] = [
  { Name: "Page", BackgroundColor: "#FFFFFF", FontColor: "#1F2933", FontSize: 14 },
  { Name: "Heading", FontSize: 15, IsBold: true, BorderColor: "#9AA5B1", BorderWidth: 1, BorderSide: 8 },
  { Name: "Caption", TextAlignment: 3, FontColor: "#3E4C59", FontSize: 14 },
  { Name: "Column", IsBold: true, FontSize: 14 },
  { Name: "Box", BorderColor: "#85929D", BorderWidth: 1, FontSize: 14 },
  { Name: "Cell", BorderColor: "#CBD2D9", BorderWidth: 1, FontSize: 14 },
  { Name: "Read", BorderColor: "#CBD2D9", BorderWidth: 1, BorderSide: 8, FontSize: 14 },
  { Name: "Button", BackgroundColor: "#0B69A3", FontColor: "#FFFFFF", TextAlignment: 2, FontSize: 15 },
];

export interface Related {
  alias: string;
  class: string;
  relationship: string;
}

export interface FormSource {
  id: string;
  name: string;
  class: string;
  related?: Related[];
  height: number;
  /** When the form is there. */
  onLoad?: Rule[];
  rows: Row[];
}

export function define({ id, class: base, related = [], height, onLoad = [], rows }: FormSource): Definition {
  let top = margin;
  const children = rows.flatMap((row) => {
    const parts = row.build(top, id);
    top += row.height + rowGap;
    return parts;
  });
  // Forms show what is read-only in a grey that nobody can read outdoors.
  const readOnlyBoxes = rows.flatMap((row) => row.readOnlyBoxes ?? []);
  if (readOnlyBoxes.length > 0) onLoad = [...onLoad, [[], ...readOnlyBoxes.map((target) => ink(target, darkInk))]];
  const panel = {
    ElementId: `${id}_Page`,
    Type: "Panel",
    LayoutType: 2,
    Width: formWidth,
    Height: 0,
    StyleGroup: "Page",
    ...(onLoad.length > 0 && { ScriptEvents: scriptEvents({ Load: onLoad }) }),
    Children: children,
  };
  return {
    StyleGroups: styles.map((StyleGroup) => ({ StyleGroup })),
    Controls: [{ Panel: nameTargets(panel, id) }],
    DataBindings: rows.flatMap((row) =>
      row.bindings(id).map(([ElementId, Binding]) => ({ DataBinding: { ElementId, Binding } })),
    ),
    RelatedObjects: [
      { RelatedObject: { Type: `JxSchema:${base}` } },
      ...related.map(({ alias, class: type, relationship }) => ({
        RelatedObject: {
          Alias: alias,
          Type: `JxSchema:${type}`,
          RelatedTo: null,
          Relationship: relationship,
          RelationshipDirection: "forward",
        },
      })),
    ],
    Width: formWidth,
    Height: height,
    GpsBindingType: "storeAsString",
    GpsFirstBinding: null,
    GpsSecondBinding: null,
  };
}
