/** The classes that make the app's screens from its layout files, as the name space `configurableui` has them. */
import { Backstage, BackstageState } from "./backstage/Backstage.ts";
import { BackstageButtonControl } from "./backstage/BackstageButtonControl.ts";
import { BackstageCommand } from "./backstage/BackstageCommand.ts";
import { BackstageCommandControl } from "./backstage/BackstageCommandControl.ts";
import { BackstageItem } from "./backstage/BackstageItem.ts";
import { BackstageItemControl } from "./backstage/BackstageItemControl.ts";
import { BackstageTab } from "./backstage/BackstageTab.ts";
import { BackstageTabControl } from "./backstage/BackstageTabControl.ts";
import { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { type ConfigurableClass, ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import { EventSource } from "./EventSource.ts";
import { Frontstage } from "./Frontstage.ts";
import { FrontstageManager } from "./FrontstageManager.ts";
import { FrontstageState } from "./FrontstageState.ts";
import { IConfigurable } from "./IConfigurable.ts";
import { TaskManager } from "./taskManager/TaskManager.ts";
import { TaskManagerButtonControl } from "./taskManager/TaskManagerButtonControl.ts";
import { TaskManagerButtonsFactory } from "./taskManager/TaskManagerButtonsFactory.ts";
import { TaskManagerGroup } from "./taskManager/TaskManagerGroup.ts";
import { TaskManagerItem } from "./taskManager/TaskManagerItem.ts";
import { TaskManagerItemButtonControl } from "./taskManager/TaskManagerItemButtonControl.ts";
import { TaskManagerMainButtonControl } from "./taskManager/TaskManagerMainButtonControl.ts";
import { TaskManagerTask } from "./taskManager/TaskManagerTask.ts";
import { ViewGroupBrowser } from "./ViewGroupBrowser.ts";

export const configurableui = {
  ConfigurableUiEvent,
  IConfigurable,
  ConfigurableUiControl,
  ConfigurableUiManager,
  FrontstageState,
  Frontstage,
  FrontstageManager,
  BackstageItem,
  BackstageTab,
  BackstageCommand,
  BackstageState,
  EventSource,
  Backstage,
  BackstageButtonControl,
  BackstageItemControl,
  BackstageTabControl,
  BackstageCommandControl,
  TaskManagerItem,
  TaskManagerGroup,
  TaskManagerTask,
  TaskManagerButtonControl,
  TaskManagerItemButtonControl,
  TaskManagerMainButtonControl,
  TaskManager,
  TaskManagerButtonsFactory,
  ViewGroupBrowser,
};

/** By the class ids of the layout files, in the order in which they are registered. */
export const configurableClasses: Record<string, ConfigurableClass> = {
  Frontstage,
  Backstage,
  TaskManager,
  ViewGroupBrowser,
};
