/** The tool with which people pick a place on the map: each tap moves the mark, and the layer hears where it is. */
import { sendSignal } from "../../bridge/layer.ts";
import { addDrawing } from "../../model/engine/drawings.ts";
import { defineTool } from "../../model/tools.ts";
import { viewports } from "../../model/viewports.ts";
import { fromModel } from "./places.ts";
import { SymbolLayer } from "./SymbolLayer.ts";

const mark = new SymbolLayer(44, (context, side) => {
  const middle = side / 2;
  for (const [width, color] of [
    [14, "#ffffff"],
    [6, "#d92d20"],
  ] as const) {
    context.lineWidth = width;
    context.strokeStyle = color;
    context.beginPath();
    context.arc(middle, middle, side / 4, 0, 2 * Math.PI);
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ]) {
      context.moveTo(middle + (dx * side) / 8, middle + (dy * side) / 8);
      context.lineTo(middle + dx * (middle - 7), middle + dy * (middle - 7));
    }
    context.stroke();
  }
});

function showMark(places: [number, number][]): void {
  mark.setPlaces(places);
  viewports.redraw();
}
showMark([]);

addDrawing((context) => {
  if (context.isOnScreen) mark.draw(context);
});

/** In milliseconds: so long a tap may still be the second one of those that have opened the map. The layer doesn't count it either. */
const unseenTime = 800;
let startedAt = 0;

defineTool("Orvendel.Tool.ZOV.Select", {
  start() {
    startedAt = Date.now();
    showMark([]);
  },
  stop: () => showMark([]),
  onTap(viewport, place) {
    if (Date.now() - startedAt < unseenTime) return;
    const { x, y } = viewport.surfaceAt(place.x, place.y);
    showMark([[x, y]]);
    sendSignal("ZOV.Message.Signal.CoordinatesChanged", fromModel(x, y));
  },
});
