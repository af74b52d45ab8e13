/** A palette: colours in two rows, with a box around the one that is selected. Its owner replaces `OnColorPicked`. */
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { type ColorRecord, packColor, unpackColor } from "./colors.ts";

/** The letters of red, green and blue. */
export const channelTexts = englishTexts("OstrelUi", [
  "LABEL_ColorPickerR",
  "LABEL_ColorPickerG",
  "LABEL_ColorPickerB",
]);

/**
 * Packed words with red in the highest byte and alpha in the lowest: 0xed1c24ff is red 237, green
 * 28, blue 36 and alpha 255.
 */
const defaultColors = [
  0xffffffff, 0x7f7f7fff, 0x880015ff, 0xed1c24ff, 0xff7f27ff, 0xfff200ff, 0x22b14cff, 0x00a2e8ff, 0x3f48ccff,
  0xa349a4ff,
];
const rows = 2;
const defaultSize = 48;
const black = 0x000000ff;
const white = 0xffffffff;
/** Around the swatch, on all sides. */
const boxWidth = 4;

/** What screen readers call a packed colour. */
export function nameColor(color: number): string {
  // The letters are read at each call, so a name made after localisation has the new ones. With
  // the letters R, G and B, 0xed1c24ff becomes "R 237, G 28, B 36"; alpha is left out.
  const { LABEL_ColorPickerR: r, LABEL_ColorPickerG: g, LABEL_ColorPickerB: b } = channelTexts;
  const { red, green, blue } = unpackColor(color);
  return `${r} ${red}, ${g} ${green}, ${b} ${blue}`;
}

export class ColorPickerView extends MobileVylUiContainerView {
  /** Packed. */
  declare m_colors: number[];
  declare m_colorButtons: MobileVylUiButton[];
  /** From one swatch to the next. */
  declare m_gridSize: number;
  /** -1 for none. */
  declare m_selectedIndex: number;
  declare m_selectionBox: MobileVylUiView;

  constructor(
    colors: readonly (ColorRecord | number)[] | null = defaultColors,
    colorsIncludeAlpha?: boolean | null,
    swatchSize = defaultSize,
  ) {
    super();
    const { SmallMargin } = LayoutScheme.current;
    // Null gives an empty palette, whereas leaving the argument out gives the default colours. A
    // missing or null colorsIncludeAlpha counts as true.
    this.m_colors = (colors ?? []).map((color) => packColor(color, colorsIncludeAlpha ?? true));
    this.m_gridSize = swatchSize + SmallMargin;
    // An odd number leaves the last row one short: nine colours make five columns, with five
    // swatches above and four below.
    const columns = Math.ceil(this.m_colors.length / rows);
    // The added margin closes the right and bottom edges. With swatches of 48 and a margin of 8
    // the grid size is 56, so ten colours take 5 * 56 + 8 = 288 by 2 * 56 + 8 = 120.
    this.SetDimensions(columns * this.m_gridSize + SmallMargin, rows * this.m_gridSize + SmallMargin);
    this.m_colorButtons = this.m_colors.map((color, index) => {
      const swatch = new MobileVylUiButton();
      swatch.Configure({
        width: swatchSize,
        height: swatchSize,
        background: color,
        border: { width: 1, color: black },
      });
      // Rows fill from the left. With five columns, index 7 lands in column 2 of row 1, counted
      // from 0.
      swatch.AlignLeftToLeft(this, (index % columns) * this.m_gridSize + SmallMargin);
      swatch.AlignTopToTop(this, Math.floor(index / columns) * this.m_gridSize + SmallMargin);
      swatch.OnPressed(() => this._OnSwatchPressed(index));
      this.AddView(swatch);
      return swatch;
    });
    this.m_selectionBox = new MobileVylUiView();
    // The border takes its width on both sides, so a swatch of 48 needs a box of 56 to stay
    // uncovered.
    const size = swatchSize + 2 * boxWidth;
    this.m_selectionBox.Configure({ width: size, height: size, border: { width: boxWidth, color: white } });
    // The box is added after the swatches and lies over one of them, so it must let presses
    // through.
    this.m_selectionBox.SetDisablePointerEvents();
    this.AddView(this.m_selectionBox);
    // Swatches and box have to exist by now. No index is set yet, so there is no earlier swatch to
    // switch off, and an empty palette just hides the box.
    this._ShowSelection(0);
    this._NameSwatches();
    // The swatches already have names from the texts at hand; this renames them once localised
    // letters arrive.
    LocalizeStrings("OstrelUi", channelTexts, () => this._NameSwatches());
  }
  /** For those who can't see them. */
  private _NameSwatches(): void {
    for (const [index, swatch] of this.m_colorButtons.entries())
      swatch.SetTooltip(nameColor(this.m_colors[index]));
  }

  /** For owners to replace: another swatch was pressed. */
  OnColorPicked(_color: Required<ColorRecord>): void {}
  private _OnSwatchPressed(index: number): void {
    // Pressing the selected swatch again isn't reported. For another one the selection moves
    // first, so GetSelectedColor already gives the new colour inside OnColorPicked.
    if (index === this.m_selectedIndex) return;
    this._ShowSelection(index);
    this.OnColorPicked(unpackColor(this.m_colors[index]));
  }

  /** A number is a packed word. A colour that no swatch has leaves none selected. */
  SetSelectedColor(color: ColorRecord | number): void {
    // The whole word has to match, alpha included; otherwise indexOf gives -1. OnColorPicked isn't
    // called, so an owner can set the colour from its own handlers without an echo.
    this._ShowSelection(this.m_colors.indexOf(packColor(color)));
  }
  /** Packed, or as 0xRRGGBB. */
  GetSelectedColor(includeAlpha = true): number | undefined {
    // With -1 selected this is undefined, which is returned whatever includeAlpha says.
    const color = this.m_colors[this.m_selectedIndex];
    // The unsigned shift keeps the result positive: 0xed1c24ff becomes 0xed1c24, where a signed
    // shift would give a negative number.
    return color === undefined || includeAlpha ? color : color >>> 8;
  }
  private _ShowSelection(index: number): void {
    // The old swatch is switched off before the new one is switched on, so showing the same index
    // twice leaves it active.
    this.m_colorButtons[this.m_selectedIndex]?.SetActive(false);
    this.m_selectedIndex = index;
    const swatch = this.m_colorButtons[index];
    if (!swatch) {
      this.m_selectionBox.Hide();
      return;
    }
    swatch.SetActive(true);
    this.m_selectionBox.Midpoint().Align(swatch.Midpoint());
    this.m_selectionBox.Show();
  }
  SetSelectionBoxColor(color: number): void {
    this.m_selectionBox.SetBorderColor(color);
  }
}
