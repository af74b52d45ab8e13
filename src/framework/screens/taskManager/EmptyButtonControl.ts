/** Fills a cell of a grid panel that has no item. */
import { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";

export class EmptyButtonControl extends TaskManagerButtonControl {}
