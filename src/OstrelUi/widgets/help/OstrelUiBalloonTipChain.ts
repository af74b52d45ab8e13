/**
 * A help tour: balloon tips one after the other, over a screen that is dimmed but for what the current one explains. Call
 * `Initialize` when the app starts. Then, on a screen, make a tour with an id of its own, add its steps with `SetupBalloonTip`, and
 * `Show` it once. A tour that was seen to its end, or that isn't wanted, does nothing from then on.
 */
import { attempt } from "../../../framework/bridge/log.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import { type MobileVylUiContainerView, MobileVylUiView } from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import type { StoredValues } from "../../services/LocalStateAdapter.ts";
import {
  createHelpStore,
  type HelpSettings,
  OSTRELUI_BALLOONTIPS_GENERALHELP,
  OSTRELUI_BALLOONTIPS_LAST_DISPLAY_APP_VERSION,
  OSTRELUI_BALLOONTIPS_LOCALSTATE_KEY,
} from "./helpSettings.ts";
import { OstrelUiBalloonTip } from "./OstrelUiBalloonTip.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";
import { screenContainer, UnalignView } from "./placement.ts";
import { showWhatsNew } from "./whatsNew.ts";
import { PrepareTextAndStyle } from "./whatsNewText.ts";

interface Step {
  title: string;
  message: string;
  describedElement: MobileVylUiView;
  /** The whole screen is dimmed. */
  disableHighlight: boolean;
  /** No margin around what is explained. */
  shrinkHighlightBox: boolean;
}

const { Color, Layout } = OstrelUiBalloonTipScheme;
/** The dimming goes so far over the screen's edge, or a bright line might remain. */
const beyond = -2;

export class OstrelUiBalloonTipChain {
  static _helpSettings: HelpSettings = { [OSTRELUI_BALLOONTIPS_GENERALHELP]: false };
  /** Of the last news that the user has closed: as it was given. */
  static _lastDisplayAppVersion: unknown;
  /** What was chosen since the start, for stored settings that come later. None once all tours were reset. */
  private static s_chosen: HelpSettings | null = {};
  static LocalStateAdapter: StoredValues | null = null;
  static _activeChain: OstrelUiBalloonTipChain | null = null;

  // Hooks for the app.
  static OnTakeIntroductionTourPressed(): void {}
  static OnClosePressed(): void {}
  static OnDontShowAgainPressed(): void {}
  static OnDonePressed(): void {}
  static OnOverlayDismiss(): void {}

  _chainId: string;
  _balloons: Step[] = [];
  /** Shows every step, one after the other. */
  _balloon: OstrelUiBalloonTip | null = null;
  /** None for a tour that isn't wanted. */
  _overlay: Cover | null = null;
  _overlayNorth!: MobileVylUiView;
  _overlaySouth!: MobileVylUiView;
  _overlayEast!: MobileVylUiView;
  _overlayWest!: MobileVylUiView;
  /** Steps that wait for the texts, in the order in which they were given. */
  private _waitingSteps: Step[] = [];

  // What holds for all tours.

  /** The stored values come a little later, and undo nothing. Until then only what this run has seen counts as seen. */
  static Initialize(): void {
    OstrelUiBalloonTip.LoadLocalizedStrings();
    const Chain = OstrelUiBalloonTipChain;
    const store = createHelpStore();
    Chain.LocalStateAdapter = store;
    Chain.s_chosen = {};
    store.GetValue(OSTRELUI_BALLOONTIPS_LOCALSTATE_KEY, (settings) => {
      if (!settings || typeof settings !== "object" || !Chain.s_chosen) return;
      Chain._helpSettings = { ...settings, ...Chain.s_chosen };
      // What was chosen meanwhile has been stored without the rest.
      if (Object.keys(Chain.s_chosen).length > 0)
        store.SaveValue(OSTRELUI_BALLOONTIPS_LOCALSTATE_KEY, Chain._helpSettings);
    });
    store.GetValue(OSTRELUI_BALLOONTIPS_LAST_DISPLAY_APP_VERSION, (version) => {
      if (version) Chain._lastDisplayAppVersion ??= version;
    });
  }
  static IsHelpDisabled(): boolean {
    return Boolean(OstrelUiBalloonTipChain._helpSettings[OSTRELUI_BALLOONTIPS_GENERALHELP]);
  }
  static SetHelpDisabled(disabled: boolean): void {
    OstrelUiBalloonTipChain._ChangeSetting(OSTRELUI_BALLOONTIPS_GENERALHELP, disabled);
  }
  /** All tours may be seen again. */
  static ResetDisabledHelpChains(): void {
    const isHelpDisabled = OstrelUiBalloonTipChain.IsHelpDisabled();
    OstrelUiBalloonTipChain._helpSettings = {};
    OstrelUiBalloonTipChain.s_chosen = null;
    OstrelUiBalloonTipChain.SetHelpDisabled(isHelpDisabled);
  }
  /** What can't be stored holds until the app ends. */
  private static _ChangeSetting(name: string, value: boolean): void {
    const settings = OstrelUiBalloonTipChain._helpSettings;
    settings[name] = value;
    if (OstrelUiBalloonTipChain.s_chosen) OstrelUiBalloonTipChain.s_chosen[name] = value;
    OstrelUiBalloonTipChain.LocalStateAdapter?.SaveValue(OSTRELUI_BALLOONTIPS_LOCALSTATE_KEY, settings);
  }

