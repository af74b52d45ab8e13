/** The pane of the drawer: a bar of buttons, what is under way, and the issues. */
import type { MobileVylUiTextView, MobileVylUiView } from "../../../src/framework/ui.ts";
import type { IssueRecord } from "../../issues/description.ts";
import { kit, ui } from "../ui.ts";

/** In milliseconds. */
const patience = 10_000;

export interface IssueListActions {
  /**
   * The keys are the button titles, shown in the order they are written. Each handler gets its own
   * button, so it can place a pop-up beside it.
   */
  buttons: Record<string, (button: MobileVylUiView) => unknown>;
  open(issue: IssueRecord): unknown;
}

/**
 * Builds the pane once and returns the few functions that screens steer it with. `show` replaces
 * the issues, while `say` and `wait` share the status line and one timer, so at most one wait is
 * running.
 */
export function createIssueList({ buttons, open }: IssueListActions) {
  const { MobileVylUiContainerView, MobileVylUiListView, MobileVylUiTextView: Text } = ui();
  const { OstrelUi, TorviskListItemSubtitleView, TorviskUiTheme } = kit();
  const pane = new MobileVylUiContainerView();
  pane.Configure({
    background: TorviskUiTheme.listItemBackgroundColor,
    drawerIcon: "inspection_list_32.png",
  });
  const bar = new MobileVylUiContainerView();
  bar.SetHeight(44);
  const names = Object.entries(buttons).map(([name, act]) => {
    const button = new OstrelUi.BasicTextButton(() => act(button), null, name);
    button.SetWidth(76);
    return button;
  });
  bar.FillH(
    names.flatMap((button) => [button, 8]),
    8,
    4,
    null,
    4,
  );
  const status: MobileVylUiTextView = new Text();
  status.Configure({ height: 24, text: { size: 14, color: TorviskUiTheme.listItemForegroundColor } });
  status.SetTextPadding(8, 0, 8, 0);

  let issues: IssueRecord[] = [];
  const list = new MobileVylUiListView();
  list.SetRowHeight(52);
  list.CreateItemView = () => {
    const row = new TorviskListItemSubtitleView();
    row.RegisterPlatformTargetPressGestureListener();
    return row;
  };
  list.ConfigureItemView = (view, position) => {
    const row = view as InstanceType<typeof TorviskListItemSubtitleView>;
    const issue = issues[position];
    // A row may be asked for at a position that the current issues don't have; it is then left as
    // it is.
    if (!issue) return;
    row.SetBackgroundColor(TorviskUiTheme.itemBackgroundColor);
    for (const text of [row.label, row.detailLabel])
      text.SetTextColor(TorviskUiTheme.listItemForegroundColor);
    // Set anew each time the row is configured, so a row that is used again opens the issue it
    // shows now.
    row.OnPressGesture = () => open(issue);
    row.label.SetText(issue.Subject);
    row.detailLabel.SetText(`${issue.IdNumber}, ${issue.Closed ? "closed" : "open"}`);
  };
  pane.FillV([bar, status, list]);

  const say = (text: string) => status.SetText(text);
  let stopWaiting = () => {};
  /** Says what people wait for, and tells them when nothing comes. The next `say` ends it. */
  const wait = (text: string, onLate?: () => void) => {
    // Ends the wait before this one, or its late message would overwrite the newer text.
    stopWaiting();
    say(text);
    stopWaiting = pane._CallLater(() => {
      say("The host hasn't answered. Please try again.");
      onLate?.();
    }, patience);
  };

  return {
    pane,
    list,
    // A getter, because `show` assigns a new array; a plain property would keep the empty one from
    // the start.
    get issues() {
      return issues;
    },
    show(next: readonly IssueRecord[]) {
      // A copy, so that the caller can sort or change its own array without moving the rows.
      issues = [...next];
      list.SetItemCount(issues.length);
    },
    wait,
    say(text: string) {
      stopWaiting();
      say(text);
    },
  };
}
