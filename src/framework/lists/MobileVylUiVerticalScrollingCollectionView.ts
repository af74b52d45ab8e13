import { MobileVylUiVerticalScrollView } from "../views/MobileVylUiVerticalScrollView.ts";
import { scrollingCollection } from "./scrollingCollection.ts";

/** A list that scrolls down and gives views only to the items in sight. Subclasses say what the items are and where they lie. */
export class MobileVylUiVerticalScrollingCollectionView extends scrollingCollection(
  MobileVylUiVerticalScrollView,
  "vertical",
) {}
