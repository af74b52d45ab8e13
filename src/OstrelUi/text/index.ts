/** Texts and their tables: localisation, formats, names and paths; labelled fields and lines. */
export { sprintf } from "./sprintf.ts";
