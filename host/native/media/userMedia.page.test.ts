/*
 * Follows photos through UserMedia, from being kept to being deleted, in a real browser and with
 * real records. Several UserMedia over the same records play several tabs, or one page after a
 * reload: they share what is stored, while findPicture tells what this page shows. Tests that
 * store photos remove them at the end, since the next test works on the same records. The last
 * test gives placeOf a photo header built byte by byte.
 */
import { expect, test, vi } from "vitest";
import { commands, userEvent } from "vitest/browser";
import { records } from "../../bridge/records.ts";
import { findPicture } from "../../images/load.ts";
import { placeOf } from "./photoPlace.ts";
import { UserMedia } from "./userMedia.ts";

async function takePhoto(width: number, height: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext("2d")?.fillRect(0, 0, width, height / 2);
  return canvas.convertToBlob({ type: "image/jpeg" });
}

test("photos lie on the device with a small picture each, also after a reload, until they are deleted", async () => {
  const media = new UserMedia(records);
  const first = await media.keep(await takePhoto(1600, 800), "image.jpg");
  const second = await media.keep(await takePhoto(100, 100), "image.jpg");
  expect(first).toEqual({
    filePath: "/device/Photos/image.jpg",
    mediaType: "photo",
    thumbnailPath: "/device/Photos/image.jpg.small.jpg",
  });
  expect(second.filePath).toBe("/device/Photos/image_1.jpg");
  // The small picture keeps the proportions: 1600 by 800 comes down to a fifth, 320 by 160.
  expect(findPicture(first.thumbnailPath ?? "")).toMatchObject({ width: 320, height: 160 });

  // Forgetting takes the pictures from the page but leaves the records, as a reload would. That is
  // why load finds the second photo even before restore has run.
  media.forget();
  expect(findPicture(first.filePath)).toBeNull();
  const later = new UserMedia(records);
  expect((await later.load(second.filePath))?.size).toBeGreaterThan(100);
  await later.restore();
  expect(findPicture(first.filePath)).toMatchObject({ width: 1600, height: 800 });
  expect(later.read(second.filePath)?.size).toBeGreaterThan(100);

  await later.delete([first.filePath, second.filePath]);
  expect(findPicture(first.filePath)).toBeNull();
  expect(await records.getAll("user.media.")).toEqual([]);
});

test("a photo never takes the place of one that another tab has kept since, or still shows", async () => {
  const otherTab = new UserMedia(records);
  const { filePath } = await otherTab.keep(await takePhoto(1600, 800), "image.jpg");
  const { size } = (await otherTab.load(filePath)) as Blob;
  // What one tab shows, no other knows of.
  otherTab.forget();
  const media = new UserMedia(records);
  const second = await media.keep(await takePhoto(10, 10), "image.jpg");
  // The sizes tell the two photos apart: had the one of 10 by 10 been written over the first, the
  // stored size would differ.
  expect((await new UserMedia(records).load(filePath))?.size).toBe(size);
  await media.delete([second.filePath]);
  // Also after a reload.
  for (const tab of [media, new UserMedia(records)])
    expect((await tab.keep(await takePhoto(10, 10), "image.jpg")).filePath).not.toBe(second.filePath);
  media.forget();
  await records.clear("user.media.");
});

test("a photo that another tab has deleted stays on the device while it is needed here", async () => {
  const media = new UserMedia(records);
  const needed = await media.keep(await takePhoto(10, 10), "needed.jpg");
  const other = await media.keep(await takePhoto(10, 10), "other.jpg");
  // Emptying the records plays the other tab's deletion; this UserMedia still holds both photos.
  // Only the path given to keepOn is written back, and one it doesn't know leaves no record.
  await records.clear("user.media.");
  await media.keepOn([needed.filePath, "/device/Photos/unknown.jpg"]);
  expect(await records.getKeys("user.media.")).toEqual([`user.media.${needed.filePath}`]);
  await media.delete([needed.filePath, other.filePath]);
});

test("a photo is there when the device's own file has gone", async () => {
  const photo = "node_modules/picked.jpg";
  const bytes = new Uint8Array(await (await takePhoto(30, 20)).arrayBuffer());
  await commands.writeFile(photo, btoa(String.fromCharCode(...bytes)), "base64");
  const input = document.createElement("input");
  input.type = "file";
  document.body.append(input);
  await userEvent.upload(input, photo);
  const media = new UserMedia(records);
  const { filePath } = await media.keep(input.files?.[0] as File, "picked.jpg");
  await commands.removeFile(photo);
  // The browser's File only refers to the file on disk, so reading it fails now. That read returns
  // the same bytes shows that keep made its own copy.
  await expect(input.files?.[0].arrayBuffer()).rejects.toThrow();
  expect(new Uint8Array((await media.read(filePath)?.arrayBuffer()) ?? [])).toEqual(bytes);
  await media.delete([filePath]);
  input.remove();
});

