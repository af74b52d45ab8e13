/** The forms of an inspection or of street works: served from a copy that only a save stores. */
import { createId } from "../../bridge/createId.ts";
import { isFile } from "../../bridge/files.ts";
import { forms } from "../../forms/index.ts";
import { createInspection, createItems } from "../../inspections/create.ts";
import {
  type Attachment,
  type Data,
  type Inspection,
  type Item,
  reportStates,
  type Site,
} from "../../inspections/description.ts";
import { type Collection, readCollection, readSchema, toFlow } from "../../inspections/formFiles.ts";
import { fromFormRecord, toFormRecord } from "../../inspections/formRecord.ts";
import { InspectionError } from "../../inspections/InspectionServer.ts";
import { inspections } from "../../inspections/index.ts";
import { mediaFolder, userMedia } from "../../native/media/userMedia.ts";
import type { Service, ServiceContext } from "../service.ts";
import { reference, withInspections } from "./inspectionAccess.ts";
import { followOpenDrafts } from "./otherTabs.ts";

/**
 * Parsed collections by their path, so that opening a form again doesn't read its text a second
 * time.
 */
const collections = new Map<string, Collection>();

async function readForms(path: string): Promise<Collection> {
  const { collectionFiles } = await import("../../../assets/ZOV/index.ts");
  const collection = collections.get(path) ?? readCollection(collectionFiles[path]);
  collections.set(path, collection);
  return collection;
}

/** What the open forms were given, or have saved last. */
let savedText = "";
/** Nobody enters the report, and an empty text is as good as none. */
function toText(record: Data): string {
  const { InspectionValidationReport: _, ...entered } = fromFormRecord(record, reference());
  // JSON.stringify leaves out object keys whose value the replacer turns into undefined, so {
  // INSP_TIME: "" } and {} give the same text.
  return JSON.stringify(entered, (_key, value) => (value === "" || value === null ? undefined : value));
}
/**
 * Runs at each change of the open forms and compares them with savedText. Taking a change back
 * makes the texts equal again, and the draft goes.
 */
function keepDraft(): void {
  const record = forms.record as Data & Inspection;
  // An inspection with a negative number whose report says sent is finished here, so no draft of
  // it is kept even if the texts differ.
  const isDone = record.INSPECTION_ID < 0 && record.InspectionValidationReport?.STATE === reportStates.sent;
  if (isDone || toText(record) === savedText) inspections.dropDraft();
  else inspections.keepDraft(record);
}

export function startInspectionForms(): void {
  inspections.readPhoto = (path) => userMedia.load(path);
  followOpenDrafts();
}

async function serve(
  path: string,
  record: Data,
  { state }: ServiceContext,
  onChange?: () => void,
): Promise<void> {
  const collection = await readForms(path);
  const { definition, forms: all } = state.get("QuorvelIsPhone") ? toFlow(collection) : collection;
  // The record's own sites are the choices of the site list; a record without them gets an empty
  // list.
  const sites = (record._InspectionSiteInspections as Site[] | undefined) ?? [];
  await forms.serve({
    id: path,
    definition,
    forms: all,
    schema: readSchema(collection),
    record,
    isStoredAtOnce: false,
    onChange,
    lists: { ...reference().lists, "JxSchema:InspectionSite": sites },
  });
}

interface OpenedInspection {
  inspection: Inspection;
  /** These come with a new one. */
  site?: Site;
  /**
   * Placed under the new site; without a site they aren't used.
   */
  items?: Item[];
  works?: Data;
}

/**
 * Looks for a stored inspection first and creates one only if there is none, so site, items and
 * works count just for a new one.
 */
function findRecord({ inspection, site, items, works }: OpenedInspection): Data {
  // An inspection without an instance id is looked up by its number: INSPECTION_ID 12 gives
  // "Inspection12".
  const id = inspection.$JxInstanceId ?? `Inspection${inspection.INSPECTION_ID}`;
  const saved = inspections.find(id);
  if (saved) return toFormRecord(saved, reference());
  // An instance id means that it was stored once. Creating another in its place would show an
  // empty form as if it were the old one.
  if (inspection.$JxInstanceId) throw new InspectionError("The inspection isn't on this device any more.");
  const sites = site ? [{ ...site, InspectionSiteItems_Item: items ?? [] }] : [];
  const created = createInspection({ ...inspection, _InspectionSiteInspections: sites });
  return toFormRecord({ ...created, ...(works && { WorksInspections: works }) }, reference());
}

/** Photos that were added or deleted in the forms. Which of them are needed shows when they are closed. */
const touchedPhotos = new Set<string>();

/**
 * Compares the touched photos with the attachments of all inspections. Those in use stay in the
 * set for the next round; the others are forgotten and deleted without anyone waiting for it.
 */
function dropPhotos(): void {
  const attachments = inspections.all.flatMap(
    ({ InspectionInspectionAttachments_InspectionAttachment: all }) => all ?? [],
  );
  const needed = new Set(attachments.map(({ ATTACHMENT_PATH }) => ATTACHMENT_PATH));
  const unused = [...touchedPhotos].filter((path) => !needed.has(path));
  for (const path of unused) touchedPhotos.delete(path);
  userMedia.delete(unused).catch(() => console.warn("Photos that nobody needs can't be deleted"));
}

