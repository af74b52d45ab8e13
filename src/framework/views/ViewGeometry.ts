/** Where the base view is and how large: what the host holds now, and its reports. */
import type { MessageListener } from "../bridge/MessageCarrier.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { PlatformViewProxy, viewFunctions } from "./PlatformViewProxy.ts";
import { ViewAlignment } from "./ViewAlignment.ts";

const layoutMessage = "ELC";

export class ViewGeometry extends ViewAlignment {
  // Read without a layout. Positions of all views count from one common origin. A destroyed view answers 0.

  GetLeftPosition(): number {
    return this._Read(viewFunctions.s_viewProxyGetLeftPositionNoLayoutFunction);
  }
  GetTopPosition(): number {
    return this._Read(viewFunctions.s_viewProxyGetTopPositionNoLayoutFunction);
  }
  GetWidth(): number {
    return this._Read(viewFunctions.s_viewProxyGetWidthNoLayoutFunction);
  }
  GetHeight(): number {
    return this._Read(viewFunctions.s_viewProxyGetHeightNoLayoutFunction);
  }
  GetRightPosition(): number {
    return this.GetLeftPosition() + this.GetWidth();
  }
  GetBottomPosition(): number {
    return this.GetTopPosition() + this.GetHeight();
  }
  /** With the translation. */
  GetXPosition(): number {
    return this.GetLeftPosition() + this.m_xTranslation;
  }
  GetYPosition(): number {
    return this.GetTopPosition() + this.m_yTranslation;
  }
  /** Inside the parent, whose own translation moves both. */
  GetXOffsetFromParent(): number {
    return this.GetXPosition() - (this.m_parent?.GetLeftPosition() ?? 0);
  }
  GetYOffsetFromParent(): number {
    return this.GetYPosition() - (this.m_parent?.GetTopPosition() ?? 0);
  }
  /** Where the view is seen in the window, scrolling included. */
  GetLeftPositionRelativeToScreen(): number {
    return this._Read(native.s_com_quorvel_android_vyl_PortableUiViewProxy_getLeftPositionRelativeToWindow);
  }
  GetTopPositionRelativeToScreen(): number {
    return this._Read(native.s_com_quorvel_android_vyl_PortableUiViewProxy_getTopPositionRelativeToWindow);
  }
  private _Read(hostFunction: { Call(proxy: HostHandle): number }): number {
    return this.m_viewProxy && !this.__destroyed ? hostFunction.Call(this.m_viewProxy) : 0;
  }

  GetHorizontalScrollOffset(): number {
    return 0;
  }
  GetVerticalScrollOffset(): number {
    return 0;
  }

  /** From now on the host tells the view of its layouts. */
  RequestLayoutChangedCallback(): void {
    PlatformViewProxy.LayoutRequestLayoutChangedCallback(this);
  }
  /** Asks for a new layout of the view, and a report of it. */
  RequestSystemViewLayout(): void {
    this.m_toldFrame = "";
    PlatformViewProxy.LayoutRequestUpdate(this);
  }
  _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.m_leftPosition = left;
    this.m_topPosition = top;
    this.m_width = width;
    this.m_height = height;
    // Hosts may report every layout. Who sets rules in answer would have them lay out for ever.
    const frame = [left, top, width, height];
    if (this.m_toldFrame !== String(frame)) {
      this.m_toldFrame = String(frame);
      this.BroadcastMessage(layoutMessage, frame);
    }
    this.OnLayoutChanged(left, top, width, height);
  }
  /** For the view's owner, with each report. Others listen to "ELC", which comes before it when the frame is another one. */
  OnLayoutChanged(_left: number, _top: number, _width: number, _height: number): void {}
  override _Listen(name: string, listener: MessageListener): void {
    if (name === layoutMessage) {
      this.m_toldFrame = "";
      this.RequestLayoutChangedCallback();
    }
    super._Listen(name, listener);
  }
  _OnScroll(_xOffset: number, _yOffset: number): void {}
  /** Only desktop hosts round. */
  DisableRounding(): void {}
}
