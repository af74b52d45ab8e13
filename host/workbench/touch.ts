/** Views that are pressed, dragged, hidden and themed. */
import type { MobileVylUiTheme } from "../../src/framework/ui.ts";
import type { SampleScreen } from "./index.ts";

/**
 * Coloured boxes show one kind of response to a pointer each. Most come from a helper that places
 * a box in the container, and handlers or settings are added to it afterwards. The last box gets
 * its looks from a theme: a local theme class applies the configuration it is handed at each
 * event, so the looks are set by data and not by the class.
 */
export const touch: SampleScreen = (container, ui) => {
  const box = (id: string, left: number, top: number, color: [number, number, number]) => {
    const view = new ui.MobileVylUiContainerView();
    container.AddView(view);
    view.SetPlatformTargetId(id);
    view.SetDimensions(100, 64);
    view.SetLeftInset(left);
    view.SetTopInset(top);
    view.SetBackgroundColor(...color);
    view.SetCornerRadius(8);
    return view;
  };

  const pressed = box("press", 16, 16, [70, 120, 190]);
  pressed.SetPointerDownBackgroundColor(30, 60, 110);

  // A tap hides and shows its neighbour.
  const toggle = box("toggle", 132, 16, [70, 160, 110]);
  const neighbour = box("neighbour", 248, 16, [220, 170, 60]);
  toggle.RegisterPlatformTargetPressGestureListener();
  toggle.OnPressGesture = () => {
    neighbour.ToggleVisibility();
    return true;
  };
  toggle.OnLongPressGesture = () => {
    toggle.SetBackgroundColor(160, 70, 150);
    return true;
  };

  // One drags freely, one only sideways and not out of its parent.
  const area = box("area", 16, 100, [236, 239, 243]);
  // Enlarges the helper's 100 by 64 to make room for the view that is dragged inside.
  area.SetDimensions(332, 300);
  // Lies over the area but belongs to the container, so the area is not its parent.
  const free = box("free", 32, 120, [200, 80, 70]);
  free.SetDragOnPointerEvent(false, true);
  const bound = new ui.MobileVylUiContainerView();
  area.AddView(bound);
  bound.SetPlatformTargetId("bound");
  bound.SetDimensions(80, 40);
  bound.SetTopInset(200);
  bound.SetBackgroundColor(110, 90, 180);
  bound.SetDragAlongXAxisOnPointerEvent(true, true);

  // A theme colours whatever carries it, and gives it a border while it is pressed.
  const { ThemeEvents } = ui.enums;
  // Builds the settings for one event, named by Target, as key and value pairs. The colours are
  // the same each time and just the border's width differs.
  const settings = (Target: number, width: number) =>
    new ui.MobileVylUiThemeConfiguration(
      Object.entries({
        Target,
        SetBorderWidth: width,
        SetBackgroundColor: [250, 236, 210],
        SetBorderColor: [200, 80, 70],
      }),
    );
  class PressedBorder extends ui.MobileVylUiConfigurableTheme {
    override OnCreated(...[view, configuration]: Parameters<MobileVylUiTheme["OnCreated"]>) {
      this.ApplyConfiguration(view, configuration);
      // Asks for the view's pointer messages, on which the two overrides below depend.
      this.RegisterPointerMessageListeners(view);
    }
    /**
     * The configuration is the fifth argument; the three between are skipped.
     */
    override OnPointerDown(...[view, , , , configuration]: Parameters<MobileVylUiTheme["OnPointerDown"]>) {
      this.ApplyConfiguration(view, configuration);
    }
    override OnPointerUp(...[view, , , , configuration]: Parameters<MobileVylUiTheme["OnPointerUp"]>) {
      this.ApplyConfiguration(view, configuration);
    }
  }
  // The border goes from 0 to 4 on a press and back to 0 on release.
  const theme = new PressedBorder([
    settings(ThemeEvents.OnCreated, 0),
    settings(ThemeEvents.OnPointerDown, 4),
    settings(ThemeEvents.OnPointerUp, 0),
  ]);
  box("themed", 16, 416, [250, 250, 250]).AddTheme(theme);
};
