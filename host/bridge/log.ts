/**
 * What the layer and the host have said to each other: the names of their messages, never what they carry. The user can export it.
 * Only failures stand in it, unless he has asked for more.
 */

/** The oldest lines go. */
const mostLines = 10_000;
const lines: string[] = [];

export const messageLog = {
  /** Until that time, in milliseconds since 1970, everything is noted. */
  detailedUntil: 0,

  note(what: string, name: string): void {
    if (Date.now() < messageLog.detailedUntil) messageLog.noteAlways(what, name);
  },
  noteAlways(what: string, name: string): void {
    lines.push(`${new Date().toISOString()} ${what} ${name}`);
    if (lines.length > mostLines) lines.splice(0, mostLines / 10);
  },

  get text(): string {
    return lines.map((line) => `${line}\n`).join("");
  },
};
