/**
 * Says that a list can't be had, in the list's place, with a button that asks for it again:
 *
 *     const fail = () => showUnavailable(this.list, () => this.Refresh());
 *     this._TakeLatest("works", request, (works) => { hideUnavailable(this.list); ... }, fail, {});
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { l10n } from "../text/l10n.ts";
import { LocalizeStrings } from "../text/localisation.ts";

const texts = englishTexts("OstrelUi", ["BUTTON_Retry"]);
const buttonSize = { width: 120, height: 44 };

export interface UnavailableOptions {
  message?: string;
  /** Of the text. Black without one. */
  color?: number;
}

export class UnavailableView extends MobileVylUiContainerView {
  declare m_message: MobileVylUiTextView;
  declare m_onRetry: () => unknown;

  constructor(onRetry: () => unknown, options: UnavailableOptions = {}) {
    super();
    const { message = l10n.TEXT_ListUnavailable, color = 0x000000ff } = options;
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

  Retry(): void {
    this.m_onRetry();
  }
}

const views = new WeakMap<MobileVylUiView, UnavailableView>();

/** The list hides meanwhile. Its parent has both, and ends both. */
export function showUnavailable(
  list: MobileVylUiView,
  onRetry: () => unknown,
  options?: UnavailableOptions,
): void {
  let view = views.get(list);
  if (!view) {
    view = new UnavailableView(onRetry, options);
    view.AlignLeftToLeft(list);
    view.AlignRightToRight(list);
    view.AlignTopToTop(list);
    view.AlignBottomToBottom(list);
    (list.m_parent as MobileVylUiContainerView | null)?.AddView(view);
    views.set(list, view);
  }
  view.m_onRetry = () => {
    hideUnavailable(list);
    onRetry();
  };
  list.Hide();
  view.Show();
}

/** The list is there, or asked for again. Does nothing while the list has its place. */
export function hideUnavailable(list: MobileVylUiView): void {
  const view = views.get(list);
  if (!view?.m_visible) return;
  view.Hide();
  list.Show();
}

/** What stands in the list's place. */
export const findUnavailable = (list: MobileVylUiView): UnavailableView | null => {
  const view = views.get(list);
  return view?.m_visible ? view : null;
};