  /** Ends the tour that shows. It may be seen again. False without one. */
  static OnEscPressed(): boolean {
    const wasShown = OstrelUiBalloonTipChain.ForceDismiss();
    if (wasShown) OstrelUiBalloonTipChain.OnOverlayDismiss();
    return wasShown;
  }
  /** The same, and tells nobody. */
  static ForceDismiss(): boolean {
    const chain = OstrelUiBalloonTipChain._activeChain;
    chain?.Destroy();
    return chain !== null;
  }

  /** Tells the news of an app version, once. Fulfilled when they are closed, or were seen before. */
  static ShowWhatsNewDialog(message: string, version: unknown): Promise<void> {
    const Chain = OstrelUiBalloonTipChain;
    return new Promise<void>((resolve) => {
      if (Chain._lastDisplayAppVersion === version) {
        resolve();
        return;
      }
      const close = () => {
        Chain.LocalStateAdapter?.SaveValue(OSTRELUI_BALLOONTIPS_LAST_DISPLAY_APP_VERSION, version);
        Chain._lastDisplayAppVersion = version;
        resolve();
      };
      showWhatsNew(message, {
        onClose: () => {
          Chain.SetHelpDisabled(true);
          attempt("OnClosePressed", () => Chain.OnClosePressed());
          close();
        },
        onTakeTour: () => {
          Chain.SetHelpDisabled(false);
          Chain.ResetDisabledHelpChains();
          attempt("OnTakeIntroductionTourPressed", () => Chain.OnTakeIntroductionTourPressed());
          close();
        },
      });
    });
  }
  static PrepareTextAndStyle = PrepareTextAndStyle;

  // One tour.

  /** The id is any text but "GeneralHelp". */
  constructor(chainId: string) {
    this._chainId = chainId;
    if (!this._IsWanted()) return;
    const close = () => OstrelUiBalloonTipChain.OnEscPressed();
    const overlay = new Cover({ close });
    overlay.OnPressGesture = close;
    this._overlay = overlay;
    const addStrip = () => {
      const strip = new MobileVylUiView();
      strip.SetBackgroundColor(Color.Overlay);
      strip.SetDisablePointerEvents();
      // Or their edges would not meet.
      if (strip.IsWpfPlatform()) strip.DisableRounding();
      overlay.AddView(strip);
      return strip;
    };
    this._overlayNorth = addStrip();
    this._overlaySouth = addStrip();
    this._overlayEast = addStrip();
    this._overlayWest = addStrip();
  }

  private _IsWanted(): boolean {
    return !OstrelUiBalloonTipChain.IsHelpDisabled() && !this.IsDisabled();
  }
  /** Whether the user has seen it to its end, or didn't want it. */
  IsDisabled(): boolean {
    const settings = OstrelUiBalloonTipChain._helpSettings;
    return Object.hasOwn(settings, this._chainId) && Boolean(settings[this._chainId]);
  }

