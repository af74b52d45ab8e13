/** Lists whose members know their place in them, so that leaving costs the same however long the list is. */
export interface Member {
  index: number;
}

export function join<T extends Member>(list: T[], member: T): void {
  member.index = list.push(member) - 1;
}

/** The last member takes the free place. */
export function leave<T extends Member>(list: T[], member: T): void {
  const last = list.pop();
  if (!last || last === member) return;
  list[member.index] = last;
  last.index = member.index;
}
