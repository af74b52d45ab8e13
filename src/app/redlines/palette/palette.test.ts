/*
 * Drives a real MarkupControl by sending it host messages and by calling its pickers, then
 * compares what went out to the host: requests, saved values and layout insets. One palette at a
 * time is shared through a variable; before each test the panes are reset, the symbols are
 * announced, a new palette is made and the recorded calls are emptied, so a test starts from
 * silence. The layout comes from the app's own asset, which is why tool positions in the
 * expectations depend on that file. The later tests also open a favourites pane over a small data
 * set and press its entries, to see palette, pane and drawer react to each other.
 */
import { readFileSync } from "node:fs";
import { beforeEach, expect, test } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { controls, drawer, frontstage, resetPanes } from "../../../../test/support/paneHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../../framework/ui.ts";
import { panes } from "../../controls/panes.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { appendFavoriteColors, type Favorite, type FavoriteData } from "../favourites/format.ts";
import { RedlineFavoritesContainer } from "../favourites/RedlineFavoritesContainer.ts";
import { listenForSymbols } from "../MarkupControlConfigs.ts";
import { REDLINE_COLOR, REDLINE_TYPE } from "../vocabulary.ts";
import { MarkupControl } from "./MarkupControl.ts";
import type { PaletteOptions } from "./ToolSettings.ts";

// This comes before any palette: a palette looks its remembered symbol up in
// MarkupControlConfigs.Symbols, both when it is made and when the symbols message arrives.
listenForSymbols();
// Once, with the first palette, they become names.
Object.assign(OrvendelUi.l10n, { color_purple: "Violet", Label_ActualSize: "1:1" });

const path = new URL("../../../../assets/UIConfig/frontstages/redlineViewer.json", import.meta.url);
/**
 * The layout file has comments, which JSON.parse rejects. Only lines that begin with slashes are
 * emptied, so a "//" inside a value survives, but a comment after a value on the same line would
 * make the parse fail.
 */
const layout = JSON.parse(readFileSync(path, "utf8").replace(/^\s*\/\/.*$/gm, ""));
const options = layout.controls.find(({ id }: { id: string }) => id === "MarkupControl");

/**
 * Positions in the table of sizes, not factors. In the requests below position 2 comes out as
 * sizeMultiplier 4 and position 0 as 1.
 */
const sizes = { oxa_valve: 2, oxa_flag: 1, "Fire door": 0 };
const tellSymbols = (symbolColors = {}) =>
  signal("Orvendel.Message.SymbolsLoaded", {
    symbols: { standard: ["oxa_flag", "oxa_valve"], custom: ["Fire door"] },
    customSymbolImagePath: "/device/Symbols/",
    state: { symbolSizes: sizes, symbolColors },
  });

let palette: MarkupControl;

/**
 * `state` is laid over the defaults key by key, while `layout` replaces whole entries: a family
 * given there loses everything the asset says about it.
 */
function createPalette(state: Partial<PaletteOptions["state"]> = {}, layout: object = {}): void {
  palette?._OnDestroy();
  const screen = new MobileVylUiContainerView();
  const viewContext = MobileVylUiContext.GetContext().GetDefaultViewContext();
  const info = { id: "MarkupControl", classId: "MarkupControl", uniqueId: "7", viewContext };
  const remembered = { selectedSymbol: "oxa_valve", symbolSizes: sizes, ductWidth: 0.3, ...state };
  palette = new MarkupControl(info, screen, { ...options, ...layout, state: remembered });
  controls.MarkupControl = palette;
}

/** What the palette has asked for, in order, and what it has saved. */
function take() {
  const requests: [name: string, data: any][] = [];
  const saved: Record<string, unknown> = {};
  for (const [name, ...args] of host.take()) {
    if (name === "executeMobileVylPluginAction" && args[0] === "handleUiControlRequest") {
      // The bookkeeping fields are taken out, so that the rest can be compared exactly.
      const { requestId, uniqueId, abortUpdate, ...data } = JSON.parse(String(args[1]));
      requests.push([requestId, data]);
    }
    if (name !== "__sendMobileVylMessageToWorkThread") continue;
    const data = JSON.parse(String(args[1])).__mobilevyl_message_data;
    // The prefix is the one that `_Save` puts before each key. When a key is saved twice, only the
    // last value is kept.
    if (String(args[0]).endsWith("LocalState.SaveValue"))
      saved[data.key.replace("redline_", "")] = data.value;
    // This one travels as a message and not as a plugin action. It joins the same list so that
    // tests can check its place among the requests.
    if (String(args[0]).endsWith("ClearSelection")) requests.push(["ClearSelection", null]);
  }
  return { requests, saved, names: requests.map(([name]) => name) };
}
/**
 * This empties the record too. A test that also needs the saved values or the other names has to
 * call `take` once and pick from its result.
 */
