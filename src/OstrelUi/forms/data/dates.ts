/** Dates of records, and how forms show them. */
import { LOGE } from "../../../framework/bridge/log.ts";

/** A date and time to the millisecond without a zone, which is in UTC: "2026-12-21T23:00:00.000". */
const utcLength = 23;
const dayAlone = /^(\d{4})-(\d{2})-(\d{2})$/;

/** None when it can't be read. */
export function readFormDate(value: unknown): Date | null {
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? null : value;
  if (typeof value !== "string") return null;
  const day = dayAlone.exec(value);
  // Read as a time, it would be the day before west of Greenwich.
  if (day) return new Date(Number(day[1]), Number(day[2]) - 1, Number(day[3]));
  const date = new Date(value.length === utcLength ? `${value}Z` : value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** As "Thu May 04 2017", in local time. */
export const showFormDate = (date: Date | null): string => date?.toDateString() ?? "";

export const logUnreadableDate = (value: unknown): void => LOGE(`Date conversion failed on '${value}'`);

export const startOfDay = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), date.getDate());
