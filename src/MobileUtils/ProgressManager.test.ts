import { expect, test, vi } from "vitest";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { ProgressManager } from "./ProgressManager.ts";

const manager = new ProgressManager();
const signal = (name: string, data?: unknown) =>
  MobileVyl.Messages._OnMessageReceived(`MU.ProgressHandler.${name}`, JSON.stringify(data));
const report = (data: object) => signal("Progress", { Data: data });

/** Listens to an item and writes down what it hears. */
function listen(itemId: string) {
  const heard: unknown[] = [];
  const onProgress = vi.fn(({ action, value }) => heard.push([action, value]));
  const onFinished = vi.fn(({ action }) => heard.push([action, "finished"]));
  manager.RegisterCallbacks(itemId, onProgress, onFinished);
  return { heard, onProgress, onFinished };
}

test("listeners hear the most urgent kind of work on their item", () => {
  const { heard } = listen("a");
  const steps: [string, unknown][] = [
    ["Retrieve", 0.3],
    ["Favorite", 0.1],
    ["Retrieve", 0.5],
    ["Sync", 0.9],
    ["Sync", "Finalize"],
    ["Favorite", "Finalize"],
    ["Retrieve", 0.6],
    ["Retrieve", "Finalize"],
    ["Retrieve", "Finalize"],
  ];
  for (const [Action, Progress] of steps) report({ Id: "a", Action, Progress });
  expect(heard).toEqual([
    ["Retrieve", 0.3],
    ["Favorite", 0.1],
    ["Favorite", "finished"],
    ["Retrieve", 0.6],
    ["Retrieve", "finished"],
  ]);
  expect(manager.GetItemProgress("a")).toBeNull();
  expect(manager._progressMap.size).toBe(0);
});

test("a report fills in what it leaves out, and may tell of a file inside the item", () => {
  const folder = listen("folder");
  const file = listen("file");
  report({ Id: "folder", Action: "Sync", Label: "", CurrentFileItemId: "file", CurrentFileValue: 0.5 });
  expect(folder.onProgress).toHaveBeenCalledWith({ itemId: "folder", action: "Sync", value: 0, label: null });
  expect(file.onProgress).toHaveBeenCalledWith({ itemId: "file", action: "Sync", value: 0.5, label: null });
  signal("Progress");
  expect(folder.onProgress).toHaveBeenCalledOnce();
});

test("a new listener hears at once how far the work is; one that leaves while told disturbs nobody", () => {
  report({ Id: "b", Action: "Sync", Progress: 0.2 });
  const leaving = vi.fn(() => manager.UnregisterCallbacks("b", null, leaving));
  manager.RegisterCallbacks("b", null, leaving);
  const { heard } = listen("b");
  expect(heard).toEqual([["Sync", 0.2]]);
  report({ Id: "b", Action: "Sync", Progress: "Finalize" });
  report({ Id: "b", Action: "Sync", Progress: 1 });
  report({ Id: "b", Action: "Sync", Progress: "Finalize" });
  expect(heard.filter((entry) => String(entry).endsWith("finished"))).toHaveLength(2);
  expect(leaving).toHaveBeenCalledOnce();
});

test("work that has ended is forgotten, also when a listener fails", () => {
  manager.RegisterCallbacks("c", null, () => {
    throw new Error("no");
  });
  report({ Id: "c", Action: "Sync", Progress: 0.2 });
  expect(() => report({ Id: "c", Action: "Sync", Progress: "Finalize" })).toThrow();
  expect(manager.GetItemProgress("c")).toBeNull();
});

test("the task count follows the host's signals and the layer's own tasks", () => {
  const counts: number[] = [];
  let end = () => {};
  // A listener may end the task once more.
  const onCount = (count: number) => {
    counts.push(count);
    if (count === 1) end();
  };
  manager.AddTasksCountListener(onCount);
  signal("TaskInProgress");
  end = manager.StartTask();
  end();
  end();
  signal("TaskFinished");
  signal("TaskFinished");
  manager.RemoveTasksCountListener(onCount);
  signal("TaskInProgress");
  expect(counts).toEqual([0, 1, 2, 1, 0, -1]);
});
