/** The native classes that show pictures, and the older calls that set or fetch one by a text. */
import "./pictures.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { defaultImage } from "../../images/index.ts";
import { findPicture } from "../../images/load.ts";
import { defineViewClass } from "../views/views.ts";
import { FileView } from "./FileView.ts";
import { IconView } from "./IconView.ts";
import { ImageView } from "./ImageView.ts";

defineViewClass("PortableUiFile", () => new FileView());
defineViewClass("PortableUiImageView", () => new ImageView());
defineViewClass("PortableUiIconView", () => new IconView());

/** An empty text stands for no image. */
function setImage(view: ImageView, path: string): void {
  view.setImageBitmap(path ? (findPicture(path) ?? defaultImage) : null);
}

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  getDrawableResourceBitmap: findPicture,
  getDrawableResourceBitmapAbsolute: findPicture,
  setImageViewImage: setImage,
  setImageViewImageAbsolute: setImage,
});
