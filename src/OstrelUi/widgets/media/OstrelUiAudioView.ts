/** Plays a sound in the host's own player. Its owner gives it its size. Desktop hosts have none. */
import { MobileVylUiContainerView, MobileVylUiContext } from "../../../framework/ui.ts";
import { declareHostCalls, hostCalls } from "../../../framework/views/PlatformViewProxy.ts";

/**
 * Each key names a host method and each value the Java type of its argument. The typed caller
 * below and the declaration in _OnDefined both read this table, so a method added here reaches
 * both.
 */
const calls = { SetAudioPath: "java.lang.String" } as const;
const host = hostCalls(calls);

export class OstrelUiAudioView extends MobileVylUiContainerView {
  static override PlatformViewClass = "com.quorvel.android.vyl.PortableUiAudioPlaybackView";
  static override PlatformViewProxyClass =
    "com.quorvel.android.vyl.PortableUiAudioPlaybackView$PortableUiAudioPlaybackViewProxy";

  static override _OnDefined(): void {
    const context = MobileVylUiContext.GetContext();
    if (context.IsWpfPlatform()) return;
    if (context.IsIosPlatform()) {
      OstrelUiAudioView.PlatformViewClass = "AudioPlaybackView";
      OstrelUiAudioView.PlatformViewProxyClass = "AudioPlaybackViewProxy";
    }
    declareHostCalls(OstrelUiAudioView, calls);
  }

  constructor(audioPath: string) {
    // The first path takes the same way as later ones; super() has to come first, as the host call
    // is addressed to this view.
    super();
    this.SetAudioPath(audioPath);
  }

  SetAudioPath(audioPath: string): void {
    host.SetAudioPath(this, audioPath);
  }
}
