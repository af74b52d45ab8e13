/** A questionnaire and what was answered. Both come with the record; only the answers go back, always all of them. */

export interface SurveyChoice {
  Id: number | string;
  Answer?: { Name?: string; RequireComment?: unknown } | null;
}
export interface SurveyQuestion {
  Question?: { Name?: string } | null;
  SurveyAnswers?: SurveyChoice[] | null;
}
export interface SurveySection {
  Name?: string;
  SurveyQuestions?: SurveyQuestion[] | null;
}
export interface SurveyDefinition {
  Sections?: SurveySection[] | null;
}

/** What else it came with goes back with it. */
export interface SurveyAnswer {
  SurveyInstanceId?: unknown;
  SurveyAnswerId?: unknown;
  Comment?: string;
  [key: string]: unknown;
}
export interface SurveyInstance {
  Id?: unknown;
  Answers?: SurveyAnswer[] | null;
}

/** Answers by question, in the order in which the questions first got one. */
export type SurveyResults = Map<string, SurveyAnswer>;

export const definitionKey = "FM_SURVEY_Definition";
export const instanceKey = "FM_SURVEY_Instance";

/** By their places, counted from 0. */
export const questionKey = (section: number, question: number): string => `${section},${question}`;

export const choicesOf = (question?: SurveyQuestion): SurveyChoice[] => question?.SurveyAnswers ?? [];

export function findChoice(
  question: SurveyQuestion | undefined,
  answer?: SurveyAnswer,
): SurveyChoice | undefined {
  const id = answer?.SurveyAnswerId;
  return id == null ? undefined : choicesOf(question).find((choice) => String(choice.Id) === String(id));
}

/** Which question each answer belongs to. Those of questions that have gone keep their places: they go back as they came. */
export function sortAnswers(survey: SurveyDefinition | null, instance: SurveyInstance | null): SurveyResults {
  const results: SurveyResults = new Map();
  for (const [index, answer] of (instance?.Answers ?? []).entries()) {
    results.set(findQuestion(survey, answer) ?? `unknown ${index}`, answer);
  }
  return results;
}
function findQuestion(survey: SurveyDefinition | null, answer: SurveyAnswer): string | undefined {
  for (const [section, { SurveyQuestions }] of (survey?.Sections ?? []).entries()) {
    const question = (SurveyQuestions ?? []).findIndex((candidate) => findChoice(candidate, answer));
    if (question >= 0) return questionKey(section, question);
  }
  return undefined;
}
