/*
 * Drives the picked element's pane only through the host's messages and then reads what the
 * drawer, the pane registry and the row views hold. Before each test the panes are reset and a
 * plain search view is put in the drawer, so that there is something to fall back on when the pane
 * goes. The small helpers build a message with a given element and its categories, signal it, and
 * are awaited before anything is checked. Later tests go down to single rows, to link widths, and
 * to what the locate button sends back to the host.
 */
import { beforeEach, expect, test } from "vitest";
import { settled, signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { appState, drawer, frontstage, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { APPSTATE_GPS_State } from "../../../gen/keys.ts";
import { panes } from "../panes.ts";

/** That of the open frontstage. */
const elementPane = () => panes.elementInfo.find();
let search: MobileVylUiContainerView;

beforeEach(() => {
  resetPanes();
  search = new MobileVylUiContainerView();
  search.SetDrawerPriority(0);
  drawer.AddDrawerItem(search);
});

const category = (name: string, ...facts: string[]) => ({
  DisplayLabel: name,
  CategoryName: name,
  Properties: facts.map((fact) => ({ DisplayLabel: `The ${fact}`, Name: fact })),
});
const show = (Data: object, ...Headers: object[]) =>
  signal("MVC.Command.ShowInstanceInfo", {
    MvcId: 42,
    attribute_groups: [{ label: "Size" }],
    instance: { MvcIconKey: "polygon", Data, Headers },
  });
const hide = () => signal("MVC.Command.HidePropertiesDialog");

test("one pane shows each picked element in turn, and takes the place of others that show one", async () => {
  const works = new MobileVylUiContainerView();
  // This stands for another pane that shows something picked, which has to leave the drawer as
  // soon as an element is shown.
  panes.worksInfo.keep(works as never);
  drawer.AddDrawerItem(works);
  await show({ $JxClassLabel: "Pump" });
  const pane = elementPane();
  expect([drawer.panes, drawer.active, drawer.isOpen]).toEqual([[search, pane], pane, true]);
  drawer.SelectDrawerItem(search);
  await show({ $JxClassLabel: "Motor" });
  // The second element fills the same pane again: there are still two panes, it is selected again,
  // and only its label has changed.
  expect([drawer.panes.length, drawer.active, pane?.m_label.m_text]).toEqual([2, pane, "Motor"]);
  await hide();
  expect([drawer.panes, drawer.active, elementPane()]).toEqual([[search], search, null]);
  // A second hide finds no pane and has to pass without harm.
  await hide();

  const other = new MobileVylUiContainerView();
  drawer.AddDrawerItem(other);
  await show({});
  // The pane is not the selected one when it is removed, so the selection must stay where people
  // put it.
  drawer.SelectDrawerItem(other);
  await hide();
  expect(drawer.active).toBe(other);
});

test("each frontstage has its own, which is forgotten when it ends, whichever is open", async () => {
  await show({});
  frontstage.id = "walk";
  await show({});
  const walk = panes.elementInfo.find("walk");
  const modelViewer = panes.elementInfo.find("modelViewer");
  // Both panes got the same message, but the attribute groups are kept only by that of
  // `modelViewer`.
  expect([walk?.m_attributeGroups, modelViewer?.m_attributeGroups]).toEqual([[], [{ label: "Size" }]]);
  // Only the drawer is told to drop the pane, yet the registry must no longer find it.
  if (walk) drawer.RemoveDrawerItem(walk);
  frontstage.id = "modelViewer";
  expect([panes.elementInfo.find("walk"), elementPane()]).toEqual([null, modelViewer]);
});

test("facts are grouped, links can be opened, and everything from the model is a text", async () => {
  const facts = {
    name: "<img src=x>",
    size: 0.5,
    manual: "HTTPS://a.example/1 page 3",
    file: "mt://server/document",
    trap: "javascript:alert(1)",
  };
  await show(
    facts,
    category("Identity", "name", "size", "lost"),
    category("Links", "manual", "file", "trap"),
  );
  const pane = elementPane();
  if (!pane) throw new Error("There is no pane");
  expect(pane.m_locateButton.GetTooltip()).toBe("Show in the model");
  const row = pane.CreateItem();
  const shown = [0, 1].flatMap((section) =>
    [0, 1, 2].map((position) => {
      // One row is filled for all six positions, as a list does when it reuses views. A link left
      // over from the row before would show up in the next one.
      pane.ConfigureItem(row, position, section);
      return [row.m_value.m_text, row.m_link.m_visible ? row.m_link.m_url : null];
    }),
  );
  // "lost" is named by a category but has no fact, so its text is empty. Where an address is the
  // whole value, the value's text is empty and the link alone shows it; with " page 3" after it,
  // the value keeps its full text.
  expect(shown).toEqual([
    [facts.name, null],
    ["0.5", null],
    ["", null],
    [facts.manual, "HTTPS://a.example/1"],
    ["", facts.file],
    [facts.trap, null],
  ]);
  expect([pane.m_listView.GetItemCount(1), pane.m_listView.GetSectionHeaderHeight()]).toEqual([3, 48]);
  // A long link ends where its line does.
  const widths = [100, 400].map((room) => {
    // The link's text is 300 wide. With room for 100 the link is cut to 100, and with room for 400
    // it stays at 300.
    host.place(row.m_link.m_textView.GetId(), 0, 0, 300, 22);
    host.place(row.m_value.GetId(), 0, 0, room, 22);
    return row.m_link.m_width;
  });
  expect(widths).toEqual([100, 300]);
  // The host's odd records keep none of the others away.
  const odd = { ...category("Odd", "name"), Properties: [null, { DisplayLabel: "Name", Name: "name" }] };
  await show(facts, null as never, odd);
  expect(pane.m_data).toEqual([[{ label: "Name", value: facts.name }]]);
  // A sole category of this name gets no header, hence the height of 0 instead of 48.
  await show(facts, category("Miscellaneous", "name"));
  expect([pane.m_listView.GetSectionCount(), pane.m_listView.GetSectionHeaderHeight()]).toEqual([1, 0]);
});

test("the button leads to the element, and the view stops following the position, if that can be told", async () => {
  await show({});
  appState[APPSTATE_GPS_State] = 3;
  const locate = async () => {
    // Drops what was sent earlier, so that only the button's own messages are compared.
    takeSent();
    elementPane()?.LocateBtnPress();
    await settled();
    return takeSent();
  };
  const sent = [
    ["CancelSearch", { type: "view_search" }],
    ["Locate", 42],
  ];
  expect([await locate(), appState[APPSTATE_GPS_State]]).toEqual([sent, 1]);
  // With this answer the same two messages must still go out.
  host.answers.executeMobileVylPluginAction = () => JSON.stringify({ responseType: -1 });
  expect(await locate()).toEqual(sent);
});
