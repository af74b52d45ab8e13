/*
 * Chooses by platform between two help view groups, one for WPF and one for the others, and has
 * the chosen one loaded.
 */
import { MobileVylUiContext, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { GetApplicationScriptPath } from "../../../OstrelUi/services/scripts.ts";

/** Shows nothing itself: the platform's own page takes its place while it loads. */
export class HelpPageViewGroup extends MobileVylUiViewGroup {
  override GetName(): string {
    return "Qsg";
  }
  override OnLoad(): void {
    // File and view group name differ in spelling and belong together, so they are chosen as a
    // pair.
    const [file, name] = MobileVylUiContext.GetContext().IsWpfPlatform()
      ? ["WindowsHelp", "Windows_Help"]
      : ["MobileHelp", "Mobile_Qsg"];
    const path = GetApplicationScriptPath(`app/viewgroups/backstage/${file}`);
    MobileVylUiViewGroup.LoadFromFile(path, name);
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }
}
