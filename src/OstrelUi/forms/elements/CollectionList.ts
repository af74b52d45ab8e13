/** The list of a collection's forms, beside the form. */
import { MobileVylUiVerticalScrollView } from "../../../framework/ui.ts";

export class CollectionList extends MobileVylUiVerticalScrollView {}
