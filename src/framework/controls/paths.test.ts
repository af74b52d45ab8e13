/*
 * Gives one file view a path of each kind in turn and compares the path's type name and the load
 * call that the host records.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import * as ui from "../ui.ts";

const loads = ["View_SetAbsolutePath", "View_SetAssetPath", "View_SetResourcePath", "View_SetURL"];

test("each kind of path is loaded by the call of its kind, under the host's name for it", () => {
  ui.MobileVylUiResourcePath.SetResourcePathPrefix("images/");
  const view = new ui.MobileVylUiFileView();
  // Each case holds a path, its type name and the expected call without its last argument. In the
  // last case the slash between folders becomes two underscores, while the one before the file
  // name stays.
  const cases: Array<[ui.MobileVylUiPath, string, ...string[]]> = [
    [new ui.MobileVylUiPath("a"), ""],
    [new ui.MobileVylUiAbsolutePath("/a"), "absolute", "View_SetAbsolutePath", "/a"],
    [new ui.MobileVylUiAssetPath("a"), "relative", "View_SetAssetPath", "a"],
    [new ui.MobileVylUiPlatformAssetPath("a"), "relative", "View_SetAssetPath", "a"],
    [new ui.MobileVylUiResourcePath("a.png"), "resource", "View_SetResourcePath", "a.png"],
    [new ui.MobileVylUiURL("http://a"), "URL", "View_SetURL", "http://a"],
    [
      new ui.MobileVylUiPlatformResourcePath("a/b/c.png"),
      "resource",
      "View_SetResourcePath",
      "mobilevyl__a__b/c.png",
    ],
  ];
  for (const [path, typeName, ...call] of cases) {
    expect(path.m_pathTypeName).toBe(typeName);
    view.SetPath(path);
    // The plain path has no call listed, so it must load nothing.
    expect(host.take(...loads)).toEqual(call.length > 0 ? [[...call, "{}"]] : []);
  }
  // The prefix belongs to the class and would outlast this test.
  ui.MobileVylUiResourcePath.SetResourcePathPrefix();
  expect(ui.MobileVylUiResourcePath.GetResourcePathPrefix()).toBe("");
});
