/*
 * Checks the link through a fake host that places views and records calls. The first test feeds
 * text sizes in and reads the button's size and the opened address; the second walks through
 * pointer states and compares text, underline and visibility.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { ButtonState, FontWeight } from "../../framework/bridge/enums.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";
import { OstrelUi } from "../OstrelUi.ts";

test("a link is as wide as its text, and opens its latest address", () => {
  const link = new OstrelUi.UrlLinkButton();
  host.place(link.m_textView.m_id, 0, 0, 90, 20);
  expect(link.IsWidthFixed()).toBe(false);
  link.GetWidthFromPlatformTarget();
  for (const width of [120, 60]) {
    host.place(link.m_textView.m_id, 0, 0, width, 20);
    expect([link.m_width, link.IsHeightFixed()]).toEqual([width, false]);
  }
  // Empties the record, so the check below covers both presses: the one without an address must
  // add no entry.
  host.take();
  link.OnPressGesture();
  for (const url of ["https://a.example", "https://b.example"]) link.SetUrl(url);
  link.OnPressGesture();
  expect(host.take("openUrl")).toEqual([["openUrl", "https://b.example"]]);
});

test("its underline has the text's colour and weight; on a desktop it shows under the pointer only", () => {
  // The spy has to be there before the link is made, because the constructor decides then whether
  // the underline hides.
  const isWpf = vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  const link = new OstrelUi.UrlLinkButton();
  link.Configure({ width: 80, text: { text: "Help", color: 0x112233ff } });
  const looks = () => [
    link.m_textView.m_textColor,
    link.m_underline.GetBackgroundColor(),
    link.m_underline.m_visible,
  ];
  expect(looks()).toEqual([0x112233ff, 0x112233ff, false]);
  link._AddState(ButtonState.MouseOver);
  const { BasicTextButtonHover } = OstrelUi.ColorScheme.current;
  expect(looks()).toEqual([BasicTextButtonHover | 0, BasicTextButtonHover | 0, true]);
  link._AddState(ButtonState.Pressed);
  // Both states go in one call, so the link falls straight back to its own colour.
  link._RemoveState(ButtonState.Pressed | ButtonState.MouseOver);
  expect(looks()).toEqual([0x112233ff, 0x112233ff, false]);
  isWpf.mockRestore();

  // Bold is tried first, so the second height shows that the line gets thin again.
  const heights = [FontWeight.Bold, FontWeight.Normal].map((weight) => {
    link.SetTextWeight(weight);
    return link.m_underline.m_height;
  });
  expect(heights).toEqual([2, 1]);
});
