/** What somebody who walks through a model reads: where he looks, how far up or down, and how high he stands. */
import { language } from "../../bridge/language.ts";
import { hostText } from "../../bridge/strings.ts";
import { NativeView } from "../views/NativeView.ts";

/**
 * The order matters: a name's place times 90 is its angle on the dial, and the name is also the
 * key of its text.
 */
const directions = ["north", "east", "south", "west"] as const;

function draw(name: string, attributes: Record<string, string>, parent: Element, text = ""): SVGElement {
  // SVG elements need their namespace; one made by createElement would not be drawn.
  const element = document.createElementNS("http://www.w3.org/2000/svg", name);
  for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
  element.textContent = text;
  parent.append(element);
  return element;
}

/** None takes touches: on a phone they lie over the sticks. */
abstract class ReadoutView extends NativeView {
  /**
   * Subclasses draw into this. What is drawn later lies on top.
   */
  protected readonly picture: SVGElement;

  constructor(className: string, viewBox: string) {
    super();
    this.element.classList.add("readout", className);
    this.picture = draw("svg", { viewBox }, this.element);
  }
}

/** A dial that turns under a mark. The angle is the way one looks, clockwise from north. */
export class CompassView extends ReadoutView {
  readonly #dial: SVGElement;
  readonly #text: SVGElement;
  #angle = 0;

  constructor() {
    super("compass-dial", "-100 -100 200 200");
    draw("circle", { r: "96", class: "plate" }, this.picture);
    this.#dial = draw("g", {}, this.picture);
    // There are 24 ticks. Each is drawn at the top, from the rim inwards, and then turned into
    // place; those at multiples of 45 degrees are twice as long.
    for (let degrees = 0; degrees < 360; degrees += 15) {
      const length = degrees % 45 === 0 ? 12 : 6;
      const at = `rotate(${degrees})`;
      draw("path", { d: `M0-92v${length}`, transform: at, class: "tick" }, this.#dial);
    }
    for (const [i, name] of directions.entries()) {
      const attributes = { y: "-60", transform: `rotate(${i * 90})`, class: i === 0 ? "north" : "" };
      draw("text", attributes, this.#dial, hostText(name));
    }
    draw("path", { d: "M0-98l-8-0 8 14 8-14z", class: "mark" }, this.picture);
    this.#text = draw("text", { y: "-36", class: "value" }, this.picture);
    this.View_CompassSetCompassAngle(0);
  }

  View_CompassSetCompassAngle(angle: number): void {
    this.#angle = angle;
    // The dial turns against the viewer. At 90 it is turned by -90, which brings the east letter
    // from the right up to the mark.
    this.#dial.setAttribute("transform", `rotate(${-angle})`);
    // Rounded before the remainder is taken, so that 359.6 reads 0° and not 360°. A negative angle
    // keeps its sign.
    this.#text.textContent = `${Math.round(angle) % 360}°`;
  }
  View_CompassGetCompassAngle(): number {
    // The angle as it was set, neither rounded nor brought into one turn.
    return this.#angle;
  }
}

/** A horizon that sinks when one looks up. */
export class EyeView extends ReadoutView {
  readonly #horizon: SVGElement;
  readonly #text: SVGElement;
  #angle = 0;

  constructor() {
    super("eye-angle", "0 0 160 64");
    draw("path", { d: "M16 32Q48 4 80 32 48 60 16 32Z", class: "plate" }, this.picture);
    draw("circle", { cx: "48", cy: "32", r: "9", class: "pupil" }, this.picture);
    this.#horizon = draw("path", { d: "M4 32h88", class: "mark-line" }, this.picture);
    this.#text = draw("text", { x: "122", y: "39", class: "value" }, this.picture);
    this.View_EyeSetVerticalAngle(0);
  }

  View_EyeSetVerticalAngle(angle: number): void {
    this.#angle = angle;
    // Three degrees move the line by one unit, and it stops 26 units from the middle, within the
    // picture's height of 64. At 30 it is 10 lower; at 90 it would be 30 and is held at 26. The
    // number beside it is not limited.
    this.#horizon.setAttribute("transform", `translate(0 ${Math.min(Math.max(angle / 3, -26), 26)})`);
    this.#text.textContent = `${Math.round(angle)}°`;
  }
  View_EyeGetVerticalAngle(): number {
    return this.#angle;
  }
}

/**
 * These names are keys of the values and also the endings of the methods added at the end.
 */
type Elevation = "MaxElevation" | "MinElevation" | "CurrentElevation" | "AlternateElevation";

/** A scale from the lowest to the highest point, with a mark at one's own height. */
export class ElevationIndicatorView extends ReadoutView {
  readonly #values: Record<Elevation, number> = {
    MaxElevation: 0,
    MinElevation: 0,
    CurrentElevation: 0,
    AlternateElevation: 0,
  };
  /**
   * Under max, mid and min for the scale, and under the elevation's name for the two marks.
   */
  readonly #texts: Record<string, SVGElement> = {};
  readonly #marks: Record<string, SVGElement> = {};
  #label = "";
  #hasAlternate = false;

  constructor() {
    super("elevation-scale", "0 0 200 214");
    // 21 ticks, 10 units apart, from 7 at the top to 207 at the bottom. The first, middle and last
    // are longer, and the three numbers stand beside them.
    for (let i = 0; i <= 20; i++) {
      draw("path", { d: `M${i % 10 === 0 ? 100 : 108} ${7 + i * 10}H118`, class: "tick" }, this.picture);
    }
    draw("path", { d: "M118 7v200", class: "tick" }, this.picture);
    for (const [name, y] of Object.entries({ max: 12, mid: 112, min: 212 })) {
      this.#texts[name] = draw("text", { x: "94", y: String(y), class: "end" }, this.picture);
    }
    for (const name of ["CurrentElevation", "AlternateElevation"]) {
      // Mark and number share a group, so that one transform moves both.
      const mark = draw("g", { class: name === "CurrentElevation" ? "current" : "alternate" }, this.picture);
      draw("path", { d: "M120 0l10-6v12z", class: "mark" }, mark);
      this.#texts[name] = draw("text", { x: "134", y: "5" }, mark);
      this.#marks[name] = mark;
    }
    // Has to come last: it writes to all five texts and moves both marks.
    this.#update();
  }

  /** What stands on flat ground is at the bottom. */
  #update(): void {
    const { MaxElevation: highest, MinElevation: lowest } = this.#values;
    const write = (name: string, value: number) => {
      // toFixed writes a point in every language, so it is exchanged for the language's own mark.
      this.#texts[name].textContent = `${value.toFixed(1).replace(".", language.decimalMark)}${this.#label}`;
    };
    write("max", highest);
    write("mid", (highest + lowest) / 2);
    write("min", lowest);
    for (const name of ["CurrentElevation", "AlternateElevation"] as const) {
      const value = this.#values[name];
      const isBetween = value > lowest && highest > lowest;
      // The share of the way up, held between 0 and 1. With a scale from 10 to 30, a value of 15
      // gives 0.25 and the mark stands at 207 - 50 = 157. The test for a higher lowest point also
      // keeps the division from having zero below it.
      const share = value > highest ? 1 : isBetween ? (value - lowest) / (highest - lowest) : 0;
      write(name, value);
      this.#marks[name].setAttribute("transform", `translate(0 ${207 - share * 200})`);
    }
    this.#marks.AlternateElevation.style.display = this.#hasAlternate ? "" : "none";
  }