const updates = () => take().requests.filter(([name]) => name === "UpdateTool");
const press = (family: string) => signal(`Orvendel.Message.${family}`);

beforeEach(async () => {
  resetPanes();
  frontstage.id = "redlineViewer";
  // The symbols have to be there first, since the constructor falls back to another symbol when
  // the remembered one isn't offered.
  await tellSymbols();
  createPalette();
  take();
});

test("people read the names of colours and sizes in their language", () => {
  expect([REDLINE_COLOR[5].name, palette.m_sizePicker.GetViews()[3]?.m_tooltip]).toEqual(["Violet", "1:1"]);
});

test("a family's button opens its tools and closes them again", async () => {
  // A remembered shape puts its icon on the tool bar at once, but no tool starts before the button
  // is pressed.
  createPalette({ selectedShape: 1 });
  expect(take().requests).toEqual([["UpdateShapeIconPath", { iconPath: "shapepolygon_dark_32.png" }]]);
  await press("Shape");
  const { requests } = take();
  const red = { name: "Red", value: [211, 10, 10, 255] };
  // Symbol, size and duct width go along with every update here, even for a polygon. Red is what a
  // tool gets that has no remembered colour.
  const shared = { symbol: "oxa_valve", sizeMultiplier: 4, ductWidth: 0.3, color: red };
  expect(requests).toEqual([
    ["UpdateShapeIconPath", { iconPath: "shapepolygon_dark_32.png" }],
    ["UpdateTool", { tool: "Ostrel.Tool.Polygon", ...shared }],
    ["UpdateActiveItem", { message: "Orvendel.Message.Shape" }],
    ["ClearSelection", null],
  ]);
  expect([palette.m_pane.m_width, palette.m_pane.m_height]).toEqual([367, 86]);
  palette.m_shapePicker.SelectChoice(4);
  expect(palette.m_snapSwitch.m_visible).toBe(false);
  take();
  // A second press on the same family only exits the tool; nothing is cleared or announced again.
  await press("Shape");
  expect([take().names, palette.m_visible]).toEqual([["ExitTool"], false]);
});

test("each button starts its own tool, wherever the layout file has it; what is saved is the place there", async () => {
  // Neither Duct nor the unknown tool gets a button, so Line, Arrow and Cloud, at places 1, 2 and
  // 4, become buttons 0, 1 and 2. The remembered place 2 therefore selects button 1, and pressing
  // button 2 saves 4.
  const availableTools = ["Duct", "Line", "Arrow", "Unknown", "Cloud"].map((name) => `Ostrel.Tool.${name}`);
  createPalette({ selectedShape: 2 }, { "Orvendel.Message.Shape": { availableTools } });
  await press("Shape");
  const { m_shapePicker: picker } = palette;
  expect([picker.numChoices, picker.selectedChoice, updates()[0][1].tool]).toEqual([
    3,
    1,
    "Ostrel.Tool.Arrow",
  ]);
  picker.SelectChoice(2);
  const { saved, requests } = take();
  expect([saved.selectedTool_shape, requests.at(-1)?.[1].tool]).toEqual([4, "Ostrel.Tool.Cloud"]);

  const places: number[] = [];
  palette.OnAvailableToolSelected = (place) => places.push(place);
  for (const button of [0, 1, 2]) picker.SelectChoice(button);
  expect(places).toEqual([1, 2, 4]);
});

