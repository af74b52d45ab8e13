/** The map screen: a view context that shows a street map in place of the layer's views. */
import { notifyObject } from "../../bridge/layer.ts";
import type { GeoPoint, StreetMap } from "../../model/engine/StreetMap.ts";
import { loadModel } from "../../model/models.ts";
import { NativeView } from "../views/NativeView.ts";
import { ViewContext } from "../views/ViewContext.ts";
import { createWorkLine } from "./workLine.ts";

class MapView extends NativeView {
  /**
   * Does nothing until the map exists; MapContext then puts its own function here.
   */
  onSized: (width: number, height: number) => void = () => {};
  /**
   * Kept because the view may get its size while the engine is still loading. The map takes its
   * first size from here.
   */
  size = { width: 0, height: 0 };

  constructor() {
    super(undefined, true);
    this.element.classList.add("viewport", "street-map");
  }
  protected override onResized(width: number, height: number): void {
    this.size = { width, height };
    this.onSized(width, height);
  }
}

/**
 * Every command to the map goes through one work line, behind the step that loads it. Callers
 * therefore need not wait for the map before they place markers or move it.
 */
export class MapContext extends ViewContext {
  readonly #view = new MapView();
  readonly #do = createWorkLine("map");
  #map: StreetMap | null = null;
  #transparency = 0.5;

  override ViewContext_Add(): void {
    super.ViewContext_Add();
    this.#view.View_AddToParent(this.getView());
    this.#do(async () => {
      // Adding the context again keeps the map it has. A view that was destroyed before this
      // step's turn gets none, and nothing is loaded for it.
      if (this.#map || this.#view.destroyed) return;
      // The import at the top is for types alone, so the engine's code is fetched here, side by
      // side with the street model.
      const [{ StreetMap }, model] = await Promise.all([
        import("../../model/engine/StreetMap.ts"),
        loadModel("street"),
      ]);
      // What the map reports goes to the layer as JSON, under this context's id.
      const map = new StreetMap(this.#view.element, model, (operation, data) => {
        notifyObject(this.id, operation, JSON.stringify(data));
      });
      // Read after the loading, so that it is the latest size. Nothing is awaited from here until
      // onSized is set, so no resize can fall in between.
      const { width, height } = this.#view.size;
      map.picture.setSize(width, height);
      map.open();
      this.#view.onSized = (width, height) => map.picture.setSize(width, height);
      this.#map = map;
    });
  }

  override ViewContext_Remove(): void {
    super.ViewContext_Remove();
    this.#view.View_OnDestroy();
    // Takes its turn in the line, since the map may still be loading. Disposing at once would find
    // null and leave the map that is made a moment later.
    this.#do(() => this.#map?.dispose());
  }

  /**
   * Whether there is a map is asked when the command's turn comes, not when it is called. Without
   * one the command is dropped.
   */
  #run(command: (map: StreetMap) => void): void {
    this.#do(() => {
      if (this.#map) command(this.#map);
    });
  }

  ViewContext_GoToLocation(latitude: number, longitude: number, zoom: number): void {
    this.#run((map) => map.goTo({ latitude, longitude }, zoom));
  }
  ViewContext_ZoomToBounds(latitude: number, longitude: number, high: number, wide: number): void {
    this.#run((map) => map.zoomTo({ latitude, longitude }, high, wide));
  }
  ViewContext_PostAnnotation(
    latitude: number,
    longitude: number,
    id: string,
    title: string,
    _isFirst: boolean,
    hue: number,
  ): void {
    this.#run((map) => map.addMarker(id, { latitude, longitude }, title, hue));
  }
  ViewContext_RemoveAnnotation(id: string): void {
    this.#run((map) => map.removeMarker(id));
  }
  ViewContext_RemoveAllAnnotations(): void {
    this.#run((map) => map.removeAllMarkers());
  }
  ViewContext_AddRegionOverlay(points: string, id: string, type: number): void {
    // The points are parsed only when the turn comes, and not at all without a map.
    this.#run((map) => map.addRegion(id, JSON.parse(points) as GeoPoint[], type));
  }
  ViewContext_RemoveOverlay(id: string): void {
    this.#run((map) => map.removeRegion(id));
  }
  ViewContext_RemoveAllOverlays(): void {
    this.#run((map) => map.removeAllRegions());
  }
  ViewContext_SetOverlayTransparency(transparency: number): void {
    // Kept here as well, because the getter must answer at once, while the map may not be there
    // yet. Before the first call it answers 0.5.
    this.#transparency = transparency;
    this.#run((map) => map.setTransparency(transparency));
  }
  ViewContext_GetOverlayTransparency(): number {
    return this.#transparency;
  }
  ViewContext_ChangeMapType(type: number): void {
    this.#run((map) => map.setType(type));
  }
  ViewContext_SetSelectLocationEnabled(isEnabled: boolean): void {
    this.#run((map) => {
      map.canPick = isEnabled;
    });
  }
  ViewContext_SetUserLocationEnabled(isEnabled: boolean): void {
    this.#run((map) => map.showUser(isEnabled));
  }
}
