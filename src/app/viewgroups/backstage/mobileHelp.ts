/** The guide through the app: the first thing that a new user sees, and the help for everybody else. */
import { englishTexts } from "../../../gen/englishTexts.ts";
import { OpenBackstageButton } from "../../../OstrelUi/buttons/OpenBackstageButton.ts";
import { MobileVylUiRegisterQuickStartGuide } from "../../../OstrelUi/guide/MobileVylUiQuickStartGuide.ts";
import { Toolbar } from "../../../OstrelUi/toolbars/Toolbar.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { finishGuide, isCurrentGuide, readFinishedGuide } from "../../start/guideVersion.ts";

/**
 * The order is that of the slides: "gestures.jpg" at index 4 is the slide that the fifth dot leads
 * to.
 */
const pictures = [
  "what_is_oxa.jpg",
  "sign_in.png",
  "open_map.jpg",
  "screen_layout.jpg",
  "gestures.jpg",
  "view_map.jpg",
  "map_layers.jpg",
  "search_map.jpg",
  "search_results.jpg",
  "feature_info.jpg",
  "redline.jpg",
];

/** A new user has no way out but through the guide. */
function createToolbar(): Toolbar {
  // Returned without items. They come with the answer about the finished guide, so the guide
  // needn't wait for it.
  const toolbar = new Toolbar("", null, null, true);
  const show = (isFinished: boolean) => {
    const { BSTAB_LABEL_Help: title, Text_Done } = OrvendelUi.l10n;
    toolbar.SetLeftItems(isFinished ? [new OpenBackstageButton(), title] : [title]);
    // Whoever has finished the guide has the menu button on the left and needs no Done.
    if (isFinished) return;
    const done = new TorviskTextToolButton(null, Text_Done);
    done.OnPressed(finishGuide);
    toolbar.SetRightItems([done]);
  };
  toolbar._TakeLatest(
    "the finished guide",
    readFinishedGuide(),
    (finished) => show(isCurrentGuide(finished)),
    () => show(false),
  );
  return toolbar;
}

/**
 * Pictures, titles and bodies are tied together by file name alone.
 */
export function registerMobileHelp(): void {
  const slideData = pictures.map((image) => {
    // "sign_in.png" gives the name "sign_in", and so the keys "sign_in_title" and "sign_in_body".
    // Renaming a picture therefore changes which texts its slide looks up.
    const name = image.split(".")[0];
    return { title: `${name}_title`, body: `${name}_body`, image };
  });
  const texts = englishTexts("Orvendel_QSG");
  MobileVylUiRegisterQuickStartGuide(
    { l10nNameSpace: "Orvendel_QSG", viewGroupName: "Mobile_Qsg", slideData, texts },
    createToolbar,
  );
}
