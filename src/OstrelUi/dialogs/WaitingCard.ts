/**
 * A card that stands over the screen while people wait: something that moves, and maybe a caption. It fits its size to both
 * once the host has laid them out, and is hidden at first. A caption that is too long for the container has several lines.
 */
import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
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

  override _OnSetParent(): void {
    super._OnSetParent();
    const container = this.m_parent;
    if (!container) return;
    // What was measured before counted with no container.
    if (this.label) this._FitAgain();
    let room = container.GetWidth();
    this._ListenTo(container, "ELC", (_left: number, _top: number, width: number) => {
      if (width === room) return;
      room = width;
      if (this.label) this._FitAgain();
    });
  }

  /** Around caption and content, and between the two. */
  protected abstract _GetMargin(): number;
  protected abstract _GetContent(): MobileVylUiView;
  /** When the card has its size. */
  protected _OnSizeFixed(): void {}

  protected _AddCaption(id: string): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({ id, background: 0x00000000, text: { size: 20, color: this.textColor } });
    label.SetTextAlignment(HorizontalAlignment.Center);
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

  /** For another caption, or another container's width. */
  protected _FitAgain(): void {
    const { label } = this;
    if (label?.IsMultiline()) {
      label.SetIsMultiline(false);
      label.UnsetWidth();
      label.GetWidthFromPlatformTarget();
    }
    this.sizeFixed = false;
    this.RequestSystemViewLayout();
  }
  /** True when the caption has to be laid out once more. */
  private _BreakCaption(): boolean {
    const { label } = this;
    const room = (this.m_parent?.GetWidth() ?? 0) - 4 * this._GetMargin();
    if (!label || label.IsMultiline() || room <= 0 || label.GetWidth() <= room) return false;
    label.SetIsMultiline(true);
    label.UnsetGetWidthFromPlatformTarget();
    label.SetWidth(room);
    return true;
  }

  FixLayout(): void {
    const parts = [this._GetContent(), ...(this.label ? [this.label] : [])];
    if (this.sizeFixed || parts.some((part) => part.GetWidth() <= 0 || part.GetHeight() <= 0)) return;
    this.sizeFixed = true;
    // The layout that reports these sizes is still under way.
    this._CallLater(() => {
      if (this._BreakCaption()) {
        this.sizeFixed = false;
        return;
      }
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
