/**
 * An issue's comments, the newest first, below a field for another one. What people add stays here until the form around the tab is
 * saved: the form fills the tab, and takes the new ones.
 */
import { ButtonState, HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiTextInputView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { DeviceIsPhone, GetDeviceScreenWidth } from "../device.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { formatDateText } from "../text/dates.ts";
import type { IssueComment } from "./IssuesController.ts";
import { _PunchlistUi } from "./texts.ts";

/**
 * Keeps two lists in step by index: the comments and the rows of views that show them.
 * RefreshComments makes the rows that are missing and then writes every comment into the row of
 * its index, so a comment put at the front moves the others' texts down instead of moving views.
 * Comments come in through SetComments, at the end, or through the add button, at the front. New
 * ones are told from stored ones just by their lack of an instance id.
 */
const padding = 5;
const dateWidth = 155;
const addHeight = 44;
/** Of the screen, on phones. */
const fieldShare = 0.67;
const shaded = 0xb0b0b0b0;

/**
 * One row of the list. The next row hangs from this one's commentText, so the rows form a chain
 * from the top down.
 */
interface CommentViews {
  nameLabel: MobileVylUiTextView;
  dateLabel: MobileVylUiTextView;
  commentText: MobileVylUiTextView;
  background: MobileVylUiView;
}

export class AddButton extends MobileVylUiButton {
  constructor(onPressedFunction: () => unknown) {
    super();
    this.Configure({
      height: addHeight,
      corner: { radius: 5 },
      title: {
        title: _PunchlistUi.l10n.ISSUES_LABEL_Add,
        size: LayoutScheme.TextSize.TextMedium,
        color: 0xffffffff,
      },
    });
    this.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Center);
    this.GetLabelView()?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.OnPressed(onPressedFunction);
    this.OnApplyStyle((state) => this.ApplyStyle(state));
  }
  /**
   * Takes the Light scheme's colours whichever scheme is current, to go with the fixed title
   * colour set above.
   */
  ApplyStyle(state: ButtonState): void {
    const { PickerActiveBackground, PickerActiveMouseOverBackground, BasicTextButtonPressed } =
      ColorScheme.Light;
    // Keeps the colour of the state before: a button that goes from Pressed to Active still looks
    // pressed.
    if (state === ButtonState.Active) return;
    if (state === ButtonState.MouseOver) this.SetBackgroundColor(PickerActiveMouseOverBackground);
    else if (state === ButtonState.Pressed) this.SetBackgroundColor(BasicTextButtonPressed);
    else this.SetBackgroundColor(PickerActiveBackground);
  }
}

export class CommentsTab extends MobileVylUiVerticalScrollView {
  static readonly AddButton = AddButton;

  /**
   * Stored and new comments together. The order is the order on screen.
   */
  declare commentsListItems: IssueComment[];
  /** For each comment the views that show it, in the same order. */
  declare commentsListView: CommentViews[];
  declare newCommentTextbox: MobileVylUiTextInputView;
  declare addCommentButton: AddButton;
  declare horizontalRule: MobileVylUiView;
  declare commentList: MobileVylUiVerticalScrollView;
  /** Unknown until the host has said who is signed in. */
  declare author?: string;
  /** Called before each comment that is added. */
  declare commentAddedCallback: (() => unknown) | null;

  constructor(afterInitialize?: (() => unknown) | null, onChangeCallback?: (() => unknown) | null) {
    super();
    this.newCommentTextbox = createField();
    this.addCommentButton = new AddButton(() => this.OnAddCommentButtonTap());
    this.horizontalRule = new MobileVylUiView();
    this.horizontalRule.Configure({ height: 1, background: ColorScheme.current.ToolbarBackgroundColor });
    this.commentList = new MobileVylUiVerticalScrollView();
    this._Arrange();
    this._TakeLatest(
      "author",
      MobileVyl.AbstractUiState.GetValue("QuorvelZendry_DisplayUserName", ""),
      (name) => {
        // An empty name counts as unknown too, hence || and not ??. Comments added before this
        // runs keep an undefined Author, as the name is copied into each comment when it is added.
        this.author = name || _PunchlistUi.l10n.ISSUES_LABEL_UnknownZendryUser;
      },
    );
    this.SetFormChangedCallback(onChangeCallback);
    // Runs when fields, layout and callback are in place, but still inside the constructor: a
    // variable the caller assigns the new tab to isn't set yet.
    afterInitialize?.();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.commentsListItems = [];
    this.commentsListView = [];
    this.commentAddedCallback = null;
  }

  private _Arrange(): void {
    const { SmallMargin: gap } = LayoutScheme.Default;
    const { newCommentTextbox: field, addCommentButton: button } = this;
    // The lower part is the same for both layouts. Only the field and button differ: stacked on
    // larger devices, side by side in one bar on phones.
    const below = [gap, this.horizontalRule, gap, this.commentList];
    if (!DeviceIsPhone()) {
      this.FillV([field, gap, button, ...below], gap, gap, gap, gap);
      return;
    }
    // The width is a plain number, 0.67 of the screen: 241.2 on a screen 360 wide. It wouldn't
    // follow the screen by itself, so it is set now and again on each "ELC".
    const setWidth = () => field.SetWidth(fieldShare * GetDeviceScreenWidth());
    setWidth();
    this._ListenTo(this, "ELC", setWidth);
    const bar = new MobileVylUiContainerView();
    bar.SetHeight(addHeight);
    bar.FillH([field, gap, button]);
    this.FillV([bar, ...below], gap, gap, gap, 0);
  }

