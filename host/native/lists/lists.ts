/** The native classes that show rows of the layer's: lists, grids and pickers. */
import "./lists.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { defineViewClass } from "../views/views.ts";
import { GridView } from "./GridView.ts";
import { ListView } from "./ListView.ts";
import { SpinnerView } from "./SpinnerView.ts";

defineViewClass("PortableUiListView", () => new ListView());
defineViewClass("PortableUiGridView", () => new GridView());
defineViewClass("PortableUiSpinnerView", () => new SpinnerView());

/**
 * A position without a view gives -1. With ?? an id of 0 would still get through, which || would
 * turn into -1.
 */
const itemViewId = (list: ListView, position: number) => list.viewAtPosition(position)?.id ?? -1;

defineHostClass("com.quorvel.android.vyl.PortableUiViewProxy", {
  getListViewItemViewId: itemViewId,
  getGridViewItemViewId: itemViewId,
});
defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  requestListViewUpdate: (list: ListView) => list.reload(),
  // A picker asks for its count and row only after the next layout pass, while its drop-down list,
  // if there is one, reloads at once.
  requestSpinnerViewUpdate: (spinner: SpinnerView) => spinner.reload(),
});
