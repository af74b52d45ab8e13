/** The size of the window that the app lives in, as it is now. */
export const windowSize = { width: 0, height: 0 };
