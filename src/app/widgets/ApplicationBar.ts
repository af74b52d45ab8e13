import { ButtonState, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { nameButton } from "../../framework/controls/localizedText.ts";
import { ConfigurableUiManager, type ViewGroupBrowser } from "../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { CreateResourceIconView } from "../../OstrelUi/icons.ts";
import { ColorScheme, Icons, LayoutScheme } from "../schemes.ts";

const iosStatusBarHeight = 20;

/** The bar on top of a page: a button that leads back or into the menu, and the page's title. The page adds it. */
export class ApplicationBar extends MobileVylUiContainerView {
  declare readonly m_backButton: MobileVylUiButton;
  declare m_label: MobileVylUiTextView | null;
  declare readonly m_statusSpacer?: MobileVylUiView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_label = null;
  }

  /** Lies along the top of the container, if there is one. `hasBack` is for pages that others lead to. */
  constructor(container?: MobileVylUiContainerView | null, hasBack?: boolean) {
    super();
    const colors = ColorScheme.current;
    const sizes = LayoutScheme.current;
    const isIos = this.IsIosPlatform();
    if (container) {
      this.AlignLeftToLeft(container);
      this.AlignTopToTop(container, isIos ? iosStatusBarHeight : 0);
      this.AlignRightToRight(container);
    }
    this.Configure({ height: sizes.AppBarHeight, background: colors.AppBarBackground });
    if (isIos) this.m_statusSpacer = this._AddStatusSpacer();

    const button = new MobileVylUiButton();
    button.Configure({ width: sizes.AppBarHeight, height: sizes.AppBarHeight });
    button.OnApplyStyle((state) => {
      const isTouched = state === ButtonState.MouseOver || state === ButtonState.Pressed;
      button.SetBackgroundColor(isTouched ? colors.AppBarButton_Pressed : colors.AppBarButton);
    });
    button.OnPressed(leavePage);
    // Its icon says nothing to screen readers.
    const name = hasBack ? "TOOLTIP_BackToPreviousScreen" : "TOOLTIP_OpenBackstage";
    nameButton(button, name);
    this.FillH([button], 0, 0, null, 0);
    this.m_backButton = button;

    const icon = hasBack
      ? CreateResourceIconView(
          Icons.Back,
          colors.AppBarForeground,
          sizes.AppBarBackSize,
          sizes.AppBarBackSize,
        )
      : CreateResourceIconView(
          Icons.Backstage,
          colors.AppBarForeground,
          sizes.BackstageIconWidth,
          sizes.BackstageIconHeight,
        );
    icon.Midpoint().Align(button.Midpoint());
    icon.SetDisablePointerEvents();
    button.AddView(icon);
  }

  /** The bar's colour under the system's clock. */
  private _AddStatusSpacer(): MobileVylUiView {
    const spacer = new MobileVylUiView();
    spacer.Configure({ height: iosStatusBarHeight, background: ColorScheme.current.AppBarBackground });
    spacer.AlignLeftToLeft(this);
    spacer.AlignRightToRight(this);
    spacer.AlignTopToTop(this, -iosStatusBarHeight);
    this.AddView(spacer);
    return spacer;
  }

  SetLabel(title: string): void {
    this.m_label ??= this._AddLabel();
    this.m_label.SetText(title);
  }
  private _AddLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      text: {
        color: ColorScheme.current.AppBarForeground,
        size: LayoutScheme.current.AppBarFontSize,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    label.SetIsMultiline(false);
    label.SetDisablePointerEvents();
    label.LeftTopCorner().Align(this.m_backButton.RightTopCorner());
    label.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(label);
    return label;
  }

  /** For pages that are left in their own way. */
  SetIconPressHandler(handler: () => unknown): void {
    this.m_backButton.OnPressed(handler);
  }
}

/** To the page before, or into the menu when there was none. */
export function leavePage(): void {
  const manager = ConfigurableUiManager.GetManager();
  if (manager.Frontstage()?.GetControl<ViewGroupBrowser>("browser")?.GoBack()) return;
  MobileVylUiContext.GetContext().ForceCloseSoftKeyboard();
  manager.Backstage().Open();
}
