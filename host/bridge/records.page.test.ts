import { beforeEach, expect, test } from "vitest";
import { hideUserRecords, records, showUserRecords } from "./records.ts";

beforeEach(async () => {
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
  expect(await records.getAll("user.")).toEqual(["saved late", "mine", "new"]);
  expect(await records.getAll("")).toEqual(["sent", "saved late", "mine", "new"]);
});

test("a refused record is told as such, also by browsers that go on after it", async () => {
  await records.set("user.photo", "first");
  const { add, put } = IDBObjectStore.prototype;
  // Refuses a second record of the same key.
  IDBObjectStore.prototype.put = function (value, key) {
    const request = add.call(this, value, key);
    request.addEventListener("error", (event) => event.preventDefault());
    return request;
  };
  try {
    await expect(records.set("user.photo", "second")).rejects.toThrow();
  } finally {
    IDBObjectStore.prototype.put = put;
  }
});
