/*
 * Starts the host in the page, loads the app's entry module, then waits until an element carrying
 * one model's picture turns up.
 */
import { expect, test, vi } from "vitest";
import { startHost } from "../start.ts";

test("models have their pictures also when the first page that opens lists them", async () => {
  document.body.style.cssText = "margin: 0; height: 100vh";
  const host = startHost({ page: document.body, language: "en", device: "tablet", thumbnails: true });
  await import("../../src/main.ts");
  host.begin();
  host.startApp("open");
  // Looked up anew at each poll, since the element comes late.
  const picture = () => document.querySelector('[data-picture="pump house"]');
  // A busy machine takes its time to draw.
  await vi.waitFor(() => expect(picture()).not.toBeNull(), { timeout: 80_000 });
}, 90_000);
