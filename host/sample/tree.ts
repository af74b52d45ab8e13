/** What the sample tree of sites is asked for: some branches come at once, one late, one never opens. */
import { type Handler, ServiceError } from "../services/service.ts";

const node = (NodeLabel: string, ChildNodesCount = 0, QueryMessage = "") => ({
  NodeLabel,
  ChildNodesCount,
  QueryMessage,
  NodeSelectedQuery: "Sample.Query.NodeSelected",
  isSelected: false,
});
const prefix = "Sample.Query.";
const children = (labels: string[]) => ({ data: labels.map((label) => node(label)) });

export const sampleTree: Record<string, Handler> = {
  [`${prefix}Sites`]: () => ({
    data: [
      node("Harbour street", 2, `${prefix}Harbour`),
      node("Pump house", 3, `${prefix}PumpHouse`),
      node("Plant (slow)", 2, `${prefix}Plant`),
      node("Closed site (refused)", 1, `${prefix}Closed`),
      node("Empty yard"),
    ],
  }),
  [`${prefix}Harbour`]: () => ({
    data: [node("Quay", 2, `${prefix}Quay`), node("Storehouse")],
  }),
  [`${prefix}Quay`]: () => children(["Crane 1", "Crane 2"]),
  [`${prefix}PumpHouse`]: () => children(["Pump 3", "Pump 4", "Valve 17"]),
  [`${prefix}Plant`]: async (_data, { delay }) => {
    await delay(1500);
    return children(["Boiler", "Chimney"]);
  },
  [`${prefix}Closed`]: () => {
    throw new ServiceError({ Message: "Nobody may see this site." });
  },
  [`${prefix}NodeSelected`]: () => ({}),
};
