/** What stands in forms, as scripts and hosts find it on `FormBuilder`. */
export { Button } from "./Button.ts";
export { Checkbox } from "./Checkbox.ts";
export { CollectionList } from "./CollectionList.ts";
export { DataStructureContainer } from "./DataStructureContainer.ts";
export { DataStructureGroup } from "./DataStructureGroup.ts";
export { DatePicker } from "./DatePicker.ts";
export { Image } from "./Image.ts";
export { ItemTemplate } from "./ItemTemplate.ts";
export { Label } from "./Label.ts";
export { LabeledControl } from "./LabeledControl.ts";
export { Panel } from "./Panel.ts";
export { QuickTextButton } from "./QuickTextButton.ts";
export { QuickTextPopUp } from "./QuickTextPopUp.ts";
export { SelectList } from "./SelectList.ts";
export { Survey } from "./Survey.ts";
export { TextBox } from "./TextBox.ts";
export { TextField } from "./TextField.ts";
