/*
 * Checks that a skipped sign-on can be taken up again from the picker, with a tile on show and
 * without one. Each round opens the dialog through the handler that the picker was given and
 * closes it with the back key.
 */
import { expect, test, vi } from "vitest";
import "../../test/support/kitHost.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { giveBackKeyToOverlays } from "../OstrelUi/dialogs/overlays.ts";
import { _SetupSkippedSignOn, KtpLoginDialog } from "./KtpLoginDialog.ts";

const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();

test("a sign-on that was skipped is offered on the model's tile, and kept for a tile that isn't shown", () => {
  const response = { modelInfo: { srcPath: "/a.vyl" }, error: "No credentials" };
  const options = { promptText: "Sign on", resultCallback: vi.fn() };
  const tile = { OnSignOn: vi.fn() };
  for (const shown of [tile, null]) {
    const m_picker = { SetChangeSetsError: vi.fn(() => shown), SetChangeSetsOnSignOn: vi.fn() };
    _SetupSkippedSignOn({ m_picker }, response, options);
    expect(m_picker.SetChangeSetsError).toHaveBeenCalledWith("/a.vyl", "No credentials", true);
    m_picker.SetChangeSetsOnSignOn.mock.calls[0][1]();
    const dialog = screen?.GetViews().at(-1);
    expect(dialog).toBeInstanceOf(KtpLoginDialog);
    // Back is what Cancel is.
    expect([giveBackKeyToOverlays(), dialog?.__destroyed]).toEqual([true, true]);
  }
  // Both dialogs share the same options, so the callback has run once for each, with false.
  expect(options.resultCallback.mock.calls.map(([isOk]) => isOk)).toEqual([false, false]);
  // The shown tile's handler has been replaced by the real one.
  expect(vi.isMockFunction(tile.OnSignOn)).toBe(false);
  // Without a picker this must simply return.
  _SetupSkippedSignOn({}, response, options);
});
