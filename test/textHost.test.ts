/** The documents are enough for a host: one that was written from them opens the app with its first screen. */
import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";
import { TextHost } from "./textHost.ts";

const read = (path: string) => readFileSync(new URL(`../dist/${path}`, import.meta.url), "utf8");

test("the app starts, shows its tool bars and starts a tool", async () => {
  const texts = JSON.parse(read("assets/texts/en.json"));
  const items: Record<string, object> = {
    look: { id: "look", type: "Task", _itemIds: ["rotate", "pan"] },
    rotate: { id: "rotate", type: "Tool", tooltip: "Rotate" },
    pan: { id: "pan", type: "Tool", tooltip: "Pan" },
  };
  const active = new Set(["look"]);
  const controls = [
    { id: "tools", classId: "TaskManager", items: [{ taskId: "look" }], defaultTask: "look" },
  ];

  // The type is written out because the callback uses `host` itself, which TypeScript couldn't
  // infer from its own initializer.
  const host: TextHost = new TextHost(read("layer.js"), (action, data) => {
    const { requestId, itemRequestId, itemId } = data;
    if (action === "getLocalizedStringsRequest") return texts[data.nameSpace];
    if (requestId === "openFrontstage") {
      host.open(data.frontstageId, controls);
      // Signals are delivered in the order they were sent, so this one comes after the screen's
      // "opened".
      host.notify("tools", "itemStarted", "look");
    }
    if (requestId === "getActiveTaskId") return { taskId: "look" };
    if (requestId === "getItem") return { item: items[itemId] };
    if (itemRequestId === "start") {
      active.add(itemId);
      host.notify("tools", "itemStarted", itemId);
    }
    // Without a `requestId` this gives undefined, which the host reports as a failed action.
    // Otherwise `isActive` follows the set: true for "look" from the start, for "pan" only once it
    // was started.
    return requestId && { isVisible: true, isEnabled: true, isActive: active.has(itemId) };
  });

  await vi.waitFor(() => expect(host.lines).toEqual(["Open menu", "Rotate", "Pan"]));
  host.tap("Pan");
  // No wait is needed, since the tap and the layer's request to start the tool run in one go. A
  // set keeps the order of adding, hence "look" first.
  expect([...active]).toEqual(["look", "pan"]);
});
