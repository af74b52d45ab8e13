/** A strip of equally wide texts, of which one is selected by a press. Its owner replaces `OnItemSelected`. */
import { Corners, FontWeight, HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiContainerView } from "../../framework/ui.ts";

const selectedBackground = 0x008be1ff;
/** Containers without a background take no touches. */
const transparent = 0x00000000;
const borderColor = 0xaaaaaaff;
const borderWidth = 1;
const cornerRadius = 3;
const padding = 8;

export class OstrelUiSegmentedButton extends MobileVylUiContainerView {
  /** -1 until one is selected. */
  declare _selectedIndex: number;
  declare _segments: readonly string[];
  /**
   * In the order of the segments, so that an index into one fits the other.
   */
  declare _buttons: MobileVylUiButton[];
  declare _segmentWidth: number;
  declare _color: number;

  constructor(segments: readonly string[], segmentWidth: number) {
    super();
    // `_AddSegment` reads the texts and the width, so both are stored before the loop. The empty
    // button list comes from `_SetDefaults`, which has run within `super()`.
    this._segments = segments;
    this._segmentWidth = segmentWidth;
    for (const [index, label] of segments.entries()) this._AddSegment(label, index);
    this.SetWidth(segments.length * segmentWidth);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this._selectedIndex = -1;
    this._buttons = [];
    this._color = 0x000000ff;
  }

  _AddSegment(label: string, index: number): void {
    const button = new MobileVylUiButton();
    button.Configure({
      width: this._segmentWidth,
      background: transparent,
      border: { width: borderWidth, color: borderColor },
    });
    if (index === 0) button.SetCornerRadius(cornerRadius, Corners.Left);
    else if (index === this._segments.length - 1) button.SetCornerRadius(cornerRadius, Corners.Right);
    button.SetLabel(label);
    button.GetLabelView()?.Configure({
      text: {
        color: this._color,
        weight: FontWeight.Normal,
        alignment: HorizontalAlignment.Center,
        padding: [0, padding, 0, padding],
      },
    });
    // The new button isn't in the list yet, so the last entry is its left neighbour; the first
    // segment finds none and starts at the strip's edge. The shift by -1 lays the two borders over
    // each other, so that the line between them isn't doubled: lefts are 0, 99, 198 for a width of
    // 100.
    const previous = this._buttons.at(-1);
    if (previous) button.AlignLeftToRight(previous, -borderWidth);
    else button.AlignLeftToLeft(this);
    // Tied to the strip at top and bottom, the buttons follow its height, so `SetSegmentHeight`
    // needs to change only the strip.
    button.AlignTopToTop(this);
    button.AlignBottomToBottom(this);
    button.RegisterPlatformTargetPressGestureListener();
    button.OnPressGesture = () => this.SetSelectedSegment(index);
    this._buttons.push(button);
    this.AddView(button);
  }

  SetSelectedSegment(index: number): void {
    // Pressing the selected segment neither unselects it nor reports it again.
    if (index === this._selectedIndex) return;
    // The old segment is unmarked while its index is still known. The report comes last, so a
    // handler that asks `GetSelectedSegment` gets the new one.
    this._Mark(this._selectedIndex, false);
    this._selectedIndex = index;
    this._Mark(index, true);
    this.OnItemSelected(index);
  }
  private _Mark(index: number, isSelected: boolean): void {
    // Undefined for -1, so the first selection has nothing to unmark. Selecting -1 later unmarks
    // the old segment and reports -1.
    const button = this._buttons[index];
    // Screen readers don't see the colour.
    button?.SetActive(isSelected);
    button?.SetBackgroundColor(isSelected ? selectedBackground : transparent);
    button?.GetLabelView()?.SetTextWeight(isSelected ? FontWeight.Bold : FontWeight.Normal);
  }
  GetSelectedSegment(): number {
    return this._selectedIndex;
  }
  OnItemSelected(_index: number): void {}

  SetSegmentHeight(height: number): void {
    this.SetHeight(height);
  }
  SetForegroundColor(color: number): void {
    // Kept for segments added later, as `_AddSegment` reads it; the loop recolours those that
    // exist.
    this._color = color;
    for (const button of this._buttons) button.GetLabelView()?.SetTextColor(color);
  }
}
