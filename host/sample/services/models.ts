/** The models that lie on the device. */
import type { ModelRecord } from "../../../src/MobileUtils/records.ts";

export const modelFolder = "/device/Models";

function model(name: string, fileSize: number, published: string, more?: ModelRecord): ModelRecord {
  const srcPath = `${modelFolder}/${name}.vornix`;
  return {
    name: `${name}.vornix`,
    srcPath,
    cachePath: srcPath,
    fileSize,
    creationDate: Date.parse(published),
    expirationDate: 0,
    sample: false,
    ...more,
  };
}

/** Lies there as it was copied: the host has yet to extract it. */
const packed: ModelRecord = { cachePath: "" };

export const deviceModels = [
  model("Pump House", 4_404_019, "2024-03-12"),
  model("Pipe Rack", 10_847_519, "2024-05-27"),
  model("Tank 7", 1_572_864, "2023-11-02", packed),
  model("Harbour Street", 6_291_456, "2024-01-15", { sample: true }),
  model("Quay Wall", 3_250_585, "2023-06-30", { expirationDate: Date.parse("2024-01-31") }),
  model("Cooling Water Loop", 7_864_320, "2024-04-08", { expirationDate: Date.parse("2031-12-31") }),
  model("Intake structure of the northern cooling water line, revision 7 as built", 0, "2024-06-03", packed),
  model("Interrupted Copy", 52_429, "2024-06-04", packed),
  model("Survey Points", 204_800, "2024-02-20"),
];

export const abbreviatedModel = `${modelFolder}/Cooling Water Loop.vornix`;
export const damagedModel = `${modelFolder}/Interrupted Copy.vornix`;
export const modelWithoutViews = `${modelFolder}/Survey Points.vornix`;

/** That a server offers. */
export const serverModels = [
  { displayName: "Pump House", fileUrl: "https://models.example.com/Pump House.vornix" },
  { displayName: "Pipe Rack", fileUrl: "https://models.example.com/Pipe Rack.vornix" },
  { displayName: "Harbour Street", fileUrl: "https://models.example.com/Harbour Street.vornix" },
];
