/** The native classes of which the layer makes plain views, containers, scroll views and view contexts. */
import { defineHostClass, type Functions } from "../../bridge/classes.ts";
import { viewAt } from "../input/input.ts";
import { giveNextId } from "./ids.ts";
import { NativeView } from "./NativeView.ts";
import { ScrollView } from "./ScrollView.ts";
import { ViewContext } from "./ViewContext.ts";
import { ViewProxy } from "./ViewProxy.ts";

const prefix = "com.quorvel.android.vyl.";

/** Lets the layer make views of the class, named without its package. Further static functions may be given. */
export function defineViewClass(name: string, create: () => NativeView, statics?: Functions): void {
  defineHostClass(prefix + name, { createPortableUiView: create, ...statics });
}

defineViewClass("PortableUiView", () => new NativeView());
defineViewClass("PortableUiViewGroup", () => new NativeView());
defineViewClass("PortableUiScrollView", () => new ScrollView("y"));
defineViewClass("PortableUiHorizontalScrollView", () => new ScrollView("x"));

defineHostClass(`${prefix}PortableUiViewProxy`, {
  setTmpValues: giveNextId,
  createPortableUiViewProxy: () => new ViewProxy(),
  getViewAtPoint: (x: number, y: number) => viewAt(x, y)?.id ?? -1,
});

defineHostClass(`${prefix}PortableUiViewContextProxy`, { setTmpValues: giveNextId });
defineHostClass(`${prefix}PortableUiFragment`, { createPortableUiViewContext: () => new ViewContext() });
