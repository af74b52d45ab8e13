/** The result of every asynchronous operation of the layer: a promise with operations in the framework's names. */

const Native = globalThis.Promise;

type Resolve<T> = (value?: T | PromiseLike<T>) => void;
type Reject = (reason?: unknown) => void;
type Executor<T> = (resolve: Resolve<T>, reject: Reject) => void;
type Handler<In, Out> = ((value: In) => Out) | null;
/** What a value becomes when a promise is resolved with it. */
type Settled<T> = T extends Promise<infer U> ? U : globalThis.Awaited<T>;

export class Promise<T = unknown> {
  readonly m_impl: globalThis.Promise<T>;

  /** From an executor, which runs at once, or around a promise of the engine. */
  constructor(source: Executor<T> | globalThis.Promise<T>) {
    this.m_impl = source instanceof Native ? source : new Native<T>(source as never);
    // A rejection that nobody takes is dropped; engines would report it otherwise, and Node would end.
    this.m_impl.catch(() => {});
  }

  Then<A = T, B = never>(
    onFulfilled?: Handler<T, A>,
    onRejected?: Handler<any, B>,
  ): Promise<Settled<A> | Settled<B>> {
    return new Promise(this.m_impl.then(onFulfilled, onRejected) as never);
  }

  Catch<B = never>(onRejected?: Handler<any, B>): Promise<T | Settled<B>> {
    return this.Then(undefined, onRejected) as never;
  }

  /** By this operation engines recognise a promise: `await` works on it, and handlers may return one. */
  // biome-ignore lint/suspicious/noThenProperty: see above.
  then(
    onFulfilled?: ((value: T) => unknown) | null,
    onRejected?: ((reason: unknown) => unknown) | null,
  ): void {
    this.m_impl.then(onFulfilled, onRejected).catch(() => {});
  }

  static Resolve<T = undefined>(value?: T): Promise<Settled<T>> {
    return new Promise(Native.resolve(value) as never);
  }

  static Reject(reason?: unknown): Promise<never> {
    return new Promise(Native.reject(reason) as globalThis.Promise<never>);
  }

  static All<T extends readonly unknown[]>(values: T): Promise<{ -readonly [K in keyof T]: Settled<T[K]> }> {
    return new Promise(Native.all(values) as never);
  }

  static Race<T>(values: readonly T[]): Promise<Settled<T>> {
    return new Promise(Native.race(values) as never);
  }
}
