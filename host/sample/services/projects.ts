/** The cloud projects of the sample account. */
import type { ProjectRecord } from "../../../src/MobileUtils/records.ts";

export const projects: ProjectRecord[] = [
  {
    Id: "P1001",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a01",
    Number: "1001",
    Name: "Harbour Pump Station",
    Description: "Renewal of the three main pumps",
  },
  {
    Id: "P1002",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a02",
    Number: "1002",
    Name: "Northern Tank Farm",
    Description: "Two new tanks with their piping",
  },
];
