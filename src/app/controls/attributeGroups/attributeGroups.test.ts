/*
 * Checks attribute highlights from the host's report to the messages sent back. The tests feed
 * host signals to the drawer's panes or open the manual entry dialog directly, then call the
 * views' handlers as a press would and compare what was sent. Sent messages gather in a shared
 * record that takeSent empties, so tests call it before an action to drop earlier ones. The
 * remaining tests cover colours, the accepted number formats and the box's position on low
 * screens.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { drawer, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { giveBackKeyToOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import type { InstanceInfoContainer } from "../instanceInfo/InstanceInfoContainer.ts";
import type { ActiveAttributeGroupsContainer } from "./ActiveAttributeGroupsContainer.ts";
import { colorOf } from "./groups.ts";
import { isNumber, ManualEntryDialog } from "./ManualEntryDialog.ts";

const group = (label: string, id: number, values: string[] = ["1"]) => ({
  label,
  id,
  color: [1, 2, 3],
  attributes: values.map((value) => ({ alias: "Size", value })),
});
/**
 * The count is taken from the list, so the two can't disagree. The first argument is the picked
 * element's own highlight, separate from the list.
 */
const report = (instanceHilite: object | null, ...hilites: object[]) =>
  signal("Orvendel.Message.UpdateAttributeGroupForTab", { instanceHilite, hilites, count: hilites.length });
const showElement = (...labels: string[]) =>
  signal("MVC.Command.ShowInstanceInfo", {
    MvcId: 5,
    attribute_groups: labels.map((label) => ({ label, attributes: [{ alias: "Size", value: 3 }] })),
  });
const elementPane = () => drawer.panes[0] as InstanceInfoContainer;
/**
 * The highlights are looked up as the last pane and the element's as the first. With a single pane
 * both helpers return that same one.
 */
const highlights = () => drawer.panes.at(-1) as ActiveAttributeGroupsContainer;

beforeEach(resetPanes);

test("a tapped group is highlighted once the host says so, and can be searched and turned off then", async () => {
  await showElement("A", "B", "C");
  const pane = elementPane();
  expect([pane.m_attributeGroupsList.m_height, pane.m_attributeGroupsList.GetItemCount()]).toEqual([160, 3]);
  const row = pane.CreateCommonGroupsItem();
  // Configures the row again before pressing, because the outcome depends on the group's state at
  // that time. Messages sent up to then are dropped, so just those of the press are returned.
  const press = () => {
    pane.ConfigureCommonGroupsItem(row, 1);
    takeSent();
    row.tapOverlay.OnPressGesture();
    return takeSent().map(([name, data]) => [
      name,
      data.instance_info,
      data.definition.label,
      data.is_manual,
    ]);
  };
  // The press asks for the highlight, but the search button stays hidden: the group doesn't count
  // as selected before the host reports it.
  expect([press(), row.groupMembers.m_visible]).toEqual([[["ShowAttributeGroup", 5, "B", false]], false]);

  // The third group is marked by hand to show that a report about B leaves other selected groups
  // alone.
  Object.assign(pane.m_attributeGroups[2], { selected: true, id: 9 });
  await report(group("B", 4), group("B", 4));
  expect(pane.m_attributeGroups.map(({ selected, id }) => [selected, id])).toEqual([
    [false, null],
    [true, 4],
    [true, 9],
  ]);
  // The same press now asks to hide, since the report has made B selected.
  expect([press(), row.groupMembers.m_visible]).toEqual([[["HideAttributeGroups", 5, "B", false]], true]);
  pane.OnCommonGroupSearch(1);
  expect(takeSent()).toMatchObject([
    ["Search", { noTextQuery: true, id: 4, attribute_group: { label: "B" } }],
  ]);
  // Without a highlight for the element every mark goes, including the one set by hand.
  await report(null);
  expect(pane.m_attributeGroups.some(({ selected }) => selected)).toBe(false);
});

test("the pane of the highlights comes with the first and goes with the last", async () => {
  await report(null);
  expect(drawer.panes).toEqual([]);
  await report(null, group("A", 1), { ...group("B", 2, ["1", "2", "3"]), is_manual: true });
  const pane = highlights();
  // B has the most values, three, so each row is 48 + 3 * 18 = 102 high and the list 2 * 102 + 24
  // = 228.
  expect([drawer.active === pane, pane.m_listView.GetRowHeight(), pane.m_listView.m_height]).toEqual([
    true,
    102,
    228,
  ]);
  const row = pane.CreateItem();
  pane.ConfigureItem(row, 1);
  expect(row.itemLabel.GetText()).toBe("B - Manual Entry");
  takeSent();
  row.tapOverlay.OnPressGesture();
  // Zooming and turning off one send a single group each, turning off all sends both. The pane
  // still holds its groups between the calls.
  pane._TurnOffGroup(pane.m_groups[1]);
  pane._TurnOffGroups();
  expect(takeSent().map(([name, groups]) => [name, groups.length])).toEqual([
    ["ZoomAttributeGroup", 1],
    ["HideAttributeGroups", 1],
    ["HideAttributeGroups", 2],
  ]);
  await report(null);
  expect([drawer.panes, pane.__destroyed]).toEqual([[], true]);
  // With an element's pane open, the first highlight must not take the front from it.
  await showElement("A");
  await report(null, group("A", 1));
  expect(drawer.active).toBe(elementPane());
});

