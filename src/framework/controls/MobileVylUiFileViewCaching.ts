/** The image caches by their names. Views that name one in their load options share it. */
import { LOGE } from "../bridge/log.ts";
import { _ImageObjectCache, type CachedImage, type ImageDescriptor } from "./ImageObjectCache.ts";
import type { ImageLoadOptions } from "./MobileVylUiImageLoadOptions.ts";
import type { MobileVylUiPath } from "./MobileVylUiPath.ts";

const caches = new Map<string, _ImageObjectCache>();

export class MobileVylUiFileViewCaching {
  static readonly SystemImageCachesPool = caches;

  /** A cache that exists keeps its size and its images. */
  static CreateImageObjectCache(cacheId?: string, cacheSize?: unknown): void {
    if (!cacheId) LOGE("cacheId not specified");
    else if (!caches.has(cacheId)) caches.set(cacheId, new _ImageObjectCache(cacheSize));
  }
  static DeleteImageObjectCache(cacheId: string): void {
    // Clears while the map still leads to the cache. An unknown name passes through both lines
    // without effect.
    caches.get(cacheId)?.Clear();
    caches.delete(cacheId);
  }
  static CreateDescriptor(
    path: MobileVylUiPath,
    options: ImageLoadOptions,
    viewWidth: number,
    viewHeight: number,
  ): ImageDescriptor | undefined {
    // Without a name or an existing cache the reason is logged and undefined goes back.
    // `GetObject` and `StoreObject` accept that, the one as a miss, the other as nothing to do, so
    // callers need no check of their own.
    if (!options.cacheId) {
      LOGE("cacheId not specified in image loading options");
      return undefined;
    }
    const cache = caches.get(options.cacheId);
    if (!cache) LOGE(`Cache with id '${options.cacheId}' does not exist`);
    return cache?.CreateDescriptor(path, options, viewWidth, viewHeight);
  }
  static GetObject(descriptor?: ImageDescriptor): CachedImage | undefined {
    // The cache is looked up by name each time, so a descriptor may outlive its cache: reading
    // then finds nothing and storing drops the image.
    return descriptor && caches.get(descriptor.cacheId)?.GetObject(descriptor);
  }
  static StoreObject(descriptor: ImageDescriptor | undefined, image: CachedImage): void {
    if (descriptor) caches.get(descriptor.cacheId)?.StoreObject(descriptor, image);
  }
}
