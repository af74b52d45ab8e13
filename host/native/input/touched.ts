/** Marks the control or the row that a finger or the mouse is on. Browsers by themselves do it for the mouse alone. */
const felt = ".switch, .seek-bar, .row > [role=button], .picker-rows .row";

export function showTouches(): void {
  let touched: Element | null = null;
  const mark = (element: Element | null) => {
    touched?.classList.remove("touched");
    touched = element;
    touched?.classList.add("touched");
  };
  addEventListener("pointerdown", ({ target }) => mark((target as Element).closest(felt)), { capture: true });
  for (const end of ["pointerup", "pointercancel"]) addEventListener(end, () => mark(null));
}
