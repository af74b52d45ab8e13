/**
 * Theme files: JSON objects of settings, which may inherit from another file and hold small expressions. Each is read once
 * and kept with its parents.
 */
import * as enums from "../bridge/enums.ts";
import { LOGD, LOGE } from "../bridge/log.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

export const standardConfigsPathPrefix = "std-themes/";

/** `visited` are the files that lead here: none of them may come again. */
export function loadConfiguration(
  path: string,
  visited?: Set<string>,
): MobileVylUiThemeConfiguration | undefined {
  if (!visited) LOGD(`loading theme configuration object for: '${path}'`);
  if (visited?.has(path)) {
    LOGE("cyclic theme configuration hierarchy is not allowed");
    return undefined;
  }
  const cached = mobilevyl.s_loadedFiles.get(path);
  if (cached) {
    LOGD(`returning cached theme configuration object for: '${path}'`);
    return cached as MobileVylUiThemeConfiguration;
  }
  LOGD(`getting theme configuration object from: '${path}'`);
  const file = getScriptValueFromFile(path);
  if (file === undefined || file === null) return undefined;
  if (typeof file !== "object" || Array.isArray(file)) {
    LOGE("theme configuration must be an object");
    return undefined;
  }
  const settings = Object.entries(file).flatMap(([key, value]) => resolveSetting(key, value));
  const parentPath = settings.find(([key]) => key === "InheritsFrom")?.[1];
  let parent: MobileVylUiThemeConfiguration | undefined;
  if (parentPath != null) {
    LOGD(`theme configuration object '${path}' inherits from: '${parentPath}'`);
    parent = loadConfiguration(String(parentPath), new Set(visited).add(path));
    if (!parent) return undefined;
  }
  const configuration = new MobileVylUiThemeConfiguration(settings, parent);
  mobilevyl.s_loadedFiles.set(path, configuration);
  return configuration;
}

/** Nothing for a setting with an expression that means nothing. */
function resolveSetting(key: string, value: unknown): Array<readonly [key: string, value: unknown]> {
  try {
    return [[key, resolve(value)]];
  } catch (error) {
    LOGE(`theme setting '${key}' is left out: ${(error as Error).message}`);
    return [];
  }
}

/** A frozen copy of a value with its expressions replaced, at any depth. */
function resolve(value: unknown): unknown {
  if (typeof value === "string")
    return value.startsWith("eval:") ? evaluate(value.slice("eval:".length)) : value;
  if (Array.isArray(value)) return Object.freeze(value.map(resolve));
  if (typeof value !== "object" || value === null) return value;
  return Object.freeze(
    Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, resolve(inner)])),
  );
}

const ui = "__global__.quorvel.mobilevyl.ui.";
const enumPrefix = `${ui}enums.`;
const prefixCall = `${ui}MobileVylUiTheme.GetStandardConfigsPathPrefix()`;

/** Texts and names joined by "+". Names mean members of the enumerations or the standard prefix, nothing else. */
function evaluate(expression: string): unknown {
  const terms = expression.match(/"[^"]*"|[^"+]+/g) ?? [];
  const values = terms.filter((term) => term.trim()).map((term) => evaluateTerm(term.trim()));
  if (values.length === 0 || values.includes(undefined)) throw new Error(`no such value: ${expression}`);
  return values.reduce((left, right) => (left as string) + (right as string));
}

function evaluateTerm(term: string): unknown {
  if (term.startsWith('"')) return term.slice(1, -1);
  const name = term.replaceAll(" ", "");
  if (name === prefixCall) return standardConfigsPathPrefix;
  if (!name.startsWith(enumPrefix)) return undefined;
  const [enumeration, member] = name.slice(enumPrefix.length).split(".");
  const members = (enums as Record<string, Record<string, number>>)[enumeration];
  return members && Object.hasOwn(members, member) ? members[member] : undefined;
}
