/*
 * Checks on which screen people end up when the host refuses a redline early, late, or after
 * something else has happened. The fake Frontstage doesn't finish an opening but leaves that to
 * `arrive`, so each test picks the order of arrival and refusal. `screen` holds the current
 * screen's id and is what the tests compare in the end.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequest } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { openRedlineEditor, whenEditorIsOpen } from "./openRedlineEditor.ts";

const tell = vi.spyOn(Messenger.global, "DefaultErrorHandler");
let screen: string;
/** Ends the opening of a screen. */
let arrive = () => {};

beforeEach(() => {
  screen = "walk";
  // Without an id this stands for the current screen, with one for the screen to be opened.
  ConfigurableUiManager.GetManager().Frontstage = ((id?: string) => ({
    GetFrontstageId: () => id ?? screen,
    Open(_parameters: unknown, _closesBackstage: unknown, onOpened?: () => void) {
      // The screen changes before the callback runs, because the callback asks whether the editor
      // is open.
      arrive = () => {
        screen = String(id);
        onOpened?.();
      };
    },
  })) as never;
});

const open = (told: unknown[] = []) => {
  tell.mockImplementation((error) => void told.push(error?.Message));
  openRedlineEditor("r1", () => told.push("filled"));
  return takeRequest("EditMarkup");
};
const refusal = { MessageTitle: "Redlines", Message: "It is locked." };

test("whose redline the host refuses is back where he was, however late he hears of it", async () => {
  for (const isOpen of [false, true]) {
    screen = "walk";
    const told: unknown[] = [];
    const request = open(told);
    if (isOpen) arrive();
    // Many hosts never answer: people go on drawing.
    await settled();
    host.runDelayed();
    await settled();
    expect([screen, told]).toEqual(isOpen ? ["redlineViewer", ["filled"]] : ["walk", []]);
    await request.fail(refusal);
    // If the editor was open, this completes the way back. If not, it first brings the refused
    // editor, which asks for the old screen at once, and the second call completes that.
    arrive();
    if (!isOpen) arrive();
    expect([screen, told]).toEqual(["walk", [...(isOpen ? ["filled"] : []), "It is locked."]]);
  }
});

test("a late refusal fetches nobody back who has left by himself", async () => {
  const told: unknown[] = [];
  const request = open(told);
  arrive();
  screen = "modelViewer";
  // From here `arrive` does nothing unless the refusal itself asks for a screen.
  arrive = () => {};
  await request.fail(refusal);
  arrive();
  expect([screen, told]).toEqual(["modelViewer", ["filled"]]);
});

test("a refusal ends nothing that was opened after it", async () => {
  const request = open();
  arrive();
  // The editor is open, so this opens nothing and merely counts as a later opening.
  whenEditorIsOpen(() => {});
  arrive = () => {};
  await request.fail();
  arrive();
  expect(screen).toBe("redlineViewer");
});
