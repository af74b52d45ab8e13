/*
 * Drives the text inputs against a recorded host whose field is played by two variables, the text
 * that shows and its selection. A test changes that text as a user would, reports it through
 * `_OnChange`, and compares what shows with the real text and the changes handed to the owner. The
 * cases cover masking, the return key, the selection, values that are no text and the background
 * while editing is off. The last ones follow the password field, which passes its work to an inner
 * text field or a desktop box.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  MobileVylUiContext,
  MobileVylUiFormattedTextView,
  MobileVylUiPasswordField,
  MobileVylUiPlatformInterface,
  MobileVylUiTextField,
  MobileVylUiTextInputView,
  MobileVylUiTheme,
  MobileVylUiThemeConfiguration,
} from "../ui.ts";

/** What the host's field holds: one text with its selection, whatever view asks. */
let shown: string;
/**
 * Start and end, as places in `shown`; equal values are a plain cursor.
 */
let selection: [number, number];

// The answers are replaced as a whole before a test, so one that swaps `setText` for its own does
// not affect the next.
beforeEach(() => {
  shown = "";
  selection = [0, 0];
  host.answers = {
    setText: (text: string) => {
      shown = text;
    },
    getEditTextValue: () => shown,
    getSelectionStart: () => selection[0],
    getSelectionEnd: () => selection[1],
    View_SetTextSelectionIndices: (...indices: [number, number]) => {
      selection = indices;
    },
  };
});

/** Replaces the part between the two places, as typing over a selection does, and reports it. */
function edit(view: MobileVylUiTextInputView, start: number, end: number, text = ""): unknown {
  // With "ab" showing, `edit(view, 1, 1, "x")` leaves "axb" and the cursor at 2, behind what was
  // typed. Both must be in place before `_OnChange`, as the view reads them from the host.
  shown = shown.slice(0, start) + text + shown.slice(end);
  selection = [start + text.length, start + text.length];
  return view._OnChange();
}

const create = (ViewClass = MobileVylUiTextInputView, text = "") => {
  const view = new ViewClass();
  view.SetText(text);
  const changes: string[] = [];
  // Attached after the first `SetText`, so the starting text is not among the changes. The real
  // text is recorded, not the masks.
  view.OnChange = () => changes.push(view.GetUserInputText());
  return { view, changes };
};

test("the real text follows every edit of its masks", () => {
  // The places count in the masked text. For "abcd" with 1, 3 and "x", the host goes from four
  // masks to "●x●", and the view has to work out "axd". A typed mask character adds nothing, while
  // one that was in the text from the start is kept.
  const cases: Array<[text: string, start: number, end: number, typed: string, expected: string]> = [
    ["", 0, 0, "a", "a"],
    ["ab", 1, 1, "x", "axb"],
    ["ab", 2, 2, "xyz", "abxyz"],
    ["abcd", 3, 4, "", "abc"],
    ["abcd", 1, 2, "", "acd"],
    ["abcd", 1, 3, "", "ad"],
    ["abcd", 1, 3, "x", "axd"],
    ["abcd", 0, 4, "xy", "xy"],
    ["a", 0, 1, "", ""],
    ["ab", 1, 1, "●", "ab"],
    ["a●b", 3, 3, "c", "a●bc"],
  ];
  for (const [text, start, end, typed, expected] of cases) {
    const { view, changes } = create(MobileVylUiTextInputView, text);
    view.SetSecureTextEntry(true);
    edit(view, start, end, typed);
    // One edit gives exactly one change, although the view also writes new masks to the host.
    expect([view.GetUserInputText(), changes]).toEqual([expected, [expected]]);
    expect(shown).toBe("●".repeat(expected.length));
    // Taking the masks away shows whether the real text was kept, and not merely its length.
    view.SetSecureTextEntry(false);
    expect(view.GetText()).toBe(expected);
  }
});

