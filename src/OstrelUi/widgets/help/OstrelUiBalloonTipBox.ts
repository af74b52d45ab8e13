/**
 * The box of a balloon tip: a title, a description, a dot for each step and two buttons. It grows with its description, and tells
 * its owner by `OnSizeKnown`. A press on it reaches nothing beneath.
 */
import { ButtonState } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../icons.ts";
import type { Sides } from "../../views/configure.ts";
import { balloonTexts } from "./balloonTexts.ts";
import { OstrelUiBalloonTipDotButton } from "./OstrelUiBalloonTipDotButton.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";
import { AdjustBoxWidth } from "./placement.ts";

type Handler = () => unknown;

const { Color, Layout } = OstrelUiBalloonTipScheme;
const { NextArrowSize } = Layout;

const titlePadding: Sides = [
  Layout.TitleTextPaddingLeft,
  Layout.TitleTextPaddingTop,
  Layout.TitleTextPaddingRight,
  Layout.TitleTextPaddingBottom,
];
const descriptionPadding: Sides = [
  Layout.DescriptionTextPaddingLeft,
  Layout.DescriptionTextPaddingTop,
  Layout.DescriptionTextPaddingRight,
  Layout.DescriptionTextPaddingBottom,
];

/**
 * The height is left to the platform's measuring of the text, so a caller sets no height. The box
 * adds up what `GetHeight` gives for the title, and hears the description's height through its
 * layout callback.
 */
function createText(text: string, padding: Sides): MobileVylUiTextView {
  const view = new MobileVylUiTextView();
  view.Configure({ text: { text, color: Color.TextDark, padding } });
  view.GetHeightFromPlatformTarget();
  return view;
}

/** The default style, which fades what is disabled, stays away. */
function changeButtonAppearance(this: MobileVylUiButton, state: ButtonState): void {
  // The other states set no colour, so the button keeps the one it had last.
  if (state === ButtonState.Normal) this.SetBackgroundColor(Color.ButtonNormal);
  else if (state === ButtonState.MouseOver) this.SetBackgroundColor(Color.ButtonOnHover);
}

/**
 * `changeButtonAppearance` reads `this`, so it is passed as a plain function and has to be called
 * with the button as its receiver.
 */
function createFooterButton(label: string): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.Configure({ title: { title: label, color: Color.TextLight } });
  padLabel(button, 0);
  button.OnApplyStyle(changeButtonAppearance);
  button.GetWidthFromPlatformTarget();
  button.RegisterPlatformTargetPressGestureListener();
  return button;
}
/**
 * Sets all four paddings from the layout values and adds nothing to earlier ones. The right button
 * may therefore go from "Next" to "Done" and back without growing. Without a label view nothing
 * happens.
 */
function padLabel(button: MobileVylUiButton, extra: number): void {
  const { ButtonTextPaddingLeft, ButtonTextPaddingTop, ButtonTextPaddingRight, ButtonTextPaddingBottom } =
    Layout;
  button
    .GetLabelView()
    ?.SetTextPadding(
      ButtonTextPaddingLeft,
      ButtonTextPaddingTop,
      ButtonTextPaddingRight + extra,
      ButtonTextPaddingBottom,
    );
}

/**
 * The constructor stacks title and description from the top, and footer and dot row from the
 * bottom. The height between them is set later, when a layout of the description reaches
 * `_FitDescription`. The fields are only declared, because a real field would be reset to
 * undefined after `super()` and lose what was set while that ran.
 */
export class OstrelUiBalloonTipBox extends MobileVylUiContainerView {
  declare _titleText: MobileVylUiTextView;
  declare _descriptionText: MobileVylUiTextView;
  declare _bottomElementsView: MobileVylUiContainerView;
  declare _dontShowAgainButton: MobileVylUiButton;
  /** "Done", or "Next" with its arrow. */
  declare _doneButton: MobileVylUiButton;
  declare _nextIcon: MobileVylUiIconView;
  declare _dotView: MobileVylUiContainerView;
  /**
   * In the order of the steps: a dot's index is its step's index, and the tour reaches in here by
   * it to set the tooltip.
   */
  declare _dots: OstrelUiBalloonTipDotButton[];
  /**
   * Null until the first `ChangeCurrentDot`, which a tour makes when its second step is added.
   */
  declare _currentDot: OstrelUiBalloonTipDotButton | null;
  /** The height that the description has led to. */
  declare lastHeight: number | null;

  constructor(title: string, message: string) {
    super();
    this.Configure({ width: Layout.BalloonBoxWidth, background: Color.BackgroundLight });
    this.RegisterPlatformTargetPressGestureListener();

    this._titleText = createText(title, titlePadding);
    this._titleText.SetTextSize(Layout.TitleTextSize);
    this._titleText.TopEdge().Align(this.TopEdge());
    this.AddView(this._titleText);

    this._descriptionText = createText(message, descriptionPadding);
    this._descriptionText.SetIsMultiline(true);
    this._descriptionText.TopEdge().Align(this._titleText.BottomEdge());
    this.AddView(this._descriptionText);
    this._descriptionText.RequestLayoutChangedCallback();
    // Each layout of the description ends up here, also those that a new text or a new width
    // causes, so the box needs no other trigger to fit itself.
    this._descriptionText.OnLayoutChanged = (_left, _top, _width, height) => this._FitDescription(height);

    this._bottomElementsView = this._CreateFooter();
    // One unit lower, or a line of the box would show beneath it where the system scales.
    this._bottomElementsView.BottomEdge().Align(this.BottomEdge(), 0, false, -1);
    this.AddView(this._bottomElementsView);

    this._dotView = new MobileVylUiContainerView();
    // The row has no width until `AddDot` gives it one. It hangs by the middle of its bottom edge,
    // so it stays centred over the footer as it grows.
    this._dotView.SetDimensions(0, Layout.BalloonBoxFooter);
    this._dotView.BottomEdgeMidpoint().Align(this._bottomElementsView.TopEdgeMidpoint());
    this.AddView(this._dotView);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this._dots = [];
    this._currentDot = null;
    this.lastHeight = null;
  }

