/** Every image that the layer asks its host for, drawn. */

import { type Drawing, named } from "./draw.ts";
import { files } from "./files.ts";
import { framework } from "./framework.ts";
import { guide } from "./guide.ts";
import { icons } from "./icons.ts";
import { markup } from "./markup.ts";
import { model } from "./model.ts";
import { parts } from "./parts.ts";

/**
 * Spreading compares whole keys with their braces, and a later group replaces an equal key.
 */
const drawings = named({ ...icons, ...markup, ...model, ...files, ...parts, ...framework });

/**
 * The guide looks up finished drawings by name, so they come first.
 */
export const images: ReadonlyMap<string, Drawing> = new Map([...drawings, ...named(guide(drawings))]);