test("the whole pane shows beside tool bar and drawer: at the lower edge where the upper one has no room", async () => {
  const { m_container: container, m_pane: pane, m_colorPicker: swatch } = palette;
  // Taking the calls removes them from the host's record, and a view whose inset stays the same
  // may send none. The last value of each is therefore kept here.
  const insets = new Map<string, unknown>();
  const insetOf = (view: MobileVylUiContainerView, side: "Left" | "Top") => {
    for (const [id, name, inset] of host.takeByView("View_LayoutSetLeftInset", "View_LayoutSetTopInset"))
      insets.set(name + id, inset);
    return insets.get(`View_LayoutSet${side}Inset${view.GetId()}`);
  };
  const places = (...sizes: [width: number, height: number][]) =>
    sizes.map(([width, height]) => {
      host.place(container.GetId(), 0, 0, width, height);
      return [pane.m_width, insetOf(pane, "Left"), insetOf(pane, "Top"), insetOf(swatch, "Top")];
    });
  await press("Shape");
  // The pane wants 367 by 86. At 360 wide it shrinks to fit; at 740 it is centred, (740 - 367) / 2
  // = 186.5. The lower edge puts it at 640 - 86 = 554 or 360 - 86 = 274. Only at 320 does the
  // swatch move down to 48.
  expect(places([320, 640], [360, 640], [740, 360], [768, 1024])).toEqual([
    [320, 0, 554, 48],
    [360, 0, 554, 8],
    [367, 186.5, 274, 8],
    [367, 200.5, 0, 8],
  ]);

  // It hears when the drawer opens.
  const { m_drawer } = drawer.control.SetMinMaxSizes(320);
  drawer.control.Open();
  // Opening alone hasn't moved the pane. It shifts once the drawer's frame is reported, from 200.5
  // to 64.
  const before = insetOf(pane, "Left");
  host.place(m_drawer.GetId(), 400, 0, 368, 1024);
  expect([before, insetOf(pane, "Left")]).toEqual([200.5, 64]);
  // At 768 the inset of 64 and a drawer of 368 leave 336, so the pane shrinks and drops to 1024 -
  // 86 = 938. At 960 there is room for all 367, but centred it would end at 663.5; it starts at
  // 273 to end at 640. At 1024 centring fits again, at 328.5.
  expect(places([667, 375], [740, 360], [768, 1024], [960, 600], [1024, 768])).toEqual([
    [283, 64, 289, 48],
    [308, 64, 274, 48],
    [336, 64, 938, 48],
    [367, 273, 0, 8],
    [367, 328.5, 0, 8],
  ]);
  // On an upright phone it takes the whole screen: people close it to draw.
  expect(places([360, 640])).toEqual([[360, 0, 554, 8]]);
});

test("another family takes the place of the open one, whose end closes nothing", async () => {
  await press("Pencil");
  take();
  await press("Text");
  expect(take().names).toEqual(["ExitTool", "UpdateTool", "UpdateActiveItem", "ClearSelection"]);
  // The first message belongs to the pencil that Text replaced, and must not close the new pane.
  // The second one does close it, without an ExitTool, because the host has ended the tool itself.
  await signal("Orvendel.Message.HideMarkupControl");
  expect(palette.m_visible).toBe(true);
  await signal("Orvendel.Message.HideMarkupControl");
  expect([palette.m_visible, take().names]).toEqual([false, []]);

  // The editor's screen may be minimized when it ends.
  await press("Text");
  palette._OnMinimize();
  take();
  // Two in a row still lead to a single ExitTool, and restoring the screen afterwards must not
  // bring the pane back.
  await signal("Orvendel.Message.CloseMarkupControl");
  await signal("Orvendel.Message.CloseMarkupControl");
  palette._OnRestore();
  expect([take().names, palette.m_visible]).toEqual([["ExitTool"], false]);
});

