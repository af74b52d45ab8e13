/** The free sites of the works, of which people add one to the inspection. */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiListView,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { TextToolButton } from "../../../OstrelUi/buttons/TextToolButton.ts";
import { HorizontalLineView, VerticalLineView } from "../../../OstrelUi/text/LineView.ts";
import { ToolbarDialog } from "../../../OstrelUi/toolbars/ToolbarDialog.ts";
import { ColorScheme } from "../../schemes.ts";
import type { WorksSite } from "./records.ts";

const size = { width: 520, height: 400 };
/**
 * Shared by the heading and the rows, so that their columns line up.
 */
const numberWidth = 50;
const rowHeight = 48;
const headingHeight = 24;
const white = 0xffffffff;
const clear = 0x00000000;

export function CreateAddSiteTextView(): MobileVylUiTextView {
  const view = new MobileVylUiTextView();
  view.Configure({
    text: { size: 14, color: white, padding: [2, 2, 2, 2], verticalAlignment: VerticalAlignment.Middle },
  });
  view.GetHeightFromPlatformTarget();
  // Presses have to pass through the text to the row, which is the button.
  view.SetDisablePointerEvents();
  return view;
}
export function CreateAddSiteHeaderTextView(text: string): MobileVylUiTextView {
  const view = CreateAddSiteTextView();
  view.SetText(text);
  view.SetTextWeight(FontWeight.Bold);
  view.SetTextAlignment(HorizontalAlignment.Center);
  view.SetBackgroundColor(ColorScheme.current.DrawerBackground);
  return view;
}

/**
 * Lays out one line of the list: number, rule, street and a line below. Its texts and its handler
 * are set by ConfigureItemView in showSelectSiteDialog.
 */
class SiteRow extends MobileVylUiButton {
  declare readonly number: MobileVylUiTextView;
  declare readonly street: MobileVylUiTextView;

  constructor() {
    super();
    this.number = CreateAddSiteTextView();
    this.number.SetTextWeight(FontWeight.Bold);
    this.number.SetTextAlignment(HorizontalAlignment.Center);
    this.number.SetWidth(numberWidth);
    this.number.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    const rule = new VerticalLineView(ColorScheme.current.DialogRowSeparator);
    rule.AlignTopToTop(this);
    rule.AlignBottomToBottom(this);
    rule.AlignLeftToRight(this.number);
    this.street = CreateAddSiteTextView();
    this.street.SetIsMultiline(false);
    // Starts 54 from the left edge: 50 for the number, and 4 for the rule and a gap.
    this.street.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), numberWidth + 4);
    this.street.AlignRightToRight(this, 4);
    const line = new HorizontalLineView(ColorScheme.current.DialogRowSeparator);
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignBottomToBottom(this);
    for (const view of [this.number, rule, this.street, line]) this.AddView(view);
    this.SetPointerDownBackgroundColor(ColorScheme.current.DialogRowPressed);
  }
}

/**
 * onChosen gets the very object out of sites, and just on OK; Cancel and the back key close the
 * dialog without a call. The choice lives in chosen for as long as the dialog is open.
 */
export function showSelectSiteDialog(
  sites: readonly WorksSite[],
  onChosen: (site: WorksSite) => unknown,
): void {
  const content = new MobileVylUiContainerView();
  content.Configure({ ...size, background: ColorScheme.current.DialogBackground });
  const number = CreateAddSiteHeaderTextView("Site #");
  const street = CreateAddSiteHeaderTextView("Street Description");
  for (const heading of [number, street]) {
    heading.SetHeight(headingHeight);
    heading.AlignTopToTop(content);
    content.AddView(heading);
  }
  number.SetTextPadding(0, 2, 0, 2);
  number.SetWidth(numberWidth);
  number.AlignLeftToLeft(content);
  street.AlignLeftToRight(number);
  street.AlignRightToRight(content);

  let chosen: WorksSite | undefined;
  const cancel = new TextToolButton(null, "Cancel");
  const ok = new TextToolButton(null, "OK");
  // Nothing is chosen yet; the first press on a row shows it.
  ok.Hide();
  const list = new MobileVylUiListView();
  list.SetRowHeight(rowHeight);
  list.CreateItemView = () => new SiteRow();
  // Sets the look for both cases, chosen or not, because Update configures rows again and the one
  // chosen before must lose its colour.
  list.ConfigureItemView = (view, position) => {
    const row = view as SiteRow;
    const site = sites[position];
    row.number.SetText(String(site?.SITE_NO ?? ""));
    row.street.SetText(site?.STR_DESCR ?? "");
    // Before the first choice chosen is undefined, so a position without a site would equal it and
    // be marked.
    const isChosen = site !== undefined && site === chosen;
    row.SetBackgroundColor(isChosen ? ColorScheme.current.DialogRowPressed : clear);
    row.SetActive(isChosen);
    row.OnPressed(() => {
      chosen = site;
      ok.Show();
      // Has to follow the new value of chosen, which ConfigureItemView compares with the site of
      // the row.
      list.Update();
    });
  };
  list.SetItemCount(sites.length);
  // Begins below the headings, which would otherwise cover the first row.
  list.FitInView(content, 0, headingHeight);

  const dialog = new ToolbarDialog("Select a Works Site", content, [cancel], [ok]);
  cancel.OnPressed(() => dialog.Dismiss());
  dialog.OnBackKey = () => dialog.Dismiss();
  ok.OnPressed(() => {
    // The dialog is closed first, so that it is out of the way of whatever onChosen shows.
    dialog.Dismiss();
    if (chosen) onChosen(chosen);
  });
  const context = MobileVylUiContext.GetContext();
  const screen = context.GetDefaultViewContext().GetContainerView();
  dialog.PresentCentered(screen, 10 + context.GetApplicationStatusBarHeightIos(), true);
}
