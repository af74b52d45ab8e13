/** The kit's fields, lines, links and messages, as a sign-on form has them. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Builds the form from the inside out: fields, the row of buttons, the answer line and the links
 * are made first, then stacked in one container that goes into a scroll view. The dialogs report
 * back through the answer line, so pressing a button and closing its dialog shows there what the
 * callback received.
 */
export const kitFields: SampleScreen = (container, ui) => {
  const { OstrelUi } = kit();
  const colors = OstrelUi.ColorScheme.current;
  const { SmallMargin, MediumMargin } = OstrelUi.LayoutScheme.current;

  // The id goes to the input inside, not to the labeled view around it, so a search by id finds
  // the part that takes the text.
  const field = (id: string, label: string) => {
    const view = new OstrelUi.LabeledTextField();
    view.Configure({
      label: { text: { text: label, color: colors.SignOnForeground, weight: ui.enums.FontWeight.Bold } },
      input: { id, border: { color: colors.SignOnInputBorder }, text: { size: 16 } },
    });
    return view;
  };
  const server = field("server", "Server");
  const password = field("password", "Password");
  // The secure setting belongs to the inner text field, hence the step through GetTextField.
  password.GetTextField().SetSecureTextEntry(true);

  const answer = new ui.MobileVylUiTextView();
  answer.Configure({ id: "answer", height: 24, text: { size: 16, text: "No answer yet" } });
  // The title doubles as the view's id, so two buttons on this screen must not share one.
  const button = (title: string, onPressed: () => void) => {
    const view = new ui.MobileVylUiButton();
    view.Configure({
      id: title,
      width: 120,
      height: 36,
      background: colors.BasicTextButtonBackground,
      corner: { radius: 6 },
      title: { title, size: 16, color: colors.BasicTextButtonText },
    });
    view.OnPressed(onPressed);
    return view;
  };
  const buttons = new ui.MobileVylUiContainerView();
  buttons.Configure({ height: 36 });
  // Both dialogs end here: Alert with a fixed text, Confirm with "Deleted" when its callback gets
  // a true value and "Kept" otherwise.
  const heard = (text: string) => answer.SetText(text);
  buttons.FillH(
    [
      button("Alert", () => OstrelUi.Alert("The file was saved.", () => heard("Alert closed"), "Files")),
      SmallMargin,
      button("Confirm", () =>
        OstrelUi.Confirm("Delete 3 photos?", (isOk) => heard(isOk ? "Deleted" : "Kept"), "Photos", "Delete"),
      ),
      SmallMargin,
      new OstrelUi.VerticalLineView(colors.HollowButtonBorderColor, 2),
    ],
    0,
    0,
    null,
    0,
  );

  // The text is the id as well, so each link needs its own wording. The weight is set apart from
  // Configure because just "Sign up" asks for bold.
  const link = (text: string, isBold = false) => {
    const view = new OstrelUi.UrlLinkButton();
    view.Configure({ id: text, text: { size: 16, color: colors.SignOnLink } });
    if (isBold) view.SetTextWeight(ui.enums.FontWeight.Bold);
    view.GetWidthFromPlatformTarget();
    view.GetHeightFromPlatformTarget();
    view.SetText(text);
    view.SetUrl("https://example.com/help");
    return view;
  };

  const links = new ui.MobileVylUiContainerView();
  links.Configure({ height: 64 });
  links.FillV([link("Forgot your password?"), MediumMargin, link("Sign up", true)], 0, 0, null, null);

  const form = new ui.MobileVylUiContainerView();
  form.Configure({ height: 320 });
  form.FillV(
    [
      server,
      SmallMargin,
      password,
      MediumMargin,
      new OstrelUi.HorizontalLineView(colors.HollowButtonBorderColor),
      MediumMargin,
      buttons,
      SmallMargin,
      answer,
      MediumMargin,
      links,
    ],
    0,
    0,
    0,
    null,
  );
  // The form's height is fixed at 320, so scrolling keeps its lower end within reach in a
  // container that is lower than that.
  const page = new ui.MobileVylUiVerticalScrollView();
  page.AddView(new OstrelUi.AutoWidth(form, MediumMargin, 480));
  container.FillV([page]);
};
