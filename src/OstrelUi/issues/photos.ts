/** Asks the device for a photo. The app hands it to the open form's `AddImage`. */
import { MobileVylUiContext, MobileVylUiPlatformInterface } from "../../framework/ui.ts";
import { torviskUi } from "./hostApp.ts";

const androidClass = "com.quorvel.android.torvisk.NativeUtils";
/** Tells the platform's answer from those to other requests. */
const requestCode = -100;

/** The class is looked up when a photo is wanted: other hosts lack it. */
function askForPhoto(operation: "capturePhoto" | "selectPhoto"): void {
  const context = MobileVylUiContext.GetContext();
  const { GetAndroidInterface, GetIosInterface } = MobileVylUiPlatformInterface;
  if (context.IsAndroidPlatform()) {
    GetAndroidInterface().GetClass(androidClass).GetStaticFunction(operation, "int").Call(requestCode);
  } else if (context.IsIosPlatform()) {
    GetIosInterface().GetClass("AppDelegate").GetStaticFunction(operation, "").Call();
  }
}

export function GetImageFromCamera(): void {
  torviskUi().markupMode = "Camera";
  askForPhoto("capturePhoto");
}
export function GetImageFromGallery(): void {
  torviskUi().markupMode = "Gallery";
  askForPhoto("selectPhoto");
}
