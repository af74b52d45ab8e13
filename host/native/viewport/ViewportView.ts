/**
 * The window onto a model. What it can do is the model engine's, which is loaded when the first view opens: until then calls
 * wait, and they are run in their order.
 */

import { notifyObject, type Operation } from "../../bridge/layer.ts";
import { hostText } from "../../bridge/strings.ts";
import { onBackgroundPicked, pickedBackground } from "../../model/background.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import { loadEngine } from "../../model/engineParts.ts";
import { openView } from "../../model/opening.ts";
import { session } from "../../model/session.ts";
import { viewports } from "../../model/viewports.ts";
import { NativeView } from "../views/NativeView.ts";
import { createWorkLine } from "./workLine.ts";

/** What the layer asks of an open view, with its options as JSON. */
export type ViewportCommand = (viewport: Viewport, options: any) => void;

export class ViewportView extends NativeView {
  #index = 0;
  #openings = 0;
  #closings = 0;
  #viewport: Viewport | null = null;
  readonly #do = createWorkLine("viewport");
  #size = { width: 0, height: 0 };
  #background: number | null = null;
  readonly #stopListening = onBackgroundPicked(() => this.#showBackground());
  #isShown = true;

  constructor() {
    super(undefined, true);
    this.element.classList.add("viewport");
  }

  View_SetViewIndex(index: number): void {
    this.#index = index;
    if (index === 0 && viewports.firstViewId) this.View_OpenView(viewports.firstViewId);
    viewports.firstViewId = null;
  }

  /** Of several calls the last one counts, and closing the view or the model ends them all. */
  View_OpenView(viewId: number | string | null): void {
    const opening = ++this.#openings;
    const closings = this.#closings + session.closings;
    const fate = () => {
      if (opening !== this.#openings) return "overtaken";
      return this.destroyed || closings !== this.#closings + session.closings ? "closed" : "wanted";
    };
    viewports.opened = this.#do(async () => {
      if (fate() !== "overtaken") await openView(viewId, () => this.#load(), fate);
    });
  }

  View_CloseView(): void {
    this.#closings += 1;
    this.#do(() => this.#viewport?.close());
  }

  View_RequestLevelDisplayList(options: string): void {
    this.#answer("_OnLevelDisplayListResponseReceived", (viewport) => {
      const levels = viewport.levels;
      if (JSON.parse(options || "{}").orderBy === "Name") levels.sort((a, b) => a.name.localeCompare(b.name));
      return { levels };
    });
  }

  View_RequestDisplayedModelList(): void {
    this.#answer("_OnDisplayedModelListResponseReceived", (viewport) => ({
      displayedModelIds: viewport.displayedModelIds,
    }));
  }

  /** Each request is answered, in the order in which they came: the layer knows them by that alone. */
  #answer(operation: Operation, find: (viewport: Viewport) => object): void {
    this.#do(() => {
      const open = this.#viewport?.isOpen ? this.#viewport : null;
      const answer = open
        ? { status: true, response: find(open) }
        : { status: false, response: hostText("noOpenView") };
      notifyObject(this.id, operation, JSON.stringify(answer));
    });
  }

  /** There is one way of aligning here: by the compass. */
  View_AlignWithGyroscope(): void {
    this.#do(() => this.#viewport?.align(true));
  }
  View_CancelAlignWithGyroscope(): void {
    this.#do(() => this.#viewport?.align(false));
  }

  /** Calls to a closed viewport change nothing. */
  run(command: ViewportCommand, text: string | null): void {
    this.#do(() => {
      if (this.#viewport?.isOpen) command(this.#viewport, JSON.parse(text || "{}"));
    });
  }

  async #load(): Promise<Viewport> {
    const { Viewport } = await loadEngine();
    if (this.destroyed) throw new Error("The view has gone");
    if (this.#viewport) return this.#viewport;
    const viewport = new Viewport(this.element, this.#index);
    const { picture } = viewport;
    picture.setSize(this.#size.width, this.#size.height);
    picture.setShown(this.#isShown);
    this.#viewport = viewport;
    this.#showBackground();
    return viewport;
  }

  protected override onResized(width: number, height: number): void {
    this.#size = { width, height };
    this.#viewport?.picture.setSize(width, height);
  }

  override View_SetBackgroundColor(rgba: number): void {
    super.View_SetBackgroundColor(rgba);
    this.#background = rgba;
    this.#showBackground();
  }
  #showBackground(): void {
    const rgba = pickedBackground() ?? this.#background;
    if (rgba === null) return;
    this.#viewport?.picture.setBackground((rgba >>> 24) & 0xff, (rgba >>> 16) & 0xff, (rgba >>> 8) & 0xff);
  }

  override View_Hide(): void {
    super.View_Hide();
    this.#setShown(false);
  }
  override View_Show(): void {
    super.View_Show();
    this.#setShown(true);
  }
  #setShown(isShown: boolean): void {
    this.#isShown = isShown;
    this.#viewport?.picture.setShown(isShown);
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    this.#stopListening();
    this.#do(() => this.#viewport?.dispose());
  }
}
