/**
 * A pointer for fingers: the user drags a handle, and a small dot above it, which no finger hides, marks the point. One serves
 * all viewports. The host says when and where it shows, what it snaps to, and takes the points; every move, release and wish
 * goes there.
 *
 * Points are in the coordinates of the viewport that the pointer works in.
 */
import { ButtonState, Cursor } from "../../bridge/enums.ts";
import type { Message } from "../../bridge/Message.ts";
import { MobileVyl } from "../../bridge/MobileVyl.ts";
import { mobilevyl } from "../../bridge/nameSpace.ts";
import { executeAction } from "../../bridge/pluginActions.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import { MobileVylUiImageView } from "../../controls/MobileVylUiImageView.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import { MobileVylUiVylView } from "../MobileVylUiVylView.ts";
import { Colors } from "./colors.ts";
import { type PictureName, picturePath, setIcon } from "./pictures.ts";
import { loadVirtualMouseTexts } from "./texts.ts";
import { VirtualMouseHandle } from "./VirtualMouseHandle.ts";
import { type ItemField, VirtualMouseTolvexDrawPanel } from "./VirtualMouseTolvexDrawPanel.ts";

export interface Point {
  x: number;
  y: number;
}

type Callback = (answer: any) => void;

const size = { width: 505, height: 368 };
/** The dot's centre, from the left and the bottom. */
const dot = { left: 105, bottom: 144 };
/** Where the panel stands, and how far left it may go without covering the dot; else it stands on the dot's other side. */
const panelPlace = { left: 213, leftmost: 117, otherSide: -199, bottom: 100 };
/** What lies over a viewport has its buttons along the edges: bars, a drawer's tabs. */
const edgeStrip = 48;
/** A mouse that goes this far over the pointer is a real one, which needs no other. */
const mouseTolerance = 3;
const noViewport = -1;

const show = "MobileVyl.Message.VirtualMouse.Show";
const close = "MobileVyl.Message.VirtualMouse.Close";
const viewParametersChanged = "MobileVyl.Message.VirtualMouse.ViewParametersChanged";

export class VirtualMouseControl extends MobileVylUiContainerView {
  /** What listeners hear when it goes to another place. */
  static readonly Moved = "moved";
  /** By view index. */
  static readonly s_viewports = new Map<number, MobileVylUiVylView>();
  /** Lives in the container of the first viewport, and ends with it. */
  static s_virtualMouse: VirtualMouseControl | null = null;
  /** It is there, or comes with its texts. */
  static s_virtualMouseInitialized = false;

  declare m_activeViewIndex: number;
  /** Ends the listening to the active viewport. */
  declare m_activeViewInfoListener: (() => void) | null;
  declare m_cursorPt: Point | null;
  /** Where a real mouse was first seen. */
  declare m_firstMouseMove: Point | null;
  /** The next time that it shows, it goes to its place between the viewports and what lies over them. */
  declare m_firstShow: boolean;
  /** The host wants it to show. It may have to wait for its viewport. */
  declare m_isWanted: boolean;
  declare readonly m_dataPointMarker: VirtualMouseDataPointMarker;
  declare readonly m_tolvexDrawPanel: VirtualMouseTolvexDrawPanel;
  declare readonly m_tolvexDrawButton: MobileVylUiButton;
  declare readonly m_handle: VirtualMouseHandle;

  // The one for all viewports.

  static GetInstance(): VirtualMouseControl | null {
    return VirtualMouseControl.s_virtualMouse;
  }

  static AddToViewport(viewport: MobileVylUiVylView): void {
    VirtualMouseControl.s_viewports.set(viewport.GetViewIndex(), viewport);
    const mouse = VirtualMouseControl.s_virtualMouse;
    if (mouse) mouse.m_firstShow = true;
    if (VirtualMouseControl.s_virtualMouseInitialized) return;
    VirtualMouseControl.s_virtualMouseInitialized = true;
    loadVirtualMouseTexts().Then(() => VirtualMouseControl._CreateInstance());
  }
  /** With the viewports gone meanwhile, the next one begins again. */
  private static _CreateInstance(): void {
    const [viewport] = VirtualMouseControl._GetViewports();
    const container = viewport?.GetParent() as MobileVylUiContainerView | null | undefined;
    if (!container) {
      VirtualMouseControl.s_virtualMouseInitialized = false;
      return;
    }
    const mouse = new VirtualMouseControl();
    VirtualMouseControl.s_virtualMouse = mouse;
    mouse.LeftTopCorner().Align(container.LeftTopCorner());
    container.AddView(mouse);
  }

