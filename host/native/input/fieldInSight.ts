/** A keyboard on the screen takes its room from the app. Whoever has just touched a field still sees it. */
import { queue } from "../../bridge/queue.ts";
import { keepOffsetsAround } from "../views/ScrollView.ts";
import { viewOf } from "./input.ts";

/** To be called after the window has its own listeners: the layer hears of the new size first. */
export function keepFieldInSight(): void {
  addEventListener("resize", () => queue.addAfterLayout("field in sight", showField));
}

function showField(): void {
  const field = document.activeElement;
  if (!field?.matches("input, textarea")) return;
  field.scrollIntoView({ block: "nearest" });
  const view = viewOf(field);
  if (view) keepOffsetsAround(view);
}
