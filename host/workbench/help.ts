/** Help tours, the news of a version, and messages at the screen's edge. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Builds a row of buttons and one more in the far corner, and each press tries one part of the
 * kit's help. The tour uses the buttons themselves as the places its balloons point at. One toast,
 * made when the screen opens, serves both the message button and the end of the news dialog. The
 * balloon class keeps its state for the whole app, so the handlers set that state back before they
 * show anything.
 */
const news = [
  "*Inspections*\nForms can be signed on the device.",
  "*Models*\nLarge models open in half the time, and *layers* can be searched by name.",
  "*Maps*\nThe way to a place opens in your map app.",
];

export const help: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiBalloonTipChain, OstrelUiToast, OstrelUiDebug } = kit();
  const button = (title: string, onPressed: () => void) => {
    const view = new OstrelUi.BasicTextButton();
    view.SetLabel(title);
    view.SetAutoSize();
    view.SetPlatformTargetId(title);
    view.OnPressed(onPressed);
    return view;
  };
  OstrelUiBalloonTipChain.Initialize();
  const toast = new OstrelUiToast(container);

  // The handler names `message`, `corner` and `tour`, which are constants that have no value yet
  // at this point. That works because it runs on a press, after the whole screen has been built;
  // reading them here directly would throw.
  const tour = button("Tour", () => {
    OstrelUiBalloonTipChain.SetHelpDisabled(false);
    OstrelUiBalloonTipChain.ResetDisabledHelpChains();
    const chain = new OstrelUiBalloonTipChain("sample");
    chain.SetupBalloonTip("Welcome", "This tour shows the buttons of this screen, one after the other.");
    chain.SetupBalloonTip("Messages", "A message comes up at the lower edge and goes by itself.", message);
    chain.SetupBalloonTip("Corner", "The text of this step is longer. ".repeat(6), corner, true);
    chain.SetupBalloonTip("Tour", "The same tour once more, for whoever wants it.", tour);
    chain.Show();
  });
  const message = button("Message", () =>
    toast.Display("Pump 3 was deleted", "Undo", 4000, null, () => toast.Display("It is back", null, 1500)),
  );
  const whatsNew = button("What's new", () => {
    // The version passed below is "2.1" on every press, so the remembered one is cleared first.
    OstrelUiBalloonTipChain._lastDisplayAppVersion = null;
    // The three notes are taken three times, which gives nine paragraphs with blank lines between
    // them and makes the dialog's text long.
    OstrelUiBalloonTipChain.ShowWhatsNewDialog([...news, ...news, ...news].join("\n\n"), "2.1").Then(() =>
      toast.Display("Closed", null, 1500),
    );
  });
  // Pressing it does nothing: it is there for the third step of the tour to point at.
  const corner = button("Far off", () => {});
  const debug = button("Layout", () => {
    const page = new ui.MobileVylUiViewGroup();
    page.m_containerView = container;
    OstrelUiDebug.ShowControls(page);
  });

  const row = new ui.MobileVylUiContainerView();
  row.SetHeight(48);
  row.FillH([tour, 8, message, 8, whatsNew, 8, debug], 16, 0, null, 0);
  row.TopEdge().Align(container.TopEdge(), 0, false, 16);
  container.AddView(row);
  corner.RightBottomCorner().Align(container.RightBottomCorner(), 16, false, 90);
  container.AddView(corner);
};
