/** A swatch with the current colour. A press opens a pane of colours beside it. */

import {
  MobileVylUiContainerView,
  MobileVylUiGridView,
  MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { NamedTarget } from "../../../OstrelUi/widgets/NamedTarget.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import { type MarkupColor, REDLINE_COLOR } from "../vocabulary.ts";

/** When the owner gives none. */
export const COLOR_PICKER_DEFAULT_COLORS: readonly MarkupColor[] = REDLINE_COLOR;

/**
 * The picker has no use for `value`: it tells the owner which colour was picked by its place in
 * the list.
 */
type ShownColor = Omit<MarkupColor, "value">;

const swatchSize = 32;
const spacing = 13;
const margin = 10;

/** Beside the view on a phone, where there is no room above the keyboard; below it elsewhere. */
export function presentPicker(pane: MobileVylUiView, contextView: MobileVylUiView): void {
  const { Right, Bottom } = MobileVylUiView.PresentForContextPosition;
  const position = DeviceIsPhone() ? Right : Bottom;
  pane.PresentForContext(contextView, position, 10, ColorScheme.current.DrawerContextPane, true);
}

/** As many that the last line is full, if a few more do that. */
function columnsFor(count: number): number {
  // Roughly a square, at least 3 wide. Ten colours start at 4 columns, which leaves two over, so 5
  // is taken; with seven neither 3, 4 nor 5 divides evenly, and it stays at 3. The limit of 8
  // holds for the start only: 70 colours get 10 columns.
  const columns = Math.min(8, Math.max(3, Math.ceil(Math.sqrt(count))));
  return [columns, columns + 1, columns + 2].find((tried) => count % tried === 0) ?? columns;
}
/**
 * Gaps stand only between cells, margins at both ends: 4 cells need 4 icons + 3 * 13 + 2 * 10. It
 * serves for heights as well, because cells are square and the spacing is the same both ways.
 */
const widthOf = (cells: number) => cells * MarkupControlConfigs.IconSize + (cells - 1) * spacing + 2 * margin;

export class ColorPicker extends NamedTarget {
  declare m_color: ShownColor | number;
  declare m_colors: readonly ShownColor[];
  declare readonly dropdown: MobileVylUiIconView;
  declare m_colorPane: MobileVylUiContainerView | null;
  declare m_colorGridView: MobileVylUiGridView | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_colorPane = null;
    this.m_colorGridView = null;
  }

  /** Until the owner knows his colours, a number stands in for the first one. */
  constructor(initialColor: ShownColor | number, colors?: readonly ShownColor[] | null) {
    super();
    this.SetColors(colors);
    this.Configure({
      width: swatchSize,
      height: swatchSize,
      border: { width: 2, color: ColorScheme.current.DrawerForeground },
    });
    this.RegisterPlatformTargetPressGestureListener();
    this.OnPointerUp = () => {
      // Sliding off the swatch before letting go cancels the press.
      if (this.IsPointerInBounds()) this.ShowColorPane(this);
    };
    const arrow = new MobileVylUiIconView();
    arrow.SetPath(new MobileVylUiResourcePath("dropdownarrow_light_8.png"));
    arrow.SetDimensions(8, 8);
    arrow.RightBottomCorner().Align(this.RightBottomCorner(), 4, false, 4);
    this.AddView(arrow);
    this.dropdown = arrow;
    // This has to come last, since SetColor tints the arrow as well.
    this.SetColor(initialColor);
  }

  /** The next opening shows them. The list stays the owner's. */
  SetColors(colors?: readonly ShownColor[] | null): void {
    this.m_colors = colors ?? COLOR_PICKER_DEFAULT_COLORS;
  }

  SetColor(color: ShownColor | number): void {
    this.m_color = color;
    const { DrawerBackground, DrawerForeground } = ColorScheme.current;
    // The number isn't looked up in the list. The swatch just gets background 0, and its tooltip
    // stays as it was.
    if (typeof color === "number") {
      this.SetBackgroundColor(0);
      this.dropdown.SetIconColor(DrawerForeground);
      return;
    }
    const { r, g, b, t, name } = color;
    this.SetBackgroundColor(r, g, b, t);
    // The arrow has to stand out from the colour. Red with 211, 10, 10 averages about 0.3 and
    // keeps the foreground colour; white gives 1 and switches to the background colour. Alpha
    // doesn't count.
    this.dropdown.SetIconColor((r + g + b) / (3 * 255) > 0.66 ? DrawerBackground : DrawerForeground);
    this.SetTooltip([OrvendelUi.l10n.Label_Color, name].filter(Boolean).join(": "));
  }

  ShowColorPane(contextView: MobileVylUiView): void {
    const { IconSize } = MarkupControlConfigs;
    const count = this.m_colors.length;
    // Twelve colours make 4 columns and 3 lines. Beyond 8 lines the pane grows no further, and the
    // grid scrolls.
    const columns = columnsFor(count);
    const pane = new MobileVylUiContainerView();
    pane.Configure({
      width: widthOf(columns),
      height: widthOf(Math.min(8, Math.ceil(count / columns))),
      background: ColorScheme.current.DrawerContextPane,
      corner: { radius: 6 },
    });
    const grid = new MobileVylUiGridView();
    grid.Configure({
      rowHeight: IconSize,
      columnWidth: IconSize,
      minimumHorizontalSpacing: spacing,
      verticalSpacing: spacing,
    });
    grid.FitInView(pane, margin, margin, margin, margin);
    grid.CreateItemView = () => this.CreateColorPickerView();
    grid.ConfigureItemView = (view, position) => this.ConfigureColorPickerView(view, position);
    grid.SetItemCount(count);
    grid.ScrollToTop();
    this.m_colorPane = pane;
    this.m_colorGridView = grid;
    presentPicker(pane, contextView);
    grid._CallLater(() => grid.FlashScrollIndicators(), 0);
  }

  CreateColorPickerView(): MobileVylUiView {
    const cell = new NamedTarget();
    const { IconSize } = MarkupControlConfigs;
    cell.Configure({
      width: IconSize,
      height: IconSize,
      border: { width: 2, color: ColorScheme.current.DrawerForeground },
    });
    return cell;
  }
  ConfigureColorPickerView(view: MobileVylUiView, position: number): void {
    const color = this.m_colors[position];
    // The count was fixed when the pane opened, but the colours are read from the current list,
    // which SetColors may have made shorter since.
    if (!color) return;
    view.SetBackgroundColor(color.r, color.g, color.b, color.t);
    (view as NamedTarget).SetTooltip(color.name);
    view.RegisterPlatformTargetPressGestureListener();
    view.OnPointerUp = () => {
      if (!view.IsPointerInBounds()) return;
      // The pane is noted before the owner is told, so that this one is closed even if the hook
      // opens another. The swatch already shows the new colour when the hook runs.
      const pane = this.m_colorPane;
      this.SetColor(color);
      this.OnColorSelected(color, position);
      pane?.Dismiss();
    };
  }

  /** Hook: the user has picked one. */
  OnColorSelected(_color: ShownColor, _position: number): void {}
}
