import { MobileVylUiHorizontalScrollView } from "../views/MobileVylUiHorizontalScrollView.ts";
import { scrollingCollection } from "./scrollingCollection.ts";

/** The same for items that lie side by side. */
export class MobileVylUiHorizontalScrollingCollectionView extends scrollingCollection(
  MobileVylUiHorizontalScrollView,
  "horizontal",
) {}
