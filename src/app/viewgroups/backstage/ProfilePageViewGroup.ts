/** Who is signed in, and the way out, which leaves nothing of him on the device. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { FTI_PROFILE } from "../../../gen/features.ts";
import { ORVENDEL_MESSAGE_CloseProject, ORVENDEL_MESSAGE_DeleteUserData } from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { ZendryProfileDialog } from "../../../OstrelUi/signIn/ZendryProfileDialog.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";

export class ProfilePageViewGroup extends MobileVylUiViewGroup {
  override GetName(): string {
    return "Profile";
  }

  override OnLoad(): void {
    Analytics.trackFeature(FTI_PROFILE);
    logFlurry("Profile");
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container);
    bar.SetLabel(OrvendelUi.l10n.BSTAB_LABEL_Profile);
    container.AddView(bar);

    // The same pair of ids that SignInPageViewGroup gives its license dialog.
    const dialog = new ZendryProfileDialog({ zendryBackstage: "signin", zendryFrontstage: "signin" });
    dialog.SetSignOutWarningText(OrvendelUi.l10n.Message_SignOutWarning);
    dialog.UpdateUserName();
    // Goes through an arrow function so that the method keeps this page as its "this".
    dialog.OnSignOutSucceeded = () => this.OnSignOutSucceeded();
    dialog.LeftTopCorner().Align(bar.LeftBottomCorner());
    dialog.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(dialog);
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /**
   * Runs when the dialog reports success, so a sign-out that is cancelled or fails deletes nothing
   * from here. It opens no other page itself.
   */
  OnSignOutSucceeded(): void {
    // This only sends requests: the handlers of the two messages do the deleting and closing. The
    // request to delete goes out before the one to close the project, and both carry empty data.
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_DeleteUserData, {}));
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_CloseProject, {}));
  }
}
