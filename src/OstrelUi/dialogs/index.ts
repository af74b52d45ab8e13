/** What comes over a screen and goes again: dialogs, alerts, progress and loading cards. */

export {};
