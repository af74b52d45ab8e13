/**
 * Bindings tie a control to a property. A definition writes them short: "P", or with a related object's alias "R.P". The host
 * takes them in full, with the type in place of the alias: "Schema:Class.P". A row of a table stands before its property:
 * "Schema:Row[arrayPosition=2];Schema:Row.P".
 */
import type { FormRecord } from "./boundData.ts";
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

/** Where a short binding leads in the record: to a property of its own, or of a related one. None when that isn't there. */
function findProperty(record: unknown, binding: string) {
  const [first, second] = binding.split(".");
  // With a type in its place it is the record's own.
  const owner = second === undefined || first.includes(":") ? record : memberOf(record, first);
  if (typeof owner !== "object" || owner === null) return null;
  return { owner: owner as FormRecord, property: (second ?? first).split("[")[0] };
}

/** Where something is missing on the way, the record stays as it is. */
export function writeBoundValue(record: unknown, binding: string, value: unknown): void {
  const place = findProperty(record, binding);
  if (place) place.owner[place.property] = value;
}
export function readBoundValue(record: unknown, binding: string): unknown {
  const place = findProperty(record, binding);
  return place ? memberOf(place.owner, place.property) : undefined;
}