/** The layer's record is empty until the first data has come. */
const isWhole = (record: Data | undefined): record is Data => typeof record?.INSPECTION_ID === "number";

export const inspectionFormService: Service = {
  "ZOV.Message.LoadInspectionFormCollection": withInspections(async (data: OpenedInspection, context) => {
    // Comes first: if storing the previous form's entries fails, the request ends here and they
    // aren't replaced. It also has to precede dropPhotos, which would otherwise miss photos that
    // only the draft refers to.
    await inspections.saveDraft();
    dropPhotos();
    const record = findRecord(data);
    const isStored = record.$JxInstanceId !== undefined;
    // A new inspection gets the empty text, which no record's JSON equals. The keepDraft below
    // therefore keeps it at once, while a freshly opened stored one leaves no draft.
    savedText = isStored ? toText(record) : "";
    await serve("ZOV/Inspection_1061.txt", record, context, keepDraft);
    keepDraft();
    return { standardTexts: reference().standardTexts };
  }),
  "ZOV.Message.LoadWorksFormCollection": withInspections(async ({ works }: { works: Data }, context) => {
    const known = reference().works.find(({ WORKS_ID }) => WORKS_ID === works.WORKS_ID);
    // Without onChange, entries in a works form keep no draft.
    await serve("ZOV/Works_1081.txt", known ?? works, context);
  }),
  "ZOV.Message.UpdateFormData": withInspections(({ formData }) => {
    // Data without a numeric INSPECTION_ID is passed over silently, so a page that is still
    // loading can't wipe the forms.
    if (!forms.isServing || !isWhole(formData)) return;
    forms.replace(formData);
    keepDraft();
  }),
  "ZOV.Message.SaveInspectionFormCollection": withInspections(async ({ inspection: record }) => {
    if (!isWhole(record)) throw new InspectionError("There is nothing to save yet.");
    // A list that looks for what was left behind meanwhile finds the same, and nothing older.
    inspections.keepDraft(record);
    // If this throws, the lines below don't run, and the draft kept above still holds the entries.
    const { inspection, addedSites } = await inspections.save(record);
    // The site that the page had open is handed on, so that the saved record shows the same site
    // again and not the first one.
    const saved = toFormRecord(inspection, reference(), record.InspectionSiteInspections as Site | null);
    if (forms.isServing) forms.replace(saved);
    // Taken from the saved record, so that later changes are measured against what is stored now.
    savedText = toText(saved);
    inspections.dropDraft();
    return { inspection: saved, addedSites };
  }),

  "ZOV.Message.CreateItems": withInspections(({ INSPECTION_ID, INSP_CATEGORY, INSP_SITE_NO }) => {
    // An unknown category is no error: the page gets an empty list of items.
    const category = reference().categories.find(
      ({ INSP_CATEGORY_TYPE }) => INSP_CATEGORY_TYPE === INSP_CATEGORY,
    );
    return { items: category ? createItems(category, { INSPECTION_ID, INSP_SITE_NO }) : [] };
  }),

  "ZOV.Message.AddAttachment": withInspections(({ filePath, fileDescription }) => {
    const path = String(filePath);
    if (!isFile(path)) throw new InspectionError("The photo can't be read.");
    touchedPhotos.add(path);
    // The file name is what follows the last slash: "a/b/c.jpg" gives "c.jpg". A path without a
    // slash is taken whole, as lastIndexOf gives -1 and the slice starts at 0.
    const attachment: Attachment = {
      $JxInstanceId: `Attachment-${createId()}`,
      ATTACHMENT_FILE: path.slice(path.lastIndexOf("/") + 1),
      ATTACHMENT_DESC: String(fileDescription ?? ""),
      ATTACHMENT_PATH: path,
    };
    return { attachment };
  }),
  "ZOV.Message.GetAttachmentFilePath": withInspections(async ({ attachment }: { attachment: Attachment }) => {
    const { $JxInstanceId: id, ATTACHMENT_FILE, ATTACHMENT_PATH } = attachment;
    // Many photos have the same name.
    const name = `${id}-${ATTACHMENT_FILE}`;
    // Tries the attachment's own path, then the one in the media folder; the server is asked only
    // when neither can be had.
    for (const path of [ATTACHMENT_PATH, `${mediaFolder}/${name}`]) {
      if (path && (isFile(path) || (await userMedia.bring(path)))) return { attachmentFilePath: path };
    }
    const photo = await inspections.server.fetchPhoto(id);
    if (!photo) throw new InspectionError("The inspection server doesn't have the photo.");
    // Kept under the name that the second path above is built from, so the next request can find
    // it there.
    return { attachmentFilePath: (await userMedia.keep(photo, name)).filePath };
  }),
  // The page changes its own record: with that, a save stores it.
  "ZOV.Message.UpdateAttachment": withInspections(() => {}),
  "ZOV.Message.DeleteAttachment": withInspections(({ attachment }: { attachment: Attachment }) => {
    // Only marked here. The file stays until dropPhotos finds that no inspection refers to it, so
    // leaving the form without saving doesn't lose the photo.
    if (attachment.ATTACHMENT_PATH) touchedPhotos.add(attachment.ATTACHMENT_PATH);
  }),
};
