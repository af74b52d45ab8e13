/*
 * Follows one user's work through sign-outs and a change of user, over a store and a state in
 * memory. Signing out hides the records under "user." and clears such keys from the store. The
 * next begin shows the records again to the same user, but deletes them for another. What lies
 * under "server." outlasts all of it.
 */
import { expect, test } from "vitest";
import { memoryStore } from "../../../test/support/memoryStore.ts";
import { records } from "../../bridge/records.ts";
import { accounts } from "../../sample/services/account.ts";
import { answer, loadServices } from "../index.ts";
import type { ServiceContext } from "../service.ts";
import { begin } from "./account.ts";

test("who signs out finds his work again, but neither does anybody else nor he after them", async () => {
  await loadServices();
  const context: ServiceContext = {
    store: memoryStore(),
    state: memoryStore(),
    signal: () => {},
    // Never resolves, so no session can run out in the middle of the test.
    delay: () => new Promise(() => {}),
    fail: new Set(),
  };
  const [robin, kim] = accounts;
  const signOut = async () => {
    await answer("MU.ZendrySignInHandler.SignOut", { Id: "1", Data: {} }, context);
    await answer("Orvendel.Message.DeleteUserData", {}, context);
  };
  const found = async () => [
    await records.get("user.form.pump"),
    context.store.get("user.projects.active"),
    await records.get("server.report"),
  ];
  begin(robin, context);
  await records.set("user.form.pump", "entered");
  await records.set("server.report", "sent");
  context.store.set("user.projects.active", "tanks");
  await signOut();
  expect(await found()).toEqual([undefined, undefined, "sent"]);
  begin(robin, context);
  expect(await found()).toEqual(["entered", undefined, "sent"]);
  await signOut();
  // Signing out leaves account.lastUser at robin, so begin deletes his records here instead of
  // showing them.
  begin(kim, context);
  expect(await found()).toEqual([undefined, undefined, "sent"]);
  await signOut();
  begin(robin, context);
  expect(await found()).toEqual([undefined, undefined, "sent"]);
});
