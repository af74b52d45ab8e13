/** The settings page, as scripts find it: its classes, and what they share. */
export { CategoryContainer } from "./CategoryContainer.ts";
export { DirectionsContainer } from "./DirectionsContainer.ts";
export { DisplayContainer } from "./DisplayContainer.ts";
export { LabeledSwitch } from "./LabeledSwitch.ts";
export { LoggingContainer } from "./LoggingContainer.ts";
export { MiscContainer } from "./MiscContainer.ts";
export { PIPContainer } from "./PIPContainer.ts";
export { ProxyContainer } from "./ProxyContainer.ts";
export { RedlinesContainer } from "./RedlinesContainer.ts";
export { SettingsViewGroup as ViewGroup } from "./SettingsViewGroup.ts";
export { Configs, LocalState, MaxFps, MinFps } from "./shared.ts";
export { CreateSliderPane } from "./sliderPane.ts";