test("choices are saved and come back with their tools", async () => {
  await press("Pencil");
  palette.m_penPicker.SelectChoice(1);
  palette.m_colorPicker.OnColorSelected(REDLINE_COLOR[4], 4);
  // Picking the same colour again still sends an update, but with colorChanged false.
  palette.m_colorPicker.OnColorSelected(REDLINE_COLOR[4], 4);
  const { saved, requests } = take();
  expect(saved).toMatchObject({
    selectedTool_pen: 1,
    "toolColor_Ostrel.Tool.Highlighter": { value: 4, name: "Blue", r: 0, g: 176, b: 240, t: 255 },
  });
  const changes = requests.filter(([name]) => name === "UpdateTool").map(([, { extraInfo }]) => extraInfo);
  expect(changes).toEqual([
    undefined,
    { toolChanged: true },
    { colorChanged: true },
    { colorChanged: false },
  ]);

  await press("Symbol");
  take();
  palette.m_symbolPicker.SelectSymbol("Fire door");
  expect(updates()).toMatchObject([
    [
      "UpdateTool",
      { symbol: "Fire door", sizeMultiplier: 1, extraInfo: { sizeChanged: true, symbolChanged: true } },
    ],
  ]);
  // The family opens with its remembered place 1, the highlighter, whose colour is kept under that
  // tool's own id. Choosing a symbol in between has not touched it.
  await press("Pencil");
  expect(updates()).toMatchObject([["UpdateTool", { color: { name: "Blue" } }]]);
});

test("a symbol that the host offers only later is the remembered one again; one without a size can be drawn", async () => {
  await signal("Orvendel.Message.SymbolsLoaded", {
    symbols: { standard: ["arrow"], custom: [] },
    state: { symbolSizes: {} },
  });
  await press("Pencil");
  expect(updates()).toMatchObject([["UpdateTool", { symbol: "arrow", sizeMultiplier: 1 }]]);
  await tellSymbols();
  await press("Symbol");
  expect(updates()).toMatchObject([["UpdateTool", { symbol: "oxa_valve", sizeMultiplier: 4 }]]);
});

test("without any symbols people can draw all the rest", async () => {
  await signal("Orvendel.Message.SymbolsLoaded", { symbols: { standard: [], custom: [] }, state: {} });
  createPalette();
  await press("Pencil");
  const { requests, saved } = take();
  expect(requests.find(([name]) => name === "UpdateTool")?.[1].tool).toBe("Ostrel.Tool.Pencil");
  expect(saved).toEqual({ selectedTool_pen: 0 });
  await press("Symbol");
  expect(updates()).toEqual([]);
});

test("a custom line style waits for a file that has it", async () => {
  const gas = { id: 9, name: "Gas" };
  createPalette({ elementLineStyle: "Gas" });
  // The name can't be found yet, so style 0 is used. The name itself stays in the remembered state
  // and is looked for again when a list arrives.
  expect(palette.GetLineStyleIndex()).toBe(0);
  await signal("Orvendel.Message.CustomLineStylesChanged", {
    customLineStyles: [{ id: 9, name: "Water" }, gas],
  });
  // Both custom styles claim id 9, yet Gas is found by its name: it is the last of 10 options, at
  // index 9.
  await press("Shape");
  expect([palette.GetLineStyleIndex(), palette.m_lineStylePicker.m_optionCount]).toEqual([9, 10]);
  take();
  // The remembered line style is that of shapes, so a change on a text is not saved. A change on a
  // line is, and it asks nothing of the host.
  palette.LineStyleChanged(REDLINE_TYPE.TEXT, 3, "3");
  expect(take().saved).toEqual({});
  palette.LineStyleChanged(REDLINE_TYPE.LINE, 3, "3");
  const { names, saved } = take();
  expect([names, saved]).toEqual([[], { elemProperties_lineStyle: 3 }]);
});

// Favourites.

const favoriteData: FavoriteData = {
  colors: [
    { index: 2, name: "Leak", r: 230, g: 0, b: 126 },
    { index: 3, name: "Gas", r: 255, g: 214, b: 0 },
  ],
  terminators: [
    { type: "Symbol", name: "Valve", symbolName: "oxa_valve", color: "Leak", size: "medium" },
    { type: "Symbol", name: "End", symbolName: "oxa_flag", rotationAngle: "left" as never },
  ],
  favorites: [
    {
      type: "Category",
      name: "Pipes",
      members: [
        {
          type: "Rectangle",
          name: "No entry",
          color: 2,
          weight: "Thick",
          isFilled: true,
          transparency: 0.5,
          snap: false,
        },
        {
          type: "Line",
          name: "Pipe",
          lineStyle: 3,
          terminators: "Valve",
          endTerminator: "End",
          labelScale: 2,
        },
      ],
    },
    { type: "Duct", name: "Duct", width: 0.4 },
    { type: "Callout", name: "Repair", arrowSize: "large", description: "" },
    { type: "Callout", name: "Odd", arrowSize: "tiny" },
    { type: "Symbol", name: "Flag", symbolName: "oxa_flag", size: "Large", rotationAngle: 90 },
    { type: "Symbol", name: "Lost", symbolName: "constructor" },
    { type: "Dimension", name: "Old", labelScale: 2 },
  ],
};

