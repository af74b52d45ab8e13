/** The values that the host keeps from run to run, for callers that want callbacks. */
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";

type Callback = ((answer: any) => unknown) | null;

export interface StoredValues {
  /** Either callback may be left out. A success callback that fails counts as a failure. */
  SaveValue(key: string, value: unknown, onSuccess?: Callback, onError?: Callback): void;
  /** A value that was never stored is null. */
  GetValue(key: string, onSuccess?: Callback, onError?: Callback): void;
}

/** Called with `new` or without, which is the same. */
export interface AdapterClass {
  (nameSpace?: string | null): StoredValues;
  new (nameSpace?: string | null): StoredValues;
}

/** A class of adapters, of which those that are made without a name space have the default one. */
export function createLocalStateAdapterClass(defaultNameSpace?: string): AdapterClass {
  function LocalStateAdapter(given?: string | null): StoredValues {
    const nameSpace = (given || (defaultNameSpace ?? given)) as string;
    return {
      SaveValue(key, value, onSuccess, onError) {
        MobileVyl.LocalState.SaveValue(nameSpace, key, value).Then(onSuccess).Catch(onError);
      },
      GetValue(key, onSuccess, onError) {
        MobileVyl.LocalState.GetValue(nameSpace, key).Then(onSuccess).Catch(onError);
      },
    };
  }
  return LocalStateAdapter as AdapterClass;
}

/** Passes the name space on as it is. */
export const LocalStateAdapter = createLocalStateAdapterClass();
