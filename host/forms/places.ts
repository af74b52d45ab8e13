/**
 * Where a binding leads in a record. In full it names types: "Works:Pump.Serial", "Works:Reading.Value" of a related record, or
 * "Works:Reading[arrayPosition=2];Works:Reading.Value" in a list of them.
 */
import type { FormDefinition, FormRecord } from "./description.ts";

export interface Place {
  owner: FormRecord;
  property: string;
  /** Of the owner. */
  type: string | undefined;
}

/** Types by alias; that of the form's own record is under "". */
export type Types = ReadonlyMap<string, string>;

export function typesOf({ RelatedObjects }: FormDefinition): Types {
  return new Map((RelatedObjects ?? []).map(({ RelatedObject: { Alias, Type } }) => [Alias || "", Type]));
}

const isRecord = (value: unknown): value is FormRecord => typeof value === "object" && value !== null;

const memberOf = (owner: unknown, name: string): unknown =>
  isRecord(owner) && Object.hasOwn(owner, name) ? owner[name] : undefined;

const part = /^([^.[]+)(?:\.([^.[]+))?(?:\[arrayPosition=(\d+)\])?$/;

/**
 * The short binding, "R.Value" or "R", tells aliases of the same type apart. Undefined when there is no such place.
 */
export function findPlace(
  record: FormRecord,
  types: Types,
  binding: string,
  shortBinding = "",
): Place | undefined {
  const [shortAlias] = shortBinding.split(/[.[]/);
  const isMeant = (type: string) => shortAlias !== "" && types.get(shortAlias) === type;
  const aliasOf = (type: string) =>
    isMeant(type) ? shortAlias : [...types].find(([alias, other]) => alias && other === type)?.[0];
  let owner: unknown = record;
  let type = types.get("");
  let isInList = false;
  for (const text of binding.split(";")) {
    const [, first, second, position] = part.exec(text) ?? [];
    if (first === undefined) return undefined;
    const isAliased = second !== undefined && (first !== types.get("") || isMeant(first));
    if (isAliased && !isInList) {
      const alias = aliasOf(first);
      owner = memberOf(owner, alias ?? first);
      type = first;
    }
    const property = second ?? aliasOf(first) ?? first;
    if (position === undefined) {
      return isRecord(owner) ? { owner, property, type: isInList && second ? first : type } : undefined;
    }
    owner = memberOf(memberOf(owner, property), position);
    type = types.get(property) ?? first;
    isInList = true;
  }
  // The binding names a row itself.
  return undefined;
}

export { isRecord, memberOf };
