/*
 * Drives the pane of a selected piece of markup from outside: a host message is signalled, the
 * resulting pane is found through panes, a control is operated, and what goes back to the host is
 * compared. Drawer, screen and host come from the support modules and are shared by the tests, so
 * beforeEach() resets the panes and show() waits until things have settled. sentBy() empties the
 * record of sent messages before it acts, which keeps those of opening a pane out of the result.
 * The last two tests turn to markup that can only be read.
 */
import { beforeEach, expect, test } from "vitest";
import { settled, signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { drawer, frontstage, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { panes } from "../../controls/panes.ts";
import type { Attachment } from "../../media/MediaPane.ts";
import { REDLINE_COLOR, TEXT_SIZE } from "../vocabulary.ts";
import type { MarkupElementInfo } from "./ElementPane.ts";
import type { RedlineElementPropertiesContainer } from "./RedlineElementPropertiesContainer.ts";
import type { RedlineElementPropertiesUneditableContainer } from "./RedlineElementPropertiesUneditableContainer.ts";

let search: MobileVylUiContainerView;

beforeEach(() => {
  resetPanes();
  frontstage.id = "redlineViewer";
  search = new MobileVylUiContainerView();
  search.SetDrawerPriority(0);
  drawer.AddDrawerItem(search);
});

/**
 * The red part is in the lowest byte, green and blue follow: 211 + 2560 + 655360 = 658131.
 */
const red = 211 + (10 << 8) + (10 << 16);

/** As the host sends it, with what the others lack. */
async function show(type: string, more: Partial<MarkupElementInfo> = {}) {
  // The spread comes last, so a field of more wins even when it is undefined. That is how a test
  // takes weight or colour away again.
  const info = { elId: "e1", type, color: red, weight: 10, lineStyle: 2, lineStyleName: "2", ...more };
  await signal("MVC.Command.ShowRedlineElementInfo", info);
  await settled();
  return panes.markupElement.find() as RedlineElementPropertiesContainer;
}
/** What the host hears of an action. All of it concerns the element. */
const sentBy = (act: () => void) => {
  takeSent();
  act();
  return takeSent().map(([name, { id, ...data }]) => {
    // The id is checked here and then dropped, so expectations leave it out, and sentBy() suits
    // only elements shown as e1.
    expect(id).toBe("e1");
    return [name, data];
  });
};

const text = { textColor: 0, textSize: "Medium", alignment: 2, filled: 0, transparency: 0 };
const shape = { filled: 0, transparency: 0 };
const types: Record<string, Partial<MarkupElementInfo>> = {
  freeformdrawing: { transparency: 0.3 },
  rectangle: shape,
  ellipse: { filled: 1, transparency: 0.25 },
  polygon: shape,
  orthogonal: shape,
  rotatedrect: shape,
  cloud: {},
  line: { weight: 7 },
  linestring: {},
  arrow: {},
  dimension: { label: "4.2", labelScale: 1.2 },
  duct: { ductWidth: 0.35 },
  symbol: { symbolName: "oxa_valve", sizeMultiplier: 4 },
  text: { ...text, weight: 4 },
  callout: { ...text, filled: 1, weight: 5 },
};

test("opening the pane of any element changes nothing of it, whatever the host leaves out", async () => {
  const heights: Record<string, number> = {};
  for (const [type, more] of Object.entries(types)) {
    takeSent();
    const pane = await show(type, more);
    heights[type] = pane.m_settingsContainer.m_height;
    // The elId is the same, so the pane is replaced, now without weight, style and colour and with
    // a number where a list of styles belongs.
    await show(type, {
      weight: undefined,
      lineStyle: undefined,
      color: undefined,
      customLineStyles: 5 as never,
    });
    expect(takeSent()).toEqual([]);
  }
  // These come from the first, complete opening. The filled ellipse has 58 against the rectangle's
  // 112, because weight and line style are hidden there.
  expect(heights).toEqual({
    freeformdrawing: 112,
    rectangle: 112,
    ellipse: 58,
    polygon: 112,
    orthogonal: 112,
    rotatedrect: 112,
    cloud: 72,
    line: 72,
    linestring: 72,
    arrow: 72,
    dimension: 228,
    duct: 187,
    symbol: 44,
    text: 307,
    callout: 375,
  });
});

test("each control begins with what the element has", async () => {
  const choices = async (type: string, more = types[type]) => {
    const { penPicker, weightPicker, leaderSizePicker, sizePicker, fillPicker } = (await show(type, more))
      .m_settingsContainer;
    // Undefined means that the pane has no such picker, -1 that it has one in which no choice
    // fits.
    return [penPicker, weightPicker, leaderSizePicker, sizePicker, fillPicker].map(
      (bar) => bar?.selectedChoice,
    );
  };
  const none = undefined;
  expect(await choices("freeformdrawing")).toEqual([1, 1, none, none, none]);
  expect(await choices("line")).toEqual([none, -1, none, none, none]);
  expect(await choices("dimension")).toEqual([none, 1, none, -1, none]);
  expect(await choices("symbol")).toEqual([none, none, none, 2, none]);
  // Weight 5 is not offered and gives -1. The size Medium is choice 1, and so is a leader size
  // that the host left out.
  expect(await choices("callout")).toEqual([none, -1, 1, 1, 1]);

  const { m_settingsContainer: filled, m_transparency } = await show("ellipse", types.ellipse);
  const { m_transparencySlider: slider, weightPicker, lineStylePicker } = filled;
  expect([slider?.GetCurrentValue(), m_transparency]).toEqual([25, 0.25]);
  expect([slider, weightPicker, lineStylePicker].map((view) => view?.m_visible)).toEqual([
    true,
    false,
    false,
  ]);
});

test("a fill keeps a weight that isn't offered, and is a number for texts", async () => {
  // The fill message carries the weight too. No choice stands for 7, so the value has to come from
  // the element and not from the picker.
  const line = await show("rectangle", { ...shape, weight: 7 });
  expect(sentBy(() => line.m_settingsContainer.fillPicker?.SelectChoice(1))).toEqual([
    ["EditMarkupElementFill", { fill: true, weight: 7, transparency: 0 }],
  ]);
  const callout = await show("callout", { ...text, weight: 12 });
  const { fillPicker, weightPicker } = callout.m_settingsContainer;
  const medium = () => weightPicker?.SelectChoice(1);
  expect(sentBy(() => fillPicker?.SelectChoice(1))).toEqual([
    ["EditTextFill", { fill: 1, weight: 12, transparency: 0 }],
  ]);
  // The calls run from left to right: the first changes 12 to 4, the second finds 4 and sends
  // nothing.
  expect([sentBy(medium), sentBy(medium)]).toEqual([[["EditTextWeight", { weight: 4 }]], []]);
  // No new element has arrived in between, so the 4 shows that the pane itself remembers the
  // picked weight.
  expect(sentBy(() => fillPicker?.SelectChoice(0))).toEqual([
    ["EditTextFill", { fill: 0, weight: 4, transparency: 0 }],
  ]);
});

test("sizes go to the host by its own words, whatever people read", async () => {
  const pane = await show("callout", text);
  const { name } = TEXT_SIZE[2];
  // Were the displayed name sent, the host would now get Groß instead of Large.
  TEXT_SIZE[2].name = "Groß";
  const { sizePicker, leaderSizePicker, alignmentPicker } = pane.m_settingsContainer;
  expect(sentBy(() => sizePicker?.SelectChoice(2))).toEqual([["EditTextSize", { size: "Large" }]]);
  expect(sentBy(() => leaderSizePicker?.SelectChoice(0))).toEqual([["EditTextLeaderSize", { size: "None" }]]);
  expect(sentBy(() => alignmentPicker?.SelectChoice(2))).toEqual([["EditTextAlignment", { alignment: 3 }]]);
  TEXT_SIZE[2].name = name;
});

test("a line style, a width or a transparency that is there already changes nothing", async () => {
  const customLineStyles = [{ id: 9, name: "Abandoned" }];
  const pane = await show("duct", { ...types.duct, customLineStyles });
  const pick = (index: number) => () => pane.m_settingsContainer.lineStylePicker?.SelectOption(index);
  // The element has style 2, so position 2 is no change. The built-in styles take positions 0 to
  // 7, which puts the custom one at 8; it is sent with its own id 9.
  expect([sentBy(pick(2)), sentBy(pick(8))]).toEqual([
    [],
    [["EditMarkupElementLineStyle", { lineStyle: 9, lineStyleName: "Abandoned" }]],
  ]);
  expect(pane.m_ductWidths).toEqual([0.2, 0.3, 0.35, 0.4, 0.5]);
  // A tiny rounding difference still finds 0.3 at position 1. A width that isn't listed yields 5,
  // the length of the list and so no valid position.
  expect([0.3000000001, 0.6].map((width) => pane.DuctWidthToPosition(width))).toEqual([1, 5]);

  // 0.254 shows as 25 percent. Dragging to 25 must not send 0.25, so whole percents are compared;
  // 26 is a real change.
  const { m_settingsContainer: filled } = await show("ellipse", { filled: 1, transparency: 0.254 });
  const drag = (value: number) => () => filled.m_transparencySlider?._OnValueChanged(value);
  expect([25, 26].map((value) => sentBy(drag(value)))).toEqual([
    [],
    [["EditMarkupElementTransparency", { transparency: 0.26 }]],
  ]);
});

test("a symbol is sent whole, in the colour that was picked last", async () => {
  const pane = await show("symbol", types.symbol);
  const [, , , , blue] = REDLINE_COLOR;
  const rest = { symbolName: "oxa_valve", red: 0, green: 176, blue: 240 };
  expect(
    sentBy(() => {
      // Both picks belong to one action because the second message depends on the first: the
      // symbol carries the new colour, split into 0, 176 and 240, although the host hasn't sent
      // the element again.
      pane.m_settingsContainer.colorPicker?.OnColorSelected(blue, 4);
      pane.m_settingsContainer.sizePicker?.SelectChoice(3);
    }),
  ).toEqual([
    ["EditMarkupElementColor", { color: blue }],
    ["EditMarkupSymbol", { ...rest, sizeMultiplier: 0 }],
  ]);
  expect(sentBy(() => pane.OnDeleteButtonPressed())).toEqual([["DeleteMarkupElement", {}]]);
});

test("the pane comes and goes with the selection; the host can be asked for the last one", async () => {
  const first = await show("line");
  const second = await show("line", { elId: "e2" });
  expect([first.__destroyed, drawer.panes, drawer.active, drawer.isOpen]).toEqual([
    true,
    [search, second],
    second,
    true,
  ]);
  await signal("Orvendel.Message.SelectionChanged", { isSelected: true });
  expect(drawer.active).toBe(second);
  await signal("Orvendel.Message.SelectionChanged", {});
  expect([drawer.panes, drawer.active]).toEqual([[search], search]);
  await signal("MVC.Command.HideRedlineElementInfo");
  takeSent();
  await signal("Orvendel.Message.RefreshMarkupElementDrawer");
  // The pane has gone, yet its element is still known through last(). The field is elId here, so
  // sentBy() would not fit.
  expect(takeSent()).toEqual([["UpdateMarkupElementDrawer", { elId: "e2" }]]);
});

test("an undo of the shown element leaves the drawer as it is", async () => {
  await show("line");
  drawer.control.Close();
  const undone = await show("line", { weight: 5 });
  expect([drawer.isOpen, drawer.active]).toEqual([false, undone]);
  // Whoever reads another pane is not to be pulled away: the element's pane is replaced behind
  // search, and the number of panes stays at 2.
  drawer.SelectDrawerItem(search);
  await show("line");
  expect([drawer.isOpen, drawer.active, drawer.panes.length]).toEqual([false, search, 2]);
  const other = await show("line", { elId: "e2" });
  expect([drawer.isOpen, drawer.active]).toEqual([true, other]);

  // Some hosts tell elements apart by whole records.
  const open = [];
  // Each round makes a new record, so a comparison by reference would open the drawer all three
  // times. It is closed after each round, so an open one was opened by that round's message.
  for (const element of [1, 1, 2]) {
    await show("line", { elId: { model: 1, element } });
    open.push(drawer.isOpen);
    drawer.control.Close();
  }
  expect(open).toEqual([true, false, true]);
});

test("while a favourite draws, the drawer stays as it is, unless a label is to be typed", async () => {
  const favorites = Object.assign(new MobileVylUiContainerView(), {
    m_activeFavorite: { labelExpected: false },
  });
  panes.redlineFavorites.keep(favorites as never);
  await show("dimension", types.dimension);
  expect(drawer.isOpen).toBe(false);
  favorites.m_activeFavorite.labelExpected = true;
  // The new elId is needed: with e1 again, show() would take this for an undo and leave the drawer
  // closed.
  const pane = await show("dimension", { ...types.dimension, elId: "e2" });
  expect([drawer.isOpen, pane.m_labelExpected]).toEqual([true, true]);
  panes.redlineFavorites.keep(null);
});

const photos: Attachment[] = ["b.jpg", "a.jpg"].map((imageTitle, arrayIndex) => ({
  fileName: `/photos/${imageTitle}`,
  imageTitle,
  mediaType: "photo",
  arrayIndex,
}));

test("a photo goes to the element that it was taken for, under a name of its own", async () => {
  const pane = await show("line", { imageFilePaths: photos });
  host.take();
  pane.OnAddCameraPhotoButtonPress();
  expect(host.take("__sendMobileVylMessageToUiThread")).toEqual([
    [expect.anything(), "Orvendel.Message.CaptureMedia", '{"source":0,"requestCode":1}'],
  ]);
  // The element was changed meanwhile, then another one selected.
  await show("line", { elId: "e2" });
  // The answer arrives while e2 is shown. The page has to belong to the pane that asked, which is
  // why the old pane is looked at.
  await signal("Orvendel.Message.MediaCaptured", { filePath: "/camera/a.jpg" });
  const page = pane.m_editImagePage;
  if (!page) throw new Error("There is no page");
  takeSent();
  page.m_confirmButton._OnPressed(page.m_confirmButton);
  expect(takeSent()).toMatchObject([
    ["AddMarkupElementAttachment", { id: "e1", filePath: "/camera/a.jpg", attachmentType: "photo" }],
  ]);
});
test("a changed photo keeps its name, and the one that shows is deleted", async () => {
  const pane = await show("line", { imageFilePaths: photos });
  const save = (imageTitle: string) =>
    sentBy(() => pane.OnImagePageSavePressed({ ...photos[0], imageTitle }, 0)).map(
      ([, data]) => data.imageTitle,
    );
  // b.jpg is the photo's own name and stays. a.jpg belongs to the other photo, so it becomes
  // a_1.jpg.
  expect([save("b.jpg"), save("a.jpg")]).toEqual([["b.jpg"], ["a_1.jpg"]]);
  expect(sentBy(() => pane.OnImagePageDeletePressed(photos[1], 1))).toEqual([
    ["DeleteMarkupElementAttachment", { filePath: "/photos/a.jpg", arrayIndex: 1 }],
  ]);
  // Position -1 stands for a photo that the element doesn't have yet, so the host has nothing to
  // delete.
  expect(sentBy(() => pane.OnImagePageDeletePressed({ fileName: "/new.jpg" }, -1))).toEqual([]);
});

test("whoever edits markup from the model finds the drawer there closed again, unless he has opened it himself", async () => {
  for (const isInUse of [false, true]) {
    frontstage.id = "modelViewer";
    drawer.AddDrawerItem(new MobileVylUiContainerView());
    drawer.control.Close();
    const info = { elId: "e1", type: "line", name: "m1" };
    await signal("MVC.Command.ShowUneditableRedlineElementInfo", info);
    // The message has opened the drawer by program in both rounds; this flag alone tells them
    // apart, so it is set before OnEditRedline().
    drawer.control.m_drawer.m_isOpenedByHand = isInUse;
    const pane = panes.markupElement.find() as unknown as RedlineElementPropertiesUneditableContainer;
    pane.OnEditRedline(info);
    expect([frontstage.id, drawer.isOpen]).toEqual(["redlineViewer", true]);
    frontstage.id = "modelViewer";
    expect(drawer.isOpen).toBe(isInUse);
  }
});

test("markup that isn't open tells what it has", async () => {
  frontstage.id = "modelViewer";
  const texts = async (type: string, more: object = {}) => {
    const info = { elId: "e1", type, color: red, weight: 10, lineStyle: 12, lineStyleName: "Gas", ...more };
    await signal("MVC.Command.ShowUneditableRedlineElementInfo", { ...info, title: "Round", name: "m1" });
    const pane = panes.markupElement.find() as unknown as RedlineElementPropertiesUneditableContainer;
    return pane.m_settingsContainer.GetViews().flatMap((view) => ("m_text" in view ? [view.m_text] : []));
  };
  const line = ["Color", "Red", "Weight", "Medium", "Line Style", "Gas"];
  expect(await texts("line")).toEqual(line);
  // An empty label counts as none, so its scale isn't told. With the label a, the scale 3 fits no
  // named size and reads Custom.
  expect(await texts("arrow", { label: "", labelScale: 3 })).toEqual(line);
  expect(await texts("arrow", { label: "a", labelScale: 3 })).toEqual([...line, "Label Size", "Custom"]);
  // Weight and line style are left out for a filled shape. 0.125 is 12.5 percent, rounded up to
  // 13.
  expect(await texts("ellipse", { filled: 1, transparency: 0.125 })).toEqual([
    "Color",
    "Red",
    "Style",
    "Filled",
    "Transparency",
    "13%",
  ]);
  // Only the last eight texts are compared. Weight 10 reads Medium for a line but is a bare number
  // here, as Medium is 4 for texts.
  expect((await texts("callout", { ...text, leaderSize: "None" })).slice(-8)).toEqual([
    "Style",
    "Outlined",
    "Arrow",
    "None",
    "Weight",
    "10",
    "Line Style",
    "Gas",
  ]);
});
