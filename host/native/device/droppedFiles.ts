/**
 * A file that is dropped on the page stands for one that another app hands over. The sample models are known by their names;
 * redlines are read.
 */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { modelFolder } from "../../sample/services/models.ts";

const hasFiles = ({ dataTransfer }: DragEvent) => dataTransfer?.types.includes("Files") === true;

export function listenToDroppedFiles(takeRedlines: (file: File) => void): void {
  addEventListener("dragover", (event) => {
    if (hasFiles(event)) event.preventDefault();
  });
  addEventListener("drop", (event) => {
    if (!hasFiles(event)) return;
    // Else the browser would leave the app for the file.
    event.preventDefault();
    const files = [...(event.dataTransfer?.files ?? [])];
    const redlines = files.filter(({ name }) => /\.markupdb$/i.test(name));
    if (redlines.length > 0) return redlines.forEach(takeRedlines);
    const name = files[0]?.name;
    if (!name) return;
    appState.set("VylMapsApp.UiState.OpenInPath", `${modelFolder}/${name}`);
    sendSignal("Orvendel.Command.OpenIn");
  });
}
