/*
 * Drives one Markup, and at times a second one, on records in memory and checks what people see
 * against what is kept. The helper loads a file, creates a redline and opens it, since only edits
 * of an open redline can be undone; it also gathers the events. A second Markup on the same
 * records plays a reload or another tab. The calls that cause a write don't wait for it, so
 * several tests let the writes settle before they look at the outcome.
 */
import { expect, test } from "vitest";
import { memoryRecords } from "../../test/support/memoryRecords.ts";
import type { MarkupElement } from "./description.ts";
import { Markup, type MarkupEvent } from "./Markup.ts";

const place: Pick<MarkupElement, "isFlat" | "plane" | "points"> = {
  isFlat: true,
  plane: { origin: [0, 0, 0], right: [1, 0, 0], up: [0, 1, 0], pixelSize: 0.1 },
  points: [
    [0, 0],
    [2, 1],
  ],
};

/** All that was written is kept by then, or refused. */
const settled = () => new Promise((resolve) => setTimeout(resolve));

async function start() {
  const records = memoryRecords();
  const markup = new Markup(records);
  const events: MarkupEvent[] = [];
  markup.onChange((event) => events.push(event));
  await markup.load("site.ivyl");
  const redline = markup.create("Leaks");
  markup.edit(redline.id);
  const draw = (type: MarkupElement["type"] = "line") => {
    // An empty look, so that the element has the defaults of its type.
    const element = markup.begin(type, place, {});
    markup.put(element);
    return element.id;
  };
  // Empties the list, so that each call of names gives only what has happened since the last.
  return { records, markup, events, redline, draw, names: () => events.splice(0).map(({ about }) => about) };
}

test("after a reload everything is as it was drawn, edited and deleted, also after undo and redo", async () => {
  const { records, markup, redline, draw } = await start();
  const [first, second, third] = [draw(), draw("text"), draw()];
  markup.change(first, { color: 255 });
  markup.delete(second);
  markup.delete(third);
  markup.undo();
  // The first and the third: the step back has brought the third one again.
  const picture = markup.shownElements;
  const reload = async () => {
    const other = new Markup(records);
    await other.load("site.ivyl");
    return other;
  };
  expect((await reload()).shownElements).toEqual(picture);
  expect((await reload()).redlines).toEqual([redline]);

  // Five steps are left, so that the last four times find nothing to undo and must change nothing.
  for (let step = 0; step < 9; step++) markup.undo();
  expect((await reload()).shownElements).toEqual([]);
  for (let step = 0; step < 9; step++) markup.redo();
  // Redoing includes the deletion of the third, which leaves the first, in its new color.
  expect((await reload()).shownElements).toEqual([picture[0]]);
});

test("typing is one step back, choosing twice is two, and an edit without a change is none", async () => {
  const { markup, draw } = await start();
  const id = draw("dimension");
  // Edits of this field merge without a limit of time: the three become one step from an empty
  // label to 2.5.
  for (const label of ["2", "2.", "2.5"]) markup.change(id, { label });
  markup.change(id, { color: 1 });
  // Back at the empty text the step has changed nothing and is dropped.
  for (const description of ["a", ""]) markup.change(id, { description });
  markup.change(id, { color: 2 });
  markup.change(id, { color: 2 });
  // In the order of the steps back: the color before the last one, then the default of a new
  // element.
  const colors = [1, 211 | (10 << 8) | (10 << 16)];
  for (const color of colors) {
    markup.undo();
    expect(markup.element(id)?.info).toMatchObject({ color, label: "2.5" });
  }
  markup.undo();
  expect(markup.element(id)?.info.label).toBe("");
  markup.undo();
  expect(markup.element(id)).toBeUndefined();
  markup.redo();
  // A new edit ends what could be redone.
  markup.change(id, { label: "3" });
  markup.redo();
  expect(markup.element(id)?.info.label).toBe("3");
});

test("an undo tells of the selected element when it has changed or is gone", async () => {
  const { markup, draw, names } = await start();
  const [first, second] = [draw(), draw()];
  markup.select(first);
  markup.change(first, { description: "leaks" });
  markup.change(second, { description: "too" });
  names();
  markup.undo();
  expect(names()).not.toContain("selection");
  markup.undo();
  expect(names()).toContain("selection");
  expect(markup.selected?.info.description).toBe("");
  markup.undo();
  markup.undo();
  expect(markup.selected).toBeNull();
  expect(names()).toContain("selection");
});

test("photos go when the editor has closed and nothing names them", async () => {
  const { markup, draw, events, redline } = await start();
  const photo = (fileName: string) => ({ fileName, mediaType: "photo" as const });
  const id = draw();
  markup.change(id, { imageFilePaths: [photo("a"), photo("b")] });
  // Replacing the list sets both a and b aside; only closing finds out that b is still named.
  markup.change(id, { imageFilePaths: [photo("b")] });
  markup.delete(id);
  markup.undo();
  markup.update(redline.id, { redlineImageFilePaths: [photo("c")] });
  markup.update(redline.id, { redlineImageFilePaths: [] });
  // While the redline is open, an undo could still bring photos back.
  expect(events.some(({ about }) => about === "unused")).toBe(false);
  markup.close();
  // The element that came back names b, so only a and c are told.
  expect(events).toContainEqual({ about: "unused", files: ["a", "c"] });
});

test("what comes from elsewhere overwrites nothing", async () => {
  const { markup, redline, draw } = await start();
  draw();
  const copy = markup.add({ redline, elements: markup.elementsOf(redline.id) });
  expect(markup.redlines.map(({ id }) => id)).toEqual([redline.id, copy.id]);
  expect(copy.id).not.toBe(redline.id);
  expect(new Set(markup.shownElements.map(({ id }) => id)).size).toBe(2);
});

