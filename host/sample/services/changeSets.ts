/** Which models came from a server that has newer change sets for them. */
import { samplePassword } from "./account.ts";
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
  // No favourites: people are asked to sign on when they look at all models.
  [`${modelFolder}/Quay Wall.vornix`]: { repository: "Harbour Works", waiting: 1 },
  [`${modelFolder}/Survey Points.vornix`]: { repository: "Harbour Works", waiting: 2 },
  [`${modelFolder}/Harbour Street.vornix`]: { repository: "Pumping Stations", waiting: 4, failsAt: 3 },
};

/** Asks for name and password. */
export const guarded = {
  repository: "Harbour Works",
  user: { username: "kim", password: samplePassword },
};
