import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { ONLINE_HELP_URL, WHATS_NEW_URL } from "../../../gen/addresses.ts";
import { BasicTextButton } from "../../../OstrelUi/buttons/BasicTextButton.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import type { WindowsHelpTexts } from "./WindowsHelpPageViewGroup.ts";

/** What the app is for, and the way to the help on the web. */
export class WindowsHelpPageView extends MobileVylUiContainerView {
  constructor(texts: WindowsHelpTexts) {
    super();
    const { MediumMargin: margin } = LayoutScheme.current;
    const description = new MobileVylUiTextView();
    description.Configure({
      text: {
        text: texts.TEXT_HelpPageDescription,
        size: 14,
        color: ColorScheme.current.SignOnInputForeground,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Top,
      },
    });
    description.SetIsMultiline(true);
    description.GetHeightFromPlatformTarget();
    this.FillV([description], margin, margin, margin, null);
    const whatsNew = this._AddButton(texts.TITLE_HelpPageWhatsNewButton, WHATS_NEW_URL, description);
    this._AddButton(texts.TITLE_HelpPageOnlineHelpButton, ONLINE_HELP_URL, whatsNew);
  }

  private _AddButton(label: string, url: string, above: MobileVylUiView): BasicTextButton {
    const button = new BasicTextButton(() => this.OpenUrl(url), null, label);
    button.SetWidth(500);
    button
      .TopEdgeMidpoint()
      .Align(above.BottomEdgeMidpoint(), 0, false, 2 * LayoutScheme.current.MediumMargin);
    this.AddView(button);
    return button;
  }

  OpenUrl(address: string): void {
    MobileVylUiContext.GetContext().OpenUrl(address);
  }
}
