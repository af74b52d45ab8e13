/**
 * The host's own buttons, with a text or an image, for older screens. They show the image of the state that they are in;
 * which one that is, the style sheet knows.
 */
import "./buttons.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { defaultImage, imageTitle } from "../../images/index.ts";
import { findPicture } from "../../images/load.ts";
import { TextView } from "../texts/TextView.ts";
import { NativeView } from "../views/NativeView.ts";
import { defineViewClass } from "../views/views.ts";

function asButton(view: NativeView): NativeView {
  view.element.className += " native-button";
  view.element.role = "button";
  view.element.tabIndex = 0;
  return view;
}

defineViewClass("PortableUiButtonView", () => asButton(new TextView()));
defineViewClass("PortableUiImageButtonView", () => asButton(new NativeView(undefined, true)));

const states = ["normal", "highlighted", "disabled", "selected"];

/** States without an image look as the normal one. */
const setStateImages =
  (part: "icon" | "back") =>
  (view: NativeView, ...names: Array<string | null>) => {
    for (const [i, state] of states.entries()) {
      const name = names[i];
      const image = name ? `url("${(findPicture(name) ?? defaultImage).url}")` : null;
      view.element.style.setProperty(`--${part}-${state}`, image);
    }
    if (names[0] && !view.element.textContent) view.element.ariaLabel = imageTitle(names[0]);
  };

const listenToGestures = (view: NativeView) => view.View_SetEnableGestures(true);

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  setImageViewStateListImageDrawable: setStateImages("icon"),
  setViewStateListBackgroundDrawable: setStateImages("back"),
  setViewOnClickListener: listenToGestures,
  setViewLongClickListener: listenToGestures,
});
