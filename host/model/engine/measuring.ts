/** The tools that measure. */
import type { Vector3 } from "three";
import { sendSignal } from "../../bridge/layer.ts";
import { hostText } from "../../bridge/strings.ts";
import { readableDecimals } from "../decimals.ts";
import { session } from "../session.ts";
import { defineTool, type Tool } from "../tools.ts";
import { viewports } from "../viewports.ts";
import { hidePointer, type Pointer, showPointer } from "./Pointer.ts";

interface Measuring {
  /** Says what to do next, or the result. A moving point comes last. */
  tell(points: readonly Vector3[], hasMoving: boolean): string;
  /** After so many points the next one begins anew. */
  most: number;
  /**
   * Passed on to the overlay with the points.
   */
  isArea?: boolean;
}

/** A tool that takes points from the virtual mouse. A finger only brings that to a place; a real mouse is exact by itself. */
function measuringTool({ tell, most, isArea }: Measuring): Tool {
  // Shared by `start`, `stop` and `onTap` of one tool; null while it isn't running, so a tap then
  // does nothing.
  let pointer: Pointer | null = null;
  return {
    start(viewport) {
      let points: Vector3[] = [];
      const prompt = (text: string) => sendSignal("Ostrel.Message.OutputPrompt", text);
      // Called for a point that is merely pointed at as well as for an accepted one. Only accepted
      // ones enter `points` and change the prompt.
      pointer = showPointer(viewport, (point, isAccepted) => {
        if (isAccepted) {
          // With `most` at 2, the third accepted point empties the list and becomes the first of a
          // new measurement.
          if (points.length >= most) points = [];
          points.push(point);
          prompt(tell(points, false));
        }
        const isDone = points.length >= most;
        // Until the measurement is complete, the point under the pointer is shown as a provisional
        // last one. After that the result stands still until the next accepted point.
        viewport.overlay.show({ points: isDone ? points : [...points, point.clone()], isArea });
      });
      prompt(tell([], false));
    },
    stop(viewport) {
      hidePointer();
      pointer = null;
      viewport.overlay.show(null);
      sendSignal("Ostrel.Message.HideOutputPrompt");
    },
    onTap(_viewport, place, isMouse) {
      pointer?.bringTo(place, isMouse);
      // A mouse click places and accepts in one go. A finger's tap leaves accepting to the
      // pointer.
      if (isMouse) pointer?.accept();
    },
  };
}

const metres = (value: number): string => `${readableDecimals(value, 3)} m`;

function distance(isFlat: boolean): Tool {
  return measuringTool({
    most: 2,
    tell([a, b]) {
      if (!a) return hostText("measureFirstPoint");
      if (!b) return hostText("measureSecondPoint");
      const flat = Math.hypot(b.x - a.x, b.y - a.y);
      if (isFlat) return hostText("measuredDistance", metres(flat));
      // From (0, 0, 0) to (3, 4, 12) this gives 13, 5 along the ground and 12 in height. The
      // height is negative when the second point lies lower.
      return hostText("measuredDistances", metres(a.distanceTo(b)), metres(flat), metres(b.z - a.z));
    },
  });
}

/**
 * `most` is infinite, so the list isn't emptied by a further corner; starting the tool again
 * begins a new area.
 */
const area = measuringTool({
  most: Number.POSITIVE_INFINITY,
  isArea: true,
  tell(points) {
    if (points.length === 0) return hostText("measureFirstPoint");
    if (points.length < 3) return hostText("measureNextCorner");
    // Adds up cross products of neighbouring corners, which gives twice the area seen from above;
    // heights don't count. For (0, 0), (4, 0), (4, 3), (0, 3) the sum is 24, so 12 m², and
    // `around` is 14. Clockwise corners make the sum negative, hence `Math.abs`.
    let twice = 0;
    let around = 0;
    for (const [i, a] of points.entries()) {
      // The remainder leads from the last corner back to the first, which closes the outline.
      const b = points[(i + 1) % points.length];
      twice += a.x * b.y - b.x * a.y;
      around += Math.hypot(b.x - a.x, b.y - a.y);
    }
    return hostText("measuredArea", `${readableDecimals(Math.abs(twice) / 2, 2)} m²`, metres(around));
  },
});

const coordinates = measuringTool({
  most: 1,
  tell([point]) {
    const place = session.model?.description.place;
    if (!point || !place) return hostText("measureAnyPoint");
    // Points are relative to the model's place: an easting of 5000 and an `x` of 12.5 make 5012.5.
    const [east, north] = [metres(place.easting + point.x), metres(place.northing + point.y)];
    return viewports.current?.camera.is3d
      ? hostText("measuredPlaceAndHeight", east, north, metres(point.z))
      : hostText("measuredPlace", east, north);
  },
});

defineTool("Ostrel.Tool.MeasureDistance2d", distance(true));
defineTool("Ostrel.Tool.MeasureDistance", distance(false));
defineTool("Ostrel.Tool.MeasureArea2d", area);
defineTool("Orvendel.Tool.CoordinateReadout", coordinates);
