/*
 * Checks how tables of texts are translated in place, with a host whose answers the tests set.
 * Answers arrive only after `settled`, so what is checked before it shows the state while waiting.
 * The tables known to the kit are shared with everything else that was loaded, hence the tests
 * look only at what they added.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { OstrelUi } from "../OstrelUi.ts";

const { LocalizedTag, LocalizeStrings, LocalizedStrings, RelocalizeStrings } = OstrelUi;

const settled = () => new Promise((resolve) => setTimeout(resolve));
const asked = () => host.take("executeMobileVylPluginAction").map(([, , text]) => JSON.parse(String(text)));
const fail = () => JSON.stringify({ responseType: -1 });

beforeEach(async () => {
  await settled();
  host.take();
  host.takeLog();
  host.answers = {};
});

test("a table takes the host's texts in place, and keeps English where there are none", async () => {
  const strings = { Open: "Open", Close: "Close", Save: "Save" };
  // The kit's start may have left tables here, so only those after this count are compared.
  const known = LocalizedStrings.length;
  const heard: unknown[] = [];
  host.texts = { Open: "Öffnen", Close: "", Other: "Anderes" };
  // Both calls ask, since the table is marked only when an answer comes.
  for (const _ of [1, 2]) LocalizeStrings("Doors", strings, (table) => heard.push(table));
  expect(heard).toEqual([]);
  expect(asked()).toEqual(Array(2).fill({ nameSpace: "Doors", names: ["Open", "Close", "Save"] }));
  await settled();
  expect(strings).toEqual({ Open: "Öffnen", Close: "Close", Save: "Save", [LocalizedTag]: true });
  // An empty text counts as none and is logged once for each of the two answers. "Other" is
  // ignored, as the table has no such name.
  expect(host.takeLog()).toEqual(Array(2).fill("No localization for 'Close' in 'Doors' namespace!"));
  expect(heard).toEqual([strings, strings]);

  LocalizeStrings("Doors", strings, () => heard.push("at once"));
  expect([heard.at(-1), asked()]).toEqual(["at once", []]);
  expect(LocalizedStrings.slice(known)).toEqual([{ nameSpace: "Doors", strings }]);

  host.texts = { Open: "Ouvrir" };
  await RelocalizeStrings();
  expect([strings.Open, strings[LocalizedTag as "Open"]]).toEqual(["Ouvrir", true]);
  // The mark is set to false, not removed, so the table is not listed a second time.
  expect(LocalizedStrings.slice(known)).toHaveLength(1);
});

test.each([
  ["fails", fail],
  ["never answers", () => "{}"],
])("a host that %s leaves a page its English texts, and is asked again", async (_, answer) => {
  const strings: Record<string, unknown> = { Open: "Open" };
  let calls = 0;
  host.texts = { Open: "Öffnen" };
  host.answers.executeMobileVylPluginAction = answer;
  LocalizeStrings("Gates", strings, () => calls++);
  expect(calls).toBe(0);
  await settled();
  // Lets the time limit run out for the host that never answers; a refusal has been dealt with by
  // now.
  host.runDelayed();
  await settled();
  // The handler ran although nothing was translated, and the table bears no mark, so the next call
  // asks again.
  expect([calls, strings]).toEqual([1, { Open: "Open" }]);
  expect(host.takeLog()).toEqual(["OstrelUi.LocalizeStrings failed for namespace Gates"]);

  host.answers = {};
  LocalizeStrings("Gates", strings);
  await settled();
  expect(strings.Open).toBe("Öffnen");
  host.answers.executeMobileVylPluginAction = fail;
  await RelocalizeStrings();
  // A failed renewal keeps the earlier translation, but the mark stays false, so the table can be
  // asked for again.
  expect(strings).toEqual({ Open: "Öffnen", [LocalizedTag]: false });
});
