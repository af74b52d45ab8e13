/** What the manager of the configurable screens broadcasts. */
export const ConfigurableUiEvent = {
  /** Never sent. */
  FrontstageInitialized: "frontstage_initialized",
  /** Its controls are in place. Comes with the frontstage. */
  FrontstageOpened: "frontstage_opened",
  // Both come with the frontstage, the one that replaces it or null, and the ids of the controls that both have.
  FrontstageClosing: "frontstage_closing",
  FrontstageClosed: "frontstage_closed",
  // With the frontstage, after its controls.
  FrontstageMinimized: "frontstage_minimized",
  FrontstageRestored: "frontstage_restored",
  // With the backstage.
  BackstageInitialized: "backstage_initialized",
  BackstageOpening: "backstage_opening",
  BackstageOpened: "backstage_opened",
  BackstageClosed: "backstage_closed",
} as const;
