/**
 * People who use keys go on where something has opened: when a key opens a layer over the button that it pressed, the focus
 * moves into the layer. It returns to the button when the layer closes. Keys in a text field are for the text: from there the
 * arrow down leads into what has opened over it, and Tab does.
 */
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import { prepareLists } from "../lists/ListKeys.ts";

const usable = "[tabindex='0'], input, textarea, select";
const texts = "input, textarea, select";
const scrollingKeys = /^( |Page.*|Home|End|Arrow.*)$/;

/** The buttons that opened the layers, the innermost last. */
let openers: HTMLElement[] = [];

const isSeen = (element: Element): boolean =>
  element.isConnected && element.checkVisibility({ visibilityProperty: true });

/** By something modal. The browser takes the focus away later. */
const isCovered = (element: Element): boolean => element.closest("[inert]") !== null;

/** What lies over the element and doesn't hold it. Beside a list whose row was scrolled away lies something else. */
function layerOver(element: HTMLElement): Element | null {
  const { left, top, width, height } = element.getBoundingClientRect();
  const [x, y] = [left + width / 2, top + height / 2];
  const scrolling = element.closest(".scroll-y, .scroll-x")?.getBoundingClientRect();
  if (scrolling && (x < scrolling.left || x > scrolling.right || y < scrolling.top || y > scrolling.bottom)) {
    return null;
  }
  let layer = document.elementFromPoint(x, y);
  if (!layer || element.contains(layer) || layer.contains(element)) return null;
  while (layer.parentElement && !layer.parentElement.contains(element)) layer = layer.parentElement;
  return layer;
}

function follow(pressed: HTMLElement): void {
  const { activeElement: focused, body } = document;
  // Whoever opened something may have moved the focus already.
  const moved = focused && focused !== body && isSeen(focused) ? (focused as HTMLElement) : pressed;
  if (moved !== pressed && !isCovered(moved)) return;
  // A text goes on being typed, unless something covers it now.
  if (pressed.matches(texts) && isSeen(pressed) && !isCovered(pressed)) return;
  if (isSeen(moved)) {
    enterLayer(moved);
  } else {
    openers = openers.filter(isSeen);
    const opener = openers.pop();
    // What closes may open the next one, over the same page.
    if (opener && !(isCovered(opener) && enterLayer(opener))) opener.focus({ preventScroll: true });
  }
}

/** From what it covers. False when there is none, or nothing to use in it. */
function enterLayer(opener: HTMLElement): boolean {
  const layer = layerOver(opener);
  if (!layer) return false;
  // A dialog comes after what keeps people from the button.
  const siblings = opener.closest("[inert]") ? [...(layer.parentElement?.children ?? [])] : [layer];
  const layers = siblings.slice(siblings.indexOf(layer));
  for (const element of layers) prepareLists(element);
  const first = layers
    .flatMap((element) => [...element.querySelectorAll<HTMLElement>(usable)])
    .find((element) => isSeen(element) && !element.closest("[inert]"));
  if (!first) return false;
  openers.push(opener);
  first.focus({ preventScroll: true });
  return true;
}

/** Whether the key has nothing more to do in the text. */
function leavesText({ key, shiftKey, target }: KeyboardEvent): boolean {
  if (key === "Tab") return !shiftKey;
  const isAtEnd = !(target instanceof HTMLTextAreaElement) || target.selectionEnd === target.value.length;
  return key === "ArrowDown" && isAtEnd;
}

/** In a text, that is: the others move its cursor. */
const scrollsPage = ({ key, target }: KeyboardEvent): boolean =>
  target instanceof HTMLInputElement &&
  (key.startsWith("Page") || (target.readOnly && (key === "Home" || key === "End")));

/**
 * While nothing has the focus, the browser scrolls what was touched last, though something modal may cover that by now. And what hangs
 * at a text, such as a list's options, would stay behind.
 */
function keepKeysFromCovered(): void {
  let touched: Element | null = null;
  addEventListener("pointerdown", ({ target }) => {
    touched = target as Element;
  });
  addEventListener("keydown", (event) => {
    const { target, key } = event;
    // The browser's own Back, and Forward.
    if ((event.altKey || event.metaKey) && ["ArrowLeft", "ArrowRight"].includes(key)) return;
    const isPageCovered =
      target === document.body && scrollingKeys.test(key) && touched !== null && isCovered(touched);
    if (isPageCovered || (scrollsPage(event) && layerOver(target as HTMLElement))) event.preventDefault();
  });
}

export function moveFocusAlong(): void {
  keepKeysFromCovered();
  let pressed: HTMLElement | null = null;
  appWindow.root.addEventListener("keydown", (event) => {
    const target = event.target as HTMLElement;
    const isText = target.matches(texts);
    const keys = isText ? ["Enter", "Escape"] : ["Enter", " ", "Escape"];
    pressed = keys.includes(event.key) ? target : null;
    if (isText && leavesText(event) && enterLayer(target)) event.preventDefault();
  });
  addEventListener("keyup", () => {
    const button = pressed;
    pressed = null;
    // What opens is laid out first, and then learns which of its views are buttons.
    if (button) queue.addAfterLayout("focus", () => queue.addAfterLayout("focus", () => follow(button)));
  });
}
