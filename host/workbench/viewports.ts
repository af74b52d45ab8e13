/** Several views of one model side by side. Its own button turns them on and off. */
import type { SampleScreen } from "./index.ts";

/** By view index. */
const viewIds = [201, 202, 203];

export const viewports: SampleScreen = (container, ui) => {
  const viewports = new ui.MobileVylUiVylViewSet();
  viewports.LeftTopCorner().Align(container.LeftTopCorner());
  viewports.RightBottomCorner().Align(container.RightBottomCorner());
  viewports.RegisterMessageListener("viewport_created", (_viewIndex, viewport) => {
    viewport.SetBackgroundColor(238, 241, 243);
  });
  container.AddView(viewports);
  for (const [viewIndex, viewId] of viewIds.entries()) viewports.GetViewport(viewIndex).Open(viewId);
};
