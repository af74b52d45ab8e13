import { beforeEach, expect, test } from "vitest";
import { takeRequest } from "../../../test/support/hostRequests.ts";
import "../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { openRedlineEditor, whenEditorIsOpen } from "./openRedlineEditor.ts";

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
  openRedlineEditor(
    "r1",
    () => told.push("filled"),
    () => told.push("refused"),
  );
  return takeRequest("EditMarkup");
};

test("whose redline the host refuses is back where he was, however late he hears of it", async () => {
  for (const isOpen of [false, true]) {
    screen = "walk";
    const told: unknown[] = [];
    const request = open(told);
    if (isOpen) arrive();
    await request.fail();
    arrive();
    if (!isOpen) arrive();
    expect([screen, told]).toEqual(["walk", isOpen ? ["filled", "refused"] : ["refused"]]);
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
