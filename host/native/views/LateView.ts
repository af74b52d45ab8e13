/**
 * A view's element is made when something needs it. Pages are built from the inside, so most views know by then how they are to
 * look, and get their element in one go. What a view goes through:
 * - noted: the layer says how it looks and what lies in it. There is no element yet.
 * - made: with the frame that brings it on the page, or when somebody asks for its `shell`, it gets an element with all of that.
 * - filled: the views that lie in it come into the element. Far down in a long page that is a moment later (`farOff.ts`).
 * - on the page: its parent has taken it.
 *
 * Controls that bring no element of their own therefore use `setStyle`, `setData` and `toggleClass`, never `element.style`: that makes
 * the element, and those of all that lies in it, too early.
 */
import type { NativeView } from "./NativeView.ts";
import { ViewProxy } from "./ViewProxy.ts";

/** An element of a view leads back to it. Elements inside a control may have none: look at their ancestors. */
export interface ViewElement extends HTMLElement {
  nativeView?: NativeView;
}

/** The styles that are set by name. */
export type Style = {
  [Name in keyof CSSStyleDeclaration]: CSSStyleDeclaration[Name] extends string ? Name : never;
}[keyof CSSStyleDeclaration] &
  string;

export type Styles = Partial<Record<Style, string>>;

export abstract class LateView extends ViewProxy {
  #shell: ViewElement | null;
  // As long as there is no element.
  #className: string;
  #styles: Styles = {};
  #data: Record<string, string> | null = null;
  /** Views that came before there was an element for them, in their order. */
  #inside: Set<NativeView> | null = null;

  constructor(shell: HTMLElement | null, className: string) {
    super();
    this.#shell = shell;
    this.#className = className;
    // Far cheaper than adding to the list of classes, which few elements have yet.
    if (shell) shell.className = `${className} ${shell.className}`.trim();
  }

  /** The element, with all in it. */
  get element(): ViewElement {
    const { shell } = this;
    if (this.#inside) this.fill();
    return shell;
  }
  /** The element itself. Something may still have to come into it. */
  get shell(): ViewElement {
    return this.#shell ?? this.#make();
  }
  get isMade(): boolean {
    return this.#shell !== null;
  }
  get isOnPage(): boolean {
    return this.#shell?.isConnected === true;
  }

  #make(): ViewElement {
    const shell = document.createElement("div") as ViewElement;
    this.#shell = shell;
    shell.className = this.#className;
    Object.assign(shell.style, this.#styles);
    if (this.#data) Object.assign(shell.dataset, this.#data);
    this.onMade(shell);
    return shell;
  }
  protected onMade(_shell: ViewElement): void {}

  protected setStyle(name: Style, value: string): void {
    if (this.#shell) this.#shell.style[name] = value;
    else this.#styles[name] = value;
  }

  protected setData(name: string, value: string): void {
    if (this.#shell) this.#shell.dataset[name] = value;
    else this.#data = { ...this.#data, [name]: value };
  }
  protected toggleClass(name: string, on: boolean): void {
    if (this.#shell) this.#shell.classList.toggle(name, on);
    else {
      const others = this.#className.split(" ").filter((other) => other !== name);
      this.#className = (on ? [...others, name] : others).join(" ");
    }
  }

  /** The view comes into the element as soon as there is one. */
  protected keep(view: NativeView): void {
    this.#inside ??= new Set();
    this.#inside.add(view);
  }
  protected letGo(view: NativeView): void {
    this.#inside?.delete(view);
  }
  get isFilled(): boolean {
    return this.#inside === null;
  }
  /** Those that are still to come, in their order. */
  protected get waiting(): NativeView[] {
    return [...(this.#inside ?? [])];
  }
  fill(): void {
    this.fillFirst(Number.POSITIVE_INFINITY);
  }
  /** The others go on waiting. */
  protected fillFirst(count: number): void {
    const { waiting } = this;
    this.#inside = null;
    for (const view of waiting.slice(0, count)) view.attach();
    if (count < waiting.length) this.#inside = new Set(waiting.slice(count));
  }
}
