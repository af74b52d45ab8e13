/** Stands for a frontstage that the host hasn't created yet. All it can do is ask the host to open it. */
import { LOGW } from "../bridge/log.ts";
import { executeAction } from "../bridge/pluginActions.ts";
import type { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import type { FrontstageManager } from "./FrontstageManager.ts";

function warn(operation: string, outcome = ""): void {
  LOGW(`Frontstage.${operation}: ${outcome}frontstage has not been opened yet.`);
}

export class StandByFrontstage {
  readonly #manager: FrontstageManager;
  readonly #id: string;

  constructor(manager: FrontstageManager, id: string) {
    this.#manager = manager;
    this.#id = id;
  }

  GetFrontstageId(): string {
    return this.#id;
  }
  IsOpen(): boolean {
    return false;
  }
  GetControl<T extends ConfigurableUiControl = ConfigurableUiControl>(_id: string): T | null {
    warn("GetControl", "returning null because ");
    return null;
  }
  GetControls(): Map<string, ConfigurableUiControl> {
    warn("GetControls", "returning {} because ");
    return new Map();
  }
  GetContainerView(): null {
    return null;
  }
  Minimize(): void {
    warn("Minimize");
  }
  Restore(): void {
    warn("Restore");
  }
  /** The callback runs once the next frontstage has opened, whichever that is. */
  Open(params?: unknown, closeBackstage?: boolean | null, callback?: (() => unknown) | null): void {
    if (callback) this.#manager.AddFrontstageOpenedCallback(callback);
    executeAction("handleUiControlRequest", {
      requestId: "openFrontstage",
      frontstageId: this.#id,
      params,
      closeBackstage: Boolean(closeBackstage),
      abortUpdate: true,
    });
  }
  Close(): void {}
  IsModal(): boolean {
    warn("IsModal");
    return false;
  }
  KeepAlive(): string {
    warn("KeepAlive");
    return "";
  }
}
