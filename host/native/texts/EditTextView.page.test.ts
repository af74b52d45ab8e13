/*
 * Taps and types into text entries on a real page and compares what the layer's hooks heard with
 * what the browser's field holds. The helper that adds a view wraps four of its hooks, so that the
 * calls land in one shared list in the order they came. The tests drop the lines of their
 * preparation, act as a user or as the program, and then compare the list. One app serves all
 * tests, so it is unloaded and the list replaced before each.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { cdp } from "vitest/browser";
import { TextFieldKeyboardType } from "../../../src/framework/bridge/enums.ts";
import { startApp } from "../../../test/support/app.ts";
import { language } from "../../bridge/language.ts";

const app = await startApp();
const { ui } = app;
type Input = InstanceType<typeof ui.MobileVylUiTextInputView>;

/** What the layer's hooks heard, as "field event text". */
let heard: string[];

beforeEach(async () => {
  await app.unload();
  // Emptied after the unloading, so that nothing it still reports gets into the next test's list.
  heard = [];
});

function add<T extends Input>(id: string, view: T, top = 0): T {
  app.root.AddView(view);
  view.SetPlatformTargetId(id);
  view.SetDimensions(200, 40);
  view.SetTopInset(top);
  for (const event of ["OnFocus", "OnBlur", "OnChange", "OnReturnKeyPress"] as const) {
    const hook = view[event];
    view[event] = () => {
      // An empty text leaves just "second OnFocus". Blanks and line feeds at the end of a text are
      // cut off as well.
      heard.push(`${id} ${event} ${view.GetUserInputText()}`.trimEnd());
      // The wrapped hook still runs on the view, and its answer goes back to the layer.
      return hook.call(view);
    };
  }
  return view;
}

/** The browser's own field in the view. */
const field = (id: string) => app.view(id).firstElementChild as HTMLInputElement;
/** As the user pastes it. */
const paste = async (text: string) => {
  // Goes through the browser's editing, so the field sends its input events. Setting the value
  // would send none.
  document.execCommand("insertText", false, text);
  await app.settle();
};

test("who taps another field has left the first one before its row hears of the tap", async () => {
  add("first", new ui.MobileVylUiTextField());
  const second = add("second", new ui.MobileVylUiTextField(), 50);
  second.OnPointerUp = () => {
    heard.push("second OnPointerUp");
    return false;
  };
  await app.tap("first");
  await app.type("a");
  heard = [];
  await app.tap("second");
  expect(heard).toEqual(["first OnBlur a", "second OnFocus", "second OnPointerUp"]);
});

test("a field tells of the focus and of each edit, and of nothing that the program does", async () => {
  const first = add("first", new ui.MobileVylUiTextField());
  const second = add("second", new ui.MobileVylUiTextField(), 50);
  first.SetText("a");
  await app.tap("first");
  // The cursor stands behind the "a". A field without the focus has no selection and answers -1.
  expect(first.GetTextSelectionStart()).toBe(1);
  expect(second.GetTextSelectionStart()).toBe(-1);
  await app.type("b{Enter}");
  first.SetText("abc");
  // Where nothing can be typed the key means something else.
  first.SetEditable(false);
  await app.type("{Enter}");
  // The focus is reported even when the program moves it, since the browser's own focus events are
  // what counts. Texts set by the program leave no OnChange.
  second.SetFocus();
  await app.type("x");
  expect(heard).toEqual([
    "first OnFocus a",
    "first OnChange ab",
    "first OnReturnKeyPress ab",
    "first OnBlur abc",
    "second OnFocus",
    "second OnChange x",
  ]);
});

test("a field can have the focus before it is on the page", async () => {
  const view = new ui.MobileVylUiTextField();
  // The view has no parent yet, so this attempt fails. It is remembered and made again after the
  // next layout pass.
  view.SetFocus();
  add("late", view);
  await app.type("a");
  // Closing the keyboard leaves the focus where it is, and closing it twice changes nothing more.
  view.RequestKeyboardClose();
  view.RequestKeyboardClose();
  expect(document.activeElement).toBe(field("late"));
  expect(field("late").inputMode).toBe("none");
  // The tap brings the keyboard back without a second OnFocus, because the field never lost the
  // focus.
  await app.tap("late");
  expect(field("late").inputMode).toBe("");
  expect(heard).toEqual(["late OnFocus", "late OnChange a"]);
});

test("where people write a comma before decimals, a field for numbers has the point all the same", async () => {
  language.typesComma = true;
  // The setting is shared by the whole page, so it is put back even when the test fails.
  onTestFinished(() => {
    language.typesComma = false;
  });
  const number = add("number", new ui.MobileVylUiTextField());
  number.SetKeyboardType(TextFieldKeyboardType.Decimal);
  add("text", new ui.MobileVylUiTextField(), 50);
  await app.tap("number");
  // The comma goes between 1 and 5 and becomes a point, "1.5". The cursor must stay behind that
  // point for the 2 to give "1.25"; at the end it would give "1.52".
  await app.type("15{ArrowLeft},2");
  await app.tap("text");
  await app.type("1,5");
  // Leaves out the changes to "1" and "15".
  expect(heard.filter((line) => line.includes("Change")).slice(2)).toEqual([
    "number OnChange 1.5",
    "number OnChange 1.25",
    "text OnChange 1",
    "text OnChange 1,",
    "text OnChange 1,5",
  ]);
});

