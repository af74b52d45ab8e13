/** The kit's drawers at three edges, made as a layout file asks for them. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Each name serves three times: as a pane's drawerIcon, as the key its class is registered under
 * and as the classId in the list the drawers get. Two equal names would put two classes under one
 * key.
 */
const icons = ["search_light_24.png", "levels_models.png", "savedview_light_24.png"];

export const kitDrawers: SampleScreen = (container, ui) => {
  const { MobileVylUiDrawerControl, OstrelUiDrawer, TorviskUiTheme } = kit();
  const report = new ui.MobileVylUiTextView();
  report.GetWidthFromPlatformTarget();
  report.GetHeightFromPlatformTarget();
  report.Midpoint().Align(container.Midpoint());
  report.SetText("Drag a drawer");
  container.AddView(report);

  // Runs once, before the first drawer is made, and gives one list that all three controls take
  // their panes from. Index 0 becomes id "pane1" with the text "Pane 1".
  const initialDrawers = icons.map((icon, index) => {
    // Declared inside the callback so that each class closes over its own icon and index, and the
    // constructor needs no arguments.
    class Pane extends ui.MobileVylUiContainerView {
      constructor() {
        super();
        this.Configure({ background: TorviskUiTheme.toolbarBackgroundColor, drawerIcon: icon });
        const text = new ui.MobileVylUiTextView();
        text.SetTextColor(TorviskUiTheme.toolbarForegroundColor);
        text.SetText(`Pane ${index + 1}`);
        text.GetHeightFromPlatformTarget();
        text.LeftTopCorner().Align(this.LeftTopCorner(), 16, false, 16);
        this.AddView(text);
      }
      OnDrawerItemSelected() {
        report.SetText(`Pane ${index + 1} was chosen`);
      }
    }
    OstrelUiDrawer.RegisterDrawerPane(icon, Pane);
    return { classId: icon, id: `pane${index + 1}` };
  });
  const add = (id: keyof typeof OstrelUiDrawer.position, options: object) => {
    // The cast satisfies the type checker; at run time viewContext is null.
    const info = { id, classId: "DrawerControl", uniqueId: id, viewContext: null as never };
    const position = OstrelUiDrawer.position[id];
    const control = new MobileVylUiDrawerControl(info, container, {
      position,
      drawerPlatformTargetId: `${id}Drawer`,
      ...options,
    });
    container.AddView(control);
  };
  add("bottom", { initialDrawers });
  add("right", { initialDrawers });
  // The top drawer gets pane1 and pane2, without the third.
  add("top", { initialWidth: 300, initialDrawers: initialDrawers.slice(0, 2) });
};
