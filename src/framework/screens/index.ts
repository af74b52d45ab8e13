/**
 * Every class of the name space `configurableui`, which makes the app's screens from its layout files. Rooms above the
 * framework import from here.
 */

export { SharedVylViewportControl } from "../viewports/SharedVylViewportControl.ts";
export { VylViewportControl } from "../viewports/VylViewportControl.ts";
export { VylViewSetControl } from "../viewports/VylViewSetControl.ts";
export { Backstage, BackstageState } from "./backstage/Backstage.ts";
export { BackstageButtonControl } from "./backstage/BackstageButtonControl.ts";
export { BackstageCommand } from "./backstage/BackstageCommand.ts";
export { BackstageCommandControl } from "./backstage/BackstageCommandControl.ts";
export { BackstageItem } from "./backstage/BackstageItem.ts";
export { BackstageItemControl } from "./backstage/BackstageItemControl.ts";
export { BackstageTab } from "./backstage/BackstageTab.ts";
export { BackstageTabControl } from "./backstage/BackstageTabControl.ts";
export { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
export { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
export { type ConfigurableClass, ConfigurableUiManager } from "./ConfigurableUiManager.ts";
export { EventSource } from "./EventSource.ts";
export { Frontstage } from "./Frontstage.ts";
export { type AnyFrontstage, FrontstageManager } from "./FrontstageManager.ts";
export { FrontstageState } from "./FrontstageState.ts";
export { IConfigurable, type IConfigurableCreateInfo } from "./IConfigurable.ts";
export { TaskManager } from "./taskManager/TaskManager.ts";
export { TaskManagerButtonControl } from "./taskManager/TaskManagerButtonControl.ts";
export { TaskManagerButtonsFactory } from "./taskManager/TaskManagerButtonsFactory.ts";
export { TaskManagerGroup } from "./taskManager/TaskManagerGroup.ts";
export { TaskManagerItem } from "./taskManager/TaskManagerItem.ts";
export { TaskManagerItemButtonControl } from "./taskManager/TaskManagerItemButtonControl.ts";
export { TaskManagerMainButtonControl } from "./taskManager/TaskManagerMainButtonControl.ts";
export { TaskManagerTask } from "./taskManager/TaskManagerTask.ts";
export { ViewGroupBrowser } from "./ViewGroupBrowser.ts";
