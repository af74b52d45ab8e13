import { FontWeight, type TextFieldReturnKeyType } from "../../framework/bridge/enums.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LabeledTextField } from "./LabeledTextField.ts";

/** A field in which people give a name or a password, with its caption also in the empty field. */
export function createSignOnField(
  label: string,
  returnKey: TextFieldReturnKeyType,
  sidePadding: number,
): LabeledTextField {
  const { SignOnForeground, SignOnInputBorder, SignOnInputForeground } = ColorScheme.current;
  const field = new LabeledTextField();
  field.Configure({
    label: { text: { text: label, color: SignOnForeground, weight: FontWeight.Bold } },
    input: {
      border: { color: SignOnInputBorder },
      text: { color: SignOnInputForeground, size: 16, padding: [sidePadding, 0, sidePadding, 0] },
    },
  });
  field.GetTextField().SetPlaceholderText(label);
  field.GetTextField().SetReturnKeyType(returnKey);
  return field;
}
