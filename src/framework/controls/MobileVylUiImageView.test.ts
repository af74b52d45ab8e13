/*
 * Checks how image and icon views load, cache, fail, release and restore against a host that
 * records its calls. `host.answers` holds what the host returns, and `host.take` and
 * `host.takeLog` hand over what was recorded and forget it, so a bare call of them just clears the
 * record. No load finishes by itself: a test plays the host's answer by calling
 * `_OnPathSetSuccess` or `_OnPathSetFailure`. The cache "c", the `modified` flag and the path
 * prefixes outlive a test and have to be put back.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiFileView,
  MobileVylUiIconView,
  MobileVylUiImageLoadOptions,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiURL,
} from "../ui.ts";

const path = new MobileVylUiAbsolutePath("/a.png");
const bitmap = { madeBy: "GetBitmap" };
let modified = false;

beforeEach(() => {
  modified = false;
  host.answers = {
    getWidthNoLayout: () => 80,
    getHeightNoLayout: () => 60,
    // A new object each time with equal content, so the expectations compare by content and not by
    // identity.
    View_GetBitmap: () => ({ ...bitmap }),
    // Reads the variable when asked, so a test can change the answer halfway.
    View_IsModifiedAbsolutePath: () => modified,
  };
  // Creating alone would leave an existing cache with the images of the test before.
  MobileVylUiFileView.DeleteImageObjectCache("c");
  MobileVylUiFileView.CreateImageObjectCache("c", 3);
  host.take();
  host.takeLog();
});

function cached(index = 0) {
  const options = new MobileVylUiImageLoadOptions();
  options.SetCacheSystemImageObject(true, "c", index);
  return options;
}

/** What the view tells of a load. */
function heard(view: MobileVylUiFileView) {
  // To be called before the load that is to be heard. The array returned is live and grows with
  // each call of the hook.
  view.OnPathSetSuccess = vi.fn();
  return (view.OnPathSetSuccess as ReturnType<typeof vi.fn>).mock.calls;
}

test("an image comes out of the cache at once, unless its file has changed", () => {
  const first = new MobileVylUiImageView();
  const firstHeard = heard(first);
  // The cache is still empty, so the host is asked and the view hears nothing until the answer is
  // played.
  first.SetPath(path, cached());
  expect(firstHeard).toEqual([]);
  first._OnPathSetSuccess('{"lastModified":5,"width":8}');
  // This view hears false although the record it stored says true, which the second view gets to
  // see below.
  expect(firstHeard).toEqual([[{ lastModified: 5, width: 8, isLoadedFromCache: false }]]);

  host.take();
  const second = new MobileVylUiImageView();
  const secondHeard = heard(second);
  const calls = () =>
    host.take("View_SetBitmap", "View_SetAbsolutePath", "View_SetURL", "View_IsModifiedAbsolutePath");
  // The file counts as unchanged, so the image is set and the hook called within `SetPath`, with
  // no load.
  second.SetPath(path, cached());
  expect(secondHeard).toEqual([[{ lastModified: 5, width: 8, isLoadedFromCache: true }]]);
  expect(calls()).toEqual([
    ["View_IsModifiedAbsolutePath", "/a.png", 5],
    ["View_SetBitmap", bitmap],
  ]);

  // Now the cached image is out of date: the same call ends in a load, and the hook stays at one
  // call.
  modified = true;
  second.SetPath(path, cached());
  expect(secondHeard).toHaveLength(1);
  expect(calls().at(-1)?.[0]).toBe("View_SetAbsolutePath");

  // A web address is asked about never.
  const address = new MobileVylUiURL("https://a");
  second.SetPath(address, cached());
  // An answer without `lastModified` leaves nothing to compare, so the cached image is used
  // without a question.
  second._OnPathSetSuccess("{}");
  calls();
  second.SetPath(address, cached());
  expect(calls()).toEqual([["View_SetBitmap", bitmap]]);
});

test("without a usable cache the host loads", () => {
  const view = new MobileVylUiImageView();
  // Options that don't ask for caching are silent, even with a name. Those that ask but can't have
  // it log why. In each case the host gets the load and the options unchanged.
  const cases: Array<[object, string[]]> = [
    [{ cacheId: "c", cacheIndex: "x" }, []],
    [{ cacheSystemImageObject: true }, ["cacheId not specified in image loading options"]],
    [{ cacheSystemImageObject: true, cacheId: "no" }, ["Cache with id 'no' does not exist"]],
  ];
  for (const [options, log] of cases) {
    view.SetPath(path, options);
    expect(host.take("View_SetAbsolutePath")).toEqual([
      ["View_SetAbsolutePath", "/a.png", JSON.stringify(options)],
    ]);
    expect(host.takeLog()).toEqual(log);
  }
  MobileVylUiFileView.CreateImageObjectCache();
  expect(host.takeLog()).toEqual(["cacheId not specified"]);
});

