/** A file that is dropped on the page stands for one that another app hands over. The sample models are known by their names. */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { modelFolder } from "../../sample/services/models.ts";

const hasFiles = ({ dataTransfer }: DragEvent) => dataTransfer?.types.includes("Files") === true;

export function listenToDroppedFiles(): void {
  addEventListener("dragover", (event) => {
    if (hasFiles(event)) event.preventDefault();
  });
  addEventListener("drop", (event) => {
    if (!hasFiles(event)) return;
    // Else the browser would leave the app for the file.
    event.preventDefault();
    const name = event.dataTransfer?.files[0]?.name;
    if (!name) return;
    appState.set("VylMapsApp.UiState.OpenInPath", `${modelFolder}/${name}`);
    sendSignal("Orvendel.Command.OpenIn");
  });
}
