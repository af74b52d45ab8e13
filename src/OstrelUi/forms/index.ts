/** Forms as hosts define them: `FormBuilder` shows one, and carries all that stands in forms for scripts. */
import { publish } from "../../framework/publish.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { FormBuilder } from "./builder/FormBuilder.ts";
import * as elements from "./published.ts";
import { l10n } from "./texts.ts";

export { FormBuilder };

export function startForms(): void {
  publish(FormBuilder, elements);
  LocalizeStrings("OstrelUi", l10n);
}
