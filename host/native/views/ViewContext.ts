/** A fragment of the window with a root container of its own, into which the layer puts a screen's views. */
import { HostObject } from "../../bridge/classes.ts";
import { notifyObject, releaseObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { giveNextId, takeId } from "./ids.ts";
import { NativeView } from "./NativeView.ts";

/** The layer draws the root container's id right after the context's, and never names it. */
function createContainer(contextId: number): NativeView {
  giveNextId(null, contextId + 1);
  return new NativeView();
}

export class ViewContext extends HostObject {
  readonly id = takeId();
  readonly #container = createContainer(this.id);
  #target: NativeView | null = null;

  getPortableUiViewContextProxy(): this {
    return this;
  }
  getView(): NativeView {
    return this.#container;
  }

  /** Fills the whole window. */
  showInWindow(): void {
    this.#container.box.parent = layoutPass.solver.root;
    appWindow.root.append(this.#container.element);
  }

  ViewContext_SetContainerView(target: NativeView): void {
    this.#target = target;
  }

  ViewContext_Add(): void {
    if (this.#target) this.#container.View_AddToParent(this.#target);
    notifyObject(this.id, "_OnPlatformContainerViewCreated");
  }
  ViewContext_Attach(): void {
    this.ViewContext_Add();
  }

  ViewContext_Detach(): void {
    this.#container.View_RemoveFromParent();
    notifyObject(this.id, "_OnPlatformContainerViewDestroyed");
  }
  ViewContext_Remove(): void {
    this.ViewContext_Detach();
    notifyObject(this.id, "_OnDestroy");
    queue.add("_OnDestroy", () => {
      this.#container.View_OnDestroy();
      releaseObject(this.id);
    });
  }

  ViewContext_Show(): void {
    this.#container.View_Show();
  }
  ViewContext_Hide(): void {
    this.#container.View_Hide();
  }

  // Each operation is carried out at once: there is nothing to group.
  ViewContext_BeginBackButtonTransaction(): void {}
  ViewContext_CommitBackButtonTransaction(): void {}
}
