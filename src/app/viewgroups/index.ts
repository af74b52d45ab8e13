/** The app's pages. Frontstages and other pages find them by their names. */
import { MobileVylUiViewGroup } from "../../framework/ui.ts";
import { ZOVInspectionFormViewGroup } from "../inspections/form/ZOVInspectionFormViewGroup.ts";
import { ZOVWorksFormViewGroup } from "../inspections/form/ZOVWorksFormViewGroup.ts";
import { ZOVInspectionListViewGroup } from "../inspections/lists/ZOVInspectionListViewGroup.ts";
import { ZOVWorksListViewGroup } from "../inspections/lists/ZOVWorksListViewGroup.ts";
import { ZOVPagePresenterViewGroup } from "../inspections/ZOVPagePresenterViewGroup.ts";
import { AboutPageViewGroup } from "./backstage/AboutPageViewGroup.ts";
import { CommunityPageViewGroup } from "./backstage/CommunityPageViewGroup.ts";
import { EULAViewGroup } from "./backstage/EULAViewGroup.ts";
import { HelpPageViewGroup } from "./backstage/HelpPageViewGroup.ts";
import { LegalViewGroup } from "./backstage/LegalViewGroup.ts";
import { registerMobileHelp } from "./backstage/mobileHelp.ts";
import { ProfilePageViewGroup } from "./backstage/ProfilePageViewGroup.ts";
import { SignInPageViewGroup } from "./backstage/SignInPageViewGroup.ts";
import { WindowsHelpPageViewGroup } from "./backstage/WindowsHelpPageViewGroup.ts";
import { BrowseViewGroup } from "./browse/BrowseViewGroup.ts";
import { MultipleVornixsForDocDialog } from "./browse/MultipleVornixsForDocDialog.ts";
import { OpenPageViewGroup } from "./open/OpenPageViewGroup.ts";
import { RepositoriesViewGroup } from "./repositories/RepositoriesViewGroup.ts";
import { RepositoryConnectionDialog } from "./repositories/RepositoryConnectionDialog.ts";
import { SettingsViewGroup } from "./settings/SettingsViewGroup.ts";
import {
  SelectLevelsPageViewGroup,
  SelectModelsPageViewGroup,
  SelectViewPageViewGroup,
  ShowRedlinesPageViewGroup,
} from "./taskmanager/panels.ts";
import { SelectTaskPageViewGroup } from "./taskmanager/SelectTaskPageViewGroup.ts";
import { SelectProjectViewPageViewGroup } from "./views/SelectProjectViewPageViewGroup.ts";
import { SelectServerProjectPageViewGroup } from "./views/SelectServerProjectPageViewGroup.ts";
import { VornixIndexViewGroup } from "./views/VornixIndexViewGroup.ts";

/**
 * The keys are the names under which the pages are registered, and they needn't resemble the class
 * names: "Qsg" stands for HelpPageViewGroup. Callers look pages up by these strings, so a changed
 * key also has to change wherever the name is used as text. A new page needs just an entry here,
 * since registerPages walks the whole map.
 */
const pages = {
  SignIn: SignInPageViewGroup,
  Profile: ProfilePageViewGroup,
  Open: OpenPageViewGroup,
  Settings: SettingsViewGroup,
  Browse: BrowseViewGroup,
  VornixIndex: VornixIndexViewGroup,
  Repositories: RepositoriesViewGroup,
  SelectProjectView: SelectProjectViewPageViewGroup,
  SelectServerProject: SelectServerProjectPageViewGroup,
  SelectTask: SelectTaskPageViewGroup,
  SelectLevels: SelectLevelsPageViewGroup,
  SelectModels: SelectModelsPageViewGroup,
  SelectView: SelectViewPageViewGroup,
  ShowRedlines: ShowRedlinesPageViewGroup,
  Qsg: HelpPageViewGroup,
  Windows_Help: WindowsHelpPageViewGroup,
  Community: CommunityPageViewGroup,
  About: AboutPageViewGroup,
  EULA: EULAViewGroup,
  Legal: LegalViewGroup,
  ZOVPagePresenter: ZOVPagePresenterViewGroup,
  ZOVInspectionForm: ZOVInspectionFormViewGroup,
  ZOVWorksForm: ZOVWorksFormViewGroup,
  ZOVInspectionList: ZOVInspectionListViewGroup,
  ZOVWorksList: ZOVWorksListViewGroup,
};

/**
 * Makes the pages known by name and loads the texts that some classes keep for themselves. It has
 * to run before a page is looked up by its name, because importing this module registers nothing
 * by itself.
 */
export function registerPages(): void {
  for (const [name, page] of Object.entries(pages)) {
    // The class itself is handed over, not an instance, so no page is constructed in this loop.
    MobileVylUiViewGroup.RegisterViewGroupConstructor(page, name);
  }
  // These three classes have their texts loaded by an explicit call. The two dialogs aren't in the
  // map above, so the loop doesn't touch them; the Open page is in it, but registering doesn't
  // call LoadLocalizedText.
  OpenPageViewGroup.LoadLocalizedText();
  RepositoryConnectionDialog.LoadLocalizedText();
  MultipleVornixsForDocDialog.LoadLocalizedText();
  registerMobileHelp();
}
