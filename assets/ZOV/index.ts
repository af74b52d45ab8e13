/** The collections of forms as the files that a host ships: a first line with the id, then JSON whose forms are XML texts. */
import { type CollectionSource, collections } from "./forms.ts";
import { define, type Part } from "./words.ts";

/**
 * Needs an entry for each character in the pattern below, or the text would receive "undefined".
 */
const escapes: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };
/**
 * One pass over the text, so the "&" of a replacement is not escaped again: the operator "<>"
 * becomes "&lt;&gt;".
 */
const escapeText = (text: string): string => text.replace(/[&<>"]/g, (letter) => escapes[letter]);

/**
 * Members of an object become child elements in their order. Lists are flattened by one level, so
 * `[{ Button: a }, { Button: b }]` gives two Button elements side by side; their items must
 * therefore be objects. `attributes` is inserted unescaped, with its leading space.
 */
function toXml(name: string, part: Part, attributes = ""): string {
  // Has to come first, because null also has the type "object" and `Object.entries` would throw on
  // it. 0 and false pass on and are written out.
  if (part === null || part === "") return `<${name}${attributes}/>`;
  const parts = Array.isArray(part) ? part.flatMap((item) => Object.entries(item as object)) : [];
  const inside =
    typeof part === "object"
      ? (Array.isArray(part) ? parts : Object.entries(part)).map(([name, part]) => toXml(name, part)).join("")
      : escapeText(String(part));
  return `<${name}${attributes}>${inside}</${name}>`;
}

const schemaName = "Forms_JX_Mapping";
/** Changes with whatever the text says. */
function tagOf(text: string): string {
  let hash = 0;
  // Order counts: "ab" gives 97 * 31 + 98 = 3105, "ba" 3135. The shift keeps the number unsigned,
  // so its hexadecimal form has no minus sign.
  for (let index = 0; index < text.length; index++) hash = (Math.imul(hash, 31) + text.charCodeAt(index)) >>> 0;
  // The quotes are part of the value. Padding gives each tag the same length; 3105 becomes
  // "00000c21" before encoding.
  return `"${btoa(hash.toString(16).padStart(8, "0"))}"`;
}

function writeCollection({ id, name, forms }: CollectionSource): string {
  const RelationshipInstances = forms.map(({ name, relationship, linkId, form }, Order) => {
    const Definition = toXml("Form", define(form), ' xmlns="QuorvelForms.02.00"');
    const shown = form.class;
    return {
      relatedInstance: {
        instanceId: form.id,
        className: "FormDefinition",
        schemaName,
        eTag: tagOf(Definition),
        properties: {
          Definition,
          Name: form.name,
          Version: "02.00",
          TemplateId: null,
          ClassSchema: "JxSchema",
          FormId: form.id,
          IsShared: null,
          Type: null,
          Status: null,
          Code: null,
          Id: null,
          ClassName: shown,
          DisplayLabel: shown,
          ClassDisplayLabel: shown,
          DisplayLabelAndName: shown,
          SchemaName: null,
          ClassXml: null,
        },
      },
      direction: "forward",
      instanceId: String(linkId),
      className: "FormCollection_FormDefinition",
      schemaName,
      eTag: tagOf(`${linkId}`),
      properties: {
        Order,
        Relationship: relationship,
        RelationshipDisplayName: name,
        RelationshipCardinality: relationship && "0",
        RelationshipDirection: "forward",
      },
    };
  });
  // The tag is taken over the finished instances, which contain the forms' texts, so an edit to a
  // form's definition alters its own tag and the collection's input.
  const collection = {
    instanceId: id,
    className: "FormCollection",
    schemaName,
    eTag: tagOf(JSON.stringify(RelationshipInstances)),
    properties: { Binding: `JxSchema:${name}`, DisplayLabel: name, Name: name, RelationshipInstances },
  };
  // JSON without indentation has no raw line breaks, so the file is exactly two lines.
  return `DO NOT MODIFY THIS FILE:COLLECTION,${id}\n${JSON.stringify(collection)}`;
}

/** By their paths in the assets' folder. */
export const collectionFiles: Readonly<Record<string, string>> = Object.fromEntries(
  collections.map((collection) => [
    `ZOV/${collection.name}_${collection.id}.txt`,
    writeCollection(collection),
  ]),
);
