import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { favorites } from "./favorites.ts";

interface Type {
  type?: string | string[];
  superclass?: string;
  requiredFields?: Record<string, string>;
  optionalFields?: Record<string, string>;
}
const path = new URL("../../../assets/redlineFavoritesSchema.json", import.meta.url);
const schema = JSON.parse(readFileSync(path, "utf8"));

/** What only hosts add, for the layer. */
const hostFields = ["icon", "iconPath", "isCustom"];
const bases: Record<string, (value: unknown) => boolean> = {
  string: (value) => typeof value === "string",
  number: (value) => typeof value === "number",
  integer: Number.isInteger,
  boolean: (value) => typeof value === "boolean",
};

function faultsOf(value: any, type: string, where: string): string[] {
  const [kind, name] = type.split(":");
  if (kind === "array")
    return value.flatMap((item: any, i: number) => faultsOf(item, name, `${where}[${i}]`));
  const isRight = kind === "enum" ? schema.enums[name].includes(value) : bases[type]?.(value);
  if (isRight !== undefined) return isRight ? [] : [`${where} is no ${type}`];
  const definition: Type = schema.types[type];
  if (Array.isArray(definition.type)) {
    const own = definition.type.find((other) => other === value?.type);
    if (own) return faultsOf(value, own, where);
    const faults = definition.type.map((other) => faultsOf(value, other, where));
    return faults.find((found) => found.length === 0) ?? faults[faults.length - 1];
  }
  return faultsOfRecord(value, definition, where);
}

function faultsOfRecord(record: any, definition: Type, where: string): string[] {
  const required: Record<string, string> = {};
  const known: Record<string, string> = {};
  for (let type: Type | undefined = definition; type; type = schema.types[type.superclass ?? ""]) {
    Object.assign(required, type.requiredFields);
    Object.assign(known, type.requiredFields, type.optionalFields);
  }
  const missing = Object.keys(required).filter((name) => !(name in record));
  return [
    ...missing.map((name) => `${where}.${name} is missing`),
    ...Object.entries(record)
      .filter(([name]) => !hostFields.includes(name))
      .flatMap(([name, value]) =>
        known[name] ? faultsOf(value, known[name], `${where}.${name}`) : [`${where}.${name} is unknown`],
      ),
  ];
}

test("the sample favourites keep to the format that hosts are told", () => {
  expect(faultsOfRecord(favorites, schema, "favorites")).toEqual([]);
  const wrong = { favorites: [{ type: "Duct", name: "Duct", weight: "huge", snap: 1 }] };
  expect(faultsOfRecord(wrong, schema, "")).toEqual([
    ".favorites[0].width is missing",
    ".favorites[0].weight is no enum:Weight",
    ".favorites[0].snap is no boolean",
  ]);
});
