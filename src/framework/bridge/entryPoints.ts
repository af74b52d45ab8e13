/**
 * The global functions that the host calls: per-view reports, pointer events, messages and the application's life cycle,
 * and functions registered under an id. None of them does anything for an id that names nothing, nor after the host's
 * destroy code.
 */
import { followsHasty, isHasty } from "../views/hastyPresses.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { viewFunctions } from "../views/PlatformViewProxy.ts";
import { longPressMessage } from "../views/ViewBase.ts";
import { deliverPointerEvent } from "../views/ViewPointer.ts";
import { attempt } from "./log.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { MobileVylUiMouseEvent } from "./MobileVylUiMouseEvent.ts";
import { MobileVylUiPointerEvent, type PointerEventClass } from "./MobileVylUiPointerEvent.ts";
import { MobileVylUiTouchEvent } from "./MobileVylUiTouchEvent.ts";
import { createContextContainerView } from "./MobileVylUiViewContext.ts";
import { mobilevyl } from "./nameSpace.ts";
import { native } from "./nativeFunctions.ts";

const { Down, Move, Up, Cancel, Enter, Leave } = MobileVylUiPointerEvent.State;

function findLiveView(id: number): MobileVylUiView | undefined {
  const found = mobilevyl.s_views.get(id);
  return found?.m_isView && !found.__destroyed ? (found as MobileVylUiView) : undefined;
}

interface PointerReport {
  x: number;
  y: number;
  pointerId: number;
}

type PointerStep =
  | "_OnPointerDown"
  | "_OnPointerMove"
  | "_OnPointerUp"
  | "_OnPointerCancel"
  | "_OnPointerEnter"
  | "_OnPointerLeave";

interface PointerRule {
  state: number;
  step: PointerStep;
  events: PointerEventClass;
  /** What the UI context broadcasts before or after the view's own step. */
  before?: string;
  after?: string;
}

const touch = MobileVylUiTouchEvent;
const mouse = MobileVylUiMouseEvent;

const touchUp = 2;

const pointerRules: Record<number, PointerRule> = {
  0: { state: Down, step: "_OnPointerDown", events: touch, before: "EPD" },
  1: { state: Move, step: "_OnPointerMove", events: touch },
  [touchUp]: { state: Up, step: "_OnPointerUp", events: touch, after: "EPU" },
  3: { state: Cancel, step: "_OnPointerCancel", events: touch, after: "EPC" },
  4: { state: Enter, step: "_OnPointerEnter", events: mouse },
  5: { state: Leave, step: "_OnPointerLeave", events: mouse },
  12: { state: Down, step: "_OnPointerDown", events: mouse, before: "EPD" },
  13: { state: Move, step: "_OnPointerMove", events: mouse },
  14: { state: Up, step: "_OnPointerUp", events: mouse, after: "EPU" },
};

const gestures: Record<number, (view: MobileVylUiView, x: number, y: number) => unknown> = {
  6: (view) => view._OnLongPressGesture(),
  7: (view) => view._OnTapGesture(),
  15: (view, x, y) => view._OnScroll(x, y),
  16: (view) => view._OnLeftToRightSwipeGesture(),
  17: (view) => view._OnRightToLeftSwipeGesture(),
  18: (view) => view._OnTopToBottomSwipeGesture(),
  19: (view) => view._OnBottomToTopSwipeGesture(),
};

/** What comes without a press as well: a mouse that enters, leaves or moves, and scrolling. */
const withoutPress = new Set([4, 5, 13, 15]);

/** Events of the whole window rather than of a view. */
function onContextEvent(type: number, { x, y, pointerId }: PointerReport): void {
  const context = mobilevyl.s_context;
  if (!context) return;
  if (type === 10) context._OnShowKeyboardIos(x, y);
  else if (type === 11) context._OnHideKeyboardIos(x, y);
  else if (type === 20) context.BroadcastMessage("PUP", [x, y, pointerId]);
  else if (type === 21) context.BroadcastMessage("EKD", [pointerId, x !== 0, y !== 0]);
  else if (type === 22) context.BroadcastMessage("EKU", [pointerId, x !== 0, y !== 0]);
}

/** The view on which each finger went down, by pointer id. */
const touchedViews = new Map<number, number>();

