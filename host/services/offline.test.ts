/*
 * Asks for the same two services before and after their module can be loaded, to show that a
 * failed load is reported in each service's own form of reply and isn't kept for good.
 */
import { expect, test, vi } from "vitest";
import { answer } from "./index.ts";
import type { ServiceContext } from "./service.ts";

/**
 * Hoisted because `vi.mock` is lifted above the imports, and its factory reads this flag.
 */
const network = vi.hoisted(() => ({ isThere: false }));
vi.mock("./others.ts", () => {
  if (!network.isThere) throw new TypeError("Failed to fetch");
  return {
    utilityServices: { GetRSSData: () => "news" },
    busServices: { "MVC.Request.Search": () => 1 },
    namedServices: {},
  };
});

test("requests fail while the host's other services can't be fetched, and are answered once they can", async () => {
  const ask = () =>
    Promise.all([
      answer("GetRSSData", { Id: "1", Data: {} }, {} as ServiceContext),
      answer("MVC.Request.Search", {}, {} as ServiceContext),
    ]);
  const error = { Message: "There is no network." };
  expect(await ask()).toMatchObject([
    { status: "success", message: { Id: "1", Error: error } },
    { status: "error", data: error },
  ]);
  network.isThere = true;
  expect(await ask()).toEqual([
    { status: "success", message: { Id: "1", Data: "news" } },
    { status: "success", data: 1 },
  ]);
});
