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

const examples: NativeView[] = [];

/**
 * For what all screens are made of. The browser forgets what it has learned of a class once the last view has gone, and would learn it
 * anew with the next screen: one that nobody sees stays.
 */
export function definePlainClass(name: string, create: () => NativeView): void {
  defineViewClass(name, create);
  examples.push(create());
}

definePlainClass("PortableUiView", () => new NativeView());
definePlainClass("PortableUiViewGroup", () => new NativeView());
definePlainClass("PortableUiScrollView", () => new ScrollView("y"));
definePlainClass("PortableUiHorizontalScrollView", () => new ScrollView("x"));

defineHostClass(`${prefix}PortableUiViewProxy`, {
  setTmpValues: giveNextId,
  createPortableUiViewProxy: () => new ViewProxy(),
  getViewAtPoint: (x: number, y: number) => viewAt(x, y)?.id ?? -1,
});

defineHostClass(`${prefix}PortableUiViewContextProxy`, { setTmpValues: giveNextId });
defineHostClass(`${prefix}PortableUiFragment`, { createPortableUiViewContext: () => new ViewContext() });
