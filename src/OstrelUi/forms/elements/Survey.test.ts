/*
 * Drives a survey in an opened form through one single row view, which is filled for question
 * after question as a scrolling list would do it. `open` gives the survey, that row and `show`,
 * which fills the row and tells what can be seen in it. Answers are made on the row's own views,
 * and `reported` reads what has gone to the host since it was last asked. As reading takes the
 * requests away, the order of the calls matters within a test.
 */
import { beforeEach, expect, test } from "vitest";
import { openForm, resetForms, takeRequests, typeText } from "../../../../test/support/formHost.ts";
import type { Survey } from "./Survey.ts";

beforeEach(resetForms);

const choice = (Id: number, Name: string, RequireComment = false) => ({
  Id,
  Answer: { Name, RequireComment },
});
const question = (Name: string, ...SurveyAnswers: ReturnType<typeof choice>[]) => ({
  Question: { Name },
  SurveyAnswers,
});
const definition = {
  Sections: [
    {
      Name: "Pump",
      SurveyQuestions: [
        question("Does it leak?", choice(1, "Yes", true), choice(2, "No")),
        question("What does it sound like?", choice(3, "Text", true)),
      ],
    },
    { Name: "Valve", SurveyQuestions: [question("Is it open?", choice(4, "Yes"))] },
  ],
};
/**
 * The first has its choice's id as text, where the definition has the number 3. The second belongs
 * to no choice of any question, and has to survive every report.
 */
const answers = [
  { Id: 70, SurveyInstanceId: 9, SurveyAnswerId: "3", Comment: "A hum" },
  { Id: 71, SurveyInstanceId: 9, SurveyAnswerId: 99 },
];
async function open(more = {}) {
  const { builder } = await openForm(
    {
      Controls: [{ GenericControl: { KeyType: "Survey", ElementId: "survey", ...more } }],
      DataBindings: [],
    },
    { FM_SURVEY_Definition: definition, FM_SURVEY_Instance: { Id: 9, Answers: answers } },
  );
  const survey = builder.m_surveyControl as Survey;
  const row = survey.CreateItemView();
  // A hidden view gives false, so that it differs from one that is shown empty.
  const show = (section: number, position: number) => {
    survey.ConfigureItemView(row, position, section);
    const { choices, freeText, commentButton } = row;
    return [
      row.number.m_text,
      choices.m_visible && choices.m_textInput.GetText(),
      freeText.m_visible && freeText.GetText(),
      commentButton.m_visible,
    ];
  };
  // What opening the form has sent is dropped: later reports hold only what a test has caused.
  takeRequests();
  return { survey, row, show };
}
const reported = () =>
  takeRequests().map(({ data }) => {
    expect([data.Binding, data.NonFullBinding]).toEqual(["FM_SURVEY_Instance", "FM_SURVEY_Instance"]);
    return JSON.parse(data.Value);
  });

test("a row shows one question after the other with its answer, and reports nothing by itself", async () => {
  const { survey, show } = await open();
  expect([survey.IsSectionExpanded(0), survey.IsSectionExpanded(1)]).toEqual([true, false]);
  expect([show(0, 1), show(0, 0), show(1, 0), show(0, 1)]).toEqual([
    ["2 -", false, "A hum", false],
    ["1 -", "", false, false],
    ["1 -", "", false, false],
    ["2 -", false, "A hum", false],
  ]);
  expect(reported()).toEqual([]);
});

test("each answer is reported with all others, also with those whose question has gone", async () => {
  const { survey, row, show } = await open();
  show(0, 0);
  row.choices.SelectOption(0);
  expect([row.commentButton.m_visible, row.choices.m_textInput.GetText()]).toEqual([true, "Yes"]);
  expect(reported()).toEqual([[...answers, { SurveyInstanceId: 9, SurveyAnswerId: 1 }]]);
  survey.OnCommentSubmitted({ section: 0, position: 0 }, "Two drops");
  // "No" requires no comment, so the button goes, but the comment given for "Yes" stays in the
  // answer.
  row.choices.SelectOption(1);
  expect(row.commentButton.m_visible).toBe(false);
  show(0, 1);
  typeText(row.freeText, "A whistle");
  const last = reported().at(-1);
  expect(last).toEqual([
    { ...answers[0], SurveyAnswerId: 3, Comment: "A whistle" },
    answers[1],
    { SurveyInstanceId: 9, SurveyAnswerId: 2, Comment: "Two drops" },
  ]);
});

test("a survey that allows comments has them everywhere, in place of free answers", async () => {
  const { show } = await open({ IsSingleLine: true });
  expect([show(0, 1), show(1, 0)]).toEqual([
    ["2 -", "Text", false, true],
    ["1 -", "", false, true],
  ]);
});
