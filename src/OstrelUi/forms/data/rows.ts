/** The records of a table. They are a list in the form's own record, and are addressed by their places in it. */
import type { FormRecord } from "./boundData.ts";
import { memberOf } from "./values.ts";

/** A binding that begins with an alias reads the property behind it. */
export const propertyOf = (binding: string): string => binding.slice(binding.lastIndexOf(".") + 1);

export const toRowAddress = (binding: string, position: number): string =>
  `${binding}[arrayPosition=${position}]`;

const rowAddress = /^(.*)\[arrayPosition=(\d+)\]$/s;

export function findRow(record: unknown, address: string): FormRecord | undefined {
  const [, binding, position] = rowAddress.exec(address) ?? [];
  const row = binding === undefined ? undefined : memberOf(memberOf(record, propertyOf(binding)), position);
  return typeof row === "object" && row !== null ? (row as FormRecord) : undefined;
}

/** Puts a record back that the host has kept: behind the one that it followed, of those that are still there. */
export function restoreRow(rows: unknown[], before: readonly unknown[], row: unknown): void {
  const earlier = before.slice(0, before.indexOf(row)).reverse();
  const neighbour = earlier.find((candidate) => rows.includes(candidate));
  rows.splice(neighbour === undefined ? 0 : rows.indexOf(neighbour) + 1, 0, row);
}
