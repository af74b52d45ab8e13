/**
 * A second way to select in lists, driven by presses on the row views: the owner calls `OnItemPressed`, and paints rows as
 * selected or not in two hooks of its own. Beside it, three small operations on buttons, views and section lists.
 */
import { attempt } from "../../framework/bridge/log.ts";
import {
  MobileVylUiButton,
  MobileVylUiExpandableListView,
  MobileVylUiGridView,
  MobileVylUiListView,
  MobileVylUiSectionListView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { GridListSelectionType } from "../torvisk/torviskEnums.ts";
import { extend } from "./extend.ts";

/** Undefined in lists without sections. */
type Section = number | undefined;

interface SelectedItem {
  /** The row view that was pressed. The owner may replace it when the list reuses its views. */
  view: MobileVylUiView | null;
  position: number;
  section: Section;
}

export interface SelectionHooks {
  SelectItem(view: any, position: number, section: Section): void;
  /** `isSelectingOther`: another item is selected in its place. */
  DeselectItem(view: any, position: number, section: Section, isSelectingOther: boolean): void;
}

export interface PressSelection {
  m_selectionType?: GridListSelectionType;
  m_selectedItem?: SelectedItem | null;
  /** By section and position. */
  m_selectedItemsList?: Map<string, SelectedItem>;
  /** Forgets what was selected, without a call of the hooks. Before the first call presses do nothing. */
  SetSelectionType(type: GridListSelectionType): void;
  OnItemPressed(view: MobileVylUiView, position: number, section?: number): void;
  IsSelected(position: number, section?: number): boolean;
  /** In a list that selects several, no hook is called. */
  DeselectAll(): void;
}

declare module "../../framework/lists/MobileVylUiListView.ts" {
  interface MobileVylUiListView extends PressSelection {}
}
declare module "../../framework/lists/MobileVylUiSectionListView.ts" {
  interface MobileVylUiSectionListView extends PressSelection {
    /** Empties the list for good: whoever fills it again installs its hooks first. */
    Clear(): void;
  }
}
declare module "../../framework/lists/MobileVylUiGridView.ts" {
  interface MobileVylUiGridView extends PressSelection {}
}
declare module "../../framework/lists/MobileVylUiExpandableListView.ts" {
  interface MobileVylUiExpandableListView extends PressSelection {}
}
declare module "../../framework/controls/MobileVylUiButton.ts" {
  interface MobileVylUiButton {
    /** For one function that serves many buttons: it gets the one that was pressed. */
    OnPressedWithThisReference(onPressedAction: (button: this) => unknown): void;
  }
}
declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    /** How far below the top of `ancestor` its child lies that is this view or holds it. */
    GetTopPositionInView(ancestor: MobileVylUiView): number;
  }
}

/**
 * Installs the hooks of press selection on a list. They take the place of the framework's operations of the same names, which
 * select by index.
 */
export function setSelectionHooks(list: PressSelection, hooks: SelectionHooks): void {
  Object.assign(list, hooks);
}

const hooksOf = (list: PressSelection) => list as PressSelection & SelectionHooks;
const keyOf = (position: number, section: Section) => `${section}:${position}`;

const operations: PressSelection & ThisType<PressSelection> = {
  SetSelectionType(type) {
    this.m_selectionType = type;
    this.m_selectedItem = null;
    this.m_selectedItemsList = new Map();
  },
  OnItemPressed(view, position, section) {
    const { SingleSelection, SingleSelectionWithDeselect, MultiSelection } = GridListSelectionType;
    const type = this.m_selectionType;
    const hooks = hooksOf(this);
    const wasSelected = this.IsSelected(position, section);
    if (type === MultiSelection) {
      if (wasSelected) {
        attempt("a list's DeselectItem", () => hooks.DeselectItem(view, position, section, false));
        this.m_selectedItemsList?.delete(keyOf(position, section));
      } else {
        this.m_selectedItemsList?.set(keyOf(position, section), { view, position, section });
        hooks.SelectItem(view, position, section);
      }
    } else if (type === SingleSelection || type === SingleSelectionWithDeselect) {
      if (wasSelected) {
        if (type === SingleSelectionWithDeselect) deselect(this, false);
        return;
      }
      deselect(this, true);
      this.m_selectedItem = { view, position, section };
      hooks.SelectItem(view, position, section);
    }
  },
  IsSelected(position, section) {
    if (this.m_selectionType === GridListSelectionType.MultiSelection) {
      return this.m_selectedItemsList?.has(keyOf(position, section)) ?? false;
    }
    const item = this.m_selectedItem;
    return item != null && item.position === position && item.section === section;
  },
  DeselectAll() {
    deselect(this, false);
    this.m_selectedItemsList = new Map();
  },
};

/** For lists that select one item. */
function deselect(list: PressSelection, isSelectingOther: boolean): void {
  const item = list.m_selectedItem;
  if (!item) return;
  const { view, position, section } = item;
  attempt("a list's DeselectItem", () =>
    hooksOf(list).DeselectItem(view, position, section, isSelectingOther),
  );
  list.m_selectedItem = null;
}

export function addPressSelection(): void {
  const lists = [
    MobileVylUiListView,
    MobileVylUiSectionListView,
    MobileVylUiGridView,
    MobileVylUiExpandableListView,
  ];
  for (const list of lists) extend<PressSelection>(list, operations);
  extend(MobileVylUiSectionListView, {
    Clear() {
      this.CreateItemView = () => new MobileVylUiView(null);
      this.ConfigureItemView = () => {};
      this.SetSectionCount(0);
    },
  });
  extend(MobileVylUiButton, {
    OnPressedWithThisReference(onPressedAction) {
      this.OnPressed(onPressedAction);
    },
  });
  extend(MobileVylUiView, {
    GetTopPositionInView(ancestor) {
      let child: MobileVylUiView = this;
      while (child.m_parent && child.m_parent !== ancestor) child = child.m_parent;
      return child.GetTopPosition() - ancestor.GetTopPosition();
    },
  });
}
