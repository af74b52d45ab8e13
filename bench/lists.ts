/** A list of 100,000 rows that scrolls, by the layer and by hand; both use the views of rows that left again. */
import { appWindow } from "../host/native/device/appWindow.ts";
import { rootContainer } from "../host/workbench/index.ts";
import { ui } from "../host/workbench/ui.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";
import "./lists.css";

const count = 100_000;
const height = 44;

export type ListSteps = Steps<"make" | "page" | "jump" | "remove">;

const text = (position: number) => `Row ${position}`;

/** What a list by hand shows in each row. */
export interface RowsByHand {
  count: number;
  /**
   * Must be the height that a row really has on the screen, as its place is calculated as position
   * times height.
   */
  height: number;
  create(): HTMLElement;
  /**
   * Gets rows that showed another position before, so it has to overwrite everything that differs
   * between rows.
   */
  fill(row: HTMLElement, position: number): void;
}

export function listByHand({ count, height, create, fill }: RowsByHand): ListSteps {
  let list = document.createElement("div");
  // The rows that are in the strip now, by the position they show.
  const rows = new Map<number, HTMLElement>();

  /** As many rows above and below what is seen as the host has. */
  const update = () => {
    // Covers a quarter of the visible height above and below it. With a height of 600, rows of 44
    // and a scrollTop of 4,400, `top` is 4,250, `start` 96 and `end` 118, so rows 96 to 117 are
    // kept.
    const { scrollTop, clientHeight } = list;
    const top = Math.max(scrollTop - clientHeight / 4, 0);
    const start = Math.floor(top / height);
    const end = Math.min(Math.ceil((top + clientHeight * 1.5) / height), count);
    // Collected before the loop adds new positions. These rows are free to be used again.
    const left = [...rows.keys()].filter((position) => position < start || position >= end);
    for (let position = start; position < end; position++) {
      if (rows.has(position)) continue;
      // Compared with undefined below, because position 0 is a valid former position.
      const former = left.pop();
      let row = former === undefined ? undefined : rows.get(former);
      // The row must leave its old position before it gets the new one, or the map would hold it
      // twice.
      if (former !== undefined) rows.delete(former);
      if (!row) {
        row = create();
        list.firstElementChild?.append(row);
      }
      row.style.top = `${position * height}px`;
      fill(row, position);
      rows.set(position, row);
    }
  };
  return {
    make() {
      // The old rows belong to a strip that is gone. If they stayed, `update` would take them for
      // present and not append them to the new strip.
      rows.clear();
      list = document.createElement("div");
      list.className = "list-by-hand";
      const strip = document.createElement("div");
      // Gives the list its full scrolling range, 4,400,000 pixels for 100,000 rows of 44, although
      // few rows exist.
      strip.style.height = `${count * height}px`;
      list.append(strip);
      appWindow.root.append(list);
      list.addEventListener("scroll", update);
      // No scroll event has come yet, so the first rows are filled in directly.
      update();
    },
    page() {
      list.scrollTop += list.clientHeight;
    },
    jump() {
      list.scrollTop += 1000 * height;
    },
    remove() {
      list.remove();
    },
  };
}

const textsByHand: RowsByHand = {
  count,
  height,
  create() {
    const row = document.createElement("div");
    const label = document.createElement("span");
    // Creates the text node that `fill` then changes; without it `firstChild` would be null.
    label.append("");
    row.append(label);
    return row;
  },
  fill(row, position) {
    ((row.firstElementChild as HTMLElement).firstChild as Text).data = text(position);
  },
};

function listOfLayer(): ListSteps {
  const classes = ui();
  let list: InstanceType<typeof classes.MobileVylUiListView>;

  const createRow = () => {
    const row = new classes.MobileVylUiContainerView();
    row.SetBackgroundColor(255, 255, 255);
    row.SetBorderWidth(1, classes.enums.Borders.Bottom);
    row.SetBorderColor(225, 228, 232);
    const label = new classes.MobileVylUiTextView();
    row.AddView(label);
    label.SetLeftInset(12);
    label.SetRightInset(12);
    return row;
  };
  return {
    make() {
      list = new classes.MobileVylUiListView();
      rootContainer().AddView(list);
      list.SetPlatformTargetId("list");
      list.SetRowHeight(height);
      list.CreateItemView = createRow;
      list.ConfigureItemView = (row, position) => {
        // The label is the first and only view that createRow adds.
        const [label] = (row as ReturnType<typeof createRow>).GetViews();
        (label as InstanceType<typeof classes.MobileVylUiTextView>).SetText(text(position));
      };
      // Comes last, when the row height and both callbacks are in place for whatever rows the list
      // asks for.
      list.SetItemCount(count);
    },
    /** As the user does it. */
    page() {
      const element = document.querySelector("[data-id=list]") as HTMLElement;
      element.scrollTop += element.clientHeight;
    },
    jump() {
      list.ScrollToVerticalOffset(list.GetScrollOffset() + 1000 * height);
    },
    remove() {
      rootContainer().RemoveAllViews();
    },
  };
}

export async function measureLists(): Promise<Measure[]> {
  const pages = Array<"page">(10).fill("page");
  // Both lists take the jump, but only the layer's time for it becomes a figure.
  const [layer, byHand] = await timeSteps(
    ["make", ...pages, "jump", "remove"],
    listOfLayer(),
    listByHand(textsByHand),
  );
  return [
    { name: "Jump over 1,000 rows of a list of 100,000", value: layer.jump, unit: "ms", target: 16 },
    compare("Scroll that list by a page", layer.page, byHand.page, 1.5),
  ];
}
