/**
 * What happens when the kit starts, in order, right after the framework: every screen builds on it. A topic's classes are
 * published through its `index.ts`; what else has to be set up has a line here.
 */

import { publish } from "../framework/publish.ts";
import { ConfigurableUiManager, TaskManagerButtonsFactory } from "../framework/screens/index.ts";
import { addPresentation } from "./dialogs/presentation.ts";
import { MobileVylUiDrawerControl } from "./drawer/MobileVylUiDrawerControl.ts";
import { startForms } from "./forms/index.ts";
import * as globals from "./globals.ts";
import { loadIssueTexts } from "./issues/index.ts";
import * as members from "./members.ts";
import { OstrelUi } from "./OstrelUi.ts";
import { startAnalytics } from "./services/Analytics.ts";
import { startLanguagePicker } from "./settings/OstrelUiLanguagePicker.ts";
import { OstrelUiSettings } from "./settings/OstrelUiSettings.ts";
import { startProxySettings } from "./settings/ProxySettings.ts";
import { loadSignInTexts } from "./signIn/OstrelUiOskanSignIn.ts";
import * as ZendrySignOn from "./signOn/index.ts";
import { l10n } from "./text/l10n.ts";
import { LocalizeStrings } from "./text/localisation.ts";
import { OstrelUiCompassItem } from "./viewing/OstrelUiCompassItem.ts";
import { startWalkScreen } from "./viewing/OstrelUiWalkControlPane.ts";
import { addBoundListeners } from "./views/boundListeners.ts";
import { addConfigure } from "./views/configure.ts";
import { addDrawerPane } from "./views/drawerPane.ts";
import { addFillLayout } from "./views/fillLayout.ts";
import { addPressGestures } from "./views/pressGestures.ts";
import { addPressSelection } from "./views/pressSelection.ts";
import { addScrollIndicators } from "./views/scrollIndicators.ts";
import { startGridListView } from "./widgets/browser/OstrelUiGridListView.ts";
import { startProjectPicker } from "./widgets/browser/OstrelUiProjectPicker.ts";
import { loadProjectTexts } from "./widgets/projects/OstrelUiZendryProjectDialog.ts";

/**
 * The order is part of the meaning. The kit object is made global first and filled with its
 * members later, as one and the same object. The operations on views come before the classes are
 * published and before any topic starts, so that whatever these steps create can already use them.
 * Steps that need arguments are wrapped in functions, which also puts off `GetInstance` and
 * `GetManager` until the step's turn instead of calling them on import. The kit's own texts are
 * asked for last.
 */
const steps: (() => void)[] = [
  () => publish(globalThis, { OstrelUi }),
  // Operations that the framework's views gain. Every class of the kit may call them.
  addConfigure,
  addFillLayout,
  addDrawerPane,
  addPressSelection,
  addBoundListeners,
  addPressGestures,
  addScrollIndicators,
  addPresentation,
  // Classes.
  () => publish(OstrelUi, members),
  () => publish(globalThis, globals),
  () => publish(globalThis, { ZendrySignOn }),
  startForms,
  startGridListView,
  startProjectPicker,
  loadProjectTexts,
  loadIssueTexts,
  startAnalytics,
  () => TaskManagerButtonsFactory.GetInstance().Register("OstrelUiCompassItem", OstrelUiCompassItem),
  () => ConfigurableUiManager.GetManager().RegisterControl("SettingsControl", OstrelUiSettings),
  () => ConfigurableUiManager.GetManager().RegisterControl("DrawerControl", MobileVylUiDrawerControl),
  startWalkScreen,
  loadSignInTexts,
  startProxySettings,
  startLanguagePicker,
  () => LocalizeStrings("OstrelUi", l10n),
];

/**
 * Runs the steps one after another in a single go. A step that throws ends the loop, and those
 * after it do not run.
 */
export function startOstrelUi(): void {
  // Results are not awaited. The request for the kit's texts, for one, returns before the host has
  // answered, so screens may open in English and must cope with texts that change later.
  for (const step of steps) step();
}