function openFavorites() {
  panes.redlines.keep({
    m_favoriteData: favoriteData,
    // The palette passes its own list and ignores the result, so the favourites' colours have to
    // be added to that very array.
    AppendFavoriteColors: (colors: any) => appendFavoriteColors(colors, favoriteData),
    _UntilEnd: () => {},
  } as never);
  const pane = panes.redlineFavorites.replace(
    () => new RedlineFavoritesContainer(favoriteData),
  ) as RedlineFavoritesContainer;
  // Each category is followed by its members, so that both can be found by name.
  const entries = pane.m_favorites.flatMap((entry) => [entry, ...(entry.members ?? [])]);
  // Presses an entry and tells which favourite is active afterwards: undefined when the press
  // ended one or was refused. Each press also checks that the row's background matches.
  const choose = (name: string) => {
    const favorite = entries.find((entry) => entry.name === name) as Favorite;
    const category = pane.m_favorites.find(({ members }) => members?.includes(favorite));
    // Any view can stand for a favourite.
    const view = new MobileVylUiContainerView();
    pane.OnItemPress(view, favorite, category);
    const { DrawerRowPressed, DrawerBackground } = ColorScheme.current;
    const isActive = pane.m_activeFavorite !== null;
    expect(view.m_backgroundColor).toBe(isActive ? DrawerRowPressed : DrawerBackground);
    return pane.m_activeFavorite?.name;
  };
  return { pane, entries, choose };
}

test("a favourite sets tool and settings in one step, in the place of the open family", async () => {
  const { choose } = openFavorites();
  await press("Pencil");
  take();
  expect(choose("No entry")).toBe("No entry");
  const { names, requests, saved } = take();
  // The pencil's tool is exited before the new one starts, and all the settings go out in one
  // UpdateTool, which is entry 3 here.
  expect(names).toEqual([
    "UpdateShapeIconPath",
    "ExitTool",
    "UpdateShapeIconPath",
    "UpdateTool",
    "UpdateActiveItem",
    "UpdateShapeIconPath",
    "ClearSelection",
  ]);
  expect(requests[3][1]).toMatchObject({
    tool: "Ostrel.Tool.Block",
    color: { name: "Leak", value: [230, 0, 126, 255] },
    favoriteCategoryName: "Pipes",
    favoriteDescription: "No entry",
  });
  // The favourite gives its colour as 2, the number in its own file. The saved record holds the
  // colour itself, where Leak has the value 8.
  expect(saved).toMatchObject({
    selectedTool_shape: 0,
    elemProperties_weight: 20,
    elemProperties_isFilled: true,
    elemProperties_transparency: 0.5,
    snap_shapes: false,
    "toolColor_Ostrel.Tool.Block": { name: "Leak", value: 8 },
  });

  expect(choose("Pipe")).toBe("Pipe");
  expect(palette.m_lineStylePicker.m_selectedOptionIndex).toBe(3);
  // "Valve" is resolved to its symbol, with Leak's channels and medium as 2. "End" gives neither
  // colour nor size and goes out with null and 0.
  const [[, { startTerminator, endTerminator }]] = updates();
  expect([startTerminator, endTerminator]).toEqual([
    { symbolName: "oxa_valve", color: [230, 0, 126, 255], sizeMultiplier: 2 },
    { symbolName: "oxa_flag", color: null, sizeMultiplier: 0 },
  ]);
  choose("Duct");
  expect(updates()[0][1]).toMatchObject({
    tool: "Ostrel.Tool.Duct",
    ductWidth: 0.4,
    favoriteCategoryName: "",
  });
  // The duct stands at place 10 of the family but has no button, hence no selected choice.
  expect([palette.m_selectedShape, palette.m_shapePicker.selectedChoice]).toEqual([10, -1]);
  choose("Repair");
  const text = take();
  expect(text.saved).toEqual({ selectedTool_text: 1, textProperties_leaderSize: "Large" });
  // "tiny" is no known size: the callout starts all the same, and no leader size is saved.
  choose("Odd");
  expect(take().saved).toEqual({ selectedTool_text: 1 });
  choose("Flag");
  expect(updates()[0][1]).toMatchObject({ symbol: "oxa_flag", sizeMultiplier: 4, rotationAngle: 90 });
  // The second press ends it.
  expect(choose("Flag")).toBe(undefined);
  expect(take().requests).toEqual([
    ["UpdateActiveItem", { message: "Orvendel.Message.Symbol" }],
    ["ExitTool", {}],
  ]);
});

