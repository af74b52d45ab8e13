/**
 * A clock for animations. It changes nothing itself: its step callback gets the progress, from 0 to 1, every 20 ms. Without a
 * length it goes round and round until it is stopped.
 */
import { MobileVylUiContext } from "../../../framework/ui.ts";

type StepCallback = (state: number) => unknown;
type Callback = () => unknown;

const context = () => MobileVylUiContext.GetContext();

export class OstrelUiAnimation {
  _delayTime = 20;
  _infiniteLengthStep = 0.02;
  _isAnimating = false;
  _lengthMs: number | null = null;
  _onAnimate: StepCallback | null = null;
  _onStart: Callback | null = null;
  _onEnd: Callback | null = null;
  _state: number | null = null;
  _startTime = 0;
  private _nextTick: number | null = null;

  SetAnimation(onAnimate?: StepCallback | null, onStart?: Callback | null, onEnd?: Callback | null): void {
    this._onAnimate = onAnimate ?? null;
    this._onStart = onStart ?? null;
    this._onEnd = onEnd ?? null;
  }
  /** In milliseconds. With 0 or none it never ends by itself. */
  SetLengthMs(lengthMs?: number | null): void {
    this._lengthMs = lengthMs ?? null;
  }
  IsAnimating(): boolean {
    return this._isAnimating;
  }

  /** While it runs, this only sets the clock back. */
  StartAnimation(): void {
    if (this._lengthMs !== null) this._startTime = Date.now();
    if (this._isAnimating) return;
    this._isAnimating = true;
    this._state = 0;
    this._onStart?.();
    this._Tick();
  }
  StopAnimation(): void {
    if (!this._isAnimating) return;
    this._isAnimating = false;
    this._CancelTick();
    this._onEnd?.();
  }

  private _Tick(): void {
    // The callbacks may have stopped and started it again, which brings a tick of its own.
    this._CancelTick();
    if (!this._isAnimating) return;
    this._nextTick = context().RequestDelayedCallback(() => this._Tick(), this._delayTime);
    const state = this._GetNextState();
    this._state = state;
    this._onAnimate?.(state);
    if (this._lengthMs && state >= 1 && this._state === state) this.StopAnimation();
  }
  private _GetNextState(): number {
    if (this._lengthMs) return Math.min((Date.now() - this._startTime) / this._lengthMs, 1);
    const next = (this._state ?? 0) + this._infiniteLengthStep;
    return next >= 1 ? 0 : next;
  }
  private _CancelTick(): void {
    if (this._nextTick !== null) context().CancelDelayedCallback(this._nextTick);
    this._nextTick = null;
  }
}
