/** Classes that scripts and hosts know by their bare names. */
export * from "./torvisk/index.ts";
export * from "./widgets/index.ts";
