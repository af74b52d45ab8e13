/*
 * Checks that a refusal by the host reaches people, whichever pane or dialog had asked. Each row
 * names a request and performs the act that sends it; the test then lets that request fail and
 * expects the shared error handler to get the refusal.
 */
import { expect, test, vi } from "vitest";
import { takeRequest, takeRequests } from "../../../test/support/hostRequests.ts";
import { resetPanes } from "../../../test/support/paneHost.ts";
import { MobileVylUiDialog } from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { RedlineContainer } from "./list/RedlineContainer.ts";
import { RedlinePropertiesContainer } from "./properties/RedlinePropertiesContainer.ts";
import { InvalidTitleDialog } from "./sharing/InvalidTitleDialog.ts";

const redline = { id: 1, name: "r1", title: "Pump" };
const list = () => {
  const pane = new RedlineContainer();
  pane.m_redlines = [redline];
  return pane;
};
const properties = () => new RedlinePropertiesContainer(redline);

test.each<[message: string, ask: () => void]>([
  ["CreateMarkup", () => list().OnAddButtonPressed()],
  [
    "DeleteMultipleMarkups",
    () => {
      // Deleting works on the checked redlines, so one is checked first.
      const pane = list();
      pane.OnCheckboxClicked(redline);
      pane.OnDeleteButtonPressed();
    },
  ],
  ["DeleteMarkup", () => properties().OnTrashButtonPressed("r1", "Pump")],
  ["EditMarkupProperty", () => properties().m_titleField.OnChange()],
  ["EditMarkupProperty", () => new InvalidTitleDialog({ id: 1, autoTitle: "Pump (1)" })._OnOK()],
  [
    "DeleteMarkupAttachment",
    () => properties().OnImagePageDeletePressed({ fileName: "/a.jpg", mediaType: "photo", arrayIndex: 0 }, 0),
  ],
])("people read why the host refuses %s", async (message, ask) => {
  resetPanes();
  // Answers each custom dialog with OK at once, so acts that ask for confirmation go on to their
  // request.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((_options, callback) =>
    (callback as (key: string) => void)("OK"),
  );
  const told = vi.spyOn(Messenger.global, "DefaultErrorHandler").mockImplementation(() => {});
  takeRequests();
  ask();
  const refusal = { MessageTitle: "Redlines", Message: "It is locked." };
  // Picked by name, as an act may send several: the title dialog's OK also sends `LoadViewFilters`
  // and `SaveMarkupChanges`.
  await takeRequest(`.${message}`).fail(refusal);
  // Exactly one call, with the host's own title and text.
  expect(told.mock.calls).toEqual([[refusal]]);
  vi.restoreAllMocks();
});
