/** Icons in all sizes and colours, photos in each way of scaling, and what stands in for an image that doesn't exist. */
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

/**
 * Fills a scrolling page with image views in groups, each on a new line: one icon in growing
 * sizes, several icons with and without a colour, one photo in three stretch modes, and a round
 * photo that is then loaded again through a cache. Two paths that lead nowhere come last. The
 * layout helper adds each view and gives it its size; path, colour and mode are set afterwards.
 */
const ink = 0x2a2f34ff;
const blue = 0x1497eaff;
/**
 * The last entry is white as a signed number: 0xffffffff | 0 is -1, while the others are unsigned.
 * The entries match the six sizes below by position.
 */
const colors = [ink, blue, 0xe5393aff, 0x2f9e5fff, 0xf18c00ff, 0xffffffff | 0];
const names = [
  "trash_light_24.png",
  "confirm_light_24.png",
  "locate.png",
  "documentvideo_128.png",
  "video.png",
];

export const images: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, newLine } = flowIn(page);

  for (const [i, size] of [16, 24, 32, 48, 64, 96].entries()) {
    const icon = add(new ui.MobileVylUiIconView(), size, size);
    icon.SetIconColor(colors[i]);
    // Position 5 is the 96 pixel icon, whose colour is white; without a dark background it
    // wouldn't show on the white page.
    if (i === 5) icon.SetBackgroundColor(ink);
    icon.SetPath(new ui.MobileVylUiResourcePath(names[0]));
  }
  newLine();
  for (const name of names) {
    for (const color of [0, blue]) {
      const icon = add(new ui.MobileVylUiIconView(), 48, 48);
      // Here the path is set before the colour, the other way round from the loop above.
      icon.SetPath(new ui.MobileVylUiResourcePath(name));
      icon.SetIconColor(color);
    }
  }
  newLine();

  const photo = new ui.MobileVylUiAbsolutePath("/device/Pictures/tank.jpg");
  const { Fit, Fill, Stretch } = ui.enums.ImageStretchMode;
  for (const mode of [Fit, Fill, Stretch]) {
    for (const [width, height] of [
      [180, 90],
      [90, 130],
    ]) {
      const image = add(new ui.MobileVylUiImageView(), width, height);
      image.SetPlatformTargetId(`photo ${mode}`);
      image.SetBackgroundColor(225, 230, 236);
      image.SetImageStretchMode(mode);
      image.SetPath(photo);
    }
  }
  newLine();

  // Round, with its own size, and the same image once more out of a cache.
  ui.MobileVylUiFileView.CreateImageObjectCache("workbench", 4);
  const options = new ui.MobileVylUiImageLoadOptions(false, 96, 96);
  // The name has to be the one that the cache was created with.
  options.SetCacheSystemImageObject(true, "workbench", 0);
  const round = add(new ui.MobileVylUiImageView(), 96, 96);
  // Half of the 96 pixel side, which makes the square a circle.
  round.SetCornerRadius(48);
  round.SetImageStretchMode(Fill);
  // The second view is made only after the first has its image, with the same path and the same
  // options, so the cache has had its chance to be filled. The handler is set before `SetPath`, in
  // case success is reported at once.
  round.OnPathSetSuccess = () => {
    const again = add(new ui.MobileVylUiImageView(), 96, 96);
    again.SetPlatformTargetId("cached");
    again.SetPath(new ui.MobileVylUiAbsolutePath("/device/Pictures/valve.jpg"), options);
  };
  round.SetPath(new ui.MobileVylUiAbsolutePath("/device/Pictures/valve.jpg"), options);

  const missing = add(new ui.MobileVylUiImageView(), 96, 96);
  missing.SetPlatformTargetId("missing");
  missing.SetPath(new ui.MobileVylUiAbsolutePath("/device/Pictures/nowhere.jpg"));
  const missingIcon = add(new ui.MobileVylUiIconView(), 48, 48);
  missingIcon.SetIconColor(blue);
  missingIcon.SetPath(new ui.MobileVylUiResourcePath("no_such_icon.png"));
};
