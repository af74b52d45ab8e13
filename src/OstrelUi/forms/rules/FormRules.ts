/** The chain's link for rule scripts: which a control has, and how those of an event run. */
import { LOGE } from "../../../framework/bridge/log.ts";
import type { ElementDefinition, Script } from "../data/definition.ts";
import { FormGps } from "../data/FormGps.ts";
import type { FormElement } from "../elements/formElement.ts";

const eventNames = ["Change", "Focus", "Blur", "Load", "Unload", "Click"] as const;

export class FormRules extends FormGps {
  /** A later entry for the same event takes the earlier one's place. */
  AttachScripts(element: FormElement, definition: ElementDefinition): void {
    for (const { ScriptEvent: event } of definition.ScriptEvents ?? []) {
      if (eventNames.includes(event.Event)) element[`${event.Event}Events`] = event.Scripts ?? [];
    }
  }
  /** Runs the scripts of one event. The position is that of the table's row in which a button was pressed. */
  ExecuteScripts(scripts: readonly Script[], _position = -1): void {
    if (scripts.length > 0) LOGE("Rule scripts don't run yet");
  }
}
