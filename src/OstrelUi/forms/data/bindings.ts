/**
 * Bindings tie a control to a property. A definition writes them short: "P", or with a related object's alias "R.P". The host
 * takes them in full, with the type in place of the alias: "Schema:Class.P". A row of a table stands before its property:
 * "Schema:Row[arrayPosition=2];Schema:Row.P".
 */
import type { RelatedObject } from "./definition.ts";
import { createTable, memberOf, unwrap } from "./values.ts";

/** The type of each alias, and under `baseAlias` that of the form's own record. */
export type RelatedTypes = Record<string, string>;

export const baseAlias = "__base__";

export function readRelatedTypes(objects: readonly { RelatedObject: RelatedObject }[] | null | undefined) {
  const types: RelatedTypes = createTable();
  for (const object of unwrap(objects, "RelatedObject")) types[object.Alias || baseAlias] = object.Type;
  return types;
}

/** The full binding of a short one; as it is when nothing is known of it. */
export function toFullBinding(binding: string | null | undefined, types: RelatedTypes): string {
  if (binding == null) return "";
  const [alias, property] = binding.split(".");
  if (property !== undefined) return types[alias] ? `${types[alias]}.${property}` : binding;
  const [name, suffix, ...more] = binding.split("[");
  const type = types[name] ?? (types[baseAlias] && `${types[baseAlias]}.${name}`);
  if (!type) return binding;
  return suffix !== undefined && more.length === 0 ? `${type}[${suffix}` : type;
}

const rowPosition = /^(.*?)\[arrayPosition=(\d+)\]?$/;

/** The alias that a short binding such as "R.P" begins with, when that is of the type. */
function aliasOfType(binding: string, type: string, types: RelatedTypes): string | undefined {
  const parts = binding.split(".");
  return parts.length === 2 && types[parts[0]] === type ? parts[0] : undefined;
}

/** Where a full binding leads in the record: through a related record, or a row of a table. None when something is missing. */
function findProperty(record: unknown, fullBinding: string, binding: string, types: RelatedTypes) {
  let current = record;
  let property = "";
  for (const part of fullBinding.split(";")) {
    const [first, second] = part.split(".");
    property = second ?? first;
    if (second !== undefined && !first.includes(":")) current = memberOf(current, first);
    else if (second !== undefined) {
      const alias = aliasOfType(binding, first, types);
      if (alias !== undefined) current = memberOf(current, alias) ?? current;
    }
    const row = rowPosition.exec(property);
    if (row) current = memberOf(memberOf(current, aliasOfType(binding, row[1], types) ?? row[1]), row[2]);
    if (typeof current !== "object" || current === null) return null;
  }
  return { owner: current as Record<string, unknown>, property: property.split("[")[0] };
}

/** Where something is missing on the way, the record stays as it is. */
export function writeBoundValue(
  record: unknown,
  fullBinding: string,
  binding: string,
  value: unknown,
  types: RelatedTypes,
): void {
  const place = findProperty(record, fullBinding, binding, types);
  if (place) place.owner[place.property] = value;
}
export function readBoundValue(
  record: unknown,
  fullBinding: string,
  binding: string,
  types: RelatedTypes,
): unknown {
  const place = findProperty(record, fullBinding, binding, types);
  return place ? memberOf(place.owner, place.property) : undefined;
}
