/*
 * Checks that a photo goes to the form that was open when the user was asked for it, and to no
 * other. The mock of askForMedia hands its resolve function to choose, so the test decides whether
 * the form changes before the photo comes.
 */
import { expect, test, vi } from "vitest";
import type { ServedForm } from "../forms/description.ts";
import { forms } from "../forms/index.ts";
import type { Medium } from "../native/media/userMedia.ts";
import { giveMedia } from "./forms.ts";
import { askForMedia } from "./markup/media.ts";

vi.mock("../bridge/layer.ts");
vi.mock("./markup/media.ts");

const form = (id: string): ServedForm => ({
  id,
  definition: {},
  schema: {},
  record: {},
  isStoredAtOnce: false,
});

test("a photo that comes when another form is open is none of its", async () => {
  let choose = (_media: Medium[]) => {};
  vi.mocked(askForMedia).mockImplementation(() => new Promise((resolve) => (choose = resolve)));
  await forms.serve(form("pump"));
  for (const next of ["pump", "valve"]) {
    // Not awaited yet: it runs as far as askForMedia at once, so choose is set when it returns.
    const given = giveMedia("photos", false, "gallery");
    if (next === "valve") await forms.serve(form(next));
    choose([{ filePath: `/${next}.jpg`, mediaType: "photo" }]);
    await given;
    expect(forms.mediaOf("photos")).toEqual(next === "pump" ? ["/pump.jpg"] : []);
  }
});
