/** The kit's widgets that are used by hand all day: search, choices. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Shows a search over a fixed list and several pickers, stacked in one scrolling page. The search
 * box rewrites the text of found matches, while the pickers made by the helper and the segments
 * share one line of text at the bottom, so the latest choice replaces the one before. The names
 * here are both the first content of the list and what the search filters.
 */
const assets = ["Pump 3, hall B", "Valve 17", "Heat exchanger", "Fire door 2.04", "Pump 4, hall C"];

export const widgets: SampleScreen = (container, ui) => {
  const { OstrelUi, MobileVylUiHorizontalPicker, OstrelUiSearchBox, OstrelUiSegmentedButton } = kit();
  const { Light } = OstrelUi.ColorScheme;
  const { SmallMargin, MediumMargin } = OstrelUi.LayoutScheme.current;

  const text = (value: string) => {
    const view = new ui.MobileVylUiTextView();
    view.Configure({ text: { text: value, size: 16, color: Light.ForegroundColor } });
    view.SetIsMultiline(true);
    view.GetHeightFromPlatformTarget();
    return view;
  };

  const found = text(assets.join("\n"));
  const searchBox = new OstrelUiSearchBox();
  searchBox.SetPlatformTargetId("searchBox");
  searchBox.OnSearchValueChange = (value) => {
    // Case and outer spaces don't count: " PUMP " finds "Pump 3, hall B" and "Pump 4, hall C". An
    // empty search is part of every name, so it brings the whole list back.
    const matches = assets.filter((name) => name.toLowerCase().includes(value.trim().toLowerCase()));
    // No matches join to an empty string, which is falsy, so the fallback shows.
    found.SetText(matches.join("\n") || "Nothing found");
  };

  const picked = text("");
  const picker = (id: string, width: number, scheme = Light) => {
    const view = new MobileVylUiHorizontalPicker();
    view.Configure({ id, width, height: 32 });
    view.ConfigureFromTheme(scheme);
    // The id tells the pickers apart in the shared line, as in "titles: 1" for the second choice.
    view.OnChoicePicked = (index) => picked.SetText(`${id}: ${index}`);
    return view;
  };
  const titles = picker("titles", 255);
  titles.SetTitles("Small", "Medium", "Large");
  // Made without the helper: it gets no width, no colour scheme and no handler, so picking here
  // leaves the shared line as it was.
  const wide = new MobileVylUiHorizontalPicker();
  wide.Configure({ id: "wide", height: 32 });
  wide.SetTitles("Search Model", "Search View");
  // The cast only satisfies the parameter's type, which is inferred from the light scheme; the
  // dark one is passed at run time.
  const icons = picker("icons", 137, OstrelUi.ColorScheme.Dark as typeof Light);
  icons.SetIcons("size_small_24.png", "size_medium_24.png", "size_large_24.png", "size_actual_24.png");
  icons.SetTooltips("Small", "Medium", "Large", "Actual size");
  const pens = picker("pens", 81);
  pens.SetIcons("pen_32.png", "highlighter_32.png");
  pens.SelectChoice(-1);

  const segments = new OstrelUiSegmentedButton(["Details", "Inspections"], 110);
  segments.SetSegmentHeight(32);
  segments.OnItemSelected = (index) => picked.SetText(`segment ${index}`);
  segments.SetSelectedSegment(0);
  const strip = new ui.MobileVylUiContainerView();
  strip.Configure({ height: 32 });
  strip.FillH([segments], 0, 0, null, 0);

  const small = new ui.MobileVylUiContainerView();
  small.Configure({ height: 48, background: Light.ToolbarBackgroundColor });
  small.FillH([icons, MediumMargin, pens], SmallMargin, SmallMargin, null, SmallMargin);
  const choices = new ui.MobileVylUiContainerView();
  choices.Configure({ height: 32 });
  choices.FillH([titles], 0, 0, null, 0);

  const page = new ui.MobileVylUiVerticalScrollView();
  page.FillV(
    [
      searchBox,
      SmallMargin,
      found,
      MediumMargin,
      wide,
      MediumMargin,
      choices,
      MediumMargin,
      small,
      MediumMargin,
      strip,
      picked,
    ],
    MediumMargin,
    MediumMargin,
    MediumMargin,
    null,
  );
  page.FitInView(container);
};
