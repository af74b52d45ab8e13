/** Street works in a harbour town and its neighbours: most of them where the sample street has its pipes and cables. */

import { dayFromToday } from "../../inspections/days.ts";
import type { Place, Street, Works, WorksSite } from "../../inspections/description.ts";
import { choose, rounded, vary } from "../../model/samples/building.ts";
import {
  beside,
  harbour,
  harbourStreet,
  lanes,
  streetReferences,
} from "../../model/samples/harbourStreet.ts";
import { promoters } from "./codes.ts";

/** As people write it: these are only read. */
const writtenDay = (days: number): string => {
  // The first ten characters are the date without a time, so "2026-03-12" becomes "12/03/2026".
  const [year, month, day] = dayFromToday(days).slice(0, 10).split("-");
  return `${day}/${month}/${year}`;
};

const street = (STR_USRN: string, STR_DESCR: string, STR_TOWN: string): Street => ({
  STR_USRN,
  STR_DESCR,
  STR_TOWN,
});
const town = "Port Ansel";

/**
 * The order matters to spotOf: it takes 0 for the harbour street, 1 and 2 for the lanes and 3 to 7
 * for the places elsewhere. So streetReferences has to give exactly three streets, the harbour
 * street first. The two called "High Street" differ in town and USRN.
 */
export const streets: Street[] = [
  ...Object.entries(streetReferences).map(([name, reference]) => street(reference, name, town)),
  street("30100110", "High Street", town),
  street("30200107", "High Street", "Ansel Cross"),
  street("30200109", "Station Road", "Ansel Cross"),
  street("30300104", "Weir Lane", "Mill End"),
  street("30300105", "Chapel Hill", "Mill End"),
];

/**
 * Where the model's origin lies. Adding a point's x and y to it assumes that the model counts in
 * metres, east and north.
 */
const { easting, northing } = harbourStreet.place;
/** Where a point of the model lies on earth. */
const onEarth = ([x, y]: readonly [number, number]): Place => ({
  x: rounded(easting + x),
  y: rounded(northing + y),
});

/**
 * What createWorks needs to know about a place. "middle" and what "at" returns are null together,
 * for works that aren't on the map.
 */
interface Spot {
  street: Street;
  /** Of the works as a whole: across the street from their sites. */
  middle: Place | null;
  /** So many metres along the street. */
  at(distance: number): Place | null;
  /**
   * Describes the works and their sites alike.
   */
  location: string;
}

/** Where the works are, from the west to the east, then up the lanes. Those elsewhere have no place on this map. */
function spotOf(index: number): Spot {
  // Works 0 to 27 lie 10 m apart, from x = 8 to x = 278. Two neighbours share a house number: the
  // indexes 2 and 3 both give 1 + 2 * 1 = 3.
  if (index < 28) {
    const x = 8 + index * 10;
    // Each third works is in the footway. This picks the offsets across the street for both middle
    // and sites, and the word in the location, so that they agree.
    const isFootway = index % 3 === 0;
    return {
      street: streets[0],
      middle: onEarth(beside(x, isFootway ? 1 : 2.6)),
      // The sites are 2.4 m apart and there are four at most, so they reach 7.2 m and end before
      // the next works begin.
      at: (distance) => onEarth(beside(x + distance, isFootway ? 4.8 : -1.5)),
      location: `${isFootway ? "Footway" : "Carriageway"} outside number ${1 + 2 * Math.floor(index / 2)}`,
    };
  }
  // Works 28 to 37 alternate between the two lanes, each 9 m further up than the one before. Index
  // 28 has y = 90 and reads "20 m from" the harbour, index 37 has y = 171 and reads "101 m".
  if (index < 38) {
    const lane = index % 2;
    const y = 90 + 9 * (index - 28);
    return {
      street: streets[1 + lane],
      middle: onEarth([lanes[lane].x - 2, y]),
      // The lanes run along y, so here the distance is added to y while x stays.
      at: (distance) => onEarth([lanes[lane].x + 1.2, y + distance]),
      location: `Carriageway, ${y - 70} m from ${harbour}`,
    };
  }
  // Works 38 to 42, one for each of the five streets written out at the end of the list. The 5 has
  // to match their number.
  const elsewhere = streets[3 + ((index - 38) % 5)];
  return { street: elsewhere, middle: null, at: () => null, location: "Carriageway by the church" };
}

const jobs = [
  "Renew service pipe and stop tap",
  "Repair leak on the main",
  "Lay duct and pull cable",
  "Raise cover to the new surface",
  "Replace lamp column",
  "Joint repair on low-voltage cable",
  "Inspect and reline sewer",
];
/**
 * The first is for works still to come; the other three are for those that have begun.
 */
const phases = ["Planned", "In Progress", "Interim Reinstatement", "Permanent Reinstatement"];
const categories = ["Minor", "Standard", "Major", "Immediate - Urgent"];
const restrictions = ["Footway closed", "Some carriageway incursion", "Lane closed", "Road closed"];