test("a mask counts as one only where masking put it", () => {
  // This view is not masked. The ● stored by `SetText` stays through an edit, while the one typed
  // into "ab" is taken out again.
  const { view } = create(MobileVylUiTextInputView, "a●b");
  edit(view, 3, 3, "c");
  expect([shown, view.GetUserInputText()]).toEqual(["a●bc", "a●bc"]);
  view.SetText("ab");
  edit(view, 1, 1, "●");
  expect([shown, view.GetUserInputText()]).toEqual(["ab", "ab"]);
});

test("what is typed just before masking is switched on is kept", () => {
  const { view } = create();
  // The host's text changes without a report, so the view has to read it before it puts a mask
  // over it.
  shown = "a";
  view.SetSecureTextEntry(true);
  expect([shown, view.GetUserInputText()]).toEqual(["●", "a"]);
});

test("only a line feed that came with the edit is the return key", () => {
  // In the last row "abc" and the line feed arrive in one edit: the key is pressed once, the feed
  // is removed and "abc" still counts as a change. In the row before it the feed is all that came,
  // so the text is back where it was and no change is told.
  const cases: Array<[stored: string, typed: string, shown: string, pressed: number, changed: boolean]> = [
    ["x\ny", "a", "x\nya", 0, true],
    ["x\r\ny", "a", "x\r\nya", 0, true],
    ["x\ny", "\n", "x\ny", 1, false],
    ["", "abc\n", "abc", 1, true],
  ];
  for (const [stored, typed, expected, presses, changed] of cases) {
    const { view, changes } = create(MobileVylUiTextField, stored);
    let pressed = 0;
    view.OnReturnKeyPress = () => {
      pressed += 1;
      return true;
    };
    edit(view, stored.length, stored.length, typed);
    expect([shown, pressed, changes.length > 0]).toEqual([expected, presses, changed]);
  }
  // The plain input view has no such rule: the line feed is part of its text.
  const { view, changes } = create();
  edit(view, 0, 0, "\n");
  expect([shown, changes]).toEqual(["\n", ["\n"]]);
});

test("a text that the return key's hook sets stays", () => {
  const { view, changes } = create(MobileVylUiTextField, "hello");
  // The hook empties the field while the edit is still being handled. The view must not write
  // "hello" back afterwards, and the hook's true is what `edit` returns.
  view.OnReturnKeyPress = () => {
    view.SetText("");
    return true;
  };
  expect(edit(view, 5, 5, "\n")).toBe(true);
  expect([shown, view.GetUserInputText(), changes]).toEqual(["", "", []]);
});

test("on a host that also reports what the layer sets, only what a hook sets is a change", () => {
  // The first answer is held apart because `host.answers.setText` is replaced below; calling it by
  // that name would make the new one call itself.
  const { setText } = host.answers;
  const tellOfSetTexts = (view: MobileVylUiTextInputView) => {
    host.answers.setText = (text) => {
      setText?.(text);
      view._OnChange();
    };
  };
  const { view } = create();
  view.SetSecureTextEntry(true);
  tellOfSetTexts(view);
  const changes: string[] = [];
  view.OnChange = () => {
    changes.push(view.GetUserInputText());
    // The condition limits this to the first change, as the text set here is itself reported and
    // would otherwise set it again without end.
    if (changes.length === 1) view.SetText("set");
  };
  // "a" is typed and the hook answers with "set", which gives two changes. The masks that the view
  // writes are reported by this host as well, yet must not appear in the list.
  edit(view, 0, 0, "a");
  expect([changes, shown]).toEqual([["a", "set"], "●●●"]);

  // A stored line feed is no return key.
  const field = new MobileVylUiTextField();
  // The same kind of host for a text field: `SetText` leads to a report with a line feed in it,
  // which nobody typed.
  tellOfSetTexts(field);
  const onReturnKey = vi.fn(() => true);
  field.OnReturnKeyPress = onReturnKey;
  field.SetText("x\ny");
  expect([shown, onReturnKey.mock.calls]).toEqual(["x\ny", []]);
});

