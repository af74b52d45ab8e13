/** Spinners of every size, a bar that fills, pages with their dots, and drop-downs that open downwards and upwards. */
import type { MobileVylUiContainerView } from "../../src/framework/ui.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";
import type { Ui } from "./ui.ts";

/**
 * Lays out the indicators in a scrolling page, group by group. The pages and their dots are wired
 * to each other in `addPages`, and each drop-down writes what was chosen into one shared text view
 * above them. The callbacks of a view are set before its count, because the count is what tells it
 * how many children to ask them for.
 */
export const indicators: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, newLine } = flowIn(page);

  const { Small, Normal, Large } = ui.enums.ActivityIndicatorViewStyle;
  for (const style of [Small, Normal, Large]) {
    // The style belongs to the class and not to one spinner, so it is set ahead of each
    // constructor. Large stays in force after the loop.
    ui.MobileVylUiActivityIndicatorView.SetStyle(style);
    const spinner = add(new ui.MobileVylUiActivityIndicatorView(), 80, 80);
    spinner.SetPlatformTargetId(`spinner ${style}`);
    spinner.StartAnimating();
  }
  const bar = add(new ui.MobileVylUiProgressBarView(), 200, 80);
  bar.SetPlatformTargetId("progress");
  bar.SetProgress(40);
  newLine();

  addPages(ui, add);
  newLine();

  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Choose something");
  newLine();
  for (const name of ["Material", "Upwards", "Two"]) {
    const dropDown = add(new ui.MobileVylUiDropDownControl(), 200, 44);
    dropDown.SetPlatformTargetId(name);
    // "Two" gets only Concrete and Steel, the other two get all six names. The array is new in
    // each turn of the loop, so every drop-down's callbacks read their own options.
    const options = ["Concrete", "Steel", "Timber", "Glass", "Brick", "Stone"].slice(
      0,
      name === "Two" ? 2 : 6,
    );
    dropDown.OnCreateOptionView = () => {
      const text = new ui.MobileVylUiTextView();
      text.SetTextPadding(16, 0, 16, 0);
      return text;
    };
    dropDown.OnConfigureOptionView = (view, position) =>
      (view as InstanceType<Ui["MobileVylUiTextView"]>).SetText(options[position]);
    dropDown.OnOptionSelected = (index) => report.SetText(`${name}: ${options[index]}`);
    dropDown.SetOptionHeight(44);
    dropDown.SetOpenUpwards(name === "Upwards");
    dropDown.SetOptionCount(options.length);
    dropDown.SetPlaceholderText(name);
  }
};

/**
 * Builds five pages and five dots and keeps them in step both ways: a page change moves the dots,
 * and a press on the dots moves the pages.
 */
function addPages(ui: Ui, add: ReturnType<typeof flowIn>["add"]): void {
  const pages = add(new ui.MobileVylUiPagedHorizontalScrollView(), 320, 180);
  pages.SetPlatformTargetId("pages");
  pages.CreatePageView = (position) => {
    const page: MobileVylUiContainerView = new ui.MobileVylUiContainerView();
    // The colour shifts with the position: page 0 is (60, 130, 200) and page 4 is (180, 130, 120).
    // Position 7 would take red to 270, past the limit of 255, so more than seven pages need
    // another formula.
    page.SetBackgroundColor(60 + 30 * position, 130, 200 - 20 * position);
    const text = new ui.MobileVylUiTextView();
    page.AddView(text);
    text.SetText(`Page ${position + 1}`);
    text.SetTextColor(255, 255, 255);
    text.SetTextSize(24);
    text.SetInset(16);
    return page;
  };
  const dots = new ui.MobileVylUiPageIndicatorView();
  // The size is read before `add`, which wants one, so the dots keep the size they were made with.
  const size = [dots.GetWidth(), dots.GetHeight()];
  add(dots, size[0], size[1]);
  dots.SetPlatformTargetId("dots");
  dots.SetBackgroundColor(60, 67, 74);
  dots.SetPageCount(5);
  dots.SetCurrentPage(0);
  pages.OnPageChanged = (page) => dots.SetCurrentPage(page);
  dots.OnIndicatorPressGesture = () => pages.SetCurrentPage(dots.GetCurrentPage());
  // Comes after the callbacks are in place. The number has to match the count given to the dots,
  // or the two would run apart.
  pages.SetPageCount(5);
}
