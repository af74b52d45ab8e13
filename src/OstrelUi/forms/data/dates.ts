/** Dates in forms. */
import { LOGE } from "../../../framework/bridge/log.ts";
import { readDate } from "../../text/dates.ts";

/** A record's text, or a date that was picked. None when it can't be read. */
export const readFormDate = (value: unknown): Date | null =>
  value instanceof Date ? value : readDate(value);

/** As "Thu May 04 2017", in local time. */
export const showFormDate = (date: Date | null): string => date?.toDateString() ?? "";

export const logUnreadableDate = (value: unknown): void => LOGE(`Date conversion failed on '${value}'`);

export const startOfDay = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), date.getDate());