/**
 * Sites by WORKS_ID. createWorks fills it while "works" is being built, so it must be declared
 * before that.
 */
export const worksSites = new Map<number, WorksSite[]>();

/**
 * Returns the works and, on the way, enters their sites in worksSites. The remainder of the index
 * by 4 gives one to four sites, so there is always a first one.
 */
function createWorks(index: number): Works {
  const { street, middle, at, location } = spotOf(index);
  const promoter = promoters[index % promoters.length];
  const WORKS_ID = 5001 + index;
  const sites = Array.from({ length: 1 + (index % 4) }, (_, site) => {
    // The first site has distance 0. Elsewhere this is null, and so are the site's coordinates.
    const place = at(2.4 * site);
    return {
      SITE_NO: site + 1,
      STR_DESCR: street.STR_DESCR,
      SITE_X_COORD: place?.x ?? null,
      SITE_Y_COORD: place?.y ?? null,
    };
  });
  worksSites.set(WORKS_ID, sites);
  // Each tenth is still to come.
  const start = index % 10 === 9 ? 5 + index : Math.floor(vary(index) * 50) - 58;
  // Works to come start in 14, 24, 34 or 44 days and get phase 0. For the others "start" is below
  // zero, and the phase is 1, 2 or 3.
  const phase = start > 0 ? 0 : 1 + Math.floor(vary(index + 3) * 3);
  // The spreads give the street's fields and those of the first site, whose place is in
  // SITE_X_COORD and SITE_Y_COORD. X_COORD and Y_COORD are the middle of the works instead. Works
  // last 3 to 14 days, and the guarantee ends 730 days after the start.
  return {
    $JxInstanceId: `Works-${WORKS_ID}`,
    ...street,
    ...sites[0],
    WORKS_ID,
    WORKS_REF: `${promoter.ORG_REF}${String(240_100 + index * 7)}`,
    PROMOTER_ORG_NAME: promoter.ORG_NAME,
    PERMIT_STATUS: start > 0 ? "Applied" : "Granted",
    PHASE_NO: 1 + (index % 3),
    PHASE_STATUS: phases[phase],
    PHASE_STATUS_DESCR: phases[phase],
    WORKS_CATEGORY_DESCR: choose(categories, index + 5),
    START_DATE: dayFromToday(start),
    END_DATE: dayFromToday(start + 3 + (index % 12)),
    SITE_GUARANTEE_DATE: dayFromToday(start + 730),
    WORKS_DESCR: choose(jobs, index + 11),
    WORKS_LOCATION_DESCR: location,
    SITE_LOCATION_DESCR: location,
    CWAY_RESTRICT_TYPE_DESCR: choose(restrictions, index + 17),
    SITE_REINST_LENGTH: rounded(0.8 + vary(index + 23) * 14),
    SITE_REINST_WIDTH: rounded(0.6 + vary(index + 29)),
    X_COORD: middle?.x ?? null,
    Y_COORD: middle?.y ?? null,
    WorksDesigs_Desig: [
      {
        TP63_DESIG_CODE_DESC: "Traffic Sensitive",
        TP63_LOCATION: "Whole street",
        TP63_DESIGNATION_START_DATE: writtenDay(-900),
        TP63_DESIGNATION_END_DATE: null,
        TP63_PERIODICITY_DESC: "Weekdays 7:30 to 9:30",
      },
      ...(index % 3 === 0
        ? [
            {
              TP63_DESIG_CODE_DESC: "Special Surface",
              TP63_LOCATION: "Footway, north side",
              TP63_DESIGNATION_START_DATE: writtenDay(-1500),
              TP63_DESIGNATION_END_DATE: writtenDay(1200),
              TP63_PERIODICITY_DESC: "Always",
            },
          ]
        : []),
    ],
    WorksPermitConditions_PermitCondition: [
      {
        PERMIT_CONDITION_DESC: "Working Hours",
        PERMIT_CONDITION_TEXT: "No work between 7:30 and 9:30 on weekdays.",
      },
      {
        PERMIT_CONDITION_DESC: "Road Space",
        PERMIT_CONDITION_TEXT: "At least 3 m of the carriageway stay open to traffic at all times.",
      },
    ],
    WorksAttachments: [
      {
        $JxInstanceId: `WorksAttachment-${WORKS_ID}`,
        ATTACHMENT_DESCRIPTION: "Traffic management plan",
        ATTACHMENT_FULL_URL: `https://www.example.com/works/${WORKS_ID}/plan`,
      },
    ],
  };
}

/**
 * Has to stay at the end, since createWorks uses the constants above. The 43 are 28 in the harbour
 * street, 10 in the lanes and 5 elsewhere, with the numbers 5001 to 5043.
 */
export const works: Works[] = Array.from({ length: 43 }, (_, index) => createWorks(index));
