/** Asks for the comment on an answer. It is left by its own buttons only. */
import {
  HorizontalAlignment,
  TextFieldReturnKeyType,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiTextField, type MobileVylUiView } from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { white } from "../layout/styles.ts";
import { l10n } from "../texts.ts";

/**
 * Header and footer take this width; Cancel and Done are 100 each, so a blank strip of 100 stays
 * between them.
 */
const width = 300;
const bandHeight = 50;
const buttonWidth = 100;
const black = 0x000000ff;

interface CommentEvents {
  onSubmitted(comment: string): void;
  onCancelled(): void;
}

export class CommentDialog {
  readonly #cover: Cover;

  constructor(owner: MobileVylUiView, comment: string, { onSubmitted, onCancelled }: CommentEvents) {
    const cover = new Cover({ owner, color: 0x4b4b4b96, close: onCancelled });
    this.#cover = cover;
    const field = new MobileVylUiTextField();
    field.SetWidth(width);
    field.GetHeightFromPlatformTarget();
    field.SetBackgroundColor(white);
    field.SetReturnKeyType(TextFieldReturnKeyType.Done);
    field.SetText(comment);
    field.Midpoint().Align(cover.Midpoint());
    cover.AddView(field);
    // The text is read when a press comes, not when the dialog is built. Neither this nor Cancel
    // closes the dialog by itself: the caller's handlers have to call Close.
    const submit = () => onSubmitted(field.GetText());
    field.OnReturnKeyPress = () => {
      submit();
      return true;
    };

    // The header is a button too: pressing the caption submits, as Done does.
    const header = createBand(l10n.TEXT_CommentHeader, submit, HorizontalAlignment.Left);
    header.SetWidth(width);
    header.LeftBottomCorner().Align(field.LeftTopCorner());
    header.GetLabelView()?.SetTextPadding(10, 0, 10, 0);
    // A blank band that does nothing when pressed. It only fills the strip behind the two buttons.
    const footer = createBand("", () => {}, HorizontalAlignment.Left);
    footer.SetWidth(width);
    footer.LeftTopCorner().Align(field.LeftBottomCorner());
    const cancel = createBand(l10n.BUTTON_Cancel, onCancelled, HorizontalAlignment.Center);
    cancel.LeftTopCorner().Align(footer.LeftTopCorner());
    const done = createBand(l10n.BUTTON_Done, submit, HorizontalAlignment.Center);
    done.RightTopCorner().Align(footer.RightTopCorner());
    // Cancel and Done lie upon the footer, so they are added after it.
    for (const view of [header, footer, cancel, done]) cover.AddView(view);
    cover.Open();
    field.RequestKeyboardOpen();
  }

  Close(): void {
    this.#cover.Close();
    this.#cover._RemoveFromParent();
  }
}

function createBand(text: string, onPressed: () => void, alignment: HorizontalAlignment): MobileVylUiButton {
  const band = new MobileVylUiButton();
  // Header and footer replace this width with the full one afterwards.
  band.SetDimensions(buttonWidth, bandHeight);
  band.SetBackgroundColor(white);
  // The footer passes an empty text and gets no label, hence the optional call below.
  if (text) band.SetLabel(text);
  band.GetLabelView()?.Configure({
    text: {
      size: LayoutScheme.current.ButtonFontSize,
      color: black,
      alignment,
      verticalAlignment: VerticalAlignment.Middle,
    },
  });
  band.OnPressed(onPressed);
  return band;
}
