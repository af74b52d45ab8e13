/**
 * From the screen to the file in one step: a click with the Alt key on anything prints the classes that it is made of, from the
 * innermost outwards. A class has its file's name. The view itself stays in the console as `$view`.
 */
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import { appWindow } from "../native/device/appWindow.ts";
import type { ViewElement } from "../native/views/PlacedView.ts";
import { findView, ui } from "./ui.ts";

/** The innermost view there, also when it lets touches through. */
function viewAt({ clientX, clientY }: MouseEvent): MobileVylUiView | undefined {
  const { root } = appWindow;
  root.classList.add("asked");
  const elements: ViewElement[] = document.elementsFromPoint(clientX, clientY) as HTMLElement[];
  root.classList.remove("asked");
  const found = elements.find(({ nativeView }) => nativeView)?.nativeView;
  return found && findView(found.id);
}

/** A class without a name is made by a function: the one that it extends has one. */
function classOf(object: object): string {
  let { constructor } = object;
  while (!constructor.name) constructor = Object.getPrototypeOf(constructor);
  return constructor.name;
}

/** The view's classes up to the screen's root, and the page that the view belongs to. */
function describe(view: MobileVylUiView): string {
  const names: string[] = [];
  let page = view.m_viewGroup;
  for (let outer: MobileVylUiView | null = view; outer; outer = outer.GetParent()) {
    names.push(classOf(outer));
    page ??= outer.m_viewGroup;
  }
  // A page's views don't all know it.
  page ??= ui().MobileVylUiViewGroup.GetLoadedViewGroup();
  return names.join(" < ") + (page ? ` (page ${classOf(page)})` : "");
}

export function answerWhatIs(): void {
  const before = { capture: true };
  const onPress = (event: MouseEvent) => {
    if (!event.altKey) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (event.type !== "click") return;
    const view = viewAt(event);
    if (!view) return;
    Object.assign(globalThis, { $view: view });
    console.info(describe(view));
  };
  for (const type of ["pointerdown", "pointerup", "mousedown", "click"] as const) {
    addEventListener(type, onPress, before);
  }
}
