/** The redlines that somebody has made of the pump house before. Drawn as from a saved view, in its pixels. */
import {
  defaultInfo,
  type ElementInfo,
  type ElementType,
  type FlatPoint,
  type MarkupElement,
  type Plane,
  packColor,
  type Redline,
  type WholeRedline,
} from "../../markup/description.ts";
import type { ModelDescription, Point, SavedView } from "../../model/description.ts";
import { lineStyles } from "./palette.ts";

const picture = { height: 700, halfAngle: 0.4 };

const unit = ([x, y, z]: Point): Point => {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
};
const cross = (a: Point, b: Point): Point => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];

/** Through the point, facing whoever looks at the saved view. */
function planeIn(view: SavedView, origin: Point): Plane {
  if (!view.is3d) {
    const turn = ((view.camera.turn ?? 0) * Math.PI) / 180;
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
    const pixelSize = view.camera.height / picture.height;
    return { origin, right: [cos, sin, 0], up: [-sin, cos, 0], pixelSize };
  }
  const { eye, target } = view.camera;
  const forward = unit([target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]]);
  const right = unit(cross(forward, [0, 0, 1]));
  const distance = Math.hypot(origin[0] - eye[0], origin[1] - eye[1], origin[2] - eye[2]);
  const pixelSize = (2 * Math.tan(picture.halfAngle) * distance) / picture.height;
  return { origin, right, up: cross(right, forward), pixelSize };
}

type Drawn = [type: ElementType, points: FlatPoint[], info?: Partial<ElementInfo>, text?: string];

interface Sample
  extends Omit<Redline, "id" | "name" | "redlineImageFilePaths" | "customLineStyles" | "view"> {
  viewId: number;
  /** What was drawn lies around it. */
  at: Point;
  drawn: Drawn[];
  photos?: Redline["redlineImageFilePaths"];
}

const red = packColor(211, 10, 10);
const blue = packColor(0, 176, 240);
const green = packColor(146, 208, 80);
const orange = packColor(255, 192, 0);
const white = packColor(255, 255, 255);

const samples: Sample[] = [
  {
    title: "Seal of P-101 leaks",
    creationDate: "2025-03-04T08:12:40.000Z",
    submissionDate: "2025-03-04T15:30:00.000Z",
    viewId: 201,
    at: [12.6, 6.6, -3.4],
    drawn: [
      [
        "cloud",
        [
          [-34, -26],
          [34, 26],
        ],
        { description: "Drips about once a second while the pump runs" },
      ],
      [
        "callout",
        [
          [-30, 24],
          [-150, 96],
        ],
        { color: white, filled: 1, textColor: red },
        "Replace seal",
      ],
    ],
    photos: [
      {
        fileName: "/device/Pictures/valve.jpg",
        mediaType: "photo",
        imageTitle: "valve.jpg",
        description: "The valve beside it is tight",
      },
      { fileName: "/device/Videos/pump.webm", mediaType: "video", imageTitle: "pump.webm" },
    ],
  },
  {
    title: "Daily round",
    creationDate: "2025-01-20T06:45:00.000Z",
    // Goes to the minutes of the project's own files.
    extraData: { hidden: { AutoUploadFolder: "R1.1" } },
    viewId: 204,
    at: [12, 7, 0],
    drawn: [
      [
        "linestring",
        [
          [-330, -120],
          [-200, -120],
          [-200, 60],
          [60, 60],
          [290, 60],
        ],
        { color: green, weight: 20 },
      ],
      ["symbol", [[-330, -120]], { color: green, symbolName: "oxa_flag", sizeMultiplier: 1 }],
      ["text", [[60, 100]], { color: green, textColor: green }, "Every morning at 7"],
    ],
  },
  {
    title: "Approved: cable tray",
    creationDate: "2024-11-12T10:00:00.000",
    statusData: { readOnlyTitle: true },
    viewId: 204,
    at: [4, 11, 0],
    drawn: [
      [
        "dimension",
        [
          [-90, 40],
          [90, 40],
        ],
        { color: blue },
      ],
      [
        "rectangle",
        [
          [-90, 0],
          [90, 24],
        ],
        { color: blue, filled: 1, transparency: 0.5 },
      ],
    ],
  },
  {
    title: "Door opens the wrong way",
    viewId: 204,
    at: [9, 2, 0],
    drawn: [
      [
        "arrow",
        [
          [-70, -60],
          [0, 0],
        ],
        { color: orange },
      ],
    ],
  },
  {
    title: "Valves of the delivery side",
    creationDate: "2025-05-21T13:05:00.000Z",
    extraData: { visible: [{ Surveyor: "Robin Field" }, { "Work order": "WO-2214" }, { Valves: 6 }] },
    viewId: 202,
    at: [16.6, 7, -1.4],
    drawn: [
      [
        "ellipse",
        [
          [-60, -30],
          [60, 30],
        ],
        { color: orange, lineStyle: 2, lineStyleName: "2" },
      ],
      ["symbol", [[90, 40]], { color: orange, symbolName: "oxa_valve", sizeMultiplier: 2 }],
    ],
  },
];

/** None for a model that nobody has marked up. */
export function sampleRedlines({ views }: ModelDescription): WholeRedline[] {
  return samples.flatMap(({ viewId, at, drawn, photos = [], ...redline }, place) => {
    const view = views.find(({ id }) => id === viewId);
    if (!view) return [];
    const id = `sample${place + 1}`;
    const plane = planeIn(view, at);
    const elements = drawn.map(
      ([type, points, info, text], order): MarkupElement => ({
        id: `${id}-${order + 1}`,
        type,
        isFlat: !view.is3d,
        plane,
        points: points.map(([x, y]): FlatPoint => [x * plane.pixelSize, y * plane.pixelSize]),
        info: { ...defaultInfo(type), ...info },
        ...(text && { text }),
        order: order + 1,
      }),
    );
    const whole = { ...redline, id, name: `redline ${id}`, redlineImageFilePaths: photos };
    return [{ redline: { ...whole, customLineStyles: lineStyles }, elements }];
  });
}
