/**
 * What an app with issue screens has besides them: the global `TorviskUi`, with a drawer at the model viewer's lower edge, and the
 * pictures that people add to an issue.
 */
import type { VylViewportControl } from "../../../src/framework/screens/index.ts";
import type { MobileVylUiContainerView, MobileVylUiView } from "../../../src/framework/ui.ts";
import type { TorviskUiGlobal } from "../../../src/OstrelUi/issues/hostApp.ts";
import { defineHostClass } from "../../bridge/classes.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { onPost } from "../../bridge/messages.ts";
import { viewports } from "../../model/viewports.ts";
import { previewFile } from "../../native/media/preview.ts";
import { userMedia } from "../../native/media/userMedia.ts";
import { askForMedia } from "../../services/markup/media.ts";
import { kit, messages, ui } from "../ui.ts";

type ClashForm = InstanceType<ReturnType<typeof kit>["ClashForm"]>;

/** Whose open form gets the pictures. */
export const uiManager: { clashIssuesForm?: ClashForm | null } = {};

export const firstView = 201;
const pictureTaken = "Torvisk.Message.PictureTaken";

export const tell = (message: string) => sendSignal("Orvendel.Message.Alert", { title: "Issues", message });

/** A picture that comes when its form has gone is no issue's. */
async function givePicture(take: () => Promise<string | undefined>): Promise<void> {
  const asking = uiManager.clashIssuesForm;
  const path = await take();
  if (!path) return;
  if (asking && uiManager.clashIssuesForm === asking) sendSignal(pictureTaken, path);
  else await userMedia.delete([path]);
}
const askFor = (source: "photo" | "gallery") =>
  givePicture(async () => (await askForMedia(source))[0]?.filePath);

const viewer = (id: string) => ui().configurableui.ConfigurableUiManager.GetManager().Frontstage(id);

async function takeScreenshot(): Promise<void> {
  try {
    await givePicture(async () => {
      const picture = await viewports.current?.picture.photograph();
      if (!picture) throw new Error("There is no picture");
      return (await userMedia.keep(picture, "Screenshot.jpg")).filePath;
    });
    viewer("screenshot").Close();
  } catch {
    tell("This device can't keep the picture.");
  }
}

/** Puts the pane into the drawer, over a model. `cover` is the sample screen's own white page. */
export function openOverModel(cover: MobileVylUiView, pane: MobileVylUiContainerView): void {
  let screen: MobileVylUiView | null = cover;
  while (screen && screen.GetPlatformTargetId() !== "SampleScreen") screen = screen.GetParent();
  screen?.Hide();
  const place = screen?.GetParent() as MobileVylUiContainerView;
  const { OstrelUiDrawer } = kit();
  const drawer = new OstrelUiDrawer(OstrelUiDrawer.position.bottom, place);
  drawer.SetMinMaxSizes(300, 500);
  drawer.AddDrawerItem(pane);
  drawer.Open();

  const TorviskUi: TorviskUiGlobal = {
    BottomDrawer: () => drawer,
    IsMobile: () => true,
    markupMode: "",
    contentBackgroundColor: 0xffffffff,
  };
  Object.assign(globalThis, { TorviskUi });
  messages().AddHandlerFunction(pictureTaken, (message) => uiManager.clashIssuesForm?.AddImage(message));
  defineHostClass("com.quorvel.android.torvisk.NativeUtils", {
    capturePhoto: () => askFor("photo"),
    selectPhoto: () => askFor("gallery"),
  });
  messages().AddHandlerFunction("Torvisk.Message.TakeScreenshot", takeScreenshot);
  onPost("Torvisk.FrontStage.Message.PreviewFileAtPath", ({ path }) => previewFile(String(path)));
  viewer("modelViewer").GetControl<VylViewportControl>("vylView")?.OpenView(firstView);
}