/**
 * A finger that goes up elsewhere than it went down leaves the view it pressed without an up of its own. Views that other
 * fingers press stay as they are.
 */
function cancelPressedElsewhere(viewId: number, { x, y, pointerId }: PointerReport): void {
  const pressedId = touchedViews.get(pointerId) ?? viewId;
  touchedViews.delete(pointerId);
  if (pressedId === viewId) return;
  const pressed = findLiveView(pressedId);
  if (!pressed?._IsPointerDown() || pressed.m_lastPointerDownId !== pointerId) return;
  attempt("a cancelled press", () => pressed._OnPointerCancel(x, y, pointerId, false, true));
}

type LifecycleStep = "Start" | "Pause" | "Resume" | "Stop";
const lifecycleSteps: Record<number, LifecycleStep> = {
  [-3]: "Start",
  [-4]: "Pause",
  [-5]: "Resume",
  [-6]: "Stop",
};

/** The host is leaving: nothing that it calls from here on finds anything. Views are not destroyed one by one. */
export function destroyContext(): void {
  attempt("the context's OnDestroy", () => mobilevyl.s_context?.OnDestroy());
  mobilevyl.s_context?._OnDestroy();
  (globalThis as { __s_activeMobileVylScriptUiContext?: unknown }).__s_activeMobileVylScriptUiContext = null;
  mobilevyl.s_context = null;
  mobilevyl.s_views.clear();
}

export function destroyPlatformInterface(): void {
  (mobilevyl.ui as { MobileVylUiPlatformInterface: unknown }).MobileVylUiPlatformInterface = null;
  mobilevyl.s_platformInterface = null;
}

type Getter = (interfaceId: number, ...values: any[]) => any;

/** One operation under thirteen names, which tell the host the kinds of the result and of the values. */
const callInterface: Getter = (id, ...values) =>
  mobilevyl.s_context ? mobilevyl.s_objectInterfaces.get(id)?.(...values) : undefined;

