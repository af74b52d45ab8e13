/** Stands for a page of the layout files that the layer doesn't have: says so, and leads on. */
import { defineScript } from "../bridge/files.ts";
import { hostText } from "../bridge/strings.ts";
import { ui } from "../workbench/ui.ts";

const blue = 0x0078c4ff;
/**
 * `| 0` turns 4294967295 into the signed 32-bit number with the same bits, -1. The blue is small
 * enough to stay the same either way.
 */
const white = 0xffffffff | 0;

/** The layer asks for a page's script only when it has no page of that name. */
export function standInForPage(name: string, path: string): void {
  // The base class comes from `ui()`, so the subclass can only be declared in here, once the
  // callback runs.
  defineScript(path, () => {
    const { MobileVylUiViewGroup } = ui();
    class MissingPage extends MobileVylUiViewGroup {
      override GetName(): string {
        return name;
      }
      override OnLoad(): void {
        showMissing(this);
      }
    }
    MobileVylUiViewGroup.RegisterViewGroupConstructor(MissingPage, name);
  });
}

function showMissing(page: InstanceType<ReturnType<typeof ui>["MobileVylUiViewGroup"]>): void {
  const { MobileVylUiTextView, MobileVylUiButton, configurableui, enums } = ui();
  const screens = configurableui.ConfigurableUiManager.GetManager();
  const container = page.GetContainerView();
  // Undefined when no frontstage is there or it has no such control. The page then offers the
  // menu.
  const browser = screens
    .Frontstage()
    ?.GetControl<InstanceType<typeof configurableui.ViewGroupBrowser>>("browser");
  // Read once, while the page loads, and used for the button's label only.
  const hasPrevious = (browser?.m_viewgroupStack.length ?? 0) > 0;

  const text = new MobileVylUiTextView();
  text.SetText(hostText("missingPage"));
  text.SetTextSize(20);
  text.SetTextAlignment(enums.HorizontalAlignment.Center);
  text.SetLeftInset(16);
  text.SetRightInset(16);
  text.SetHeight(32);
  text.VerticalAxisCenterline().Align(container.VerticalAxisCenterline());
  container.AddView(text);

  const button = new MobileVylUiButton();
  button.SetLabel(hasPrevious ? hostText("goBack") : hostText("openMenu"));
  button.GetLabelView()?.SetTextColor(white);
  button.GetLabelView()?.SetTextAlignment(enums.HorizontalAlignment.Center);
  button.SetDimensions(160, 48);
  button.SetCornerRadius(4);
  button.SetBackgroundColor(blue);
  // What happens is decided at the press, not by `hasPrevious`: the menu opens if there is no
  // browser or if `GoBack` returns something falsy.
  button.OnPressed(() => {
    if (!browser?.GoBack()) screens.Backstage().Open();
  });
  button.HorizontalAxisCenterline().Align(container.HorizontalAxisCenterline());
  // The button hangs from the text, so moving the text moves both.
  button.TopEdge().Align(text.BottomEdge(), 0, false, 12);
  container.AddView(button);
}