test("what people threw away before anything took it goes when no page can have it any more", async () => {
  const media = new UserMedia(records);
  const paths: string[] = [];
  for (const name of ["drawn.jpg", "entered.jpg", 'a "draft".jpg', "thrown away.jpg"])
    paths.push((await media.choose(await takePhoto(10, 10), name)).filePath);
  const copy = await media.keep(await takePhoto(10, 10), "from a server.jpg");
  // Three of the four chosen photos are mentioned in records of different shapes: JSON text, a
  // plain object, and JSON text within an object, where a quote in a path would be escaped.
  // Nothing mentions the fourth.
  await records.set("user.markup.1", JSON.stringify({ redline: { photo: paths[0] } }));
  await records.set("user.form.pump", { record: {}, media: { photos: [paths[1]] } });
  await records.set("user.openInspection", { ATTACHMENTS: JSON.stringify([{ File: paths[2] }]) });
  expect(paths.map((path) => findPicture(path) !== null)).toEqual([true, true, true, true]);

  const restart = async () => {
    const later = new UserMedia(records);
    await later.restore();
    return [...paths, copy.filePath].map((path) => later.find(path) !== undefined);
  };
  // Another tab may have just begun.
  expect(await restart()).toEqual([true, true, true, true, true]);
  media.forget();
  // Only Date is faked, so that timers and the storage go on working. After 25 hours the photo
  // that nothing mentions goes, while the copy stays although nothing mentions it either: it came
  // through keep, not choose.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 25 * 60 * 60 * 1000 });
  expect(await restart()).toEqual([true, true, true, false, true]);
  vi.useRealTimers();
  await records.clear("user.");
});

test("what is no picture, or has no room, isn't kept", async () => {
  // Everything but writing still works here. A failed write has to reach the caller and leave no
  // picture on the page.
  const full = new UserMedia({ ...records, set: () => Promise.reject(new Error("full")) });
  await expect(full.keep(await takePhoto(10, 10), "full.jpg")).rejects.toThrow("full");
  expect(findPicture("/device/Photos/full.jpg")).toBeNull();
  await expect(full.keep(new Blob(["text"], { type: "image/png" }), "text.png")).rejects.toThrow();
});

/** As a camera south of the equator writes it: 33° 51' 30" S, 151° 12' 0" E. */
function withPlace(): Blob {
  // All offsets count from the start of these notes: the first table is at 8, the table for the
  // place at 26, and the two angles at 80 and 104, each 24 bytes long (three fractions of two
  // 4-byte numbers).
  const notes = new DataView(new ArrayBuffer(140));
  const entry = (at: number, tag: number, type: number, count: number, value: number) => {
    notes.setUint16(at, tag);
    notes.setUint16(at + 2, type);
    notes.setUint32(at + 4, count);
    notes.setUint32(at + 8, value);
  };
  notes.setUint32(0, 0x4d4d002a);
  notes.setUint32(4, 8);
  notes.setUint16(8, 1);
  entry(10, 0x8825, 4, 1, 26);
  notes.setUint16(26, 4);
  // The letter stands in the entry itself, in the first byte of its value, whereas an angle's
  // entry holds the offset of its fractions.
  entry(28, 1, 2, 2, 0x53000000);
  entry(40, 2, 5, 3, 80);
  entry(52, 3, 2, 2, 0x45000000);
  entry(64, 4, 5, 3, 104);
  // Seconds are written as 3000/100 to check the division: 33 + 51/60 + 30/3600 = 33.8583,
  // negative for the south, and 151 + 12/60 = 151.2.
  for (const [index, number] of [33, 1, 51, 1, 3000, 100, 151, 1, 12, 1, 0, 1].entries()) {
    notes.setUint32(80 + 4 * index, number);
  }
  // The length 148 counts its own 2 bytes, the 6 of the Exif mark and the 140 of the notes, so the
  // search for the next segment lands right on the closing marker.
  const head = new Uint8Array([0xff, 0xd8, 0xff, 0xe1, 0, 148, 0x45, 0x78, 0x69, 0x66, 0, 0]);
  return new Blob([head, notes.buffer, new Uint8Array([0xff, 0xda])]);
}

test("a photo tells where it was taken, if the camera has written it down", async () => {
  const place = await placeOf(withPlace());
  expect(place?.Latitude).toBeCloseTo(-33.8583, 4);
  expect(place?.Longitude).toBeCloseTo(151.2, 4);
  // 60 bytes leave 48 of the notes, but the third entry for the place starts at 52. Reading it
  // throws, which placeOf turns into null.
  expect(await placeOf(withPlace().slice(0, 60))).toBeNull();
  expect(await placeOf(await takePhoto(10, 10))).toBeNull();
});
