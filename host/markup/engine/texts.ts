/** Has people type what a text says. It shows in its place meanwhile. */
import type { MarkupElement } from "../description.ts";
import { markup } from "../index.ts";

let isAsking = false;

/** A new element is kept with its first letters; an old one goes when nothing is left. */
export function askText(element: MarkupElement): void {
  const { text = "" } = element;
  let typed = text;
  isAsking = true;
  const end = () => {
    isAsking = false;
    markup.setDraft(null);
  };
  const withText = (text: string) => ({ ...(markup.element(element.id) ?? element), text });
  markup.setDraft(element);
  markup.askText({
    text,
    type(text) {
      if (!isAsking) return;
      typed = text;
      markup.setDraft({ ...element, text }, () => (text.trim() ? withText(text) : null));
    },
    accept(text = typed) {
      if (!isAsking) return;
      end();
      if (text.trim()) markup.put(withText(text));
      else markup.delete(element.id);
    },
    cancel() {
      if (isAsking) end();
    },
  });
}
