/** The pane that tells what the picked element is, under the name `InstanceInfo`. */
export * from "./constants.ts";
export { FormInfoContainer } from "./FormInfoContainer.ts";
export { InstanceInfoContainer } from "./InstanceInfoContainer.ts";
export { ActivateInfoTab, RemoveTab } from "./instanceInfoMessages.ts";