test("a failure is logged unless the hook has dealt with it", () => {
  const image = new MobileVylUiImageView();
  const icon = new MobileVylUiIconView();
  const fail = (view: MobileVylUiFileView, id: number) => {
    view._OnPathSetFailure(JSON.stringify({ id }));
    return host.takeLog();
  };
  // Loaded by a text only.
  icon.SetIcon("star.png");
  expect(fail(icon, 2)).toEqual([
    'Icon: "star.png" - not found!',
    "To specify path use derivements of MobileVylUiPath, like MobileVylUiResourcePath.",
  ]);
  // Without a path object there is no type to name, and the message ends in "not valid."
  expect(fail(icon, 1)).toHaveLength(1);

  const resource = new MobileVylUiResourcePath("a.png");
  image.SetPath(resource);
  icon.SetPath(resource);
  // Four ids give three lines, since the view has no message for 4.
  expect([1, 2, 3, 4].flatMap((id) => fail(image, id))).toEqual([
    'Specified path "a.png" is not resource.',
    'Image: "a.png" - not found!',
    'Image: "a.png" - not set!',
  ]);
  // Unlike an image, an icon logs nothing for id 3.
  expect([1, 2, 3].flatMap((id) => fail(icon, id))).toEqual([
    'Specified path "a.png" is not resource.',
    'Icon: "a.png" - not found!',
  ]);
  image.OnPathSetFailure = () => true;
  expect(fail(image, 2)).toEqual([]);

  // The host's answer comes too late.
  image._OnDestroy();
  const late = heard(image);
  image._OnPathSetSuccess("{}");
  expect(late).toEqual([]);
});

test("older screens name images by plain texts", () => {
  const view = new MobileVylUiImageView();
  const calls = () => host.take("setImageViewImage", "setImageViewImageAbsolute", "setImageBitmap");
  MobileVylUiImageView.SetImagePathPrefix("images/");
  // The slash of the prefix and the backslash both turn into underscores, as a resource name has
  // no directories.
  view.SetImagePath("icons\\a.png");
  view.SetImagePath("");
  view.SetImagePathAbsolute("file:///sdcard/a.png");
  // The platform target comes between the name and the text and is left out.
  expect(calls().map(([name, , text]) => [name, text])).toEqual([
    ["setImageViewImage", "images_icons_a.png"],
    ["setImageViewImage", ""],
    ["setImageViewImageAbsolute", "/sdcard/a.png"],
  ]);
  expect(view.GetImagePath()).toBe("/sdcard/a.png");

  // Returns a new object per call, so `toBe` proves that the second one came from the cache. After
  // the deletion the bitmap is made again, hence two calls in all.
  const make = vi.fn(() => ({}));
  host.answers.getDrawableResourceBitmap = make;
  const bitmap = MobileVylUiImageView.CreateBitmapCached("b.png");
  expect(MobileVylUiImageView.CreateBitmapCached("b.png")).toBe(bitmap);
  MobileVylUiImageView.DeleteCachedBitmapObject("b.png");
  MobileVylUiImageView.CreateBitmapCached("b.png");
  expect(make.mock.calls).toEqual([["images_b.png"], ["images_b.png"]]);
  MobileVylUiImageView.SetImagePathPrefix("");

  // The setters still run on a destroyed view, but without a platform target no call goes out.
  view._OnDestroy();
  calls();
  view.SetImagePath("a.png");
  view.SetBitmap("a.png");
  expect(calls()).toEqual([]);
});

test("a released image comes back, unless another was set meanwhile, or none", () => {
  // The first text among the arguments is the path in both calls, though one of them has the
  // platform target in front of it.
  const calls = () =>
    host.take("View_SetAbsolutePath", "setImageViewImage").map(([, ...given]) => given.find(isText));
  const isText = (value: unknown) => typeof value === "string";
  // What happens between release and restore, and the one call expected over both steps: the old
  // image returns only if nothing else was set.
  const meanwhile: Array<[(view: MobileVylUiImageView) => void, unknown[]]> = [
    [() => {}, ["/a.png"]],
    [(view) => view.SetPath(new MobileVylUiAbsolutePath("/b.png")), ["/b.png"]],
    [(view) => view.SetImagePath(""), [""]],
  ];
  for (const [change, expected] of meanwhile) {
    const view = new MobileVylUiImageView();
    view.SetPath(path);
    view._ReleaseResources();
    calls();
    change(view);
    view._RestoreResources();
    // The first restore clears the released state, so the second must add nothing.
    view._RestoreResources();
    expect(calls()).toEqual(expected);
  }
});

test("an icon keeps its colour and size when only its text changes", () => {
  MobileVylUiIconView.SetIconPathPrefix("images/");
  // `| 0` makes the colour a signed 32-bit number. Only the width is given, and the height follows
  // it.
  const icon = new MobileVylUiIconView("star.png", 0xcc0000ff | 0, 24);
  const calls = () =>
    host.take(
      "View_SetIconCompat",
      "View_SetIconColor",
      "View_LayoutSetFixedWidth",
      "View_LayoutSetFixedHeight",
      "View_SetDisableTouches",
    );
  const [path, color] = [
    ["View_SetIconCompat", "images/star.png"],
    ["View_SetIconColor", 0xffcc0000 | 0],
  ];
  expect(calls()).toEqual([
    path,
    color,
    ["View_LayoutSetFixedWidth", 24],
    ["View_LayoutSetFixedHeight", 24],
    ["View_SetDisableTouches", true],
  ]);
  icon.SetIcon("file:///sdcard/star.png");
  // Both sides are 24 already, so no size is sent; the colour goes out again from the field.
  expect(calls()).toEqual([["View_SetIconCompat", "/sdcard/star.png"], color]);
  icon.SetIcon("icons/star.png", null, 32);
  // The first two calls are the path and the colour.
  expect(calls().slice(2)).toEqual([
    ["View_LayoutSetFixedWidth", 32],
    ["View_LayoutSetFixedHeight", 32],
  ]);
  icon.SetIconColor();
  expect(calls()).toEqual([["View_SetIconColor", 0]]);
  MobileVylUiIconView.SetIconPathPrefix("");
});
