/*
 * Plays the inspection service's side of the dialog: each list is answered by a signal, and the OK
 * button's visibility shows whether the choices belong together. The first test goes through a
 * whole dialog with changed, late and failed lists; the second has two dialogs compete while they
 * load. Overlays are dismissed after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { resetPanes } from "../../../../test/support/paneHost.ts";
import { dismissOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import * as errors from "../errors.ts";
import type { EntryDropDown } from "./EntryDropDown.ts";
import { ZOVCreateInspectionDialog } from "./ZOVCreateInspectionDialog.ts";

const showError = vi.spyOn(errors, "ShowError").mockImplementation(() => {});
const answer = (operation: string, data: unknown) => signal(`ZOV.Message.${operation}`, data);
afterEach(() => dismissOverlays());

const labels = {
  orgLabel: "Organisation",
  districtLabel: "District",
  locationLabel: "Location",
  typeLabel: "Type",
  categoryLabel: "Category",
};

test("an inspection can be confirmed once all belongs together", async () => {
  resetPanes();
  const dialog = new ZOVCreateInspectionDialog();
  const onOk = vi.fn(() => dialog.GetViewValues(labels));
  dialog.ShowOtherInspection("Unattributable Inspection", labels, false, onOk);
  // The three lists are asked for one after another, so the answers have to come in this order.
  await answer("GetInspectionTypes", { inspectionTypes: [{ INSP_TYPE: 7, INSP_TYPE_NAME: "Routine" }] });
  await answer("GetCategoryTypes", {
    categoryTypes: [{ INSP_CATEGORY_TYPE: 14, INSP_CATEGORY_NAME: "Occupancy" }],
  });
  const promoterOrgs = ["a", "b", "c"].map((ORG_REF) => ({ ORG_REF, ORG_NAME: ORG_REF }));
  await answer("GetPromoterOrgs", { promoterOrgs });
  const field = (label: string) => dialog.m_views.get(label) as EntryDropDown;
  const location = dialog.m_views.get("Location") as unknown as { GetText(): string; OnChange(): void };
  // The dialog reads the text in the field's change hook, which has to be called by hand here.
  vi.spyOn(location, "GetText").mockReturnValue("By the church");
  location.OnChange();
  const canConfirm = () => dialog.m_okButton?.m_visible;
  const district = (DIST_REF: number, DIST_NAME = "North") => ({ DIST_REF, DIST_NAME });

  // The organisation is chosen, but its districts are still to come.
  expect(canConfirm()).toBe(false);
  // Two districts are called North, so the values are shown too. The first one is selected.
  await answer("GetPromoterDistricts", {
    promoterDistricts: [district(1), district(0), district(3, "South")],
  });
  expect([canConfirm(), field("District").m_showValues]).toEqual([true, true]);

  // Districts of an organisation that isn't chosen any more count for nothing.
  field("Organisation").SelectOption(1);
  // Two requests are now open. The next answer belongs to "b" and is ignored, and the error after
  // it belongs to "c" and is shown.
  field("Organisation").SelectOption(2);
  expect([canConfirm(), dialog.GetViewValueByLabel("District")]).toEqual([false, null]);
  await answer("GetPromoterDistricts", { promoterDistricts: [district(5)] });
  expect(canConfirm()).toBe(false);
  await answer("GetPromoterDistricts", { error: { type: "Error", description: "Lost" } });
  expect([canConfirm(), showError.mock.calls.length]).toEqual([false, 1]);
  field("Organisation").SelectOption(0);
  expect(takeRequests().at(-1)?.data).toEqual({ promoterOrg: "a" });
  // A reference of 0 is a choice like any other, and a single name needs no value beside it.
  await answer("GetPromoterDistricts", { promoterDistricts: [district(0)] });
  expect([canConfirm(), field("District").m_showValues]).toEqual([true, false]);

  // The second press finds the dialog closed. The values can still be read after closing, as the
  // callback does.
  for (let press = 0; press < 2; press++) dialog.m_okButton?.m_onPressedHandler?.(dialog.m_okButton);
  expect(onOk.mock.results.map(({ value }) => value)).toEqual([
    { Organisation: "a", District: 0, Location: "By the church", Type: 7, Category: 14 },
  ]);
});

test("who presses twice while the lists are on their way gets one dialog", async () => {
  resetPanes();
  const dialogs = [1, 2].map(() => {
    const dialog = new ZOVCreateInspectionDialog();
    dialog.ShowAdHocInspection({ typeLabel: "Type", categoryLabel: "Category" });
    return dialog;
  });
  const inspectionTypes = [{ INSP_TYPE: 1, INSP_TYPE_NAME: "Sample" }];
  // The second dialog ended the first when it began to load, so only the second gets its buttons.
  for (const _ of dialogs) await answer("GetInspectionTypes", { inspectionTypes });
  expect(dialogs.map(({ m_okButton }) => m_okButton !== null)).toEqual([false, true]);
});
