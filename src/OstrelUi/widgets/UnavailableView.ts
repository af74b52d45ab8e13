/**
 * Says that a list can't be had, in the list's place, with a button that asks for it again:
 *
 *     this.unavailable = new UnavailableView(() => this.Refresh());
 *     this._TakeLatest("works", request, (works) => { this.unavailable.GiveBack(); ... },
 *       () => this.unavailable.TakePlaceOf(this.list), {});
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../text/localisation.ts";

const texts = englishTexts("OstrelUi", ["BUTTON_Retry"]);
const buttonSize = { width: 120, height: 44 };

export interface UnavailableOptions {
  /** Hosts have no text for it. */
  message?: string;
  /** Of the text. Black without one. */
  color?: number;
}

export class UnavailableView extends MobileVylUiContainerView {
  declare m_message: MobileVylUiTextView;
  declare m_onRetry: () => unknown;
  /** The list that it stands for now. */
  declare m_list: MobileVylUiView | null;

  constructor(onRetry: () => unknown, options: UnavailableOptions = {}) {
    super();
    const { message = "This list can't be shown right now.", color = 0x000000ff } = options;
    const { SmallMargin: margin } = LayoutScheme.current;
    const text = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    text.SetIsMultiline(true);
    const alignment = HorizontalAlignment.Center;
    text.Configure({
      text: { text: message, size: 18, color, alignment, verticalAlignment: VerticalAlignment.Bottom },
    });
    text.AlignLeftToLeft(this, margin);
    text.AlignRightToRight(this, margin);
    text.AlignTopToTop(this, margin);
    text.BottomEdge().Align(this.VerticalAxisCenterline());
    this.AddView(text);
    this.m_message = text;

    this.m_onRetry = onRetry;
    const button = new BasicTextButton(() => this.Retry(), null, texts.BUTTON_Retry);
    button.SetDimensions(buttonSize.width, buttonSize.height);
    button.AlignTopToBottom(text, margin);
    button.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    this.AddView(button);
    LocalizeStrings("OstrelUi", texts, ({ BUTTON_Retry }) => {
      if (!this.__destroyed) button.SetLabel(BUTTON_Retry);
    });
    this.Hide();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_list = null;
  }

  Retry(): void {
    this.GiveBack();
    this.m_onRetry();
  }
  /** The list hides meanwhile. Its parent has both. */
  TakePlaceOf(list: MobileVylUiView): void {
    if (this.m_parent !== list.m_parent) {
      this.AlignLeftToLeft(list);
      this.AlignRightToRight(list);
      this.AlignTopToTop(list);
      this.AlignBottomToBottom(list);
      (list.m_parent as MobileVylUiContainerView | null)?.AddView(this);
    }
    this.m_list = list;
    list.Hide();
    this.Show();
  }
  /** The list is there, or asked for again. Does nothing while the list has its place. */
  GiveBack(): void {
    this.Hide();
    this.m_list?.Show();
    this.m_list = null;
  }
}
