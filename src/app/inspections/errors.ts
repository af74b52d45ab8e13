/** Shows what the inspection service says went wrong: one error as an alert, several as a list. */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiListView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { TextToolButton } from "../../OstrelUi/buttons/TextToolButton.ts";
import { Alert, Confirm } from "../../OstrelUi/dialogs/alerts.ts";
import { l10n } from "../../OstrelUi/text/l10n.ts";
import { ToolbarDialog } from "../../OstrelUi/toolbars/ToolbarDialog.ts";
import { recordsOf } from "../recordsOf.ts";
import { ColorScheme } from "../schemes.ts";
import { type ServiceErrorRecord, type SingleError, serviceError } from "./requests.ts";

const rowHeight = 48;
const white = 0xffffffff;

type Callback = (() => unknown) | null;

/** `callback` runs when the user has read it. Also takes what a promise has failed with when no answer came. */
export function ShowError(error: ServiceErrorRecord | unknown, callback?: Callback): void {
  // A bare text, null or undefined has no description to show. It is replaced by the error for a
  // lost connection, which comes through here once more.
  if (typeof error !== "object" || error === null) {
    ShowError(serviceError(l10n.TEXT_CouldNotConnect), callback);
  } else if ("errors" in error) {
    const errors = recordsOf(error.errors as { error: SingleError }[]);
    // The callback is handed on to the list and runs when that closes. Without OK here it doesn't
    // run.
    Confirm("Select OK for details.", (isOk) => isOk && showList(errors, callback), "Multiple Errors");
  } else {
    const { type, description } = error as SingleError;
    Alert(description, callback, type);
  }
}

/**
 * A row of the list: the number on the left, and beside it the type above the description. The
 * whole row is one button.
 */
class ErrorRow extends MobileVylUiButton {
  /**
   * Only declared, as the constructor sets all three at its end.
   */
  declare readonly number: MobileVylUiTextView;
  declare readonly type: MobileVylUiTextView;
  declare readonly description: MobileVylUiTextView;

  constructor() {
    super();
    const createText = () => {
      const text = new MobileVylUiTextView();
      text.SetTextColor(white);
      // Touches go through the texts to the row, which is what gets pressed.
      text.SetDisablePointerEvents();
      return text;
    };
    const number = createText();
    number.Configure({
      width: rowHeight,
      height: rowHeight,
      text: { size: 18, alignment: HorizontalAlignment.Right, verticalAlignment: VerticalAlignment.Middle },
    });
    number.SetTextWeight(FontWeight.Bold);
    number.LeftTopCorner().Align(this.LeftTopCorner());
    const type = createText();
    type.SetTextWeight(FontWeight.Bold);
    type.AlignTopToTop(this, 4);
    const description = createText();
    description.AlignBottomToBottom(this, 4);
    // Both texts share their left and right edges; the type hangs from the top of the row and the
    // description stands on its bottom.
    for (const text of [type, description]) {
      text.AlignLeftToRight(number, 8);
      text.AlignRightToRight(this, 8);
      text.GetHeightFromPlatformTarget();
    }
    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: ColorScheme.current.DialogRowSeparator });
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignBottomToBottom(this);
    for (const view of [number, type, description, line]) this.AddView(view);
    this.SetPointerDownBackgroundColor(ColorScheme.current.DialogRowPressed);
    Object.assign(this, { number, type, description });
  }
}

/**
 * Shows the errors in a dialog of their own. `callback` runs once this closes, by OK or by the
 * back key.
 */
function showList(errors: { error: SingleError }[], callback?: Callback): void {
  const content = new MobileVylUiContainerView();
  content.Configure({ width: 500, height: 400, background: ColorScheme.current.DialogBackground });
  const list = new MobileVylUiListView();
  list.SetRowHeight(rowHeight);
  list.CreateItemView = () => new ErrorRow();
  list.ConfigureItemView = (view, position) => {
    const row = view as ErrorRow;
    // Positions count from 0 and the numbers shown from 1. An entry without an error gives a row
    // without texts that does nothing when pressed.
    const { error } = errors[position] ?? {};
    row.number.SetText(String(position + 1));
    row.type.SetText(error?.type);
    row.description.SetText(error?.description);
    // Set with each configuration, so that the press belongs to the error the row shows now. No
    // callback goes along: the list stays open beneath the alert, and the caller waits for the
    // list.
    row.OnPressed(() => error && ShowError(error));
  };
  list.SetItemCount(errors.length);
  list.FitInView(content);
  // Runs after the current code, by which time the dialog has been presented.
  list._CallLater(() => list.FlashScrollIndicators(), 0);

  const ok = new TextToolButton(null, l10n.BUTTON_OK);
  const dialog = new ToolbarDialog("Errors", content, [], [ok]);
  // The dialog goes first, so that whatever the callback opens isn't beneath it.
  const close = () => {
    dialog.Dismiss();
    callback?.();
  };
  ok.OnPressed(close);
  dialog.OnBackKey = close;
  const context = MobileVylUiContext.GetContext();
  const container = context.GetDefaultViewContext().GetContainerView();
  dialog.PresentCentered(container, 10 + context.GetApplicationStatusBarHeightIos(), true);
}
