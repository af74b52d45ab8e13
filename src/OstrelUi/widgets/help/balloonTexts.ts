import { englishTexts } from "../../../gen/englishTexts.ts";

/** English until the host has translated them. */
export const balloonTexts = englishTexts("OstrelUi", [
  "OSTREL_BalloonTipDone",
  "OSTREL_BalloonTipNext",
  "OSTREL_BalloonTipDontShowAgain",
  "OSTREL_BalloonTipWhatsNew",
  "OSTREL_BalloonTipTakeATour",
  "OSTREL_BalloonTipClose",
]);
