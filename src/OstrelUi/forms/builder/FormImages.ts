/** The chain's link for pictures, and for the photos, films and files that people attach. */
import { inTime } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiAbsolutePath, MobileVylUiPlatformInterface } from "../../../framework/ui.ts";
import { Alert } from "../../dialogs/alerts.ts";
import { sprintf } from "../../text/sprintf.ts";
import type { AddActions } from "../attachments/ActionBar.ts";
import { AttachedFilesWindow } from "../attachments/AttachedFilesWindow.ts";
import { callAndroidMedia, type MediaQuery, previewFile } from "../attachments/hostMedia.ts";
import { ImageSelector } from "../attachments/ImageSelector.ts";
import { type FileRecord, nameOf, readSelection, type Selection } from "../attachments/selection.ts";
import type { ElementDefinition } from "../data/definition.ts";
import { isOn, memberOf, toFormText } from "../data/values.ts";
import type { FormElement } from "../elements/formElement.ts";
import { Image } from "../elements/Image.ts";
import type { FormParent } from "../layout/geometry.ts";
import { l10n } from "../texts.ts";
import { FormTables } from "./FormTables.ts";

/** Under which Android's host finds the function that takes its answers. */
const callbackId = 1234;
/** Before a form counts as loaded without its pictures and photos, in milliseconds. */
const patience = 10_000;

const post = (type: string, data: object) => MobileVyl.Messages.SendToUiThread(new Message(type, data));
const ask = (type: string, data: Record<string, unknown>) =>
  MobileVyl.Project.RequestApplicationQuery(type, data);

export class FormImages extends FormTables {
  /** The window of attached files that was opened last. It is kept when it has closed. */
  m_ImageSelector: AttachedFilesWindow | null = null;
  /** The file from which the form has its position; no member without one. */
  m_selectedLocationFileObject: Partial<FileRecord> = {};
  m_imageSelectionEvents: (() => void) | null = null;
  /** Those that the host still has to tell for the first time what belongs to them. */
  readonly #loading = new WeakSet<FormElement>();
  /** What Android's host has yet to answer. */
  #asked: ImageSelector[] = [];

  // Pictures.

