/** Midnight of a day, as the inspection server writes dates: in UTC, without saying so. */
export function dayFromToday(days: number): string {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + days).toISOString().slice(0, 23);
}