test("of several fields, the one that was asked last has the keyboard", async () => {
  const first = add("first", new ui.MobileVylUiTextField());
  await app.settle();
  // This one never gets onto the page. Its wish for the focus lasts only until the next field
  // asks.
  new ui.MobileVylUiTextField().SetFocus();
  const second = add("second", new ui.MobileVylUiTextField(), 50);
  second.SetFocus();
  second.RequestKeyboardClose();
  expect(field("second").inputMode).toBe("none");
  first.SetFocus();
  // Lets the layout pass run, after which an older wish could still take the focus away.
  await app.settle();
  expect(document.activeElement).toBe(field("first"));
});

test("masks stand for what is typed, wherever", async () => {
  const view = add("masked", new ui.MobileVylUiTextInputView());
  view.SetSecureTextEntry(true);
  await app.tap("masked");
  // The cursor goes back to 2, x comes and goes, the second Backspace takes the b, and y lands at
  // 1: "aycd" with the cursor at 2.
  await app.type("abcd{ArrowLeft}{ArrowLeft}x{Backspace}{Backspace}y");
  expect([view.GetUserInputText(), view.GetText(), view.GetTextSelectionStart()]).toEqual([
    "aycd",
    "●●●●",
    2,
  ]);
  // Selects "yc", which z replaces. The letters behind the masks must change at the same places.
  view.SetTextSelectionIndices(1, 3);
  await app.type("z");
  expect(view.GetUserInputText()).toBe("azd");
  view.SetSecureTextEntry(false);
  expect(field("masked").value).toBe("azd");
});

test("a word that the keyboard composes is masked when it is finished", async () => {
  const view = add("masked", new ui.MobileVylUiTextInputView());
  view.SetSecureTextEntry(true);
  await app.tap("masked");
  for (const text of ["a", "ab", "abc"]) {
    // Each call replaces the whole unfinished word, as a composing keyboard does.
    await cdp().send("Input.imeSetComposition", {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
    await app.settle();
  }
  // Ends the composition. Only now may the layer hear of the change and put its masks in.
  await cdp().send("Input.insertText", { text: "abc" });
  await app.settle();
  expect([view.GetUserInputText(), view.GetText()]).toEqual(["abc", "●●●"]);
});

test("a text of one line stands at the top or at the bottom when asked", async () => {
  const { Top, Bottom } = ui.enums.VerticalAlignment;
  const view = add("high", new ui.MobileVylUiTextField());
  view.SetHeight(100);
  for (const [alignment, top] of [
    [Top, 0],
    [Bottom, 74],
  ] as const) {
    view.SetTextVerticalAlignment(alignment);
    await app.settle();
    // The field is one line of 18 and 8 of padding high, 26 in all, so at the bottom it begins at
    // 100 - 26 = 74.
    const { offsetTop, offsetHeight } = field("high");
    expect([offsetTop, offsetHeight]).toEqual([top, 26]);
  }
  // The field begins at 74 now, so this tap hits the view above it, which must hand the focus on.
  await app.tap({ x: 50, y: 10 });
  expect(document.activeElement).toBe(field("high"));
});

test("stored line feeds and dots survive an edit of a single line", async () => {
  const view = add("field", new ui.MobileVylUiTextField());
  view.SetText("a●\r\nb");
  await app.tap("field");
  // The browser counts "\r\n" as one line feed, so 4 is the end of the text.
  view.SetTextSelectionIndices(4, 4);
  await app.type("c");
  expect(heard).toEqual(["field OnFocus a●\r\nb", "field OnChange a●\nbc"]);
  expect(document.activeElement).toBe(field("field"));

  // Without a line feed the text area gives way to an input, which must take over the focus for
  // the paste to arrive.
  view.SetText("");
  heard = [];
  await paste("d\n");
  // The pasted line feed must not count as the return key.
  expect(heard).toEqual(["field OnChange d"]);
});

test("several lines take the return key as text", async () => {
  const view = add("lines", new ui.MobileVylUiTextInputView());
  view.SetIsMultiline(true);
  // The fixed height has to go before the view can follow its text.
  view.UnsetHeight();
  view.GetHeightFromPlatformTarget();
  await app.settle();
  const { height } = app.frame("lines");
  await app.tap("lines");
  await app.type("a{Enter}b");
  expect(view.GetText()).toBe("a\nb");
  // It is as high as its text.
  expect(app.frame("lines").height).toBe(height + 18);
});

test("limits, read-only texts and passwords are the browser's own", async () => {
  const view = add("field", new ui.MobileVylUiTextField());
  view.SetUserInputCharacterLimit(3);
  await app.tap("field");
  await app.type("abcd");
  view.SetEditable(false);
  await app.type("{Backspace}");
  expect(view.GetText()).toBe("abc");
  // The limit holds for what the user types, not for what the program sets.
  view.SetText("a longer one");
  expect(view.GetText()).toBe("a longer one");

  view.SetSecureTextEntry(true);
  // Here the browser hides the letters, so the layer's text stays readable instead of turning into
  // masks.
  expect([field("field").type, view.GetText()]).toEqual(["password", "a longer one"]);
  view.SetSecureTextEntry(false);
  await app.settle();
  expect([field("field").type, document.activeElement]).toEqual(["text", field("field")]);
  expect(heard.filter((line) => line.includes("OnBlur"))).toEqual([]);
});
