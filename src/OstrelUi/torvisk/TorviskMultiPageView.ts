/*
 * Gives the shared multi-page view the sizes, colours and page selectors of the Torvisk family.
 * The look is put together from the layout scheme and the theme at each call, with lower strips
 * and selectors on phones. A press on a selector is handed to the inherited page selection,
 * together with the button that was pressed.
 */
import type { SelectableButtonBase, SelectableButtonStyle } from "../buttons/SelectableButtonBase.ts";
import { DeviceIsPhone, DismissKeyboard } from "../device.ts";
import { type MultiPageLook, MultiPageViewBase, type PageRecord } from "../pickers/MultiPageViewBase.ts";
import { TorviskSelectableButton } from "./TorviskSelectableButton.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

const heightOnPhones = 38;

export class TorviskMultiPageView extends MultiPageViewBase {
  constructor(pagesList: readonly PageRecord[], style?: number | null) {
    // A style that is null or left out means selectors at the top, while a style of 0 is kept as
    // given.
    super(pagesList, style ?? MultiPageViewBase.Style.TopSelectors);
  }

  protected override _GetLook(): MultiPageLook {
    const { toolbarSize, defaultFontSize } = TorviskUiLayoutScheme;
    // On phones the strip and its selectors are both 38 high; elsewhere they are 44 and 48.
    return {
      stripHeight: DeviceIsPhone() ? heightOnPhones : 44,
      columnWidth: 270,
      columnColor: TorviskUiTheme.inactiveContentBackgroundColor,
      selectorHeight: DeviceIsPhone() ? heightOnPhones : toolbarSize,
      titleSize: defaultFontSize,
      highlightColor: TorviskUiTheme.highlightBackgroundColor,
      highlightTextColor: TorviskUiTheme.highlightForegroundColor,
      contentColor: TorviskUiTheme.contentBackgroundColor,
      contentTextColor: TorviskUiTheme.contentForegroundColor,
    };
  }
  protected override _CreateSelector(style: SelectableButtonStyle): SelectableButtonBase {
    const selector = new TorviskSelectableButton(style);
    selector.OnPressedWithThisReference((pressed) => this.OnPageSelectorSelected(pressed));
    return selector;
  }
  protected override _CloseKeyboard(): void {
    // On other devices this does nothing, and the keyboard keeps its state.
    if (DeviceIsPhone()) DismissKeyboard();
  }
}
