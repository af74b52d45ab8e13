/** A question of a survey, with a list of its choices or a field for a free answer. It will show many. */
import { LineBreakMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextField,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { IconButton } from "../../buttons/IconButton.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { l10n } from "../texts.ts";
import { SelectList } from "./SelectList.ts";

const gap = 5;
const edge = 10;
const numberInset = 15;
const numberWidth = 25;
/**
 * The width holds for wide rows only. In narrow ones the answer reaches from the question's left
 * side to the comment button.
 */
const answerSize = { width: 150, height: 40 };
const commentSize = 45;
const textSize = 14;
const lineHeight = 18;
/**
 * With four lines a narrow row is at least 10 + 4 * 18 + 5 + 40 + 10 = 137 high.
 */
const leastLines = 4;

export class SurveyRow extends MobileVylUiContainerView {
  /** What it shows now. */
  declare section: number;
  declare position: number;
  /** While it is being filled, nobody has answered anything. */
  declare isFilling: boolean;
  declare readonly number: MobileVylUiTextView;
  declare readonly question: MobileVylUiTextView;
  declare readonly choices: SelectList;
  declare readonly freeText: MobileVylUiTextField;
  declare readonly commentButton: IconButton;

  /** On a narrow screen the answer stands below its question. */
  constructor(builder: FormBuilder, isNarrow: boolean) {
    super();
    this.number = createText();
    this.number.SetWidth(numberWidth);
    this.number.GetHeightFromPlatformTarget();
    this.number.LeftTopCorner().Align(this.LeftTopCorner(), numberInset, false, edge);
    this.commentButton = new IconButton("edit_dark.png");
    this.commentButton.SetDimensions(commentSize, commentSize);
    this.commentButton.SetTooltip(l10n.TOOLTIP_Comment);
    this.choices = new SelectList(builder);
    this.freeText = new MobileVylUiTextField();
    this.freeText.SetBackgroundColor(255, 255, 255);
    this.question = createText();
    this.question.SetIsMultiline(true);
    this.question.SetTextLineBreakMode(LineBreakMode.WordWrap);
    this.question.SetTextVerticalAlignment(VerticalAlignment.Top);
    this.question.LeftTopCorner().Align(this.number.RightTopCorner(), gap);

    const { commentButton, choices, freeText, question } = this;
    commentButton.AlignRightToRight(this, edge);
    // Both lie in the same place, as `ShowAnswer` shows one and hides the other.
    for (const answer of [choices, freeText]) {
      answer.SetHeight(answerSize.height);
      answer.AlignRightToLeft(commentButton, gap);
      if (isNarrow) {
        answer.AlignLeftToLeft(question);
        answer.AlignBottomToBottom(this, edge);
      } else {
        answer.SetWidth(answerSize.width);
        answer.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
      }
    }
    if (isNarrow) {
      commentButton.AlignBottomToBottom(this, edge);
      question.AlignRightToRight(this, edge);
      // The list stands for the free text as well, which has the same top. The question ends above
      // it, so the height from `getNarrowHeight` must leave room for both.
      question.AlignBottomToTop(choices, gap);
    } else {
      commentButton.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
      question.AlignRightToLeft(choices, edge);
      question.AlignBottomToBottom(this, edge);
    }
    for (const view of [this.number, question, choices, freeText, commentButton]) this.AddView(view);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    // No question has this place, so the first one that the row gets always counts as another.
    this.section = -1;
    this.position = -1;
    this.isFilling = false;
  }

  /**
   * Sets both views each time, since the row may come from a question that was answered in the
   * other way.
   */
  ShowAnswer(answer: "choices" | "freeText", hasComment: boolean): void {
    const [shown, hidden] =
      answer === "choices" ? [this.choices, this.freeText] : [this.freeText, this.choices];
    shown.Show();
    hidden.Hide();
    this.ShowCommentButton(hasComment);
  }
  /**
   * Called on its own, too, when a new choice changes whether a comment is wanted but the kind of
   * answer stays.
   */
  ShowCommentButton(isShown: boolean): void {
    if (isShown) this.commentButton.Show();
    else this.commentButton.Hide();
  }
}

/**
 * Stands below the class that uses it, which works because rows are made only after the module has
 * been loaded.
 */
const createText = () => {
  const view = new MobileVylUiTextView();
  view.SetTextSize(textSize);
  return view;
};

/** What the longest of the questions needs in a narrow row, with its answer below it. */
export function getNarrowHeight(questions: readonly string[], width: number): number {
  // Only measures, and is in no row, so it has to be destroyed here.
  const text = createText();
  // What the constructor leaves for the question beside its number: at a width of 320 that is 320
  // - 15 - 25 - 5 - 10 = 265.
  const room = width - numberInset - numberWidth - gap - edge;
  // Each text is measured as one long line. With 1000 in a room of 265 that is 3.8 lines, rounded
  // up to 4 and with one to spare 5, which makes a height of 155. Without questions the maximum is
  // minus infinity, and `leastLines` decides.
  const lines = Math.max(...questions.map((question) => text.MeasureText(question, textSize))) / room;
  text._OnDestroy();
  // Words aren't divided, so that some room is left in each line.
  return edge + Math.max(Math.ceil(lines) + 1, leastLines) * lineHeight + gap + answerSize.height + edge;
}
