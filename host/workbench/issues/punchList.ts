/** Punch items over a model. There is no form for them: people read and write comments, and create new ones. */
import type { MobileVylUiContainerView, MobileVylUiView } from "../../../src/framework/ui.ts";
import type { IssueRecord } from "../../issues/description.ts";
import { session } from "../../model/session.ts";
import { issuesModel } from "../../sample/issues/index.ts";
import type { SampleScreen } from "../index.ts";
import { kit, ui } from "../ui.ts";
import { createIssueList } from "./IssueList.ts";
import { openOverModel, tell } from "./torviskUi.ts";

/**
 * Punch items are handled through one comments dialog that serves two cases, told apart by the
 * `Send` function it is given. For a new item, a kind is chosen in a pop-up first and the comments
 * are sent along with its creation; for an existing one, the item is made ready and then modified.
 * The kinds arrive with a synchronisation, so adding needs one beforehand. The dialog closes only
 * through the callback that `Send` receives, or when people discard what they wrote.
 */
interface Kind {
  Id: string;
  Name: string;
}

/** Sends the comments, then calls one of the two. Unless `isOnce`, they may be sent again when no answer comes. */
interface Send {
  (comments: any[], close: () => void, onFailure: (error: any) => void): unknown;
  /**
   * Set for creating: a second send after a slow answer could create the item twice.
   */
  isOnce?: boolean;
}

const patience = 10_000;

/** The comments of an item, or of one that is yet to be created. They stay open until the host has them. */
function openComments(title: string, send: Send) {
  const { OstrelUi, OstrelUiIssues, TorviskTextToolButton, TorviskToolbar } = kit();
  const { MobileVylUiContainerView } = ui();
  const dialog = new MobileVylUiContainerView();
  // Runs again whenever the dialog's parent sends "ELC". Off the phone the size is capped: a
  // screen of 400 by 700 gives 400 by 600.
  const fill = () => {
    const [width, height] = [OstrelUi.GetDeviceScreenWidth(), OstrelUi.GetDeviceScreenHeight()];
    // On phones the tab takes the screen's whole width.
    if (OstrelUi.DeviceIsPhone()) dialog.SetDimensions(width, height);
    else dialog.SetDimensions(Math.min(480, width), Math.min(600, height));
  };
  fill();
  dialog.SetBackgroundColor(0xffffffff);
  const tab = new OstrelUiIssues.CommentsTab(null, null);
  // True once the comments are dealt with or given up. It keeps `Dismiss` from sending them.
  let isSettled = false;
  const close = () => {
    isSettled = true;
    dialog.Dismiss();
  };
  // With nothing written the dialog closes at once; otherwise people choose between sending and
  // discarding.
  dialog.OnBackKey = () => {
    if (!tab.HasText() && tab.GetNewComments().length === 0) close();
    else dialog._UntilEnd(OstrelUi.AskToSave(done, close));
  };
  let isSending = false;
  const takeComments = () => {
    // Text still in the input field isn't a comment yet. It is added first, or it would be lost
    // from the result.
    if (tab.HasText()) tab.OnAddCommentButtonTap();
    return tab.GetNewComments();
  };
  // The session has ended: what was written is kept.
  const dismiss = dialog.Dismiss;
  // Replaces the method on this one dialog, to catch a dismissal that comes from elsewhere.
  // `close` has settled the dialog before it gets here, so nothing is sent then, nor while a send
  // is under way. Settling before the send matters: `close` may be called back during it and would
  // come through here again.
  dialog.Dismiss = () => {
    const comments = isSettled || isSending ? [] : takeComments();
    isSettled = true;
    if (comments.length > 0) send(comments, close, () => {});
    // The method was taken off its object, so `this` has to be handed to it.
    dismiss.call(dialog);
  };
  const done = () => {
    if (isSending) return;
    isSending = true;
    const onLate = () => {
      // After ten seconds without an answer, changes to an existing item may be sent again with
      // Done. A creation stays locked until a failure is reported.
      isSending = send.isOnce === true;
      tell("The host hasn't answered yet.");
    };
    const stopWaiting = dialog._CallLater(onLate, patience);
    send(takeComments(), close, (error) => {
      stopWaiting();
      isSending = false;
      tell(error?.Message ?? "The comments can't be saved.");
    });
  };
  const toolbar = new TorviskToolbar(
    title,
    [new TorviskTextToolButton(close, "Cancel")],
    [new TorviskTextToolButton(done, "Done")],
  );
  dialog.FillV([toolbar, tab]);
  dialog.PresentCentered(null, null, true);
  // The dialog has a parent only once it is presented, so the listener can't be set up earlier.
  const screen = dialog.GetParent();
  if (screen) dialog._ListenTo(screen, "ELC", fill);
  return tab;
}

