/** The models that lie on the device. */
import type { ModelRecord } from "../../../src/MobileUtils/records.ts";

export const modelFolder = "/device/Models";

const model = (name: string, fileSize: number, published: string): ModelRecord => ({
  name: `${name}.vornix`,
  srcPath: `${modelFolder}/${name}.vornix`,
  cachePath: `${modelFolder}/${name}.vornix`,
  fileSize,
  creationDate: Date.parse(published),
  expirationDate: 0,
  sample: false,
});

export const deviceModels = [
  model("Pump House", 4_404_019, "2024-03-12"),
  model("Pipe Rack", 10_847_519, "2024-05-27"),
  model("Tank 7", 1_572_864, "2023-11-02"),
];
