/** A dialog of the kit, with two buttons, a prompt and two fields, until people see it. */
import { kit, ui } from "../host/workbench/ui.ts";
import { timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";

/**
 * The controls are made inside the open step, so their creation counts towards the figure along
 * with the presenting of the dialog.
 */
export async function measureDialogs(): Promise<Measure[]> {
  const { OstrelUi } = kit();
  const { MobileVylUiContainerView, MobileVylUiTextField, MobileVylUiTextView } = ui();
  // Shared by the two steps: open assigns it and close dismisses it, so close must not run before
  // an open.
  let dialog: InstanceType<typeof OstrelUi.ToolbarDialog>;
  const [times] = await timeSteps(["open", "close"], {
    open() {
      const content = new MobileVylUiContainerView();
      content.Configure({ width: 480, height: 248, background: 0xffffffff });
      const prompt = new MobileVylUiTextView();
      prompt.Configure({ height: 48, text: { text: "Credentials for the harbour's repository", size: 16 } });
      const fields = ["User name", "Password"].map((name) => {
        const field = new MobileVylUiTextField();
        field.Configure({ height: 40, border: { width: 1, color: 0x85929dff } });
        field.SetPlaceholderText(name);
        return field;
      });
      content.FillV([prompt, 8, fields[0], 8, fields[1], 8], 16, 16, 16, null);
      const cancel = new OstrelUi.TextToolButton(null, "Cancel");
      const ok = new OstrelUi.TextToolButton(null, "OK");
      dialog = new OstrelUi.ToolbarDialog("Sign On", content, [cancel], [ok], true);
      dialog.PresentCentered(null, 10, true);
    },
    close() {
      dialog.Dismiss();
    },
  });
  // The figure is the time of open alone. The step close is timed too but left out of the result;
  // it takes the dialog away again, so that repeated opens don't pile up.
  return [{ name: "Open a dialog of the kit", value: times.open, unit: "ms", target: 16 }];
}
