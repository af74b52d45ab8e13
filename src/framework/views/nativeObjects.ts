/** Some hosts offer their native views as objects that a script makes and configures itself. */

export interface NativePointerEvent {
  GetTargetView(): NativeObject;
  GetXPosition(): number;
  GetYPosition(): number;
  GetId(): number;
  GetSource(): number;
  GetPhase(): number;
}

export interface NativeObject {
  OnPointerEvent?: (event: NativePointerEvent) => void;
  GetLeftPositionWindow(): number;
  GetTopPositionWindow(): number;
}

/** By the host's phase of a pointer event. */
export const pointerPhases = {
  1: "_OnPointerEnter",
  2: "_OnPointerDown",
  4: "_OnPointerMove",
  5: "_OnPointerLeave",
  6: "_OnPointerUp",
  8: "_OnPointerCancel",
} as Record<
  number,
  | "_OnPointerEnter"
  | "_OnPointerDown"
  | "_OnPointerMove"
  | "_OnPointerLeave"
  | "_OnPointerUp"
  | "_OnPointerCancel"
  | undefined
>;

interface ObjectModelHost {
  QuorvelApi: { QvPortableUi: Record<string, new () => NativeObject> };
}

export function createNativeObject(kind: string): NativeObject {
  const { QvPortableUi } = (globalThis as unknown as ObjectModelHost).QuorvelApi;
  return new QvPortableUi[kind]();
}