/**
 * Shows one button for each kind in a pop-up at the pressed button. The list must not be empty,
 * since the height is taken from the first button; the caller checks that.
 */
function choose(button: MobileVylUiView, kinds: readonly Kind[], onChosen: (kind: Kind) => unknown): void {
  const { TorviskTextToolButton } = kit();
  const popUp: MobileVylUiContainerView = new (ui().MobileVylUiContainerView)();
  const buttons = kinds.map((kind) => {
    const act = () => {
      // The pop-up goes first, because `onChosen` opens a dialog of its own.
      popUp.Dismiss();
      onChosen(kind);
    };
    return new TorviskTextToolButton(act, kind.Name, null, true);
  });
  popUp.Configure({
    width: 200,
    height: 16 + buttons[0].GetHeight() * buttons.length,
    background: 0x2a2f34ff,
  });
  popUp.FillV(buttons, 8, 8, null, 8);
  popUp.PresentForContext(button, ui().MobileVylUiView.PresentForContextPosition.Top, 0, 0x2a2f34ff, true);
}

export const punchListScreen: SampleScreen = (container) => {
  const controller = new (kit().PunchListController)();
  // Empty until a synchronisation has delivered the definitions; `Add` refuses until then.
  let kinds: Kind[] = [];
  const showIssues = (issues: unknown) => {
    view.show(issues as IssueRecord[]);
    view.say(`${view.issues.length} items`);
  };
  /** Who has waited in vain may synchronise again. */
  const free = () => controller.RemoveSyncHandler();
  const sync = (isAutomatic: boolean) => {
    if (controller.IsSyncInAction()) return;
    view.wait("Synchronising...", free);
    controller.Sync(
      isAutomatic,
      (definitions) => {
        kinds = definitions as Kind[];
      },
      showIssues,
      (isDone) => isDone === false && view.say("Not synchronised"),
    );
  };
  const load = () => controller._GetIssues(true, showIssues);

  const view = createIssueList({
    buttons: {
      Sync: () => sync(false),
      Add(button) {
        if (kinds.length === 0) return tell("This project has no form for issues yet. Synchronise first.");
        choose(button, kinds, (kind) => {
          const send: Send = (comments, close, onFailure) => {
            // Loads the list again after closing, so that the new item appears in it.
            const onCreated = () => {
              close();
              load();
            };
            const element = session.selected && String(session.selected.id);
            controller.CreateIssue(kind.Id, element, comments, [], onCreated, onFailure);
          };
          send.isOnce = true;
          openComments(kind.Name, send);
        });
      },
    },
    open(issue) {
      const send: Send = (comments, close, onFailure) => {
        // Nothing new was written, so the dialog closes without a call to the controller.
        if (comments.length === 0) return close();
        // It says which item is meant.
        const save = () => controller.ModifyIssue(comments, [], close, onFailure);
        controller.ReadyForm({}, issue, save, onFailure);
      };
      const tab = openComments(issue.IdNumber, send);
      // The answer may come after the dialog has been closed, so a destroyed tab is left alone.
      // The comments are shown in the reverse of the order they arrive in.
      controller.GetIssueComments(
        issue,
        (comments) => tab.__destroyed || tab.SetComments(comments.reverse()),
      );
    },
  });
  controller.SetProgressHandler((message) => view.wait(message.GetData()?.Message, free));
  controller.SetErrorHandler((message) => tell(message.GetData()?.Message));
  openOverModel(container, view.pane);
  // Comes last, since its callback synchronises and writes to the list and the status line.
  controller.SetScope("pump house", issuesModel, () => sync(true));
};
