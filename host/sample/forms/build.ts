/** The words in which the sample forms are written. `form` makes a definition of them. */
import type {
  ElementDefinition,
  ElementEntry,
  FormDefinition,
  ScriptAction,
  ScriptCondition,
  ScriptEventName,
  StyleGroup,
} from "../../../src/OstrelUi/forms/data/definition.ts";

type More = Partial<ElementDefinition>;

const captionHeight = 22;
const fieldHeight = 40;

/** In percent of the panel: what a row's controls have between them. The rest is the margin at the right. */
const whole = 96;
const share = (width: number) => ({ IsPercent: true, Width: width });

/** A control below its caption. Its element id is its binding. */
function labelled(kind: string, caption: string, binding: string, { Width = whole, ...more }: More = {}) {
  const height = Number(more.Height ?? fieldHeight);
  return {
    LabeledControl: {
      ...share(Number(Width)),
      ElementId: `${more.ElementId ?? binding} with caption`,
      Binding: binding,
      Height: captionHeight + height,
      Label: {
        Label: { DisplayLabel: caption, ...share(100), Height: captionHeight, StyleGroup: "Caption" },
      },
      Control: {
        [kind]: {
          ElementId: binding,
          TopPosition: captionHeight,
          ...share(100),
          StyleGroup: "Field",
          ...more,
          Height: height,
        },
      },
    },
  };
}

export const text = (caption: string, binding: string, more?: More): ElementEntry =>
  labelled("TextBox", caption, binding, more);

export const remarks = (caption: string, binding: string, more?: More): ElementEntry =>
  labelled("TextBox", caption, binding, { IsSingleLine: false, Height: 90, ...more });

/** `items` are the options themselves, or a query for them. */
export const list = (
  caption: string,
  binding: string,
  items: readonly unknown[] | string,
  more?: More,
): ElementEntry =>
  labelled("SelectList", caption, binding, {
    ListItems: typeof items === "string" ? items : JSON.stringify(items),
    IsSingleSelect: true,
    ...more,
  });

export const box = (caption: string, binding: string, more: More = {}): ElementEntry => ({
  Checkbox: {
    ElementId: binding,
    Binding: binding,
    DisplayLabel: caption,
    ...share(whole),
    Height: fieldHeight,
    ...more,
  },
});

/** The same at a fixed place. */
export const placed = (
  caption: string,
  binding: string,
  LeftPosition: number,
  top: number,
): ElementEntry[] => {
  const place = { LeftPosition, Width: 320 };
  return [
    {
      Label: {
        DisplayLabel: caption,
        ...place,
        TopPosition: top,
        Height: captionHeight,
        StyleGroup: "Caption",
      },
    },
    {
      TextBox: {
        ElementId: binding,
        Binding: binding,
        ...place,
        TopPosition: top + captionHeight,
        Height: fieldHeight,
        StyleGroup: "Field",
      },
    },
  ];
};

export const title = (caption: string, more: More = {}): ElementEntry => ({
  Label: { DisplayLabel: caption, ...share(whole), Height: 32, StyleGroup: "Title", ...more },
});

export const button = (caption: string, more: More): ElementEntry => ({
  Button: { DisplayLabel: caption, ...share(whole), Height: 44, StyleGroup: "Button", ...more },
});

export const photos = (caption: string, id: string, isSingle = false, more: More = {}): ElementEntry => ({
  ImageSelector: {
    ElementId: id,
    DisplayLabel: caption,
    IsSingleImage: isSingle,
    ...share(whole),
    Height: 44,
    StyleGroup: "Button",
    ...more,
  },
});

export const picture = (fileId: string, more: More = {}): ElementEntry => ({
  Image: { FileId: fileId, Width: 240, Height: 160, ...more },
});

/** Its children follow one another in rows. */
export const panel = (children: ElementEntry[], more: More = {}): ElementEntry => ({
  Panel: { LayoutType: 1, Width: 0, Height: 0, StyleGroup: "Page", Children: children, ...more },
});

export interface Column {
  caption: string;
  kind: "TextBox" | "SelectList" | "Checkbox" | "Button" | "Label";
  /** In percent of the table. */
  width: number;
  /** None for a button. */
  property?: string;
  more?: More;
}