  /**
   * There is room for one callback: a new one replaces the last, and none at all switches the call
   * off.
   */
  SetFormChangedCallback(callback?: (() => unknown) | null): void {
    this.commentAddedCallback = callback ?? null;
  }
  /** Puts them below those that are there. */
  SetComments(comments: readonly IssueComment[]): void {
    // Nothing is sorted or compared. The caller must pass the newest first, and passing the same
    // comments twice shows them twice.
    this.commentsListItems.push(...comments);
    this.RefreshComments();
  }
  /**
   * Leaves the comments in the list, so a second call returns them again.
   */
  GetNewComments(): IssueComment[] {
    return this.commentsListItems.filter(({ $JxInstanceId }) => !$JxInstanceId);
  }

  /** A comment that was written and not added yet. */
  HasText(): boolean {
    return String(this.newCommentTextbox.GetText() ?? "").trim() !== "";
  }

  OnAddCommentButtonTap(): void {
    const Text = this.newCommentTextbox.GetText();
    if (!Text) return;
    // Comes before the list changes: a callback that calls GetNewComments doesn't see this comment
    // yet.
    this.commentAddedCallback?.();
    // Has no instance id, which marks it as new for GetNewComments. The front of the list is the
    // top row.
    this.commentsListItems.unshift({ Text, Author: this.author, DateModified: new Date().toISOString() });
    // With the field emptied, HasText is false again and a second tap adds nothing.
    this.newCommentTextbox.SetText("");
    this.newCommentTextbox.RequestKeyboardClose();
    this.RefreshComments();
  }

  /**
   * With three rows and a fourth comment added in front, one empty row is made at the bottom, the
   * new comment goes into row 0 and the old ones into rows 1 to 3. Rows are never removed, so the
   * list of comments must not shrink.
   */
  RefreshComments(): void {
    while (this.commentsListView.length < this.commentsListItems.length) this._AddCommentViews();
    this.commentsListItems.forEach(({ Author, DateModified, Text }, index) => {
      const { nameLabel, dateLabel, commentText } = this.commentsListView[index];
      nameLabel.SetText(Author);
      dateLabel.SetText(formatDateText(String(DateModified ?? "")));
      commentText.SetText(Text);
      // The result isn't used. The call follows SetText because the text decides the height, and
      // the rows below hang from this view's bottom edge.
      commentText.GetHeightFromPlatformTarget();
    });
  }
  /**
   * Adds one empty row below the last; RefreshComments writes the texts.
   */
  private _AddCommentViews(): void {
    const { commentList: list, commentsListView: all } = this;
    // Undefined for the first row, which is aligned to the top of the list instead.
    const above = all.at(-1);
    const size = LayoutScheme.TextSize.TextMedium;
    const height = DeviceIsPhone() ? 30 : 40;
    const nameLabel = new MobileVylUiTextView();
    nameLabel.Configure({ height, text: { size, padding: [padding, 0, 0, 0] } });
    const dateLabel = new MobileVylUiTextView();
    dateLabel.Configure({
      height,
      width: dateWidth,
      text: { size, alignment: HorizontalAlignment.Right, padding: [0, 0, padding, 0] },
    });
    for (const label of [nameLabel, dateLabel]) {
      if (above) label.AlignTopToBottom(above.commentText, padding);
      else label.AlignTopToTop(list, padding);
    }
    nameLabel.AlignLeftToLeft(list);
    // The date has a fixed width at the right edge, and the name gets what is left.
    nameLabel.AlignRightToLeft(dateLabel);
    dateLabel.AlignRightToRight(list);

    const commentText = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    commentText.SetIsMultiline(true);
    commentText.Configure({
      text: {
        size,
        verticalAlignment: VerticalAlignment.Top,
        padding: [padding, padding, padding, padding],
      },
    });
    commentText.AlignTopToBottom(nameLabel);
    commentText.AlignLeftToLeft(list, padding);
    commentText.AlignRightToRight(list, padding);

    // Has no height of its own: it is stretched between the name and the comment's lower edge, so
    // it grows with the text.
    const background = new MobileVylUiView();
    background.AlignTopToTop(nameLabel);
    background.AlignLeftToLeft(list);
    background.AlignRightToRight(list);
    background.AlignBottomToBottom(commentText, -padding);
    // The row isn't in the list yet, so the length is its index: rows 1, 3 and 5 are shaded. The
    // shade belongs to the row and stays put when comments move down.
    if (all.length % 2 === 1) background.SetBackgroundColor(shaded);
    for (const view of [background, nameLabel, dateLabel, commentText]) list.AddView(view);
    all.push({ nameLabel, dateLabel, commentText, background });
  }
}

function createField(): MobileVylUiTextInputView {
  const field = new MobileVylUiTextInputView();
  field.SetIsMultiline(true);
  field.SetPlaceholderText(_PunchlistUi.l10n.ISSUES_LABEL_Comment);
  // On phones the field is as high as the add button, since they share a bar.
  field.Configure({
    height: DeviceIsPhone() ? addHeight : 80,
    background: 0xffffffff,
    text: {
      size: LayoutScheme.TextSize.TextMedium,
      verticalAlignment: VerticalAlignment.Top,
      padding: [2, 0, 3, 0],
    },
  });
  return field;
}
