/**
 * Short news over a frontstage: a message or a table of facts, which go by themselves; what the running tool says; and the tool's
 * question for a text, which is answered through the application's state.
 */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { LOGI, LOGW } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  ConfigurableUiControl,
  ConfigurableUiManager,
  type IConfigurableCreateInfo,
} from "../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiListView,
  MobileVylUiTextInputView,
  MobileVylUiTextView,
  VirtualMouseControl,
} from "../../framework/ui.ts";
import {
  MVC_COMMAND_SHOW_POPUP_MESSAGE,
  MVC_COMMAND_SHOW_POPUP_PROPERTIES,
  OSTREL_MESSAGE_HideOutputPrompt,
  OSTREL_MESSAGE_OutputPrompt,
  OSTREL_MESSAGE_PromptForString,
  OSTREL_MESSAGE_PromptForStringCancel,
  OSTREL_MESSAGE_PromptForStringDone,
} from "../../gen/messages.ts";
import { DeviceIsPhone } from "../../OstrelUi/device.ts";
import { screenContainer } from "../../OstrelUi/dialogs/overlays.ts";
import { TorviskTextToolButton } from "../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { TorviskUiTheme } from "../../OstrelUi/torvisk/TorviskUiTheme.ts";
import type { TextConfiguration } from "../../OstrelUi/views/configure.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { recordsOf } from "../recordsOf.ts";

/**
 * The shape that the host is expected to send. Nothing checks the fields, so the code that reads
 * them allows for a missing label or value.
 */
interface Property {
  label: string;
  value: string;
}

/** In milliseconds. 0 and null let a popup stay. */
type Duration = number | null;

/**
 * Applies only where the host leaves the duration out. What a running tool says gets no duration
 * at all and stays.
 */
const usualDuration = 4000;
const popupWidth = 344;
const popupBackground = 0x2a2f34aa;
/**
 * Used for placing the popups and for judging whether the pointer reaches them, so both go by the
 * same spot.
 */
const bottomInset = 50;
/** Below one tool bar, and beside the other. */
const topInset = 64;
const sideInset = 8;
/**
 * Compared with the container's height, not its width. A container of exactly 450 doesn't count as
 * low.
 */
const lowScreen = 450;
const white = 0xffffffff;
const rowHeight = 20;
/**
 * `ShowProperties` relies on this width: its 144 covers the label, the gap of 4 before the value,
 * and 4 to spare. Change them together.
 */
const labelWidth = 136;

/** Of all frontstages, also of those that are kept behind the open one. */
const toasts = new Set<Toast>();

/**
 * Message and table exclude each other and share one clock, `m_activeTimeout`; showing either
 * resets the other. The question has a dialog of its own and may be open beside them. Popups are
 * placed again when the container changes its size, or when the pointer moves into or out of their
 * way.
 */
export class Toast extends ConfigurableUiControl {
  /** Set where people work with their fingers on a desktop, whose soft keyboard doesn't open by itself. */
  static m_touchUsed = false;

  /** Another user comes, or another model: what the tools have said and asked is over. */
  static ClearAll(): void {
    for (const toast of toasts) toast._Clear();
  }

  declare m_container: MobileVylUiContainerView;
  declare m_popup: MobileVylUiContainerView;
  declare m_messagePopup: MobileVylUiTextView;
  declare m_propertiesTable: PropertiesTable | null;
  /** Of the table, if there is room for it. */
  declare m_tableWidth: number;
  /** The one that it keeps clear of. */
  declare m_pointer: VirtualMouseControl | null;
  /**
   * Where the popups were last placed. `_FitWidth` reads it, so it has to be up to date before
   * widths are worked out.
   */
  declare m_isAtTop: boolean;
  /** Stops the clock of the popup. */
  declare m_activeTimeout: (() => void) | null;
  declare m_prompt: MobileVylUiContainerView;
  declare m_promptInput: MobileVylUiTextInputView;
  declare m_promptPlaceholder: MobileVylUiTextView;
  declare m_promptCancelButton: TorviskTextToolButton;
  declare m_promptDoneButton: TorviskTextToolButton;
  declare m_promptDialog: TorviskToolbarDialog;
  /** Where in the application's state the answer goes. */
  declare m_abstractUiKey: string;

