/** Puts a text on the clipboard. */

export function copyText(text: string): void {
  if (navigator.clipboard) {
    navigator.clipboard.writeText(text).catch(() => console.warn("The browser refused the clipboard"));
  } else {
    copySelected(text);
  }
}

/** Pages that aren't secure can only copy what is selected. */
function copySelected(text: string): void {
  const focused = document.activeElement;
  const area = document.createElement("textarea");
  area.value = text;
  // Else the keyboard shows.
  area.readOnly = true;
  area.style.position = "fixed";
  document.body.append(area);
  area.select();
  if (!document.execCommand("copy")) console.warn("The browser refused the clipboard");
  area.remove();
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
}
