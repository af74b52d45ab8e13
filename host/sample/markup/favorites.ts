/** Ready-made tools that a crew uses every day, by the format of `assets/redlineFavoritesSchema.json`. */
import { symbolFolder } from "./palette.ts";

const leak = "Leak";
const water = "Water";
const gas = "Gas";

export const favorites = {
  colors: [
    { type: "Color", index: 1, name: leak, r: 230, g: 0, b: 126 },
    { type: "Color", index: 2, name: water, r: 0, g: 92, b: 185 },
    { type: "Color", index: 3, name: gas, r: 255, g: 214, b: 0 },
    { type: "Color", index: 4, name: "Approved", r: 146, g: 208, b: 80 },
  ],
  terminators: [
    { type: "Symbol", name: "Closed end", symbolName: "oxa_cross", color: leak, size: "small" },
    { type: "Symbol", name: "Valve end", symbolName: "oxa_valve", color: water, size: "medium" },
    { type: "Symbol", name: "Flow", symbolName: "oxa_arrow", size: "small", rotationAngle: -90 },
  ],
  favorites: [
    {
      type: "Category",
      name: "Inspection",
      members: [
        {
          type: "Cloud",
          name: "Leak",
          description: "Where it drips or sprays",
          color: leak,
          weight: "thick",
          lineStyle: 0,
        },
        {
          type: "Callout",
          name: "To repair",
          color: leak,
          size: "medium",
          justification: "center",
          arrowSize: "large",
          box: { color: gas, weight: "medium", lineStyle: 0, isFilled: true, transparency: 0.2 },
          snap: false,
        },
        { type: "Symbol", name: "Checked", symbolName: "oxa_check", color: 4, size: "medium", snap: true },
        { type: "Highlighter", name: "Not reached", color: gas, weight: 30 },
      ],
    },
    {
      type: "Category",
      name: "Pipes",
      members: [
        {
          type: "LineString",
          name: "Water main",
          color: water,
          weight: "thick",
          lineStyle: "Water main",
          startTerminator: "Valve end",
          endTerminator: "Closed end",
          snap: true,
        },
        {
          type: "Line",
          name: "Gas line",
          color: gas,
          weight: "medium",
          lineStyle: "Gas",
          terminators: "Flow",
        },
        { type: "Duct", name: "Air duct, 40 cm", color: 4, weight: "thin", width: 0.4, snap: false },
        {
          type: "DimensionLine",
          name: "Measured length",
          color: water,
          weight: "thin",
          labelExpected: true,
          labelScale: 1.5,
          snap: true,
        },
      ],
    },
    {
      type: "Category",
      name: "Safety",
      members: [
        {
          type: "Rectangle",
          name: "No entry",
          color: leak,
          weight: "thick",
          isFilled: true,
          transparency: 0.6,
          snap: false,
        },
        {
          type: "Symbol",
          name: "Fire door",
          symbolName: "Fire door",
          isCustom: true,
          iconPath: `${symbolFolder}Fire door.png`,
          size: "large",
        },
        { type: "Symbol", name: "Danger", symbolName: "oxa_warning", color: gas, size: "large" },
        {
          type: "Annotation",
          name: "Note",
          size: "small",
          justification: "left",
          box: { color: 4, weight: "thin", isFilled: false },
        },
      ],
    },
    // Belongs to no category.
    { type: "Pencil", name: "Sketch", color: water, weight: "medium", lineStyle: 0 },
  ],
};
