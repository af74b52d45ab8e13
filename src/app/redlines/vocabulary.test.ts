/*
 * Checks the markup tables and the lookups that turn the host's colours, line styles and type
 * words into table entries. The support module is imported first, so it is evaluated before the
 * app's modules. The tables are shared and the last test renames their entries for good, so tests
 * that rely on English names belong before it.
 */
import "../../../test/support/paneHost.ts";
import { expect, test } from "vitest";
import { panes } from "../controls/panes.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import {
  CreateLineStyles,
  FindColor,
  GetLineStyleIndex,
  LEADER_SIZE,
  LocalizeRedlineGlobals,
  REDLINE_COLOR,
  REDLINE_TYPE,
  REDLINE_WEIGHT,
  TEXT_SIZE,
  typeOf,
} from "./vocabulary.ts";

test("a colour that the palette has is the palette's own; others are named by the favourites, or custom", () => {
  const red = 211 + (10 << 8) + (10 << 16);
  expect(FindColor(red)).toBe(REDLINE_COLOR[0]);
  // Taking away 2 ** 24 makes the number negative but leaves its lowest three bytes alone, so the
  // same red is found.
  expect(FindColor(red - 2 ** 24)).toBe(REDLINE_COLOR[0]);
  // A missing colour counts as 0, which is black, at position 7.
  expect(FindColor(undefined)).toBe(REDLINE_COLOR[7]);
  expect(FindColor(1)).toEqual({ value: -1, name: "Custom", r: 1, g: 0, b: 0, t: 255 });
  // Replaced only after the "Custom" case, which needs favourites without this colour. The null
  // entry must be skipped.
  panes.redlines.find = () =>
    ({ m_favoriteData: { colors: [null, { name: "Rust", r: 1, g: 0, b: 0 }] } }) as never;
  expect(FindColor(1).name).toBe("Rust");
});

test("built-in line styles go by their ids, custom ones by their names", () => {
  const styles = CreateLineStyles([
    { id: 12, name: "Gas" },
    { id: 12, name: "Water" },
  ]);
  expect(GetLineStyleIndex(3, "Water", styles)).toBe(3);
  // Both custom styles have id 12, so the name decides: eight built-in ones, then Gas at 8 and
  // Water at 9.
  expect(GetLineStyleIndex(12, "Water", styles)).toBe(9);
  expect(GetLineStyleIndex(12, null, styles)).toBe(0);
  expect(CreateLineStyles("none")).toHaveLength(8);
});

test("types go by the host's words; names are translated once", () => {
  expect(typeOf("ellipse")).toBe(REDLINE_TYPE.OVAL);
  // Case matters, and "toString" must not find something inherited, as it would in a plain object.
  for (const word of ["Ellipse", "toString", undefined])
    expect(typeOf(word)).toBe(REDLINE_TYPE.FREEFORM_DRAWING);
  const { l10n } = OrvendelUi;
  OrvendelUi.l10n = { ...l10n, Label_Large: "Groß", Label_ArrowLarge: "Große", redline_callout: "Hinweis" };
  LocalizeRedlineGlobals();
  OrvendelUi.l10n = l10n;
  // The second call must do nothing, or the names would turn English again. "Custom" stays because
  // the weights have no key for that position.
  LocalizeRedlineGlobals();
  expect([
    TEXT_SIZE[2]?.name,
    LEADER_SIZE[3]?.name,
    REDLINE_TYPE.CALLOUT.name,
    REDLINE_WEIGHT[3]?.name,
  ]).toEqual(["Groß", "Große", "Hinweis", "Custom"]);
});
