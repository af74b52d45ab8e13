/** Shows one image. Older screens set it by a plain text; new ones by a path object. */
import type { ImageStretchMode } from "../bridge/enums.ts";
import { LOGE } from "../bridge/log.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import {
  convertDirectoryPathToAndroidResourceName,
  createAndroidStyleFilePath,
  isFilePathAbsolute,
} from "../bridge/paths.ts";
import { release } from "../bridge/release.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { type FileInfo, type LoadError, MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import type { ImageLoadOptions } from "./MobileVylUiImageLoadOptions.ts";
import type { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** The host's calls, by `ImageStretchMode`. */
const stretchCalls = ["StretchImage", "FillImage", "FitImage"] as const;

const bitmap = "android.graphics.Bitmap";
const calls = {
  GetBitmap: ["", bitmap],
  SetBitmap: bitmap,
  FillImage: "",
  StretchImage: "",
  FitImage: "",
  CancelPendingTask: "",
} as const;
const host = hostCalls(calls);

export class MobileVylUiImageView extends MobileVylUiFileView {
  static override readonly ViewType: number = 7;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiImageView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiImageView$PortableUiImageViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_imageViewThemes";

  /** The text of the last deprecated setter. */
  declare m_imagePath: string;
  /** Shows what was asked for last. */
  declare m_showImage: (() => void) | null;
  /**
   * Set by `_ReleaseResources` and cleared by `_Show`. Only while it is true does a restore run
   * `m_showImage` again.
   */
  declare m_isReleased: boolean;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiImageView, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_imagePath = "";
    this.m_showImage = null;
    this.m_isReleased = false;
  }

  /**
   * Each setter of an image goes through here. The closure is kept so that a restore can repeat
   * the request, and clearing the flag makes an image set after a release the final one.
   */
  private _Show(showImage: () => void): void {
    this.m_showImage = showImage;
    this.m_isReleased = false;
    showImage();
  }
  override SetPath(path: MobileVylUiPath, options?: ImageLoadOptions | null): void {
    // Calls the base's method; `this.SetPath` would come back here without end. A restore repeats
    // the whole of it and may find the image in the cache.
    this._Show(() => super.SetPath(path, options));
  }

  /** The host keeps it for later images. */
  SetImageStretchMode(mode: ImageStretchMode): void {
    // A mode outside 0 to 2 has no call and is passed over.
    const call = stretchCalls[mode];
    if (call) host[call](this);
  }

  override _OnPathSetSuccess(fileInfo: string): void {
    if (this.__destroyed) return;
    // The answer is parsed twice to get two objects. The cache marks its own as loaded from the
    // cache and keeps it, while the hook must hear false; with a single object, the lines below
    // would change the stored record too.
    this._CacheSystemImageObject(JSON.parse(fileInfo));
    const info: FileInfo = JSON.parse(fileInfo);
    info.isLoadedFromCache = false;
    this.OnPathSetSuccess(info);
  }
  override _OnPathSetFailure(errorMessage: string): void {
    if (this.__destroyed) return;
    const error: LoadError = JSON.parse(errorMessage);
    // The hook decides before anything is logged: true ends it here.
    if (this.OnPathSetFailure(error)) return;
    const path = this.m_pathObj?.GetPath() ?? this.m_imagePath;
    this._LogWrongKind(error, path);
    if (error.id === 2) LOGE(`Image: "${path}" - not found!`);
    if (error.id === 3) LOGE(`Image: "${path}" - not set!`);
  }

  override _CancelLoadingTask(): void {
    host.CancelPendingTask(this);
  }
  override _ObtainSystemImageObject(): HostHandle | null {
    return host.GetBitmap(this) ?? null;
  }
  override _ConsumeCachedSystemImageObject(image: HostHandle): void {
    host.SetBitmap(this, image);
  }
  override _ReleaseResources(): void {
    // The picture is cleared directly and not through `_Show`, which would reset the flag and
    // replace the request that a restore needs.
    this.m_isReleased = true;
    this._ShowBitmap(null);
    super._ReleaseResources();
  }
  /** The image comes back, unless another was set meanwhile, or none. */
  override _RestoreResources(): void {
    // `_Show` clears the flag, so a second restore does nothing. A view that never had an image
    // has no request and stays empty.
    if (this.m_isReleased && this.m_showImage) this._Show(this.m_showImage);
    super._RestoreResources();
  }
  private _ShowBitmap(bitmap: HostHandle | null): void {
    // Cancelled first, since a load still under way could put its image over this one.
    this._CancelLoadingTask();
    if (this.m_platformTarget) {
      native.s_android_widget_ImageView_setImageBitmap.Call(this.m_platformTarget, bitmap);
    }
  }

  // Deprecated: use SetPath.

  /** The caller's to give back. */
  static CreateBitmap(path: string): HostHandle | null {
    // A path that isn't absolute becomes a resource name: the prefix "images/" and "b.png" give
    // "images_b.png".
    const prefixed = mobilevyl.s_imageViewPathPrefix + path;
    return isFilePathAbsolute(path)
      ? native.s_com_quorvel_android_vyl_ScriptUi_getDrawableResourceBitmapAbsolute.Call(
          createAndroidStyleFilePath(prefixed),
        )
      : native.s_com_quorvel_android_vyl_ScriptUi_getDrawableResourceBitmap.Call(
          convertDirectoryPathToAndroidResourceName(prefixed),
        );
  }
  static CreateBitmapCached(path: string): HostHandle | null {
    // The key is the path as given, without the prefix; `DeleteCachedBitmapObject` needs the same
    // text. The cache keeps the bitmap, so callers must not release it.
    const cached = mobilevyl.s_imageViewBitmapCache.get(path);
    if (cached) return cached;
    const bitmap = MobileVylUiImageView.CreateBitmap(path);
    // A bitmap that couldn't be made isn't stored, so the next call tries again.
    if (bitmap) mobilevyl.s_imageViewBitmapCache.set(path, bitmap);
    return bitmap;
  }
  static DeleteCachedBitmapObject(path: string): void {
    // Has to come before the delete, which would lose the handle.
    release(mobilevyl.s_imageViewBitmapCache.get(path));
    mobilevyl.s_imageViewBitmapCache.delete(path);
  }
  static SetImagePathPrefix(prefix: string): void {
    mobilevyl.s_imageViewPathPrefix = prefix;
  }
  static GetImagePathPrefix(): string {
    return mobilevyl.s_imageViewPathPrefix;
  }
  SetBitmap(path: string): void {
    // The bitmap is made inside the closure and released once the platform view has been given it.
    // A restore therefore makes a new one and never shows a released handle.
    this._Show(() => {
      const bitmap = MobileVylUiImageView.CreateBitmap(path);
      this._ShowBitmap(bitmap);
      release(bitmap);
    });
  }
  SetBitmapCached(path: string): void {
    // Not released after showing, because the cache still holds it.
    this._Show(() => this._ShowBitmap(MobileVylUiImageView.CreateBitmapCached(path)));
  }
  /** An empty text shows no image. */
  SetImagePath(path: string, setDimensionsFromImage = false): void {
    // The prefix is applied here and not in the closure, so a restore uses the name of this call
    // even if the prefix has changed. `path && name` sends an empty text as it is, where the
    // prefix alone would name an image.
    const name = convertDirectoryPathToAndroidResourceName(mobilevyl.s_imageViewPathPrefix + path);
    this._ShowImage("setImageViewImage", path, path && name, setDimensionsFromImage);
  }
  SetImagePathAbsolute(path: string, setDimensionsFromImage = false): void {
    const file = createAndroidStyleFilePath(path);
    this._ShowImage("setImageViewImageAbsolute", file, file, setDimensionsFromImage);
  }
  private _ShowImage(
    call: "setImageViewImage" | "setImageViewImageAbsolute",
    path: string,
    hostPath: string,
    setDimensionsFromImage: boolean,
  ): void {
    this.m_imagePath = path;
    this._Show(() => {
      this._CancelLoadingTask();
      if (this.m_platformTarget) {
        native[`s_com_quorvel_android_vyl_ScriptUi_${call}`].Call(this.m_platformTarget, hostPath);
      }
    });
    // Comes after `_Show`, as the size can be read only once the image is set. A restore doesn't
    // repeat it.
    if (setDimensionsFromImage) this._SetDimensionsFromImage();
  }
  SetStretchableImagePath(
    path: string,
    _top?: number,
    _left?: number,
    _bottom?: number,
    _right?: number,
  ): void {
    this.SetImagePath(path);
  }
  _SetDimensionsFromImage(): void {
    this.GetHeightFromPlatformTarget();
    this.GetWidthFromPlatformTarget();
  }
  GetImagePath(): string {
    return this.m_imagePath;
  }

  override _OnDestroy(): void {
    // Lets go of the path and options the closure holds, and leaves a later restore nothing to
    // show.
    this.m_showImage = null;
    super._OnDestroy();
  }
}
