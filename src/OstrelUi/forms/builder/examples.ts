/**
 * Lets forms open as fast as the last one. An engine forgets what it has learned of a class, compiled code included, once the last of
 * its objects has gone, and would learn it anew with each form. So one control stays of each class that forms have many of.
 */
import { MobileVylUiContext } from "../../../framework/ui.ts";
import type { FormElement } from "../elements/formElement.ts";
import { Label } from "../elements/Label.ts";
import { LabeledControl } from "../elements/LabeledControl.ts";
import { Panel } from "../elements/Panel.ts";
import { TextBox } from "../elements/TextBox.ts";
import { TextField } from "../elements/TextField.ts";

const numerous: readonly unknown[] = [Label, LabeledControl, Panel, TextBox, TextField];
const examples = new Map<unknown, FormElement>();

/** For the controls of a form that has ended. Nothing of what people have read or entered stays with those that are kept. */
export function keepExamples(controls: readonly (FormElement | undefined)[]): void {
  if (examples.size === numerous.length) return;
  // Whoever has closed the form may read now what it has shown.
  MobileVylUiContext.GetContext().RequestDelayedCallback(() => {
    for (const control of controls) {
      if (!control?.__destroyed) continue;
      const { constructor } = control;
      if (!numerous.includes(constructor) || examples.has(constructor)) continue;
      examples.set(constructor, control);
      empty(control as unknown as Record<string, unknown>);
    }
  });
}

const doNothing = () => {};

function empty(members: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(members)) {
    if (typeof value === "string") members[name] = "";
    else if (typeof value === "function") members[name] = doNothing;
    else if (Array.isArray(value)) members[name] = [];
    else if (typeof value === "object") members[name] = null;
  }
}
