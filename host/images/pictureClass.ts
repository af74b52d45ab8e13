/**
 * Pictures as style rules. An element that shows one by its class costs a fraction of one that carries the address itself,
 * and lists have many icons.
 */
import type { Picture } from "./load.ts";

const sheet = new CSSStyleSheet();
document.adoptedStyleSheets.push(sheet);

const classes = new Map<string, string>();

/** The class of elements that show the picture: in its own colours, or with "tinted" as a shape in their background colour. */
export function pictureClass({ url }: Picture): string {
  let name = classes.get(url);
  if (!name) {
    name = `picture-${classes.size}`;
    classes.set(url, name);
    const look = `url("${url}") center / contain no-repeat`;
    sheet.insertRule(`.${name}:not(.tinted) { background: ${look} }`);
    sheet.insertRule(`.${name}.tinted { mask: ${look} }`);
  }
  return name;
}
