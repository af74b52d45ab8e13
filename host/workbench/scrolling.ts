/** A page that scrolls down, with a row in it that scrolls sideways, and a list of its own inside the page. */
import type { SampleScreen } from "./index.ts";

/**
 * Scroll views are nested in a vertical page, along both axes. The sideways row comes first, the
 * inner list hangs below it, and a chain of blocks hangs below that list. All coloured boxes come
 * from one helper, which adds a box to its parent before it is placed.
 */
export const scrolling: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  page.SetPlatformTargetId("page");

  const block = (parent: typeof container, id: string, hue: number) => {
    const view = new ui.MobileVylUiContainerView();
    parent.AddView(view);
    view.SetPlatformTargetId(id);
    view.SetBackgroundColor(90 + hue, 150, 235 - hue);
    view.SetCornerRadius(6);
    return view;
  };

  const row = new ui.MobileVylUiHorizontalScrollView();
  page.AddView(row);
  row.SetPlatformTargetId("row");
  row.SetHeight(120);
  for (let i = 0; i < 20; i++) {
    const item = block(row, `item ${i}`, i * 7);
    item.SetDimensions(100, 100);
    // A step of 110 leaves 10 between items. The last one ends at 2200.
    item.SetLeftInset(10 + i * 110);
    item.SetTopInset(10);
  }

  const inner = new ui.MobileVylUiVerticalScrollView();
  page.AddView(inner);
  inner.SetPlatformTargetId("inner");
  inner.SetBackgroundColor(235, 238, 242);
  inner.SetHeight(200);
  inner.AlignTopToBottom(row, 10);
  for (let i = 0; i < 12; i++) {
    const item = block(inner, `line ${i}`, i * 10);
    item.SetHeight(40);
    item.SetInset(8);
    // The last line ends at 576, well past the height of 200, so the list has something to scroll.
    item.SetTopInset(8 + i * 48);
  }

  // Each block hangs from the one before it, the first from the inner list.
  let above: typeof container = inner;
  for (let i = 0; i < 14; i++) {
    const item = block(page, `block ${i}`, i * 10);
    item.SetHeight(90);
    item.SetLeftInset(10);
    item.SetRightInset(10);
    item.AlignTopToBottom(above, 10);
    above = item;
  }
};