  constructor(createInfo: IConfigurableCreateInfo, container: MobileVylUiContainerView, options?: unknown) {
    super(createInfo, container, options);
    this.m_container = container;
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());

    this.m_popup = new MobileVylUiContainerView();
    this.m_popup.Configure({
      background: popupBackground,
      height: 1,
      corner: { radius: 4 },
    });
    this.m_messagePopup = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    this.m_messagePopup.Configure({
      background: popupBackground,
      corner: { radius: 4 },
      text: { size: 14, color: white, padding: [5, 10, 5, 10], alignment: HorizontalAlignment.Center },
    });
    this.m_messagePopup.SetIsMultiline(true);
    this.m_messagePopup.GetHeightFromPlatformTarget();
    this.m_messagePopup.SetDisablePointerEvents();
    // Both popups must exist by now: the placing sets edges and widths for the two, and may ask
    // for the message's height.
    this._PlacePopups();
    for (const popup of [this.m_popup, this.m_messagePopup]) {
      popup.Hide();
      this.AddView(popup);
    }
    container.AddView(this);
    this.BringToFront();
    this.CreatePromptDialog();
    // Comes after `CreatePromptDialog`, because `_Fit` also resizes the question's views.
    this._ListenTo(container, "ELC", () => this._Fit());
    toasts.add(this);
    // The set would otherwise keep ended toasts alive, and `ClearAll` would go on calling them.
    this._UntilEnd(() => toasts.delete(this));

