/*
 * Checks the two halves of styled texts without a page: applyStyle, which turns style JSON into
 * pieces, and findCut, which picks what to leave out. The fits function passed to findCut counts
 * every code unit and the ellipsis as one wide, so the expected cuts can be worked out by hand.
 */
import { expect, test } from "vitest";
import { applyStyle, findCut } from "./textPieces.ts";

const style = (...indices: unknown[]) => JSON.stringify({ indices });

test("ranges may overlap; later ones hold", () => {
  const whole = {
    startpos: 0,
    endpos: 6,
    transforms: [{ type: "bold" }, { type: "color", value: "#000000" }],
  };
  const middle = { startpos: 2, endpos: 4, transforms: [{ type: "color", value: "#FFFF00" }] };
  expect(applyStyle("abcdef", style(whole, middle))).toEqual([
    { text: "ab", bold: true, color: "#000000" },
    { text: "cd", bold: true, color: "#FFFF00" },
    { text: "ef", bold: true, color: "#000000" },
  ]);
});

test("a style that makes no sense leaves the text as it is", () => {
  const range = (value: unknown) =>
    style({ startpos: -2, endpos: 99, transforms: [{ type: "color", value }] });
  // The first four fail while they are parsed or split, which gives the plain text back. The last
  // two are well formed and lose only their colour.
  for (const text of ["", "{}", "null", style(null), range(3), range("red;background:url(//a)")]) {
    expect(applyStyle("abc", text)).toEqual([{ text: "abc" }]);
  }
  expect(applyStyle("abc", range("#123abc"))).toEqual([{ text: "abc", color: "#123abc" }]);
  expect(applyStyle("", style())).toEqual([]);
});

test("as much as fits stays beside the ellipsis, in whole characters", () => {
  const cut = (text: string, room: number, keepsHead: boolean) => {
    const [from, to] = findCut(text, keepsHead, (start, end) => start + 1 + text.length - end <= room);
    return `${text.slice(0, from)}…${text.slice(to)}`;
  };
  expect(cut("abcdefgh", 5, true)).toBe("ab…gh");
  expect(cut("abcdefgh", 6, true)).toBe("abc…gh");
  expect(cut("abcdefgh", 5, false)).toBe("…efgh");
  expect(cut("abcdefgh", 0, true)).toBe("…");
  // Each emoji is two code units. A fifth character would need 4 + 1 + 2 = 7, so four are kept.
  expect(cut("ab😀😀gh", 5, true)).toBe("ab…gh");
});
