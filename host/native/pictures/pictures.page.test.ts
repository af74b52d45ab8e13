/*
 * Gives image views paths, web addresses and kept pictures, and compares what they report with
 * what their element shows. `create` makes a view for each test with a `heard` list, in which a
 * success is noted by the picture's width and a failure by its number. An answer mostly comes
 * after the call that began the load, so the tests look both before and after the app settles.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { defaultImage, findImage, type HostImage } from "../../images/index.ts";
import { findPicture, storePicture } from "../../images/load.ts";
import { nothing } from "./ImageView.ts";

const app = await startApp();
const { ui } = app;
const photo = "/device/Pictures/tank.jpg";

/** An image view on the page that writes down what it is told. */
function create() {
  const view = new ui.MobileVylUiImageView();
  app.root.AddView(view);
  view.SetPlatformTargetId("image");
  view.SetDimensions(80, 40);
  const heard: unknown[] = [];
  view.OnPathSetSuccess = ({ width }) => heard.push(width);
  view.OnPathSetFailure = ({ id }) => heard.push(`failed ${id}`);
  const shown = () => (app.view("image") as HTMLImageElement).getAttribute("src");
  return { view, heard, shown };
}

test("each load is answered after the call, and only the newest", async () => {
  const { view, heard, shown } = create();
  const load = async (...paths: string[]) => {
    for (const path of paths) view.SetPath(new ui.MobileVylUiAbsolutePath(path));
    expect(heard).toEqual([]);
    await app.settle();
    // Empties the list as well, so that the next call can expect silence until the app settles.
    return heard.splice(0);
  };
  // Both paths are set in one go: the second load overtakes the first, whose failure is never
  // told. Just the photo's width, 640, arrives.
  expect(await load("/device/none.jpg", photo)).toEqual([640]);
  expect(shown()).toBe(findPicture(photo)?.url);
  expect(await load("/device/none.jpg")).toEqual(["failed 2"]);
  expect(shown()).toBe(defaultImage.url);
  // A relative path is refused as the wrong kind, 1, while a file that isn't there gives 2.
  expect(await load("tank.jpg")).toEqual(["failed 1"]);

  view.SetPath(new ui.MobileVylUiAbsolutePath(photo));
  view._ReleaseResources();
  await app.settle();
  expect([heard, shown()]).toEqual([[], nothing]);

  view.SetPath(new ui.MobileVylUiURL("file:///etc/hosts"));
  await app.settle();
  expect(heard).toEqual(["failed 1"]);
});

test("while a picture comes from the web, none of something else shows", async () => {
  const { view, heard, shown } = create();
  view.SetPath(new ui.MobileVylUiAbsolutePath(photo));
  await app.settle();
  heard.length = 0;
  const address = new URL("/no-such-picture.png", location.href).href;
  view.SetPath(new ui.MobileVylUiURL(address));
  expect(shown()).toBe(nothing);
  await expect.poll(() => heard).toEqual(["failed 2"]);
  view.SetPath(new ui.MobileVylUiURL(address));
  expect(shown()).toBe(defaultImage.url);
  // A row shows another item's picture out of a cache, then this one's again.
  view._ConsumeCachedSystemImageObject(findPicture(photo) as unknown as HostHandle);
  expect(shown()).toBe(findPicture(photo)?.url);
  // Showing a kept picture made the view forget its address. The same one therefore counts as new,
  // and the other item's picture goes at once.
  view.SetPath(new ui.MobileVylUiURL(address));
  expect(shown()).toBe(nothing);
});

test("a cached picture is shown again until its file changes", async () => {
  ui.MobileVylUiFileView.CreateImageObjectCache("test");
  const options = new ui.MobileVylUiImageLoadOptions();
  options.SetCacheSystemImageObject(true, "test");
  const { view, heard, shown } = create();
  const path = new ui.MobileVylUiAbsolutePath("/device/changing.png");
  const [first, second] = ["trash", "locate"].map((name) => findImage(name) as HostImage);
  storePicture(path.GetPath(), { ...first, lastModified: 1 });
  view.SetPath(path, options);
  await app.settle();
  heard.length = 0;
  view.SetPath(path, options);
  // Nothing has settled since the call: a picture out of the cache is answered within it.
  expect([heard.splice(0), shown()]).toEqual([[first.width], first.url]);

  // The later time, 2 instead of 1, makes the cached picture outdated. The path is loaded anew,
  // and its answer comes after the call again.
  storePicture(path.GetPath(), { ...second, lastModified: 2 });
  view.SetPath(path, options);
  expect(heard).toEqual([]);
  await app.settle();
  expect([heard, shown()]).toEqual([[second.width], second.url]);
});

test("pictures are measured by their own size", async () => {
  const { view } = create();
  view.UnsetWidth();
  view.UnsetHeight();
  view.SetPath(new ui.MobileVylUiResourcePath("trash_light_24.png"));
  view.UseSystemViewDimensions();
  await app.settle();
  expect(app.frame("image")).toMatchObject({ width: 24, height: 24 });
});
