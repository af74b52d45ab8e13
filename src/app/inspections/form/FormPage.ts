/** What the pages of inspections and of works have in common: a bar with the way back, and below it the record's forms. */
import { Borders } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import type { ViewGroupClass } from "../../../framework/views/MobileVylUiViewGroup.ts";
import { joinOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import type { ConfigureArgs, FormBuilder } from "../../../OstrelUi/forms/builder/FormBuilder.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { showBusyCard } from "./busyCard.ts";

const white = 0xffffffff;
const listGrey = 0xdce0e3ff;

/** How the forms' list looks. The builder completes it: each has its own. */
export const FormBuilderConfigureArgs = (): ConfigureArgs => ({
  generalArgs: { ignoreMissingBindings: true },
  collectionArgs: { leftSide: true, width: 144, background: listGrey, border: { width: 0 } },
  defaultListItemArgs: {
    background: listGrey,
    border: { color: 0x000000ff, width: 1, position: Borders.Bottom },
  },
  selectedListItemArgs: { background: white },
  headerArgs: { show: false },
});

export abstract class FormPage extends MobileVylUiViewGroup {
  m_pageContainer: MobileVylUiContainerView | null = null;
  m_appBar: ApplicationBar | null = null;
  m_formContainer: MobileVylUiContainerView | null = null;

  /** The way back. */
  abstract Exit(): void;

  protected _BuildPage(): void {
    const page = new MobileVylUiContainerView();
    page.SetBackgroundColor(white);
    // A list may lie beneath.
    page.IsModalView = () => true;
    page.FitInView(this.GetContainerView());
    const bar = new ApplicationBar(page, true);
    bar.SetLabel("Back");
    bar.SetIconPressHandler(() => this.Exit());
    page.AddView(bar);
    const forms = new MobileVylUiContainerView();
    forms.LeftTopCorner().Align(bar.LeftBottomCorner());
    forms.RightBottomCorner().Align(page.RightBottomCorner());
    page.AddView(forms);
    page.BringToFront();
    this.m_pageContainer = page;
    this.m_appBar = bar;
    this.m_formContainer = forms;
    this._UntilEnd(joinOverlays({ views: [page], onBack: () => this.Exit() }));
  }

  /** Has the host prepare the record's forms, then shows them. `onShown` gets the answer, before the forms are there. */
  protected _PresentForms<Form extends FormBuilder, Answer>(
    Builder: ViewGroupClass<Form>,
    operation: string,
    data: object,
    onShown: (form: Form, answer: Answer) => unknown,
  ): void {
    const showCard = () => showBusyCard(this.m_formContainer, () => this.Exit());
    let card = showCard();
    const present = (reply: Answer) => {
      const form = this.PresentViewGroup(Builder, this.m_formContainer);
      form.m_configureArgs = FormBuilderConfigureArgs();
      // Over what has come into the container, until there is a form.
      card.Dismiss();
      card = showCard();
      const stop = this._ListenToMessages("LoadComplete", () => {
        stop();
        card.Dismiss();
      });
      onShown(form, reply);
    };
    const fail = (error: unknown) => {
      card.Dismiss();
      ShowError(error);
    };
    this._TakeLatest("forms", ask<Answer>(operation, data), present, fail, { patience: patience.work });
  }

  override OnUnload(): void {
    this.m_pageContainer?._RemoveFromParent();
  }
}
