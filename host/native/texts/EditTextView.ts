/**
 * A text that the user edits, in the browser's own field: keyboard, selection, paste and autofill are those that people know.
 * The layer hears of what the user does, not of what it does itself.
 */

import { language } from "../../bridge/language.ts";
import { callObject, notifyObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { nameByCaption } from "../controls/captions.ts";
import { appWindow } from "../device/appWindow.ts";
import { hideKeyboard } from "../input/keyboard.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { fillAround } from "../views/farOff.ts";
import type { Style, Styles } from "../views/LateView.ts";
import type { Size, ViewElement } from "../views/PlacedView.ts";
import { keepOffsetsAround } from "../views/ScrollView.ts";
import { type CaseTransformation, StyledTextView } from "./StyledTextView.ts";

type Field = HTMLInputElement | HTMLTextAreaElement;
type EarlyField = Partial<Pick<Field, "value" | "placeholder" | "enterKeyHint">>;

// By the layer's numbers.
const keyboards = ["", "numeric", "email", "url", "decimal", "tel"];
const returnKeys = ["", "go", "search", "send", "next", "done"];
/** Under these names browsers know what to fill in. */
const known = ["email", "url", "tel"];

// The part of the gravity for the height, and its values.
const vertical = 112;
const middle = 16;
const top = 48;
const bottom = 80;

const lineBreaks = ["insertLineBreak", "insertParagraph"];

/** A cursor at the end of the text needs room, too. */
const cursorWidth = 2;

/** Gets the focus as soon as it can. */
let wanted: EditTextView | null = null;

export class EditTextView extends StyledTextView {
  protected override readonly overflow = "safe";
  #madeField: Field | null = null;
  // As long as there is no field.
  #early: EarlyField = {};
  #earlyStyles: Styles = {};
  #isSingleLine = true;
  #isSecure = false;
  #keyboard = "";
  #place = middle;
  #isFocused = false;
  /** While one field takes the other's place, the focus only seems to go. */
  #isExchanging = false;
  /** The user has edited the text, and the layer hasn't heard of it yet. */
  #isAhead = false;
  /** The keyboard makes a word out of several keys. */
  #isComposing = false;
  #hint = "";

  constructor() {
    super("text-entry", 16, 8);
  }
  protected override onMade(shell: ViewElement): void {
    shell.append(this.#field);
    super.onMade(shell);
    nameByCaption(this);
  }

  get #field(): Field {
    return this.#madeField ?? this.#makeField();
  }
  #makeField(): Field {
    const field = document.createElement(this.#kindFor(this.text));
    Object.assign(field, this.#early);
    Object.assign(field.style, this.#earlyStyles);
    this.#madeField = field;
    return field;
  }
  #set<Name extends keyof EarlyField>(name: Name, value: EarlyField[Name] & string): void {
    if (this.#madeField) this.#madeField[name] = value;
    else this.#early[name] = value;
  }

  /** The browser styles fields far faster that take nothing from the element around them but what all texts do. */
  protected override setTextStyle(name: Style, value: string): void {
    if (this.#madeField) this.#madeField.style[name] = value;
    else this.#earlyStyles[name] = value;
  }

  /** One listener for all fields hears of each event: a form has hundreds of them. */
  hear(event: Event): void {
    switch (event.type) {
      case "focusin":
      case "focusout":
        this.#onFocus(event as FocusEvent);
        break;
      case "keydown":
        this.#onKey(event as KeyboardEvent);
        break;
      // For inputs in Safari, which has no "beforeinput" there. Others send none once the key press is refused.
      case "keypress":
        if ((event as KeyboardEvent).key === "Enter") this.#onReturnKey(event);
        break;
      case "beforeinput":
        if (lineBreaks.includes((event as InputEvent).inputType)) this.#onReturnKey(event);
        break;
      case "input":
        this.#writePoint();
        this.contentChanged();
        this.#isAhead = true;
        // At once when possible: what the layer makes of it is then in the same frame.
        queue.enter("text changed", () => this.#tellChange());
        break;
      case "compositionstart":
        this.#isComposing = true;
        break;
      case "compositionend":
        this.#isComposing = false;
        if (this.#isAhead) queue.enter("text changed", () => this.#tellChange());
        break;
      case "click":
        if (event.target === this.element) this.#field.focus();
    }
  }

  #onFocus({ type, relatedTarget }: FocusEvent): void {
    const isFocused = type === "focusin";
    // The field keeps the focus while the user is in another window.
    const isAway = !isFocused && document.activeElement === this.#field;
    if (this.#isExchanging || isAway || isFocused === this.#isFocused) return;
    // Safari would go on typing here when something has covered the field, and nothing else has the focus.
    if (!isFocused && !relatedTarget) getSelection()?.removeAllRanges();
    this.#isFocused = isFocused;
    notifyObject(this.id, isFocused ? "_OnFocus" : "_OnBlur");
  }

  #tellChange(): void {
    // Characters replaced by masks would be taken for the beginning of the word that the keyboard still composes.
    if (this.#isComposing && callObject(this.id, "IsSecureTextEntrySet", "Boolean") === true) return;
    this.#isAhead = false;
    callObject(this.id, "_OnChange", "Boolean");
  }

  /** Where nothing can be typed, the browser would scroll the page: but these keys open lists there. */
  #onKey(event: KeyboardEvent): void {
    const field = this.#field;
    const hasMore = field.localName === "textarea" && field.scrollHeight > field.clientHeight;
    if (field.readOnly && !hasMore && [" ", "ArrowUp", "ArrowDown"].includes(event.key))
      event.preventDefault();
  }
  /** Numbers have a point, whatever the keyboard for them writes. */
  #writePoint(): void {
    const field = this.#field;
    if (
      !language.typesComma ||
      !["numeric", "decimal"].includes(this.#keyboard) ||
      !field.value.includes(",")
    )
      return;
    const place = field.selectionStart;
    field.value = field.value.replaceAll(",", ".");
    field.setSelectionRange(place, place);
  }
  #onReturnKey(event: Event): void {
    // Keys come also where nothing can be typed.
    if (!this.#isSingleLine || this.#field.readOnly) return;
    event.preventDefault();
    queue.enter("return key", () => callObject(this.id, "_OnReturnKeyPress", "Boolean"));
  }

  /**
   * Browsers fill in and hide the text of inputs only. But those drop line feeds, also stored ones: a single line that has
   * any stays in a text area.
   */
  #kindFor(text: string): "input" | "textarea" {
    return this.#isSecure || (this.#isSingleLine && !/[\r\n]/.test(text)) ? "input" : "textarea";
  }
  #chooseField(text: string): void {
    const kind = this.#kindFor(text);
    const old = this.#madeField;
    if (!old || kind === old.localName) return;
    const field = document.createElement(kind);
    for (const { name, value } of old.attributes) field.setAttribute(name, value);
    field.value = old.value;
    this.#isExchanging = true;
    old.replaceWith(field);
    this.#madeField = field;
    if (this.#isFocused) field.focus();
    this.#isExchanging = false;
  }

  get text(): string {
    return this.#madeField ? this.#madeField.value : (this.#early.value ?? "");
  }
  /** A text that the layer sets while it doesn't know the user's newest letters would undo them. It hears of them next. */
  setText(text: string): void {
    if (this.#isAhead || text === this.text) return;
    this.#chooseField(text);
    this.#set("value", text);
    this.contentChanged();
  }
  /** A field's text can be selected anyway. */
  setTextIsSelectable(): void {}
  /** An input has its text in the middle, as far as it goes. */
  override setGravity(gravity: number): void {
    super.setGravity(gravity);
    const place = gravity & vertical;
    if (place === this.#place) return;
    this.#place = place;
    this.toggleClass("at-top", place === top);
    this.toggleClass("at-bottom", place === bottom);
  }
  setHint(text: string): void {
    if (text === this.#hint) return;
    this.#hint = text;
    this.#set("placeholder", text);
  }
  setSingleLine(isSingleLine: boolean): void {
    if (isSingleLine === this.#isSingleLine) return;
    this.#isSingleLine = isSingleLine;
    this.#chooseField(this.text);
    this.contentChanged();
  }
  /** Without a case of its own, the text is taken as it is typed: no capitals are added. */
  override setTransformationMethod(transformation: CaseTransformation | null): void {
    super.setTransformationMethod(transformation);
    this.#field.autocapitalize = transformation ? "" : "none";
  }

  // Selection. There is one while the user is in the field.

  getSelectionStart(): number {
    return this.#isFocused ? (this.#field.selectionStart ?? -1) : -1;
  }
  getSelectionEnd(): number {
    return this.#isFocused ? (this.#field.selectionEnd ?? -1) : -1;
  }
  View_SetTextSelectionIndices(start: number, end: number): void {
    if (start >= 0) this.#field.setSelectionRange(start, end);
  }

  // Keyboard.

  View_RequestKeyboardOpen(): void {
    this.#field.inputMode = this.#keyboard;
    layoutPass.attachNow();
    this.#takeFocus();
    // What has no parent yet will be on the page then.
    wanted = this.#isFocused ? null : this;
    if (wanted) layoutPass.afterNext(() => this.#focusIfWanted());
  }
  #focusIfWanted(): void {
    if (wanted !== this) return;
    wanted = null;
    this.#takeFocus();
  }
  #takeFocus(): void {
    fillAround(this);
    this.#field.focus();
    keepOffsetsAround(this);
  }
  View_RequestKeyboardClose(): void {
    if (wanted === this) wanted = null;
    if (this.#isFocused) hideKeyboard();
  }
  View_TextInputViewSetKeyboardType(kind: number): void {
    this.#keyboard = keyboards[kind] ?? "";
    this.#field.inputMode = this.#keyboard;
    this.#field.autocomplete = known.includes(this.#keyboard) ? (this.#keyboard as AutoFill) : "";
  }
  View_TextInputViewSetReturnKeyType(kind: number): void {
    this.#set("enterKeyHint", returnKeys[kind] ?? "");
  }
  View_TextInputViewDisableAutoCorrection(): void {
    this.#field.spellcheck = false;
    this.#field.setAttribute("autocorrect", "off");
  }

  // What may be typed, and how it shows.

  View_TextInputViewSetSecureTextEntry(isSecure: boolean): void {
    this.#isSecure ||= isSecure;
    this.#chooseField(this.text);
    this.#field.setAttribute("type", isSecure ? "password" : "text");
  }
  View_SetUserInputCharacterLimit(limit: number): void {
    if (limit >= 0) this.#field.maxLength = limit;
    else this.#field.removeAttribute("maxlength");
  }
  View_SetEditable(isEditable: boolean): void {
    this.#field.readOnly = !isEditable;
  }
  View_EnableScroll(scrolls: boolean): void {
    this.#field.style.overflow = scrolls ? "" : "hidden";
  }

  // Its natural size is its text's, though the field itself always fills the view.

  protected override get adaptsToWidth(): boolean {
    return !this.#isSingleLine;
  }
  override knownContentSize(): Size | null {
    if (this.#kindFor(this.text) !== "input") return null;
    return { width: this.#naturalWidth(), height: this.lineHeight + this.paddingY };
  }
  override copyContent(width = this.#naturalWidth()): HTMLElement {
    const copy = super.copyContent(width);
    (copy.firstElementChild as HTMLElement).style.height = "0";
    return copy;
  }
  override readContentSize(copy: HTMLElement): Size {
    const { width } = super.readContentSize(copy);
    return { width, height: (copy.firstElementChild as HTMLElement).scrollHeight };
  }
  #naturalWidth(): number {
    const lines = (this.text || this.#hint).split("\n").map((line) => this.widthOf(line));
    return Math.ceil(Math.max(...lines)) + cursorWidth + this.paddingX;
  }
}

const heard = [
  "focusin",
  "focusout",
  "keydown",
  "keypress",
  "beforeinput",
  "input",
  "compositionstart",
  "compositionend",
  "click",
] as const;

/** Once, before others listen to the page. */
export function listenToTextEntries(): void {
  for (const type of heard) {
    appWindow.root.addEventListener(type, (event) => {
      const entry = (event.target as Element).closest<ViewElement>(".text-entry")?.nativeView;
      if (entry instanceof EditTextView) entry.hear(event);
    });
  }
}
