/** Guides of slides. */
export {
  MobileVylUiQuickStartGuide,
  MobileVylUiRegisterQuickStartGuide,
} from "./MobileVylUiQuickStartGuide.ts";
export { QsgItemImageView } from "./QsgItemImageView.ts";
