/**
 * For tests of the drawer's panes in Node: the panes hear the host's signals, and a list stands in for the drawer of whichever
 * frontstage is open.
 */
import { registerPaneMessages } from "../../src/app/controls/paneMessages.ts";
import { optionalParts } from "../../src/app/optionalParts.ts";
import { ConfigurableUiManager } from "../../src/framework/screens/index.ts";
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import { takeRequests } from "./hostRequests.ts";
import { host } from "./kitHost.ts";

export const drawer = {
  panes: [] as MobileVylUiView[],
  active: null as MobileVylUiView | null,
  isOpen: false,

  AddDrawerItem(pane: MobileVylUiView): void {
    drawer.panes.push(pane);
    drawer.active = pane;
  },
  RemoveDrawerItem(pane: MobileVylUiView): void {
    drawer.panes = drawer.panes.filter((other) => other !== pane);
    drawer.active = drawer.panes[0] ?? null;
    pane._OnDestroy();
  },
  SelectDrawerItem(pane: MobileVylUiView): void {
    drawer.active = pane;
  },
  SelectDrawerItemAtIndex(index: number): void {
    drawer.active = drawer.panes[index];
  },
  IsDrawerItemSelected: (pane: MobileVylUiView) => drawer.active === pane,
  GetActiveDrawerItem: () => drawer.active,
  Open(): void {
    drawer.isOpen = true;
  },
  Close(): void {
    drawer.isOpen = false;
  },
  Show() {},
  Hide: () => drawer.Close(),
};

/** The application's state, as the host keeps it. */
export const appState: Record<string, unknown> = {};
export const frontstage = { id: "modelViewer" };

const manager = ConfigurableUiManager.GetManager();
manager.Frontstage = ((id?: string) => ({
  GetFrontstageId: () => id ?? frontstage.id,
  GetControl: (control: string) => (control === "drawer" ? drawer : null),
})) as never;
registerPaneMessages();

/** Before each test: an empty drawer, and a host that keeps the application's state. */
export function resetPanes(): void {
  for (const pane of drawer.panes) pane._OnDestroy();
  Object.assign(drawer, { panes: [], active: null, isOpen: false });
  frontstage.id = "modelViewer";
  for (const key of Object.keys(appState)) delete appState[key];
  let text = "";
  host.answers = {
    // What a field shows is read right after it was set.
    setText(value) {
      text = value;
    },
    getEditTextValue: () => text,
    executeMobileVylPluginAction(_action, text) {
      const { requestId, arg } = JSON.parse(text);
      if (requestId === "SetValue") appState[arg.key] = arg.value;
      return JSON.stringify({ responseType: 1, value: appState[arg?.key] ?? arg?.defaultValue });
    },
  };
  optionalParts.ZOVInfoContainerInstance = null;
  host.take();
}

const unimportant = /TrackFeature$|LocalState|Disable\.Tools$/;

/** What the panes have asked of the host since the last time. */
export const takeSent = (): [name: string, data: any][] =>
  takeRequests()
    .filter(({ name }) => !unimportant.test(name))
    .map(({ name, data }) => [name.replace(/^.*\./, ""), data]);
