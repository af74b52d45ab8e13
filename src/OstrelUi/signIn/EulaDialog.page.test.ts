import { expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import type { MobileVylUiView } from "../../framework/ui.ts";
import { EulaAcceptDialog } from "./EulaAcceptDialog.ts";

const app = await startApp();

test("people see all of the sentence that they agree to, however narrow the screen and long the text", async () => {
  const dialog = new EulaAcceptDialog();
  app.root.AddView(dialog);
  dialog.AlignLeftToLeft(app.root);
  dialog.AlignTopToTop(app.root);
  dialog.SetHeight(600);
  const { m_panel: panel, m_sentence: sentence } = dialog;
  const place = (view: MobileVylUiView) => view.GetTopPosition() - panel.GetTopPosition();
  const english = sentence.GetText();
  for (const [width, text, isAbove] of [
    [360, english, true],
    [
      360,
      "Ich habe die Lizenzvereinbarung gelesen und verstanden und nehme sie in allen ihren Teilen an.",
      true,
    ],
    [1000, english, false],
  ] as const) {
    dialog.SetWidth(width);
    sentence.SetText(text);
    await vi.waitFor(() => {
      const { scrollHeight, clientHeight } = app.view("sentence");
      expect([sentence.GetHeight() > 0, scrollHeight <= clientHeight]).toEqual([true, true]);
      const end = place(sentence) + sentence.GetHeight();
      expect([place(sentence) >= 0, end <= panel.GetHeight() - (isAbove ? 54 : 0)]).toEqual([true, true]);
      expect(panel.GetHeight()).toBe(isAbove ? 54 + sentence.GetHeight() : 54);
    });
  }
});
