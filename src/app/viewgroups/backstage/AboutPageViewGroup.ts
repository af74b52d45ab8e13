/** The app's version, and the way to the license agreement and the legal notices. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGW } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../../OstrelUi/icons.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import { GetApplicationScriptPath } from "../../../OstrelUi/services/scripts.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";

/** The language code that the page has read last. False when the host has none. */
export const About: { LANGUAGE: string | false } = { LANGUAGE: "en" };

const margin = 20;
const width = 320;
const black = 0x000000ff;

/**
 * Reads its texts from OrvendelUi.l10n while it is built, so a table that is replaced later shows
 * only when the page is loaded again.
 */
class VersionContainer extends MobileVylUiContainerView {
  declare readonly m_version: MobileVylUiTextView;

  constructor() {
    super();
    const { preference_eula_label, preference_legal_label } = OrvendelUi.l10n;
    const { CreateLinkButton, Configs } = AboutPageViewGroup;
    this.m_version = new MobileVylUiTextView();
    // The inner text object is spread as well because a spread is shallow: giving only an
    // alignment here would drop the size, the colour and the vertical alignment. Copying also
    // leaves the shared ItemLabel as it was.
    this.m_version.Configure({
      ...Configs.ItemLabel,
      text: { ...Configs.ItemLabel.text, alignment: HorizontalAlignment.Right },
    });
    const links = [
      CreateLinkButton(preference_eula_label, pathOf("EULA"), "EULA"),
      CreateLinkButton(preference_legal_label, pathOf("Legal"), "Legal"),
    ];
    this.FillV([this.m_version, 4, links[0], 8, links[1]], margin, 0, null, null);
    // Has to follow the creation of m_version, which it writes to.
    this._Initialize();
  }
  _Initialize(): void {
    // An empty version counts as missing too, so the format gets "n/a" rather than nothing.
    const version = MobileVylUiContext.GetContext().GetAppVersion() || "n/a";
    this.m_version.SetText(sprintf(OrvendelUi.l10n.preference_version_label_format, version));
  }
}

/**
 * A const below the class that uses it. That works because the constructor runs when a page loads,
 * after the whole module has been evaluated; a call during evaluation would throw. For "EULA" it
 * asks for app/viewgroups/backstage/EULA.
 */
const pathOf = (page: string) => GetApplicationScriptPath(`app/viewgroups/backstage/${page}`);

/**
 * VersionContainer must be declared above this class, since a static field takes it while the
 * class is being defined. The other way round there is no such need: VersionContainer reaches for
 * Configs and CreateLinkButton in its constructor.
 */
export class AboutPageViewGroup extends MobileVylUiViewGroup {
  static readonly VersionContainer = VersionContainer;
  static readonly Configs = {
    ItemLabel: {
      width,
      height: 44,
      text: { size: 16, color: black, verticalAlignment: VerticalAlignment.Middle },
    },
  };

  /** Without a page the button does nothing. */
  static CreateLinkButton(label: string, viewGroupFile?: string, viewGroupName?: string): MobileVylUiButton {
    const { ButtonIconSize: size } = LayoutScheme.Default;
    const button = new MobileVylUiButton();
    button.Configure({
      width,
      height: 56,
      border: { width: 1, color: black },
      title: { title: label, size: 16, color: black },
    });
    const chevron = CreateResourceIconView(
      "chevronright_light_24.png",
      ColorScheme.current.IconForeground,
      size,
      size,
    );
    chevron.RightEdgeMidpoint().Align(button.RightEdgeMidpoint(), 8);
    button.AddView(chevron);
    const text = button.GetLabelView();
    text?.Configure({
      text: {
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [12, 0, 0, 0],
      },
    });
    text?.SetIsMultiline(true);
    // Ends the label where the chevron begins, so that a long text wraps instead of running under
    // the icon.
    text?.AlignRightToLeft(chevron);
    // Both parts are needed: with an empty file or name, too, no handler is set.
    if (viewGroupFile && viewGroupName) {
      button.OnPressed(() => MobileVylUiViewGroup.LoadFromFile(viewGroupFile, viewGroupName));
    }
    return button;
  }

  override GetName(): string {
    return "About";
  }

  override OnLoad(): void {
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container);
    bar.SetLabel(OrvendelUi.l10n.BSTAB_LABEL_About);
    container.AddView(bar);
    // Also for a page that has gone meanwhile: the license agreement goes by it.
    MobileVyl.AbstractUiState.GetValue("Orvendel.UiState.Language", false).Then((language) => {
      LOGW(`Success: ${JSON.stringify(language)}`);
      // The cast checks nothing at run time. Until the answer is here, the former value stays, at
      // first "en", and a license page opened before then goes by that one.
      About.LANGUAGE = language as string | false;
    });
    const content = new VersionContainer();
    content.AlignLeftToLeft(container);
    content.AlignRightToRight(container);
    content.AlignTopToBottom(bar, margin);
    content.AlignBottomToBottom(container);
    container.AddView(content);
  }
  override OnUnload(): void {
    // OnLoad builds a new bar and new content, so a page loaded again would otherwise hold them
    // twice.
    this.GetContainerView().RemoveAllViews();
  }
}
