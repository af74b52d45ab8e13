/** One page twice, made by the layer and written by hand: 1,000 rows of a box with icon, title, second line and switch. */
import { findImage } from "../host/images/index.ts";
import { appWindow } from "../host/native/device/appWindow.ts";
import { rootContainer } from "../host/workbench/index.ts";
import { ui } from "../host/workbench/ui.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";
import "./rows.css";

const count = 1000;
const height = 56;
const iconName = "trash_light_24.png";

/**
 * Both versions offer the same steps, so that each can be timed and compared under one name.
 */
type RowSteps = Steps<"make" | "retitle" | "remove">;

function rowsByHand(): RowSteps {
  let list = document.createElement("div");
  let titles: Text[] = [];
  const add = (row: HTMLElement, tag: string, text?: Text) => {
    const element = document.createElement(tag);
    if (text) element.append(text);
    row.append(element);
    return element;
  };
  return {
    make() {
      list = document.createElement("div");
      list.className = "by-hand";
      list.style.setProperty("--icon", `url("${findImage(iconName)?.url}")`);
      // Starts anew with each round, so that `titles[i]` belongs to row `i` of the page that is
      // shown.
      titles = [];
      for (let i = 0; i < count; i++) {
        const row = document.createElement("div");
        // The text node itself is kept: `retitle` can then write to it without looking anything
        // up.
        const title = new Text(`Valve ${i}`);
        titles.push(title);
        add(row, "i");
        add(row, "b", title);
        add(row, "span", new Text(`Unit ${i % 7}, inspected`));
        const toggle = add(row, "button");
        toggle.role = "switch";
        toggle.ariaChecked = "false";
        list.append(row);
      }
      appWindow.root.append(list);
    },
    retitle(run) {
      // The run is part of the text: in run 3, row 12 becomes "Pump 3.12". Another run thus writes
      // another text, and there is something to paint.
      for (let i = 0; i < count; i++) titles[i].data = `Pump ${run}.${i}`;
    },
    remove() {
      list.remove();
    },
  };
}

function rowsOfLayer(): RowSteps {
  const classes = ui();
  type TextView = InstanceType<typeof classes.MobileVylUiTextView>;
  let page: InstanceType<typeof classes.MobileVylUiVerticalScrollView>;
  let titles: TextView[] = [];

  // The insets leave room for the neighbours: 56 on the left is the icon's 16 + 24 and 16 more, 84
  // on the right is the switch's 52 + 16 and 16 more. The two lines lie at 9 to 27 and 29 to 47 in
  // a row of 56.
  const addLine = (row: InstanceType<typeof classes.MobileVylUiContainerView>, top: number, text: string) => {
    const view = new classes.MobileVylUiTextView();
    row.AddView(view);
    view.SetHeight(18);
    view.SetLeftInset(56);
    view.SetRightInset(84);
    view.SetTopInset(top);
    view.SetText(text);
    return view;
  };
  const makeRow = (i: number) => {
    const row = new classes.MobileVylUiContainerView();
    row.SetHeight(height);
    // Each row is placed by its own number, not by the row before: row 10 begins at 560.
    row.SetTopInset(i * height);
    row.SetBorderWidth(1, classes.enums.Borders.Bottom);
    row.SetBorderColor(225, 228, 232);

    const icon = new classes.MobileVylUiIconView();
    row.AddView(icon);
    icon.SetDimensions(24, 24);
    icon.SetLeftInset(16);
    icon.SetTopInset(16);
    icon.SetIconColor(20, 151, 234);
    icon.SetPath(new classes.MobileVylUiResourcePath(iconName));

    // The title alone is kept for `retitle`; the second line is coloured and then left as it is.
    titles.push(addLine(row, 9, `Valve ${i}`));
    addLine(row, 29, `Unit ${i % 7}, inspected`).SetTextColor(95, 107, 118);

    const toggle = new classes.MobileVylUiSwitchControl();
    row.AddView(toggle);
    toggle.SetDimensions(52, 32);
    toggle.AlignRightToRight(row, 16);
    toggle.SetTopInset(12);
    return row;
  };
  return {
    make() {
      titles = [];
      page = new classes.MobileVylUiVerticalScrollView();
      rootContainer().AddView(page);
      page.SetBackgroundColor(255, 255, 255);
      for (let i = 0; i < count; i++) page.AddView(makeRow(i));
    },
    retitle(run) {
      for (let i = 0; i < count; i++) titles[i].SetText(`Pump ${run}.${i}`);
    },
    remove() {
      // Empties the whole root container, which also takes away the view that `dragOverRows` lays
      // over the rows.
      rootContainer().RemoveAllViews();
    },
  };
}

/** A finger that pulls a view over the rows. The browser's own event goes in, a frame comes out. */
function dragOverRows(rows: RowSteps): Steps<"begin" | "move" | "end"> {
  // The event goes to whatever lies topmost at that point, as a real finger's would, and bubbles
  // from there. The pointer's id is the same in each event, so that they belong to one touch.
  const touch = (type: string, x: number) => {
    const event = { bubbles: true, pointerId: 9, pointerType: "touch", clientX: x, clientY: 120 };
    document.elementFromPoint(x, 120)?.dispatchEvent(new PointerEvent(type, event));
  };
  return {
    begin(run) {
      rows.make(run);
      const view = new (ui().MobileVylUiContainerView)();
      rootContainer().AddView(view);
      // Covers 300 to 380 across and 80 to 160 down, so that the finger at 340, 120 comes down in
      // its middle.
      view.SetDimensions(80, 80);
      view.SetLeftInset(300);
      view.SetTopInset(80);
      view.SetBackgroundColor(20, 151, 234);
      view.SetDragOnPointerEvent();
    },
    // Pressing and the first 10 pixels of the way are measured together. The finger stays down
    // until `end`.
    move() {
      touch("pointerdown", 340);
      touch("pointermove", 350);
    },
    end(run) {
      // The finger is lifted while the view is still there to receive it; after `remove` the event
      // would land on something else.
      touch("pointerup", 350);
      rows.remove(run);
    },
  };
}

export async function measureRows(): Promise<Measure[]> {
  const rows = rowsOfLayer();
  const [layer, byHand] = await timeSteps(["make", "retitle", "remove"], rows, rowsByHand());
  // Waits for the first measurement: both use the same `rows` and the same root container.
  const [drag] = await timeSteps(["begin", "move", "end"], dragOverRows(rows));
  return [
    compare("Make and paint 1,000 rows of 5 views", layer.make, byHand.make, 1),
    compare("Change 1,000 titles", layer.retitle, byHand.retitle, 1.3),
    compare("Remove all rows", layer.remove, byHand.remove, 1.4),
    { name: "Move a view over them with a finger", value: drag.move, unit: "ms", target: 4 },
  ];
}
