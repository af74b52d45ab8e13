/*
 * Checks which images the cache keeps, which it gives back to the host, and how it names them.
 * Small caches are filled in a chosen order, then the order of the registry and the host's list of
 * released objects are compared. The last test covers the load options, whose unset values must
 * not reach the host.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiImageLoadOptions, MobileVylUiPath } from "../ui.ts";
import { _ImageObjectCache } from "./ImageObjectCache.ts";

const path = new MobileVylUiPath("a");
const image = (name: string) => ({ imageObject: { name } as HostHandle, fileInfo: {} });
const indices = (cache: _ImageObjectCache) => cache.CacheRegistry.map(({ index }) => index);

/**
 * Ids start with the registry's length before storing, so they tell apart images of the same index
 * as long as the cache has been overfilled no more than once.
 */
function fill(size: number, ...stored: number[]) {
  const cache = new _ImageObjectCache(size);
  for (const index of stored) {
    cache.StoreObject({ id: `${cache.CacheRegistry.length}@${index}`, cacheId: "c", index }, image("i"));
  }
  return cache;
}

beforeEach(() => {
  host.takeLog();
  host.takeReleased();
});

test("a size that is none becomes 50", () => {
  const sizes = [0, -5, "many", undefined, "10", 3].map((size) => new _ImageObjectCache(size).Size);
  expect(sizes).toEqual([50, 50, 50, 50, 10, 3]);
});

test("a full cache drops the image farthest from the latest", () => {
  // In the first case 6 joins 2, 5 and 9: 2 is 4 away and 9 is 3 away, so 2 goes. In the third, 5
  // is 3 away from both ends, and a tie drops the lower one.
  const cases: Array<[size: number, stored: number[], left: number[]]> = [
    [3, [9, 2, 5, 6], [5, 6, 9]],
    [3, [5, 6, 9, 0], [0, 5, 6]],
    [2, [2, 8, 5], [5, 8]],
    [1, [4, 7], [7]],
    [1, [4, 1], [1]],
  ];
  for (const [size, stored, left] of cases) expect(indices(fill(size, ...stored))).toEqual(left);

  const sameIndex = fill(2, 3, 3, 3);
  // All distances are 0 here. The newest stands first and is spared, so the oldest goes from the
  // end.
  expect(sameIndex.CacheRegistry.map(({ id }) => id)).toEqual(["2@3", "1@3"]);
  expect([...sameIndex.CachedObjects.keys()].sort()).toEqual(["1@3", "2@3"]);
});

test("each image that leaves the cache is released once", () => {
  const cache = new _ImageObjectCache(2);
  const store = (id: string, index: number, name: string) =>
    cache.StoreObject({ id, cacheId: "c", index }, image(name));
  store("a", 1, "first a");
  // The same id replaces the image but keeps its old place, index 1 and not 7.
  store("a", 7, "second a");
  expect(host.takeReleased()).toEqual([{ name: "first a" }]);
  expect(indices(cache)).toEqual([1]);
  store("b", 2, "b");
  // Index 1 is the farthest from 3, so a's second image goes.
  store("c", 3, "c");
  expect(host.takeReleased()).toEqual([{ name: "second a" }]);
  cache.Clear();
  expect(host.takeReleased()).toHaveLength(2);
  expect(cache.CachedObjects.size).toBe(0);
});

test("an image is known by its path and the size that it is decoded at", () => {
  const cache = new _ImageObjectCache();
  const idOf = (options: object, width = 120, height = 7.5) =>
    cache.CreateDescriptor(path, { cacheIndex: 0, ...options }, width, height)?.id;
  expect(idOf({})).toBe("T=_P=a_W=120_H=7.5");
  expect(idOf({ width: 64, height: 64 })).toBe("T=_P=a_W=64_H=64");
  // The options' size counts only when both sides are above zero; otherwise the view's is used.
  expect(idOf({ width: 64, height: 0 })).toBe("T=_P=a_W=120_H=7.5");
  expect(idOf({ ignoreViewDimensions: true })).toBe("T=_P=a_W=ORIGINAL_H=ORIGINAL");
  expect(idOf({}, 0)).toBe("T=_P=a_W=ORIGINAL_H=ORIGINAL");
  // Not a number as a whole, so there is no descriptor, only the logged error.
  expect(idOf({ cacheIndex: "3b" })).toBeUndefined();
  expect(host.takeLog()).toEqual([
    "cacheIndex value must be a valid integer in image loading options object",
  ]);
});

test("load options hold only what was set", () => {
  const sent = (...values: ConstructorParameters<typeof MobileVylUiImageLoadOptions>) =>
    JSON.parse(JSON.stringify(new MobileVylUiImageLoadOptions(...values)));
  expect(sent()).toEqual({ simpleLoad: false });
  expect(sent(false, 64, 64)).toEqual({ width: 64, height: 64, simpleLoad: false });
  // With a height of 0 the width is left out too.
  expect(sent(true, 64, 0)).toEqual({ ignoreViewDimensions: true, simpleLoad: false });
});
