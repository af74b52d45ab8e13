/** Tells the layer what is selected. */
import { sendSignal } from "../../bridge/layer.ts";
import { describeElement } from "../elementInfo.ts";
import { session } from "../session.ts";

session.onChange((change) => {
  if (change !== "selection") return;
  const { model, selected, selectedAt } = session;
  // Sent with each change of the selection, also when it is cleared, and before the command that
  // shows or hides the details.
  sendSignal("Orvendel.Message.SelectionChanged", { isSelected: selected !== null });
  if (model && selected) {
    sendSignal("MVC.Command.ShowInstanceInfo", describeElement(model, selected, selectedAt));
  } else {
    sendSignal("MVC.Command.HidePropertiesDialog");
  }
});
