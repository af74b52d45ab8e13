/** The dialog in which people choose their cloud project, and what they chose. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

export const projects: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiZendryProjectDialog } = kit();
  const chosen = new ui.MobileVylUiTextView();
  chosen.Configure({ id: "chosen", height: 48, text: { text: "No project chosen", size: 16 } });
  const open = new OstrelUi.BasicTextButton(
    () => {
      new OstrelUiZendryProjectDialog(container, null, ({ Number: number, Name }) =>
        chosen.SetText(`${number} ${Name}`),
      );
    },
    null,
    "Change Project",
  );
  container.FillV([open, chosen], 8, 8, 8, null);
};
