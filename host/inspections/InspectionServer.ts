/**
 * The inspection server, which all devices share: it knows who may log in, and keeps what it has taken. Exchanges take time.
 */
import { isOffline } from "../bridge/network.ts";
import type { Records } from "../bridge/records.ts";
import { type Fault, type Inspection, type Reference, reportStates } from "./description.ts";
import { isRefused, validate } from "./validation.ts";

/** For people. */
export class InspectionError extends Error {
  /** The server doesn't know the user, or not any more. */
  readonly isLogInRefused: boolean;

  constructor(message: string, isLogInRefused = false) {
    super(message);
    this.isLogInRefused = isLogInRefused;
  }
}

const keyStart = "inspectionServer.";
const photoKeyStart = "inspectionPhoto.";
/** In milliseconds. */
const exchangeTime = 700;

export class InspectionServer {
  readonly reference: Reference;
  readonly #inspections: Map<string, Inspection>;
  readonly #records: Records;
  readonly #wait: (ms: number) => Promise<unknown>;

  constructor(
    reference: Reference,
    inspections: readonly Inspection[],
    records: Records,
    wait: (ms: number) => Promise<unknown>,
  ) {
    this.reference = reference;
    this.#inspections = new Map(
      inspections.map((inspection) => [inspection.$JxInstanceId as string, inspection]),
    );
    this.#records = records;
    this.#wait = wait;
  }

  /** Also rejects without a network. */
  async reach(): Promise<void> {
    await this.#wait(exchangeTime);
    if (isOffline()) throw new InspectionError("There is no network. Please try again later.");
  }
  async #exchange(): Promise<void> {
    await this.reach();
    // What it has taken meanwhile, from earlier runs and other tabs.
    const taken: Inspection[] = await this.#records.getAll(keyStart).catch(() => []);
    for (const inspection of taken) this.#inspections.set(inspection.$JxInstanceId as string, inspection);
  }

  async pull(): Promise<Inspection[]> {
    await this.#exchange();
    return structuredClone([...this.#inspections.values()]);
  }

  async validate(inspection: Inspection): Promise<Fault[]> {
    await this.#exchange();
    return validate(inspection);
  }

  /**
   * Gives what is wrong with it, and what has become of it: null when it wasn't taken. Photos come by the ids of their
   * attachments.
   */
  async push(
    inspection: Inspection,
    photos: ReadonlyMap<string, Blob> = new Map(),
  ): Promise<{ faults: Fault[]; taken: Inspection | null }> {
    await this.#exchange();
    const faults = validate(inspection);
    if (isRefused(faults)) return { faults, taken: null };
    const taken = structuredClone(inspection);
    taken.InspectionValidationReport = {
      ...taken.InspectionValidationReport,
      STATE: reportStates.sent,
      LAST_SENT_DATE: new Date().toISOString().slice(0, 23),
      ValidationReportValidationErrors_ValidationError: faults,
    };
    // Where they lay on that device says nothing to others.
    for (const attachment of taken.InspectionInspectionAttachments_InspectionAttachment) {
      delete attachment.ATTACHMENT_PATH;
    }
    for (const [id, photo] of photos) await this.#records.set(photoKeyStart + id, photo);
    const id = taken.$JxInstanceId as string;
    await this.#records.set(keyStart + id, taken);
    this.#inspections.set(id, taken);
    return { faults, taken: structuredClone(taken) };
  }

  /** Undefined when the server has none for the attachment. */
  async fetchPhoto(attachmentId: string): Promise<Blob | undefined> {
    await this.#exchange();
    return this.#records.get(photoKeyStart + attachmentId);
  }
}
