/**
 * A box with a title and a text, and an arrow that points from it at a view. It finds its own place beside that view, or the middle
 * of the screen when there is none. Its owner puts it into a container and says what its buttons do.
 */
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiIconView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../icons.ts";
import { LocalizeStrings } from "../../text/localisation.ts";
import { balloonTexts } from "./balloonTexts.ts";
import { OstrelUiAnimation } from "./OstrelUiAnimation.ts";
import { OstrelUiBalloonTipBox } from "./OstrelUiBalloonTipBox.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";
import { AdjustBoxWidth, findPlacement, type Placement, screenContainer, UnalignView } from "./placement.ts";

type Handler = () => unknown;

const { Color, Layout } = OstrelUiBalloonTipScheme;
const fadeIn = 500;

/** The arrow's tip points up at 0 degrees. */
const rotations = { right: 270, below: 0, left: 90, above: 180, center: 0 };

export class OstrelUiBalloonTip {
  static l10n = balloonTexts;
  static AdjustBoxWidth = AdjustBoxWidth;
  static UnalignView = UnalignView;

  _describedElement: MobileVylUiView;
  _balloonTipBox: OstrelUiBalloonTipBox;
  _arrow: MobileVylUiIconView;
  /** The placement that holds. Every new rule brings a layout, and each layout asks for the placement again. */
  private _placed: { placement: Placement; element: MobileVylUiView } | null = null;

  /** Calls back also when the host has no texts. */
  static LoadLocalizedStrings(callback?: (() => unknown) | null): void {
    LocalizeStrings("OstrelUi", balloonTexts, () => callback?.());
  }

  constructor(title: string, message: string, describedElement: MobileVylUiView) {
    this._describedElement = describedElement;
    this._balloonTipBox = new OstrelUiBalloonTipBox(title, message);
    this._balloonTipBox.OnSizeKnown = () => this.AlignArrowAndBox();
    const { BalloonArrowSize } = Layout;
    this._arrow = CreateResourceIconView(
      "balloon_tip_arrow.png",
      Color.BackgroundLight,
      BalloonArrowSize,
      BalloonArrowSize,
    );
  }

  /** The container owns box and arrow from then on. */
  AddToView(container: MobileVylUiContainerView): void {
    container.AddView(this._arrow);
    container.AddView(this._balloonTipBox);
  }

  AlignArrowAndBox(): void {
    const box = this._balloonTipBox;
    const arrow = this._arrow;
    if (box.__destroyed) return;
    const placement = this._FindPlacement();
    const element = this._describedElement;
    if (this._placed?.placement === placement && this._placed.element === element) return;
    this._placed = { placement, element };
    UnalignView(box);
    UnalignView(arrow);
    // There the new place would lead to a layout, and that to another placement.
    if (box.IsIosPlatform()) {
      box.OnSizeKnown = () => {};
      const hearAgain = () => {
        box.OnSizeKnown = () => this.AlignArrowAndBox();
      };
      MobileVylUiContext.GetContext().RequestDelayedCallback(hearAgain, 0);
    }
    // Above an element the arrow hangs on the footer.
    arrow.SetIconColor(placement === "above" ? Color.Accent : Color.BackgroundLight);
    if (placement === "center") arrow.Hide();
    else arrow.Show();
    arrow.SetRotation(rotations[placement]);
    this._Align(placement);
  }
  private _FindPlacement(): Placement {
    const element = this._describedElement;
    const screen = screenContainer();
    const box = this._balloonTipBox;
    return findPlacement(
      { width: screen.GetWidth(), height: screen.GetHeight() },
      {
        right: element.GetRightPosition(),
        bottom: element.GetBottomPosition(),
        width: element.GetWidth(),
        height: element.GetHeight(),
      },
      { width: box.GetWidth(), height: box.GetHeight() },
      this._arrow.GetWidth(),
    );
  }
  private _Align(placement: Placement): void {
    const element = this._describedElement;
    const box = this._balloonTipBox;
    const arrow = this._arrow;
    switch (placement) {
      case "right":
        arrow.LeftEdgeMidpoint().Align(element.RightEdgeMidpoint());
        box.LeftTopCorner().Align(arrow.RightTopCorner(), -1);
        break;
      case "below":
        arrow.TopEdgeMidpoint().Align(element.BottomEdgeMidpoint());
        box.LeftTopCorner().Align(arrow.LeftBottomCorner());
        break;
      case "left":
        arrow.RightEdgeMidpoint().Align(element.LeftEdgeMidpoint());
        box.RightTopCorner().Align(arrow.LeftTopCorner(), -1);
        break;
      case "above":
        arrow.BottomEdgeMidpoint().Align(element.TopEdgeMidpoint());
        box.RightBottomCorner().Align(arrow.RightTopCorner());
        break;
      case "center":
        box.Midpoint().Align(screenContainer().Midpoint());
    }
  }

  /** Places the balloon and fades it in. */
  Animate(): void {
    this.AlignArrowAndBox();
    const show = (opacity: number) => {
      this._balloonTipBox.SetOpacity(opacity);
      this._arrow.SetOpacity(opacity);
    };
    const animation = new OstrelUiAnimation();
    animation.SetLengthMs(fadeIn);
    animation.SetAnimation(
      show,
      () => show(0),
      () => show(1),
    );
    animation.StartAnimation();
  }

  AddDot(onPressed: Handler): void {
    this._balloonTipBox.AddDot(onPressed);
  }
  ChangeCurrentDot(index: number): void {
    this._balloonTipBox.ChangeCurrentDot(index);
  }
  SetDotViewEnabled(enabled: boolean): void {
    this._balloonTipBox.SetDotViewEnabled(enabled);
  }
  SetupNextButton(onPressed: Handler): void {
    this._balloonTipBox.SetupNextButton(onPressed);
  }
  SetupDoneButton(onPressed: Handler): void {
    this._balloonTipBox.SetupDoneButton(onPressed);
  }
  SetupDontShowAgainButton(onPressed: Handler): void {
    this._balloonTipBox._dontShowAgainButton.OnPressGesture = onPressed;
  }
  SetTitle(title: string): void {
    this._balloonTipBox._titleText.SetText(title);
  }
  SetDescription(description: string): void {
    this._balloonTipBox._descriptionText.SetText(description);
  }
  /** Counts from the next placement on. */
  SetDescribedElement(element: MobileVylUiView): void {
    this._describedElement = element;
  }
}
