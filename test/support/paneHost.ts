/**
 * For tests of the drawer's panes in Node: the panes hear the host's signals, and each frontstage has a drawer of its own, as on the
 * screen.
 */
import { ConfigurableDrawer } from "../../src/app/controls/drawer/ConfigurableDrawer.ts";
import { registerPaneMessages } from "../../src/app/controls/paneMessages.ts";
import { ConfigurableUiManager } from "../../src/framework/screens/index.ts";
import { MobileVylUiContainerView, type MobileVylUiView } from "../../src/framework/ui.ts";
import { takeRequests } from "./hostRequests.ts";
import { host } from "./kitHost.ts";

const drawers = new Map<string, ConfigurableDrawer>();

function drawerOf(id: string): ConfigurableDrawer {
  let control = drawers.get(id);
  if (!control) {
    const screen = new MobileVylUiContainerView();
    const info = { id: "drawer", classId: "ConfigurableDrawer", uniqueId: id, viewContext: null as never };
    control = new ConfigurableDrawer(info, screen, { position: "right", alwaysShowSelectorPane: true });
    screen.AddView(control);
    drawers.set(id, control);
  }
  return control;
}

/** That of the open frontstage. */
export const drawer = {
  get control(): ConfigurableDrawer {
    return drawerOf(frontstage.id);
  },
  get panes(): MobileVylUiView[] {
    return [...drawer.control.m_drawer.m_items];
  },
  get active(): MobileVylUiView | null {
    return drawer.panes.find((pane) => pane.m_visible) ?? null;
  },
  get isOpen(): boolean {
    return !drawer.control.m_drawer._IsDrawerClosed();
  },
  AddDrawerItem: (pane: MobileVylUiView) => drawer.control.AddDrawerItem(pane),
  RemoveDrawerItem: (pane: MobileVylUiView) => drawer.control.RemoveDrawerItem(pane),
  SelectDrawerItem: (pane: MobileVylUiView) => drawer.control.SelectDrawerItem(pane),
};

/** The application's state, as the host keeps it. */
export const appState: Record<string, unknown> = {};
export const frontstage = { id: "modelViewer" };
/** What else the frontstages have, by id. */
export const controls: Record<string, unknown> = {};

const manager = ConfigurableUiManager.GetManager();
manager.Frontstage = ((id?: string) => ({
  GetFrontstageId: () => id ?? frontstage.id,
  GetControl: (control: string) =>
    control === "drawer" ? drawerOf(id ?? frontstage.id) : (controls[control] ?? null),
  Open(_parameters?: unknown, _closesBackstage?: unknown, onOpened?: () => void) {
    frontstage.id = id ?? frontstage.id;
    onOpened?.();
  },
})) as never;
registerPaneMessages();

/** Before each test: empty drawers, and a host that keeps the application's state. */
export function resetPanes(): void {
  for (const control of drawers.values()) control.RemoveAllDrawerItems().Close();
  frontstage.id = "modelViewer";
  for (const record of [appState, controls]) for (const key of Object.keys(record)) delete record[key];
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
  host.take();
}

const unimportant = /TrackFeature$|LocalState|Disable\.Tools$/;

/** What the panes have asked of the host since the last time. */
export const takeSent = (): [name: string, data: any][] =>
  takeRequests()
    .filter(({ name }) => !unimportant.test(name))
    .map(({ name, data }) => [name.replace(/^.*\./, ""), data]);
