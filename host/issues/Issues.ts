/**
 * The issues of one family. A device has those of its project, and over them those that were changed, created or received here,
 * which survive a reload.
 */
import { createId } from "../bridge/createId.ts";
import type { Records } from "../bridge/records.ts";
import { hostText } from "../bridge/strings.ts";
import { FormError, type Forms } from "../forms/Forms.ts";
import type { Attachment, Comment, Family, Issue, IssueRecord, New, Project } from "./description.ts";

interface Added {
  comments?: New<Comment>[];
  attachments?: New<Attachment>[];
}

/** People may have sent them once more, because the first answer was late. The keys tell one from another. */
function join<Item extends { $JxInstanceId: string }>(
  stored: readonly Item[],
  added: readonly New<Item>[] = [],
  keys: readonly (keyof New<Item>)[],
): Item[] {
  const isStored = (item: New<Item>) => stored.some((other) => keys.every((key) => item[key] === other[key]));
  const fresh = added.filter((item) => !isStored(item));
  return [...stored, ...fresh.map((item) => ({ ...item, $JxInstanceId: createId() }) as Item)];
}

export class Issues {
  readonly #records: Records;
  readonly #forms: Forms;
  readonly #project: Project;
  readonly #keyStart: string;
  /** Under which the forms serve the issue that people have open. */
  readonly #formId: string;
  /** That issue. Null for one that is yet to be created. */
  #openId: string | null = null;
  /** One change after the other. */
  #lastChange: Promise<unknown> = Promise.resolve();

  constructor(family: Family, project: Project, records: Records, forms: Forms) {
    this.#project = project;
    this.#records = records;
    this.#forms = forms;
    this.#keyStart = `user.issues.${family}.`;
    this.#formId = family;
  }

  get project(): Project {
    return this.#project;
  }
  /** A browser that keeps nothing has those of the project. */
  all(): Promise<Issue[]> {
    return this.#readAll().catch(() => [...this.#project.issues]);
  }
  async #readAll(): Promise<Issue[]> {
    const kept: Issue[] = await this.#records.getAll(this.#keyStart);
    const byId = (issues: readonly Issue[]) =>
      issues.map((issue) => [issue.record.$JxInstanceId, issue] as const);
    return [...new Map([...byId(this.#project.issues), ...byId(kept)]).values()];
  }
  async find(id: unknown): Promise<Issue> {
    const issue = (await this.all()).find(({ record }) => record.$JxInstanceId === id);
    if (!issue) throw new FormError(hostText("noSuchIssue"));
    return issue;
  }
  #keep(issue: Issue): Promise<unknown> {
    return this.#records.set(this.#keyStart + issue.record.$JxInstanceId, issue).catch(() => {
      throw new FormError(hostText("issueNotKept"));
    });
  }
  /** After the changes before, whatever became of them. */
  #change<Result>(act: () => Promise<Result>): Promise<Result> {
    const change = this.#lastChange.then(act, act);
    this.#lastChange = change.catch(() => {});
    return change;
  }

  /** Brings what the server has and this device hasn't. */
  receive(): Promise<void> {
    return this.#change(async () => {
      const known = new Set((await this.#readAll()).map(({ record }) => record.$JxInstanceId));
      for (const issue of this.#project.later)
        if (!known.has(issue.record.$JxInstanceId)) await this.#keep(issue);
    });
  }

  /** From now on the forms serve a copy of the issue, and a save means this one. Without an id, a new one of that kind begins. */
  async open(id: unknown, formId?: string): Promise<void> {
    const issue = id ? await this.find(id) : null;
    const { forms, schema } = this.#project;
    const kind = issue ? issue.record.FormDefinitionID : formId;
    const { form } = forms.find((one) => one.id === kind) ?? forms[0];
    this.#openId = issue?.record.$JxInstanceId ?? null;
    await this.#forms.serve({
      id: this.#formId,
      definition: { Auid: String(id ?? ""), Form: form },
      schema,
      record: issue?.record ?? {},
      isStoredAtOnce: false,
    });
  }
  get #isServed(): boolean {
    return this.#forms.isServing && this.#forms.served.id === this.#formId;
  }
  /** What people have entered. Nothing is stored that the record has refused. */
  #readForm(): Partial<IssueRecord> {
    const { faults, record } = this.#forms;
    if (faults.length > 0) throw new FormError(faults.join("\n"));
    return structuredClone(record);
  }

  /** Stores the open issue as its form shows it, with what was added. */
  save(added: Added): Promise<void> {
    if (!this.#isServed || !this.#openId) throw new FormError(hostText("noOpenIssue"));
    const id = this.#openId;
    const record = this.#readForm();
    return this.#change(async () => {
      const issue = await this.find(id);
      await this.#keep(this.#withAdded({ ...issue, record: { ...issue.record, ...record } }, added));
    });
  }
  /** The layer lists new comments as people see them, the newest first. */
  #withAdded(issue: Issue, { comments, attachments }: Added): Issue {
    return {
      ...issue,
      comments: join(issue.comments, comments?.toReversed(), ["Text", "DateModified"]),
      attachments: join(issue.attachments, attachments, ["FileName"]),
    };
  }

  create(formId: string, more: Partial<IssueRecord>, added: Added): Promise<IssueRecord> {
    const form = this.#project.forms.find(({ id }) => id === formId);
    if (!form) throw new FormError(hostText("noSuchIssueForm"));
    const entered = this.#isServed && !this.#openId ? this.#readForm() : {};
    return this.#change(async () => {
      const count = (await this.all()).length + 1;
      const record: IssueRecord = {
        $JxClassKey: Object.keys(this.#project.schema)[0],
        Subject: form.name,
        Closed: false,
        Model: "",
        ...more,
        ...entered,
        $JxInstanceId: createId(),
        IdNumber: `N-${String(count).padStart(3, "0")}`,
        FormDefinitionID: formId,
      };
      await this.#keep(this.#withAdded({ record, comments: [], attachments: [] }, added));
      return record;
    });
  }

  /** Those that no issue has. What is being saved counts. */
  findUnused(paths: readonly string[]): Promise<string[]> {
    return this.#change(async () => {
      const needed = new Set((await this.#readAll()).flatMap(({ attachments }) => attachments.map(pathOf)));
      return paths.filter((path) => !needed.has(path));
    });
  }
}
const pathOf = ({ FileName }: Attachment): string => FileName;
