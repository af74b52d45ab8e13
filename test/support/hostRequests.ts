/**
 * The requests that the layer sends to its host, for tests in Node that answer them when and as they like: after
 * `kitHost.ts`.
 */
import { host } from "./recordingHost.ts";

export interface HostRequest {
  /** The message's type, or the name of the application's query. */
  name: string;
  data: any;
  succeed(data?: unknown): Promise<void>;
  fail(data?: unknown): Promise<void>;
}

export const settled = () => new Promise<void>((resolve) => setTimeout(resolve));

/** A signal of the host's. */
export async function signal(type: string, data?: unknown): Promise<void> {
  host.layer.__onMobileVylMessageReceived(type, data === undefined ? undefined : JSON.stringify(data));
  await settled();
}

/** Those that were sent since the last call, in order. */
export function takeRequests(): HostRequest[] {
  return host.take("__sendMobileVylMessageToWorkThread").map(([, type, text]) => {
    const { __mobilevyl_message_id, __mobilevyl_message_data: data } = JSON.parse(String(text));
    const answer = (status: string) => (reply?: unknown) =>
      signal("__mobilevyl_response_message", {
        __mobilevyl_message_id,
        __mobilevyl_message_response_status: status,
        __mobilevyl_message_data: reply ?? null,
      });
    return {
      name: data?.requestType ?? String(type),
      data,
      succeed: answer("success"),
      fail: answer("error"),
    };
  });
}

/** The one of that name; the others are dropped. */
export function takeRequest(name: string): HostRequest {
  const found = takeRequests().find((request) => request.name.endsWith(name));
  if (!found) throw new Error(`Nobody asked for ${name}`);
  return found;
}
