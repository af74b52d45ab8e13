/**
 * The inspections on this device: those that the server has sent, and over them those that were saved here and not yet sent, which
 * survive a reload and no pull touches.
 */
import { createId } from "../bridge/createId.ts";
import type { Records } from "../bridge/records.ts";
import { type Data, type Fault, type Inspection, reportStates, type Site } from "./description.ts";
import { fromFormRecord } from "./formRecord.ts";
import { InspectionError, type InspectionServer } from "./InspectionServer.ts";
import { isRefused } from "./validation.ts";

/** Of those that were saved here and not yet sent. */
export const inspectionKey = "user.inspection.";
/** Of what people have entered in a form. Each tab has a key of its own. */
const draftKeyStart = "user.openInspection.";
/** What the server sent last. */
const receivedKey = "user.receivedInspections";

export class Inspections {
  #server: InspectionServer | null = null;
  readonly #records: Records;
  #received = new Map<string, Inspection>();
  #unsent = new Map<string, Inspection>();
  /** With the server, by the inspection's instance id. */
  readonly #exchanges = new Map<string, { kind: "validate" | "send"; end: Promise<void> }>();
  #started: Promise<void> | null = null;
  /** Told when something else is to be seen on the map. */
  onChange: () => void = () => {};
  /** Gives a photo of this device's by its path. */
  readPhoto: (path: string) => Promise<Blob | undefined> = async () => undefined;
  readonly #draftKey = draftKeyStart + createId();
  #hasDraft = false;
  /** Told the key of this tab's draft when people begin one. */
  onDraft: (key: string) => void = () => {};
  /** Gives the keys of the drafts that are open in other tabs. */
  findOpenDrafts: () => Promise<readonly string[]> = async () => [];

  constructor(records: Records) {
    this.#records = records;
  }

