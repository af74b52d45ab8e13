/** The kit's settings control, which an app's layout file may list, with pages of the kit's own. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Two page classes are registered under names, and a settings control is then created that refers
 * to them by those names. The network page wraps the proxy panel and keeps its width in step with
 * its own, while the language page holds a picker with a fixed width. Registration comes before
 * the control is constructed, because its initial pages are given just as class ids.
 */
export const settings: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiLanguagePicker, OstrelUiSettings } = kit();

  class NetworkPage extends ui.MobileVylUiVerticalScrollView {
    constructor() {
      super();
      const panel = new OstrelUi.ProxySettings();
      panel.LoadSettings();
      panel.AlignLeftToLeft(this, 16);
      panel.AlignTopToTop(this, 8);
      this.AddView(panel);
      // Leaves 16 on both sides: a page 400 wide allows the panel 368.
      const fit = () => panel.SetGreatestWidth(this.GetWidth() - 32);
      this.OnLayoutChanged = fit;
      this.RequestLayoutChangedCallback();
    }
  }
  class LanguagePage extends ui.MobileVylUiContainerView {
    constructor() {
      super();
      const picker = new OstrelUiLanguagePicker(["en", "de", "fi", "ko"]);
      picker.SelectLanguage("fi");
      picker.SetWidth(160);
      picker.AlignLeftToLeft(this, 16);
      picker.AlignTopToTop(this, 16);
      this.AddView(picker);
    }
  }
  // The name must equal a classId in initialPages below.
  OstrelUiSettings.RegisterSettingsPage("Network", NetworkPage);
  OstrelUiSettings.RegisterSettingsPage("Language", LanguagePage);

  const viewContext = ui.MobileVylUiContext.GetContext().GetDefaultViewContext();
  const createInfo = { classId: "SettingsControl", uniqueId: "settings", id: "settings", viewContext };
  const control = new OstrelUiSettings(createInfo, container, {
    initialPages: [
      { classId: "Network" },
      { classId: "Language", l10nNamespace: "Orvendel", l10nLabelId: "preference_language_title" },
    ],
  });
  container.AddView(control);
};