test("colours come as lists or as numbers", () => {
  // From a list the first three entries are used: the 3 at the end doesn't show up, and the last
  // byte is ff. A number comes back unchanged.
  expect([[255, 0, 16, 3], 0x11223344].map((color) => colorOf({ color }))).toEqual([0xff0010ff, 0x11223344]);
});

test("numbers are written with a point and without spaces", () => {
  // Number also reads hexadecimal, exponents and Infinity, so these pass as well.
  const numbers = ["12", "-3.5", "+.5", "5.", "1e3", "0x1F", "Infinity"];
  // Number alone would take the first three, reading empty text as 0 and ignoring outer spaces. A
  // sign before hexadecimal is no number in JavaScript.
  const others = ["", "12 ", " 12", "1,5", "1 2", "abc", "-0x1F", "1e", "NaN"];
  // Filtering both lists together shows in one comparison that all of the first pass and none of
  // the second.
  expect([...numbers, ...others].filter(isNumber)).toEqual(numbers);
});

function createDialog(height = 768): ManualEntryDialog {
  const container = new MobileVylUiContainerView();
  // Gives the container a size, as ShowDialog places the box by the container's height.
  host.place(container.GetId(), 0, 0, 780, height);
  const info = {
    id: "manualEntryDialog",
    classId: "ManualEntryDialog",
    uniqueId: "1",
    viewContext: null as never,
  };
  return new ManualEntryDialog(info, container);
}

test("values entered by hand are sent once all are numbers; the back key and Cancel send nothing", () => {
  const dialog = createDialog();
  const source = group("A", 1, ["1", "x"]);
  host.answers = { getEditTextValue: () => "1" };
  const open = () => dialog.ShowDialog(source, 1, dialog.ValidationTypes.NumbersOnly);
  open();
  const [first, second] = dialog.m_rowValues;
  let texts = ["1", "x"];
  // The stubs look up texts at each call, so assigning a new array later acts like typing.
  for (const [index, row] of [first, second].entries()) row.value.GetText = () => texts[index];
  dialog.ValidateInputs();
  // Drops the message about "x", so that the empty list below shows that Return sent nothing.
  takeSent();
  dialog.OnReturn(second);
  expect([dialog.m_doneButton.IsEnabled(), dialog.m_visible, takeSent()]).toEqual([false, true, []]);
  texts = ["1", "1e3"];
  // The change has to be announced before Return, which looks only at whether Done is enabled.
  second.value.OnChange();
  dialog.OnReturn(second);
  expect(takeSent()).toMatchObject([
    [
      "ShowAttributeGroup",
      { is_manual: true, definition: { attributes: [{ value: "1" }, { value: "1e3" }] } },
    ],
  ]);
  // The caller's group still holds "x", since the dialog wrote to its copy.
  expect([dialog.m_visible, source.attributes[1].value]).toEqual([false, "x"]);
  open();
  // The first back key is taken and closes the dialog. The second finds nothing open and is not
  // taken.
  expect([giveBackKeyToOverlays(), dialog.m_visible, giveBackKeyToOverlays(), takeSent()]).toEqual([
    true,
    false,
    false,
    [],
  ]);
});

test("a decimal comma is taken where numbers have one, and sent as a point", () => {
  const sent = (decimalMark: string) => {
    // The dialog learns the decimal mark by formatting 1.5, so this stub plays a locale with a
    // comma or a point.
    vi.spyOn(Number.prototype, "toLocaleString").mockReturnValue(`1${decimalMark}5`);
    const dialog = createDialog();
    dialog.ShowDialog(group("A", 1), 1, dialog.ValidationTypes.NumbersOnly);
    const [row] = dialog.m_rowValues;
    row.value.GetText = () => "-400,5";
    row.value.OnChange();
    takeSent();
    dialog.OnReturn(row);
    return takeSent().map(([, { definition }]) => definition.attributes[0].value);
  };
  // Where the mark is a point, "-400,5" is no number. Done stays disabled and nothing is sent.
  expect([sent(","), sent(".")]).toEqual([["-400.5"], []]);
  vi.restoreAllMocks();
});

test("all of the dialog stays in sight on low screens", () => {
  const topOn = (height: number) => {
    const dialog = createDialog(height);
    // The null entry shows that an unusable attribute doesn't keep the dialog from opening.
    dialog.ShowDialog({ attributes: [null as never] }, 0, 0);
    return dialog.m_dialog.GetTopInset();
  };
  // The box is 200 high: it fits at 200 on 768, moves up to 360 - 200 = 160, and stops at 0 where
  // it can't fit.
  expect([768, 360, 150].map(topOn)).toEqual([200, 160, 0]);
});
