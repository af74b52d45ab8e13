/** The chain's link for select lists: where their options come from. */
import { FormLayout } from "../layout/FormLayout.ts";

export class FormOptions extends FormLayout {}
