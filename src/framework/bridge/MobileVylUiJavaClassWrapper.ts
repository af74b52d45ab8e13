/** One class of the host. The platform interface makes and keeps one for each class name. */
import { convertJavaTypeToJniIdentifier, type HostValue, type HostValues } from "./hostTypes.ts";
import { MobileVylUiJavaClassFunctionWrapper } from "./MobileVylUiJavaClassFunctionWrapper.ts";

/** A function that is called on an object of its class, which comes first. */
export type InstanceFunction<
  Arguments extends string,
  R extends string,
> = MobileVylUiJavaClassFunctionWrapper<
  [target: HostHandle | null | undefined, ...HostValues<Arguments>],
  HostValue<R>
>;
export type StaticFunction<Arguments extends string, R extends string> = MobileVylUiJavaClassFunctionWrapper<
  HostValues<Arguments>,
  HostValue<R>
>;

export class MobileVylUiJavaClassWrapper {
  readonly m_functions = new Map<string, MobileVylUiJavaClassFunctionWrapper>();
  readonly m_name: string;
  readonly m_platformWrapper: HostHandle;

  constructor(name: string) {
    this.m_name = name;
    this.m_platformWrapper = createMobileVylUiContextJavaClassWrapper(
      convertJavaTypeToJniIdentifier(name, true),
    );
  }

  GetFunction<Arguments extends string = "", R extends string = "void">(
    name: string,
    argumentTypes?: Arguments,
    resultType?: R,
  ): InstanceFunction<Arguments, R> {
    return this._GetFunction(name, argumentTypes, resultType, false);
  }

  GetStaticFunction<Arguments extends string = "", R extends string = "void">(
    name: string,
    argumentTypes?: Arguments,
    resultType?: R,
  ): StaticFunction<Arguments, R> {
    return this._GetFunction(name, argumentTypes, resultType, true);
  }

  /** One function a name: whoever asks first settles its signature. */
  _GetFunction(name: string, argumentTypes: string | undefined, resultType = "void", isStatic = false) {
    let found = this.m_functions.get(name);
    if (!found) {
      found = new MobileVylUiJavaClassFunctionWrapper(this, name, argumentTypes, resultType, isStatic);
      this.m_functions.set(name, found);
    }
    return found;
  }
}
