/** A resource that counts its references, comes into use and falls out of it at thresholds, and ends at none. */
import { QvAssert } from "./globals.ts";
import { mobilevyl } from "./nameSpace.ts";

type Switch = ((resource: QvSharedResource) => boolean) | null;
type Finalizer = ((resource: QvSharedResource) => void) | null;

const finalized = -1;

export class QvSharedResource {
  declare readonly Id: number;
  declare Data: unknown;
  declare ActivationThreshold: number;
  declare DeactivationThreshold: number;
  #count = 0;
  #active = false;
  #activate: Switch = null;
  #deactivate: Switch = null;
  #finalize: Finalizer = null;

  /**
   * The callbacks bring the resource into use and out of it (each returns whether it is in use now) and release it. Any
   * may be null. Without them the object counts nothing: it only has the hooks.
   */
  constructor(...callbacks: [activate: Switch, deactivate: Switch, finalize: Finalizer] | []) {
    if (callbacks.length === 0) return;
    [this.#activate, this.#deactivate, this.#finalize] = callbacks;
    this.Id = mobilevyl.createSharedResourceId();
    this.Data = null;
    this.ActivationThreshold = 1;
    this.DeactivationThreshold = 0;
  }

  get Active(): boolean {
    return this.#active;
  }

  get ReferenceCount(): number {
    QvAssert(this.#count !== finalized, "Resource is finalized.");
    return this.#count;
  }

  set ReferenceCount(count: number) {
    if (this.Id === undefined) return;
    QvAssert(this.#count !== finalized, "Resource is finalized.");
    QvAssert(count >= 0, "Reference count cannot be less than 0.");
    this.#count = count;
    if (!this.#active && count >= this.ActivationThreshold && this.#activate) {
      this.#active = this.#activate(this);
      if (this.#active) this.OnActivate();
    }
    if (this.#active && count <= this.DeactivationThreshold && this.#deactivate) {
      this.#active = this.#deactivate(this);
      if (!this.#active) this.OnDeactivate();
    }
    if (count === 0) this.Finalize();
  }

  Finalize(): void {
    QvAssert(this.#count !== finalized, "Resource is finalized.");
    QvAssert(this.#count === 0, "Resource has references.");
    this.#count = finalized;
    this.#activate = null;
    this.#deactivate = null;
    this.#finalize?.(this);
    this.#finalize = null;
    this.Data = null;
    this.OnFinalize();
    // Hooks set on this very object may hold on to much.
    for (const hook of ["OnActivate", "OnDeactivate", "OnFinalize"])
      delete (this as Record<string, unknown>)[hook];
  }

  OnActivate(): void {}
  OnDeactivate(): void {}
  OnFinalize(): void {}
}
