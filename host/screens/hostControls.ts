/** What the host does for controls of the layout files that aren't tool bars. Others define theirs here, by their class. */
import type { Request } from "./LayerObject.ts";

/** Changes an option of an item on the tool bars of the same screen. */
export type SetItemOption = (itemId: string, optionId: string, value: unknown) => void;

export interface HostControl {
  /** Goes to the layer with what the layout file says, when it makes the control. */
  options(): object;
  /** Answers what the control asks. Nobody waits for it. */
  answer(request: Request, setItemOption: SetItemOption): void;
}

const controls = new Map<string, HostControl>();

export function defineControl(classId: string, control: HostControl): void {
  controls.set(classId, control);
}
export const findControl = (classId: string): HostControl | undefined => controls.get(classId);
