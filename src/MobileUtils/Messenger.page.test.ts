/*
 * Runs the error dialogs in the started app, from a host signal or failed request to the texts on
 * screen and the user's tap. Both tests share one app and its global messenger, so each ends by
 * waiting until no dialog is left.
 */
import { expect, test } from "vitest";
import { sendSignal } from "../../host/bridge/layer.ts";
import { startApp } from "../../test/support/app.ts";

const app = await startApp();
/**
 * Texts on screen in one string: title, message, then buttons; empty when no dialog is open.
 */
const dialogs = () => app.texts().join(" | ");

test("an error that the host reports by itself is shown, though no screen has asked for anything", async () => {
  sendSignal("MU.GlobalError", { Error: { MessageTitle: "Storage", Message: "The device is full." } });
  await expect.poll(dialogs).toBe("Storage | The device is full. | OK");
  await app.tap("OK");
  await expect.poll(dialogs).toBe("");
});

test("errors that nobody takes are shown one after the other, with their details", async () => {
  const { Messenger } = await import("./Messenger.ts");
  const { FileHandler } = await import("./FileHandler.ts");
  // The promise is left alone as well: its rejection must stay silent.
  new FileHandler(Messenger.global).GetTrackableFileName("1");
  // Without an `onError` the failure reaches the default handler. The details button shows that it
  // has a description.
  await expect.poll(dialogs).toContain("OK | Details");
  Messenger.global.DefaultErrorHandler({ Message: "No connection", MessageTitle: "Sign in" });
  // Cancelled, so it isn't even queued.
  Messenger.global.DefaultErrorHandler({ Message: "Cancelled", MessageTitle: "", WasCanceled: true });
  await app.settle();
  expect(dialogs()).not.toContain("No connection");

  // Reading the details doesn't dismiss the error, so "No connection" must wait until the second
  // dialog is closed.
  await app.tap("Details");
  await app.settle();
  expect(dialogs()).toBe("Details | MU.FileHandler.GetTrackableFileName | OK");
  await app.tap("OK");
  await expect.poll(dialogs).toBe("Sign in | No connection | OK");
  await app.tap("OK");
  await expect.poll(dialogs).toBe("");

  Messenger.global.DefaultErrorHandler({ Message: "Refused", MessageTitle: "Upload", Description: "403" });
  await expect.poll(dialogs).toBe("Upload | Refused | OK | Details");
  // Escape has to count as the cancel button, OK; otherwise the error would stay current and block
  // later ones.
  await app.type("{Escape}");
  await expect.poll(dialogs).toBe("");
  expect(Messenger.global.IsErrorBeingShown()).toBe(false);
});
