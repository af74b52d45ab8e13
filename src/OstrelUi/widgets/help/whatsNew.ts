/** The news of an app version, in a box in the middle of the dimmed screen. It stays until one of its buttons is pressed. */
import { MobileVylUiFormattedTextView, MobileVylUiVerticalScrollView } from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { OstrelUiBalloonTip } from "./OstrelUiBalloonTip.ts";
import type { OstrelUiBalloonTipBox } from "./OstrelUiBalloonTipBox.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";
import { AdjustBoxWidth, screenContainer } from "./placement.ts";
import { PrepareTextAndStyle } from "./whatsNewText.ts";

const { Color, Layout } = OstrelUiBalloonTipScheme;

interface Handlers {
  onClose: () => void;
  onTakeTour: () => void;
}

export function showWhatsNew(message: string, { onClose, onTakeTour }: Handlers): void {
  const { l10n } = OstrelUiBalloonTip;
  const screen = screenContainer();
  // The back key is no answer, and must not leave the page beneath.
  const overlay = new Cover({ color: Color.Overlay });

  const balloon = new OstrelUiBalloonTip(l10n.OSTREL_BalloonTipWhatsNew, "", screen);
  const box = balloon._balloonTipBox;
  balloon.SetDotViewEnabled(false);
  showLongText(box, message);
  const end = (handler: () => void) => () => {
    screen.RemoveView(overlay);
    handler();
  };
  box._dontShowAgainButton.SetLabel(l10n.OSTREL_BalloonTipClose);
  balloon.SetupDontShowAgainButton(end(onClose));
  balloon.SetupDoneButton(end(onTakeTour));
  box._doneButton.SetLabel(l10n.OSTREL_BalloonTipTakeATour);
  balloon._arrow.Hide();
  box.Midpoint().Align(screen.Midpoint());
  balloon.AddToView(overlay);
  overlay.Open();
}

/** In place of the description: a text that scrolls, in a box half as high as the screen. */
function showLongText(box: OstrelUiBalloonTipBox, message: string): void {
  const text = new MobileVylUiFormattedTextView();
  const { message: plain, messageStyle } = PrepareTextAndStyle(message);
  text.SetFormattedText(plain, messageStyle);
  text.SetIsMultiline(true);
  text.GetHeightFromPlatformTarget();
  box.RemoveView(box._descriptionText);

  const { TitleTextPaddingLeft, TitleTextPaddingTop, TitleTextPaddingRight } = Layout;
  box._titleText.SetTextPadding(
    TitleTextPaddingLeft,
    2 * TitleTextPaddingTop,
    TitleTextPaddingRight,
    TitleTextPaddingTop,
  );

  const scrollView = new MobileVylUiVerticalScrollView();
  text.LeftTopCorner().Align(scrollView.LeftTopCorner(), Layout.DescriptionTextPaddingLeft);
  text.SetRightInset(Layout.DescriptionTextPaddingRight);
  scrollView.AddView(text);
  scrollView.TopEdge().Align(box._titleText.BottomEdge());
  scrollView.BottomEdge().Align(box._dotView.TopEdge(), 0, false, Layout.BalloonBoxFooter / 2);
  box.AddView(scrollView);

  box.RequestLayoutChangedCallback();
  box.OnLayoutChanged = () => {
    if (AdjustBoxWidth(box)) return;
    const height = screenContainer().GetHeight() / 2;
    if (height !== box.lastHeight) box.SetHeight(height);
    box.lastHeight = height;
    box.OnSizeKnown();
  };
}
