import { ButtonState, FontWeight, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiTextView } from "../../framework/ui.ts";
import type { Article } from "../../MobileUtils/RSSFeedHandler.ts";
import type { FeedTheme } from "./RSSBackButton.ts";

/** An article's row: its title over a few lines of what it is about. */
export class ItemContainerView extends MobileVylUiButton {
  declare readonly m_name: MobileVylUiTextView;
  declare readonly m_description: MobileVylUiTextView;

  constructor(theme: FeedTheme) {
    super();
    const { listItemForegroundColor: color } = theme;
    const background = theme.listItemBackgroundColor ?? this.GetBackgroundColor();
    this.OnApplyStyle((state) => {
      if (state === ButtonState.Pressed) this.SetBackgroundColor(theme.activeForegroundColor);
      else if (state === ButtonState.Normal) this.SetBackgroundColor(background);
    });
    this.m_name = new MobileVylUiTextView();
    this.m_name.Configure({
      id: "name",
      text: { size: 20, color, weight: FontWeight.Bold, verticalAlignment: VerticalAlignment.Middle },
    });
    this.m_name.GetHeightFromPlatformTarget();
    this.m_name.AlignLeftToLeft(this, 10);
    this.m_name.AlignRightToRight(this, 10);
    // The row is too low for more room above it.
    this.m_name.AlignTopToTop(this, 6);
    this.AddView(this.m_name);

    this.m_description = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    this.m_description.Configure({ id: "desc", height: 45, text: { size: 15, color } });
    this.m_description.SetIsMultiline(true);
    this.m_description.SetDisablePointerEvents();
    this.m_description.AlignLeftToLeft(this.m_name, 30);
    this.m_description.AlignRightToRight(this);
    this.m_description.AlignBottomToBottom(this);
    this.AddView(this.m_description);
  }

  ShowArticle({ title, desc }: Article): void {
    this.m_name.SetText(title);
    this.m_description.SetText(desc);
    this.SetPlatformTargetId(`ListItem_${title}`);
  }
}
