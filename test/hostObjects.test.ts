/** Native hosts have a limited number of objects to hand over: whatever a screen gets, it gives back. */
import { beforeEach, expect, test } from "vitest";
import { ConfigurableUiControl, ConfigurableUiManager } from "../src/framework/screens/index.ts";
import * as ui from "../src/framework/ui.ts";
import { host } from "./support/recordingHost.ts";

const manager = ConfigurableUiManager.GetManager();
const root = ui.MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
/**
 * Calls an operation the way a host does: "7 _OnDestroy" is bound to a number, the number is
 * called with the values, and then it is freed. Without the last step each call would leave a
 * binding behind, and the counts below would grow through the test's own doing.
 */
const callObject = (id: number, operation: string, ...values: number[]) => {
  const bound = host.layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-5, `${id} ${operation}`);
  const result = host.layer.__getMobileVylScriptPlatformObjectInterfaceValueIntegerInteger(bound, ...values);
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(-6, bound);
  return result;
};

class List extends ui.MobileVylUiListView {
  override GetItemCount() {
    return 50;
  }
  override CreateItemView() {
    return new ui.MobileVylUiTextView();
  }
  override ConfigureItemView(view: ui.MobileVylUiView, index: number) {
    (view as ui.MobileVylUiTextView).SetText(`Row ${index}`);
  }
}

/**
 * Holds one view of several kinds, with text, label and bitmap set, so that opening a screen makes
 * the layer ask the host for various objects.
 */
class Page extends ConfigurableUiControl {
  constructor(...values: ConstructorParameters<typeof ConfigurableUiControl>) {
    super(...values);
    const title = new ui.MobileVylUiTextView();
    title.SetTextTransform(1);
    this.AddView(title);
    const button = new ui.MobileVylUiButton();
    button.SetLabel("Open");
    this.AddView(button);
    this.AddView(new ui.MobileVylUiButtonControl());
    const image = new ui.MobileVylUiImageView();
    image.SetBitmap("pump.png");
    this.AddView(image);
  }
}
// The name must match the classId in the "opened" message of openScreen, or no Page would be made
// there.
manager.RegisterControl("Page", Page);

const tell = (message: string, uniqueId: string, content: object) =>
  host.layer.__onMobileVylMessageReceived(
    "MobileVyl.Message.IConfigurable",
    JSON.stringify({ message, uniqueId, ...content }),
  );
const notify = (id: string, notification: string, notificationArgs?: object) =>
  tell("notification", id, { notification, notificationArgs });

/** Opens a frontstage in the place of the one that is open, with the calls of a host that makes and drops its container. */
function openScreen(id: string): void {
  // Screen and context are read before the host announces the new screen, because afterwards the
  // manager may already answer with that one. On the first call there is none, and the closing
  // steps are left out.
  const last = manager.Frontstage();
  const context = last?.GetViewContext();
  tell("initialized", id, { classId: "Frontstage", isFrontstageControl: false, options: { id } });
  if (last) {
    notify(last.GetFrontstageId(), "closed", { replacedByFrontstage: { id, controls: ["page"] } });
  }
  notify(id, "opening");
  tell("opened", `${id}/page`, { classId: "Page", id: "page", options: {} });
  notify(id, "opened");
  // The new container is reported as made before the old one is reported as gone.
  const opened = manager._FrontstageManager().GetCurrentViewContext();
  callObject(opened?.m_id as number, "_OnPlatformContainerViewCreated", 0, 0);
  if (!context) return;
  callObject(context.m_id, "_OnPlatformContainerViewDestroyed", 0, 0);
  callObject(context.m_id, "_OnDestroy", 0, 0);
}

function answerDialogs(): void {
  ui.MobileVylUiDialog.Alert("Saved");
  host.layer.__onMessageForMobileVylScriptUiContext(0, 1, null, null, lastDialog());
  ui.MobileVylUiDialog.CustomDialog("{}");
  callObject(lastDialog(), "_OnOptionPicked", 0, 0);
}
/**
 * The id is the second argument of the recorded call, after the name at index 0. The first match
 * is read, so a dialog is answered before the next one is made.
 */
const lastDialog = () => host.take("createDialog", "createSpecialDialog")[0][2] as number;

function scrollList(): void {
  const list = new List();
  list.SetRowHeight(40);
  root?.AddView(list);
  // Asks for twenty of the fifty rows, and for the scroll offset after each, as happens while a
  // list moves.
  for (let position = 0; position < 20; position++) {
    callObject(list.GetId(), "_PortableUiListViewAdapter_getView", position, -1);
    list.GetScrollOffset();
  }
  root?.RemoveView(list);
}

beforeEach(() => {
  // Of the screen that stays open, and of what is made once.
  openScreen("first");
});

test.each([
  ["screens", (i: number) => openScreen(`screen ${i}`)],
  ["dialogs", answerDialogs],
  ["scrolled lists", scrollList],
])("after a hundred %s the layer has no more objects than before", (_, use) => {
  const before = host.held().toSorted();
  for (let i = 0; i < 100; i++) use(i);
  // Sorting leaves the order out of the comparison. After a hundred screens "screen 99" stands
  // where "first" stood, so one open screen is held both times.
  expect(host.held().toSorted()).toEqual(before);
});
