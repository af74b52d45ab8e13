/*
 * Runs issues and forms together on records in memory and checks what is stored, what is refused
 * and what a reload finds again. The helper builds both on one set of records; reloading builds
 * them anew on the same set, so that whatever is found then was stored or belongs to the samples.
 * Storing can be made to fail in between. Entries go through the forms, since a save reads them
 * from there.
 */
import { expect, test } from "vitest";
import { memoryRecords } from "../../test/support/memoryRecords.ts";
import { Forms } from "../forms/Forms.ts";
import { clashIssues, punchItems } from "../sample/issues/index.ts";
import type { Family } from "./description.ts";
import { Issues } from "./Issues.ts";

function start(family: Family = "ClashIssues") {
  const kept = memoryRecords();
  let isFull = false;
  const records = {
    ...kept,
    // Fails only while the switch is on; reading goes on as before.
    set: async (key: string, value: unknown) => {
      if (isFull) throw new Error("No room");
      return kept.set(key, value);
    },
  };
  /** After a reload. */
  const open = () => {
    const forms = new Forms(records);
    const project = family === "ClashIssues" ? clashIssues : punchItems;
    return { forms, issues: new Issues(family, project, records, forms) };
  };
  const fill = (full: boolean) => {
    isFull = full;
  };
  return { ...open(), reload: open, fill };
}
/**
 * Date and text are the same by default, so that two comments with one text count as the same
 * comment, and those with different texts don't.
 */
const comment = (Text: string, DateModified = Text) => ({ Text, DateModified });
const change = (forms: Forms, Value: unknown) =>
  forms.change({ Binding: "Works:Clash.Subject", NonFullBinding: "Subject", Value });

test("only a save stores what was entered, for the issue that was opened last", async () => {
  const { forms, issues, reload, fill } = start();
  // Thrown at once, before there is a promise; hence the function instead of a rejection.
  expect(() => issues.save({})).toThrow("No issue is open.");
  await issues.open("C-014");
  await change(forms, "Lost");
  await issues.open("C-015");
  await change(forms, "Kept");
  fill(true);
  // The host's own message, not the one thrown by the records: that has a capital N, and the
  // comparison minds it.
  await expect(issues.save({ comments: [comment("a")] })).rejects.toThrow("no room");
  fill(false);
  await issues.save({ comments: [comment("b"), comment("a")], attachments: [{ FileName: "/p" }] });
  // The first answer was late, and people have sent it again.
  await issues.save({ comments: [comment("b"), comment("a")], attachments: [{ FileName: "/p" }] });

  const after = reload().issues;
  const { record, comments, attachments } = await after.find("C-015");
  expect([record.Subject, comments.map(({ Text }) => Text), attachments.length]).toEqual([
    "Kept",
    ["The door opens inwards.", "a", "b"],
    1,
  ]);
  // Opening C-015 has replaced the form with the entry for C-014, which no save had taken.
  expect((await after.find("C-014")).record.Subject).toMatch("Suction pipe");
  expect(await after.findUnused(["/p", "/q"])).toEqual(["/q"]);
});

test("what the record has refused keeps the issue from being stored", async () => {
  const { forms, issues } = start();
  await issues.open("C-015");
  await expect(change(forms, "")).rejects.toThrow();
  expect(() => issues.save({})).toThrow("Subject");
  // Another form has taken the place of the issue's.
  await forms.serve({ id: "other", definition: {}, schema: {}, record: {}, isStoredAtOnce: false });
  // The id of the open issue is still known, but the forms serve another id.
  expect(() => issues.save({})).toThrow("No issue is open.");
});

test("punch items are created, and received once", async () => {
  const { issues, reload } = start("Issues");
  // No issue was opened, so nothing is read from the forms: the subject is the name of the issue's
  // form.
  const created = await issues.create("missing", { ElementId: "17" }, { comments: [comment("bolt")] });
  await issues.receive();
  await issues.receive();
  const all = await reload().issues.all();
  expect(all.filter(({ record }) => record.IdNumber === "P-103")).toHaveLength(1);
  expect(await reload().issues.find(created.$JxInstanceId)).toMatchObject({
    record: { Subject: "Missing part", ElementId: "17" },
    comments: [{ Text: "bolt" }],
  });
  expect(() => issues.create("unknown", {}, {})).toThrow("no such form");
});
