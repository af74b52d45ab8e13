/*
 * Runs image lookup on the images that the app really has. A path in any of its forms has to lead
 * to the same drawing as the listed name, and the result has to carry the right size and tint
 * flag. Names that lead nowhere give null, for which the default image stands in.
 */
import { expect, test } from "vitest";
import { defaultImage, findImage, imageNames } from "./index.ts";

test("an image is found under every kind of path", () => {
  const forms = {
    trash_32: [
      "trash_32.png",
      "images/trash_32.png",
      "images_trash_32.png",
      "file:///app/images/trash_32.png",
    ],
    document_light_64: ["icons/document_light_64.png", "images\\icons\\document_light_64.png"],
    mobilevyl__virtualmouse__move_light_48: ["virtualmouse/move_light_48.png"],
    mobilevyl__dropdownarrow_light: ["mobilevyl__dropdownarrow_light.png", "dropdownarrow_light.png"],
    mobilevyl__SpinnerStrip_Light_96: ["mobilevyl__SpinnerStrip_Light_96.png"],
    redline: ["redline.jpg"],
  };
  for (const [name, paths] of Object.entries(forms)) {
    // Comes first because two missing images would both give undefined below and pass as equal.
    expect(imageNames).toContain(name);
    for (const path of paths) expect(findImage(path)?.svg, path).toBe(findImage(name)?.svg);
  }
});

test("an image has its own size, whether listed or not", () => {
  const sizes = { settings: 24, search_16: 16, documentpdf_128: 128, trash_light_48: 48 };
  for (const [name, size] of Object.entries(sizes))
    expect(findImage(name), name).toMatchObject({ width: size, height: size });
  // A size such as "12x48" isn't read from the name: the drawing's own measures count.
  expect(findImage("taskmanager/menuhalf_light_12x48.png")).toMatchObject({ width: 12, height: 48 });
  expect(findImage("mobilevyl__SpinnerStrip_Light_96.png")).toMatchObject({ width: 1152, height: 96 });
  // The 64 at the end scales nothing here, as only drawings on the square grid are scaled.
  expect(findImage("linestyle_3_64.png")).toMatchObject({ width: 64, height: 24 });
});

test("only what is drawn in one colour can be tinted without loss", () => {
  expect(["trash", "hide", "checkbox_on_32", "work_blue_16"].every((name) => findImage(name)?.tintable)).toBe(
    true,
  );
  expect(["useravatar_dark_48", "checkboxblue_dark_24"].some((name) => findImage(name)?.tintable)).toBe(
    false,
  );
});

test("a name without an image gives none, and there is a default to show", () => {
  // "images/" is left with an empty name once its folder is cut off.
  for (const name of ["", "images/", "no_such_image_24.png"]) expect(findImage(name), name).toBeNull();
  expect(defaultImage.svg).toContain("<path");
});
