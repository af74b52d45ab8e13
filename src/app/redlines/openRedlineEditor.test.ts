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
  ConfigurableUiManager.GetManager().Frontstage = ((id?: string) => ({
    GetFrontstageId: () => id ?? screen,
    Open(_parameters: unknown, _closesBackstage: unknown, onOpened?: () => void) {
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
    await request.fail(refusal);
    arrive();
    if (!isOpen) arrive();
    expect([screen, told]).toEqual(["walk", [...(isOpen ? ["filled"] : []), "It is locked."]]);
  }
});

test("who gets no answer is led back as well, unless he has left by himself", async () => {
  for (const hasLeft of [false, true]) {
    screen = "walk";
    const told: unknown[] = [];
    open(told);
    arrive();
    if (hasLeft) screen = "modelViewer";
    arrive = () => {};
    await settled();
    host.runDelayed();
    await settled();
    arrive();
    expect([screen, told.length]).toEqual(hasLeft ? ["modelViewer", 1] : ["walk", 2]);
  }
});

test("a refusal ends nothing that was opened after it", async () => {
  const request = open();
  arrive();
  whenEditorIsOpen(() => {});
  arrive = () => {};
  await request.fail();
  arrive();
  expect(screen).toBe("redlineViewer");
});
