/** What all buttons of the menu share: the label, a line along the foot, and maybe a band below that ends a group. */
import { ButtonState, FontWeight } from "../../bridge/enums.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiTextView } from "../../controls/MobileVylUiTextView.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import type { Backstage } from "./Backstage.ts";
import { ColorScheme, LayoutScheme } from "./backstageSchemes.ts";

/**
 * The style table stores names of colours, not colours. Each name is looked up in
 * `ColorScheme.current` when a style is applied, and a misspelt one fails to compile.
 */
type Colors = typeof ColorScheme.current;

/** A pressed tab keeps its weight. */
const styles = new Map<ButtonState, { background: keyof Colors; fontWeight?: FontWeight }>([
  [ButtonState.Normal, { background: "TabButton", fontWeight: FontWeight.Normal }],
  [ButtonState.Disabled, { background: "TabButton", fontWeight: FontWeight.Normal }],
  [ButtonState.MouseOver, { background: "TabButton_MouseOver", fontWeight: FontWeight.Normal }],
  [ButtonState.Pressed, { background: "TabButton_Pressed" }],
  [ButtonState.Active, { background: "TabButton_Active", fontWeight: FontWeight.Bold }],
]);

export class BackstageButtonControl extends MobileVylUiButton {
  /**
   * `declare` emits no field here, so whatever is set while `super()` runs is not overwritten
   * afterwards. Null again once the button is destroyed.
   */
  declare m_backstage: Backstage | null;
  /** In the host's list of items. */
  declare m_position: number;
  /** It lies in the button's parent, below the button. */
  declare m_separator: MobileVylUiContainerView | null;

  constructor(backstage: Backstage) {
    super();
    this.m_backstage = backstage;
    this.SetLabel();
    // The cast drops the null case, so `SetLabel` has to run first, even without a text.
    const label = this.GetLabelView() as MobileVylUiTextView;
    label.SetTextColor(ColorScheme.current.ForegroundColorInverted);
    label.SetTextSize(16);
    label.SetLeftOffset(LayoutScheme.current.SmallMargin);
    // The list that the buttons are in scrolls with them.
    this.SetConsumePointerEvents(false);
    this.AddView(createFootLine(this));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_backstage = null;
    // No place in the list yet; `SetPosition` gives the real one.
    this.m_position = -1;
    this.m_separator = null;
  }

  override _OnDestroy(): void {
    // The band is a child of the parent, not of this button, so it has to be taken out separately.
    this._RemoveSeparator();
    super._OnDestroy();
    this.m_backstage = null;
  }

  /** The active item keeps its look under the mouse. */
  override _GetButtonStatesPriorityList(): readonly number[] {
    const { Disabled, Pressed, Active, MouseOver, Normal } = ButtonState;
    // Earlier states win: an active button that is held down looks pressed, and one under the
    // mouse still looks active.
    return [Disabled, Pressed, Active, MouseOver, Normal];
  }
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const style = styles.get(state);
    if (!style) return;
    this.SetBackgroundColor(ColorScheme.current[style.background]);
    // Pressed names no weight, so an active tab stays bold while it is held down. A state missing
    // from the table changes nothing here.
    if (style.fontWeight !== undefined) this.GetLabelView()?.SetTextWeight(style.fontWeight);
  }

  _AddSeparator(): void {
    // A second call keeps the band that is there, so a button never has two.
    if (this.m_separator) return;
    const band = new MobileVylUiContainerView();
    // Tied to the button's corner and right edge, the band takes its place and width from the
    // button; only the height, 8, is its own.
    band.LeftTopCorner().Align(this.LeftBottomCorner());
    band.RightEdge().Align(this.RightEdge());
    band.SetHeight(LayoutScheme.current.SeparatorMajorHeight);
    band.SetBackgroundColor(ColorScheme.current.MajorSeparator);
    band.SetDisablePointerEvents();
    band.AddView(createFootLine(band));
    this.m_separator = band;
    // Without a parent this does nothing yet, and `OnSetParent` puts the band in later. So a
    // separator may be added before or after the button joins the list.
    this._PlaceSeparator();
  }
  override OnSetParent(): void {
    this._PlaceSeparator();
  }
  private _PlaceSeparator(): void {
    if (this.m_separator) (this.m_parent as MobileVylUiContainerView | null)?.AddView(this.m_separator);
  }
  /** Tells whether there was one. */
  _RemoveSeparator(): boolean {
    const band = this.m_separator;
    // The field is cleared first, so a later `OnSetParent` cannot put the removed band back.
    this.m_separator = null;
    band?._RemoveFromParent();
    return band !== null;
  }

  GetPosition(): number {
    return this.m_position;
  }
  SetPosition(position: number): void {
    this.m_position = position;
  }
}

/** The caller adds it to the view. */
function createFootLine(view: MobileVylUiView): MobileVylUiView {
  const line = new MobileVylUiView();
  // The left corner and the right edge together give the line its width, so it needs only a
  // height.
  line.LeftBottomCorner().Align(view.LeftBottomCorner());
  line.RightEdge().Align(view.RightEdge());
  line.SetHeight(LayoutScheme.current.SeparatorMinorHeight);
  line.SetBackgroundColor(ColorScheme.current.MinorSeparator);
  line.SetDisablePointerEvents();
  return line;
}
