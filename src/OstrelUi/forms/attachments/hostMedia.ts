/** How the device is asked for an image selector's photos and films: each platform has its own way. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContext,
  type MobileVylUiJavaClassWrapper,
  MobileVylUiPlatformInterface,
} from "../../../framework/ui.ts";

const { GetAndroidInterface, GetIosInterface, GetWpfInterface } = MobileVylUiPlatformInterface;
const androidMedia = "com.quorvel.util.FormsCaptureMediaUtils";

/** By the queries of other platforms, what Android has for them. */
const androidFunctions = {
  ImageSelectorLoad: "loadSelector",
  ImageSelectorTapped: "displayFormsGallery",
  CapturePhotoTapped: "capturePhoto",
  CaptureVideoTapped: "captureVideo",
} as const;
export type MediaQuery = keyof typeof androidFunctions;

const post = (type: string, data: object) => MobileVyl.Messages.SendToUiThread(new Message(type, data));
const context = () => MobileVylUiContext.GetContext();

/** The host answers by calling the script function that is registered under the id. */
export function callAndroidMedia(
  query: MediaQuery,
  callbackId: number,
  auid: string,
  elementId: string,
  isSingle: boolean,
): void {
  GetAndroidInterface()
    .GetClass(androidMedia)
    .GetStaticFunction(androidFunctions[query], "int, java.lang.String, java.lang.String, boolean")
    .Call(callbackId, auid, elementId, isSingle);
}

export function deleteMedium(path: string): void {
  const data = { FilePath: path };
  if (context().IsWpfPlatform()) post("FormBuilder.Message.DeleteFile", data);
  else if (context().IsIosPlatform()) MobileVyl.Project.RequestApplicationQuery("DeleteFileTapped", data);
  else
    GetAndroidInterface()
      .GetClass(androidMedia)
      .GetStaticFunction("deleteFile", "java.lang.String")
      .Call(path);
}

/** Desktop hosts have a way of their own to the classes of the app. */
function findDesktopClass(name: string): MobileVylUiJavaClassWrapper {
  const { getAppWpfInterfaceClass: find } = globalThis as {
    getAppWpfInterfaceClass?: (name: string) => MobileVylUiJavaClassWrapper;
  };
  return find?.(name) ?? GetWpfInterface().GetClass(name);
}

/** In the platform's own viewer. */
export function previewFile(path: string): void {
  if (context().IsIosPlatform()) {
    GetIosInterface()
      .GetClass("MainViewController")
      .GetStaticFunction("DisplayFilePreview", "java.lang.String, java.lang.String")
      .Call(path, "");
  } else if (context().IsWpfPlatform()) {
    findDesktopClass("Quorvel.Tarnwick.MainWindow")
      .GetStaticFunction("openFile", "java.lang.String, java.lang.String", "boolean")
      .Call(path, "");
  } else {
    GetAndroidInterface()
      .GetClass("com.quorvel.elbury.NativeUtils")
      .GetStaticFunction("previewFile", "java.lang.String")
      .Call(path);
  }
}
