/** The classes that make the app's screens from its layout files, as the name space `configurableui` has them. */
import { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { type ConfigurableClass, ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import { Frontstage } from "./Frontstage.ts";
import { FrontstageManager } from "./FrontstageManager.ts";
import { FrontstageState } from "./FrontstageState.ts";
import { IConfigurable } from "./IConfigurable.ts";

export const configurableui = {
  ConfigurableUiEvent,
  IConfigurable,
  ConfigurableUiControl,
  ConfigurableUiManager,
  FrontstageState,
  Frontstage,
  FrontstageManager,
};

/** By the class ids of the layout files, in the order in which they are registered. */
export const configurableClasses: Record<string, ConfigurableClass> = {
  Frontstage,
};