  /**
   * Also fills `_dontShowAgainButton`, `_doneButton` and `_nextIcon`. The footer comes back
   * without a place; the constructor aligns and adds it.
   */
  private _CreateFooter(): MobileVylUiContainerView {
    const footer = new MobileVylUiContainerView();
    footer.Configure({ height: Layout.BalloonBoxFooter, background: Color.Accent });
    this._dontShowAgainButton = createFooterButton(balloonTexts.OSTREL_BalloonTipDontShowAgain);
    this._dontShowAgainButton.LeftEdgeMidpoint().Align(footer.LeftEdgeMidpoint());
    footer.AddView(this._dontShowAgainButton);

    this._doneButton = createFooterButton(balloonTexts.OSTREL_BalloonTipDone);
    this._doneButton.RightEdgeMidpoint().Align(footer.RightEdgeMidpoint());
    footer.AddView(this._doneButton);
    this._nextIcon = CreateResourceIconView(
      "chevron_right.png",
      Color.BackgroundLight,
      NextArrowSize,
      NextArrowSize,
    );
    this._nextIcon.RightEdgeMidpoint().Align(this._doneButton.RightEdgeMidpoint(), Layout.NextArrowPadding);
    this._doneButton.AddView(this._nextIcon);
    // The button starts with the label "Done", which has no arrow.
    this._nextIcon.Hide();
    return footer;
  }

  // Hooks.

  /** The box has its size, maybe the same as before. */
  OnSizeKnown(): void {}
  override OnPointerDown(): unknown {
    return true;
  }

  /**
   * Adds up the heights of the parts. With a title of 30, a description of 60, and a footer and a
   * dot row of 40 each, the box becomes 30 + 60 + 40 + 40 + 1 = 171 high. When the width has just
   * changed it stops early, since the height it was given belongs to the old line breaks.
   */
  private _FitDescription(descriptionHeight: number): void {
    // A new width brings another layout of the text.
    if (AdjustBoxWidth(this)) return;
    const height =
      this._titleText.GetHeight() +
      descriptionHeight +
      this._bottomElementsView.GetHeight() +
      this._dotView.GetHeight() +
      1;
    // An equal height only spares the `SetHeight`. The owner is told all the same, as it may have
    // to place the box beside another element.
    if (height !== this.lastHeight) {
      this.SetHeight(height);
      this.lastHeight = height;
    }
    this.OnSizeKnown();
  }

  /**
   * The first dot hangs on the row's left edge, each later one on the dot before it, so the third
   * starts two dot sizes from the left.
   */
  AddDot(onPressed: Handler): void {
    const dot = new OstrelUiBalloonTipDotButton();
    dot.RegisterPlatformTargetPressGestureListener();
    dot.OnPressGesture = onPressed;
    // Read before the push, so it is undefined for the first dot.
    const last = this._dots.at(-1);
    if (last) dot.LeftTopCorner().Align(last.RightTopCorner());
    else dot.LeftEdgeMidpoint().Align(this._dotView.LeftEdgeMidpoint());
    this._dotView.AddView(dot);
    this._dots.push(dot);
    // Counts the new dot too, so this has to follow the push.
    this._dotView.SetWidth(this._dots.length * Layout.DotButtonSize);
  }
  /**
   * The index has to belong to a dot that was added before; it isn't checked.
   */
  ChangeCurrentDot(index: number): void {
    // The old dot is reset first. In the other order, choosing the current dot again would leave
    // it looking normal.
    this._currentDot?.SetNormalStyle();
    this._currentDot = this._dots[index];
    this._currentDot.SetCurrentStyle();
  }
  /** Without dots a third of their row stays free. */
  SetDotViewEnabled(enabled: boolean): void {
    // The height is set for a hidden row too, because `_FitDescription` counts the row either way.
    // A footer height of 45 leaves 15.
    this._dotView.SetHeight(enabled ? Layout.BalloonBoxFooter : Layout.BalloonBoxFooter / 3);
    if (enabled) this._dotView.Show();
    else this._dotView.Hide();
    // The box is as high as its parts, and hears of the description's layouts.
    this._descriptionText.RequestSystemViewLayout();
  }

  SetupNextButton(onPressed: Handler): void {
    this._SetupRightButton(balloonTexts.OSTREL_BalloonTipNext, onPressed, true);
  }
  SetupDoneButton(onPressed: Handler): void {
    this._SetupRightButton(balloonTexts.OSTREL_BalloonTipDone, onPressed, false);
  }
  /**
   * One button plays both parts. The new handler takes the place of the old one, so a press never
   * runs the handlers of two steps.
   */
  private _SetupRightButton(label: string, onPressed: Handler, hasArrow: boolean): void {
    this._doneButton.OnPressGesture = onPressed;
    if (hasArrow) this._nextIcon.Show();
    else this._nextIcon.Hide();
    // The arrow lies inside the button at its right edge, so the label gives way by the arrow's
    // size.
    padLabel(this._doneButton, hasArrow ? NextArrowSize : 0);
    this._doneButton.SetLabel(label);
  }
}
