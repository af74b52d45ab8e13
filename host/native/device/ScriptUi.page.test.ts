/*
 * Checks how opening an address and copying a text work where the browser denies the usual way.
 * Each test replaces one browser feature, calls the app's context, and looks at what the page
 * shows or copies; the replacements are undone after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();
const context = app.ui.MobileVylUiContext.GetContext();

afterEach(() => {
  vi.restoreAllMocks();
});

test("where the browser refuses a new window, people press the address", async () => {
  vi.spyOn(window, "open").mockReturnValue(null);
  context.OpenUrl("https://help.example.com/pumps?page=2");
  await app.settle();
  const link = document.querySelector("dialog a") as HTMLAnchorElement;
  expect([link.href, link.target, link.rel]).toEqual([
    "https://help.example.com/pumps?page=2",
    "_blank",
    "noreferrer",
  ]);
  // Keeps the tap from opening a real window; the dialog has to close on the press all the same.
  link.addEventListener("click", (event) => event.preventDefault());
  await app.tap(link);
  expect(document.querySelector("dialog")).toBeNull();

  context.OpenUrl("javascript:alert(1)");
  await app.settle();
  expect(document.querySelector("dialog")).toBeNull();
});

test("a text is copied also on a page that has no clipboard of its own, and the focus stays", async () => {
  vi.spyOn(navigator, "clipboard", "get").mockReturnValue(undefined as unknown as Clipboard);
  const field = document.createElement("input");
  document.body.append(field);
  const copied: unknown[] = [];
  const onCopy = ({ target }: Event) => copied.push((target as HTMLTextAreaElement).value);
  document.addEventListener("copy", onCopy, { once: true });
  // Browsers may let a page copy only while the user does something, so the call is made within a
  // real key event.
  field.addEventListener("keydown", () => context.CopyText("P-101\nSeal"), { once: true });
  field.focus();
  await app.type("a");
  expect(copied).toEqual(["P-101\nSeal"]);
  expect(document.activeElement).toBe(field);
  field.remove();
});
