/**
 * Decoded images of the host's, kept to be shown again at once. Each has the place of its item in a list: when the cache is
 * full, the one farthest from the latest goes.
 */
import { LOGE } from "../bridge/log.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { release } from "../bridge/release.ts";
import type { FileInfo } from "./MobileVylUiFileView.ts";
import type { ImageLoadOptions } from "./MobileVylUiImageLoadOptions.ts";
import type { MobileVylUiPath } from "./MobileVylUiPath.ts";

export interface ImageDescriptor {
  /** Kind, path and size. */
  id: string;
  cacheId: string;
  index: number;
}

export interface CachedImage {
  imageObject: HostHandle;
  fileInfo: FileInfo;
}

const originalSize = "ORIGINAL";

export class _ImageObjectCache {
  /** By index, rising; among equal ones the newest first. */
  readonly CacheRegistry: ImageDescriptor[] = [];
  readonly CachedObjects = new Map<string, CachedImage>();
  readonly DefaultMaxSize = 50;
  readonly Size: number;

  constructor(size?: unknown) {
    this.Size = this._IsNumber(size) && Number(size) >= 1 ? Number(size) : this.DefaultMaxSize;
  }

  /** Nothing when the options don't say which place the image has. */
  CreateDescriptor(
    path: MobileVylUiPath,
    options: ImageLoadOptions,
    viewWidth: number,
    viewHeight: number,
  ): ImageDescriptor | undefined {
    if (!this._IsNumber(options.cacheIndex)) {
      LOGE("cacheIndex value must be a valid integer in image loading options object");
      return undefined;
    }
    const [width, height] = decodedSize(options, viewWidth, viewHeight);
    const id = `T=${path.m_pathTypeName}_P=${path.m_path}_W=${width}_H=${height}`;
    return { id, cacheId: options.cacheId ?? "", index: Number(options.cacheIndex) };
  }

  _IsNumber(value: unknown): boolean {
    if (typeof value === "string") return value.trim() !== "" && Number.isFinite(Number(value));
    return typeof value === "number" && Number.isFinite(value);
  }

  GetObject(descriptor?: ImageDescriptor): CachedImage | undefined {
    return descriptor && this.CachedObjects.get(descriptor.id);
  }

  /** The cache owns the image from now on. */
  StoreObject(descriptor: ImageDescriptor | undefined, image: CachedImage): void {
    if (!descriptor) return;
    const stored = this.CachedObjects.get(descriptor.id);
    if (stored) this._ReleaseNativeOjbect(stored);
    else this._InsertRegister(descriptor);
    this.CachedObjects.set(descriptor.id, image);
    this._ValidateCacheSize(descriptor);
  }

  _InsertRegister(descriptor: ImageDescriptor): void {
    let [left, right] = [0, this.CacheRegistry.length];
    while (left < right) {
      const middle = (left + right) >> 1;
      if (this.CacheRegistry[middle].index < descriptor.index) left = middle + 1;
      else right = middle;
    }
    this.CacheRegistry.splice(left, 0, descriptor);
  }

  /** The image just stored stays. Of those that share its place, the oldest goes. */
  _ValidateCacheSize(added: ImageDescriptor): void {
    const { CacheRegistry: registry } = this;
    while (registry.length > this.Size) {
      const toFirst = Math.abs(added.index - registry[0].index);
      const toLast = Math.abs(added.index - registry[registry.length - 1].index);
      if (toFirst >= toLast && registry[0] !== added) this._ShiftObject();
      else this._PopObject();
    }
  }

  _ReleaseNativeOjbect(image?: CachedImage): void {
    release(image?.imageObject);
  }
  _PopObject(): void {
    this.#Drop(this.CacheRegistry.pop());
  }
  _ShiftObject(): void {
    this.#Drop(this.CacheRegistry.shift());
  }
  #Drop(descriptor?: ImageDescriptor): void {
    if (!descriptor) return;
    this._ReleaseNativeOjbect(this.CachedObjects.get(descriptor.id));
    this.CachedObjects.delete(descriptor.id);
  }

  /** Releases everything: the cache isn't used any more. */
  Clear(): void {
    while (this.CacheRegistry.length > 0) this._PopObject();
  }
}

/** The size that the host decodes at, as far as it is known. */
function decodedSize(options: ImageLoadOptions, viewWidth: number, viewHeight: number) {
  const isOriginal = options.simpleLoad === true && mobilevyl.s_context?.IsIosPlatform();
  const { width = 0, height = 0 } = options;
  if (!isOriginal && width > 0 && height > 0) return [width, height];
  const usesView = options.ignoreViewDimensions !== true && viewWidth > 0 && viewHeight > 0;
  return !isOriginal && usesView ? [viewWidth, viewHeight] : [originalSize, originalSize];
}
