/**
 * The base of views whose content the host loads. The answer comes through `OnPathSetSuccess` or `OnPathSetFailure`, at
 * once when a named cache still holds the image.
 */
import { LOGE } from "../bridge/log.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { MobileVylUiFileViewCaching } from "./MobileVylUiFileViewCaching.ts";
import type { ImageLoadOptions } from "./MobileVylUiImageLoadOptions.ts";
import type { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** What the host tells of a loaded file. */
export interface FileInfo {
  lastModified?: number;
  width?: number;
  height?: number;
  isLoadedFromCache?: boolean;
}

/** Why a load failed: 1 the path is not of its kind, 2 not found, 3 not set. */
export interface LoadError {
  id: number;
}

const wrongKind = 1;

const load = "java.lang.String, java.lang.String";
const query = ["java.lang.String, long", "boolean"] as const;
const calls = {
  SetAbsolutePath: load,
  SetAssetPath: load,
  SetResourcePath: load,
  SetURL: load,
  IsModifiedAbsolutePath: query,
  IsModifiedAssetPath: query,
  IsModifiedResourcePath: query,
} as const;
const host = hostCalls(calls);

export class MobileVylUiFileView extends MobileVylUiView {
  static override readonly ViewType: number = 27;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiFile";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiFile$PortableUiFileProxy";
  static readonly Caching = MobileVylUiFileViewCaching;

  /** Those of the last `SetPath`. */
  declare m_pathObj: MobileVylUiPath | null;
  declare m_options: ImageLoadOptions | null;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiFileView, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_pathObj = null;
    this.m_options = null;
  }

  static CreateImageObjectCache(cacheId?: string, cacheSize?: unknown): void {
    MobileVylUiFileViewCaching.CreateImageObjectCache(cacheId, cacheSize);
  }
  static DeleteImageObjectCache(cacheId: string): void {
    MobileVylUiFileViewCaching.DeleteImageObjectCache(cacheId);
  }

  SetPath(path: MobileVylUiPath, options?: ImageLoadOptions | null): void {
    this.m_pathObj = path;
    this.m_options = options ?? {};
    const cached = this.m_options.cacheSystemImageObject === true && this._FindCachedImage();
    this._CancelLoadingTask();
    if (!cached) {
      path._SetPath(this);
      return;
    }
    this._ConsumeCachedSystemImageObject(cached.imageObject);
    this.OnPathSetSuccess(cached.fileInfo);
  }
  GetPathObject(): MobileVylUiPath | null {
    return this.m_pathObj;
  }

  private _CreateDescriptor() {
    const { m_pathObj: path, m_options: options } = this;
    if (!path || !options) return undefined;
    return MobileVylUiFileViewCaching.CreateDescriptor(path, options, this.GetWidth(), this.GetHeight());
  }
  /** The image in the cache, if its file hasn't changed since. */
  private _FindCachedImage(descriptor = this._CreateDescriptor()) {
    const cached = MobileVylUiFileViewCaching.GetObject(descriptor);
    const lastModified = cached?.fileInfo.lastModified;
    return lastModified != null && this.m_pathObj?._IsModified(this, lastModified) ? undefined : cached;
  }

  // What the kinds of paths call.
  _SetAbsolutePath(path: string): void {
    host.SetAbsolutePath(this, path, JSON.stringify(this.m_options));
  }
  _SetAssetPath(path: string): void {
    host.SetAssetPath(this, path, JSON.stringify(this.m_options));
  }
  _SetResourcePath(path: string): void {
    host.SetResourcePath(this, path, JSON.stringify(this.m_options));
  }
  _SetURL(url: string): void {
    host.SetURL(this, url, JSON.stringify(this.m_options));
  }
  _IsModifiedAbsolutePath(path: string, lastModified: number): boolean {
    return host.IsModifiedAbsolutePath(this, path, lastModified) ?? false;
  }
  _IsModifiedAssetPath(path: string, lastModified: number): boolean {
    return host.IsModifiedAssetPath(this, path, lastModified) ?? false;
  }
  _IsModifiedResourcePath(path: string, lastModified: number): boolean {
    return host.IsModifiedResourcePath(this, path, lastModified) ?? false;
  }

  // What the host answers, as JSON.
  _OnPathSetSuccess(fileInfo: string): void {
    if (!this.__destroyed) this.OnPathSetSuccess(JSON.parse(fileInfo));
  }
  _OnPathSetFailure(errorMessage: string): void {
    if (!this.__destroyed) this.OnPathSetFailure(JSON.parse(errorMessage));
  }
  OnPathSetSuccess(_fileInfo: FileInfo): void {}
  /** Returning true keeps the view from logging the failure. */
  OnPathSetFailure(_error: LoadError): unknown {
    return false;
  }
  protected _LogWrongKind(error: LoadError, path: string): void {
    if (error.id === wrongKind) {
      LOGE(`Specified path "${path}" is not ${this.m_pathObj?.m_pathTypeName || "valid"}.`);
    }
  }

  // For views that can show a cached image.
  _CancelLoadingTask(): void {}
  _ObtainSystemImageObject(): HostHandle | null | undefined {
    return undefined;
  }
  _ConsumeCachedSystemImageObject(_image: HostHandle): void {}
  /** Keeps the image that was loaded, if the options asked for it and no view has stored it meanwhile. */
  _CacheSystemImageObject(fileInfo: FileInfo): void {
    if (this.m_options?.cacheSystemImageObject !== true) return;
    const descriptor = this._CreateDescriptor();
    if (!descriptor || this._FindCachedImage(descriptor)) return;
    const imageObject = this._ObtainSystemImageObject();
    if (!imageObject) return;
    fileInfo.isLoadedFromCache = true;
    MobileVylUiFileViewCaching.StoreObject(descriptor, { imageObject, fileInfo });
  }

  override _OnDestroy(): void {
    this.m_pathObj = null;
    this.m_options = null;
    super._OnDestroy();
  }
}
