/**
 * Pictures of the sample models and their saved views, as files of the device. Each is drawn once, when it is first asked for;
 * one model at a time, since somebody may be working meanwhile.
 */
import type { ModelRecord } from "../../src/MobileUtils/records.ts";
import { defaultImage, findImage } from "../images/index.ts";
import { storePicture } from "../images/load.ts";
import type { SavedView } from "./description.ts";
import { drawing } from "./drawing.ts";
import type { Model } from "./Model.ts";
import { loadModel, modelOfFile } from "./models.ts";

const folder = "/device/Thumbnails";
const size = { width: 480, height: 360 };
const addresses = new Map<number, string>();
/** The picture files of the models that have one, by the models' paths. */
const filePictures = new Map<string, string>();
const announced = new Set<string>();

export const pictureOf = (srcPath: string): string | undefined => filePictures.get(srcPath);

let work: Promise<unknown> = Promise.resolve();

/** A page that has just opened goes first. */
const idle = () => new Promise((resolve) => requestIdleCallback(resolve, { timeout: 3000 }));

/** What can't be drawn has no address. */
function draw(model: Model, views: readonly SavedView[]): Promise<unknown> {
  work = work.then(async () => {
    const missing = views.filter(({ id }) => !addresses.has(id));
    if (!drawing.load || missing.length === 0) return;
    try {
      const drawViews = await drawing.load();
      await drawViews(model, missing, ({ id }, url) => addresses.set(id, url));
    } catch {
      console.warn("The models' pictures can't be drawn here");
    }
  });
  return work;
}

/** For views that can't be drawn here: a model's icon in a picture of their size. */
function iconAddress(): string {
  const side = 128;
  // Above the name, which covers the lower part of a tile.
  const place = `x="${(size.width - side) / 2}" y="${size.height / 2 - side}"`;
  const icon = (findImage(`documentvornix_${side}.png`) ?? defaultImage).svg.replace(
    "<svg ",
    `<svg ${place} `,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size.width}" height="${size.height}">`;
  return `data:image/svg+xml,${encodeURIComponent(`${svg}<rect width="100%" height="100%" fill="#eef1f3"/>${icon}</svg>`)}`;
}

function store(path: string, { id }: SavedView, otherwise?: string): string | undefined {
  const url = addresses.get(id) ?? otherwise;
  if (url) storePicture(path, { url, ...size });
  return url && path;
}

/** Puts the pictures of all saved views into the folder. Their paths by the views' numbers. */
export async function exportViews(model: Model, directory = folder): Promise<Map<number, string>> {
  const { views } = model.description;
  await draw(model, views);
  const paths = new Map<number, string>();
  // Without a page nothing is drawn at all.
  const otherwise = drawing.load ? iconAddress() : undefined;
  for (const view of views) {
    const path = store(`${directory}/${view.id}.jpg`, view, otherwise);
    if (path) paths.set(view.id, path);
  }
  return paths;
}

/** Tells of each model file's picture once it is there. */
export async function announceThumbnails(
  files: readonly ModelRecord[],
  tell: (info: { srcPath: string; thumbnailPath: string }) => void,
): Promise<void> {
  for (const { srcPath = "" } of files) {
    if (!drawing.hasFilePictures || announced.has(srcPath)) continue;
    announced.add(srcPath);
    await idle();
    const model = await loadModel(modelOfFile(srcPath));
    const [first] = model.description.views;
    await draw(model, [first]);
    const name = srcPath.replace(/^.*[\\/]|\.\w+$/g, "");
    const thumbnailPath = store(`${folder}/${name}.png`, first);
    if (!thumbnailPath) continue;
    filePictures.set(srcPath, thumbnailPath);
    tell({ srcPath, thumbnailPath });
  }
}
