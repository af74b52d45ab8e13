/*
 * Presses rows of lists in the three selection modes and reads back which hooks ran, in what
 * order. `create` installs hooks that write "+section:position" for a selected row and
 * "-section:position" for a deselected one, with the section left empty when there is none. Each
 * `press` returns its own entries and empties the record, so what is found there later came from
 * other calls. The last test covers clearing a section list and finding a view's place in an
 * ancestor.
 */
import { expect, test, vi } from "vitest";
import "../../../test/support/kitHost.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiExpandableListView,
  MobileVylUiGridView,
  MobileVylUiSectionListView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { GridListSelectionType } from "../torvisk/torviskEnums.ts";
import { type PressSelection, setSelectionHooks } from "./pressSelection.ts";

const { SingleSelection, SingleSelectionWithDeselect, MultiSelection } = GridListSelectionType;
const row = new MobileVylUiView();

/** A list whose owner writes down what it is to paint. */
function create(list: PressSelection, type?: GridListSelectionType) {
  const painted: string[] = [];
  setSelectionHooks(list, {
    SelectItem: (_view, position, section) => painted.push(`+${section ?? ""}:${position}`),
    DeselectItem: (_view, position, section, forOther) =>
      painted.push(`-${section ?? ""}:${position}${forOther ? " for another" : ""}`),
  });
  if (type !== undefined) list.SetSelectionType(type);
  return {
    list,
    press: (position: number, section?: number) => {
      list.OnItemPressed(row, position, section);
      return painted.splice(0);
    },
    painted,
  };
}

test("presses select by the list's mode", () => {
  const single = create(new MobileVylUiGridView(), SingleSelection);
  // The old row is deselected before the new one is selected, and the hook learns that another
  // takes its place.
  expect([single.press(1), single.press(1), single.press(2)]).toEqual([
    ["+:1"],
    [],
    ["-:1 for another", "+:2"],
  ]);

  const toggling = create(new MobileVylUiExpandableListView(), SingleSelectionWithDeselect);
  expect([toggling.press(1, 0), toggling.press(1, 0)]).toEqual([["+0:1"], ["-0:1"]]);
  expect(toggling.list.m_selectedItem).toBeNull();

  const many = create(new MobileVylUiSectionListView(), MultiSelection);
  expect([many.press(1, 0), many.press(1, 1), many.press(1, 0)]).toEqual([["+0:1"], ["+1:1"], ["-0:1"]]);
  // The section is part of the key: position 1 without a section is a different item from position
  // 1 in section 1.
  expect([many.list.IsSelected(1, 0), many.list.IsSelected(1, 1), many.list.IsSelected(1)]).toEqual([
    false,
    true,
    false,
  ]);
  many.list.DeselectAll();
  expect([many.list.IsSelected(1, 1), many.painted]).toEqual([false, []]);
});

test("a list without a mode ignores presses, and a new mode forgets the selection", () => {
  const { list, press, painted } = create(new MobileVylUiGridView());
  expect([press(1), list.IsSelected(1)]).toEqual([[], false]);
  list.SetSelectionType(SingleSelection);
  // Even in a grid, a section given with the press has to be given again when asking.
  press(3, 0);
  expect([list.IsSelected(3), list.IsSelected(3, 0)]).toEqual([false, true]);
  list.SetSelectionType(SingleSelection);
  expect([list.IsSelected(3, 0), painted]).toEqual([false, []]);
});

test("a row that can't be painted as deselected keeps no other from being selected", () => {
  for (const type of [SingleSelection, SingleSelectionWithDeselect]) {
    const { list, press } = create(new MobileVylUiGridView(), type);
    press(1);
    // Takes the place of the hooks from `create`, after row 1 was selected through them. The error
    // is caught around the hook, so row 1 is still forgotten and row 2 selected.
    setSelectionHooks(list, {
      SelectItem: vi.fn(),
      DeselectItem: () => {
        throw new Error("The row has gone");
      },
    });
    press(2);
    expect([list.IsSelected(1), list.IsSelected(2)]).toEqual([false, true]);
  }
});

test("a cleared section list has no rows, and a view finds where it lies in an ancestor", () => {
  const list = new MobileVylUiSectionListView();
  list.SetSectionCount(2);
  list.SetItemCount(3, 1);
  list.Clear();
  expect([list.GetSectionCount(), list.GetItemCount(1), list._GetItemCount(0)]).toEqual([0, 0, 0]);

  // Fixed tops stand in for a layout, so the views need no screen.
  const [page, section, inner] = [70, 100, 130].map((top) => {
    const view = new MobileVylUiContainerView();
    vi.spyOn(view, "GetTopPosition").mockReturnValue(top);
    return view;
  });
  page.AddView(section);
  section.AddView(inner);
  // For `inner` the climb stops at `section`, the page's own child, so both give 100 - 70 = 30,
  // not 60 for the inner one.
  expect([section, inner].map((view) => view.GetTopPositionInView(page))).toEqual([30, 30]);
});
