/** The four panels: levels, models and saved views of the open model, and its redlines. */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import type { ViewportOptions } from "../../../framework/viewports/MobileVylUiVylView.ts";
import type { ListViewItem } from "../../widgets/ListViewItem.ts";
import { findViewport, ListPanelViewGroup } from "./ListPanelViewGroup.ts";

/**
 * Serves levels, models and views alike. Views leave isDisplayed unused.
 */
interface Displayed {
  id: string | number;
  name: string;
  /**
   * Missing counts as off.
   */
  isDisplayed?: boolean;
}

/** Rows that switch something on and off. They show what was chosen, whatever the host makes of it. */
abstract class SwitchPanelViewGroup extends ListPanelViewGroup<Displayed> {
  /**
   * Called after the row has changed, with its id and the new state. Nothing is returned, so a
   * refusal by the host does not reach the row.
   */
  protected abstract _Switch(options: ViewportOptions): void;

  protected override _GetText({ name }: Displayed): string {
    return name;
  }
  protected override _IsActive({ isDisplayed }: Displayed): boolean {
    return isDisplayed === true;
  }
  protected override _OnPressed(row: Displayed, item: ListViewItem): void {
    // Missing or false becomes true, and true becomes false. The state is kept in the row because
    // an item that is configured again reads it from there.
    row.isDisplayed = !row.isDisplayed;
    this._Switch({ id: row.id, isDisplayed: row.isDisplayed });
    item.SetActive(row.isDisplayed);
  }
}

/**
 * Turns a request with two callbacks into a promise. If there is no viewport, the optional call
 * runs neither callback and the promise stays pending.
 */
const ask = <Answer>(
  request: (onSuccess: (answer: Answer) => unknown, onError: (reason: unknown) => unknown) => unknown,
) => new Promise<Answer>((resolve, reject) => request(resolve, reject));

export class SelectLevelsPageViewGroup extends SwitchPanelViewGroup {
  override GetName(): string {
    return "SelectLevels";
  }
  protected override _GetTitle(): string {
    return "Levels";
  }
  /**
   * The host is asked to sort by name, and the rows are shown in the order of its answer. An
   * answer without levels gives an empty panel.
   */
  protected override _RequestRows(): Promise<Displayed[]> {
    return ask<{ levels?: Displayed[] }>((onSuccess, onError) =>
      findViewport()?.RequestLevelDisplayList({ orderBy: "Name" }, onSuccess, onError),
    ).Then((answer) => answer?.levels ?? []);
  }
  protected override _Switch(options: ViewportOptions): void {
    findViewport()?.SetLevelDisplay(options);
  }
}

export class SelectModelsPageViewGroup extends SwitchPanelViewGroup {
  override GetName(): string {
    return "SelectModels";
  }
  protected override _GetTitle(): string {
    return "Models";
  }
  /**
   * Needs two answers, one after the other: the project's models, then the ids of those that the
   * viewport displays. The second only sets marks on the first, so models that are not displayed
   * are listed too.
   */
  protected override _RequestRows(): Promise<Displayed[]> {
    return MobileVyl.Project.RequestModelList({}).Then((list: { modelList?: Displayed[] }) =>
      ask<{ displayedModelIds?: Displayed["id"][] }>((onSuccess, onError) =>
        findViewport()?.RequestDisplayedModelList({}, onSuccess, onError),
      ).Then((displayed) => {
        const { displayedModelIds: ids } = displayed ?? {};
        // If either part is missing the panel stays empty, since models without known marks would
        // all look switched off.
        if (!list?.modelList || !ids) return [];
        for (const id of ids) {
          // Ids are compared strictly, so "1" and 1 are different models. For models a and b and
          // the ids b, b and x, only b is marked: the repeat changes nothing and x finds no model.
          const model = list.modelList.find((candidate) => candidate.id === id);
          if (model) model.isDisplayed = true;
        }
        return list.modelList;
      }),
    );
  }
  protected override _Switch(options: ViewportOptions): void {
    findViewport()?.SetModelDisplay(options);
  }
}

export class SelectViewPageViewGroup extends ListPanelViewGroup<Displayed> {
  override GetName(): string {
    return "SelectView";
  }
  protected override _GetTitle(): string {
    return "Views";
  }
  protected override _RequestRows(): Promise<Displayed[]> {
    return MobileVyl.Project.RequestViewList({}).Then((answer) => answer?.viewList ?? []);
  }
  protected override _GetText({ name }: Displayed): string {
    return name;
  }
  /**
   * The open view is closed before the chosen one is requested. The panel goes at once, without
   * waiting for the viewport, and also when there is none.
   */
  protected override _OnPressed({ id }: Displayed): void {
    const viewport = findViewport();
    viewport?.CloseView();
    viewport?.OpenView(id);
    this.Unload();
  }
}

interface Redline {
  Name: string;
  Creator?: string;
  CreateDate?: string;
  Status?: string;
  /** The last row has none: it makes a new one. */
  RedlineModelId?: unknown;
}

export class ShowRedlinesPageViewGroup extends ListPanelViewGroup<Redline> {
  override GetName(): string {
    return "ShowRedlines";
  }
  protected override _GetTitle(): string {
    return "Redlines";
  }
  protected override _RequestRows(): Promise<Redline[]> {
    // The extra row has no RedlineModelId, by which _OnPressed tells that a redline is to be
    // created. Without a list in the answer this row is left out too.
    return MobileVyl.Markup.RequestRedlineList({ debug: true }).Then((answer) =>
      answer?.redlineList ? [...answer.redlineList, { Name: "*NEW" }] : [],
    );
  }
  protected override _GetText({ Name, Creator, CreateDate, Status }: Redline): string {
    // Empty and missing parts are dropped before joining: "Leak" by "Kim" with an empty date reads
    // "Leak | Kim", with no trailing separator.
    return [Name, ...[Creator, CreateDate, Status].filter(Boolean)].join(" | ");
  }
  /** The one that was open stays closed when the other can't be had. The host shows the redline that it has opened. */
  protected override _OnPressed({ RedlineModelId: redlineModelId }: Redline): void {
    const { Markup } = MobileVyl;
    Markup.CloseRedline();
    const answer =
      redlineModelId === undefined
        ? Markup.CreateRedline({ captureImage: true, createLink: true })
        : Markup.OpenRedline({ redlineModelId });
    // Unloading waits for success, so after a failure the panel is still there and another row can
    // be pressed.
    this._TakeLatest("redline", answer, () => this.Unload());
  }
}
