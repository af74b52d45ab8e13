/** The chain's link for several forms that are shown with their list. */
import { LOGE } from "../../../framework/bridge/log.ts";
import type { DefinitionAnswer } from "../data/definition.ts";
import type { CollectionList } from "./CollectionList.ts";
import { FormElements } from "./FormElements.ts";

export class FormCollections extends FormElements {
  m_formList: CollectionList | null = null;

  /** Shows the list in `m_parent` and asks for its first form with `_RequestForm`. */
  BuildCollection(_answer: DefinitionAnswer): void {
    LOGE("Collections of forms aren't shown yet");
  }
}
