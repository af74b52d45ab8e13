/** The app's own widgets, over the app: a page's bar, buttons for pages, sections that fold, check boxes, a wait. */
import type { SampleScreen } from "./index.ts";
import { app, kit } from "./ui.ts";

export const appWidgets: SampleScreen = (container, ui) => {
  const { OrvendelUi, ColorScheme, WaitIndicator } = app();
  const { SmallMargin, MediumMargin } = kit().OstrelUi.LayoutScheme.current;
  const colors = ColorScheme.current;

  const bar = new OrvendelUi.ApplicationBar(container);
  bar.SetLabel("Inspection of the harbour pump station");
  container.AddView(bar);

  // One argument sets two opposite flags of the control, so exactly one of them is true. Of the
  // three pages, only "Fire doors" asks for the round right edge.
  const button = (icon: string, label: string, description: string, hasRoundRightEdge = false) =>
    new OrvendelUi.PageButtonControl(icon, true, label, description, !hasRoundRightEdge, hasRoundRightEdge);
  const pages = [
    button("project_32.png", "Harbour Pump Station", "Ground floor and basement, with all pipes and valves"),
    button("document_light_64.png", "Fire doors", "12 of 40 inspected", true),
    button("document_light_64.png", "Old models", "Nobody may open them"),
  ];
  // The state is read at the moment of the press, so each press turns the active look round,
  // whatever it was before.
  pages[1].OnPressed(() => pages[1].SetActive(!pages[1].IsActive()));
  pages[2].SetEnabled(false);

  const rows = ["Valve 17", "Heat exchanger"].map((name, position) => {
    const row = new OrvendelUi.ListViewItem();
    row.SetLabel(name);
    // Positions count from 0, so "Heat exchanger" is the active row and "Valve 17" isn't.
    row.SetActive(position === 1);
    return row;
  });
  const list = new ui.MobileVylUiContainerView();
  list.SetBackgroundColor(colors.DrawerBackground);
  list.Configure({ height: 96 });
  list.FillV(rows, 0, 0, 0, null);

  const interior = new ui.MobileVylUiContainerView();
  interior.SetBackgroundColor(colors.DrawerBackground);
  // One box for each of the three states, null being the one between on and off. The report tests
  // for truth, so a state of null reads as "off".
  const states = [true, null, false].map((value) => {
    const box = new OrvendelUi.ThreeStateCheckbox();
    // The callback uses text, which is declared further down. It may run only after that line: a
    // call made during SetState would throw a ReferenceError.
    box.SetState(value, () => text.SetText(`The box is ${box.GetState() ? "on" : "off"}`));
    return box;
  });
  const boxes = new ui.MobileVylUiContainerView();
  boxes.Configure({ height: 48 });
  boxes.FillH(states, 0, 0, null, 0);
  const text = new ui.MobileVylUiTextView();
  text.Configure({
    text: {
      size: 16,
      color: colors.DrawerForeground,
      text: "Three doors don't close by themselves. The one on the stairs is blocked by a cupboard.",
    },
  });
  text.SetIsMultiline(true);
  // The height depends on the wrapped text, so this comes after the text, its size and the
  // multiline setting.
  text.GetHeightFromPlatformTarget();
  interior.FillV([boxes, text], 0, 0, 0, null);
  // The section takes the interior as its content, already filled with the boxes and the text.
  const section = new OrvendelUi.CollapsibleSection("Description", interior);
  OrvendelUi.FinishContainer(interior, text, SmallMargin);

  const wait = new WaitIndicator(container);
  const busy = new OrvendelUi.ListViewItem();
  busy.SetLabel("Open the project");
  busy.GetLabelView()?.SetTextColor(colors.ForegroundColor);
  // Nothing is opened here: the indicator comes up and stays until somebody presses it. The same
  // indicator serves every press, and its handler is simply set anew each time.
  busy.OnPressed(() => {
    wait.AddAndShow(OrvendelUi.l10n.Message_OpeningProject);
    wait.OnPressGesture = () => wait.RemoveAndHide();
    wait.RegisterPlatformTargetPressGestureListener();
  });

  const page = new ui.MobileVylUiVerticalScrollView();
  // Numbers among the views are the distances between them. The bottom is left open with null, so
  // the content may grow longer than the page and scroll.
  page.FillV(
    [...pages, MediumMargin, list, MediumMargin, section, MediumMargin, busy],
    16,
    SmallMargin,
    24,
    null,
  );
  page.AlignTopToBottom(bar);
  page.AlignLeftToLeft(container);
  page.AlignRightToRight(container);
  page.AlignBottomToBottom(container);
  container.AddView(page);
};
