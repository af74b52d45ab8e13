/** Plays a film in the host's own player. Its owner gives it its size. Desktop hosts have none. */
import { MobileVylUiContainerView, MobileVylUiContext } from "../../../framework/ui.ts";
import { declareHostCalls, hostCalls } from "../../../framework/views/PlatformViewProxy.ts";

/**
 * The typed caller below and the declaration in _OnDefined share this table. A further host method
 * needs an entry here and a method of the class that hands over the view first, as PlayVideo does.
 */
const calls = { SetVideoPath: "java.lang.String", PlayVideo: "", HideVideoControls: "" } as const;
const host = hostCalls(calls);

export class OstrelUiVideoView extends MobileVylUiContainerView {
  static override PlatformViewClass = "com.quorvel.android.vyl.PortableUiVideoPlaybackView";
  static override PlatformViewProxyClass =
    "com.quorvel.android.vyl.PortableUiVideoPlaybackView$PortableUiVideoPlaybackViewProxy";

  static override _OnDefined(): void {
    const context = MobileVylUiContext.GetContext();
    if (context.IsWpfPlatform()) return;
    // The names are written to this class's own static fields, so the container view it extends
    // keeps its own.
    if (context.IsIosPlatform()) {
      OstrelUiVideoView.PlatformViewClass = "VideoPlaybackView";
      OstrelUiVideoView.PlatformViewProxyClass = "VideoPlaybackViewProxy";
    }
    declareHostCalls(OstrelUiVideoView, calls);
  }

  constructor(videoPath: string) {
    super();
    // Only the path is handed over here; PlayVideo isn't called, so starting the film through it
    // is left to the owner.
    this.SetVideoPath(videoPath);
  }

  SetVideoPath(videoPath: string): void {
    host.SetVideoPath(this, videoPath);
  }
  PlayVideo(): void {
    host.PlayVideo(this);
  }
  HideVideoControls(): void {
    host.HideVideoControls(this);
  }
}