test("the selection stays within the text that shows", () => {
  const { view } = create(MobileVylUiTextInputView, "hello");
  selection = [5, 5];
  // Empties the record, so the calls taken below come from the two `SetText` calls alone.
  host.take();
  view.SetText("ab");
  view.SetText("");
  // The selection at 5 is moved to 2, the end of "ab". For the empty text no call is expected.
  expect(host.take("View_SetTextSelectionIndices")).toEqual([["View_SetTextSelectionIndices", 2, 2]]);

  // A host that cuts texts at the character limit.
  host.answers.setText = (text: string) => {
    shown = text.slice(0, 3);
  };
  // The limit has to come from what the host kept: "hello" becomes "hel", so the cursor goes to 3
  // and not to 5.
  selection = [5, 5];
  view.SetText("hello");
  expect([view.GetUserInputText(), selection]).toEqual(["hel", [3, 3]]);
});

test("the cursor stays where a return key was taken out again", () => {
  const { view } = create(MobileVylUiTextField, "abcd");
  view.OnReturnKeyPress = () => true;
  // The host holds "ab", the feed and "cd" with the cursor at 3. With the feed gone the cursor
  // belongs at 2 again.
  edit(view, 2, 2, "\n");
  expect([shown, selection]).toEqual(["abcd", [2, 2]]);
});

test("a number is taken as its text, and what is missing as none", () => {
  // Parsed data is untyped, so a number, a null and the missing `hint` get past the compiler as
  // they might in an owner's code.
  const data = JSON.parse('{"port": 8080, "none": 0, "name": null}');
  for (const isMasked of [false, true]) {
    const { view } = create();
    view.SetSecureTextEntry(isMasked);
    view.SetText(data.port);
    // Place 4 is the end of "8080", so the number must have become a text of four characters
    // before the edit.
    edit(view, 4, 4, "1");
    expect(view.GetUserInputText()).toBe("80801");
    view.SetText(data.none);
    // Zero is falsy, so this fails if a missing value is detected by truth instead of by null or
    // undefined.
    expect(view.GetUserInputText()).toBe("0");
    view.SetText(data.name);
    expect(view.GetUserInputText()).toBe("");
  }
  host.take();
  create().view.SetPlaceholderText(data.hint);
  new MobileVylUiFormattedTextView().SetText(data.name);
  expect(host.take("setHint", "View_SetRichText").map((call) => call.at(-1))).toEqual(["", ""]);
});

test("a background set while the text cannot be edited appears afterwards", () => {
  const { view } = create();
  // `| 0` turns the colour into a signed 32-bit number, here -16776961. The green below is under
  // 2^31 and stays the same without it.
  const red = 0xff0000ff | 0;
  host.take();
  view.SetEditable(false);
  view.SetBackgroundColor(red);
  view.SetEditable(true);
  // While editing is off the host shows 0. The red set meanwhile is held back and sent when
  // editing is on again, so two calls are expected and not three.
  expect(host.take("View_SetBackgroundColor")).toEqual([
    ["View_SetBackgroundColor", 0],
    ["View_SetBackgroundColor", red],
  ]);

  // One that is set in between isn't taken back by being told once more that the text can be edited.
  const green = 0x00ff00ff;
  view.SetBackgroundColor(green);
  view.SetEditable(true);
  expect(view.m_backgroundColor).toBe(green);

  // Nor is the colour of a press one to come back to.
  view.SetPointerDownBackgroundColor(red);
  view.SetEditable(false);
  // Code 0 starts a press and code 2 ends it. Editing is turned off before the press and on after
  // it, and green must return, not the red of the press.
  for (const code of [0, 2]) {
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(code, 1, 1, 0, view.GetId(), 1, 1, 1);
  }
  view.SetEditable(true);
  expect(view.m_backgroundColor).toBe(green);
  // Also when a press is what makes the text editable, or ends that.
  const press = (code: number) =>
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(code, 1, 1, 0, view.GetId(), 1, 1, 1);
  // Here the change falls between start and end of a press, so red has to stay until the press is
  // over. Green is checked after both directions.
  for (const editable of [false, true]) {
    press(0);
    view.SetEditable(editable);
    expect(view.m_backgroundColor).toBe(red);
    press(2);
  }
  expect(view.m_backgroundColor).toBe(green);
});