  /** The others keep their indices. */
  static RemoveFromViewport(viewport: MobileVylUiVylView): void {
    const index = viewport.GetViewIndex();
    if (VirtualMouseControl.s_viewports.get(index) !== viewport) return;
    VirtualMouseControl.s_viewports.delete(index);
    // Whatever comes under this index is a new one, to be listened to again.
    const mouse = VirtualMouseControl.s_virtualMouse;
    if (mouse?.m_activeViewIndex === index) mouse.m_activeViewIndex = noViewport;
  }
  private static _GetViewports(): MobileVylUiVylView[] {
    return [...VirtualMouseControl.s_viewports].sort(([a], [b]) => a - b).map(([, viewport]) => viewport);
  }

  constructor() {
    super();
    this.m_dataPointMarker = new VirtualMouseDataPointMarker();
    this._Place(this.m_dataPointMarker, dot.left - 4, dot.bottom - 4);
    this.m_tolvexDrawPanel = new VirtualMouseTolvexDrawPanel(this);
    this.m_tolvexDrawPanel.Hide();
    this._Place(this.m_tolvexDrawPanel, panelPlace.left, panelPlace.bottom);

    this.m_tolvexDrawButton = createSideButton("TolvexDraw", {
      [ButtonState.Normal]: "TolvexDrawButton",
      [ButtonState.Pressed]: "TolvexDrawButton_Pressed",
      [ButtonState.Active]: "TolvexDrawButton_Active",
    });
    this.m_tolvexDrawButton.OnPressed(() => {
      this.m_tolvexDrawPanel.ToggleVisibility();
      this.m_tolvexDrawButton.SetActive(this.m_tolvexDrawPanel.IsVisible());
    });
    this._Place(this.m_tolvexDrawButton, 128, 11);
    const acceptButton = createSideButton("Confirm", {
      [ButtonState.Normal]: "AcceptButton",
      [ButtonState.Pressed]: "AcceptButton_Pressed",
    });
    acceptButton.OnPressed(() => this.AcceptLocation());
    this._Place(acceptButton, 0, 11);
    this.m_handle = new VirtualMouseHandle(this);
    this._Place(this.m_handle, dot.left - 39, 0);

    this.SetPlatformTargetId("VirtualMouse");
    this.m_handle.SetPlatformTargetId("VirtualMouse_Handle");
    this.m_tolvexDrawButton.SetPlatformTargetId("VirtualMouse_Precision");
    acceptButton.SetPlatformTargetId("VirtualMouse_Accept");

    MobileVyl.Messages.AddHandler(this);
    this._UntilEnd(() => this._End());
    this.SetDimensions(size.width, size.height);
    this.Hide();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_activeViewIndex = noViewport;
    this.m_activeViewInfoListener = null;
    this.m_cursorPt = null;
    this.m_firstMouseMove = null;
    this.m_firstShow = true;
    this.m_isWanted = false;
  }

  /** All views hang on the right edge, which stays when the control reaches farther left. */
  private _Place(view: MobileVylUiView, left: number, bottom: number): void {
    view.LeftBottomCorner().Align(this.RightBottomCorner(), left - size.width, false, bottom);
    this.AddView(view);
  }

  private _End(): void {
    MobileVyl.Messages.RemoveHandler(this);
    if (VirtualMouseControl.s_virtualMouse !== this) return;
    VirtualMouseControl.s_virtualMouse = null;
    VirtualMouseControl.s_virtualMouseInitialized = false;
  }

  // The host says where it shows.