test("what can't be read stays as it is: samples replace nothing, and one damaged record costs no other", async () => {
  const { records, markup, redline, draw, events } = await start();
  const [first, second] = [draw(), draw()];
  const samples = () => [{ redline: { ...redline, title: "Sample" }, elements: [] }];
  const open = async () => {
    // Loading the file that is already loaded does nothing, hence the other one in between.
    await markup.load("other.ivyl");
    await markup.load("site.ivyl", samples);
    return markup.redlines.map(({ title }) => title);
  };
  const { getAll } = records;
  let failures = 1;
  records.getAll = async (start) => {
    // Counts down, so that only the first so many reads of this file fail.
    if (start.includes("site") && failures-- > 0) throw new Error("locked");
    return getAll(start);
  };
  expect(await open()).toEqual(["Leaks"]);
  failures = Number.POSITIVE_INFINITY;
  // A failed read counts as an empty list, not as a file that was never opened; otherwise the
  // sample would be here.
  expect(await open()).toEqual([]);
  const told = events.map(({ about }) => about).filter((about) => about.startsWith("un"));
  expect(told).toEqual(["unread"]);
  // Cuts the first character off the record that names the first element, to damage just that one.
  records.getAll = async (start) =>
    (await getAll(start)).map((text) => (text.includes(first) ? text.slice(1) : text));
  expect(await open()).toEqual(["Leaks"]);
  expect(markup.shownElements.map(({ id }) => id)).toEqual([second]);
});

test("what the browser refuses once is kept all the same, and replaces nothing newer", async () => {
  const { records, markup, draw, events } = await start();
  const { set } = records;
  let failures = 0;
  records.set = async (key, value) => {
    if (failures-- > 0) throw new Error("busy");
    return set(key, value);
  };
  failures = 1;
  const id = draw("dimension");
  await settled();
  failures = 1;
  markup.change(id, { label: "2" });
  markup.change(id, { label: "2.5" });
  failures = 1;
  // The write of the drawing is refused and the deletion follows: nothing may bring the element
  // back afterwards.
  markup.delete(draw());
  await settled();
  const other = new Markup(records);
  await other.load("site.ivyl");
  expect(other.shownElements).toEqual(markup.shownElements);
  expect(events).not.toContainEqual({ about: "unsaved" });
});

test("samples come once, and people draw on when nothing can be kept", async () => {
  const { records, markup, events, redline, draw } = await start();
  const samples = () => [{ redline, elements: [] }];
  await markup.load("other.ivyl", samples);
  expect(markup.redlines).toHaveLength(1);
  markup.remove([redline.id]);
  await markup.load("site.ivyl", samples);
  await markup.load("other.ivyl", samples);
  // A file whose redlines were all deleted was opened before, so that it gets no samples again.
  expect(markup.redlines).toHaveLength(0);

  records.set = async () => {
    throw new Error("full");
  };
  markup.edit(markup.create("Full").id);
  draw();
  draw();
  await settled();
  expect(markup.shownElements).toHaveLength(2);
  expect(events.filter(({ about }) => about === "unsaved")).toHaveLength(1);
});

test("what other tabs have kept counts here, and nothing is lost that only this one has", async () => {
  const { records, markup, redline, draw } = await start();
  const drawn = draw();
  await settled();
  const other = new Markup(records);
  await other.load("site.ivyl");
  const photo = { fileName: "leak.jpg", mediaType: "photo", imageTitle: "", description: "" } as const;
  other.update(redline.id, { redlineImageFilePaths: [photo] });
  const added = other.create("Cracks");
  await settled();
  await markup.follow();
  // The redline is saved whole, so the title must be put onto the one that has the photo by now.
  markup.update(redline.id, { title: "Leak" });
  expect(markup.redlines).toEqual([{ ...redline, title: "Leak", redlineImageFilePaths: [photo] }, added]);

  records.set = () => Promise.reject(new Error("The disk is full"));
  const unkept = markup.create("Rust");
  await settled();
  // The records know nothing of Rust, yet following must not take it for deleted elsewhere.
  await markup.follow();
  expect([markup.redline(unkept.id), markup.element(drawn)]).not.toContain(undefined);
});

test("what people do while other tabs' redlines are read stays, also in one that was deleted there", async () => {
  const { records, markup, redline, draw } = await start();
  const rust = markup.create("Rust");
  await settled();
  const other = new Markup(records);
  await other.load("site.ivyl");
  other.remove([redline.id]);
  await settled();
  const { getAll, set } = records;
  // As in the browser, which does one after the other.
  records.set = (key, value) => settled().then(() => set(key, value));
  records.getAll = async (start) => {
    const kept = await getAll(start);
    // Between reading and the answer: what was read is already out of date when it arrives.
    markup.update(rust.id, { title: "Rusty" });
    draw();
    return kept;
  };
  await markup.follow();
  expect(markup.redline(rust.id)?.title).toBe("Rusty");
  records.getAll = getAll;
  await settled();
  await markup.follow();
  // Following adds the open redline again after its deletion in the other tab, so that this
  // element is kept with it.
  draw();
  await settled();
  const later = new Markup(records);
  await later.load("site.ivyl");
  expect(later.shownElements).toEqual(markup.shownElements);
  // Two empty lists would be equal, too: both elements, the one drawn during the reading and the
  // one after it, must be there.
  expect(later.shownElements).toHaveLength(2);
});
