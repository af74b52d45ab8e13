/*
 * Closes a form with two fields and checks that the first one's text lasts until the delayed
 * callbacks run, after which it holds no text or object.
 */
import { expect, test } from "vitest";
import { openForm } from "../../../../test/support/formHost.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { TextField } from "../elements/TextField.ts";

test("nothing of what people have entered stays with the controls that outlive their form", async () => {
  const names = ["first", "second"];
  const { builder, element } = await openForm(
    {
      Controls: [{ Panel: { Children: names.map((ElementId) => ({ TextBox: { ElementId } })) } }],
      DataBindings: names.map((ElementId) => ({ DataBinding: { ElementId, Binding: "Owner" } })),
    },
    { Owner: "Ada" },
  );
  const [kept, other] = names.map((name) => element<TextField>(name));
  // Empty strings, null, numbers and booleans drop out, and `flat` makes emptied arrays vanish
  // too.
  const held = () =>
    Object.values(kept)
      .flat()
      .filter((value) => value && !["number", "boolean"].includes(typeof value));
  // Without this link beforehand, the empty list at the end would prove little.
  expect(held()).toContain(other);
  builder.Unload();
  // Whoever has closed the form can still read it.
  expect(kept.GetText()).toBe("Ada");
  host.runDelayed();
  expect(held()).toEqual([]);
});