  /** Before anything else. */
  connect(server: InspectionServer): void {
    this.#server = server;
  }
  get isConnected(): boolean {
    return this.#server !== null;
  }
  get server(): InspectionServer {
    if (!this.#server) throw new InspectionError("There is no inspection server.");
    return this.#server;
  }

  /**
   * Before each request. Brings what was saved earlier, and what the server has; later, what other tabs have saved and sent since.
   * After a failure the next call tries again.
   */
  async start(): Promise<void> {
    const isFirst = !this.isStarted;
    this.#started ??= this.#start().catch((error) => {
      this.#started = null;
      throw error;
    });
    await this.#started;
    if (!isFirst) await this.#followOthers();
  }
  get isStarted(): boolean {
    return this.#started !== null;
  }
  async #start(): Promise<void> {
    // Without them, older ones might be saved over them.
    const kept: Inspection[] = await this.#records.getAll(inspectionKey).catch(() => {
      throw new InspectionError("The inspections that were saved on this device can't be read.");
    });
    this.#unsent = byId(kept);
    await this.pull().catch(async (error) => {
      // Where there is no network, people go on with what they had.
      const received: Inspection[] | undefined = await this.#records.get(receivedKey).catch(() => undefined);
      if (!received) throw error;
      await this.#receive(received);
    });
  }
  /** What other tabs have saved and sent counts here, too. */
  #followOthers(): Promise<void> {
    return this.#readOthers().catch(() => console.warn("What other tabs have saved can't be read"));
  }
  async #readOthers(): Promise<void> {
    const started = this.#started;
    // At one time, or a save might come between. The unsent ones first: one that is sent is among the received before it goes from them.
    const [unsent, received] = await Promise.all([
      this.#records.getAll(inspectionKey),
      this.#records.get(receivedKey),
    ]);
    // Meanwhile the session may have ended, or another user may have begun.
    if (!started || started !== this.#started) return;
    this.#unsent = byId(unsent);
    for (const [id, inspection] of byId(received ?? [])) {
      if (sentAt(inspection) > sentAt(this.#received.get(id))) this.#received.set(id, inspection);
    }
  }

  // What people enter in the open forms isn't saved until they say so, but outlasts the end of the host, and a save that fails.

  keepDraft(record: Data): void {
    if (!this.#hasDraft) this.onDraft(this.#draftKey);
    this.#hasDraft = true;
    this.#records
      .set(this.#draftKey, record)
      .catch(() => console.warn("What is entered won't outlast a reload"));
  }
  /** For a draft that is saved by now, or that people don't want. */
  dropDraft(): void {
    if (!this.#hasDraft) return;
    this.#hasDraft = false;
    this.#records.delete(this.#draftKey).catch(() => console.warn("What was entered can't be dropped"));
  }
  /** The key of what is being entered here. */
  get openDraft(): string | undefined {
    return this.#hasDraft ? this.#draftKey : undefined;
  }
  /**
   * Saves what forms have left behind, here and in tabs that are gone. Rejects when the device can't keep it: then no other may take
   * its place.
   */
  async saveDraft(): Promise<void> {
    const keys = await this.#records.getKeys(draftKeyStart);
    const areOthers = keys.some((key) => key !== this.#draftKey);
    const open = areOthers ? await this.findOpenDrafts() : [];
    for (const key of keys) {
      if (key !== this.#draftKey && open.includes(key)) continue;
      const draft: Data | undefined = await this.#records.get(key);
      // It may have been saved or dropped meanwhile.
      if (!draft) continue;
      await this.save(draft);
      if (key === this.#draftKey) this.#hasDraft = false;
      await this.#records.delete(key).catch(() => console.warn("What was entered can't be dropped"));
    }
  }
  async restoreDraft(): Promise<void> {
    await this.saveDraft().catch(() => console.warn("What was entered and not saved can't be restored yet"));
  }

  /** Another user starts anew. */
  forget(): void {
    this.#started = null;
    this.#hasDraft = false;
    this.#received.clear();
    this.#unsent.clear();
    this.onChange();
  }

  async pull(): Promise<void> {
    const inspections = await this.server.pull();
    await this.#receive(inspections);
    await this.#keepReceived();
  }
  /** For when there is no network. */
  async #keepReceived(): Promise<void> {
    const keep = this.#records.set(receivedKey, [...this.#received.values()]);
    await keep.catch(() => console.warn("Without a network there will be no inspections"));
  }
  async #receive(inspections: readonly Inspection[]): Promise<void> {
    this.#received = byId(inspections);
    // The session or the host may have ended while they were sent.
    for (const id of this.#unsent.keys()) await this.#dropSent(id);
    this.onChange();
  }
  /** Nothing is sent twice, but what was saved after it was sent is still to be sent. */
  async #dropSent(id: string): Promise<void> {
    const taken = this.#received.get(id);
    const unsent = this.#unsent.get(id);
    if (taken?.InspectionValidationReport.STATE !== reportStates.sent) return;
    if (unsent && toText(unsent) !== toText(taken)) return;
    await this.#records
      .delete(inspectionKey + id)
      .catch(() => console.warn("What was sent can't be dropped"));
    // Not before: whoever is reading the records would bring it back.
    this.#unsent.delete(id);
  }

  get all(): Inspection[] {
    return [...new Map([...this.#received, ...this.#unsent]).values()];
  }
  find(id: unknown): Inspection | undefined {
    return this.#unsent.get(String(id)) ?? this.#received.get(String(id));
  }
  /** Nobody can change what isn't there. */
  get(id: unknown): Inspection {
    const inspection = this.find(id);
    if (!inspection) throw new InspectionError("The inspection isn't on this device.");
    return inspection;
  }

  /**
   * Takes the record of the inspection's form. A new one has its ids from its numbers: saved twice, it is the same one. Rejects when
   * the device can't keep it.
   */
  async save(record: Data): Promise<{ inspection: Inspection; addedSites: Site[] }> {
    const saved = fromFormRecord(record, this.server.reference);
    const id = saved.$JxInstanceId ?? `Inspection${saved.INSPECTION_ID}`;
    const isNew = saved.INSPECTION_ID < 0;
    const addedSites: Site[] = [];
    for (const site of saved._InspectionSiteInspections) {
      if (isNew || !site.$JxInstanceId) addedSites.push(site);
      site.$JxInstanceId ??= `Site${saved.INSPECTION_ID}-${site.INSP_SITE_NO}`;
    }
    saved.$JxInstanceId = id;
    saved.$JxClassKey = "Inspection";
    saved.InspectionValidationReport = { ...saved.InspectionValidationReport, STATE: reportStates.changed };
    await this.#keep(saved);
    this.onChange();
    return { inspection: saved, addedSites };
  }
  async #keep(inspection: Inspection): Promise<void> {
    const id = inspection.$JxInstanceId as string;
    try {
      await this.#records.set(inspectionKey + id, inspection);
    } catch {
      throw new InspectionError("This device can't keep the inspection. There may be no room for it.");
    }
    this.#unsent.set(id, inspection);
  }

  /** Those that are being validated or sent. */
  get pushing(): string[] {
    return [...this.#exchanges.keys()];
  }
  /** Asked for the same once more, it is done once. */
  #exchange(id: string, kind: "validate" | "send", act: () => Promise<void>): Promise<void> {
    const current = this.#exchanges.get(id);
    if (current?.kind === kind) return current.end;
    const end = (current ? current.end.catch(() => {}) : Promise.resolve()).then(act).finally(() => {
      if (this.#exchanges.get(id)?.end === end) this.#exchanges.delete(id);
    });
    this.#exchanges.set(id, { kind, end });
    return end;
  }

  /** What the server finds is in the inspection's report afterwards. */
  validate(id: string): Promise<void> {
    return this.#exchange(id, "validate", async () => {
      const inspection = this.get(id);
      const faults = await this.server.validate(inspection);
      await this.#followOthers();
      await this.#report(inspection, faults);
    });
  }
  async #report(
    inspection: Inspection,
    ValidationReportValidationErrors_ValidationError: Fault[],
  ): Promise<void> {
    const id = inspection.$JxInstanceId as string;
    // It may have been saved again meanwhile.
    const now = this.get(id);
    now.InspectionValidationReport = {
      ...now.InspectionValidationReport,
      ValidationReportValidationErrors_ValidationError,
    };
    if (this.#unsent.has(id)) await this.#keep(now);
  }

  /** Gives whether the server has taken it. If not, the report says why. */
  async send(id: string): Promise<boolean> {
    await this.#exchange(id, "send", async () => {
      const inspection = this.get(id);
      const { faults, taken } = await this.server.push(inspection, await this.#photosOf(inspection));
      // Another tab may have saved it again meanwhile, or sent others.
      await this.#followOthers();
      if (!taken) return this.#report(inspection, faults);
      this.#received.set(id, taken);
      if (this.isStarted) await this.#keepReceived();
      await this.#dropSent(id);
      this.onChange();
    });
    return this.get(id).InspectionValidationReport.STATE === reportStates.sent;
  }

  async #photosOf({
    InspectionInspectionAttachments_InspectionAttachment: all,
  }: Inspection): Promise<Map<string, Blob>> {
    const photos = new Map<string, Blob>();
    for (const { $JxInstanceId, ATTACHMENT_PATH: path } of all) {
      const photo = path && (await this.readPhoto(path));
      if (photo) photos.set($JxInstanceId, photo);
    }
    return photos;
  }

  /** Sends all that have an outcome. Tells how many the server has taken, and which it hasn't. */
  async sendFinished(): Promise<{ sent: number; refused: Inspection[] }> {
    let sent = 0;
    const refused: Inspection[] = [];
    for (const [id, { INSP_OUTCOME_TYPE }] of [...this.#unsent]) {
      // Another tab may have sent it meanwhile.
      if ((INSP_OUTCOME_TYPE ?? "") === "" || !this.#unsent.has(id)) continue;
      if (await this.send(id)) sent += 1;
      else refused.push(this.get(id));
    }
    return { sent, refused };
  }
}

const byId = (inspections: readonly Inspection[]): Map<string, Inspection> =>
  new Map(inspections.map((inspection) => [inspection.$JxInstanceId as string, inspection]));

const sentAt = (inspection?: Inspection): string =>
  inspection?.InspectionValidationReport.LAST_SENT_DATE ?? "";

/** What the inspector has entered. */
const toText = (inspection: Inspection): string =>
  JSON.stringify(inspection, (key, value) =>
    key === "InspectionValidationReport" || key === "ATTACHMENT_PATH" ? undefined : value,
  );

export const refusalOf = ({ InspectionValidationReport: report }: Inspection): string => {
  const faults = report.ValidationReportValidationErrors_ValidationError;
  return faults.find((fault) => isRefused([fault]))?.ERROR_TEXT ?? "The server didn't take it.";
};
