import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import type { MobileVylUiView } from "../../../framework/ui.ts";
import { Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { openPage } from "../ZOVPagePresenterViewGroup.ts";

interface NewInspection {
  inspection: unknown;
  site?: unknown;
  items?: unknown;
  works?: unknown;
}

/** Has the host make an inspection, and opens its form. A pane that goes meanwhile opens none. */
export function createInspection(pane: MobileVylUiView, operation: string, request: object): void {
  const answer = inTime(ask<NewInspection>(operation, request), patience.work);
  new LoadingCount().until(answer, null, patience.work);
  const open = ({ inspection, site, items, works }: NewInspection) =>
    openPage({
      page: "ZOVInspectionForm",
      data: { inspection, site, items, works, startOnSitesForm: false },
    });
  // Nobody has to find the place and choose everything again.
  const offerRetry = () => {
    const onPicked = (isOk: boolean) => isOk && createInspection(pane, operation, request);
    if (!pane.__destroyed)
      pane._UntilEnd(Confirm("The inspection has not been created yet.", onPicked, null, "Retry"));
  };
  pane._TakeLatest("new inspection", answer, open, (error) => ShowError(error, offerRetry));
}
