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
  {
    Id: "P1003",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a03",
    Number: "1003",
    Name: "Bridge over the Old Arm",
  },
  {
    Id: "P2040",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a04",
    Number: "2040-B",
    Name: "Cooling Water Intake",
  },
  {
    Id: "P2041",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a05",
    Number: "",
    Name: "Inspection round of all bridges, quays and retaining walls along the western canal, second half",
  },
  {
    Id: "P3007",
    $RemoteId: "5b0c7a52-0d3e-4f5e-9a64-6f1d2c3b4a06",
    Number: "3007",
    Name: "Workshop",
  },
];

/** Of whoever has no project, or can't reach it. */
export const sampleProject: ProjectRecord = {
  Id: "P1",
  $RemoteId: "00000000-0000-0000-0000-000000000000",
  Number: "",
  Name: "Sample Project",
};

/** What a fresh start finds. */
export const favoriteProjects = [projects[0], projects[3]].map(({ $RemoteId }) => $RemoteId);
export const recentProjects = projects.slice(0, 3).map(({ $RemoteId }) => $RemoteId);