  _GetMessageTypes(): readonly string[] {
    return [show, close, viewParametersChanged];
  }
  _HandleMessage(message: Message): void {
    const data = message.GetData();
    if (message.GetType() === show) this._OnVirtualMouseShow(data);
    else if (message.GetType() === close) this._OnVirtualMouseClose(data);
    else if (message.GetType() === viewParametersChanged) this._ShowAtPoint(data.point);
  }

  private _OnVirtualMouseShow(data: { viewIndex: number; point: Point; isSnapped?: boolean | null }): void {
    if (data.viewIndex !== this.m_activeViewIndex) {
      this.m_activeViewIndex = data.viewIndex;
      this._OnActiveViewportChanged();
    }
    this._ShowAtPoint(data.point, data.isSnapped);
  }
  private _OnVirtualMouseClose(data?: { permanently?: boolean } | null): void {
    this.m_isWanted = false;
    this._UpdateVisibility();
    if (data?.permanently) this._ClosePanel();
  }
  /** It goes and comes with its viewport: beneath other screens keys and screen readers would still reach it. */
  _UpdateVisibility(): void {
    if (!this.m_isWanted || this._GetActiveViewport()?.m_visible === false) {
      this.Hide();
    } else if (!this.IsVisible()) {
      this.Show();
      if (this.m_firstShow) this._GoToItsPlace();
    }
  }
  private _ClosePanel(): void {
    this.m_tolvexDrawPanel.Clear();
    this.m_tolvexDrawPanel.Hide();
    this.m_tolvexDrawButton.SetActive(false);
  }

  /** Each view that opens there may have other units. */
  private _OnActiveViewportChanged(): void {
    this.m_activeViewInfoListener?.();
    this.m_activeViewInfoListener = null;
    const viewport = this._GetActiveViewport();
    if (!viewport) return;
    const viewIndex = viewport.GetViewIndex();
    const ask = () => {
      this.RequestStorageUnitsInfo(viewIndex, (info) => this.m_tolvexDrawPanel.SetStorageUnitsInfo(info));
      this.RequestViewInfo(viewIndex, (info) => this.m_tolvexDrawPanel.SetViewInfo(info));
    };
    this.m_activeViewInfoListener = this._ListenTo(viewport, mobilevyl.MobileVylViewportEvents.Opened, ask);
    ask();
  }
  private _GetActiveViewport(): MobileVylUiVylView | undefined {
    return VirtualMouseControl.s_viewports.get(this.m_activeViewIndex);
  }

  private _ShowAtPoint(point: Point, isSnapped?: boolean | null): void {
    this.m_cursorPt = point;
    this.m_firstMouseMove = null;
    if (isSnapped != null) this.m_dataPointMarker.SetIsSnapped(isSnapped);
    const { x, y } = this._ToDataPointLocation({ x: 0, y: 0 });
    this._GoTo({ x: point.x - x, y: point.y - y });
    this.m_isWanted = true;
    this._UpdateVisibility();
    this.RequestTolvexDrawActive(({ active }) => {
      this.m_tolvexDrawButton.SetEnabled(active === true);
      if (active === false) this._ClosePanel();
    });
  }
  /** From back to front: the viewports, the pointer, all else. */
  private _GoToItsPlace(): void {
    this.m_firstShow = false;
    this.SendToBack();
    for (const viewport of VirtualMouseControl._GetViewports()) viewport.SendToBack();
  }

  // Where it is. Its translation is its place in the container.

