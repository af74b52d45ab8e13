/** The choice of an order for the list of redlines. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { sortOptions } from "./sorting.ts";

const width = 260;
const entryHeight = 42;
const margin = 5;
const iconSize = 16;

class SortEntry extends MobileVylUiContainerView {
  /**
   * Set together with the icon in createSortItem, so that screen readers and eyes get the same
   * answer. Changing this field alone leaves the picture as it was.
   */
  declare m_isChosen: boolean;
  /** For screen readers. */
  IsSelected(): boolean {
    return this.m_isChosen;
  }
}

/**
 * Builds one entry, marked or unmarked for good: a new choice shows only when entries are built
 * again. `choose` runs on each press, also on the entry that is chosen already.
 */
export function createSortItem(title: string, isChosen: boolean, choose: () => unknown): SortEntry {
  const { DrawerForeground, DrawerInactiveButton } = ColorScheme.current;
  const entry = new SortEntry();
  entry.m_isChosen = isChosen;
  entry.SetHeight(entryHeight);
  entry.SetPointerDownBackgroundColor(DrawerInactiveButton);
  const icon = new MobileVylUiImageView();
  icon.SetPath(
    new MobileVylUiResourcePath(isChosen ? "radiobuttonblue_dark_16.png" : "radiobutton_dark_16.png"),
  );
  icon.SetDimensions(iconSize, iconSize);
  icon.LeftEdgeMidpoint().Align(entry.LeftEdgeMidpoint(), 12);
  entry.AddView(icon);
  const text = new MobileVylUiTextView();
  text.Configure({
    height: entryHeight,
    text: { text: title, size: 16, color: DrawerForeground, verticalAlignment: VerticalAlignment.Middle },
  });
  // The text starts at 38: 12 before the icon, 16 for the icon and 10 after it.
  text.AlignLeftToRight(icon, 10);
  text.AlignRightToRight(entry);
  text.AlignTopToTop(entry);
  entry.AddView(text);
  entry.RegisterPlatformTargetPressGestureListener();
  entry.OnPressGesture = choose;
  return entry;
}

/** Stays open at the button after a choice, so that people see it. */
export function openSortPopUp(
  button: MobileVylUiView,
  chosen: number,
  onChosen: (option: number) => unknown,
): MobileVylUiView {
  const { Label_Sort_NameAToZ, Label_Sort_MRU, Label_Sort_LRU } = OrvendelUi.l10n;
  // The order here is the order on the screen; the numbers of the options play no part in it.
  const titles: [title: string, option: number][] = [
    [Label_Sort_NameAToZ, sortOptions.byTitle],
    [Label_Sort_MRU, sortOptions.newestFirst],
    [Label_Sort_LRU, sortOptions.oldestFirst],
  ];
  const { DrawerContextPane } = ColorScheme.current;
  const popUp = new MobileVylUiContainerView();
  // Three entries give 3 * 42 + 2 * 5 = 136, so another title in the list makes the pop-up higher
  // by itself.
  popUp.Configure({
    width,
    height: titles.length * entryHeight + 2 * margin,
    background: DrawerContextPane,
    corner: { radius: 5 },
  });
  // An option that is none of the three marks no entry. Each entry hands its own option to
  // `onChosen`, and closing the pop-up is left to the caller.
  const entries = titles.map(([title, option]) =>
    createSortItem(title, option === chosen, () => onChosen(option)),
  );
  popUp.FillV(entries, 0, margin, 0, null);
  popUp.PresentForContext(
    button,
    MobileVylUiView.PresentForContextPosition.Bottom,
    0,
    DrawerContextPane,
    true,
  );
  return popUp;
}
