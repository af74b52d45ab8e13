/** What the community is for, over a button that leads there. The page around it says what the button opens. */
import { englishTexts } from "../../gen/englishTexts.ts";
import type { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { DescribedLinks } from "./DescribedLinks.ts";

const texts = englishTexts("OstrelUi", ["TEXT_QvCommunityDescription"]);

export class QvCommunityView extends DescribedLinks {
  declare m_visitButton: BasicTextButton;

  constructor(visitButtonLabel: string) {
    super();
    this.m_visitButton = this._AddButton(visitButtonLabel, () => this.OnVisitButtonPressed());
    LocalizeStrings("OstrelUi", texts, ({ TEXT_QvCommunityDescription }) => {
      if (!this.__destroyed) this.m_description.SetText(TEXT_QvCommunityDescription);
    });
  }

  /** For owners to replace. */
  OnVisitButtonPressed(): void {}
}
