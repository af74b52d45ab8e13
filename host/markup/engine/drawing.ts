/** Draws the markup over the model: what is kept in one mesh for all, what is under the finger in another, with its handles. */
import { Group, type WebGLRenderer } from "three";
import { addDrawing } from "../../model/engine/drawings.ts";
import { viewports } from "../../model/viewports.ts";
import { type MarkupElement, packColor } from "../description.ts";
import { frameOf, handlesOf } from "../handles.ts";
import { markup } from "../index.ts";
import { inModel } from "../planes.ts";
import { onSymbolLoaded } from "./Atlas.ts";
import { type Dot, InkMesh, prepareInk } from "./InkMesh.ts";

const accent = packColor(20, 120, 235);
const white = packColor(255, 255, 255);
/** Above all that is kept. */
const draftLayer = 800_000;

/** Markup of flat views, and of those in space. */
class Sheet {
  readonly isFlat: boolean;
  readonly root = new Group();
  readonly #kept = new InkMesh();
  readonly #draft = new InkMesh();
  /** What has to be made anew before the next frame. */
  isKeptOld = true;
  isDraftOld = true;
  #replacedId: string | null = null;

  constructor(isFlat: boolean) {
    this.isFlat = isFlat;
    this.#draft.mesh.renderOrder = 1;
    this.root.matrixAutoUpdate = false;
    this.root.add(this.#kept.mesh, this.#draft.mesh);
  }

  update(): void {
    this.#updateKept();
    this.#updateDraft();
  }

  get #own(): MarkupElement | null {
    return markup.draft?.isFlat === this.isFlat ? markup.draft : null;
  }

  #updateKept(): void {
    const draft = this.#own;
    // A new one takes nobody's place.
    const replacedId = draft && markup.element(draft.id) ? draft.id : null;
    if (!this.isKeptOld && replacedId === this.#replacedId) return;
    this.isKeptOld = false;
    this.#replacedId = replacedId;
    this.#kept.set(
      markup.shownElements.filter(({ isFlat, id }) => isFlat === this.isFlat && id !== replacedId),
    );
  }

  #updateDraft(): void {
    if (!this.isDraftOld) return;
    this.isDraftOld = false;
    const draft = this.#own;
    const { selected } = markup;
    const held = draft?.id === selected?.id ? draft : selected;
    const isHeld = held !== null && held.isFlat === this.isFlat && markup.isShownElement(held.id);
    this.#draft.set(
      [...(isHeld ? [frameElement(held)] : []), ...(draft ? [draft] : [])],
      isHeld && markup.canEdit(held.id) ? dotsOf(held) : [],
      draftLayer,
    );
  }
}

/** Around the selected element. */
function frameElement(element: MarkupElement): MarkupElement {
  const [[left, bottom], , [right, top]] = frameOf(element);
  const margin = 5 * element.plane.pixelSize;
  return {
    id: "",
    type: "rectangle",
    isFlat: element.isFlat,
    plane: element.plane,
    points: [
      [left - margin, bottom - margin],
      [right + margin, top + margin],
    ],
    order: 0,
    info: {
      color: accent,
      transparency: 0,
      filled: 0,
      weight: 3,
      lineStyle: 5,
      lineStyleName: "5",
      description: "",
      imageFilePaths: [],
    },
  };
}

const dotsOf = (element: MarkupElement): Dot[] =>
  handlesOf(element).flatMap((handle) => {
    const at = inModel(element.plane, handle);
    return [
      { at, radius: 9, color: white },
      { at, radius: 7, color: accent },
    ];
  });

const sheets = [new Sheet(true), new Sheet(false)];

markup.onChange(({ about }) => {
  if (about !== "elements" && about !== "selection" && about !== "open" && about !== "tool") return;
  for (const sheet of sheets) {
    sheet.isKeptOld ||= about === "elements";
    sheet.isDraftOld = true;
  }
  viewports.redraw();
});
markup.onDraft(() => {
  for (const sheet of sheets) sheet.isDraftOld = true;
  viewports.redraw();
});
onSymbolLoaded(() => viewports.redraw());

const prepared = new WeakSet<WebGLRenderer>();

addDrawing(({ renderer, camera, display, isOnScreen }) => {
  if (!isOnScreen || !markup.file) return;
  const sheet = sheets[display.savedView.is3d ? 1 : 0];
  if (!prepared.has(renderer)) {
    // Else the first stroke would wait until the card has learnt how to draw it.
    renderer.compile(sheet.root, camera.camera);
    prepared.add(renderer);
  }
  sheet.update();
  prepareInk(camera);
  // Walls hide no markup.
  renderer.clearDepth();
  renderer.render(sheet.root, camera.camera);
});
