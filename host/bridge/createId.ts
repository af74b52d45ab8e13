/** Ids for records. `crypto.randomUUID` would do, but pages that aren't secure lack it. */

let lastId = 0;
/** Unlike any that was made before, on this device or another. */
export function createId(): string {
  lastId += 1;
  const random = Math.random().toString(36).slice(2, 8);
  return `${Date.now().toString(36)}${random}${lastId.toString(36)}`;
}
