/** Draws the symbols over the model. A tap on one selects it, before anything that lies under it. */
import { Vector3 } from "three";
import { findImage } from "../../images/index.ts";
import { addDrawing } from "../../model/engine/drawings.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import { session } from "../../model/session.ts";
import { extendDefaultTool, type Place } from "../../model/tools.ts";
import { viewports } from "../../model/viewports.ts";
import type { MapSymbol } from "../InspectionMap.ts";
import { inspectionMap } from "../index.ts";
import { toModel } from "./places.ts";
import { type Painter, SymbolLayer, scaleOf } from "./SymbolLayer.ts";

const size = 28;
/** From the symbol's edge, in pixels. */
const reach = { finger: 9, mouse: 1 };

/**
 * The picture must be decoded before it is drawn, or the canvas stays empty. SymbolLayer waits for
 * this promise before it renews its texture.
 */
const paintImage =
  (name: string): Painter =>
  async (context, side) => {
    const image = new Image();
    image.src = findImage(name)?.url ?? "";
    await image.decode();
    context.drawImage(image, 0, 0, side, side);
  };
const ring = new SymbolLayer(size + 14, (context, side) => {
  context.beginPath();
  context.arc(side / 2, side / 2, side / 2 - 6, 0, 2 * Math.PI);
  context.fillStyle = "#ffffffcc";
  context.fill();
  context.lineWidth = 8;
  context.strokeStyle = "#1478eb";
  context.stroke();
});

/**
 * By the image's name. A layer stays when its last symbol goes: update then gives it an empty
 * list, which hides it.
 */
const layers = new Map<string, SymbolLayer>();

function update(): void {
  const { shown, selected } = inspectionMap;
  const placesOf = (symbols: readonly MapSymbol[]) => symbols.map(({ place }) => toModel(place));
  for (const { kind } of shown) {
    if (!layers.has(kind.image)) layers.set(kind.image, new SymbolLayer(size, paintImage(kind.image)));
  }
  for (const [image, layer] of layers)
    layer.setPlaces(placesOf(shown.filter(({ kind }) => kind.image === image)));
  ring.setPlaces(placesOf(selected ? [selected] : []));
  viewports.redraw();
}
inspectionMap.onChange(update);
// Layers hold places relative to the open model's origin, so another model needs them reckoned
// anew.
session.onChange((change) => {
  if (change === "model") update();
});
update();

addDrawing((context) => {
  if (!context.isOnScreen || context.display.savedView.is3d || inspectionMap.symbols.length === 0) return;
  const scale = scaleOf(context.camera, size);
  // The ring comes first, since without a depth test whatever is drawn later covers it. The common
  // scale keeps it 1.5 times as wide as its symbol.
  ring.draw(context, scale);
  for (const layer of layers.values()) layer.draw(context, scale);
});

function findAt({ camera }: Viewport, { x, y }: Place, isMouse: boolean): MapSymbol | null {
  let nearest: MapSymbol | null = null;
  // At full size a finger may be 14 + 9 = 23 pixels from the centre, at half size 7 + 9 = 16.
  // Afterwards this is the least distance so far; at a tie the later symbol wins.
  let least = (size / 2) * scaleOf(camera, size) + (isMouse ? reach.mouse : reach.finger);
  for (const symbol of inspectionMap.shown) {
    const place = camera.project(new Vector3(...toModel(symbol.place), 0));
    const away = place ? Math.hypot(place.x - x, place.y - y) : Number.POSITIVE_INFINITY;
    if (away > least) continue;
    least = away;
    nearest = symbol;
  }
  return nearest;
}

extendDefaultTool((tool) => ({
  ...tool,
  onTap(viewport, place, isMouse) {
    const symbol = viewport.camera.is3d ? null : findAt(viewport, place, isMouse);
    // Told of null too, when a tap hits no symbol or the view is in 3D; just then the usual tool
    // gets the tap as well.
    inspectionMap.onTapped(symbol);
    if (!symbol) tool.onTap?.(viewport, place, isMouse);
  },
}));