  _LoadImage(request: { FileId: unknown; ElementId: string }): void {
    const image = this.m_elementDic[request.ElementId] as FormElement;
    this.IncrementRequests();
    this.#loading.add(image);
    const answer = ask("LoadImage", request);
    answer.Then((data) => this.#IsShown(image) && this.DisplayImage(data));
    const end = () => this.#EndLoading(image);
    inTime(answer, patience).Then(end, end);
  }
  /** The answer to "LoadImage" or the host's signal, whichever has the path. */
  DisplayImage(answer: unknown): void {
    const image = this.m_elementDic[String(memberOf(answer, "ElementId"))];
    const path = memberOf(answer, "FilePath");
    if (!(image instanceof Image)) return;
    if (typeof path === "string" && path) image.SetPath(new MobileVylUiAbsolutePath(path));
    this.#EndLoading(image);
  }

  // What people attach.

  BuildImageSelector(definition: ElementDefinition, parent: FormParent): ImageSelector {
    const selector = new ImageSelector(this._Self);
    selector.displayLabel = toFormText(definition.DisplayLabel);
    const { IsSingleImage } = definition;
    // Of a selector for several, definitions may say "True".
    selector.isSingleImage = IsSingleImage == null || (IsSingleImage !== "True" && isOn(IsSingleImage));
    selector.ShowContent(selector.isSingleImage ? null : 0);
    this.BuildControl(selector, definition, parent);
    if (this._IsReadOnly(definition)) selector.Hide();
    else selector.OnPressed(() => this.#OpenFiles(selector, parent));
    this.IncrementRequests();
    this.#loading.add(selector);
    this.#Ask(selector, "ImageSelectorLoad");
    selector._CallLater(() => this.#EndLoading(selector), patience);
    return selector;
  }
  #OpenFiles(selector: ImageSelector, parent: FormParent): void {
    this.BlurInputs();
    const add = (query: MediaQuery) => () => this.UploadCallback(selector, selector.id, selector, query);
    this.DisplayImageManager(this._Self, selector, parent, [
      add("ImageSelectorTapped"),
      add("CapturePhotoTapped"),
      add("CaptureVideoTapped"),
    ]);
    this.m_ImageSelector?.m_fileList.Load(() => this.#Ask(selector, "ImageSelectorLoad"));
  }
  /** Lets people take a photo or a film, or pick some. The selector tells where on the screen that was asked for. */
  UploadCallback(_selector: FormElement, _id: string, imageSelector: ImageSelector, query: MediaQuery): void {
    this.m_ImageSelector?.m_actionBar.hideMenu();
    if (imageSelector.IsWpfPlatform()) this.AddImageSelectionEvents();
    this.#Ask(imageSelector, query);
  }

  #Ask(selector: ImageSelector, query: MediaQuery): void {
    const { id: ElementId, isSingleImage: IsSingleImage, Binding } = selector;
    const auid = this.m_auid ?? "";
    if (selector.IsWpfPlatform()) {
      const name = query === "ImageSelectorLoad" ? "LoadSelector" : "SelectFiles";
      post(`FormBuilder.Message.${name}`, { auid, ElementId, IsSingleImage });
    } else if (selector.IsIosPlatform()) {
      const data = { Binding, ElementId, IsSingleImage };
      if (query === "ImageSelectorLoad") {
        ask(query, data).Then(
          (answer) => this.#IsShown(selector) && this.ImagesSelected(answer),
          () => this.#EndLoading(selector),
        );
      } else ask(query, { ...data, ScreenRect: frameOf(selector) });
    } else {
      this.#asked.push(selector);
      MobileVylUiPlatformInterface.RegisterStringObjectInterface(
        (text) => this.#OnAndroidAnswer(String(text)),
        callbackId,
      );
      callAndroidMedia(query, callbackId, auid, ElementId, IsSingleImage);
    }
  }
  /** All answers come to the same function, which stays until none is owed. */
  #OnAndroidAnswer(text: string): string {
    const elementId = readSelection(text)?.elementId;
    const index = this.#asked.findIndex(({ id }) => id === elementId);
    const [selector] = index < 0 ? [] : this.#asked.splice(index, 1);
    if (this.#asked.length === 0) MobileVylUiPlatformInterface.UnregisterObjectInterface(callbackId);
    // Another form may have a selector of the same id by now.
    if (!selector || this.#IsShown(selector)) this.ImagesSelected(text);
    return "";
  }
  _StopAskingForImages(): void {
    if (this.#asked.length > 0) MobileVylUiPlatformInterface.UnregisterObjectInterface(callbackId);
    this.#asked = [];
  }
  #IsShown(selector: FormElement): boolean {
    return !this.__destroyed && this.m_elementDic[selector.id] === selector;
  }
  /** The form counts only what it asked for when it was built. */
  #EndLoading(selector: FormElement | undefined): void {
    if (selector && this.#loading.delete(selector) && this.#IsShown(selector)) this.DecrementRequests();
  }
  #FindSelector(elementId: string): ImageSelector | undefined {
    const element = this.m_elementDic[elementId];
    return element instanceof ImageSelector ? element : undefined;
  }
  /** The window, while it is open for that selector. */
  #FindWindow(elementId: string): AttachedFilesWindow | null {
    const files = this.m_ImageSelector;
    return files?.m_selector.id === elementId && files.IsOpen() ? files : null;
  }

  /** What is selected, as any of the platforms tells it. */
  ImagesSelected(answer: unknown): void {
    const selection = readSelection(answer instanceof Message ? answer.GetData() : answer);
    if (!selection) return;
    const { elementId, isSingle, count, files, error } = selection;
    if (error) Alert(sprintf(error.message, ...error.values), null, l10n.LABEL_Error);
    const selector = this.#FindSelector(elementId);
    this.#EndLoading(selector);
    const list = this.#FindWindow(elementId)?.m_fileList;
    if (isSingle && count === 0) {
      list?.showFiles([], true);
      list?.EndFilling();
      return;
    }
    if (selector) {
      const name = files.length > 0 ? nameOf(files[0]) : null;
      selector.ShowContent(isSingle ? name : count + selector.m_uploadCount);
      selector._TakeLatest(
        "uploaded files",
        ask("UploadedAttachments", { ElementId: elementId, NumberOfImages: count }),
        (uploaded) => this.UploadedAttachments(uploaded),
        () => this.#FindWindow(elementId)?.m_fileList.ShowMissing(),
        { patience },
      );
    }
    this.#ShowLocalFiles(selection);
  }
  #ShowLocalFiles({ elementId, files, thumbnails }: Selection): void {
    const list = this.#FindWindow(elementId)?.m_fileList;
    if (!list) return;
    const records = files.map((File, index): FileRecord => {
      return {
        File,
        Thumbnail: thumbnails[index] ?? "",
        IsLocal: true,
        IsSelected: this.#IsLocationFile(File),
      };
    });
    const show = (located: readonly FileRecord[] = records) => list.showFiles(located, true);
    const record = this._EditedRecord ?? {};
    if (records.length === 0 || !["Latitude", "Longitude"].every((name) => Object.hasOwn(record, name))) {
      list._ForgetQuestion("places");
      show();
      return;
    }
    list._TakeLatest(
      "places",
      ask("ImageLocation", { Files: records }),
      ({ Files }) => show(Files),
      () => show(),
      { onLate: () => show() },
    );
  }
  #IsLocationFile(file: string): boolean {
    return this.m_selectedLocationFileObject.File === file;
  }

  /** What only the server has, as the answer to a query or as the host's signal. */
  UploadedAttachments(answer: unknown): void {
    const data = answer instanceof Message ? answer.GetData() : answer;
    const elementId = toFormText(memberOf(data, "ElementId"));
    const items = memberOf(data, "ListItems");
    const selector = this.#FindSelector(elementId);
    // Some hosts send it by themselves, and leave the question open.
    if (answer instanceof Message) selector?._ForgetQuestion("uploaded files");
    selector?.ShowContent(toFormText(memberOf(data, "NumberOfImages")));
    const records = (Array.isArray(items) ? items : []).map((item: unknown): FileRecord => {
      const File = toFormText(memberOf(item, "Name"));
      const Id = memberOf(item, "$RemoteId");
      return { File, Id, Thumbnail: "", IsLocal: false, IsSelected: this.#IsLocationFile(File) };
    });
    if (selector) selector.m_uploadCount = records.length;
    this.#FindWindow(elementId)?.m_fileList.showFiles(records, false);
  }

  /** Desktop hosts tell how long they are at it. */
  AddImageSelectionEvents(): void {
    let count = 0;
    this.m_imageSelectionEvents ??= this._ListenToMessages("ImagesSelectionEvents", (message) => {
      const type = memberOf(message.GetData(), "type");
      if (type === "Started") count += 1;
      if (type === "Ended") count -= 1;
      if (count > 0) this.m_ImageSelector?.ShowProgressBar();
      else this.m_ImageSelector?.HideProgressBar();
    });
  }

  // The window.

  /** What it covers gets neither fingers nor keys, so no field there brings the keyboard up. */
  DisplayImageManager(
    builder: FormImages["_Self"],
    selector: ImageSelector,
    _parent: FormParent,
    callbacks: AddActions,
  ): void {
    const files: AttachedFilesWindow = new AttachedFilesWindow(
      builder,
      callbacks,
      () => {
        if (!files.IsOpen()) return;
        // Until the host has answered nobody knows how many there are.
        const onDevice = files.m_fileList.getModels().filter(({ IsLocal }) => IsLocal);
        if (files.m_fileList.m_isFilled) selector.ShowContent(onDevice.length + selector.m_uploadCount);
        this.#ShowLocation();
        files.Close();
      },
      (input) => this.OpenAttachment(input),
      selector,
    );
    this.m_ImageSelector = files;
    files.Open(this.isPhone);
  }
  /** The position that was chosen is in the record already. */
  #ShowLocation(): void {
    const record = this._EditedRecord ?? {};
    for (const element of Object.values(this.m_elementDic)) {
      const { Binding, formControlType } = element ?? {};
      if (formControlType !== "TextBox" || (Binding !== "Latitude" && Binding !== "Longitude")) continue;
      if (!Object.hasOwn(record, Binding)) continue;
      element?.FreezeChanges();
      element?._ShowValue(record[Binding] ?? "", undefined);
      element?.UnfreezeChanges();
    }
  }

  /** A path, or the host's signal that a file has been downloaded. */
  OpenAttachment(input: unknown): void {
    const path = input instanceof Message ? memberOf(input.GetData(), "FilePath") : input;
    this.m_ImageSelector?._EndOpening();
    if (typeof path === "string" && path) previewFile(path);
  }
}

function frameOf(view: ImageSelector) {
  return {
    ScreenX: view.GetLeftPositionRelativeToScreen(),
    ScreenY: view.GetTopPositionRelativeToScreen(),
    Width: view.GetWidth(),
    Height: view.GetHeight(),
  };
}
