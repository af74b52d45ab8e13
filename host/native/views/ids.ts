/** The layer names an object before it asks for it: the id given last belongs to the object made next. */

let given = -1;

/** `setTmpValues` of the proxy classes. */
export function giveNextId(_context: unknown, id: number): void {
  given = id;
}

export function takeId(): number {
  const id = given;
  given = -1;
  return id;
}
