/**
 * Mouse clicks told from taps. With a mouse, one click selects and two act; a finger acts at once. A view may have both:
 * `SetOnDoubleClickHandler` for the mouse, `SetOnPressGesture` for fingers.
 */
import { LOGE } from "../../framework/bridge/log.ts";
import { MobileVylUiPointerEvent } from "../../framework/bridge/MobileVylUiPointerEvent.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { extend } from "./extend.ts";

declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    isClickHandlerSet?: boolean;
    onSelect?: () => unknown;
    onDoubleClick?: () => unknown;
    /**
     * `onSelect` runs when the mouse goes down, `onDoubleClick` when it is let go for the second time. A later call replaces both.
     * To be called before other pointer listeners that take the events.
     */
    SetOnDoubleClickHandler(onDoubleClick: () => unknown, onSelect: () => unknown): void;
    /** Calls for every press; on the desktop for fingers only. */
    SetOnPressGesture(onPress: () => unknown): void;
  }
}

const { Down, Up } = MobileVylUiPointerEvent.State;

/** Counts the clicks of one view, from its pointer's downs and ups. */
class ClickSeries {
  readonly #view: MobileVylUiView;
  #clicks = 0;
  #downs = 0;
  #ups = 0;
  #isDown = false;
  #isTouch = false;
  // Whether any has ever come.
  #downCame = false;
  #upCame = false;

  constructor(view: MobileVylUiView) {
    this.#view = view;
    view.RegisterPointerDownMessageListener((_x, _y, _id, _isPassedOn, isTouch) => this.#onDown(isTouch));
    view.RegisterPointerUpMessageListener(() => this.#onUp());
    view.OnPointerEventReceived = (event) => this.#check(event);
  }

  #onDown(isTouch: boolean): void {
    this.#downCame = true;
    this.#isTouch = isTouch;
    this.#isDown = true;
    this.#downs += 1;
    // Each press ends the series in its time, also one that began before it.
    this.#view._CallLater(() => {
      this.#clicks = this.#downs = this.#ups = 0;
      this.#isDown = false;
    }, TARNWICK_WPF_DOUBLECLICK_TIME);
    this.#act();
  }
  #onUp(): void {
    this.#upCame = true;
    if (!this.#isDown) return;
    this.#isDown = false;
    this.#ups += 1;
    this.#act();
  }
  #act(): void {
    if (this.#downs === this.#ups && this.#downs <= 2) this.#clicks = this.#downs;
    if (this.#isTouch) return;
    if (this.#clicks === 0) this.#view.onSelect?.();
    if (this.#clicks === 2) this.#view.onDoubleClick?.();
  }

  /** The event comes after the listeners: one that hasn't heard of it by then was cut off. */
  #check(event: MobileVylUiPointerEvent): void {
    if (event.State !== Down) return;
    if (!this.#downCame) {
      reportCutOff("RegisterPointerDownMessageListener");
      return;
    }
    event.OnChange = () => {
      if (event.State === Up && !this.#upCame) reportCutOff("RegisterPointerUpMessageListener");
    };
  }
}

function reportCutOff(operation: string): void {
  LOGE(
    `Click Events Will not Work For this View !! Use SetOnDoubleClickHandler api before calling ${operation} for this View `,
  );
}

export function addPressGestures(): void {
  extend(MobileVylUiView, {
    SetOnDoubleClickHandler(onDoubleClick, onSelect) {
      this.onDoubleClick = onDoubleClick;
      this.onSelect = onSelect;
      if (this.isClickHandlerSet) return;
      this.isClickHandlerSet = true;
      new ClickSeries(this);
    },
    SetOnPressGesture(onPress) {
      this.RegisterPlatformTargetPressGestureListener();
      this.OnPressGesture = this.IsWpfPlatform()
        ? () => this.m_lastPointerDownWasTouch && onPress()
        : onPress;
    },
  });
}
