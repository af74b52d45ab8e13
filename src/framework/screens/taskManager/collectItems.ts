/** Gathers what answers one by one, at once or later, in any order. */

/**
 * Asks for each id and calls back once, when all have answered. The results stand in the order of the ids; what answers null
 * is left out.
 */
export function collectItems<T>(
  ids: readonly string[] | null | undefined,
  ask: (id: string, answer: (item: T | null) => void) => void,
  callback: (items: T[]) => void,
): void {
  if (!ids?.length) {
    callback([]);
    return;
  }
  const found: Array<T | null> = ids.map(() => null);
  let waiting = ids.length;
  for (const [i, id] of [...ids].entries()) {
    ask(id, (item) => {
      found[i] = item;
      waiting -= 1;
      if (waiting === 0) callback(found.filter((item) => item !== null));
    });
  }
}
