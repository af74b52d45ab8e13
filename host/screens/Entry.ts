/** One place in the layout files. It knows where it stands, so that a mistake is told in one line. */
import { type Expression, parseExpression, type Scope } from "./expressions.ts";
import { parseJson } from "./json.ts";

/** Its message names the file, the entry and what is wrong there. */
export class LayoutError extends Error {}

/** The files' texts by path, and what the expressions that name files can see. */
export interface LayoutFiles {
  texts: Record<string, string>;
  scope: Scope;
}

export class Entry {
  readonly value: unknown;
  readonly #file: string;
  readonly #path: string;
  readonly #files: LayoutFiles;

  private constructor(files: LayoutFiles, file: string, path: string, value: unknown) {
    this.#files = files;
    this.#file = file;
    this.#path = path;
    this.value = value;
  }

  static ofFile(files: LayoutFiles, file: string): Entry {
    const entry = new Entry(files, file, "", undefined);
    if (!Object.hasOwn(files.texts, file)) entry.fail("there is no such file");
    const value = entry.attempt(() => parseJson(files.texts[file]));
    return new Entry(files, file, "", value);
  }

  fail(reason: string): never {
    throw new LayoutError([this.#file, this.#path, reason].filter(Boolean).join(": "));
  }

  /** What fails inside is told as a mistake of this entry. */
  attempt<T>(read: () => T): T {
    try {
      return read();
    } catch (error) {
      if (error instanceof LayoutError) throw error;
      this.fail((error as Error).message);
    }
  }

  /** The entry itself, or the content of the file that stands for it. */
  get content(): Entry {
    if (typeof this.value !== "string") return this;
    const path = this.attempt(() => parseExpression(this.value as string)(this.#files.scope, {}));
    if (!Object.hasOwn(this.#files.texts, String(path))) this.fail(`there is no file ${path}`);
    return Entry.ofFile(this.#files, String(path));
  }

  get members(): Record<string, unknown> {
    if (typeof this.value !== "object" || this.value === null || Array.isArray(this.value)) {
      this.fail("an object expected");
    }
    return this.value as Record<string, unknown>;
  }

  get keys(): string[] {
    return Object.keys(this.members);
  }

  /** A member, whether it is there or not. */
  at(key: string): Entry {
    const path = this.#path ? `${this.#path}.${key}` : key;
    return new Entry(this.#files, this.#file, path, this.members[key]);
  }

  /** Nothing is an empty list. */
  get elements(): Entry[] {
    const { value = [] } = this;
    if (!Array.isArray(value)) this.fail("a list expected");
    return value.map((element, i) => new Entry(this.#files, this.#file, `${this.#path}[${i}]`, element));
  }

  get text(): string {
    if (typeof this.value !== "string") this.fail("a text expected");
    return this.value as string;
  }

  /** Undefined when there is none. */
  get expression(): Expression | undefined {
    return this.value === undefined ? undefined : this.attempt(() => parseExpression(this.text));
  }
}
