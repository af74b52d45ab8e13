/** The desktop host's spinner: a strip of drawn frames, moved past a window of one. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiImageView } from "./MobileVylUiImageView.ts";
import { MobileVylUiPlatformResourcePath } from "./MobileVylUiPlatformResourcePath.ts";

const frameSize = 96;
const frameCount = 12;
const period = 125;
/**
 * Stands for "no callback is pending", which is how starting and stopping tell whether the spinner
 * runs.
 */
const notRunning = -1;

export class ActivityIndicatorViewWpf extends MobileVylUiContainerView {
  declare m_activeFrame: number;
  declare m_updateFrameCallbackId: number;
  declare m_framesView: MobileVylUiImageView | null;
  /** Shows the next frame, and asks for its own next call. */
  declare updateFrameWpf: () => void;

  constructor() {
    super();
    this.SetDimensions(frameSize, frameSize);
    this.SetClipToBounds();
    const frames = new MobileVylUiImageView();
    frames.SetPath(new MobileVylUiPlatformResourcePath("SpinnerStrip_Light_96.png"));
    // 12 frames of 96 side by side make a strip 1152 wide, of which the clipped view shows 96.
    frames.SetDimensions(frameSize * frameCount, frameSize);
    this.m_framesView = frames;
    this.AddView(frames);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // One before the first, so the first call shows frame 0.
    this.m_activeFrame = -1;
    this.m_updateFrameCallbackId = notRunning;
    this.m_framesView = null;
    this.updateFrameWpf = () => {
      this.m_activeFrame = (this.m_activeFrame + 1) % frameCount;
      // Frame 3 moves the strip to -288. After frame 11 the remainder brings it back to 0.
      this.m_framesView?.SetXTranslation(-frameSize * this.m_activeFrame);
      this._RequestFrame();
    };
  }

  StartAnimating(): void {
    // A second start while a callback is pending would set off a second chain, and only the latest
    // id could be cancelled.
    if (this.m_updateFrameCallbackId === notRunning && !this.__destroyed) this._RequestFrame();
  }
  StopAnimating(): void {
    if (this.m_updateFrameCallbackId === notRunning) return;
    mobilevyl.s_context?.CancelDelayedCallback(this.m_updateFrameCallbackId);
    // The frame number stays, so a restart goes on from where it stopped.
    this.m_updateFrameCallbackId = notRunning;
  }
  private _RequestFrame(): void {
    const id = mobilevyl.s_context?.RequestDelayedCallback(this.updateFrameWpf, period);
    // Without a context nothing is pending, and a later start may try again.
    this.m_updateFrameCallbackId = id ?? notRunning;
  }

  override _OnDestroy(): void {
    this.m_framesView = null;
    // Otherwise the pending call would keep asking for the next one after the view is gone.
    this.StopAnimating();
    super._OnDestroy();
  }
}
