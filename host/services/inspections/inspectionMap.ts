/** Inspections, works and streets on the map: what a tap on them tells the layer, and what the layer asks of the picture. */
import { sendSignal } from "../../bridge/layer.ts";
import type { Place } from "../../inspections/description.ts";
import type { MapSymbol } from "../../inspections/InspectionMap.ts";
import { inspectionMap, inspections } from "../../inspections/index.ts";
import { describeSite, placeOfWorks } from "../../inspections/info.ts";
import { session } from "../../model/session.ts";
import { viewports } from "../../model/viewports.ts";
import { layerService } from "../model/layers.ts";
import { viewportService } from "../model/viewport.ts";
import type { Handler, Service, ServiceContext } from "../service.ts";
import { inspectorOf, reference, withInspections } from "./inspectionAccess.ts";

/** From now on the symbols follow the inspections. */
export function drawSymbols(context: ServiceContext): void {
  inspections.onChange = () => {
    const inspector = inspectorOf(context);
    const { selected } = inspectionMap;
    if (inspector && inspections.isStarted)
      inspectionMap.show(inspections.all, reference(), inspector.USER_ID);
    else inspectionMap.clear();
    // Its pane would tell of what has gone, or of another inspector's.
    if (selected && !inspectionMap.selected) sendSignal("MVC.Command.HidePropertiesDialog");
  };
  inspections.onChange();
}

function describe({ inspection, site, works }: MapSymbol) {
  return inspection && site ? describeSite(inspection, reference(), site) : { works };
}

/** What was selected before is hidden first, as at a tap on anything else. */
function selectSymbol(symbol: MapSymbol | null): void {
  const hadSymbol = inspectionMap.selected !== null;
  if (!symbol && !hadSymbol) return;
  const hadElement = session.selected !== null;
  inspectionMap.select(symbol);
  session.select(null);
  if (!hadElement) sendSignal("MVC.Command.HidePropertiesDialog");
  if (symbol) sendSignal("MVC.Command.ZOV.ShowInfoPane", describe(symbol));
}

/** Only its place is shown: whoever wants to know more taps it. */
function markSymbol(symbol: MapSymbol | undefined): void {
  if (!symbol || symbol === inspectionMap.selected) return;
  selectSymbol(null);
  inspectionMap.select(symbol);
}

export function startInspectionMap(): void {
  inspectionMap.onTapped = selectSymbol;
  session.onChange((change) => {
    if (change === "selection" && session.selected) inspectionMap.select(null);
  });
}

export const inspectionMapService: Service = {
  "ZOV.Message.GetSelectedStreet": withInspections(() => {
    const number = session.selected?.facts.NSG_REFERENCE;
    return { street: reference().streets.find(({ STR_USRN }) => STR_USRN === number) };
  }),
  "ZOV.Message.ResetGraphics": withInspections((_, context) => drawSymbols(context)),
  "ZOV.Message.CreateInspectionSprite": withInspections((_, context) => drawSymbols(context)),
};

const refreshLayers: Handler = (_, context) =>
  layerService["Orvendel.Message.LoadViewFilters"]({ leaveRedlines: true }, context);

/** Nobody waits for their answers. */
export const inspectionMapMessages: Service = {
  "ZOV.Message.RefreshViewFilters": refreshLayers,
  "ZOV.Message.ZoomToSelection": ({ rangePadding }) => {
    const { model, selected } = session;
    if (!model || !selected || !viewports.current?.isOpen) return;
    const own = model.boundsOf(selected);
    const { extent } = model;
    const span = (axis: 0 | 1): [number, number] => {
      const grown = ((own.max[axis] - own.min[axis]) * ((Number(rangePadding) || 1) - 1)) / 2;
      const [from, to] = [own.min[axis] - grown, own.max[axis] + grown];
      // Streets go on where there is nothing more to see.
      const seen: [number, number] = [Math.max(from, extent.min[axis]), Math.min(to, extent.max[axis])];
      return seen[0] < seen[1] ? seen : [from, to];
    };
    const [[west, east], [south, north]] = [span(0), span(1)];
    viewports.current.travelTo({ min: [west, south, own.min[2]], max: [east, north, own.max[2]] });
  },
  "ZOV.Message.SelectSiteIcon": ({ site, handleTouch }) => {
    const symbol = inspectionMap.findSite(site?.$JxInstanceId);
    if (symbol && handleTouch) selectSymbol(symbol);
    else markSymbol(symbol);
  },
  /** Among many symbols people see which works they have chosen in a list. Where a place is to be picked, nothing is chosen. */
  "MVC.Request.ZoomTo": (place, context) => {
    const isThere = (other?: Place | null) => other?.x === place.x && other?.y === place.y;
    if (!place.checkBounds && !isThere(inspectionMap.selected?.place))
      markSymbol(inspectionMap.shown.find(({ works }) => works && isThere(placeOfWorks(works))));
    return viewportService["MVC.Request.ZoomTo"](place, context);
  },
};
