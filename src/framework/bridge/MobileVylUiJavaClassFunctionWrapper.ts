/** One function of a host class, resolved once by the host. */
import { functionSignature } from "./hostTypes.ts";
import type { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";

export class MobileVylUiJavaClassFunctionWrapper<Values extends unknown[] = any[], Result = any> {
  readonly m_platformWrapper: HostFunction;

  constructor(
    m_class: MobileVylUiJavaClassWrapper,
    m_name: string,
    argumentTypes: string | undefined,
    resultType: string,
    m_isStatic: boolean,
  ) {
    this.m_class = m_class;
    this.m_name = m_name;
    this.m_isStatic = m_isStatic;
    const { signature, argumentLetters, resultLetter } = functionSignature(argumentTypes, resultType);
    this.m_platformWrapper = createMobileVylUiContextJavaClassFunctionWrapper(
      m_class.m_platformWrapper,
      m_name,
      signature,
      argumentLetters,
      resultLetter,
      m_isStatic,
    );
  }

  readonly m_class: MobileVylUiJavaClassWrapper;
  readonly m_name: string;
  readonly m_isStatic: boolean;

  /** Calls the host. An instance function takes the host object it runs on before its own arguments. */
  Call(...values: Values): Result {
    return this.m_platformWrapper.Call(...values);
  }
}
