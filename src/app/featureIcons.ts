/** Files by the keys under which the host names the kind of an element. They have four sizes, told by a suffix. */
const stems = {
  "collection-point-cell": "pointfeaturecollection",
  "linestring/curve": "linefeature",
  "collection-linestring/curve": "linefeaturecollection",
  polygon: "areafeature",
  "collection-polygon": "areafeaturecollection",
  "point-text": "textfeature",
  "collection-point-text": "textfeaturecollection",
  raster: "raster",
  model: "model",
  redline: "redline",
};
const suffixes = { tiny: "_16", small: "_24", medium: "_32", large: "_48" };

/** Of these there is one size. The inspections and works on streets begin with "ZOV:". */
const files = {
  directions: "action_location_directions.png",
  locate: "ic_locate.png",
  recent: "ic_recent.png",
  "ZOV:Sample": "work_blue_16.png",
  "ZOV:Defect Followup": "work_cyan_16.png",
  "ZOV:Investigatory": "investigatory_red_16.png",
  "ZOV:Defect Follow Up Completion": "work_pink_16.png",
  "ZOV:Third Party Report": "work_red_16.png",
  "ZOV:Defect Site Visit": "work_brown_16.png",
  "ZOV:Routine": "work_yellow_16.png",
  "ZOV:Works0": "work_0_red_16.png",
  "ZOV:Works1": "work_1_red_16.png",
  "ZOV:Works2": "work_2_red_16.png",
  "ZOV:Works2+": "work_2plus_red_16.png",
  "ZOV:OtherInspectors": "other_inspector_16.png",
};

export type IconSize = keyof typeof suffixes;

const find = (table: Record<string, string>, key: unknown): string | undefined =>
  Object.hasOwn(table, String(key)) ? table[String(key)] : undefined;

/** The image for a kind of element, a point's for one that nobody knows. Another size than the four gives the plain file. */
export function getIcon(key: string | null | undefined, size?: IconSize | (string & {})): string {
  return find(files, key) ?? `${find(stems, key) ?? "pointfeature"}${find(suffixes, size) ?? ""}.png`;
}
