/** Screens put every web view into one of these: desktop hosts need it. */
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";

export class MobileVylUiWebViewContainer extends MobileVylUiContainerView {}
