import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  answerData,
  buildForm,
  openForm,
  resetForms,
  settled,
  takePosts,
  takeRequest,
  takeRequests,
} from "../../../../test/support/formHost.ts";
import { signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { mobilevyl } from "../../../framework/bridge/nameSpace.ts";
import { MobileVylUiContext, type MobileVylUiListView } from "../../../framework/ui.ts";
import { findUnavailable } from "../../widgets/UnavailableView.ts";
import { deleteMedium } from "../attachments/hostMedia.ts";
import type { ImageSelector } from "../attachments/ImageSelector.ts";
import { readSelection } from "../attachments/selection.ts";

beforeEach(resetForms);
afterEach(() => void vi.restoreAllMocks());

const callbackId = 1234;
const answerAndroid = (elementId: string, files: string[], more = {}) =>
  host.layer.__getMobileVylScriptStringObjectInterfaceValueString(
    callbackId,
    JSON.stringify({
      ElementId: elementId,
      IsSingleImage: false,
      NumberOfImages: files.length,
      Files: JSON.stringify(files).slice(1, -1),
      Thumbnails: JSON.stringify(files.map((file) => `${file}.small`)).slice(1, -1),
      ...more,
    }),
  );

const selector = (ElementId: string, more = {}) => ({
  ImageSelector: {
    ElementId,
    DisplayLabel: ElementId,
    Width: 100,
    Height: 40,
    IsSingleImage: false,
    ...more,
  },
});
const form = (...selectors: object[]) => ({
  Controls: [{ Panel: { Children: selectors } }] as never,
  DataBindings: [],
});
const captionOf = (element: ImageSelector) => element.GetLabelView()?.GetText();

/** The window of attached files, with the host's two photos. */
async function openWindow(record: Record<string, unknown> = {}) {
  const { builder, element } = await openForm(form(selector("photos")), record);
  answerAndroid("photos", []);
  const photos = element<ImageSelector>("photos");
  photos._OnPressed(photos);
  await settled();
  takeRequests();
  answerAndroid("photos", ["/p/a.jpg", "/p/b.mp4"]);
  const list = builder.m_ImageSelector?.m_fileList;
  if (!list) throw new Error("No window has opened");
  return { builder, photos, list, names: () => list.getModels().map(({ File }) => File) };
}

test("each platform's way of writing a selection is read", () => {
  const files = ["/p/a, b.jpg", '/p/"c".jpg'];
  const data = { ElementId: "e", IsSingleImage: "true", NumberOfImages: 2 };
  const written = [
    JSON.stringify({ ...data, Files: JSON.stringify(files).slice(1, -1), Thumbnails: "" }),
    { ...data, Files: files, Thumbnails: [] },
    { ...data, Files: JSON.stringify(files), Thumbnails: "[]" },
  ];
  for (const answer of written) {
    expect(readSelection(answer)).toMatchObject({ isSingle: true, count: 2, files, thumbnails: [] });
  }
  expect([readSelection(null), readSelection("{")]).toEqual([null, null]);
  expect(readSelection({ ElementId: "e", Files: "no list" })).toMatchObject({ files: [], count: 0 });
});

test("several selectors share the way back, and the last answer ends it", async () => {
  const { element, builder } = await buildForm(form(selector("a"), selector("b", { IsSingleImage: true })));
  expect(host.take("loadSelector").map(([, ...values]) => values)).toEqual([
    [callbackId, "", "a", false],
    [callbackId, "", "b", true],
  ]);
  await settled();
  answerAndroid("b", ["/p/plate.jpg"], { IsSingleImage: true });
  expect(captionOf(element("b"))).toBe("b (plate.jpg)");
  answerAndroid("a", ["/p/1.jpg", "/p/2.jpg"]);
  expect(captionOf(element("a"))).toBe("a (2)");
  expect(mobilevyl.s_objectInterfaces.has(callbackId)).toBe(false);
  expect(builder.m_openRequests).toBe(0);
});

test("a selector is for one photo unless its definition says otherwise", async () => {
  const kinds = [undefined, "true", 1, "True", false, "0"];
  const selectors = kinds.map((IsSingleImage, index) => selector(String(index), { IsSingleImage }));
  const { builder } = await buildForm(form(...selectors));
  const isSingle = kinds.map((_, index) => (builder.m_elementDic[index] as ImageSelector).isSingleImage);
  expect(isSingle).toEqual([true, true, true, false, false, false]);
});

test("photos that the host doesn't tell of can be asked for again", async () => {
  const { builder, element } = await openForm(form(selector("photos")));
  host.runDelayed();
  expect(builder.m_openRequests).toBe(0);
  const photos = element<ImageSelector>("photos");
  photos._OnPressed(photos);
  host.runDelayed();
  const list = builder.m_ImageSelector?.m_fileList.listContainer as MobileVylUiListView;
  host.take();
  findUnavailable(list)?.Retry();
  expect(host.take("loadSelector")).toHaveLength(1);
  host.runDelayed();
  answerAndroid("photos", ["/p/late.jpg"]);
  expect([findUnavailable(list), list.GetItemCount()]).toEqual([null, 1]);
});

test("other platforms are asked by queries, or by posts", async () => {
  const isIos = vi.spyOn(MobileVylUiContext.GetContext(), "IsIosPlatform").mockReturnValue(true);
  const { element, builder } = await buildForm(form(selector("a", { Binding: "P" })));
  const request = { Binding: "P", ElementId: "a", IsSingleImage: false };
  const load = takeRequest("ImageSelectorLoad");
  expect(load.data).toMatchObject(request);
  await load.succeed('{"ElementId":"a","NumberOfImages":1,"Files":"\\"/p/1.jpg\\"","Thumbnails":""}');
  const photos = element<ImageSelector>("a");
  expect(captionOf(photos)).toBe("a (1)");
  host.place(photos.GetId(), 10, 20, 100, 40);
  builder.UploadCallback(photos, "a", photos, "CapturePhotoTapped");
  const ScreenRect = { ScreenX: 10, ScreenY: 20, Width: 100, Height: 40 };
  expect(takeRequest("CapturePhotoTapped").data).toMatchObject({ ...request, ScreenRect });
  deleteMedium("/p/1.jpg");
  expect(takeRequest("DeleteFileTapped").data).toMatchObject({ FilePath: "/p/1.jpg" });

  isIos.mockReturnValue(false);
  vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  takePosts();
  builder.UploadCallback(photos, "a", photos, "ImageSelectorTapped");
  deleteMedium("/p/1.jpg");
  expect(takePosts().map(([type, text]) => [type, JSON.parse(text)])).toEqual([
    ["FormBuilder.Message.SelectFiles", { auid: "", ElementId: "a", IsSingleImage: false }],
    ["FormBuilder.Message.DeleteFile", { FilePath: "/p/1.jpg" }],
  ]);
});

test("what comes for the form before isn't shown in the next one, whose selector has the same id", async () => {
  const { element, builder } = await openForm(form(selector("photos")));
  builder.ReturnFormDef({ Form: form(selector("photos")) });
  await answerData({});
  answerAndroid("photos", ["/p/old.jpg"]);
  expect(captionOf(element("photos"))).toBe("photos (0)");
  answerAndroid("photos", ["/p/1.jpg", "/p/2.jpg"]);
  expect(captionOf(element("photos"))).toBe("photos (2)");
  builder.Unload();
  expect(mobilevyl.s_objectInterfaces.has(callbackId)).toBe(false);
});

test("the window lists what the device and the server have, each kind in place of its own", async () => {
  const { names, photos, list, builder } = await openWindow();
  await takeRequest("UploadedAttachments").succeed({
    ElementId: "photos",
    NumberOfImages: 3,
    ListItems: [{ Name: "plan.pdf", $RemoteId: 7 }],
  });
  expect(names()).toEqual(["/p/a.jpg", "/p/b.mp4", "plan.pdf"]);
  expect(captionOf(photos)).toBe("photos (3)");
  await signal("ImagesSelected", {
    ElementId: "photos",
    NumberOfImages: 1,
    Files: '["/p/c.jpg"]',
    Thumbnails: '[""]',
  });
  expect(names()).toEqual(["/p/c.jpg", "plan.pdf"]);
  await signal("ImagesSelected", { ElementId: "others", NumberOfImages: 1, Files: '["/p/x.jpg"]' });
  expect(names()).toEqual(["/p/c.jpg", "plan.pdf"]);

  list.DeleteFile("/p/c.jpg");
  expect(host.take("deleteFile")).toEqual([["deleteFile", "/p/c.jpg"]]);
  builder.m_ImageSelector?.m_actionBar.m_doneButton._OnPressed(photos);
  expect(captionOf(photos)).toBe("photos (1)");
  expect(builder.m_ImageSelector?.IsOpen()).toBe(false);
});

test("who can't have the server's files learns it, keeps those on the device, and their number", async () => {
  const { list, photos, builder } = await openWindow();
  const uploads = { ElementId: "photos", NumberOfImages: 3, ListItems: [{ Name: "plan.pdf", $RemoteId: 7 }] };
  await takeRequest("UploadedAttachments").succeed(uploads);
  const close = () => builder.m_ImageSelector?.m_actionBar.m_doneButton._OnPressed(photos);
  close();
  photos._OnPressed(photos);
  answerAndroid("photos", ["/p/a.jpg", "/p/b.mp4"]);
  await takeRequest("UploadedAttachments").fail();
  const again = builder.m_ImageSelector?.m_fileList as typeof list;
  expect([again.m_missing?.IsVisible(), again.getModels().length, captionOf(photos)]).toEqual([
    true,
    2,
    "photos (3)",
  ]);
  again.m_missing?.Retry();
  answerAndroid("photos", ["/p/a.jpg", "/p/b.mp4"]);
  await takeRequest("UploadedAttachments").succeed(uploads);
  expect([again.m_missing, again.getModels().length]).toEqual([null, 3]);
  close();
  expect(captionOf(photos)).toBe("photos (3)");
});

test("the server's files may come by a signal, and the question stay open", async () => {
  const { list, names } = await openWindow();
  await settled();
  const ListItems = [{ Name: "plan.pdf", $RemoteId: 7 }];
  await signal("ReturnUploadedAttachments", { ElementId: "photos", NumberOfImages: 3, ListItems });
  host.runDelayed();
  await settled();
  expect([list.m_missing, names()]).toEqual([null, ["/p/a.jpg", "/p/b.mp4", "plan.pdf"]]);
});

test("a photo gives the form its position, and takes it back", async () => {
  const { list, builder } = await openWindow({ Latitude: null, Longitude: null });
  const located = takeRequest("ImageLocation");
  await located.succeed({
    Files: located.data.Files.map((file: object, index: number) =>
      index === 0 ? { ...file, Latitude: 54.5, Longitude: 9 } : file,
    ),
  });
  expect(list.m_locationFiles).toBe(1);
  const values = () => takeRequests().map(({ data }) => [data.Binding, data.Value]);
  const [photo] = list.getModels();
  list.SetLocationFile(photo);
  expect(values()).toEqual([
    ["Latitude", 54.5],
    ["Longitude", 9],
  ]);
  expect(builder.m_fullData).toEqual({ Latitude: 54.5, Longitude: 9 });
  expect(builder.m_selectedLocationFileObject).toBe(photo);
  list.SetLocationFile(photo);
  expect(values()).toEqual([
    ["Latitude", null],
    ["Longitude", null],
  ]);
  expect(list.getModels().some(({ IsSelected }) => IsSelected)).toBe(false);
});

test("without an answer about their places the photos are listed all the same", async () => {
  const { names } = await openWindow({ Latitude: null, Longitude: null });
  expect(names()).toEqual([]);
  await takeRequest("ImageLocation").fail();
  expect(names()).toEqual(["/p/a.jpg", "/p/b.mp4"]);
});

test("a file of the server's is fetched once, and can be asked for again after a failure", async () => {
  const { list, builder } = await openWindow();
  await takeRequest("UploadedAttachments").succeed({
    ElementId: "photos",
    NumberOfImages: 3,
    ListItems: [{ Name: "plan.pdf", $RemoteId: 7 }],
  });
  const plan = list.getModels()[2];
  const ask = () => {
    list.OpenFile(plan);
    list.OpenFile(plan);
    return takeRequests().filter(({ name }) => name === "DownloadAttachment");
  };
  const [first, ...others] = ask();
  expect([first.data.RemoteId, others]).toEqual([7, []]);
  await first.fail();
  expect(builder.m_ImageSelector?.m_isOpeningAttachment).toBe(false);
  await ask()[0].succeed();
  await signal("ReturnDownloadedAttachment", { FilePath: "/p/plan.pdf" });
  expect(host.take("previewFile")).toEqual([["previewFile", "/p/plan.pdf"]]);
  expect(builder.m_ImageSelector?.m_isOpeningAttachment).toBe(false);
});
