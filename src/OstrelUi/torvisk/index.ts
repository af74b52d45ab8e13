/** The family of classes with the Torvisk theme. Where the kit has a twin, both are one class with a parameter. */
export * as torviskEnums from "./torviskEnums.ts";
