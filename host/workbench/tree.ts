/** A tree that the host fills, and one with nodes of its own. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Two trees share the container's width, each with one half. The left one gets its nodes through a
 * query to the host and reports what is selected in it; the right one is handed nested nodes
 * directly and then refreshed. Layout changes of the container set both widths again.
 */
const leaf = (displayLabel: string) => ({ displayLabel, childNodes: [] });

export const tree: SampleScreen = (container, ui) => {
  const { OstrelUiTreeView } = kit();
  const selected = new ui.MobileVylUiTextView();
  selected.Configure({ height: 32, text: { size: 14 } });
  selected.FitInView(container, 16, 0, 16, 0);

  const hosts = new OstrelUiTreeView();
  hosts.SetPlatformTargetId("hostTree");
  hosts.SetShouldDisplayChildNodeCount(true);
  // Labels are joined by commas. No ids give an empty string, which falls through to the fixed
  // text.
  hosts.OnNodeSelected = (ids) =>
    selected.SetText(ids.map((id) => hosts.GetNode(id).displayLabel).join(", ") || "Nothing selected");
  hosts.AlignTopToTop(container, 32);
  hosts.AlignLeftToLeft(container);
  hosts.AlignBottomToBottom(container);
  container.AddView(hosts);
  hosts.QueryRootNodes({ rootNodeQuery: "Sample.Query.Sites" });

  const own = new OstrelUiTreeView();
  own.SetPlatformTargetId("ownTree");
  own.AlignTopToTop(container, 32);
  own.AlignRightToRight(container);
  own.AlignBottomToBottom(container);
  container.AddView(own);
  own.SetTreeData([
    {
      displayLabel: "Pumps",
      childNodes: [
        { ...leaf("Pump 3"), nodeLevel: 2 },
        {
          displayLabel: "Spare parts",
          nodeLevel: 2,
          childNodes: [
            { ...leaf("Seal"), nodeLevel: 3 },
            { ...leaf("Impeller"), nodeLevel: 3 },
          ],
        },
      ],
    },
    leaf("Valves"),
  ]);
  own.Refresh();

  const fit = () => {
    // A container 800 wide gives each tree 400.
    const half = container.GetWidth() / 2;
    hosts.SetWidth(half);
    own.SetWidth(half);
  };
  container.RequestLayoutChangedCallback();
  container._Listen("ELC", fit);
};
