/** Drawing on a model with every tool, without the app around it. */
import { packColor } from "../markup/description.ts";
import { drawingTools } from "../markup/drawingTools.ts";
import { markup } from "../markup/index.ts";
import type { Look } from "../markup/Markup.ts";
import type { SampleScreen } from "./index.ts";
import { addRow, createNative } from "./model.ts";

const colors = [packColor(211, 10, 10), packColor(0, 120, 220), packColor(60, 150, 40)];
/**
 * As long as the list of colors, because the "Color" button moves both on by one: the first color
 * thus stays paired with the first symbol.
 */
const symbols = ["oxa_check", "oxa_valve", "oxa_warning"];

/**
 * Puts the viewport in place, then rows of buttons for the tools, the look and the views, and a
 * text field that stays hidden until the markup asks for text. Listeners are set before the view
 * is opened at the end, so that events from opening it find them.
 */
export const markupTools: SampleScreen = (container, ui) => {
  const { view: viewport, native } = createNative(ui, "PortableUiVylView");
  container.AddView(viewport);
  viewport.SetPlatformTargetId("viewport");
  // The buttons change this object in place, and look holds a reference to it. Assigning a new
  // object to a variable instead would leave look with the old settings.
  const info: NonNullable<Look["info"]> = { color: colors[0], weight: 10, symbolName: symbols[0] };
  const look: Look = { info, isSnapping: false };
  // Wraps around at the end: after 20 in [5, 10, 20] comes 5. A value that isn't in the list has
  // index -1 and so leads to the first entry.
  const next = <T>(values: readonly T[], value: T): T => values[(values.indexOf(value) + 1) % values.length];
  const button = (label: string, press: () => void): [string, string, () => void] => [label, label, press];

  // Each tool gets a function, not a copy, so a call to it while the tool runs returns the
  // settings as they are then.
  const tools = Object.keys(drawingTools).map((id) =>
    button(id.replace("Ostrel.Tool.", ""), () => markup.startTool(id, () => look)),
  );
  // Rounding up gives the first row the extra button when the count is odd: 9 tools split into 5
  // and 4.
  const half = Math.ceil(tools.length / 2);
  addRow(container, ui, 0, 44, tools.slice(0, half));
  addRow(container, ui, 32, 44, tools.slice(half));
  addRow(container, ui, 64, 44, [
    button("Select", () => markup.endTool()),
    button("Color", () => {
      info.color = next(colors, info.color);
      info.symbolName = next(symbols, info.symbolName);
    }),
    button("Weight", () => {
      info.weight = next([5, 10, 20], info.weight);
    }),
    button("Style", () => {
      // A style not yet set counts as 0, so the first press gives 1.
      info.lineStyle = next([0, 1, 2, 3, 4, 5, 6, 7], info.lineStyle ?? 0);
    }),
    button("Fill", () => {
      // The transparency is chosen from the value just set: 0.6 when filled, none when not.
      info.filled = info.filled ? 0 : 1;
      info.transparency = info.filled ? 0.6 : undefined;
    }),
    button("Snap", () => {
      look.isSnapping = !look.isSnapping;
    }),
    button("Undo", () => markup.undo()),
    button("Redo", () => markup.redo()),
  ]);
  addRow(container, ui, 96, 44, [
    ...[101, 201, 202, 203].map((id) => button(String(id), () => native.View_OpenView(id))),
    button("Delete", () => markup.selected && markup.delete(markup.selected.id)),
  ]);

  const field = new ui.MobileVylUiTextInputView();
  container.AddView(field);
  field.SetPlatformTargetId("text");
  field.SetWidth(300);
  field.SetHeight(36);
  field.AlignBottomToBottom(container, 12);
  field.AlignLeftToLeft(container, 12);
  field.SetBackgroundColor(255, 255, 255);
  field.Hide();
  // Holds what finishes the current text entry, and does nothing while there is none.
  let end = () => {};
  markup.onChange((event) => {
    if (event.about !== "text") return;
    const { entry } = event;
    // Cleared before the field hides, so that a blur caused by hiding it without an entry doesn't
    // accept the previous one.
    end = () => {};
    if (!entry) return field.Hide();
    field.SetText(entry.text);
    field.Show();
    field.SetFocus();
    field.OnChange = () => entry.type(field.GetUserInputText());
    end = () => {
      entry.accept(field.GetUserInputText());
      field.Hide();
    };
  });
  // The arrow looks up end at the time of the event. Passing end itself would bind the empty
  // function it holds now.
  field.OnBlur = () => end();
  field.OnReturnKeyPress = () => end();

  // Each model has a redline for this screen.
  const title = "Workbench";
  // Does nothing without a file or while a redline is open. Searching by title first means that a
  // repeated call takes up the existing redline instead of creating another.
  const edit = () => {
    if (!markup.file || markup.open) return;
    markup.edit((markup.redlines.find((redline) => redline.title === title) ?? markup.create(title)).id);
  };
  markup.isInEditor = true;
  // The microtask lets the running notification finish before edit creates or opens anything. The
  // conditions in edit are therefore checked at that later moment.
  markup.onChange(({ about }) => {
    if (about === "redlines") queueMicrotask(edit);
  });
  native.View_OpenView(101);
};
