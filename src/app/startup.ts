/**
 * What the app puts on the global object when it starts, for its screens and for hosts. A screen's classes have their names from
 * the layout files, and are registered here.
 */
import { publish } from "../framework/publish.ts";
import { ConfigurableUiManager } from "../framework/screens/index.ts";
import {
  MobileVylUiContext,
  MobileVylUiIconView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
} from "../framework/ui.ts";
import { eula_text } from "../gen/eula.ts";
import { OstrelUi } from "../OstrelUi/OstrelUi.ts";
import { OstrelUiWalkControlPane } from "../OstrelUi/viewing/OstrelUiWalkControlPane.ts";
import { ChangeSetsHelper } from "./changeSets/ChangeSetsHelper.ts";
import * as ActiveAttributeGroups from "./controls/attributeGroups/index.ts";
import { ManualEntryDialogConfig } from "./controls/attributeGroups/ManualEntryDialog.ts";
import * as drawer from "./controls/drawer/index.ts";
import * as controls from "./controls/index.ts";
import * as InstanceInfo from "./controls/instanceInfo/index.ts";
import { publishPanes } from "./controls/panes.ts";
import * as SavedViews from "./controls/savedViews/index.ts";
import * as Search from "./controls/search/index.ts";
import * as ViewFilters from "./controls/viewFilters/index.ts";
import * as gps from "./GPS.ts";
import * as ZOV from "./inspections/index.ts";
import { LocalStateAdapter } from "./LocalStateAdapter.ts";
import { InitCurrentLanguage } from "./language.ts";
import { logFlurry } from "./logFlurry.ts";
import * as members from "./members.ts";
import { OrvendelUi } from "./OrvendelUi.ts";
import * as RedlineElementProperties from "./redlines/element/index.ts";
import * as RedlineElementPropertiesUneditable from "./redlines/element/uneditable.ts";
import * as RedlineFavorites from "./redlines/favourites/index.ts";
import * as Redlines from "./redlines/list/index.ts";
import { listenForSymbols, MarkupControlConfigs } from "./redlines/MarkupControlConfigs.ts";
import * as RedlineProperties from "./redlines/properties/index.ts";
import { markupTables } from "./redlines/vocabulary.ts";
import { ColorScheme, Icons, LayoutScheme } from "./schemes.ts";
import { initializeL10n, OrvendelOstrelUi } from "./start/texts.ts";
import { About } from "./viewgroups/backstage/AboutPageViewGroup.ts";
import { RepositoryConnectionDialog } from "./viewgroups/repositories/RepositoryConnectionDialog.ts";
import * as settings from "./viewgroups/settings/index.ts";
import { WaitIndicator } from "./widgets/WaitIndicator.ts";

/** Where desktop hosts have the images whose names come without one. */
const imageFolder = "images/";

declare global {
  /** What the UI context broadcasts when a key goes down. A host may have another name for it. */
  var MESSAGE_EVENT_KEY_DOWN: string | undefined;
}

/** By these names. */
export const appGlobals = {
  OrvendelUi,
  OrvendelOstrelUi,
  ColorScheme,
  LayoutScheme,
  Icons,
  LocalStateAdapter,
  Settings: { ...settings },
  About,
  eula_text,
  WaitIndicator,
  ChangeSetsHelper,
  RepositoryConnectionDialog,
  initializeL10n,
  logFlurry,
  Search,
  SavedViews,
  ActiveAttributeGroups,
  ManualEntryDialogConfig,
  InstanceInfo,
  ViewFilters,
  ZOV,
  Redlines,
  RedlineProperties,
  RedlineElementProperties,
  RedlineElementPropertiesUneditable,
  ...markupTables,
  MarkupControlConfigs,
  // The pane that is there has its place among them.
  RedlineFavorites: { ...RedlineFavorites },
};

export function startOrvendelUi(): void {
  OstrelUi.BackstageButtonImageFilename = Icons.Backstage;
  publish(OrvendelUi, members);
  publish(globalThis, appGlobals);
  // Classes with their states and sizes.
  Object.assign(globalThis, gps, drawer);
  publishPanes();
  listenForSymbols();
  InitCurrentLanguage();
}

/** Frontstages find them by the class ids of the layout files. */
export function registerControls(): void {
  for (const [classId, control] of Object.entries(controls)) {
    ConfigurableUiManager.GetManager().RegisterControl(classId, control);
  }
}

/** What the framework and the kit leave to the app. */
export function setAppDefaults(): void {
  globalThis.MESSAGE_EVENT_KEY_DOWN ||= "EKD";
  OstrelUiWalkControlPane.VylViewMainFrontstageId = "modelViewer";
  if (!MobileVylUiContext.GetContext().IsWpfPlatform()) return;
  MobileVylUiImageView.SetImagePathPrefix(imageFolder);
  MobileVylUiIconView.SetIconPathPrefix(imageFolder);
  MobileVylUiResourcePath.SetResourcePathPrefix(imageFolder);
}
