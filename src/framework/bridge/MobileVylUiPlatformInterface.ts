/** The way to the host's classes, and the functions that the host may call by an id. */
import { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";
import { mobilevyl, type ObjectInterface } from "./nameSpace.ts";

export class MobileVylUiPlatformInterface {
  readonly m_classes = new Map<string, MobileVylUiJavaClassWrapper>();
  readonly m_enums = new Map<string, unknown>();

  static GetAndroidInterface(): MobileVylUiPlatformInterface {
    return mobilevyl.s_platformInterface as MobileVylUiPlatformInterface;
  }
  static GetIosInterface = MobileVylUiPlatformInterface.GetAndroidInterface;
  static GetWpfInterface = MobileVylUiPlatformInterface.GetAndroidInterface;

  GetClass(name: string): MobileVylUiJavaClassWrapper {
    let found = this.m_classes.get(name);
    if (!found) {
      found = new MobileVylUiJavaClassWrapper(name);
      this.m_classes.set(name, found);
    }
    return found;
  }

  GetEnum(_name: string): undefined {
    return undefined;
  }

  static NativeAssert(_condition: unknown, _message?: string): void {}

  /**
   * Registers a function for the host to call, under the id or under a new negative one, and gives the id back. The kind
   * only tells which getter the host uses.
   */
  static _RegisterObjectInterface(callee: ObjectInterface, id?: number | null): number {
    const key = id ?? -mobilevyl.uid();
    mobilevyl.s_objectInterfaces.set(key, callee);
    return key;
  }
  static RegisterStringObjectInterface = MobileVylUiPlatformInterface._RegisterObjectInterface;
  static RegisterIntegerObjectInterface = MobileVylUiPlatformInterface._RegisterObjectInterface;
  static RegisterDoubleObjectInterface = MobileVylUiPlatformInterface._RegisterObjectInterface;
  static RegisterBooleanObjectInterface = MobileVylUiPlatformInterface._RegisterObjectInterface;
  static RegisterPlatformObjectInterface = MobileVylUiPlatformInterface._RegisterObjectInterface;

  static UnregisterObjectInterface(id: number): void {
    mobilevyl.s_objectInterfaces.delete(id);
  }
}

/** -1 to -5, one for each kind of result; all bind alike. */
const bindingInterfaces = [-1, -2, -3, -4, -5];
const releasingInterface = -6;

/** Registers the six interfaces with which a host binds an operation of an object by name and lets it go again. */
export function registerReservedInterfaces(): void {
  for (const id of bindingInterfaces) {
    MobileVylUiPlatformInterface.RegisterIntegerObjectInterface(bindOperation, id);
  }
  MobileVylUiPlatformInterface.RegisterBooleanObjectInterface((id: number) => {
    MobileVylUiPlatformInterface.UnregisterObjectInterface(id);
    return true;
  }, releasingInterface);
}

/** The text names an object by its id and, after a blank, an operation. Nothing comes back when either is missing. */
function bindOperation(text: unknown): number | undefined {
  const [id, name] = String(text).split(" ");
  const target = mobilevyl.s_views.get(Number.parseInt(id, 10)) as Record<string, unknown> | undefined;
  if (!target || !name || typeof target[name] !== "function") return undefined;
  // Looked up at each call, since screens replace hooks on single objects.
  return MobileVylUiPlatformInterface._RegisterObjectInterface((...values) => {
    const operation = target[name];
    return typeof operation === "function" ? operation.apply(target, values) : undefined;
  });
}
