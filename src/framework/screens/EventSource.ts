/** Who activated an item of the menu: the app itself, or the user's press. */
export const EventSource = { Unknown: 0, User: 1 } as const;
export type EventSource = (typeof EventSource)[keyof typeof EventSource];
