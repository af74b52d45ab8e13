/**
 * What the host is told to do with an inspection goes on when the page has closed. Whoever has left it hears of a failure wherever he
 * is by then; whoever opens the page again hears of it there.
 */
import { ListeningCarrier } from "../../../framework/bridge/ListeningCarrier.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { whenSessionEnds } from "../../../OstrelUi/services/session.ts";
import { textOf } from "../../../OstrelUi/widgets/table/tableCells.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { type Inspection, sent, type ValidationData } from "./records.ts";

export type Order = "ValidateInspection" | "SendInspection";

/** Of inspections whose page has closed, by their instance ids. */
const leftOrders = new Map<string, LeftOrder>();

/** The server has looked at the inspection and not taken it. Where it isn't on screen, its works say which one it is. */
export function tellRefusal({ validationErrors }: ValidationData = {}, worksReference?: unknown): void {
  const errors = recordsOf(validationErrors);
  const { ERROR_TEXT } = errors.find(({ ERROR_TYPE }) => ERROR_TYPE === "Error") ?? errors[0] ?? {};
  const reason = textOf(ERROR_TEXT) || "Inspection update failed";
  Alert([textOf(worksReference), reason].filter(Boolean).join(": "), null, "Sync Error");
}

class LeftOrder extends ListeningCarrier {
  readonly order: Order;
  readonly #inspection: Inspection;
  readonly #id: string;

  constructor(inspection: Inspection, id: string, order: Order, answer: Promise<unknown>) {
    super();
    this.#inspection = inspection;
    this.#id = id;
    this.order = order;
    leftOrders.set(id, this);
    this._UntilEnd(whenSessionEnds(() => this.End()));
    this._ListenToMessages("ZOV.Message.Signal.InspectionPushed", (signal) => this.#OnPushed(signal));
    this._TakeLatest(
      "order",
      answer,
      () => {},
      (error) => this.#Fail(error),
    );
  }
  End(): void {
    leftOrders.delete(this.#id);
    this._StopListening();
  }
  #Fail(error: unknown): void {
    this.End();
    if (error) ShowError(error);
    else tellRefusal({}, this.#inspection.WORKS_REF);
  }
  #OnPushed(signal: Message): void {
    const { inspection, success, error } = signal.GetData() ?? {};
    if (inspection?.$JxInstanceId !== this.#id) return;
    if (success === false) {
      this.#Fail(error);
      return;
    }
    if (this.order !== "SendInspection") {
      this.End();
      return;
    }
    const data = ask<ValidationData>("GetValidationData", { inspection: this.#inspection });
    const end = (report: ValidationData) => {
      this.End();
      if (report.validationReport?.STATE !== sent) tellRefusal(report, this.#inspection.WORKS_REF);
    };
    this._TakeLatest("report", data, end, () => this.End());
  }
}

/** Its page closes. `answer` is the host's to the order itself. */
export function leaveOrder(inspection: Inspection, order: Order, answer: Promise<unknown>): void {
  const { $JxInstanceId: id } = inspection;
  if (!id) return;
  leftOrders.get(id)?.End();
  new LeftOrder(inspection, id, order, answer);
}

/** Its page is there again, and will tell how it ends. */
export function takeOrderBack(id: string | null): Order | undefined {
  const left = leftOrders.get(id ?? "");
  left?.End();
  return left?.order;
}
