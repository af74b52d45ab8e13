/**
 * One key in the search pane, from the key until the suggestions for the text before it are seen. The host's own search through
 * the large model is left out: its answers are there already.
 */
import { describeFeature } from "../host/model/elementInfo.ts";
import { loadModel } from "../host/model/models.ts";
import { rootContainer } from "../host/workbench/index.ts";
import { SearchContainer } from "../src/app/controls/search/SearchContainer.ts";
import { Message } from "../src/framework/bridge/Message.ts";
import { timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";

const words = ["valve", "pipe", "pump"];

export async function measureTyping(): Promise<Measure[]> {
  const model = await loadModel("plant");
  const answers = words.map((searchTerm) => {
    const found = model.search(searchTerm, { limit: 5 });
    const FEATURES = found.map((element) => describeFeature(model, element));
    return new Message("MVC.Command.ShowSuggestions", { FEATURES, searchTerm });
  });
  const pane = new SearchContainer();
  rootContainer().AddView(pane);
  const box = pane.m_searchBox;
  const [times] = await timeSteps(["key"], {
    key(run) {
      box.m_box.SetText(`${words[run % words.length]}${run}`);
      box._DelayedChange();
      // The pause is over.
      box._CancelDelayedSearch();
      box._OnChange(false, false, false);
      pane.ShowSuggestions(answers[run % answers.length]);
    },
  });
  rootContainer().RemoveAllViews();
  return [{ name: "Press a key during a search", value: times.key, unit: "ms", target: 4 }];
}
