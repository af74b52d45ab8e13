/**
 * A questionnaire in sections that open and close. Each answer goes to the host at once, with all the others: they are one value of
 * the record.
 */
import { Borders, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiExpandableListView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../device.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { ElementDefinition, StyleGroup } from "../data/definition.ts";
import {
  choicesOf,
  findChoice,
  instanceKey,
  questionKey,
  type SurveyAnswer,
  type SurveyDefinition,
  type SurveyInstance,
  type SurveyQuestion,
  type SurveyResults,
  sortAnswers,
} from "../data/survey.ts";
import { isOn } from "../data/values.ts";
import { showBox, showText } from "../layout/styles.ts";
import { CommentDialog } from "./CommentDialog.ts";
import { formElement } from "./formElement.ts";
import { getNarrowHeight, SurveyRow } from "./SurveyRow.ts";

const headerHeight = 50;
/**
 * The height of each row, except on phones, where `_FitRows` replaces it once there are a width
 * and a survey.
 */
const rowHeight = 90;
const headerStyle: StyleGroup = {
  BackgroundColor: "0x696969FF",
  FontColor: "0x000000FF",
  FontSize: 20,
  IsBold: true,
};
const evenRowStyle: StyleGroup = { BackgroundColor: "0xFFFFFFFF", BorderWidth: 0 };
const oddRowStyle: StyleGroup = { BackgroundColor: "0xDCDCDCFF", BorderWidth: 0 };

export class Survey extends formElement(MobileVylUiExpandableListView, "Survey") {
  declare m_definition: ElementDefinition;
  declare m_survey: SurveyDefinition | null;
  declare m_surveyInstance: SurveyInstance | null;
  declare m_surveyResults: SurveyResults;
  declare m_commentDialog: CommentDialog | null;

  constructor(builder: FormBuilder, definition: ElementDefinition) {
    super(builder);
    // The definition has the setting under another name. It is written once here, and
    // `_TakesFreeText` and `_TakesComment` read it for each row.
    definition.AllowComment = isOn(definition.IsSingleLine);
    this.m_definition = definition;
    this.SetSectionHeaderHeight(headerHeight);
    this.SetRowHeight(rowHeight);
    if (DeviceIsPhone()) this._ListenTo(this, "ELC", () => this._FitRows());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_survey = null;
    this.m_surveyInstance = null;
    this.m_surveyResults = new Map();
    this.m_commentDialog = null;
  }

  /**
   * The survey must be set before the answers are sorted, as `CreateAnswerObject` reads it to find
   * their questions. Sections are counted before their items, and the first one is opened last.
   */
  SetSurveyAndInstance(survey: SurveyDefinition, instance: SurveyInstance): void {
    this.m_survey = survey;
    this.m_surveyInstance = instance ?? {};
    // An open comment belongs to a section and position of the survey before, and would be stored
    // with whatever question stands there now.
    this._CloseAttached();
    this.m_surveyResults = this.CreateAnswerObject(this.m_surveyInstance);
    const sections = survey.Sections ?? [];
    this._FitRows();
    this.SetSectionCount(sections.length);
    for (const [index, section] of sections.entries()) {
      this.SetItemCount(section.SurveyQuestions?.length ?? 0, index);
    }
    if (sections.length > 0) this.ExpandSection(0);
  }
  /** On a phone questions have many lines. All rows are as high as the longest one needs. */
  private _FitRows(): void {
    const sections = this.m_survey?.Sections ?? [];
    // Before it is laid out the survey has no width to divide the texts by.
    if (!DeviceIsPhone() || this.GetWidth() <= 0 || sections.length === 0) return;
    const questions = sections.flatMap(({ SurveyQuestions }) => SurveyQuestions ?? []);
    const texts = questions.map(({ Question }) => Question?.Name ?? "");
    const height = getNarrowHeight(texts, this.GetWidth());
    if (height === this.GetRowHeight()) return;
    this.SetRowHeight(height);
    this.Update();
  }
  CreateAnswerObject(instance: SurveyInstance): SurveyResults {
    return sortAnswers(this.m_survey, instance);
  }
  /**
   * A map keeps the order in which its keys were first set: an answer that is changed stays in its
   * place, and a new one comes last.
   */
  CreateAnswerArray(results: SurveyResults): SurveyAnswer[] {
    return [...results.values()];
  }

  // Sections.

  override CreateSectionHeaderView(): MobileVylUiView {
    const header = new MobileVylUiContainerView();
    showBox(header, headerStyle);
    const text = new MobileVylUiTextView();
    showBox(text, headerStyle);
    showText(text, headerStyle);
    text.SetTextVerticalAlignment(VerticalAlignment.Middle);
    text.FitInView(header, 10);
    return header;
  }
  override ConfigureSectionHeaderView(view: MobileVylUiView, section: number): void {
    // Relies on the text being the first view in the header, as `CreateSectionHeaderView` makes
    // it.
    const [text] = (view as MobileVylUiContainerView).GetViews() as MobileVylUiTextView[];
    text.SetText(this.m_survey?.Sections?.[section]?.Name ?? "");
  }

  // Questions.

  override CreateItemView(): SurveyRow {
    // The handlers get the row and not a question. They look up its section and position when they
    // run, so they needn't be set again when the row shows another question.
    const row = new SurveyRow(this.m_builder as FormBuilder, DeviceIsPhone());
    // This takes the place of the list's own `OnChange`, which would submit the choice by itself.
    // The survey reports it instead, as part of all answers.
    row.choices.OnChange = (position) => this.OnDropdownChange(row, position);
    row.freeText.OnChange = () => this.OnTextInputChange(row);
    row.commentButton.OnPressGesture = () => this.OnCommentButtonTapped(row);
    return row;
  }
  override ConfigureItemView(view: MobileVylUiView, position: number, section: number): void {
    if (!this.m_survey) return;
    const row = view as SurveyRow;
    // What is open at the list belongs to the former question. When the same question is only
    // filled again, it stays open.
    if (row.section !== section || row.position !== position) row.choices._CloseAttached();
    row.section = section;
    row.position = position;
    // `SetSelection` goes through the list's `OnChange` just as a press does. Without this mark,
    // showing a stored answer would report it as a new one.
    row.isFilling = true;
    try {
      this._Fill(row);
    } finally {
      // Also after an error, or the row would ignore everything that people answer from then on.
      row.isFilling = false;
    }
    this._ApplyRowStyle(row);
  }
  private _Fill(row: SurveyRow): void {
    const question = this._GetQuestion(row);
    const answer = this.m_surveyResults.get(questionKey(row.section, row.position));
    const chosen = findChoice(question, answer);
    row.number.SetText(`${row.position + 1} -`);
    row.question.SetText(question?.Question?.Name ?? "");
    row.ShowAnswer(
      this._TakesFreeText(question) ? "freeText" : "choices",
      this._TakesComment(question, chosen),
    );
    // Must come before the new items: `SetListItems` looks for the present choice among them. A
    // "Yes" from the last question would otherwise show as the answer to the next one that offers
    // "Yes".
    row.choices.Clear();
    // The names keep the order of `choicesOf`, since `OnDropdownChange` finds the choice by its
    // place in the list.
    row.choices.SetListItems(choicesOf(question).map((choice) => choice.Answer?.Name ?? ""));
    if (chosen) row.choices.SetSelection(chosen.Answer?.Name ?? "");
    row.freeText.SetText(chosen ? answer?.Comment : "");
  }
  private _GetQuestion({ section, position }: SurveyRow): SurveyQuestion | undefined {
    return this.m_survey?.Sections?.[section]?.SurveyQuestions?.[position];
  }
  /**
   * A question with one single choice that requires a comment has nothing to choose: the comment
   * is the answer. Where comments are allowed everywhere, it is a list like the others, with the
   * comment button beside it.
   */
  private _TakesFreeText(question?: SurveyQuestion): boolean {
    const [first, ...others] = choicesOf(question);
    return !this.m_definition.AllowComment && others.length === 0 && isOn(first?.Answer?.RequireComment);
  }
  private _TakesComment(question?: SurveyQuestion, chosen?: ReturnType<typeof findChoice>): boolean {
    if (this.m_definition.AllowComment) return true;
    // With one choice the free text already takes the comment, so a button is for questions with
    // several.
    return choicesOf(question).length > 1 && isOn(chosen?.Answer?.RequireComment);
  }
  /** A border at the survey's sides goes on at those of its rows. */
  private _ApplyRowStyle(row: SurveyRow): void {
    // A copy, because the two styles are shared by all rows and the survey's border is written
    // into it below.
    const style = { ...(row.position % 2 === 0 ? evenRowStyle : oddRowStyle) };
    // Keeps only the bits for left and right: a survey with borders at the top and the left gives
    // its rows the left one.
    const sides = (this.Style?.BorderSide ?? 0) & (Borders.Left | Borders.Right);
    if (this.Style?.BorderWidth) style.BorderWidth = this.Style.BorderWidth;
    if (this.Style?.BorderColor) style.BorderColor = this.Style.BorderColor;
    if (sides) style.BorderSide = sides;
    showBox(row, style);
  }

  // Answers.

  OnDropdownChange(row: SurveyRow, position: number): void {
    if (row.isFilling) return;
    const question = this._GetQuestion(row);
    const choice = choicesOf(question)[position];
    if (!choice) return;
    // No comment is given here, so `_Answer` keeps the one that is stored.
    this._Answer(row, { SurveyInstanceId: this.m_surveyInstance?.Id, SurveyAnswerId: choice.Id });
    row.choices.SetOptionText(choice.Answer?.Name ?? "");
    row.ShowCommentButton(this._TakesComment(question, choice));
  }
  OnTextInputChange(row: SurveyRow): void {
    const Comment = row.freeText.GetText();
    // Hosts may report what the program has written as well, and only later.
    const known = this.m_surveyResults.get(questionKey(row.section, row.position))?.Comment ?? "";
    // Emptying a field that had "A hum" is a change and is reported. An empty field of a question
    // without an answer equals the known "", and creates none.
    if (row.isFilling || Comment === known) return;
    this._Answer(row, {
      SurveyInstanceId: this.m_surveyInstance?.Id,
      SurveyAnswerId: choicesOf(this._GetQuestion(row))[0]?.Id,
      Comment,
    });
  }
  private _Answer(
    { section, position }: SurveyRow | { section: number; position: number },
    answer: SurveyAnswer,
  ): void {
    const key = questionKey(section, position);
    // New fields replace old ones and the rest stays: `{ Id: 70, Comment: "A hum" }` with the
    // comment "A whistle" still has the Id 70. A question without an answer gets one that has no
    // Id.
    this.m_surveyResults.set(key, { ...this.m_surveyResults.get(key), ...answer });
    const value = JSON.stringify(this.CreateAnswerArray(this.m_surveyResults));
    this.m_builder?.SendChangeRequest(instanceKey, value, this.id, true);
  }

  // Comments.

  OnCommentButtonTapped(row: SurveyRow): void {
    this.m_builder?.BlurInputs();
    // The row may show another question by the time that the comment is written.
    const { section, position } = row;
    const comment = this.m_surveyResults.get(questionKey(section, position))?.Comment;
    this.m_commentDialog = new CommentDialog(this, comment ?? "", {
      onSubmitted: (text) => this.OnCommentSubmitted({ section, position }, text),
      onCancelled: () => this.OnCommentCanceled(),
    });
  }
  OnCommentSubmitted(question: { section: number; position: number }, comment: string): void {
    this._Answer(question, { Comment: comment });
    // Ends the same way as cancelling: the inputs lose the focus and the dialog closes.
    this.OnCommentCanceled();
  }
  OnCommentCanceled(): void {
    this.m_builder?.BlurInputs();
    this._CloseAttached();
  }
  /**
   * May be called when no dialog is open, as it is for each new survey.
   */
  override _CloseAttached(): void {
    this.m_commentDialog?.Close();
    this.m_commentDialog = null;
  }
}
