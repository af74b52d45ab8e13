/**
 * What is to go wrong, so that one can look at what the layer makes of it. A request goes by its own name, and by what it is
 * about: a query, a key, a name space of texts, a screen.
 */
export const faultKinds = ["fail", "late", "unanswered"] as const;
export type Fault = (typeof faultKinds)[number];

export const faults: Readonly<Record<Fault, Set<string>>> = {
  fail: new Set(),
  late: new Set(),
  unanswered: new Set(),
};

/** In milliseconds: longer than the layer waits for anything. */
export const lateness = 5000;

export function namesOf(type: string, data: any): string[] {
  const { requestId, requestType, nameSpace, frontstageId, arg } = data ?? {};
  const key = (arg ?? data)?.key;
  const names = [type, requestId, requestType, nameSpace, frontstageId, key];
  return names.filter((name) => typeof name === "string").flatMap(withShortName);
}

/** "GetModels" stands for "MU.VylProjectFileHandler.GetModels" as well. The whole name comes last, for those who want one. */
function withShortName(name: string): string[] {
  const short = name.slice(name.lastIndexOf(".") + 1);
  return short && short !== name ? [short, name] : [name];
}

export function faultOf(type: string, data: unknown): Fault | undefined {
  const names = namesOf(type, data);
  return faultKinds.find((kind) => names.some((name) => faults[kind].has(name)));
}
