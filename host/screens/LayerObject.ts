/** The host's end of an object that the layer makes from the layout files. */

/** Sends the layer a message: later, and in order. */
export type Send = (type: string, data?: unknown) => void;

/** What an object asks of the host. The other members belong to the request. */
export interface Request {
  requestId: string;
  /** Missing when no object of the layer's asks, but their manager. */
  uniqueId?: string;
  [member: string]: any;
}

/** The members of the returned object are the answer; nothing means done. */
export type Answer = (request: Request) => object | undefined;

export class LayerObject {
  readonly uniqueId: string;
  readonly #send: Send;
  #exists = false;

  constructor(uniqueId: string, send: Send) {
    this.uniqueId = uniqueId;
    this.#send = send;
  }

  get exists(): boolean {
    return this.#exists;
  }

  /** Has the layer make the object, unless it has it. */
  initialize(classId: string, options: object): void {
    if (!this.#exists) this.#tell("initialized", { classId, isFrontstageControl: false, options });
    this.#exists = true;
  }

  /** Has the layer make it as a control of the frontstage that opens, unless that has kept it. */
  open(classId: string, id: string, options: object): void {
    this.#tell("opened", { classId, id, options });
  }

  /** The argument is what the object's listeners get. */
  notify(notification: string, notificationArgs?: unknown): void {
    this.#tell("notification", { notification, notificationArgs });
  }

  #tell(message: string, content: object): void {
    this.#send("MobileVyl.Message.IConfigurable", { message, uniqueId: this.uniqueId, ...content });
  }
}