export const entryPoints = {
  /** Every reply and signal of the host's. */
  __onMobileVylMessageReceived(type: string, text?: string | null): void {
    if (mobilevyl.s_context) MobileVyl.Messages._OnMessageReceived(type, text);
  },

  __getMobileVylScriptStringObjectInterfaceValueString: callInterface,
  __getMobileVylScriptStringObjectInterfaceValueInteger: callInterface,
  __getMobileVylScriptIntegerObjectInterfaceValueString: callInterface,
  __getMobileVylScriptIntegerObjectInterfaceValueInteger: callInterface,
  __getMobileVylScriptIntegerObjectInterfaceValueIntegerInteger: callInterface,
  __getMobileVylScriptDoubleObjectInterfaceValueString: callInterface,
  __getMobileVylScriptDoubleObjectInterfaceValueInteger: callInterface,
  __getMobileVylScriptBooleanObjectInterfaceValueString: callInterface,
  __getMobileVylScriptBooleanObjectInterfaceValueInteger: callInterface,
  __getMobileVylScriptPlatformObjectInterfaceValueString: callInterface,
  __getMobileVylScriptPlatformObjectInterfaceValueInteger: callInterface,
  __getMobileVylScriptPlatformObjectInterfaceValueIntegerInteger: callInterface,
  __getMobileVylScriptPlatformObjectInterfaceValueIntegerIntegerInteger: callInterface,

  /** The desktop host reads back the classes that its signatures named, one a call. */
  __getActiveWpfFunctionSignatureObjectType(): HostHandle | undefined {
    const wrapper = mobilevyl.s_objectTypes[mobilevyl.s_activeObjectTypeIndex];
    mobilevyl.s_activeObjectTypeIndex += 1;
    return wrapper?.m_platformWrapper;
  },

  __setMobileVylScriptViewLayout(
    viewId: number,
    left: number,
    top: number,
    width: number,
    height: number,
  ): void {
    findLiveView(viewId)?._OnLayoutChanged(left, top, width, height);
  },

  __removeMobileVylScriptView(viewId: number): void {
    const view = findLiveView(viewId);
    view?._RemoveFromParent();
    view?._OnDestroy();
  },

  /** The host has set its view aside, to be fetched. Gives the id of the container made for it. */
  __registerMobileVylScriptContainerViewScriptFunction(
    identifier: unknown,
    _hostView?: unknown,
  ): number | undefined {
    if (!mobilevyl.s_context) return undefined;
    const hostView = native.s_com_quorvel_android_vyl_ScriptUi_getTmpObject.Call();
    const container = createContextContainerView();
    container.m_platformTarget = hostView;
    if (hostView) container.m_viewProxy = viewFunctions.s_getPortableUiViewProxyFunction.Call(hostView);
    container.m_platformIdentifier = identifier;
    mobilevyl.s_containerViews.set(identifier, container);
    return container.GetId();
  },

  __setMobileVylScriptPlatformContextDimensions(width: number, height: number): void {
    mobilevyl.s_availableScreenWidth = width;
    mobilevyl.s_availableScreenHeight = height;
  },

  /**
   * x and y are relative to the view; the event id is the host's own for one down, enter or wheel and what follows it.
   * Answers whether the event was handled: 1 yes, 0 no, -1 unknown.
   */
  __onMobileVylScriptPlatformContextPointerEvent(
    type: number,
    x: number,
    y: number,
    pointerId: number,
    viewId: number,
    eventId: number,
    windowX: number,
    windowY: number,
  ): -1 | 0 | 1 | undefined {
    const report = { x, y, pointerId };
    if (viewId === -1) {
      onContextEvent(type, report);
      return undefined;
    }
    const view = findLiveView(viewId);
    if (!view) return undefined;
    const rule = pointerRules[type];
    const place = { x: windowX, y: windowY, left: windowX - x, top: windowY - y };
    const isLeftOut =
      rule?.state === Down
        ? isHasty(view, pointerId, place)
        : !withoutPress.has(type) &&
          followsHasty(view, pointerId, rule?.state === Up || rule?.state === Cancel);
    if (isLeftOut) return undefined;
    if (!rule) {
      gestures[type]?.(view, x, y);
      return undefined;
    }

    const context = mobilevyl.s_context;
    const isTouch = rule.events === touch;
    const tell = (message: string | undefined) => {
      if (message) context?.BroadcastMessage(message, [view, x, y, pointerId, isTouch]);
    };
    attempt("a listener to all presses", () => tell(rule.before));
    if (isTouch && rule.state === Down) {
      context?.RegisterPointerDownTargetId(viewId);
      touchedViews.set(pointerId, viewId);
    }
    if (type === touchUp) cancelPressedElsewhere(viewId, report);
    let event: MobileVylUiPointerEvent | null = null;
    try {
      deliverPointerEvent(view, rule.step, x, y, pointerId, isTouch);
    } finally {
      // Whatever a hook does, the event goes on, and those who listen to all presses hear of the end.
      event = MobileVylUiPointerEvent._ProcessSystemViewEvent(
        rule.events,
        rule.state,
        eventId,
        pointerId,
        viewId,
        windowX,
        windowY,
        x,
        y,
      );
      tell(rule.after);
    }
    const handled = event?.SystemEventHandled ?? null;
    return handled === null ? -1 : handled ? 1 : 0;
  },

  /** A message to the object of that id, or, below 0, a code of the application's life cycle. */
  __onMessageForMobileVylScriptUiContext(
    type: number,
    id: unknown,
    content: unknown,
    group: unknown,
    viewId: number,
  ): unknown {
    if (viewId >= 0) {
      const view = findLiveView(viewId);
      if (type === longPressMessage && view && followsHasty(view, Number.NaN, false)) return undefined;
      return mobilevyl.s_views.get(viewId)?._OnPlatformTargetMessage?.(type, id, content, group);
    }

    const context = mobilevyl.s_context;
    if (!context) return undefined;
    const step = lifecycleSteps[type];
    if (step) {
      context[`_On${step}`]();
      return context[`On${step}`]();
    }
    if (type === -7) {
      destroyContext();
      destroyPlatformInterface();
      return 0;
    }
    if (type === -8) return context._OnBackButtonPressedAndroid() ?? context.OnBackButtonPressedAndroid();
    if (type === -15) {
      const widthChange = Number(id);
      const heightChange = Number(content);
      if (context._OnAvailableScreenSizeChangeAndroid(widthChange, heightChange)) return 1;
      context.OnAvailableScreenSizeChangeAndroid(widthChange, heightChange);
      return 0;
    }
    return undefined;
  },
};

/** The layer's global functions, typed for a host written in this language. */
export type EntryPoints = typeof entryPoints;
