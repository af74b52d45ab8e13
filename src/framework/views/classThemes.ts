/** The class-level theme lists: each view class names its own, and a view gets those of all its classes, base first. */
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import type { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";

export interface ThemedClass {
  readonly ThemeListName: ThemeListName;
}

const listsOfClasses = new WeakMap<object, MobileVylUiTheme[][]>();

/** The lists that apply to views of the class, from the base view's on. The lists themselves: they change in place. */
export function themeListsOf(viewClass: object): MobileVylUiTheme[][] {
  let lists = listsOfClasses.get(viewClass);
  if (!lists) {
    const base = Object.getPrototypeOf(viewClass);
    const inherited = base && base !== Function.prototype ? themeListsOf(base) : [];
    const own = Object.hasOwn(viewClass, "ThemeListName")
      ? [mobilevyl[(viewClass as ThemedClass).ThemeListName]]
      : [];
    lists = [...inherited, ...own];
    listsOfClasses.set(viewClass, lists);
  }
  return lists;
}

/** The class whose list serves the given one: itself, or the nearest base with a list. */
export function themeListOwner(viewClass: ThemedClass): ThemedClass {
  let owner: ThemedClass = viewClass;
  while (!Object.hasOwn(owner, "ThemeListName")) owner = Object.getPrototypeOf(owner);
  return owner;
}
