/**
 * A browser of three hundred models in tiles, with all that a tile can tell: pictures, covers, change sets. Holding one brings
 * up its Delete button.
 */
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import type { ThumbnailTile } from "../../src/OstrelUi/tiles/ThumbnailTile.ts";
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

interface Model {
  name: string;
  creationDate: number;
  fileSize: number;
}

const longName = "Intake structure of the northern cooling water line, revision 7 as built.vornix";
const models = Array.from({ length: 300 }, (_, index): Model => {
  // 17 and 300 have no common factor, so each number from 1 to 300 turns up exactly once, out of
  // order: index 0 gives 1, index 1 gives 18, index 18 gives 7. Sorting therefore has a visible
  // effect.
  const number = ((index * 17) % 300) + 1;
  return {
    name: number % 10 === 4 ? `${number} ${longName}` : `Pump hall ${number}.vornix`,
    creationDate: Date.UTC(2024, number % 12, (number % 27) + 1),
    fileSize: (number % 40) * 1_000_000,
  };
});

export const browser: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiGridListView, OstrelUiGridListViewModeButton, OstrelUiSearchBox } = kit();
  // Deleting puts a new, shorter array in this variable and leaves models as it is, so the screen
  // starts with all three hundred again when it is next built.
  let shown = models;
  const items = new OstrelUiGridListView("workbench", null, 0);
  items.SetPlatformTargetId("browser");
  items.SetMinColumnWidth(300);
  items.SetMinimumHorizontalSpacing(8);
  items.SetVerticalSpacing(8);
  items.SetEmptyTitle("No models");
  items.SetEmptyDescription("They were all deleted.");
  items.SetEmptySearchTitle("No model of that name");
  // Runs again after each deletion: the list gets the current array first, and the filter is then
  // applied to it, so that a search stays in force.
  items.FetchItems = () => {
    items.SetItems(shown);
    items.UpdateFilteredItems();
  };
  items.CreateItemView = () => new OstrelUi.ThumbnailTile(false, items.GetMode(), true);
  items.ConfigureItemView = (view: MobileVylUiView, position) => {
    const tile = view as ThumbnailTile;
    const model: Model = items.GetItem(position);
    // Strips what stands before the first digit; parseInt then stops at the first character after
    // the number. "Pump hall 18.vornix" gives 18, and a long name such as "4 Intake structure"
    // gives 4, not the 7 of its revision.
    const number = Number.parseInt(model.name.replace(/\D*/, ""), 10);
    tile.ForgetItem();
    tile.SetName(model.name);
    tile.SetDeleteEnabled(true);
    tile.OnDeletePressed = () => {
      // Compares by identity, so only this very object goes, even if another had the same name.
      shown = shown.filter((other) => other !== model);
      items.FetchItems();
    };
    tile.SetExtraText(0, new Date(model.creationDate).toLocaleDateString("en"));
    tile.SetExtraText(1, OstrelUi.FileSizeString(model.fileSize));
    tile.SetExtraText(2, "A third line");
    tile.SetPlaceholderIconPath();
    // The remainders spread the looks over the tiles, and several can meet in one. Number 35 has
    // remainder 2 by three and gets the PDF icon; it also gets the cover text (by seven), a count
    // of 35 (by five) and the spinner (35 % 11 is 2).
    if (number % 3 === 0) tile.SetIconPath("download_light_32.png", true);
    else if (number % 3 === 1) tile.SetPlaceholderIconPath("documentvornix_64.png", 64);
    else tile.SetIconPath("documentpdf_128.png", false, 0, false, true);
    tile.SetCoverText(number % 7 === 0 ? "Expired 3/14/2024" : "");
    tile.SetChangeSetsCount(number % 5 === 0 ? number : 0);
    if (number % 5 === 1) tile.SetChangeSetsError({ Message: "No access", MessageTitle: "Error" }, true);
    if (number % 11 === 2) tile.StartChangeSetsSpinner();
    // No download takes place: the progress stays at 40 until the cancel button's handler below
    // sets it to null.
    tile.OnChangeSetsButtonPressed = () => {
      tile.StartChangeSetsOperation();
      tile.UpdateChangeSetsStatus(40, "Downloading 4 of 10");
    };
    tile.OnChangeSetsCancelButtonPressed = () => {
      tile.CancelChangeSetsOperation();
      tile.UpdateChangeSetsStatus(null, "Canceled");
      tile.HideChangeSetsMessage();
    };
    tile.OnPressed(() => OstrelUi.Alert(model.name));
  };

  const bar = new ui.MobileVylUiContainerView();
  bar.Configure({ height: 48, background: 0xeef0f3ff });
  const search = new OstrelUiSearchBox(OstrelUi.ColorScheme.Light);
  search.OnSearchValueChange = (text: string) => {
    items.ScrollToVerticalOffset(0);
    items.SetSearchText(text);
  };
  const mode = new OstrelUiGridListViewModeButton(items);
  // Labels and keys belong together by position, and the keys must be names of fields in Model.
  const sort = new OstrelUi.SortButton(
    items,
    null,
    ["Name", "Date", "Size"],
    ["name", "creationDate", "fileSize"],
  );
  mode.SetPlatformTargetId("mode");
  bar.FillH([search, 8, sort, mode], null, 0, 0, 0);
  search.AlignLeftToLeft(bar, 8);
  container.FillV([bar, items]);
  // Comes last, because the callbacks that fetch, create and fill the tiles have to be in place by
  // then.
  items.Refresh();
};
