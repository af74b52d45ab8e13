/**
 * Sample screens for looking at the framework's views: `?screen=NAME` opens one, `?screen=` lists them. Each is written as
 * a host's script would be, with the classes that the layer publishes.
 */
import type { Frontstage } from "../../src/framework/screens/Frontstage.ts";
import type { MobileVylUiContainerView } from "../../src/framework/ui.ts";
import { alignment } from "./alignment.ts";
import { appWidgets } from "./appWidgets.ts";
import { browser } from "./browser.ts";
import { buttons } from "./buttons.ts";
import { choosing } from "./choosing.ts";
import { controls } from "./controls.ts";
import { dialogs } from "./dialogs.ts";
import { formScreen } from "./forms.ts";
import { help } from "./help.ts";
import { hostPages } from "./hostPages.ts";
import { images } from "./images.ts";
import { indicators } from "./indicators.ts";
import { issuesScreen } from "./issues/issues.ts";
import { punchListScreen } from "./issues/punchList.ts";
import { kitViews } from "./kit.ts";
import { kitDrawers } from "./kitDrawers.ts";
import { kitFields } from "./kitFields.ts";
import { addTitle, showLinks } from "./links.ts";
import { lists } from "./lists.ts";
import { map } from "./map.ts";
import { markupTools } from "./markupTools.ts";
import { media } from "./media.ts";
import { model } from "./model.ts";
import { modelPicker } from "./modelPicker.ts";
import { news } from "./news.ts";
import { overlays } from "./overlays.ts";
import { pickers } from "./pickers.ts";
import { projects } from "./projects.ts";
import { rows } from "./rows.ts";
import { scrolling } from "./scrolling.ts";
import { settings } from "./settings.ts";
import { shell } from "./shell.ts";
import { signIn } from "./signIn.ts";
import { table } from "./table.ts";
import { text } from "./text.ts";
import { torvisk } from "./torvisk.ts";
import { touch } from "./touch.ts";
import { tree } from "./tree.ts";
import { type Ui, ui } from "./ui.ts";
import { viewports } from "./viewports.ts";
import { web } from "./web.ts";
import { widgets } from "./widgets.ts";

/** Puts its views into the container. */
export type SampleScreen = (container: MobileVylUiContainerView, ui: Ui) => void;

/** A new screen takes its place here. */
const screens: Record<string, SampleScreen> = {
  alignment,
  scrolling,
  touch,
  rows,
  images,
  buttons,
  text,
  lists,
  controls,
  indicators,
  dialogs,
  kit: kitViews,
  overlays,
  torvisk,
  kitFields,
  kitDrawers,
  web,
  model,
  markupTools,
  viewports,
  map,
  widgets,
  pickers,
  browser,
  choosing,
  table,
  modelPicker,
  projects,
  settings,
  signIn,
  help,
  tree,
  media,
  news,
};

/** Those that show a part of the app itself: they open in its first frontstage. */
const appScreens: Record<string, SampleScreen> = {
  appWidgets,
  shell,
  hostPages,
  forms: formScreen,
  issues: issuesScreen,
  punchList: punchListScreen,
};

export const needsApp = (name: string): boolean => name in appScreens;

/** Opens the screen over whatever is there, under a title if one is wanted. An unknown name lists all. */
export function openSampleScreen(name: string, isTitled = false): void {
  const show = (screen: SampleScreen, parent: MobileVylUiContainerView) => {
    const container = new (ui().MobileVylUiContainerView)();
    parent.AddView(container);
    container.SetPlatformTargetId("SampleScreen");
    container.SetBackgroundColor(255, 255, 255);
    screen(isTitled ? addTitle(name, container) : container, ui());
  };
  if (needsApp(name)) {
    const manager = ui().configurableui.ConfigurableUiManager.GetManager();
    const onOpened = (frontstage: Frontstage) => {
      manager.UnregisterMessageListener("frontstage_opened", onOpened);
      show(appScreens[name], frontstage.GetContainerView() ?? rootContainer());
    };
    manager.RegisterMessageListener("frontstage_opened", onOpened);
  } else if (name in screens) show(screens[name], rootContainer());
  else showLinks("screen", Object.keys({ ...screens, ...appScreens }));
}

export function rootContainer(): MobileVylUiContainerView {
  return ui()
    .MobileVylUiContext.GetContext()
    .GetDefaultViewContext()
    .GetContainerView() as MobileVylUiContainerView;
}
