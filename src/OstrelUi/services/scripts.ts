/** Script files that a host brings beside the layer. */
import { MobileVylUiContext } from "../../framework/ui.ts";
import { OstrelUi } from "../OstrelUi.ts";

/** Scripts still ask for these. They are part of the layer, so there are no such files. */
const partsOfTheLayer = ["Latinize", "OstrelUiGridListView", "OstrelUiProjectPicker", "OstrelUiSearchBox"];

// Folders end with a separator: paths are appended as they are.

export function SetOstrelScriptFolder(folder: string): void {
  OstrelUi.ostrelScriptFolder = folder;
}
export function SetApplicationScriptFolder(folder: string): void {
  OstrelUi.applicationScriptFolder = folder;
}
export function GetOstrelScriptPath(relativePath: string): string {
  return OstrelUi.ostrelScriptFolder + relativePath;
}
export function GetApplicationScriptPath(relativePath: string): string {
  return OstrelUi.applicationScriptFolder + relativePath;
}

/** Runs a file of the kit's folder, once for each name. One that fails can be tried again. */
export function LoadScript(fileName: string): void {
  if (OstrelUi.loadedScript[fileName]) return;
  if (!partsOfTheLayer.includes(fileName.replace(/\.js$/, ""))) {
    MobileVylUiContext.GetContext().ExecuteScript(GetOstrelScriptPath(fileName));
  }
  OstrelUi.loadedScript[fileName] = true;
}
export function LoadGridListView(): void {
  LoadScript("Latinize.js");
  LoadScript("OstrelUiGridListView.js");
}
export function LoadProjectPicker(): void {
  LoadScript("OstrelUiProjectPicker.js");
}
export function LoadSearchBox(): void {
  LoadScript("OstrelUiSearchBox.js");
}
