/** A view that is one of the browser's own controls, so that fingers, keys and screen readers find what they know. */

import { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";
import { nameByCaption } from "./captions.ts";

type ControlElement = (HTMLInputElement | HTMLButtonElement) & ViewElement;

export class ControlView<E extends ControlElement> extends NativeView {
  override get element(): E {
    return super.element as E;
  }

  constructor(element: E, className: string) {
    element.className = className;
    super(element, true);
    nameByCaption(this);
  }

  override setEnabled(enabled: boolean): void {
    super.setEnabled(enabled);
    this.element.disabled = !enabled;
  }
}

export function createInput(type: string): HTMLInputElement {
  const input = document.createElement("input");
  input.type = type;
  return input;
}
