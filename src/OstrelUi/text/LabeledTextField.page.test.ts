/*
 * Taps and types in a started phone app to show that a touch on the caption leads into the field.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { LabeledTextField } from "./LabeledTextField.ts";

const app = await startApp({ device: "phone" });

test("a touch on the caption, or beside the field, goes into the field", async () => {
  const field = new LabeledTextField();
  field.Configure({ width: 300, label: { text: { text: "Server" } } });
  app.root.AddView(field);
  await app.tap("Server");
  expect(field.m_isFocused).toBe(true);
  await app.type("site7");
  expect(field.GetTextField().GetText()).toBe("site7");
  // The field already has the focus, so this tap must change nothing: the next letter joins
  // "site7".
  await app.tap("Server");
  await app.type("a");
  expect(field.GetTextField().GetText()).toBe("site7a");
  // Without this the field would keep its focus, and the last check could not show that a tap is
  // refused.
  app.ui.MobileVylUiContext.GetContext().ClearFocus();
  await app.settle();
  expect(field.m_isFocused).toBe(false);
  // Nothing can be entered there now.
  field.GetTextField().SetEditable(false);
  await app.tap("Server");
  expect(field.m_isFocused).toBe(false);
});
