/**
 * A card that stands over the screen while people wait: something that moves, and maybe a caption. It fits its size to both
 * once the host has laid them out, and is hidden at first.
 */
import { MobileVylUiContainerView, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";

export abstract class WaitingCard extends MobileVylUiContainerView {
  /** False while the card has yet to fit a new content. */
  declare sizeFixed: boolean;
  declare textColor: number;
  declare label: MobileVylUiTextView | null;

  /** Over a light background the card is dark. */
  constructor(lightBackground: boolean, width: number, height: number) {
    super();
    this.textColor = lightBackground ? 0xffffffff : 0x000000ff;
    const background = lightBackground ? 0x2a2f34ff : 0xffffffff;
    this.Configure({ background, width, height, corner: { radius: 8 } });
    this.Hide();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.sizeFixed = false;
    this.label = null;
  }

  /** Around caption and content, and between the two. */
  protected abstract _GetMargin(): number;
  protected abstract _GetContent(): MobileVylUiView;
  /** When the card has its size. */
  protected _OnSizeFixed(): void {}

  protected _AddCaption(id: string): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({ id, background: 0x00000000, text: { size: 20, color: this.textColor } });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    this._FitWhenLaidOut(label);
    this.AddView(label);
    this.label = label;
    return label;
  }
  protected _FitWhenLaidOut(view: MobileVylUiView): void {
    view.RequestLayoutChangedCallback();
    view.OnLayoutChanged = () => this.FixLayout();
  }

  FixLayout(): void {
    const parts = [this._GetContent(), ...(this.label ? [this.label] : [])];
    if (this.sizeFixed || parts.some((part) => part.GetWidth() <= 0 || part.GetHeight() <= 0)) return;
    this.sizeFixed = true;
    // The layout that reports these sizes is still under way.
    this._CallLater(() => {
      const margin = this._GetMargin();
      const content = this._GetContent();
      const { label } = this;
      const captionHeight = label ? label.GetHeight() + margin : 0;
      this.SetDimensions(
        2 * margin + Math.max(content.GetWidth(), label?.GetWidth() ?? 0),
        2 * margin + content.GetHeight() + captionHeight,
      );
      this._OnSizeFixed();
    });
  }
}
