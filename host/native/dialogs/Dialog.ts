/**
 * A message with buttons, above everything else. It is the browser's own modal dialog, which keeps the focus inside. Only a
 * button ends it: Escape and the back button pick the one that cancels, a touch outside does nothing. The first button has the
 * focus, for those who use keys.
 */
import { HostObject } from "../../bridge/classes.ts";
import { appWindow } from "../device/appWindow.ts";
import { usesKeys } from "../input/usesKeys.ts";

export interface DialogButton {
  key: string;
  text: string;
  isCancel?: boolean;
}

/** Those on screen, the topmost last. */
const open: Dialog[] = [];

/** While one is on screen, the keys and the back button are its own. */
export const topDialog = (): Dialog | undefined => open.at(-1);

export class Dialog extends HostObject {
  readonly #dialog = document.createElement("dialog");
  readonly #title = document.createElement("h2");
  readonly #message = document.createElement("p");
  /** Between the message and the buttons. */
  #content: HTMLElement[] = [];
  readonly #buttons: DialogButton[];
  readonly #onPicked: (key: string) => void;

  constructor(buttons: DialogButton[], onPicked: (key: string) => void) {
    super();
    this.#buttons = buttons;
    this.#onPicked = onPicked;
  }

  setTitle(title: string): void {
    this.#title.textContent = title;
  }
  setMessage(message: string): void {
    this.#message.textContent = message;
  }
  setContent(content: HTMLElement): void {
    this.#content = [content];
  }

  show(): void {
    const card = document.createElement("div");
    card.tabIndex = -1;
    card.autofocus = !usesKeys();
    const buttons = document.createElement("div");
    buttons.append(...this.#buttons.map((button) => this.#createButton(button)));
    card.append(this.#title, this.#message, ...this.#content, buttons);
    const dialog = this.#dialog;
    dialog.append(card);
    dialog.role = "alertdialog";
    // Many have no title.
    dialog.ariaLabelledByElements = [this.#title.textContent ? this.#title : this.#message];
    dialog.ariaDescribedByElements = [this.#message];
    // Otherwise browsers close it themselves, without an answer.
    dialog.setAttribute("closedby", "none");
    dialog.addEventListener("cancel", (event) => event.preventDefault());
    // Beside the card nothing happens, not even to the focus.
    dialog.addEventListener("mousedown", (event) => {
      if (event.target === dialog) event.preventDefault();
    });
    appWindow.root.append(dialog);
    dialog.showModal();
    open.push(this);
  }

  #createButton(button: DialogButton): HTMLButtonElement {
    const element = document.createElement("button");
    element.textContent = button.text;
    element.autofocus = usesKeys() && button === this.#buttons[0];
    element.addEventListener("click", () => this.#pick(button));
    return element;
  }

  /** For the layer: the question has lost its meaning. */
  dismiss(): void {
    if (open.includes(this)) this.pressBack();
  }
  pressBack(): void {
    const only = this.#buttons.length === 1 ? this.#buttons[0] : undefined;
    const button = this.#buttons.find(({ isCancel }) => isCancel) ?? only;
    if (button) this.#pick(button);
  }

  #pick(button: DialogButton): void {
    open.splice(open.indexOf(this), 1);
    this.#dialog.close();
    this.#dialog.remove();
    this.#onPicked(button.key);
  }
}
