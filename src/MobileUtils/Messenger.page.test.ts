import { expect, test } from "vitest";
import { startApp } from "../../test/support/app.ts";

const app = await startApp();
const { Messenger } = await import("./Messenger.ts");
const { FileHandler } = await import("./FileHandler.ts");

const dialogs = () => app.texts().join(" | ");

test("errors that nobody takes are shown one after the other, with their details", async () => {
  // The promise is left alone as well: its rejection must stay silent.
  new FileHandler(Messenger.global).GetTrackableFileName("1");
  await expect.poll(dialogs).toContain("OK | Details");
  Messenger.global.DefaultErrorHandler({ Message: "No connection", MessageTitle: "Sign in" });
  Messenger.global.DefaultErrorHandler({ Message: "Cancelled", MessageTitle: "", WasCanceled: true });
  await app.settle();
  expect(dialogs()).not.toContain("No connection");

  await app.tap("Details");
  await app.settle();
  expect(dialogs()).toBe("Details | MU.FileHandler.GetTrackableFileName | OK");
  await app.tap("OK");
  await expect.poll(dialogs).toBe("Sign in | No connection | OK");
  await app.tap("OK");
  await expect.poll(dialogs).toBe("");
});