  private _GetPlace(): Point {
    return { x: this.GetXTranslation(), y: this.GetYTranslation() };
  }
  private _GoTo({ x, y }: Point): void {
    this.SetXTranslation(x);
    this.SetYTranslation(y);
    this._KeepPanelInSight(x);
    this.BroadcastMessage(VirtualMouseControl.Moved);
  }
  /** Near the container's right edge the panel moves up to the dot, then to its other side if more of it is seen there. */
  private _KeepPanelInSight(x: number): void {
    const { left, leftmost, otherSide } = panelPlace;
    const room = (this.GetParent()?.GetWidth() ?? 0) - edgeStrip - x - size.width;
    const wanted = left + Math.min(room, 0);
    const isOnOtherSide = leftmost - wanted > Math.max(-otherSide - x, 0);
    const place = isOnOtherSide ? otherSide : Math.max(wanted, leftmost);
    this.m_tolvexDrawPanel.SetXTranslation(place - left);
    this._ReachTo(Math.min(place, 0));
  }
  /** Nothing shows outside of the control. */
  private _ReachTo(left: number): void {
    if (left === this.GetLeftInset()) return;
    this.SetLeftInset(left);
    this.SetWidth(size.width - left);
    // The mouse's first place is counted from the left edge.
    this.m_firstMouseMove = null;
  }
  /** Where its handle ends, in the container. Null when nobody sees it. */
  GetLowerEdge(): number | null {
    return this.IsVisible() ? this.GetYTranslation() + size.height : null;
  }
  /** The point that the dot marks when the control is at the place. */
  private _ToDataPointLocation(place: Point): Point {
    const viewport = this._GetViewportOffset();
    return {
      x: place.x - viewport.x + dot.left,
      y: place.y - viewport.y + size.height - dot.bottom,
    };
  }
  /** Of the active viewport, in the container. */
  private _GetViewportOffset(): Point {
    const offset = { x: 0, y: 0 };
    let view: MobileVylUiView | null | undefined = this._GetActiveViewport();
    while (view && view !== this.GetParent() && view.GetParent()) {
      offset.x += view.GetXOffsetFromParent();
      offset.y += view.GetYOffsetFromParent();
      view = view.GetParent();
    }
    return offset;
  }
  GetCursorLocation(): Point | null {
    return this.m_cursorPt;
  }

  // Dragging.

  /** Nothing moves where another view lies over the model. */
  _DragBy(x: number, y: number): void {
    const from = this._GetPlace();
    const place = { x: from.x + x, y: from.y + y };
    if (!this._AllowAtPoint(place)) return;
    this._GoTo(place);
    this._HandleMouseMove();
  }
  private _HandleMouseMove(): void {
    this.m_dataPointMarker.SetIsSnapped(false);
    this._Request("handleVirtualMouseMove", { pt: this._ToDataPointLocation(this._GetPlace()) });
  }
  private _AllowAtPoint(place: Point): boolean {
    const point = this._ToDataPointLocation(place);
    // The host looks in the window.
    const viewport = this._GetActiveViewport() ?? this.GetParent();
    const left = viewport?.GetLeftPositionRelativeToScreen() ?? 0;
    const top = viewport?.GetTopPositionRelativeToScreen() ?? 0;
    let view: MobileVylUiView | null | undefined = mobilevyl.s_context?.GetViewAtPoint(
      Math.round(left + point.x),
      Math.round(top + point.y),
    );
    if (!view || view instanceof MobileVylUiVylView) return true;
    // Its own panel moves with it.
    while (view && view !== this) view = view.GetParent();
    return view === this;
  }
  _OnDragEnded(): void {
    this.UpdateDataPointLocation(this._ToDataPointLocation(this._GetPlace()));
  }

  /** The host may know a better point close by. */
  UpdateDataPointLocation(pt: Point | null = null): void {
    const from = this._GetPlace();
    this._Request("getMouseLocation", { pt }, ({ isSnapped, point }) => {
      // The host may have put it away meanwhile.
      if (!this.m_isWanted) return;
      const { x, y } = this._GetPlace();
      if (isSnapped !== true) {
        this.m_cursorPt = this._ToDataPointLocation({ x, y });
        this.m_dataPointMarker.SetIsSnapped(false);
      } else if (x === from.x && y === from.y) {
        // Else it is elsewhere by now, maybe under a finger.
        this._ShowAtPoint(point, true);
      }
      this._Request("requestCompassLocation");
    });
  }

  // A real mouse over it puts it away. The host shows it again.