    // The methods are taken without their object, so the listener below has to pass `this` by
    // `handler.call`.
    const handlers = {
      [MVC_COMMAND_SHOW_POPUP_MESSAGE]: this.OnShowPopupMessage,
      [MVC_COMMAND_SHOW_POPUP_PROPERTIES]: this.OnShowPopupProperties,
      [OSTREL_MESSAGE_OutputPrompt]: this.OnOutputPromptMessage,
      [OSTREL_MESSAGE_HideOutputPrompt]: this.HideMessage,
      [OSTREL_MESSAGE_PromptForString]: this.OnPromptForStringMessage,
    };
    for (const [type, handler] of Object.entries(handlers)) {
      this._ListenToMessages(type, (message) => {
        // Other frontstages have toasts of their own. But a tool may end when its frontstage is no longer seen.
        const isEnd =
          type === OSTREL_MESSAGE_HideOutputPrompt ||
          (type === OSTREL_MESSAGE_PromptForString && message.GetData()?.open !== true);
        // Behind another frontstage "OutputPrompt" is dropped, while "HideOutputPrompt" gets
        // through. "PromptForString" gets through there unless `open` is exactly true, so a
        // message without data counts as an end.
        if (isEnd || container.IsVisible()) handler.call(this, message);
      });
    }
  }

  override TellsNews(): boolean {
    return true;
  }
  /**
   * The constructor's `_PlacePopups` already reads `m_tableWidth`, so these values must be set
   * before it gets there. The fields are written with `declare`, which creates no initialiser that
   * could overwrite them.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_propertiesTable = null;
    this.m_tableWidth = popupWidth;
    this.m_pointer = null;
    this.m_isAtTop = false;
    this.m_activeTimeout = null;
    this.m_abstractUiKey = "";
  }

  // Popups.

  OnShowPopupMessage(signal: Message): void {
    // A null duration is kept as null and lets the message stay; only a missing one becomes 4000.
    const { message, duration = usualDuration } = signal.GetData() ?? {};
    // On phones it answers what people have pressed in an open drawer.
    this.BringToFront();
    this.ShowMessage(message, duration);
  }
  OnShowPopupProperties(signal: Message): void {
    const { properties, duration = usualDuration } = signal.GetData() ?? {};
    // Entries that aren't usable records, such as null, are left out here, so the rows counted
    // later are the rows shown.
    this.ShowProperties(recordsOf<Property>(properties), duration);
  }
  OnOutputPromptMessage(signal: Message): void {
    // The data is the text itself here, not an object with fields.
    const text = signal.GetData();
    LOGW(`message = ${text}`);
    this.ShowMessage(text);
  }

  ShowMessage(message: string, duration?: Duration): void {
    // Only a table has to be cleared away first. A message that follows a message just changes the
    // text of the same view.
    if (this.m_propertiesTable) this.ResetPopup();
    this.m_messagePopup.SetText(message);
    this.m_messagePopup.RequestSystemViewLayout();
    this.m_messagePopup.Show();
    // Follows the new text, because the message's height helps to decide between bottom and top.
    this._FollowPointer();
    ConfigurableUiManager.GetManager().Backstage().Update();
    this.StartPopupTimeout(duration);
  }

  ShowProperties(properties: readonly Property[], duration?: Duration): void {
    // Also one that nobody sees, behind another frontstage.
    if (this.m_messagePopup.m_visible) this.ResetPopup();
    // While a table is open it is filled again rather than made anew. `m_tableWidth` then only
    // grows: after 384 for a long value, a short one leaves it at 384 until `ResetPopup`.
    this.m_propertiesTable ??= this._CreatePropertiesTable();
    this.m_propertiesTable.ShowProperties(properties);
    // The table is centred in the popup, so the 16 leaves 8 above and 8 below the rows.
    this.m_popup.SetHeight(properties.length * rowHeight + 16);
    // The leading 0 covers an empty list, for which `Math.max` would give -Infinity. `String` lets
    // numbers be measured as well, and a missing value counts as empty.
    const longest = Math.max(0, ...properties.map(({ value }) => String(value ?? "").length));
    // Counts 8 for each character. Up to 25 of them take 200, which the usual 344 holds: 344 - 136
    // - 4 leaves 204. With 30 the width becomes 384. The wanted width is stored before it is cut
    // to the container, so a wider screen can give it back.
    if (8 * longest > 200) this.m_tableWidth = 144 + 8 * longest;
    this.m_popup.SetWidth(this._FitWidth(this.m_tableWidth));
    this.m_popup.Show();
    this.StartPopupTimeout(duration);
  }
  private _CreatePropertiesTable(): PropertiesTable {
    const table = new PropertiesTable();
    // Tied to both sides of the popup, the table follows each later `SetWidth` of the popup
    // without further calls.
    table.AlignLeftToLeft(this.m_popup);
    table.AlignRightToRight(this.m_popup);
    table.VerticalAxisCenterline().Align(this.m_popup.VerticalAxisCenterline());
    this.m_popup.AddView(table);
    return table;
  }
  /** A container that wasn't laid out yet sets no limit. */
  private _FitWidth(wanted: number): number {
    const width = this.m_container.GetWidth();
    // At the top it stands beside the buttons.
    const inset = this.m_isAtTop ? topInset : sideInset;
    // A container 340 wide leaves 340 - 16 = 324 at the bottom. One 700 wide leaves 700 - 128 =
    // 572 at the top.
    return width > 0 ? Math.min(wanted, width - 2 * inset) : wanted;
  }
  /** Else it would lie over what people measure with: on a low screen, and where they have moved that down. */
  private _BelongsToTop(): boolean {
    const height = this.m_container.GetHeight();
    // Without a pointer this is 0, which never reaches the popup. The test below measures against
    // the place at the bottom even while the popups are at the top, so moving them doesn't change
    // its outcome. In a container 740 high, a message 30 high gives way once the pointer passes
    // 740 - 50 - 30 = 660.
    const pointerEnd = VirtualMouseControl.GetInstance()?.GetLowerEdge() ?? 0;
    return (
      height > 0 &&
      (height < lowScreen || pointerEnd > height - bottomInset - this.m_messagePopup.GetHeight())
    );
  }
  private _FollowPointer(): void {
    // The pointer may come after the toast or be replaced by another, so it is looked up anew each
    // time. Comparing it with `m_pointer` keeps repeated messages from adding a second listener to
    // the same one.
    const pointer = VirtualMouseControl.GetInstance();
    if (pointer && pointer !== this.m_pointer)
      this._ListenTo(pointer, VirtualMouseControl.Moved, () => this._FollowPointer());
    this.m_pointer = pointer;
    // This runs on every move of the pointer, so the popups are laid out again only when they
    // change sides.
    if (this._BelongsToTop() !== this.m_isAtTop) this._PlacePopups();
  }
  private _PlacePopups(): void {
    // Has to come first: the edge and the widths below depend on it.
    this.m_isAtTop = this._BelongsToTop();
    for (const popup of [this.m_popup, this.m_messagePopup]) {
      // Both edges are released, since the one from the last placing would otherwise still hold
      // the popup when it changes sides.
      popup._UnsetTopDependency();
      popup._UnsetBottomDependency();
      if (this.m_isAtTop)
        popup.TopEdgeMidpoint().Align(this.m_container.TopEdgeMidpoint(), 0, false, topInset);
      else popup.BottomEdgeMidpoint().Align(this.m_container.BottomEdgeMidpoint(), 0, false, bottomInset);
      popup.SetWidth(this._FitWidth(popup === this.m_popup ? this.m_tableWidth : popupWidth));
    }
  }
  /** The screen has turned, or has another size. */
  private _Fit(): void {
    this._PlacePopups();
    this._FitPrompt();
  }

  /** Without a duration the popup stays until the next one comes, or the tool takes it back. */
  StartPopupTimeout(duration?: Duration): void {
    // One clock serves both popups. Stopping the old one first keeps it from closing what has just
    // been shown, also when the new popup has no duration.
    this.m_activeTimeout?.();
    this.m_activeTimeout = null;
    if (!duration) return;
    this.m_activeTimeout = this._CallLater(() => {
      // The clock has run out, so nothing must try to stop it later.
      this.m_activeTimeout = null;
      this.ResetPopup();
    }, duration);
  }
  HideMessage(): void {
    this.ResetPopup();
  }
  /**
   * Clears whichever popup is open, and does no harm when none is. It leaves the clock running;
   * whatever shows a popup next replaces that, and `_Clear` stops it beforehand.
   */
  ResetPopup(): void {
    if (this.__destroyed) return;
    this.m_popup.Hide();
    this.m_tableWidth = popupWidth;
    this.m_popup.SetWidth(this._FitWidth(popupWidth));
    this.m_popup.RemoveAllViews();
    this.m_popup.SetHeight(1);
    // The table has just been taken out of the popup. Were it still remembered, the next facts
    // would go into a table that isn't on the screen.
    this.m_propertiesTable = null;
    if (!this.m_messagePopup.m_visible) return;
    this.m_messagePopup.Hide();
    this.m_messagePopup.RequestLayoutChangedCallback();
  }

  // The tool's question.

  /** It is presented once, hidden. */
  CreatePromptDialog(): void {
    const context = MobileVylUiContext.GetContext();
    this.m_prompt = new MobileVylUiContainerView();
    // This size holds for the screen as it is now; `_FitPrompt` works it out again whenever the
    // container changes.
    this.m_prompt.Configure({ ...promptSize(), background: TorviskUiTheme.bottomDrawerPaneBackgroundColor });

    this.m_promptInput = new MobileVylUiTextInputView();
    this.m_promptInput.Configure({
      background: white,
      text: { size: 18, color: 0x000000ff, padding: [4, 4, 4, 4], verticalAlignment: VerticalAlignment.Top },
    });
    this.m_promptInput.SetIsMultiline(true);
    this.m_promptInput.OnChange = () => this.OnChange();
    this.m_promptInput.FitInView(this.m_prompt, 8, 8, 8, 8);

    this.m_promptPlaceholder = new MobileVylUiTextView();
    this.m_promptPlaceholder.Configure({
      text: {
        size: 18,
        color: 0x9ba5aeff,
        padding: [4, 4, 4, 4],
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // Same corners, same padding and same text size as the input, so the hint covers exactly the
    // field that people type in.
    this.m_promptPlaceholder.LeftTopCorner().Align(this.m_promptInput.LeftTopCorner());
    this.m_promptPlaceholder.RightBottomCorner().Align(this.m_promptInput.RightBottomCorner());
    // Fingers reach the input through it.
    this.m_promptPlaceholder.SetDisablePointerEvents();
    this.m_promptPlaceholder.Hide();
    this.m_prompt.AddView(this.m_promptPlaceholder);

    const { cancel, done } = OrvendelUi.l10n;
    this.m_promptCancelButton = new TorviskTextToolButton(() => this.OnPromptCancel(), cancel);
    this.m_promptDoneButton = new TorviskTextToolButton(() => this.OnPromptDone(), done);
    this.m_promptDialog = new TorviskToolbarDialog(
      "",
      this.m_prompt,
      [this.m_promptCancelButton],
      [this.m_promptDoneButton],
    );
    this.m_promptDialog.Hide();
    // It stays for the next question.
    this.m_promptDialog.Dismiss = () => this._EndQuestion();
    // Phones close their keyboard by it: that takes nothing back.
    this.m_promptDialog.OnBackKey = () => this.OnPromptDone();
    const top = (DeviceIsPhone() ? 0 : 10) + context.GetApplicationStatusBarHeightIos();
    this.m_promptDialog.PresentCentered(this, top, true, 0x00000000, false, true);
  }

  private _FitPrompt(): void {
    const { width, height } = promptSize();
    this.m_prompt.SetDimensions(width, height);
    this.m_promptDialog.SetWidth(width);
    // The dialog's height includes its tool bar, while `promptSize` speaks of the content alone.
    this.m_promptDialog.SetHeight(height + this.m_promptDialog.toolbar.GetHeight());
  }
  /** Nobody has cancelled it: what was typed by then counts. */
  private _EndQuestion(): void {
    // Clearing may come when nothing is asked. Without this check the tool would get an answer to
    // no question, and the state an empty text under the last key.
    if (this.m_promptDialog.m_visible) this.OnPromptDone();
  }
  private _Clear(): void {
    // Must come before the input is emptied, because ending the question reads the text from it.
    this._EndQuestion();
    this.m_promptInput.SetText("");
    this.StartPopupTimeout();
    this.ResetPopup();
    this.m_messagePopup.SetText("");
  }

  OnPromptForStringMessage(signal: Message): void {
    const { open, placeholder, key, value } = signal.GetData() ?? {};
    // Closes the dialog without writing an answer or telling the tool, which has ended the
    // question itself.
    if (open !== true) {
      this.HidePrompt();
      return;
    }
    // Set before the text, since a change that is heard while the dialog is open gets written
    // under this key.
    this.m_abstractUiKey = key;
    this.m_promptInput.SetText(value || "");
    this.m_promptPlaceholder.SetText(placeholder || "");
    this._ShowPlaceholder(!value);
    this.ShowPrompt();
    this.m_promptInput.SetFocus();
    if (Toast.m_touchUsed) this.m_promptInput.RequestKeyboardOpen();
  }
  ShowPrompt(): void {
    this.m_promptDialog.ShowModalBackingView();
    this.m_promptDialog.Show();
    this.BringToFront();
  }
  /**
   * Only closes. Writing the answer and sending the message are up to the callers.
   */
  HidePrompt(): void {
    // Somebody may be typing elsewhere.
    if (!this.m_promptDialog.m_visible) return;
    this.m_promptInput.RequestKeyboardClose();
    this.m_promptDialog.HideModalBackingView();
    this.m_promptDialog.Hide();
  }
  private _ShowPlaceholder(isShown: boolean): void {
    if (isShown) this.m_promptPlaceholder.Show();
    else this.m_promptPlaceholder.Hide();
  }

  OnChange(): boolean {
    // Hosts may tell only now that the input was emptied after the answer, which stays.
    if (!this.m_promptDialog.m_visible) return false;
    // Each change goes to the state at once, while the tool hears nothing until the question ends.
    // Input of spaces alone counts as empty and brings the placeholder back.
    const text = this.m_promptInput.GetText().trim();
    this._Answer(text);
    this._ShowPlaceholder(text === "");
    return false;
  }
  OnPromptDone(): boolean {
    const text = this.m_promptInput.GetText().trim();
    // Emptied before the answer is written. Should that be heard as a change at once, `OnChange`
    // would write an empty text while the dialog is still visible, and the `_Answer` that follows
    // puts the right one in its place.
    this.m_promptInput.SetText("");
    this._Answer(text);
    this._EndPrompt(OSTREL_MESSAGE_PromptForStringDone);
    return true;
  }
  OnPromptCancel(): void {
    // `OnChange` may already have written part of a text, so the state is set to empty. A value
    // that came with the question isn't restored.
    this._Answer("");
    this._EndPrompt(OSTREL_MESSAGE_PromptForStringCancel);
  }
  private _Answer(text: string): void {
    MobileVyl.AbstractUiState.SetValue(this.m_abstractUiKey, text);
  }
  /**
   * Both callers write to the state before this sends, as the message carries only the key under
   * which the tool finds the text.
   */
  private _EndPrompt(type: string): void {
    this.HidePrompt();
    MobileVyl.Messages.Send(new Message(type, { key: this.m_abstractUiKey }));
  }
}

/** Low screens have to leave room for the keyboard. */
function promptSize(): { width: number; height: number } {
  const screen = screenContainer();
  // Without a screen both sizes count as 0.
  const screenWidth = screen?.GetWidth() ?? 0;
  const screenHeight = screen?.GetHeight() ?? 0;
  if (DeviceIsPhone()) {
    LOGI(`promptDialogWidth: ${screenWidth}`);
    return { width: screenWidth, height: 100 };
  }
  // On Android a screen 360 high misses 50, so the content gets 150. From 310 downwards it stays
  // at 100. Other platforms keep 200.
  const missing = MobileVylUiContext.GetContext().IsAndroidPlatform() ? Math.max(410 - screenHeight, 0) : 0;
  return { width: 500, height: Math.max(200 - missing, 100) };
}

/** Labels at the left, values at the right. */
class PropertiesTable extends MobileVylUiListView {
  declare m_properties: readonly Property[];

  constructor() {
    super();
    this.SetRowHeight(rowHeight);
    this.SetDisablePointerEvents();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_properties = [];
  }

  ShowProperties(properties: readonly Property[]): void {
    // Set before the count, because rows are filled from this list by their position.
    this.m_properties = properties;
    this.SetItemCount(properties.length);
    this.SetHeight(properties.length * rowHeight);
  }

  override CreateItemView(): PropertyRow {
    return new PropertyRow();
  }
  /**
   * Sets both texts each time, so a row that showed another property keeps nothing of it. A
   * position without a property gives a lone colon.
   */
  override ConfigureItemView(row: PropertyRow, position: number): void {
    const { label, value } = this.m_properties[position] ?? {};
    row.m_label.SetText(`${label ?? ""}:`);
    row.m_value.SetText(value);
  }
}

/**
 * The label has a fixed width and the value takes whatever is left after the gap of 4, so extra
 * width of the popup goes to the values.
 */
class PropertyRow extends MobileVylUiContainerView {
  declare m_label: MobileVylUiTextView;
  declare m_value: MobileVylUiTextView;

  constructor() {
    super();
    this.m_label = this._AddText({ alignment: HorizontalAlignment.Right });
    this.m_label.SetWidth(labelWidth);
    this.m_label.AlignLeftToLeft(this);
    this.m_value = this._AddText({ alignment: HorizontalAlignment.Left, weight: FontWeight.Bold });
    this.m_value.AlignLeftToRight(this.m_label, 4);
    this.m_value.AlignRightToRight(this);
  }
  /**
   * Settles the look, the height and the vertical centre only. The caller has to fix the left edge
   * and the width. What `look` names wins over the size and colour given here.
   */
  private _AddText(look: TextConfiguration["text"]): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({ text: { size: 14, color: white, ...look } });
    view.GetHeightFromPlatformTarget();
    view.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(view);
    return view;
  }
}
