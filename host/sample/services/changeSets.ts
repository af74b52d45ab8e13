/** Which models came from a server that has newer change sets for them. */
import { modelFolder } from "./models.ts";

export interface ChangeSets {
  repository: string;
  waiting: number;
  /** From the first one that the model doesn't take. */
  failsAt?: number;
}

export const server = "plans.example.com";

/** The rest of the models were copied by hand. */
export const changeSets: Record<string, ChangeSets> = {
  [`${modelFolder}/Pump House.vornix`]: { repository: "Pumping Stations", waiting: 3 },
  [`${modelFolder}/Pipe Rack.vornix`]: { repository: "Pumping Stations", waiting: 1 },
  [`${modelFolder}/Cooling Water Loop.vornix`]: { repository: "Pumping Stations", waiting: 0 },
  [`${modelFolder}/Tank 7.vornix`]: { repository: "Tank Farm", waiting: 2 },
  [`${modelFolder}/Quay Wall.vornix`]: { repository: "Tank Farm", waiting: 1 },
  [`${modelFolder}/Harbour Street.vornix`]: { repository: "Pumping Stations", waiting: 4, failsAt: 3 },
};

/** Asks for name and password. Those that the host knows at first are old ones. */
export const guarded = {
  repository: "Tank Farm",
  user: { username: "kim", password: "harbour-17" },
  storedUsername: "kim",
};
