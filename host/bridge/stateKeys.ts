/** The application state's keys that several rooms of the host read. */

/** The running tool's id, whoever started it. Nothing there means the default tool. */
export const runningToolKey = "MobileVyl.runningTool";

/** Whether a view is open. Lies in the application state so that its change is told like any other. */
export const viewportOpenKey = "MobileVyl.isAnyViewportOpen";

/** 0 off, 1 shown, 2 in the middle of the picture, 3 with the picture turning along. */
export const gpsStateKey = "Orvendel.UiState.GPSState";
