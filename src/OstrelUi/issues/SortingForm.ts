/** Asks how a column is to be sorted. Whoever has a list to sort replaces the two handlers. */
import { LOGI } from "../../framework/bridge/log.ts";
import { MobileVylUiButton, MobileVylUiContainerView } from "../../framework/ui.ts";
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from "../device.ts";
import { TorviskToolbar } from "../torvisk/TorviskToolbar.ts";
import { torviskUi } from "./hostApp.ts";
import { PunchlistUi } from "./texts.ts";

/**
 * The full size, used as it stands except on a phone, where either number can shrink to the
 * screen's shorter side.
 */
const size = { width: 400, height: 500 };

export class SortingForm extends MobileVylUiContainerView {
  declare cancelButton: MobileVylUiButton;

  constructor() {
    super();
    const { l10n } = PunchlistUi;
    this.Configure({ ...size, background: 0xffffffff });
    if (DeviceIsPhone()) {
      // It fits whichever way the phone is turned.
      const room = Math.min(GetDeviceScreenWidth(), GetDeviceScreenHeight());
      // Both sides are held to the shorter side of the screen. On a phone of 390 by 844, room is
      // 390, so 400 by 500 becomes 390 by 390.
      this.SetDimensions(Math.min(size.width, room), Math.min(size.height, room));
    }
    const cancel = new MobileVylUiButton();
    cancel.Configure({ width: 96, title: { title: l10n.ISSUES_LABEL_Cancel, color: 0x33ccffaa } });
    cancel.OnPressed(() => this.OnCancelButtonPress());
    this.cancelButton = cancel;
    const toolbar = new TorviskToolbar(l10n.ISSUES_LABEL_ReorderColumn, [cancel], []);
    toolbar.EnableDragHandlers();

    // The callers pass arrow functions that look the handler up when the button is pressed, so a
    // handler that is put on the form after construction is the one that runs.
    const createButton = (title: string, act: () => unknown) => {
      const button = new MobileVylUiButton();
      button.Configure({ height: 44, background: 0x808080ff, title: { title, color: 0x000000ff } });
      button.OnPressed(act);
      return button;
    };
    const buttons = new MobileVylUiContainerView();
    buttons.FillV(
      [
        createButton(l10n.ISSUES_LABEL_AtoZ, () => this.OnAToZButtonPress()),
        8,
        createButton(l10n.ISSUES_LABEL_ZtoA, () => this.OnZToAButtonPress()),
      ],
      10,
      10,
      10,
      null,
    );
    this.FillV([toolbar, buttons]);
  }

  override OnBackKey(): void {
    this.OnCancelButtonPress();
  }
  /**
   * The back key ends here too, so both ways out dismiss the form and then open the bottom drawer
   * again.
   */
  OnCancelButtonPress(): void {
    this.Dismiss();
    torviskUi().BottomDrawer().Open();
  }
  /**
   * Nothing here dismisses the form, so a replacement that wants it gone after the choice calls
   * Dismiss itself.
   */
  OnAToZButtonPress(): void {
    LOGI("OnAToZButtonPress");
  }
  OnZToAButtonPress(): void {
    LOGI("OnZToAButtonPress");
  }
}
