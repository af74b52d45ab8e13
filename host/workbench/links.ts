/** What the address can open, as links: for whoever doesn't know the names. */
import "./workbench.css";
import type { MobileVylUiContainerView } from "../../src/framework/ui.ts";
import { appWindow } from "../native/device/appWindow.ts";
import type { NativeView } from "../native/views/NativeView.ts";
import { ui } from "./ui.ts";

const linkTo = (parameter: string, name: string): HTMLAnchorElement => {
  const link = document.createElement("a");
  const address = new URL(location.href);
  address.searchParams.set(parameter, name);
  link.href = address.href;
  link.textContent = name;
  return link;
};

/** Over whatever is there. */
export function showLinks(parameter: string, names: Iterable<string>): void {
  const list = document.createElement("nav");
  list.className = "links";
  list.append(...[...names].map((name) => linkTo(parameter, name)));
  appWindow.root.append(list);
}

/** Names a sample screen at its top, with a way back to the list of them. The result holds the rest. */
export function addTitle(name: string, screen: MobileVylUiContainerView): MobileVylUiContainerView {
  const title = document.createElement("nav");
  title.className = "screen-title";
  const back = linkTo("screen", "");
  back.textContent = "‹ All screens";
  title.append(back, name);
  document.title = name;
  (screen.GetPlatformTarget() as NativeView).element.append(title);

  const rest = new (ui().MobileVylUiContainerView)();
  screen.AddView(rest);
  rest.SetTopInset(44);
  return rest;
}
