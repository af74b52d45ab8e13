/*
 * Checks which row the cache hands out again and when it reports one as no longer shown. Each test
 * starts with three rows at positions 0 to 2, of which only b has kind 1. A take removes the row
 * it returns, so the order of takes matters.
 */
import { expect, test } from "vitest";
import { RowCache } from "./RowCache.ts";

const create = () => {
  const left: string[] = [];
  const rows = new RowCache<{ name: string; kind: number; isGone: boolean }>(({ name }) => left.push(name));
  for (const [position, name] of ["a", "b", "c"].entries()) {
    rows.show(position, { name, kind: name === "b" ? 1 : 0, isGone: false });
  }
  const take = (position: number, kind = 0) => rows.take(position, kind)?.name;
  return { rows, left, take };
};

test("a row that left is used again for its kind, the last one first", () => {
  const { rows, left, take } = create();
  rows.keep((position) => position > 2);
  expect(left).toEqual(["a", "b", "c"]);
  expect([take(7), take(8), take(9), take(9, 1)]).toEqual(["c", "a", undefined, "b"]);
});

test("after a reload each position gets its own row, and the others are spares", () => {
  const { rows, left, take } = create();
  rows.beginReload();
  // Position 2 finds c among the former rows. Position 1 has b there, whose kind 1 doesn't fit the
  // 0 asked for, and without spares nothing comes back.
  expect([take(2), take(1), left]).toEqual(["c", undefined, []]);
  rows.endReload();
  expect([left, take(5), take(5, 1)]).toEqual([["a", "b"], "a", "b"]);
});

test("a row that is held is nobody else's until the last who holds it lets go", () => {
  const { rows, take } = create();
  const row = rows.get(0);
  if (!row) throw new Error("No row");
  rows.hold(row);
  rows.hold(row);
  rows.keep((position) => position === 2);
  expect(take(9)).toBeUndefined();
  rows.release(row);
  expect(take(9)).toBeUndefined();
  rows.release(row);
  expect(take(9)).toBe("a");
});