test("a favourite that can't be drawn is refused, and the palette goes on", async () => {
  const { choose } = openFavorites();
  await press("Pencil");
  choose("No entry");
  take();
  // The host offers no symbol called "constructor", though a plain lookup in an object would find
  // that key by inheritance. A dimension can't be drawn at all. Either press leaves the running
  // tool alone.
  for (const name of ["Lost", "Old"]) {
    expect(choose(name)).toBe(undefined);
    const { requests, saved } = take();
    expect([requests, saved]).toEqual([[], {}]);
  }
  palette.OnColorSelected(REDLINE_COLOR[4], 4);
  expect(updates()).toHaveLength(1);
});

test("a favourite ends with its tool, another colour, or a selection", async () => {
  const { pane, choose } = openFavorites();
  const start = (more = {}) =>
    signal("Orvendel.Message.RedlineToolStarted", {
      tool: "Ostrel.Tool.Block",
      color: { value: [230, 0, 126, 255] },
      ...more,
    });
  const active = () => pane.m_activeFavorite?.name;
  await press("Pencil");
  choose("No entry");
  // This exit is the replaced pencil's, and arrives before the favourite's own tool has started,
  // so the favourite survives it. The same message after the start ends it.
  await signal("Orvendel.Message.RedlineToolExited");
  await start();
  await start({ color: undefined });
  expect(active()).toBe("No entry");
  await signal("Orvendel.Message.RedlineToolExited");
  expect(active()).toBe(undefined);

  const ends = [
    () => start({ tool: "Ostrel.Tool.Line" }),
    () => start({ color: { value: [0, 0, 0, 255] } }),
    () => signal("Orvendel.Message.SelectionChanged", { isSelected: true }),
    () => {
      // The favourite was chosen with snapping off; the next start notices that this no longer
      // holds.
      palette.m_snapState = true;
      return start();
    },
  ];
  for (const end of ends) {
    choose("No entry");
    await signal("Orvendel.Message.SelectionChanged", { isSelected: false });
    expect(active()).toBe("No entry");
    await end();
    expect(active()).toBe(undefined);
  }
});

test("the drawer makes room for the model, unless people keep it open", async () => {
  const { choose } = openFavorites();
  for (const keepsOpen of [false, true]) {
    drawer.control.Open();
    choose("No entry");
    const question = takeRequests().find(({ data }) => data?.key === "favorite_drawer_autoclose");
    // Null means that nothing was stored, and counts as a yes to closing. Only a stored false
    // keeps the drawer open.
    await question?.succeed(keepsOpen ? false : null);
    await settled();
    expect([drawer.isOpen, palette.m_visible]).toEqual([keepsOpen, keepsOpen]);
    // The second press ends the favourite, so that the next round starts it afresh.
    choose("No entry");
  }
});

test("favourites are numbered in order, and are found by their colours' names or numbers", () => {
  const { pane, entries } = openFavorites();
  // Seven entries and two members make nine: a category takes a number too, and its members follow
  // directly.
  expect(entries.map(({ favoriteIndex }) => favoriteIndex)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);
  // A number is compared with a colour's index and a string with its name, so "2" finds nothing.
  expect([2, "Gas", "2", 9, null].map((key) => pane.FindColor(key)?.name)).toEqual([
    "Leak",
    "Gas",
    undefined,
    undefined,
    undefined,
  ]);
});
