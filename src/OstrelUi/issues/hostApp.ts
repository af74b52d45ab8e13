/** What the issue screens need of the app that shows them: its global `TorviskUi`. */
import type { MobileVylUiView } from "../../framework/ui.ts";
import type { ClashForm } from "./ClashForm.ts";
import type { ClashIssuesController } from "./ClashIssuesController.ts";

export interface TorviskUiGlobal {
  /** Forms open in its parent. */
  BottomDrawer(): MobileVylUiView & { Open(): unknown };
  /** Whether there are a camera and a gallery. */
  IsMobile(): boolean;
  /** What the picture is for that the app is asked for. */
  markupMode: "Screenshot" | "Camera" | "Gallery" | "";
  contentBackgroundColor: number;
}

export const torviskUi = (): TorviskUiGlobal =>
  (globalThis as unknown as { TorviskUi: TorviskUiGlobal }).TorviskUi;

/** The app's list of issues. */
export interface ResultsView {
  /** The open form. Pictures go to that of `uiManager`. */
  clashIssuesForm?: ClashForm | null;
  uiManager: { clashIssuesForm?: ClashForm | null };
  clashIssuesController: ClashIssuesController;
  /** After an issue was saved. */
  Reload(): unknown;
}
