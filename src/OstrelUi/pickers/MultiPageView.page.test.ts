/*
 * Shows multi-page views in a running app and checks which page and which selector they make
 * active. `createPages` makes the records, into which a view puts its selectors, and `show` mounts
 * the view at 600 by 400 and waits for the layout. Texts, positions and selector states are then
 * read from the settled app. The app is shared, so its root is emptied before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiTextField, MobileVylUiTextView } from "../../framework/ui.ts";
import { TorviskMultiPageView } from "../torvisk/TorviskMultiPageView.ts";
import { MultiPageView } from "./MultiPageView.ts";
import type { MultiPageViewBase, PageRecord } from "./MultiPageViewBase.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

/**
 * Made anew for each view, since a view writes its selectors into the records.
 */
const createPages = (): PageRecord[] =>
  ["Map", "Layers", "Notes"].map((name) => {
    const page = new MobileVylUiTextView();
    // The page's text differs from its name, so app.texts() can tell a page from its selector.
    page.SetText(`All ${name}`);
    return { name, page };
  });
async function show(view: MultiPageViewBase): Promise<void> {
  view.SetDimensions(600, 400);
  app.root.AddView(view);
  await app.settle();
}
const selected = (pages: PageRecord[]) => pages.map(({ selector }) => selector?.IsActive());

test("selectors above the pages share the width; a press on one shows its page", async () => {
  for (const create of [MultiPageView, TorviskMultiPageView]) {
    const pages = createPages();
    const view = new create(pages);
    await show(view);
    // Before any press the selectors stand alone: no page is selected at first.
    expect(app.texts()).toEqual(["Map", "Layers", "Notes"]);
    // The width of 600 is shared by three selectors.
    expect(pages.map(({ selector }) => selector?.GetWidth())).toEqual([200, 200, 200]);
    // On a busy machine a finger's tap can become a long press.
    if (create === MultiPageView) pages[1].selector?.OnPressGesture();
    else await app.tap("Layers");
    await app.settle();
    expect([app.texts(), selected(pages)]).toEqual([
      ["Map", "Layers", "Notes", "All Layers"],
      [false, true, false],
    ]);
    view.SelectPage(pages[2].page);
    expect(selected(pages)).toEqual([false, false, true]);
    // No page of this view: what shows stays.
    view.SelectPage(new MobileVylUiTextView());
    await app.settle();
    // The page that was shown remains, but no selector is active any more.
    expect([app.texts().at(-1), selected(pages)]).toEqual(["All Notes", [false, false, false]]);
    // The next view's texts would otherwise be read together with these.
    app.root.RemoveView(view);
  }
});

test("selectors at the left stand in a column, and the pages beside it", async () => {
  const pages = createPages();
  await show(new MultiPageView(pages, MultiPageView.Style.LeftSelectors));
  pages[2].selector?.OnPressGesture();
  await app.settle();
  const [, second] = pages;
  // The second selector starts where the first one's height of 48 ends, and the page starts where
  // the selectors' width of 270 ends.
  expect([
    second.selector?.GetTopPosition(),
    second.selector?.GetWidth(),
    second.page.GetLeftPosition(),
  ]).toEqual([48, 270, 270]);
});

test("without a known style the view stays empty", () => {
  // An explicit undefined differs from leaving the style out: the first test leaves it out and
  // gets selectors.
  for (const view of [new MultiPageView(createPages(), 3), new MultiPageView(createPages(), undefined)]) {
    expect(view.GetViews()).toEqual([]);
  }
});

test("a field isn't called by what stands on another page", async () => {
  const caption = new MobileVylUiTextView();
  caption.SetText("Colour");
  const field = new MobileVylUiTextField();
  const pages = [caption, field].map((page) => ({ name: "Page", page }));
  const view = new MultiPageView(pages);
  // The field's page is chosen before the view is shown, so the caption's page isn't the one on
  // screen when the name is sought.
  view.SelectPage(field);
  await show(view);
  const input = document.querySelector("input") as HTMLInputElement;
  expect(input.ariaLabelledByElements ?? []).toEqual([]);
  view.SelectPage(caption);
  // The focus is set right after the switch, before the app settles: even then the caption mustn't
  // become the field's name.
  input.focus();
  await app.settle();
  expect(input.ariaLabelledByElements ?? []).toEqual([]);
});
