/*
 * Configures views of several kinds and compares their fields with the given values, and in places
 * also the calls that reached the fake host. Those calls are cleared before each test, and again
 * wherever building a view would add its own.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import {
  FontWeight,
  HorizontalAlignment,
  LineBreakMode,
  VerticalAlignment,
} from "../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiButtonControl,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiGridView,
  MobileVylUiTextField,
  MobileVylUiTextView,
} from "../../framework/ui.ts";

beforeEach(() => {
  host.take();
});

test("only the values that are there are set, and null is one of them", () => {
  const view = new MobileVylUiContainerView();
  view.SetBackgroundColor(0x112233ff);
  host.take();
  view.Configure({});
  // An undefined width counts as left out, and a container has no use for a text block, so the
  // host hears nothing.
  view.Configure({ width: undefined, text: { text: "for others" } } as object);
  expect(host.take()).toEqual([]);
  // The priority of 0 is a value like others and has to arrive.
  view.Configure({
    width: 30,
    border: { width: 2 },
    corner: { radius: 4 },
    margin: [1, 2, 3, 4],
    drawerPriority: 0,
  });
  expect(view).toMatchObject({ m_width: 30, m_borderWidth: 2, m_cornerRadius: 4, m_drawerPriority: 0 });
  expect(view.m_margin).toEqual([1, 2, 3, 4]);
  expect(view.GetBackgroundColor()).toBe(0x112233ff);
  view.Configure({ background: null });
  expect(view.GetBackgroundColor()).toBe(0);
});

test("a text takes its look, and only a label its line break", () => {
  const text = {
    text: "Valve 7",
    size: 20,
    weight: FontWeight.Bold,
    alignment: HorizontalAlignment.Center,
    padding: [1, 2, 3, 4],
    lineBreakMode: LineBreakMode.WordWrap,
  } as const;
  const label = new MobileVylUiTextView();
  const field = new MobileVylUiTextField();
  for (const view of [label, field]) {
    view.Configure({ height: 30, text });
    expect(view).toMatchObject({ m_height: 30, m_textSize: 20, m_textWeight: FontWeight.Bold });
    expect(view).toMatchObject({ m_textAlignment: HorizontalAlignment.Center, m_textPadding: [1, 2, 3, 4] });
  }
  // The field got the same block but keeps its own line break mode.
  expect([label.m_lineBreakMode, field.m_lineBreakMode]).toEqual([
    LineBreakMode.WordWrap,
    LineBreakMode.TruncateTail,
  ]);
});

test("a button's title is centred, its icon white and 24 wide unless told otherwise", () => {
  const button = new MobileVylUiButton();
  // A colour without a title or an image name creates neither label nor icon.
  button.Configure({ title: { color: 0x112233ff }, icon: { color: 5 } });
  expect([button.GetLabelView(), button.GetIconView()]).toEqual([null, null]);
  const icon = { icon: "a.png", height: 30 };
  button.Configure({ title: { title: "Go", color: 0x112233ff }, icon });
  expect(button.GetLabelView()).toMatchObject({ m_text: "Go", m_textSize: 18, m_textColor: 0x112233ff });
  // The defaults are written into the caller's own object, while the given height of 30 stays.
  expect(icon).toEqual({ icon: "a.png", color: 0xffffffff, width: 24, height: 30 });
  expect(button.GetIconView()).toMatchObject({ m_width: 24, m_height: 30 });
});

test("a native button takes presses always; the presets overwrite what they set", () => {
  const isWpf = vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform");
  const button = new MobileVylUiButtonControl();
  host.take();
  button.Configure({});
  // Even an empty block registers the press listener.
  expect(host.take()).toEqual([["setViewOnClickListener", expect.anything()]]);
  const args = { width: 100, title: { title: "GPS" } };
  button.ConfigureSmallHudButton(args);
  // The preset wins over the caller's width of 100, and the change shows in the caller's object.
  expect(args).toMatchObject({ width: 52, height: 52, background: 0x80, corner: { radius: 8 } });
  expect(button).toMatchObject({ m_width: 52, m_borderWidth: 1 });
  // Off the desktop the title gets no size unless one is given.
  expect(button.GetTextView()?.m_textSize).toBe(0);

  isWpf.mockReturnValue(true);
  button.Configure({ title: { title: "GPS" } });
  // The block names no background, so on the desktop the preset's translucent one is replaced.
  expect(button.GetBackgroundColor()).toBe(0x2a2f34ff);
  expect(button.GetTextView()).toMatchObject({
    m_textSize: 20,
    m_textVerticalAlignment: VerticalAlignment.Middle,
  });
  // The context is shared, so later tests would otherwise run as on the desktop.
  isWpf.mockRestore();
});

test("a list takes its measures", () => {
  const grid = new MobileVylUiGridView();
  grid.Configure({
    rowHeight: 50,
    columnWidth: 60,
    verticalSpacing: 7,
    minimumHorizontalSpacing: 8,
    selectionType: 2,
  });
  expect(grid).toMatchObject({
    m_rowHeight: 50,
    m_columnWidth: 60,
    m_verticalSpacing: 7,
    m_selectionType: 2,
  });
});
