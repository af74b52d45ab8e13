/**
 * A whole screen of the host's that shows a street map in place of the layer's views: with markers, marked regions, the user's own
 * place, and a choice of places. Whoever uses it replaces the hooks.
 */
import type { MapAnnotationColors, MapOverlayTypes, MapType } from "../bridge/enums.ts";
import { LOGI } from "../bridge/log.ts";
import { MobileVylUiViewContext, PlatformViewContextProxy } from "../bridge/MobileVylUiViewContext.ts";
import type { CallTypes, ProxyCalls } from "../bridge/ProxyTable.ts";

const text = "java.lang.String";
const calls = {
  GoToLocation: "double, double, double",
  ZoomToBounds: "double, double, double, double",
  PostAnnotation: `double, double, ${text}, ${text}, boolean, float`,
  SetOverlayTransparency: "double",
  GetOverlayTransparency: ["", "double"],
  AddRegionOverlay: `${text}, ${text}, int`,
  ChangeMapType: "int",
  RemoveAllAnnotations: "",
  RemoveAnnotation: text,
  RemoveAllOverlays: "",
  RemoveOverlay: text,
  SetSelectLocationEnabled: "boolean",
  SetUserLocationEnabled: "boolean",
} as const satisfies CallTypes;
const host = PlatformViewContextProxy as unknown as ProxyCalls<MobileVylUiViewContext, typeof calls>;

/** Of markers, by their colours, in degrees. */
const hues = [0, 120, 300];
/** Shows a part of a town. */
const usualZoom = 14;

export class MobileVylUiMapViewContext extends MobileVylUiViewContext {
  static override readonly PlatformViewContextClass: string = "com.quorvel.android.vyl.PortableUiMapFragment";

  static override _OnDefined(): void {
    for (const [name, types] of Object.entries<CallTypes[string]>(calls)) {
      const [argumentTypes, resultType] = typeof types === "string" ? [types] : types;
      PlatformViewContextProxy.DeclareFunction(name, argumentTypes, resultType);
    }
  }

  constructor(viewContextClass?: string | null) {
    super(viewContextClass);
    LOGI("Call context");
  }

  CenterMapAtLocation(latitude: number, longitude: number, zoom?: number | null): void {
    host.GoToLocation(this, latitude, longitude, zoom ?? usualZoom);
  }
  ZoomMapToBounds(latitude: number, longitude: number, latitudeSpan: number, longitudeSpan: number): void {
    host.ZoomToBounds(this, latitude, longitude, latitudeSpan, longitudeSpan);
  }
  ChangeMapType(type: MapType): void {
    host.ChangeMapType(this, type);
  }

  PostMarkerAtLocation(
    id: string,
    latitude: number,
    longitude: number,
    title: string,
    _showCustomView: boolean,
    color: MapAnnotationColors,
    isFirstPriority: boolean,
  ): void {
    host.PostAnnotation(this, latitude, longitude, id, title, isFirstPriority, hues[color] ?? 0);
  }
  RemoveMarker(id: string): void {
    host.RemoveAnnotation(this, id);
  }
  RemoveAllMarkers(): void {
    host.RemoveAllAnnotations(this);
  }

  /** The points are the host's. */
  CreateOverlay(points: unknown, id: string, type: MapOverlayTypes): void {
    host.AddRegionOverlay(this, JSON.stringify(points), id, type);
  }
  RemoveOverlay(id: string): void {
    host.RemoveOverlay(this, id);
  }
  RemoveAllOverlays(): void {
    host.RemoveAllOverlays(this);
  }
  SetOverlayTransparency(transparency: number): void {
    host.SetOverlayTransparency(this, transparency);
  }
  GetOverlayTransparency(): number | undefined {
    return host.GetOverlayTransparency(this);
  }

  SetSelectLocationEnabled(isEnabled: boolean): void {
    host.SetSelectLocationEnabled(this, isEnabled);
  }
  SetUserLocationEnabled(isEnabled: boolean): void {
    host.SetUserLocationEnabled(this, isEnabled);
  }

  // Hosts on this platform can't do these.
  ShowAnnotationDetails(_details: MobileVylUiViewContext): void {}
  DeselectAnnotation(): void {}

  // Hooks. What they get is the host's.

  OnAnnotationSelected(_marker: any): void {}
  OnUserLocationUpdated(_location: any): void {}
  OnRegionChanged(_region: any): void {}
  /** True when the choice was of use. */
  OnLocationSelected(_location: any): boolean {
    return false;
  }

  // What the host calls by name.

  _OnAnnotationSelected(text: string): void {
    this.OnAnnotationSelected(JSON.parse(text));
  }
  _OnUserLocationUpdated(text: string): void {
    this.OnUserLocationUpdated(JSON.parse(text));
  }
  _OnRegionChanged(text: string): void {
    this.OnRegionChanged(JSON.parse(text));
  }
  _OnLocationSelected(text: string): 1 | undefined {
    return this.OnLocationSelected(JSON.parse(text)) === true ? 1 : undefined;
  }
}
