/** A picker of 5,000 models, from the host's answer on: its first tiles, keys in the filter, and a page scrolled. */
import { findImage } from "../host/images/index.ts";
import { appWindow } from "../host/native/device/appWindow.ts";
import { rootContainer } from "../host/workbench/index.ts";
import { kit } from "../host/workbench/ui.ts";
import type { ModelRecord } from "../src/MobileUtils/records.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";
import "./picker.css";

const count = 5000;
const places = ["Harbour", "Pump House", "Pipe Rack", "Quay Wall", "Tank", "Cooling Water Loop", "Intake"];

const models = Array.from({ length: count }, (_, index): ModelRecord => {
  // 1777 and 5000 have no common factor, so each number from 0 to 4999 comes up once, but out of
  // order: 0, 1777, 3554, 331. The picker therefore gets a list that is not sorted yet. Index 1
  // becomes "Intake 1777.vornix" (1777 % 7 = 6), dated 23 February 2024.
  const number = (index * 1777) % count;
  const name = `${places[number % places.length]} ${number}.vornix`;
  const srcPath = `/device/Models/${name}`;
  // The day stays between 1 and 27, which exists in every month, so no date runs over into the
  // next one.
  const creationDate = Date.UTC(2024, number % 12, (number % 27) + 1);
  return { name, srcPath, cachePath: srcPath, fileSize: number * 10_000, creationDate, expirationDate: 0 };
});
/** As the host sends them. */
const answer = JSON.stringify(models);

/** Whoever looks for a pump house, and thinks better of it. */
const texts = ["p", "pu", "pum", "pump", "pum", ""] as const;
type Key = `key ${number}`;
/**
 * Steps are named by place, not by text, because "pum" is typed twice and would otherwise be one
 * step.
 */
const keys = texts.map((_, index): Key => `key ${index}`);

type Step = "open" | "show" | "page" | "close";

/**
 * `open` makes the view that the other steps work on, so it has to come first in any order of
 * steps.
 */
function picker(): Steps<Step | Key> {
  const { OstrelUiGridListView, OstrelUiProjectPicker } = kit();
  let view: InstanceType<typeof OstrelUiProjectPicker>;
  // `view` is read when the key is pressed, not here: at this point it is still unassigned.
  const type = keys.map((key, index) => [key, () => view.SetSearchText(texts[index])]);
  return {
    ...(Object.fromEntries(type) as Steps<Key>),
    open() {
      // Else it begins where it was left.
      OstrelUiGridListView.LastSettings = {};
      view = new OstrelUiProjectPicker("bench");
      // `page` finds the grid by this id.
      view.m_gridView.SetPlatformTargetId("grid");
      // The answer is there already.
      view.FetchItems = () => {};
      // `FetchItems` is emptied before the view is added and refreshed, so neither call can ask
      // the host for models. They come with `show`.
      rootContainer().AddView(view);
      view.Refresh();
    },
    show() {
      // Parsing belongs to the measured step, and gives the picker fresh records each time.
      view.HandleFetchedItems(JSON.parse(answer));
    },
    page() {
      const grid = document.querySelector("[data-id=grid]") as HTMLElement;
      grid.scrollTop += grid.clientHeight;
    },
    close() {
      rootContainer().RemoveAllViews();
    },
  };
}

/** As many tiles as the picker has, which are used again as well. */
function tilesByHand(): Steps<Step> {
  const columns = 3;
  const size = { width: 336, height: 252 };
  const gap = 8;
  const rowHeight = size.height + gap;
  let grid: HTMLElement;
  const tiles = new Map<number, HTMLElement>();

  const createTile = () => {
    const tile = document.createElement("button");
    tile.append(document.createElement("i"));
    const info = document.createElement("div");
    for (const tag of ["b", "span", "span"]) info.append(document.createElement(tag));
    tile.append(info);
    grid.firstElementChild?.append(tile);
    return tile;
  };
  // Keeps tiles for the visible part and a quarter of its height above and below. With a height of
  // 800 scrolled to 2600, `top` is 2400, `start` is 9 * 3 = 27 and `end` is 14 * 3 = 42, so
  // positions 27 to 41 have a tile. `end` is capped at the number of models.
  const update = () => {
    const { scrollTop, clientHeight } = grid;
    const top = Math.max(scrollTop - clientHeight / 4, 0);
    const start = Math.floor(top / rowHeight) * columns;
    const end = Math.min(Math.ceil((top + clientHeight * 1.5) / rowHeight) * columns, count);
    // Tiles outside the new range, free to be used again. Those not needed this time stay in the
    // map and are offered at the next scroll.
    const left = [...tiles.keys()].filter((position) => position < start || position >= end);
    for (let position = start; position < end; position++) {
      if (tiles.has(position)) continue;
      const former = left.pop();
      const tile = (former !== undefined && tiles.get(former)) || createTile();
      // The old position has to go before the tile is entered under its new one, else two
      // positions would share one element.
      if (former !== undefined) tiles.delete(former);
      const { name = "", creationDate = 0 } = models[position];
      tile.style.top = `${Math.floor(position / columns) * rowHeight}px`;
      tile.style.left = `${(position % columns) * (size.width + gap)}px`;
      // The elements come in document order: the `b` takes the name, the first `span` the date.
      const [title, date] = tile.querySelectorAll("b, span");
      tile.title = name;
      title.textContent = name;
      date.textContent = new Date(creationDate).toLocaleDateString("en");
      tiles.set(position, tile);
    }
  };
  return {
    open() {
      // The map outlives a round. Positions left from the last one would count as present, and
      // their tiles hang in a grid that is gone.
      tiles.clear();
      grid = document.createElement("div");
      grid.className = "tiles-by-hand";
      grid.style.setProperty("--picture", `url("${findImage("documentvornix_128.png")?.url}")`);
      const strip = document.createElement("div");
      // Gives the scrollbar its full range although few tiles exist: 1,667 rows of 260 pixels are
      // 433,420.
      strip.style.height = `${Math.ceil(count / columns) * rowHeight}px`;
      grid.append(strip);
      appWindow.root.append(grid);
      // `page` just moves the scroll position; the tiles follow when the browser sends this event.
      grid.addEventListener("scroll", update);
    },
    show: update,
    page() {
      grid.scrollTop += grid.clientHeight;
    },
    close() {
      grid.remove();
    },
  };
}

export async function measurePicker(): Promise<Measure[]> {
  const pages = Array<"page">(10).fill("page");
  // The keys have a round of their own, with the picker alone, so that pages are scrolled in a
  // list without a filter in the other one.
  const byKeys = await timeSteps(["open", "show", ...keys, "close"], picker());
  const [layer, byHand] = await timeSteps(["open", "show", ...pages, "close"], picker(), tilesByHand());
  // The slowest of the six keys has to meet the target, not their average.
  const slowestKey = Math.max(...keys.map((key) => byKeys[0][key]));
  return [
    { name: "Show the first of 5,000 models", value: layer.show, unit: "ms", target: 50 },
    { name: "Press a key in their filter", value: slowestKey, unit: "ms", target: 16 },
    compare("Scroll them by a page", layer.page, byHand.page, 1.5),
  ];
}
