/** What covers the screen while the user waits: a layer while a model opens, and cards with a text. */
import { ConfigurableUiManager } from "../framework/screens/index.ts";
import { type MobileVylUiContainerView, MobileVylUiContext, MobileVylUiView } from "../framework/ui.ts";
import { Cover } from "../OstrelUi/dialogs/Cover.ts";
import { LoadingView } from "../OstrelUi/dialogs/LoadingView.ts";
import { MobileVylUiSpinnerView } from "../OstrelUi/widgets/MobileVylUiSpinnerView.ts";
import { OrvendelUi } from "./OrvendelUi.ts";

const black = 0x000000ff;
const translucent = 0x00000080;
/** In milliseconds. Until then the new model has begun to draw. */
const coverDelay = 250;

const isThere = (view: MobileVylUiView | null): boolean => view !== null && !view.__destroyed;

/** Stays until it is hidden. With `includeBlank` the old model's picture is covered as well. */
export function ShowLoadingSpinner(includeBlank = false): void {
  if (includeBlank && !isThere(OrvendelUi.blankView)) coverModel();
  if (isThere(OrvendelUi.loadingView)) return;
  const layer = new Cover({ color: translucent });
  const spinner = new MobileVylUiSpinnerView();
  spinner.GetWidthFromPlatformTarget();
  spinner.GetHeightFromPlatformTarget();
  spinner.HorizontalAxisCenterline().Align(layer.HorizontalAxisCenterline());
  spinner.VerticalAxisCenterline().Align(layer.VerticalAxisCenterline());
  layer.AddView(spinner);
  layer.Open();
  spinner.StartAnimating();
  OrvendelUi.loadingView = layer;
}

/** The model's cover goes a little later than the layer, so that the old picture isn't seen again. */
export function HideLoadingSpinner(): void {
  const { loadingView, blankView } = OrvendelUi;
  OrvendelUi.loadingView = OrvendelUi.blankView = OrvendelUi.blankParent = null;
  loadingView?._RemoveFromParent();
  if (!blankView) return;
  MobileVylUiContext.GetContext().RequestDelayedCallback(() => blankView._RemoveFromParent(), coverDelay);
}

/** Before the first model there is no viewport, and nothing to cover. */
function coverModel(): void {
  const viewport = ConfigurableUiManager.GetManager().Frontstage("modelViewer").GetControl("vylView");
  const parent = viewport?.GetParent() as MobileVylUiContainerView | null | undefined;
  if (!viewport || !parent) return;
  const cover = new MobileVylUiView();
  cover.SetBackgroundColor(black);
  cover.FitInView(parent);
  cover.SendToBack();
  viewport.SendToBack();
  OrvendelUi.blankView = cover;
  OrvendelUi.blankParent = parent;
}

const defaultName = "Default";

/** A card with the text, after half a second. It takes the place of the one that has the name. */
export function ShowTextSpinner(text?: string | null, name = defaultName): void {
  HideTextSpinner(name);
  const card = new LoadingView({ message: text || OrvendelUi.l10n.Message_Loading });
  card.PresentCentered({ backingColor: translucent });
  card.StartAnimating();
  OrvendelUi.s_spinnerViews[name] = card;
}
export function HideTextSpinner(name = defaultName): void {
  OrvendelUi.s_spinnerViews[name]?.Dismiss();
  delete OrvendelUi.s_spinnerViews[name];
}
