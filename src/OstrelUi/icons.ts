/** Packaged images as views. */
import { MobileVylUiIconView, MobileVylUiResourcePath } from "../framework/ui.ts";

/** An icon in one colour. A left-out size is the image's own. */
export function CreateResourceIconView(
  iconName: string | null | undefined,
  color?: number | null,
  width?: number | null,
  height?: number | null,
): MobileVylUiIconView {
  const icon = new MobileVylUiIconView();
  if (iconName) icon.SetPath(new MobileVylUiResourcePath(iconName));
  icon.SetIconColor(color);
  if (width != null) icon.SetWidth(width);
  if (height != null) icon.SetHeight(height);
  return icon;
}

/** The extensions that have a picture of their own. */
const extensionsByPicture = {
  word: ["doc", "docx"],
  excel: ["xls", "xlsx"],
  powerpoint: ["ppt", "pptx"],
  pdf: ["pdf"],
  image: ["jpg", "png", "gif", "jp2", "tga", "tif", "bmp"],
  amim: ["amim"],
  package: ["pmim"],
  vornix: ["vornix", "ivyldb"],
  keldane: ["vyl"],
  mism: ["mism"],
  video: ["wmv", "avi", "mp4", "mov"],
};
const pictures = new Map(
  Object.entries(extensionsByPicture).flatMap(([picture, extensions]) =>
    extensions.map((extension) => [extension, picture] as const),
  ),
);

/** The name of the image for documents of the file's kind. There are three sizes, and any other one gives the smallest. */
export function GetIconForFile(fileName: string, size?: number): string {
  const extension = /\.([^.]*)$/.exec(fileName)?.[1].toLowerCase() ?? "";
  const knownSize = size === 64 || size === 128 ? size : 32;
  return `document${pictures.get(extension) ?? "generic"}_${knownSize}.png`;
}
