/** The markup of the open model, for all who show or change it. */
import { records } from "../bridge/records.ts";
import { Markup } from "./Markup.ts";

export const markup = new Markup(records);
