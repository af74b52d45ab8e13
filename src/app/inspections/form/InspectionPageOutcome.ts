/** The chain's link for the form "Summary": which outcomes are on offer, and which inspection is to come next. */

import { MobileVylUiTextInputView } from "../../../framework/ui.ts";
import { SelectList } from "../../../OstrelUi/forms/elements/SelectList.ts";
import { ShowError } from "../errors.ts";
import { serviceError } from "../requests.ts";
import { InspectionPageAttachments } from "./InspectionPageAttachments.ts";
import {
  GetDefaultNextInspectionType,
  GetNextInspectionTypes,
  GetOutcomeTypes,
  IsValidTimeString,
} from "./outcomeRules.ts";
import type { Inspection } from "./records.ts";

const noInspection = { Value: -1, DisplayLabel: "" };
const longestComment = 500;

export abstract class InspectionPageOutcome extends InspectionPageAttachments {
  /**
   * The code below calls the imported rules directly, so giving this field or the next three
   * another function changes nothing in this class's own methods.
   */
  GetOutcomeTypes = GetOutcomeTypes;
  GetNextInspectionTypes = GetNextInspectionTypes;
  GetDefaultNextInspectionType = GetDefaultNextInspectionType;
  IsValidTimeString = IsValidTimeString;

  protected _SetUpInspection(inspection: Inspection): void {
    const { INSPECTION_TYPE: type, INSP_CATEGORY: category } = inspection;
    const sampleSite = this.GetFormElementByName("SampleSite");
    if (sampleSite instanceof SelectList) this._OfferSites(sampleSite, inspection);
    const comments = this.GetFormElementByName("TextArea2");
    if (comments instanceof MobileVylUiTextInputView) comments.SetUserInputCharacterLimit(longestComment);

    const next = this._FindFilledList("NextInspection");
    if (next) {
      const allowed: readonly unknown[] = GetNextInspectionTypes(type, category);
      // With the options 1, 2 and 3, of which 1 and 3 are allowed, the list becomes -1, 1, 3. A
      // second run drops the old -1 and puts it in front again, unless the rules themselves allow
      // -1.
      const options = next.ListItems?.filter(({ Value }) => allowed.includes(Value)) ?? [];
      this.ReplaceListItems(next, [noInspection, ...options]);
    }
    const outcome = this._FindFilledList("OutcomeType");
    if (outcome) {
      const allowed: readonly unknown[] = GetOutcomeTypes(type, category);
      outcome.OnChange = (position) => this._OnOutcomeChosen(outcome, position);
      this.ReplaceListItems(outcome, outcome.ListItems?.filter(({ Value }) => allowed.includes(Value)) ?? []);
      // Whether other fields can be changed depends on it.
      const { m_form: form } = this;
      // Replacing the items reports no change, so the scripts that hang on the outcome are run by
      // hand.
      if (form && !form.m_isReadOnly) form._KeepingValues(() => outcome._RunScripts(outcome.ChangeEvents));
    }
  }

  private _OnOutcomeChosen(list: SelectList, position: number): void {
    const record = this._Record;
    const outcome = list.ListItems?.[position]?.Value;
    if (!record || outcome === undefined) return;
    // Whoever chooses the same again leaves what is planned.
    if (outcome === record.INSP_OUTCOME_TYPE || list.m_changesFrozen) return;
    // On this list OnChange is the handler we are in, so the class's own is called through the
    // prototype. Calling list.OnChange would come back here.
    SelectList.prototype.OnChange.call(list, position);
    const next = this._FindFilledList("NextInspection");
    if (!next) return;
    const { INSPECTION_TYPE: type, INSP_CATEGORY: category } = record;
    const proposed = GetDefaultNextInspectionType(type, category, outcome) ?? noInspection.Value;
    const isOffered = next.ListItems?.some(({ Value }) => Value === proposed);
    if (isOffered) next.SetSelection(proposed);
    else next.SelectOption(-1);
  }

  /** Gives whether it is one, or none at all. */
  ShowErrorIfNotValidTime(time: unknown, description: string): boolean {
    // Only undefined, null and empty text count as no time. The number 0 is checked like any
    // other, as "0".
    if (time === undefined || time === null || time === "" || IsValidTimeString(String(time))) return true;
    ShowError(serviceError(`${description}${time}`));
    return false;
  }
  /**
   * _Submit asks this before it saves or sends, so a wrong time stops the order. Without a record
   * there is no time, which passes.
   */
  ShowErrorIfNotValidNextInspectionTime(inspection: Inspection | null = this._Record): boolean {
    return this.ShowErrorIfNotValidTime(inspection?.NEXT_INSPECTION_TIME, "Invalid Next Inspection Time: ");
  }
}
