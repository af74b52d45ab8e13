/*
 * Presses one button twice in a row at the same place and checks that `isHasty` holds back one
 * press, so that the gallery is asked for a photo once.
 */
import { expect, test } from "vitest";
import "../../../test/support/kitHost.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { isHasty } from "../../framework/views/hastyPresses.ts";
import { mediaSources, requestMedium } from "./requestMedium.ts";

test("a double press asks for one photo", () => {
  const button = new MobileVylUiView();
  const place = { x: 10, y: 10, left: 0, top: 0 };
  let asked = 0;
  for (const press of [1, 2]) {
    if (isHasty(button, press, place)) continue;
    requestMedium(mediaSources.gallery, () => {});
    asked += 1;
  }
  expect(asked).toBe(1);
});
