/** The classes that make the app's screens from its layout files, as the name space `configurableui` has them. */
import { Backstage, BackstageState } from "./Backstage.ts";
import { BackstageButtonControl } from "./BackstageButtonControl.ts";
import { BackstageCommand } from "./BackstageCommand.ts";
import { BackstageCommandControl } from "./BackstageCommandControl.ts";
import { BackstageItem } from "./BackstageItem.ts";
import { BackstageItemControl } from "./BackstageItemControl.ts";
import { BackstageTab } from "./BackstageTab.ts";
import { BackstageTabControl } from "./BackstageTabControl.ts";
import { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { type ConfigurableClass, ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import { EventSource } from "./EventSource.ts";
import { Frontstage } from "./Frontstage.ts";
import { FrontstageManager } from "./FrontstageManager.ts";
import { FrontstageState } from "./FrontstageState.ts";
import { IConfigurable } from "./IConfigurable.ts";
import { TaskManager } from "./TaskManager.ts";
import { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import { TaskManagerButtonsFactory } from "./TaskManagerButtonsFactory.ts";
import { TaskManagerGroup } from "./TaskManagerGroup.ts";
import { TaskManagerItem } from "./TaskManagerItem.ts";
import { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { TaskManagerMainButtonControl } from "./TaskManagerMainButtonControl.ts";
import { TaskManagerTask } from "./TaskManagerTask.ts";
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
