/** Buttons, switches and links. */
export { BasicTextButton } from "./BasicTextButton.ts";
export { OpenBackstageButton } from "./OpenBackstageButton.ts";
export { SelectableButton } from "./SelectableButton.ts";
export { SizeSwitchControl, SwitchControl } from "./SwitchControl.ts";
export { TextToolButton } from "./TextToolButton.ts";
export { _ToolButtonSetApplyStyle } from "./toolButtonStyle.ts";
export { UrlLinkButton } from "./UrlLinkButton.ts";
