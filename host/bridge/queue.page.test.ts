/*
 * With posting stubbed out, the added call loses its wake-up, so only a `pageshow` event with
 * `persisted` set can make the queue run it.
 */
import { expect, test, vi } from "vitest";
import { queue } from "./queue.ts";

test("what waits is called also when the browser has dropped its messages while people had left the page", async () => {
  const call = vi.fn();
  const post = vi.spyOn(MessagePort.prototype, "postMessage").mockReturnValue(undefined);
  queue.add("call", call);
  post.mockRestore();
  dispatchEvent(new PageTransitionEvent("pageshow", { persisted: true }));
  await vi.waitFor(() => expect(call).toHaveBeenCalledOnce());
});
