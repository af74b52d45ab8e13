/** Switches a browser between grid and list. It shows what a press switches to. */
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../../framework/ui.ts";
import { ThumbnailTileMode } from "../../enums.ts";
import { hideDeleteButtons } from "../../tiles/DeletableTile.ts";
import { OstrelUiGridListView } from "./OstrelUiGridListView.ts";

const size = 48;
const iconSize = 24;

export class OstrelUiGridListViewModeButton extends MobileVylUiButton {
  declare m_picker: OstrelUiGridListView | null;
  declare m_color: number;
  /** For the owner: the browser has another mode now. */
  declare OnModeChanged?: (() => unknown) | null;

  constructor(picker?: OstrelUiGridListView | null, color?: number | null) {
    super();
    this.m_picker = picker ?? null;
    // Only null or undefined takes the default here, so a color of 0 is kept as given.
    this.m_color = color ?? 0x292f34ff;
    this.Configure({ width: size, height: size, background: 0x00000000 });
    this._UpdateIcon();
    this.OnPressed(() => this._OnMode());
  }

  GetPicker(): OstrelUiGridListView | null {
    return this.m_picker;
  }
  SetPicker(picker: OstrelUiGridListView | null): void {
    // The same picker again returns early, so passing it in doesn't redraw the icon even if its
    // mode has changed meanwhile.
    if (picker === this.m_picker) return;
    this.m_picker = picker;
    this._UpdateIcon();
  }

  /**
   * Reads the mode from the picker each time instead of keeping a copy. Without a picker this is
   * false, so the button shows the list icon.
   */
  private get _IsList(): boolean {
    return this.m_picker?.GetMode() === ThumbnailTileMode.List;
  }
  _GetModeIcon(): string {
    return this._IsList ? "grid_light_24.png" : "list_24.png";
  }
  _UpdateIcon(): void {
    this.SetIcon(new MobileVylUiResourcePath(this._GetModeIcon()), this.m_color, iconSize, iconSize);
    this._UpdateTooltip();
  }
  _UpdateTooltip(): void {
    if (!this.m_picker) return;
    const { TOOLTIP_GridView, TOOLTIP_ListView } = OstrelUiGridListView.l10n;
    this.SetTooltip(this._IsList ? TOOLTIP_GridView : TOOLTIP_ListView);
  }

  /**
   * The order matters: _IsList has to be read before SetMode to find the opposite mode, and
   * _UpdateIcon has to run after it, since it reads the picker again. OnModeChanged comes last, so
   * the owner finds picker, icon and tooltip already agreeing.
   */
  _OnMode(): void {
    if (!this.m_picker) return;
    hideDeleteButtons();
    this.m_picker.SetMode(this._IsList ? ThumbnailTileMode.Tile : ThumbnailTileMode.List);
    this._UpdateIcon();
    this.OnModeChanged?.();
  }
}