  /** Without a view to explain, the step stands in the middle of the dimmed screen. */
  SetupBalloonTip(
    title: string,
    message: string,
    view?: MobileVylUiView | null,
    exactHighlight = false,
  ): void {
    if (!this._overlay || !this._IsWanted()) return;
    this.AddBalloon(title, message, view ?? screenContainer(), !view, exactHighlight);
  }
  AddBalloon(
    title: string,
    message: string,
    describedElement: MobileVylUiView,
    disableHighlight: boolean,
    shrinkHighlightBox: boolean,
  ): void {
    this._waitingSteps.push({ title, message, describedElement, disableHighlight, shrinkHighlightBox });
    OstrelUiBalloonTip.LoadLocalizedStrings(() => {
      const step = this._waitingSteps.shift();
      if (step && this._overlay && !this._overlay.__destroyed) this._AddStep(step, this._overlay);
    });
  }
  private _AddStep(step: Step, overlay: MobileVylUiContainerView): void {
    const index = this._balloons.length;
    const balloon = this._balloon ?? this._CreateBalloon(step, overlay);
    balloon.AddDot(() => this.ChangeToBalloon(index));
    balloon._balloonTipBox._dots[index].SetTooltip(step.title);
    if (index === 1) {
      balloon.ChangeCurrentDot(0);
      balloon.SetDotViewEnabled(true);
      balloon.SetupNextButton(() => this.ChangeToBalloon(1));
    }
    this._balloons.push(step);
  }
  private _CreateBalloon(step: Step, overlay: MobileVylUiContainerView): OstrelUiBalloonTip {
    const balloon = new OstrelUiBalloonTip(step.title, step.message, step.describedElement);
    balloon.AddToView(overlay);
    balloon.SetupDontShowAgainButton(() => {
      this.DontShowAgain();
      OstrelUiBalloonTipChain.OnDontShowAgainPressed();
    });
    balloon.SetupDoneButton(() => this._Finish());
    balloon.SetDotViewEnabled(false);
    this.SetupHighlight(step.describedElement, step.disableHighlight, step.shrinkHighlightBox);
    this._balloon = balloon;
    return balloon;
  }

  /** Another tour that shows ends. One that has ended doesn't come back. */
  Show(): void {
    const overlay = this._overlay;
    if (!overlay || overlay.__destroyed || OstrelUiBalloonTipChain._activeChain === this) return;
    OstrelUiBalloonTipChain.ForceDismiss();
    overlay.Open();
    OstrelUiBalloonTipChain._activeChain = this;
    this._balloon?.Animate();
  }

  ChangeToBalloon(index: number): void {
    const balloon = this._balloon;
    const step = this._balloons[index];
    if (!balloon || !step) return;
    const isElsewhere = balloon._describedElement !== step.describedElement;
    if (index < this._balloons.length - 1) balloon.SetupNextButton(() => this.ChangeToBalloon(index + 1));
    else balloon.SetupDoneButton(() => this._Finish());
    balloon.ChangeCurrentDot(index);
    balloon.SetDescribedElement(step.describedElement);
    balloon.SetTitle(step.title);
    balloon.SetDescription(step.message);
    this.SetupHighlight(step.describedElement, step.disableHighlight, step.shrinkHighlightBox);
    if (isElsewhere) balloon.Animate();
  }

  /** Four strips around what is explained dim each part of the screen once. */
  SetupHighlight(view: MobileVylUiView, disableHighlight: boolean, shrinkHighlightBox: boolean): void {
    const { _overlayNorth: north, _overlaySouth: south, _overlayEast: east, _overlayWest: west } = this;
    for (const strip of [south, east, west]) {
      if (disableHighlight) strip.Hide();
      else strip.Show();
    }
    for (const strip of [north, south, east, west]) UnalignView(strip);
    // Without alignment the first one covers the screen.
    if (disableHighlight) return;
    const margin = shrinkHighlightBox ? 0 : Layout.HighlightExtension;
    const screen = screenContainer();

    west.LeftTopCorner().Align(screen.LeftTopCorner());
    west.RightEdge().Align(view.LeftEdge(), margin);
    west.BottomEdge().Align(south.TopEdge());

    north.LeftEdge().Align(west.RightEdge());
    north.RightTopCorner().Align(screen.RightTopCorner(), beyond);
    north.BottomEdge().Align(view.TopEdge(), 0, false, margin);

    east.LeftEdge().Align(view.RightEdge(), margin);
    east.TopEdge().Align(north.BottomEdge());
    east.RightBottomCorner().Align(screen.RightBottomCorner(), beyond);

    south.LeftBottomCorner().Align(screen.LeftBottomCorner(), 0, false, beyond);
    south.TopEdge().Align(view.BottomEdge(), 0, false, margin);
    south.RightEdge().Align(east.LeftEdge());
  }

  private _Finish(): void {
    this.DontShowAgain();
    OstrelUiBalloonTipChain.OnDonePressed();
  }
  DontShowAgain(): void {
    this.Destroy();
    OstrelUiBalloonTipChain._ChangeSetting(this._chainId, true);
  }
  Destroy(): void {
    const overlay = this._overlay;
    if (overlay?.m_parent) screenContainer().RemoveView(overlay);
    else overlay?._OnDestroy();
    if (OstrelUiBalloonTipChain._activeChain === this) OstrelUiBalloonTipChain._activeChain = null;
    attempt("a tour's OnDestroy", () => this.OnDestroy());
  }
  /** Hook: the tour has ended, in whatever way. */
  OnDestroy(): void {}
}
