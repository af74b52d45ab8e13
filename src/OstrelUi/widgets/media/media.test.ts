/*
 * Checks the rich text box and the spinner by the calls that reach a test host. Platform answers
 * are mocked on the one shared context, so each test has to give them back when it ends.
 */
import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/kitHost.ts";
import { mobilevyl } from "../../../framework/bridge/nameSpace.ts";
import { publish } from "../../../framework/publish.ts";
import { MobileVylUiContext } from "../../../framework/ui.ts";
import { MobileVylUiActivityIndicatorView } from "./MobileVylUiActivityIndicatorView.ts";
import { MobileVylUiRichTextBoxView } from "./MobileVylUiRichTextBoxView.ts";

const context = MobileVylUiContext.GetContext();
/**
 * Both answers must change: the spinner makes no native view while IsAndroidPlatform is true,
 * whatever IsWpfPlatform says.
 */
function asDesktop() {
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
}
afterEach(() => vi.restoreAllMocks());

test("links of a rich text send JSON; what is none is dropped; a view that is gone hears nothing", () => {
  const view = new MobileVylUiRichTextBoxView();
  const heard = vi.spyOn(view, "OnJsonReceived");
  const send = (text: string) => mobilevyl.s_objectInterfaces.get(view.m_id)?.(text);
  // "%7B" decodes to a lone brace, which JSON.parse rejects, and "%E0%A4%A" is cut short, so
  // decodeURIComponent throws. Both errors are caught, and the host still gets true.
  expect([send("%7B%22a%22%3A1%7D"), send("%7B"), send("%E0%A4%A")]).toEqual([true, true, true]);
  expect(heard.mock.calls).toEqual([[{ a: 1 }]]);
  view._OnDestroy();
  expect(send("1")).toBeUndefined();
});

test("rich text and the kit's own spinner are the desktop's; elsewhere nothing shows", () => {
  const names = () => host.take().map(([name]) => name);
  const use = () => {
    const text = new MobileVylUiRichTextBoxView();
    const spinner = new MobileVylUiActivityIndicatorView();
    // Drops the calls made while the views were built, so that those of the next two lines remain.
    names();
    text.SetText("<b>a</b>");
    spinner.StartAnimating();
    return [names(), text.m_text, spinner.GetColor()];
  };
  expect(use()).toEqual([[], "<b>a</b>", false]);
  asDesktop();
  publish({}, { MobileVylUiRichTextBoxView });
  expect(use()).toEqual([["View_RichTextBoxSetText", "StartAnimating"], "<b>a</b>", false]);
});
