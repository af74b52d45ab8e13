import { publish } from "../../framework/publish.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import * as elements from "./elements/index.ts";
import { FormBuilder } from "./FormBuilder.ts";
import { l10n } from "./texts.ts";

export { FormBuilder };

export function startForms(): void {
  publish(FormBuilder, elements);
  LocalizeStrings("OstrelUi", l10n);
}
