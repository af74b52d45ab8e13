/**
 * The texts that people see, in their language: those that the host has for the layer, by name space, and its own. English ones are
 * always there, and stand in for what a language lacks. Those of the language in use are fetched before the layer is evaluated.
 */
import english from "../../assets/texts/en.json";
import ownEnglish from "../texts/en.json";
import { language, speak } from "./language.ts";
import { makeText } from "./madeTexts.ts";
import { definePluginAction } from "./pluginActions.ts";

type Texts = Record<string, string>;
export type HostTextName = keyof typeof ownEnglish;

const files = import.meta.glob<Record<string, Texts>>(["../../assets/texts/*.json", "!**/en.json"], {
  import: "default",
});
const ownFiles = import.meta.glob<Texts>(["../texts/*.json", "!**/en.json"], { import: "default" });

/** In milliseconds. Nobody looks at an empty page for longer. */
const patience = 10_000;

let translated: Record<string, Texts> = {};
let ownTranslated: Texts = {};

/** Fulfilled when the language can be used. The app stays English when its texts can't be had. */
export async function loadLanguage(code: string, browser: readonly string[]): Promise<void> {
  const load = files[`../../assets/texts/${code}.json`];
  if (load) {
    const tooLate = new Promise<never>((_, reject) => setTimeout(reject, patience, new Error("No answer")));
    try {
      const texts = Promise.all([load(), ownFiles[`../texts/${code}.json`]()]);
      [translated, ownTranslated] = await Promise.race([texts, tooLate]);
    } catch (error) {
      console.warn(`The texts in "${code}" can't be had`, error);
      return speak("en", browser);
    }
  }
  speak(code, browser);
}

const find = <Value>(table: Record<string, Value>, name: string): Value | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined;

const inUse = (own: string | undefined, original: string): string =>
  language.code === "pseudo" ? makeText(original) : own || original;

/** Undefined when there is no such text. */
export function findString(nameSpace: string, name: string): string | undefined {
  const original = find(find<Texts>(english, nameSpace) ?? {}, name);
  return original === undefined ? undefined : inUse(find(find(translated, nameSpace) ?? {}, name), original);
}

/** A text of the host's own, with the values in place of `%s`, or by number as in `%2$s`. */
export function hostText(name: HostTextName, ...values: (string | number)[]): string {
  let next = 0;
  return inUse(find(ownTranslated, name), ownEnglish[name]).replace(/%(?:(\d+)\$)?s/g, (_, position) =>
    String(values[position ? position - 1 : next++]),
  );
}

/** Names without a text are left out of the answer. */
definePluginAction("getLocalizedStringsRequest", ({ nameSpace = "", names = [] }) =>
  Object.fromEntries(
    (names as string[])
      .map((name) => [name, findString(nameSpace, name)])
      .filter(([, text]) => text !== undefined),
  ),
);