/** A row for each related record under the alias. */
export const table = (alias: string, columns: Column[], more: More = {}): ElementEntry => ({
  DataStructureContainer: {
    ElementId: alias,
    Binding: alias,
    ...share(whole),
    Height: 300,
    AllowsEditing: true,
    AllowsRowAdding: true,
    AllowsRowDeletion: true,
    Header: {
      Header: {
        Columns: columns.map(({ caption, width }) => ({
          Label: { DisplayLabel: caption, ...share(width), Height: 30, StyleGroup: "Caption" },
        })),
      },
    },
    Body: {
      DataStructureGroup: {
        Header: { Header: null },
        Footer: null,
        ItemTemplate: {
          ItemTemplate: {
            Columns: columns.map(({ kind, width, property, more }) => ({
              [kind]: {
                ...share(width),
                Height: 44,
                StyleGroup: "Field",
                ...(property && { ElementId: `${alias}.${property}`, Binding: `${alias}.${property}` }),
                ...more,
              },
            })),
          },
        },
      },
    },
    Footer: null,
    ...more,
  },
});

// Rules.

/** "Flow > 7". A text to compare with stands in single quotes. */
export const is = (
  property: string,
  operator: string,
  value = "",
  joined: "and" | "or" = "and",
): ScriptCondition => ({ Property: property, Operator: operator, Value: value, Conditional: joined });

/** What happens to the control with the id, if it is about one. */
export const act = (type: string, expression: string, target = ""): ScriptAction => ({
  ActionType: type,
  Expression: expression,
  TargetControlId: target,
});

/** A control's rules: for each event, conditions and what follows when they hold. */
export const rules = (
  events: { [event in ScriptEventName]?: [conditions: ScriptCondition[], actions: ScriptAction[]][] },
): More => ({
  ScriptEvents: Object.entries(events).map(([Event, scripts]) => ({
    ScriptEvent: {
      Event: Event as ScriptEventName,
      Scripts: scripts.map(([conditions, actions]) => ({
        Script: {
          Conditions: conditions.map((ScriptCondition) => ({ ScriptCondition })),
          Actions: actions.map((ScriptAction) => ({ ScriptAction })),
        },
      })),
    },
  })),
});

// The whole.

const usualStyles: StyleGroup[] = [
  { Name: "Page", BackgroundColor: "#FFFFFF", FontColor: "#1F2933", FontSize: 16 },
  { Name: "Title", FontSize: 20, IsBold: true },
  { Name: "Caption", BorderWidth: 0, FontColor: "#52606D", FontSize: 14 },
  { Name: "Field", BorderColor: "#85929D", BorderWidth: 1, BorderSide: 15, FontSize: 14 },
  { Name: "Button", BackgroundColor: "#0B69A3", FontColor: "#FFFFFF", TextAlignment: 2 },
];

/** Takes the bindings out of the controls: a form names them all at one place. */
function takeBindings(part: unknown): { DataBinding: { ElementId: string; Binding: string } }[] {
  if (typeof part !== "object" || part === null) return [];
  const { ElementId, Binding } = part as ElementDefinition;
  const inside = Object.values(part).flatMap(takeBindings);
  if (!ElementId || typeof Binding !== "string") return inside;
  return [{ DataBinding: { ElementId, Binding } }, ...inside];
}

export function form(
  /** The record's class, and those of related records by their aliases. */
  { type, related = {} }: { type: string; related?: Record<string, string> },
  controls: ElementEntry[],
  { styles = [], ...more }: { styles?: StyleGroup[] } & Partial<FormDefinition> = {},
): FormDefinition {
  return {
    Controls: controls,
    StyleGroups: [...usualStyles, ...styles].map((StyleGroup) => ({ StyleGroup })),
    DataBindings: takeBindings(controls),
    RelatedObjects: [
      { RelatedObject: { Type: type } },
      ...Object.entries(related).map(([Alias, Type]) => ({ RelatedObject: { Type, Alias } })),
    ],
    ...more,
  };
}
