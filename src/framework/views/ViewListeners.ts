/** Who hears of the pointers on the base view: its own hooks, and listeners registered on it. */
import type { MessageListener } from "../bridge/MessageCarrier.ts";
import { ViewGeometry } from "./ViewGeometry.ts";
import { isSet } from "./viewFlags.ts";

/** The listeners' messages, with the bits of `m_isSetFlags` that tell whether one was ever registered. */
const listened = {
  EPD: isSet.downListener,
  EPU: isSet.upListener,
  EPC: isSet.cancelListener,
  EPE: isSet.enterListener,
  EPL: isSet.leaveListener,
  EPM: isSet.moveListener,
};
export type PointerMessage = keyof typeof listened;

export class ViewListeners extends ViewGeometry {
  // Hooks. One that returns true has taken the event.

  OnPointerDown(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerMove(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  /** Cannot take the event: a cancel is for all that is pressed. */
  OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnSecondaryMouseButtonDownWpf(_x: number, _y: number, _pointerId: number): void {}
  OnSecondaryMouseButtonUpWpf(_x: number, _y: number, _pointerId: number): void {}

  // Listeners are called with x, y, the pointer id, whether a child passed the event on, and whether it is a finger.

  RegisterPointerDownMessageListener(listener: MessageListener): void {
    this._Listen("EPD", listener);
  }
  UnregisterPointerDownMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPD", listener);
  }
  RegisterPointerUpMessageListener(listener: MessageListener): void {
    this._Listen("EPU", listener);
  }
  UnregisterPointerUpMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPU", listener);
  }
  RegisterPointerCancelMessageListener(listener: MessageListener): void {
    this._Listen("EPC", listener);
  }
  UnregisterPointerCancelMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPC", listener);
  }
  RegisterPointerEnterMessageListener(listener: MessageListener): void {
    this._Listen("EPE", listener);
  }
  UnregisterPointerEnterMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPE", listener);
  }
  RegisterPointerLeaveMessageListener(listener: MessageListener): void {
    this._Listen("EPL", listener);
  }
  UnregisterPointerLeaveMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPL", listener);
  }
  _RegisterPointerMoveMessageListener(listener: MessageListener): void {
    this._Listen("EPM", listener);
  }
  _UnregisterPointerMoveMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPM", listener);
  }
  _IsPointerDownListenerRegistered(): boolean {
    return this._IsListened("EPD");
  }
  _IsPointerUpListenerRegistered(): boolean {
    return this._IsListened("EPU");
  }
  _IsPointerCancelListenerRegistered(): boolean {
    return this._IsListened("EPC");
  }
  _IsPointerEnterListenerRegistered(): boolean {
    return this._IsListened("EPE");
  }
  _IsPointerLeaveListenerRegistered(): boolean {
    return this._IsListened("EPL");
  }
  _IsPointerMoveListenerRegistered(): boolean {
    return this._IsListened("EPM");
  }
  override _Listen(name: string, listener: MessageListener): void {
    this.m_isSetFlags |= listened[name as PointerMessage] ?? 0;
    super._Listen(name, listener);
  }
  protected _IsListened(message: PointerMessage): boolean {
    return (this.m_isSetFlags & listened[message]) !== 0;
  }
}
