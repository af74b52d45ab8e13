/** Shows an image in one colour. It never takes touches. */
import { type Color, getPackedColorInt, rgbaToArgb } from "../bridge/colors.ts";
import { LOGE, LOGW } from "../bridge/log.ts";
import type { MobileVylUiContext } from "../bridge/MobileVylUiContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { type LoadError, MobileVylUiFileView } from "./MobileVylUiFileView.ts";

const calls = { SetIconCompat: "java.lang.String", SetIconColor: "int" } as const;
const host = hostCalls(calls);

export class MobileVylUiIconView extends MobileVylUiFileView {
  static override readonly ViewType: number = 12;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiIconView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiIconView$PortableUiIconViewProxy";

  /** 0 stands for none. */
  declare m_color: number;
  /** The text of the deprecated `SetIcon`. */
  declare m_path: string;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiIconView, calls);
  }

  /** The arguments are deprecated: use SetPath, SetIconColor and SetDimensions. */
  constructor(
    ...icon: [path?: string | null, color?: number | null, width?: number | null, height?: number | null]
  ) {
    super();
    // Without arguments no icon, colour or size is sent. The same holds when the path is empty or
    // null, even if a colour or size comes with it.
    if (icon.length > 0) this._MobileVylUiIconViewDeprecatedCtor(...icon);
    this.SetDisablePointerEvents();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_color = 0;
    this.m_path = "";
  }

  SetIconColor(...color: Color | [] | [null | undefined]): void {
    // No argument, null and undefined all take the colour away. Otherwise it is kept as RGBA and
    // sent as ARGB: 0xcc0000ff goes out as 0xffcc0000.
    this.m_color = color[0] == null ? 0 : getPackedColorInt(...(color as Color));
    host.SetIconColor(this, rgbaToArgb(this.m_color));
  }
  GetColor(): number {
    return this.m_color;
  }

  /**
   * The hook is asked first, and true from it ends the matter. After that id 1 is logged by
   * `_LogWrongKind` and id 2 here; other ids pass silently.
   */
  override _OnPathSetFailure(errorMessage: string): void {
    if (this.__destroyed) return;
    const error: LoadError = JSON.parse(errorMessage);
    if (this.OnPathSetFailure(error)) return;
    // An icon that was only ever set by `SetIcon` has no path object, so the text it was given is
    // named instead.
    const path = this.m_pathObj?.GetPath() ?? this.m_path;
    this._LogWrongKind(error, path);
    if (error.id !== 2) return;
    LOGE(`Icon: "${path}" - not found!`);
    if (!this.m_pathObj)
      LOGW("To specify path use derivements of MobileVylUiPath, like MobileVylUiResourcePath.");
  }

  // Deprecated.

  _MobileVylUiIconViewDeprecatedCtor(
    path?: string | null,
    color?: number | null,
    width?: number | null,
    height?: number | null,
  ): void {
    if (path) this.SetIcon(path, color, width, height);
  }
  /** What is left out stays as it was. */
  SetIcon(path?: string | null, color?: number | null, width?: number | null, height?: number | null): void {
    // Zero counts as left out. The size is kept only if neither side is given and both are set
    // already; otherwise a missing height follows the width. At 24 by 24, a call without sizes
    // changes nothing, and a width of 32 alone gives 32 by 32.
    const keepsSize = !width && !height && this.m_width !== 0 && this.m_height !== 0;
    const newWidth = keepsSize ? this.m_width : width || 0;
    const newHeight = keepsSize ? this.m_height : height || newWidth;
    this.m_path = path ? completePath(path) : "";
    host.SetIconCompat(this, this.m_path);
    // Here 0 means "keep", so this method can't remove a colour; `SetIconColor()` without
    // arguments does.
    this.SetIconColor(color || this.m_color);
    this.SetWidth(newWidth);
    this.SetHeight(newHeight);
  }
  GetPath(): string {
    return this.m_path;
  }
  static SetIconPathPrefix(prefix: string): void {
    // Shared by all icons and read when `SetIcon` runs, so icons already set don't change.
    mobilevyl.s_iconViewPathPrefix = prefix;
  }
  static GetIconPathPrefix(): string {
    return mobilevyl.s_iconViewPathPrefix;
  }
}

/** A bare file name gets the prefix. */
function completePath(path: string): string {
  // The cast skips the check for null: an icon may be set by text only once the context exists.
  const context = mobilevyl.s_context as MobileVylUiContext;
  // With the prefix "images/", "star.png" becomes "images/star.png", while "icons/star.png" has a
  // directory and stays without it. `_FixPath` then gets either one.
  return context._FixPath(
    context._PathContainsDirectory(path) ? path : mobilevyl.s_iconViewPathPrefix + path,
  );
}