  set(name: Elevation, value: number): void {
    this.#values[name] = value;
    // A first value is enough to show the second mark. After it has been switched off, the next
    // value shows it again.
    this.#hasAlternate ||= name === "AlternateElevation";
    this.#update();
  }
  get(name: Elevation): number {
    return this.#values[name];
  }

  View_ElevationIndicatorSetElevationLabel(label: string): void {
    this.#label = label;
    this.#update();
  }
  View_ElevationIndicatorGetElevationLabel(): string {
    return this.#label;
  }
  View_ElevationIndicatorEnableAlternateElevation(isEnabled: boolean): void {
    this.#hasAlternate = isEnabled;
    this.#update();
  }
}

/**
 * The eight setters and getters differ only in their name, so they are put on the prototype in a
 * loop. The type does not know them, hence the cast.
 */
const functions = ElevationIndicatorView.prototype as unknown as Record<string, unknown>;
for (const name of ["MaxElevation", "MinElevation", "CurrentElevation", "AlternateElevation"] as const) {
  // A function and not an arrow, because this must be the view on which it is called.
  functions[`View_ElevationIndicatorSet${name}`] = function (this: ElevationIndicatorView, value: number) {
    this.set(name, value);
  };
  functions[`View_ElevationIndicatorGet${name}`] = function (this: ElevationIndicatorView) {
    return this.get(name);
  };
}
