/** The saved views of the open model: pages and the drawer's pane list them alike. */
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { recordsOf } from "./recordsOf.ts";

/** As the host lists it. */
export interface ViewRecord {
  id: string;
  name?: string;
  /** A picture, as a file URI. */
  thumbnailFileName?: string;
}

/** The views of the open model, as the host orders them. Their pictures go into the model's folder. */
export const requestViews = (projectInfoDir?: string) =>
  MobileVyl.Project.RequestViewList({ viewTypeMask: 1, exportDirectory: projectInfoDir }).Then((answer) =>
    recordsOf<ViewRecord>(answer?.viewList),
  );

/** Those whose names contain the text, whatever the case. */
export function findViews(views: readonly ViewRecord[], searchText: string): ViewRecord[] {
  const searched = searchText.toLowerCase();
  return views.filter(({ name }) =>
    String(name ?? "")
      .toLowerCase()
      .includes(searched),
  );
}
