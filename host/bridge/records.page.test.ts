/*
 * Runs the records against the browser's real IndexedDB: hiding and merging, a browser that
 * refuses to store, and leaving for good. The hidden and left flags belong to the module, so the
 * tests share them as well as the database. Hiding is undone before each test, but leaving can't
 * be.
 */
import { beforeEach, expect, test } from "vitest";
import { hideUserRecords, leaveRecords, records, showUserRecords } from "./records.ts";

beforeEach(async () => {
  // Shown first, since a test may end with the records hidden. The empty key start then covers
  // every key, also those that begin with "meanwhile.".
  await showUserRecords();
  await records.clear("");
});

test("hidden records are neither found nor changed, and come back with what was entered meanwhile", async () => {
  await records.set("user.markup.pump", "mine");
  await records.set("user.inspection.1", "saved");
  await records.set("server.report", "sent");
  hideUserRecords();
  expect(await records.getAll("user.")).toEqual([]);
  await records.set("user.markup.pump", "another's");
  await records.set("user.markup.tank", "new");
  await records.set("user.markup.quay", "taken back");
  await records.delete("user.markup.quay");
  expect(await records.getAll("user.")).toEqual(["another's", "new"]);
  await records.clear("user.markup.pump");
  expect([await records.get("user.markup.pump"), await records.get("server.report")]).toEqual([
    undefined,
    "sent",
  ]);
  await records.set("user.markup.pump", "another's");
  await records.set("user.inspection.1", "saved late");

  // Who asks at once finds them whole, and nothing is left beside them.
  showUserRecords((key) => key.startsWith("user.inspection."));
  // The merge isn't awaited: its transaction was asked for first, so this reading waits for it.
  // The inspection counts as own and takes the late value, the pump keeps the hidden "mine", and
  // the tank had nothing to compete with.
  expect(await records.getAll("user.")).toEqual(["saved late", "mine", "new"]);
  expect(await records.getAll("")).toEqual(["sent", "saved late", "mine", "new"]);
});

test("what the browser refuses is told as such, but files are kept where it takes only their bytes", async () => {
  await records.set("user.full", "first");
  const { add, put } = IDBObjectStore.prototype;
  // As Safari, which goes on after it. A second record of the same key can't be added.
  IDBObjectStore.prototype.put = function (value, key) {
    const isRefused = key === "user.full" || value.file instanceof Blob;
    if (!isRefused) return put.call(this, value, key);
    // The key is taken, so `add` fails for the photo too. `preventDefault` keeps the transaction
    // from aborting: it completes, and only the request's own error can reject the promise.
    const request = add.call(this, value, "user.full");
    request.addEventListener("error", (event) => event.preventDefault());
    return request;
  };
  try {
    await expect(records.set("user.full", "second")).rejects.toThrow();
    await records.set("user.photo", { name: "valve", file: new Blob(["photo"], { type: "image/png" }) });
  } finally {
    IDBObjectStore.prototype.put = put;
  }
  const { name, file } = await records.get("user.photo");
  expect([name, file.type, await file.text()]).toEqual(["valve", "image/png", "photo"]);
});

// The last one: nothing brings them back before the next page.
test("whoever has left the records writes nothing more", async () => {
  await records.set("user.markup.pump", "the other user's");
  leaveRecords();
  await records.set("user.markup.pump", "mine");
  await records.delete("user.markup.pump");
  await records.clear("user.");
  expect(await records.get("user.markup.pump")).toBe("the other user's");
});