  override OnPointerMove(x: number, y: number, _pointerId: number, isTouch: boolean): unknown {
    if (isTouch) return true;
    const first = this.m_firstMouseMove;
    if (!first) this.m_firstMouseMove = { x, y };
    else if (Math.max(Math.abs(x - first.x), Math.abs(y - first.y)) >= mouseTolerance) this.Deactivate();
    return true;
  }
  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    super.OnPointerUp(x, y, pointerId, isTouch);
    this.m_firstMouseMove = null;
    return false;
  }

  // Requests. Those that fail change nothing, and an answer that comes when all is gone neither.

  private _Request(requestId: string, data: object = {}, callback?: Callback): void {
    const take = callback && ((answer: unknown) => !this.__destroyed && callback(answer ?? {}));
    executeAction("virtualMouseRequest", { requestId, ...data }, take);
  }

  AcceptLocation(): void {
    this._Request("acceptLocation");
    this.RequestTolvexDrawActive(({ active }) => this.m_tolvexDrawButton.SetEnabled(active === true));
  }
  Deactivate(): void {
    this._Request("deactivate");
  }
  RequestTolvexDrawActive(callback: Callback): void {
    this._Request("isTolvexDrawActive", {}, callback);
  }
  EvaluateTextFieldValue(callback: (value: string) => void, rawValue: string): void {
    this._Request("evaluateTextFieldValue", { rawValue: rawValue.replace(/\s/g, "") }, (answer) =>
      callback(answer.evaluatedValue),
    );
  }
  /** A value that is set is locked. */
  SetItemFieldValue(field: ItemField, value: string): void {
    this._Request("setItemFieldValue", { field, value });
  }
  SetFieldLock(field: ItemField, locked: boolean): void {
    this._Request("setFieldLock", { field, locked });
  }
  SetCompassMode(mode: number): void {
    this._Request("setCompassMode", { mode });
  }
  SetSmartLockEnabled(enabled: boolean): void {
    this._Request("setSmartLockEnabled", { enabled });
  }
  SetStandardRotationMode(mode: number): void {
    this._Request("setStandardRotationMode", { mode });
  }
  CycleRotationMode(): void {
    this._Request("cycleRotationMode");
  }
  RotateToCurrentPoint(): void {
    this._Request("rotateToCurrentPoint");
  }
  MoveCompassToOrigin(): void {
    this._Request("moveCompassToOrigin");
  }
  RequestStorageUnitsInfo(viewIndex: number, callback: Callback): void {
    this._Request("getStorageUnitsInfo", { viewIndex }, callback);
  }
  RequestViewInfo(viewIndex: number, callback: Callback): void {
    this._Request("getViewInfo", { viewIndex }, callback);
  }
}

/** The dot. */
export class VirtualMouseDataPointMarker extends MobileVylUiView {
  constructor() {
    super();
    this.SetDimensions(8, 8);
    this.SetCornerRadius(4);
    this.SetBackgroundColor(Colors.VirtualMouseBackground);
    this.SetBorderWidth(1);
    this.SetBorderColor(Colors.VirtualMouseBorder);
    this.SetCursor(Cursor.None);
    this.SetDisablePointerEvents();
  }
  /** It looks the same on a corner of the model as anywhere else. */
  SetIsSnapped(_isSnapped: boolean): void {}
}

/** Beside the handle. In other states than these it looks as in the normal one. */
function createSideButton(
  icon: PictureName,
  pictures: Partial<Record<ButtonState, PictureName>>,
): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.SetDimensions(82, 86);
  button.SetCursor(Cursor.None);
  const picture = new MobileVylUiImageView();
  picture.SetDimensions(82, 86);
  picture.SetDisablePointerEvents();
  picture.LeftTopCorner().Align(button.LeftTopCorner());
  button.AddView(picture);
  setIcon(button, icon, Colors.VirtualMouseForeground, 24);
  // The picture's disc lies 16 above the middle. A centred view's offset begins at half its height.
  button.GetIconView()?.SetTopOffset(-16 - 24 / 2);
  button.OnApplyStyle((state) => {
    picture.SetPath(picturePath(pictures[state] ?? (pictures[ButtonState.Normal] as PictureName)));
    // One that can't be active is never disabled.
    if (ButtonState.Active in pictures) button.SetOpacity(state === ButtonState.Disabled ? 0.4 : 1);
    return false;
  });
  return button;
}
