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
import { TorviskTextToolButton } from "../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { TorviskUiTheme } from "../../OstrelUi/torvisk/TorviskUiTheme.ts";
import type { TextConfiguration } from "../../OstrelUi/views/configure.ts";
import { OrvendelUi } from "../OrvendelUi.ts";

interface Property {
  label: string;
  value: string;
}

/** In milliseconds. 0 and null let a popup stay. */
type Duration = number | null;

const usualDuration = 4000;
const popupWidth = 344;
const popupBackground = 0x2a2f34aa;
const bottomInset = 50;
const white = 0xffffffff;
const rowHeight = 20;
const labelWidth = 136;

export class Toast extends ConfigurableUiControl {
  /** Set where people work with their fingers on a desktop, whose soft keyboard doesn't open by itself. */
  static m_touchUsed = false;

  declare m_container: MobileVylUiContainerView;
  declare m_popup: MobileVylUiContainerView;
  declare m_messagePopup: MobileVylUiTextView;
  declare m_propertiesTable: PropertiesTable | null;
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
      width: popupWidth,
      height: 1,
      corner: { radius: 4 },
    });
    this.m_messagePopup = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    this.m_messagePopup.Configure({
      background: popupBackground,
      width: popupWidth,
      corner: { radius: 4 },
      text: { size: 14, color: white, padding: [5, 10, 5, 10], alignment: HorizontalAlignment.Center },
    });
    this.m_messagePopup.SetIsMultiline(true);
    this.m_messagePopup.GetHeightFromPlatformTarget();
    this.m_messagePopup.SetDisablePointerEvents();
    for (const popup of [this.m_popup, this.m_messagePopup]) {
      this._PlacePopup(popup);
      popup.Hide();
      this.AddView(popup);
    }
    container.AddView(this);
    this.BringToFront();
    this.CreatePromptDialog();

    const handlers = {
      [MVC_COMMAND_SHOW_POPUP_MESSAGE]: this.OnShowPopupMessage,
      [MVC_COMMAND_SHOW_POPUP_PROPERTIES]: this.OnShowPopupProperties,
      [OSTREL_MESSAGE_OutputPrompt]: this.OnOutputPromptMessage,
      [OSTREL_MESSAGE_HideOutputPrompt]: this.HideMessage,
      [OSTREL_MESSAGE_PromptForString]: this.OnPromptForStringMessage,
    };
    for (const [type, handler] of Object.entries(handlers)) {
      this._ListenToMessages(type, (message) => {
        // Other frontstages have toasts of their own.
        if (container.IsVisible()) handler.call(this, message);
      });
    }
  }

  override TellsNews(): boolean {
    return true;
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_propertiesTable = null;
    this.m_activeTimeout = null;
    this.m_abstractUiKey = "";
  }

  // Popups.

  OnShowPopupMessage(signal: Message): void {
    const { message, duration = usualDuration } = signal.GetData() ?? {};
    this.ShowMessage(message, duration);
  }
  OnShowPopupProperties(signal: Message): void {
    const { properties, duration = usualDuration } = signal.GetData() ?? {};
    this.ShowProperties(properties ?? [], duration);
  }
  OnOutputPromptMessage(signal: Message): void {
    const text = signal.GetData();
    LOGW(`message = ${text}`);
    this.ShowMessage(text);
  }

  ShowMessage(message: string, duration?: Duration): void {
    if (this.m_propertiesTable) this.ResetPopup();
    this.m_messagePopup.SetText(message);
    this.m_messagePopup.RequestSystemViewLayout();
    this.m_messagePopup.Show();
    ConfigurableUiManager.GetManager().Backstage().Update();
    this.StartPopupTimeout(duration);
  }

  ShowProperties(properties: readonly Property[], duration?: Duration): void {
    // Also one that nobody sees, behind another frontstage.
    if (this.m_messagePopup.m_visible) this.ResetPopup();
    this.m_propertiesTable ??= this._CreatePropertiesTable();
    this.m_propertiesTable.ShowProperties(properties);
    this.m_popup.SetHeight(properties.length * rowHeight + 16);
    const longest = Math.max(0, ...properties.map(({ value }) => String(value ?? "").length));
    const room = this.m_container.GetWidth() - 16;
    const wanted = 144 + 8 * longest;
    if (8 * longest > 200) this.m_popup.SetWidth(room > popupWidth ? Math.min(wanted, room) : wanted);
    this._PlacePopup(this.m_popup);
    this.m_popup.Show();
    this.StartPopupTimeout(duration);
  }
  private _CreatePropertiesTable(): PropertiesTable {
    const table = new PropertiesTable();
    table.AlignLeftToLeft(this.m_popup);
    table.AlignRightToRight(this.m_popup);
    table.VerticalAxisCenterline().Align(this.m_popup.VerticalAxisCenterline());
    this.m_popup.AddView(table);
    return table;
  }
  private _PlacePopup(popup: MobileVylUiContainerView | MobileVylUiTextView): void {
    popup.BottomEdgeMidpoint().Align(this.m_container.BottomEdgeMidpoint(), 0, false, bottomInset);
  }

  /** Without a duration the popup stays until the next one comes, or the tool takes it back. */
  StartPopupTimeout(duration?: Duration): void {
    this.m_activeTimeout?.();
    this.m_activeTimeout = null;
    if (!duration) return;
    this.m_activeTimeout = this._CallLater(() => {
      this.m_activeTimeout = null;
      this.ResetPopup();
    }, duration);
  }
  HideMessage(): void {
    this.ResetPopup();
  }
  ResetPopup(): void {
    if (this.__destroyed) return;
    this.m_popup.Hide();
    this.m_popup.SetWidth(popupWidth);
    this.m_popup.RemoveAllViews();
    this.m_popup.SetHeight(1);
    this.m_propertiesTable = null;
    if (!this.m_messagePopup.m_visible) return;
    this.m_messagePopup.Hide();
    this.m_messagePopup.RequestLayoutChangedCallback();
  }

  // The tool's question.

  /** It is presented once, hidden. */
  CreatePromptDialog(): void {
    const context = MobileVylUiContext.GetContext();
    const screen = context.GetDefaultViewContext().GetContainerView();
    this.m_prompt = new MobileVylUiContainerView();
    this.m_prompt.Configure({
      ...promptSize(screen?.GetWidth() ?? 0, screen?.GetHeight() ?? 0),
      background: TorviskUiTheme.bottomDrawerPaneBackgroundColor,
    });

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
    const top = (DeviceIsPhone() ? 0 : 10) + context.GetApplicationStatusBarHeightIos();
    this.m_promptDialog.PresentCentered(this, top, true, 0x00000000, false, true);
  }

  OnPromptForStringMessage(signal: Message): void {
    const { open, placeholder, key, value } = signal.GetData() ?? {};
    if (open !== true) {
      this.HidePrompt();
      return;
    }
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
  HidePrompt(): void {
    this.m_promptInput.RequestKeyboardClose();
    this.m_promptDialog.HideModalBackingView();
    this.m_promptDialog.Hide();
  }
  private _ShowPlaceholder(isShown: boolean): void {
    if (isShown) this.m_promptPlaceholder.Show();
    else this.m_promptPlaceholder.Hide();
  }

  OnChange(): boolean {
    const text = this.m_promptInput.GetText().trim();
    this._Answer(text);
    this._ShowPlaceholder(text === "");
    return false;
  }
  OnPromptDone(): boolean {
    const text = this.m_promptInput.GetText().trim();
    this.m_promptInput.SetText("");
    this._Answer(text);
    this._EndPrompt(OSTREL_MESSAGE_PromptForStringDone);
    return true;
  }
  OnPromptCancel(): void {
    this._Answer("");
    this._EndPrompt(OSTREL_MESSAGE_PromptForStringCancel);
  }
  private _Answer(text: string): void {
    MobileVyl.AbstractUiState.SetValue(this.m_abstractUiKey, text);
  }
  private _EndPrompt(type: string): void {
    this.HidePrompt();
    MobileVyl.Messages.Send(new Message(type, { key: this.m_abstractUiKey }));
  }
}

/** Low screens have to leave room for the keyboard. */
function promptSize(screenWidth: number, screenHeight: number): { width: number; height: number } {
  if (DeviceIsPhone()) {
    LOGI(`promptDialogWidth: ${screenWidth}`);
    return { width: screenWidth, height: 100 };
  }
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
    this.m_properties = properties;
    this.SetItemCount(properties.length);
    this.SetHeight(properties.length * rowHeight);
  }

  override CreateItemView(): PropertyRow {
    return new PropertyRow();
  }
  override ConfigureItemView(row: PropertyRow, position: number): void {
    const { label, value } = this.m_properties[position] ?? {};
    row.m_label.SetText(`${label ?? ""}:`);
    row.m_value.SetText(value);
  }
}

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
  private _AddText(look: TextConfiguration["text"]): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({ text: { size: 14, color: white, ...look } });
    view.GetHeightFromPlatformTarget();
    view.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(view);
    return view;
  }
}
