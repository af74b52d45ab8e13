/*
 * Lays out the editable element pane in a running app set up as a phone, and measures the result.
 * Every test builds its pane through `open`, which first empties the root that all of them share,
 * so the tests depend on running one after another. They cover overlapping controls, the height
 * after a change of fill, and the height of the media section after a change of width.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../../test/support/app.ts";
import { RedlineElementPropertiesContainer } from "./RedlineElementPropertiesContainer.ts";

const app = await startApp({ device: "phone" });

/** As wide as a drawer on a phone of 360. */
const drawerWidth = 312;
/**
 * Chosen so that each way of building the settings occurs: rectangle stands for the shapes, cloud
 * for the lines, and text and callout for the two forms of their common one.
 */
const types = ["freeformdrawing", "rectangle", "cloud", "duct", "dimension", "symbol", "text", "callout"];

async function open(type: string, more: object = {}) {
  app.root.RemoveAllViews();
  // `more` comes last, so a test can override any of these values.
  const info = { elId: "e1", type, weight: 10, filled: 0, symbolName: "oxa_valve", ductWidth: 0.3, ...more };
  const pane = new RedlineElementPropertiesContainer(info);
  pane.SetWidth(drawerWidth);
  app.root.AddView(pane);
  await app.settle();
  await app.settle();
  return pane;
}

test("on a phone every control of each element can be seen whole, and none lies on another", async () => {
  const faults: string[] = [];
  for (const type of types) {
    const pane = await open(type);
    const settings = pane.m_settingsContainer;
    // Hidden controls may share a place with visible ones, as slider and line controls do.
    const shown = settings.GetViews().filter((view) => view.m_visible);
    const boxes = shown.map((view) => ({
      left: view.GetLeftPosition(),
      right: view.GetLeftPosition() + view.GetWidth(),
      top: view.GetTopPosition(),
      bottom: view.GetBottomPosition(),
    }));
    boxes.forEach((box, index) => {
      const isOutside =
        box.right > settings.GetLeftPosition() + settings.GetWidth() ||
        box.bottom > settings.GetBottomPosition();
      // Looks just at earlier boxes, so each pair is compared once. Edges that touch are fine: 0
      // to 50 and 50 to 90 don't overlap, as 50 < 50 is false.
      const isCovered = boxes
        .slice(0, index)
        .some(
          (other) =>
            box.left < other.right &&
            other.left < box.right &&
            box.top < other.bottom &&
            other.top < box.bottom,
        );
      if (isOutside || isCovered) faults.push(`${type} ${index} ${JSON.stringify(box)}`);
    });
  }
  expect(faults).toEqual([]);
});

test("the settings are as high as a filled shape's slider needs, and higher again without it", async () => {
  const pane = await open("rectangle", { filled: 1, transparency: 0.5 });
  const { m_settingsContainer: settings, m_settingsSection: section } = pane;
  const heights = () => [settings.GetHeight(), section?.GetHeight()];
  const slider = settings.m_transparencySlider;
  // Without a slider this falls to 0 or below, and the next check fails.
  const needed = (slider?.GetBottomPosition() ?? 0) - settings.GetTopPosition();
  expect(needed).toBeGreaterThan(40);
  // The section is 48 higher than its content, hence also 112 and 160 below.
  expect(heights()).toEqual([needed, needed + 48]);
  await app.tap("Outlined");
  await app.settle();
  expect(heights()).toEqual([112, 160]);
});

test("photos stand in as many columns as there is room for, and the pane below follows", async () => {
  const imageFilePaths = [1, 2, 3].map((arrayIndex) => ({ fileName: "/x", mediaType: "film", arrayIndex }));
  const pane = await open("line", { imageFilePaths });
  const heights = [pane.m_mediaSection.GetHeight()];
  pane.SetWidth(500);
  for (let turn = 0; turn < 4; turn++) await app.settle();
  heights.push(pane.m_mediaSection.GetHeight());
  expect(heights).toEqual([308, 178]);
});
