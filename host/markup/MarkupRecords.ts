/**
 * What people have drawn, as the device keeps it: a record for each redline and each element, under the file that they were drawn
 * in. Each change is kept at once.
 */
import type { Records } from "../bridge/records.ts";
import type { MarkupElement, Redline, WholeRedline } from "./description.ts";

/** The file has one that is empty. */
type StoredRecord = { redline?: Redline } | { redlineId: string; element: MarkupElement };

/** One that is damaged costs itself alone. */
function parse(text: string): StoredRecord {
  try {
    return JSON.parse(text);
  } catch {
    return {};
  }
}

export class MarkupRecords {
  /** Whose records are read and written; null while no model is open. */
  file: string | null = null;
  readonly #records: Records;
  readonly #onRefusal: () => void;
  /**
   * What was written last, by key, until it is kept; null for what was deleted. An older one isn't tried again: it would replace
   * this.
   */
  readonly #latest = new Map<string, string | null>();
  #isRefused = false;

  /** The first time that the browser refuses to keep something `onRefusal` is called. */
  constructor(records: Records, onRefusal: () => void) {
    this.#records = records;
    this.#onRefusal = onRefusal;
  }

  /**
   * With the elements in the order in which they are drawn. Null only when nothing was ever kept for the file. Rejects when the
   * browser gives nothing.
   */
  async read(): Promise<WholeRedline[] | null> {
    const start = this.#key("");
    const ask = () => this.#records.getAll(start);
    // Browsers refuse now and then what they give a moment later.
    const records = (await ask().catch(ask)).map(parse);
    if (records.length === 0) return null;
    const redlines = new Map<string, { redline: Redline; elements: MarkupElement[] }>();
    for (const record of records) {
      if ("redline" in record && record.redline)
        redlines.set(record.redline.id, { redline: record.redline, elements: [] });
    }
    for (const record of records)
      if ("element" in record) redlines.get(record.redlineId)?.elements.push(record.element);
    for (const { elements } of redlines.values()) elements.sort((a, b) => a.order - b.order);
    return [...redlines.values()];
  }

  /** As `read`, for what other tabs have kept. Null where people have more here than is kept. */
  async readAgain(): Promise<WholeRedline[] | null> {
    const redlines = await this.read().catch(() => null);
    return this.#latest.size > 0 ? null : redlines;
  }

  /** The file counts as known from now on, also when everything in it is deleted: its samples don't come back. */
  begin(): void {
    this.#save(this.#key(""), {});
  }
  saveRedline(redline: Redline): void {
    this.#save(this.#key(redline.id), { redline });
  }
  saveElement(redlineId: string, element: MarkupElement): void {
    this.#save(this.#key(redlineId, element.id), { redlineId, element });
  }
  /** With its elements. */
  deleteRedline(id: string): void {
    this.#delete(this.#key(id));
    this.#records.clear(this.#key(id, "")).catch(() => this.#refuse());
  }
  deleteElement(redlineId: string, id: string): void {
    this.#delete(this.#key(redlineId, id));
  }

  #key(...parts: string[]): string {
    return [`user.markup.${this.file}`, ...parts].join("\n");
  }
  /** As text: the browser reads a thousand texts much faster than as many objects. */
  #save(key: string, record: StoredRecord): void {
    const text = JSON.stringify(record);
    this.#write(key, text, () => this.#records.set(key, text));
  }
  #delete(key: string): void {
    this.#write(key, null, () => this.#records.delete(key));
  }
  #write(key: string, latest: string | null, write: () => Promise<unknown>): void {
    const isLatest = () => this.#latest.get(key) === latest;
    this.#latest.set(key, latest);
    write()
      .catch(() => isLatest() && write())
      .then(() => isLatest() && this.#latest.delete(key))
      .catch(() => this.#refuse());
  }
  #refuse(): void {
    if (this.#isRefused) return;
    this.#isRefused = true;
    this.#onRefusal();
  }
}
