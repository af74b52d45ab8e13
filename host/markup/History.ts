/** What was done to the elements of a redline since it was opened, step by step, and the way back. */
import type { MarkupElement } from "./description.ts";

/** An element before and after a step. Null: there was none, or there is none any more. */
export interface Change {
  before: MarkupElement | null;
  after: MarkupElement | null;
}

interface Step {
  changes: Map<string, Change>;
  /** What was edited. A further edit of the same belongs to the step, if it comes soon enough. */
  subject: string | null;
  time: number;
}

export const isSame = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b);
const idOf = ({ before, after }: Change): string => (after ?? before)?.id ?? "";

export class History {
  #done: Step[] = [];
  #undone: Step[] = [];

  /** `patience`: so many milliseconds after the last edit of the same subject this is still the same step. */
  add(changes: readonly Change[], subject: string | null = null, patience = 0): void {
    const time = performance.now();
    const last = this.#done.at(-1);
    this.#undone = [];
    if (last && subject !== null && last.subject === subject && time - last.time <= patience) {
      last.time = time;
      for (const change of changes) {
        const before = (last.changes.get(idOf(change)) ?? change).before;
        last.changes.set(idOf(change), { before, after: change.after });
      }
      // A letter that was typed and deleted again is no step.
      if ([...last.changes.values()].every(({ before, after }) => isSame(before, after))) this.#done.pop();
      return;
    }
    this.#done.push({ changes: new Map(changes.map((change) => [idOf(change), change])), subject, time });
  }

  /** What is to become of which element. Empty when there is nothing to undo. */
  undo(): Map<string, MarkupElement | null> {
    return this.#move(this.#done, this.#undone, "before");
  }
  redo(): Map<string, MarkupElement | null> {
    return this.#move(this.#undone, this.#done, "after");
  }

  #move(from: Step[], to: Step[], side: keyof Change): Map<string, MarkupElement | null> {
    const step = from.pop();
    if (!step) return new Map();
    // What is edited now is a step of its own.
    step.subject = null;
    to.push(step);
    return new Map([...step.changes].map(([id, change]) => [id, change[side]]));
  }

  clear(): void {
    this.#done = [];
    this.#undone = [];
  }
}
