/** What is highlighted because elements have it in common, under the name `ActiveAttributeGroups`. */
export { ActiveAttributeGroupsContainer } from "./ActiveAttributeGroupsContainer.ts";
export * from "./constants.ts";
