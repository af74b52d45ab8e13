/** The steps in a frontstage's life. */
export const FrontstageState = {
  /** Created, never opened. */
  Initialized: 0,
  Closed: 1,
  /** Its controls are being created. */
  Opening: 2,
  Opened: 3,
} as const;
