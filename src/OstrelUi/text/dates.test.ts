/*
 * Reads the same texts in three time zones, to keep apart local days, stored UTC times and times
 * with a zone of their own.
 */
import { afterEach, expect, test, vi } from "vitest";
import "../../../test/support/kitHost.ts";
import { readDate } from "./dates.ts";

afterEach(() => {
  vi.unstubAllEnvs();
});

test.each(["Pacific/Auckland", "America/Los_Angeles", "UTC"])("dates are read the same way in %s", (zone) => {
  vi.stubEnv("TZ", zone);
  // Makes sure that the zone really took effect; otherwise all three runs could pass in the same
  // one.
  expect(Intl.DateTimeFormat().resolvedOptions().timeZone).toBe(zone);
  const local = (year: number, month: number, day: number, hours = 0, minutes = 0) =>
    new Date(year, month, day, hours, minutes);
  const utc = (text: string) => new Date(text);
  // Months count from 0, so 11 is December.
  expect(readDate("2024-12-31")).toEqual(local(2024, 11, 31));
  expect(readDate("2024-12-31T08:15")).toEqual(local(2024, 11, 31, 8, 15));
  expect(readDate("2024-12-31T08:15:00.000")).toEqual(utc("2024-12-31T08:15:00.000Z"));
  expect(readDate("2015-03-01T10:00:00.12Z")).toEqual(utc("2015-03-01T10:00:00.120Z"));
  // 10:00 at five and a half hours ahead is 04:30 in UTC.
  expect(readDate("2015-03-01T10:00+0530")).toEqual(utc("2015-03-01T04:30:00.000Z"));
  const others = [
    "",
    "soon",
    "7",
    "Pump 12",
    "2024-02-30",
    "2024-13-01",
    "2024-01-01T25:00",
    "1/2/24",
    null,
    5,
  ];
  expect(others.map(readDate)).toEqual(others.map(() => null));
});
