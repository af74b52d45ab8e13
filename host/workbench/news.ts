/** A news feed under a toolbar of its own. The first article opens through a sign-in page. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

export const news: SampleScreen = (container) => {
  const { OstrelUi, OstrelUiRSSView } = kit();
  const toolbar = new OstrelUi.Toolbar("News", [], null, true);
  toolbar.Attach(container);
  const refresh = { iconName: "refresh_dark_24.png" };
  const view = new OstrelUiRSSView(
    ["https://news.example.com/app"],
    OstrelUi.Toolbar,
    toolbar,
    refresh,
    null,
    true,
  );
  view.LeftTopCorner().Align(toolbar.LeftBottomCorner());
  view.RightBottomCorner().Align(container.RightBottomCorner());
  container.AddView(view);
};
