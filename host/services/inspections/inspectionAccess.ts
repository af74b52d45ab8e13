/** The way to the inspections of the device: for whom, and how errors are told. */
import { records } from "../../bridge/records.ts";
import type { Inspector, Reference } from "../../inspections/description.ts";
import { InspectionError, InspectionServer } from "../../inspections/InspectionServer.ts";
import { inspections } from "../../inspections/index.ts";
import { type Handler, type ServiceContext, ServiceError } from "../service.ts";
import { inspectorKey } from "./inspectionState.ts";

/**
 * Goes out as WSErrorId with errors whose isLogInRefused is set; other errors carry no number.
 */
const logInRefused = 1;

/** What people read as an alert. */
export const describeError = (error: unknown) => ({
  type: "Inspection Server",
  description: error instanceof InspectionError ? error.message : "The request could not be answered.",
  ...(error instanceof InspectionError && error.isLogInRefused && { WSErrorId: logInRefused }),
});

async function connect({ delay }: ServiceContext): Promise<void> {
  if (inspections.isConnected) return;
  const { reference, inspections: samples } = await import("../../sample/inspections/index.ts");
  // Asked again because requests that come together all wait for the import. The first one back
  // connects, and the others keep its server instead of replacing it.
  if (!inspections.isConnected)
    inspections.connect(new InspectionServer(reference, samples(), records, (ms) => delay(ms)));
}
export const reference = (): Reference => inspections.server.reference;

/**
 * Undefined when nobody is logged in, and also when the stored number fits no inspector in the
 * server's list.
 */
export function inspectorOf({ store }: ServiceContext): Inspector | undefined {
  const id = store.get(inspectorKey);
  return reference().inspectors.find(({ USER_ID }) => USER_ID === id);
}

/** With the server's lists at hand. */
export const withServer =
  (answer: Handler): Handler =>
  async (data, context) => {
    try {
      await connect(context);
      return await answer(data, context);
    } catch (error) {
      // Errors of any other kind pass through unchanged, so they don't reach the page as an answer
      // of the inspection server.
      if (error instanceof InspectionError) throw new ServiceError({ responseInfo: describeError(error) });
      throw error;
    }
  };

/** For who is logged in, once what the device has is there. */
export const withInspections = (answer: Handler): Handler =>
  withServer(async (data, context) => {
    const refusal = new InspectionError("Please log in to the inspection server.", true);
    if (!inspectorOf(context)) throw refusal;
    await inspections.start();
    // The session may have ended while start was awaited, so this is asked after it and right
    // before the answer.
    if (context.isOver?.()) throw refusal;
    return answer(data, context);
  });
