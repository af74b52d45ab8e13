/**
 * Turns a file with a collection of forms into what the layer's forms are built from. The file has a first line with the
 * collection's id, then JSON in which each form is an XML text.
 */
import type {
  CollectionEntry,
  DefinitionAnswer,
  ElementDefinition,
  ElementEntry,
  FormDefinition,
} from "../../src/OstrelUi/forms/data/definition.ts";
import type { Property, Schema } from "../forms/description.ts";
import { readXml, type XmlElement } from "./readXml.ts";

/** Their members are records with one key each. All others are records themselves. */
const lists = new Set(
  "StyleGroups Controls Children DataBindings RelatedObjects ScriptEvents Scripts Conditions Actions Columns".split(
    " ",
  ),
);
const numbers = new Set(
  "LeftPosition TopPosition Width Height LayoutType Order FontSize BorderWidth BorderSide TextAlignment".split(
    " ",
  ),
);
const isSwitch = (name: string): boolean => /^(Is|Allows)[A-Z]/.test(name);

function toValue({ name, children, text }: XmlElement): unknown {
  if (lists.has(name)) return children.map((child) => ({ [child.name]: toValue(child) }));
  if (children.length > 0) return Object.fromEntries(children.map((child) => [child.name, toValue(child)]));
  if (text === "") return null;
  if (isSwitch(name)) return text === "true";
  return numbers.has(name) ? Number(text) : text;
}

export const readForm = (xml: string): FormDefinition => toValue(readXml(xml)) as FormDefinition;

export interface Collection {
  definition: DefinitionAnswer & { Forms: CollectionEntry[] };
  forms: Record<string, DefinitionAnswer & { Form: FormDefinition }>;
}

export function readCollection(file: string): Collection {
  const start = file.indexOf("\n");
  const [, id] = /^DO NOT MODIFY THIS FILE:COLLECTION,(\w+)\s*$/.exec(file.slice(0, start)) ?? [];
  const collection = JSON.parse(file.slice(start));
  if (!id || collection.instanceId !== id) throw new SyntaxError("This is no collection of forms");
  const links: any[] = collection.properties.RelationshipInstances;
  const Forms = links
    .map(({ relatedInstance, properties }) => ({ FormId: relatedInstance.properties.FormId, ...properties }))
    .sort((one, other) => one.Order - other.Order);
  const forms = Object.fromEntries(
    links.map(({ relatedInstance: { properties } }) => [
      properties.FormId,
      { Auid: properties.FormId, Form: readForm(properties.Definition) },
    ]),
  );
  return { definition: { Forms }, forms };
}

const arrays = /^\w+_\w+$/;
const dates = /DATE(_MODIFIED)?$/;
const measures = /^([XY]_COORD|INSPECTION_FEE)$/;
const typeOf = (property: string): Property["type"] => {
  if (dates.test(property)) return "Date";
  return measures.test(property) ? "Double" : "String";
};

/** The properties that the forms show: the server's own list would say the same. */
export function readSchema({ forms }: Collection): Schema {
  const schema: Record<string, Record<string, Property>> = {};
  for (const { Form } of Object.values(forms)) {
    const related = (Form.RelatedObjects ?? []).map(({ RelatedObject }) => RelatedObject);
    const types = new Map(related.map(({ Alias, Type }) => [Alias || "", Type]));
    for (const { DataBinding } of Form.DataBindings ?? []) {
      const [first, second] = DataBinding.Binding.split(".");
      const type = types.get(second ? first : "") ?? "";
      const isTable = !second && types.has(first) && arrays.test(first);
      schema[type] ??= {};
      schema[type][second ?? first] = { type: isTable ? "Array" : typeOf(second ?? first) };
    }
  }
  return schema;
}

// Phones have no room for fixed places: there the fields follow one another, each below its caption.

const captionHeight = 22;
const whole = { IsPercent: true, Width: 96, LeftPosition: 0 };

function toFlowElement(entry: ElementEntry): ElementEntry {
  const [[kind, element]] = Object.entries(entry);
  if (kind === "LabeledControl") {
    const [[labelKind, label]] = Object.entries(element.Label ?? {});
    const [[controlKind, control]] = Object.entries(element.Control ?? {});
    const place = { LeftPosition: 0, IsPercent: true, Width: 100 };
    return {
      [kind]: {
        ...element,
        ...whole,
        Height: captionHeight + Number(control.Height),
        Label: { [labelKind]: { ...label, ...place, Height: captionHeight, StyleGroup: null } },
        Control: { [controlKind]: { ...control, ...place, TopPosition: captionHeight } },
      },
    };
  }
  return { [kind]: { ...(kind === "DataStructureContainer" ? stackColumns(element) : element), ...whole } };
}

/** In percent of a table: such a column has no room beside others. */
const wideColumn = 45;
const headingHeight = 24;
/** Four lines. */
const textHeight = 76;
const buttonHeight = 40;

/**
 * Each row has a line for its long text, below a heading of the short ones, and one for each list and button. Tables without any of
 * that stay as they are, and scroll sideways.
 */
function stackColumns(table: any): ElementDefinition {
  const template = table.Body.DataStructureGroup.ItemTemplate.ItemTemplate;
  const columns: [kind: string, cell: ElementDefinition][] = template.Columns.map(
    (entry: ElementEntry) => Object.entries(entry)[0],
  );
  const isWide = ([kind, { Width }]: (typeof columns)[number]) =>
    kind === "SelectList" || Number(Width) >= wideColumn;
  if (!columns.some(isWide)) return table;
  const rest = columns.reduce((sum, column) => (isWide(column) ? sum : sum + Number(column[1].Width)), 0);
  const widths = columns.map((column) => (isWide(column) ? 100 : (100 * Number(column[1].Width)) / rest));
  const Columns = columns.map((column, index) => {
    const [kind, cell] = column;
    const looks: Partial<ElementDefinition> = { Width: widths[index] };
    if (kind === "Button" || kind === "SelectList") looks.Height = buttonHeight;
    else if (kind === "Label" && isWide(column)) looks.Height = textHeight;
    else if (kind === "Label") Object.assign(looks, { Height: headingHeight, StyleGroup: "Column" });
    return { [kind]: { ...cell, ...looks } };
  });
  const captions = table.Header.Header.Columns.map(({ Label }: ElementEntry, index: number) => ({
    Label: { ...Label, Width: widths[index] },
  }));
  return {
    ...table,
    Header: {
      Header: {
        Columns: captions.filter((_: ElementEntry, index: number) => columns[index][0] !== "Button"),
      },
    },
    Body: { DataStructureGroup: { ItemTemplate: { ItemTemplate: { ...template, Columns } } } },
  };
}

/** Gives the same forms with panels whose controls follow one another. */
export function toFlow({ definition, forms }: Collection): Collection {
  const flowing = Object.entries(forms).map(([id, { Form, ...answer }]) => {
    const [{ Panel }] = Form.Controls as ElementEntry[];
    const Children = (Panel.Children as ElementEntry[]).map(toFlowElement);
    const Controls = [{ Panel: { ...Panel, LayoutType: 1, Width: 0, Height: 0, Children } }];
    const StyleGroups = Form.StyleGroups?.map(({ StyleGroup }) => ({
      StyleGroup: StyleGroup.Name === "Heading" ? { ...StyleGroup, FontSize: 14 } : StyleGroup,
    }));
    return [id, { ...answer, Form: { ...Form, StyleGroups, Controls } }];
  });
  return { definition, forms: Object.fromEntries(flowing) };
}