test("a password field hides what is typed, and hands on what its text field reports", () => {
  const field = new MobileVylUiPasswordField();
  const inner = field.m_textField as MobileVylUiTextField;
  // The inner field is told once, by the constructor, without the owner asking for it.
  expect([field.IsSecureTextEntrySet(), host.take("View_TextInputViewSetSecureTextEntry")]).toEqual([
    true,
    [["View_TextInputViewSetSecureTextEntry", true]],
  ]);
  field.SetText("secret");
  // The host's text is "secret" itself and not masks, since the text field leaves the hiding to
  // the host.
  expect([field.GetText(), shown]).toEqual(["secret", "secret"]);
  field.OnChange = () => "changed";
  field.OnBlur = () => "left";
  // The first two results come from hooks set after construction, which shows that they are looked
  // up late. The false is the password field's own default for the return key.
  expect([edit(inner, 6, 6, "s"), inner._OnBlur(), inner._OnReturnKeyPress()]).toEqual([
    "changed",
    "left",
    false,
  ]);

  field._OnDestroy();
  // Destroying the control destroys the text field too. Its blur then gives false and no longer
  // the "left" of the owner's hook.
  expect([inner.__destroyed, field.m_textField, inner._OnBlur()]).toEqual([true, null, false]);
});

test("a theme of the class styles a password field from its beginning", () => {
  const theme = new MobileVylUiTheme();
  theme.GetConfiguration = () => new MobileVylUiThemeConfiguration([]);
  // The size can reach the text field only once it exists, so 21 arrives through the
  // `ReapplyThemes` at the end of the constructor.
  theme.Reapply = (view) => (view as MobileVylUiPasswordField).SetTextSize(21);
  MobileVylUiPasswordField.AddTheme(theme);
  expect(new MobileVylUiPasswordField().m_textField?.GetTextSize()).toBe(21);
  // The theme belongs to the class, so left in place it would style the password fields of later
  // tests as well.
  MobileVylUiPasswordField.RemoveTheme(theme);
});

test("on a desktop host, passwords go to a box of its own", () => {
  const box: Record<string, unknown> = {};
  // Plays the desktop's property access: "Content" leads to the box itself, and other names read
  // or write an entry of it, whatever the target.
  const property = (name: string) => ({
    Get: () => (name === "Content" ? box : box[name]),
    Set: (_target: unknown, value: unknown) => {
      box[name] = value;
    },
  });
  const desktop = MobileVylUiPlatformInterface.GetWpfInterface();
  // Has to come before the field is made, because its constructor decides there whether to add the
  // box.
  vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  const field = new MobileVylUiPasswordField();
  vi.spyOn(desktop, "GetClass").mockReturnValue({ GetProperty: property } as never);
  vi.spyOn(desktop, "GetEnum").mockReturnValue({ GetValue: (name: string) => name } as never);
  field.SetText("secret");
  field.SetTextSize(14);
  field.SetTextAlignment(2);
  expect(field.GetText()).toBe("secret");
  // Alignment 2 ends as "Center", since the enum above hands back the name it is asked for. The
  // password is in the box, which `GetText` prefers.
  expect(box).toEqual({ Password: "secret", FontSize: 14, HorizontalContentAlignment: "Center" });

  host.take();
  field.SetEditable(false);
  field.SetBackgroundColor(1, 2, 3);
  field.SetEditable(true);
  // Turning editing off sends 0, and so does the colour set meanwhile. Turning it on sends 1, 2, 3
  // packed with a full last byte, 0x010203ff.
  expect(host.take("View_SetPasswordBackgroundColor").map(([, color]) => color)).toEqual([0, 0, 0x010203ff]);
  field.OnChange = () => "changed";
  // The box's report takes the same way out as the text field's, through the owner's `OnChange`.
  expect(field.m_passwordControlWpf?._OnPasswordChanged()).toBe("changed");
  vi.restoreAllMocks();
});
