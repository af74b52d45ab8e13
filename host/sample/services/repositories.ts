/** The repositories of the sample projects, and what lies in them. */
import type { RepositoryRecord, ShortcutStep } from "../../../src/MobileUtils/records.ts";
import { projects } from "./projects.ts";

/** A folder has items, a document files, a file a size. */
export interface Entry {
  name: string;
  items?: Entry[];
  files?: Entry[];
  size?: string;
}

export type Repository = RepositoryRecord & { Id: string; Label: string; Type: string };

/** What the document server offers. */
export const offered: RepositoryRecord[] = [
  {
    Label: "Plant Documents",
    Description: "Drawings and models of the plant",
    RemoteId: "plant",
    RemoteLocation: "documents/plant",
    RemotePluginId: "documents",
    IconType: "Moltrane",
  },
  {
    Label: "Archive",
    Description: "Finished projects",
    RemoteId: "archive",
    RemoteLocation: "documents/archive",
    RemotePluginId: "documents",
    IconType: "Moltrane",
  },
];

/** A server that offers none. */
export const emptyServer = "empty.example.com";

const share = (Id: string, { Id: ProjectId, Name: ProjectLabel }: (typeof projects)[number]): Repository => ({
  Id,
  Label: "Project Files",
  Description: "The files that the project shares",
  RemoteId: "share",
  Type: "Folvane",
  IconType: "QuorvelZendry",
  ProjectId,
  ProjectLabel,
});

export const repositories: Repository[] = [
  share("R1", projects[0]),
  {
    ...offered[0],
    Id: "R2",
    Label: "Plant Documents",
    Type: "User",
    ServerUrl: "https://documents.example.com/ws",
    Username: "robin",
    ProjectId: projects[0].Id,
    ProjectLabel: projects[0].Name,
  },
  share("R3", projects[1]),
];

/** The way to "Area 100". */
export const plantFolder: ShortcutStep[] = [
  { Id: "R2", Label: "Plant Documents" },
  { Id: "R2.0", Label: "Area 100" },
];

/** By the repository's id on its server. */
export const contents: Record<string, Entry[]> = {
  share: [
    { name: "Models", items: [{ name: "Site Overview.vornix", size: "2.118 MB" }] },
    { name: "Minutes", items: [] },
    { name: "Pump House.vornix", size: "4.200 MB" },
    // Who uploads the model's markup here finds the name taken.
    { name: "Pump House.vornix.markupdb", size: "96.0 KB" },
  ],
  plant: [
    {
      name: "Area 100",
      items: [
        {
          name: "Piping",
          items: [
            {
              name: "Cooling Water Loop",
              files: [
                { name: "Loop East.vornix", size: "3.420 MB" },
                { name: "Loop West.vornix", size: "812.5 KB" },
              ],
            },
            { name: "Pipe Rack.vornix", size: "10.345 MB" },
          ],
        },
        { name: "Steel", items: [{ name: "Platform.vornix", size: "1.760 MB" }] },
      ],
    },
    {
      name: "Area 200",
      items: [
        { name: "Tank 7.vornix", size: "1.500 MB" },
        {
          name: "Cooling water intake of the northern line, structures and piping as built",
          items: [
            {
              name: "Intake structure of the northern cooling water line, revision 7.vornix",
              size: "18.020 MB",
            },
          ],
        },
        {
          name: "Handover",
          files: [
            { name: "Pump House.vornix", size: "4.200 MB" },
            { name: "Handover protocol.pdf", size: "312.0 KB" },
          ],
        },
        { name: "Quay Wall", files: [{ name: "Quay Wall.vornix", size: "3.100 MB" }] },
        { name: "Soil Report", files: [{ name: "Soil Report.pdf", size: "1.020 MB" }] },
      ],
    },
  ],
  archive: [{ name: "2019", items: [{ name: "Old Quay.vornix", size: "6.010 MB" }] }],
};
