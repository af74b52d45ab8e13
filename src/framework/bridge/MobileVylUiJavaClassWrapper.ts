/** One class of the host. The platform interface makes and keeps one for each class name. */
import { convertJavaTypeToJniIdentifier } from "./hostTypes.ts";
import { MobileVylUiJavaClassFunctionWrapper } from "./MobileVylUiJavaClassFunctionWrapper.ts";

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

  GetFunction(name: string, argumentTypes?: string, resultType = "void") {
    return this._GetFunction(name, argumentTypes, resultType, false);
  }

  GetStaticFunction(name: string, argumentTypes?: string, resultType = "void") {
    return this._GetFunction(name, argumentTypes, resultType, true);
  }

  /** One function a name: whoever asks first settles its signature. */
  _GetFunction(name: string, argumentTypes: string | undefined, resultType: string, isStatic: boolean) {
    let found = this.m_functions.get(name);
    if (!found) {
      found = new MobileVylUiJavaClassFunctionWrapper(this, name, argumentTypes, resultType, isStatic);
      this.m_functions.set(name, found);
    }
    return found;
  }
}
