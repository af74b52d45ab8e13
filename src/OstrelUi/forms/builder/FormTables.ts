/** The chain's link for what shows many records at once: surveys and tables. */
import type { ElementDefinition, ElementEntry } from "../data/definition.ts";
import { definitionKey, instanceKey, type SurveyDefinition, type SurveyInstance } from "../data/survey.ts";
import { DataStructureContainer } from "../elements/DataStructureContainer.ts";
import { Survey } from "../elements/Survey.ts";
import type { FormParent } from "../layout/geometry.ts";
import { FormOptions } from "./FormOptions.ts";

export class FormTables extends FormOptions {
  /** The form's last one, which gets the record's answers. */
  m_surveyControl: Survey | null = null;

  BuildDataStructureContainer(definition: ElementDefinition, parent: FormParent): DataStructureContainer {
    const table = new DataStructureContainer(this._Self, definition);
    this.BuildControl(table, definition, parent);
    table.CompleteBuild(definition);
    return table;
  }
  /** Controls of a table. The return key leads from one to the next of them, and not to the form's others. */
  _BuildApart(elements: ElementEntry[], parent: FormParent): void {
    const form = this._Self;
    const { m_previousTextInput, m_lastInput } = form;
    Object.assign(form, { m_previousTextInput: null, m_lastInput: null });
    try {
      form.BuildForm(elements, parent);
    } finally {
      Object.assign(form, { m_previousTextInput, m_lastInput });
    }
  }

  BuildSurvey(definition: ElementDefinition, parent: FormParent): Survey {
    const survey = new Survey(this._Self, definition);
    this.BuildControl(survey, definition, parent);
    this.m_surveyControl = survey;
    return survey;
  }
  _ShowSurvey(): void {
    const definition = this.m_fullData[definitionKey] as SurveyDefinition | undefined;
    const survey = this.m_surveyControl;
    if (!definition || !survey || survey.__destroyed) return;
    survey.SetSurveyAndInstance(definition, this.m_fullData[instanceKey] as SurveyInstance);
  }
}
