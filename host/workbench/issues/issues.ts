/** Clash issues over a model: people synchronise, sort and open them. */
import type { ResultsView } from "../../../src/OstrelUi/issues/hostApp.ts";
import type { IssueRecord } from "../../issues/description.ts";
import { issuesModel } from "../../sample/issues/index.ts";
import type { SampleScreen } from "../index.ts";
import { kit } from "../ui.ts";
import { createIssueList } from "./IssueList.ts";
import { openOverModel, tell, uiManager } from "./torviskUi.ts";

/**
 * Connects the issue list to the clash controller. Every action first puts a waiting text into the
 * status line, then calls the controller, whose callbacks replace that text with a result or an
 * error. The scope is set last, when list, drawer and handlers exist, and its callback does the
 * first load. A finished synchronisation and a new sort order both lead back to the same load, so
 * the list is filled in one place.
 */
export const issuesScreen: SampleScreen = (container) => {
  const { ClashIssuesController, SortingForm, DeviceIsPhone } = { ...kit(), ...kit().OstrelUi };
  const clashIssuesController = new ClashIssuesController();
  // 1 sorts from A to Z, -1 from Z to A, and 0 keeps the order in which the issues came. It
  // outlasts a reload.
  let order: 1 | -1 | 0 = 0;

  /** Who has waited in vain may synchronise again. */
  const free = () => {
    clashIssuesController.m_syncInAction = false;
  };
  const load = () => {
    view.wait("Reading the issues...");
    clashIssuesController._GetIssues(
      true,
      (issues) => {
        // Sorting works in place, so it is done on a copy and the controller's array keeps its
        // order.
        const sorted = [...(issues as IssueRecord[])];
        if (order) sorted.sort((one, other) => order * one.Subject.localeCompare(other.Subject));
        view.show(sorted);
        view.say(`${sorted.length} issues`);
      },
      (isDone) => isDone === false && view.say("The issues can't be read. Try Reload."),
    );
  };
  // Looked up at each call, because the global is set only when `openOverModel` runs further down.
  const drawer = () =>
    (globalThis as never as { TorviskUi: { BottomDrawer(): any } }).TorviskUi.BottomDrawer();
  const results: ResultsView = { uiManager, clashIssuesController, Reload: load };

  const view = createIssueList({
    buttons: {
      Sync() {
        if (clashIssuesController.IsSyncInAction()) return;
        view.wait("Synchronising...", free);
        // Only an explicit `false` counts as failure. Otherwise the load is queued as a microtask,
        // so it starts after the code that made this callback has run to its end.
        clashIssuesController.Sync(false, null, null, (isDone) => {
          if (isDone === false) view.say("Not synchronised");
          else queueMicrotask(load);
        });
      },
      Reload: load,
      Sort() {
        const form = new SortingForm();
        const sort = (next: 1 | -1) => () => {
          order = next;
          form.OnCancelButtonPress();
          load();
        };
        form.OnAToZButtonPress = sort(1);
        form.OnZToAButtonPress = sort(-1);
        drawer().Close();
        form.PresentCentered(drawer().GetParent(), DeviceIsPhone() ? 0 : 30, true);
      },
    },
    open(issue) {
      view.wait(`Opening ${issue.IdNumber}...`);
      // The controller gets a shallow copy, so fields it sets on the record don't change the one
      // in the list.
      clashIssuesController.DisplayForm(results, { ...issue }).Then(
        () => {
          view.say(`${view.issues.length} issues`);
          // The drawer makes room only if a form has been put into `results`; otherwise it stays
          // open.
          if (results.clashIssuesForm) drawer().Close();
        },
        (error: { Message?: string } | null) => {
          view.say("");
          tell(error?.Message ?? "The issue can't be opened.");
        },
      );
    },
  });
  // Each progress message starts the wait again, so "hasn't answered" appears only after ten
  // seconds without any news.
  clashIssuesController.SetProgressHandler((message) => view.wait(message.GetData()?.Message, free));
  clashIssuesController.SetErrorHandler((message) => tell(message.GetData()?.Message));
  openOverModel(container, view.pane);
  clashIssuesController.SetScope("pump house", issuesModel, load);
};
