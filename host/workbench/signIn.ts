/** The ways of signing in and out that no page of the app uses: a form, and the dialogs that work by messages. */
import { appWindow } from "../native/device/appWindow.ts";
import { identityHint } from "../sample/services/account.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Buttons in a bar open sign-in views, and a report line tells how each ended. The form, the
 * agreement and the profile take turns in one area, where showing one removes the last. The
 * sign-on screen is not put in that area and is removed by its own handler. Callbacks link the
 * steps: a form can lead to an agreement, and aborting that agreement leads back to a new form.
 */
export const signIn: SampleScreen = (container, ui) => {
  const { OstrelUi, ZendrySignOn } = kit();
  const bar = new ui.MobileVylUiContainerView();
  const { add } = flowIn(bar);
  // Read once, so the heights below do not follow a later change of the window's width.
  const isNarrow = appWindow.width < 600;
  const report = new ui.MobileVylUiTextView();
  report.Configure({
    id: "report",
    height: isNarrow ? 60 : 40,
    text: { size: 14, text: identityHint, padding: [12, 0, 12, 0] },
  });
  report.SetIsMultiline(true);
  const area = new ui.MobileVylUiContainerView();
  // One line of buttons, or two.
  bar.SetHeight(isNarrow ? 136 : 76);
  container.FillV([bar, report, area]);
  const tell = (text: string) => report.SetText(text);

  const show = (view: InstanceType<typeof ui.MobileVylUiView>) => {
    area.RemoveAllViews();
    view.FitInView(area);
  };
  const openForm = () => {
    const dialog = new OstrelUi.OskanSignInDialog("", true);
    dialog.OnSignInSucceeded = () => tell("Signed in");
    dialog.OnDisplayEulaDialog = (eula) => {
      const agreement = new OstrelUi.EulaAcceptDialog();
      agreement.OnSignIn = () => tell("Signed in");
      // Builds a fresh form, whose show call takes the agreement out of the area.
      agreement.OnAbortEula = openForm;
      show(agreement);
      agreement.ShowEulaAcceptDialog(eula);
    };
    show(dialog);
  };

  const openAgreement = () => {
    const agreement = new ZendrySignOn.EulaAcceptDialog();
    agreement.OnEulaStatus = (accepted) => tell(accepted ? "Accepted" : "Not accepted yet");
    agreement.OnAbortEula = () => tell("Declined, and signed out");
    show(agreement);
    // Called after both handlers are set, so that a status or an abort it brings about is
    // reported.
    agreement.OnCheckEula();
  };
  const openSignOn = () => {
    const screen = new ZendrySignOn.ZendrySignOnScreen("what_is_oxa.jpg");
    const dialog = screen.GetSignOnDialog();
    // Without a dialog there is nothing to attach the handler to.
    if (!dialog) return;
    dialog.OnSignInSucceeded = () => {
      // show clears just the area, so the screen has to be removed here before the agreement
      // opens.
      screen.Remove();
      openAgreement();
    };
  };
  const openProfile = () => {
    const dialog = new ZendrySignOn.ZendryProfileDialog();
    dialog.SetSignOutWarningText("You are about to sign out.");
    dialog.UpdateUserName();
    show(dialog);
  };

  const openers = {
    Form: openForm,
    "Sign-on screen": openSignOn,
    Agreement: openAgreement,
    Profile: openProfile,
  };
  for (const [name, open] of Object.entries(openers)) {
    add(new OstrelUi.BasicTextButton(open, null, name), 130, 44).SetPlatformTargetId(name);
  }
};
