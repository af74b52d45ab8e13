/** The five levels of the host's logger. */

const defaultNameSpace = "Portable UI";

type HostLogger = (nameSpace: string, message: string) => void;

/** Passes a message to a host logger. With one text, that is the message and the name space is the framework's. */
export function _LOG(logger: HostLogger, nameSpace: string, message?: string): void {
  if (message === undefined) logger(defaultNameSpace, nameSpace);
  else logger(nameSpace, message);
}

export const LOGV = (nameSpace: string, message?: string) => _LOG(__logv, nameSpace, message);
export const LOGD = (nameSpace: string, message?: string) => _LOG(__logd, nameSpace, message);
export const LOGI = (nameSpace: string, message?: string) => _LOG(__logi, nameSpace, message);
export const LOGW = (nameSpace: string, message?: string) => _LOG(__logw, nameSpace, message);
export const LOGE = (nameSpace: string, message?: string) => _LOG(__loge, nameSpace, message);

/** What an error says, and where it comes from. */
export const describeError = (error: unknown): string =>
  error instanceof Error && error.stack ? error.stack : String(error);

/** Runs a step whose failure must stop nothing around it: it is logged. Tells whether it went well. */
export function attempt(what: string, step: () => unknown): boolean {
  try {
    step();
    return true;
  } catch (error) {
    LOGE(`Failed in ${what}: ${describeError(error)}`);
    return false;
  }
}
