/** What the community is for, over a button that leads there. The page around it says what the button opens. */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../text/localisation.ts";

const texts = englishTexts("OstrelUi", ["TEXT_QvCommunityDescription"]);
const buttonWidth = 500;

export class QvCommunityView extends MobileVylUiContainerView {
  declare m_visitButton: BasicTextButton;

  constructor(visitButtonLabel: string) {
    super();
    const { MediumMargin } = LayoutScheme.current;
    const description = new MobileVylUiTextView();
    description.Configure({
      text: {
        size: 14,
        color: ColorScheme.current.SignOnInputForeground,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Top,
      },
    });
    description.SetIsMultiline(true);
    description.GetHeightFromPlatformTarget();
    this.m_visitButton = new BasicTextButton(() => this.OnVisitButtonPressed(), null, visitButtonLabel);
    this.m_visitButton.SetWidth(buttonWidth);
    this.FillV([description], MediumMargin, MediumMargin, MediumMargin, null);
    this.m_visitButton.TopEdgeMidpoint().Align(description.BottomEdgeMidpoint(), 0, false, 2 * MediumMargin);
    this.AddView(this.m_visitButton);
    LocalizeStrings("OstrelUi", texts, ({ TEXT_QvCommunityDescription }) => {
      if (!this.__destroyed) description.SetText(TEXT_QvCommunityDescription);
    });
    this.RequestLayoutChangedCallback();
  }

  /** For owners to replace. */
  OnVisitButtonPressed(): void {}

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.m_visitButton.SetWidth(Math.min(buttonWidth, width - 2 * LayoutScheme.current.MediumMargin));
    super._OnLayoutChanged(left, top, width, height);
  }
}
