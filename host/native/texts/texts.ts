/** The native classes that show and take texts. */
import "./texts.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { definePlainClass } from "../views/views.ts";
import { EditTextView } from "./EditTextView.ts";
import type { CaseTransformation } from "./StyledTextView.ts";
import { TextView } from "./TextView.ts";

// The function makes a new view at every call, so no two labels share their text or their cut.
definePlainClass("PortableUiTextView", () => new TextView());
definePlainClass("PortableUiEditTextView", () => new EditTextView());

/** By the layer's number. */
const transformations: Record<number, CaseTransformation> = {
  1: { css: "uppercase", apply: (text) => text.toUpperCase() },
  2: { css: "lowercase", apply: (text) => text.toLowerCase() },
  3: { css: "capitalize", apply: (text) => text.replace(/(^|\s)\p{L}/gu, (start) => start.toUpperCase()) },
};

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  // Hands over the whole entry, the style's word together with the function that changes the text
  // itself. A number other than 1, 2 or 3 gives undefined.
  createTransformationMethod: (kind: number) => transformations[kind],
  getEditTextValue: (view: EditTextView) => view.text,
});
