/** Where a photo was taken, by what the camera has written into the file (Exif). */

export interface Place {
  Latitude: number;
  Longitude: number;
}

const tags = { gps: 0x8825, latitudeSide: 1, latitude: 2, longitudeSide: 3, longitude: 4 };
const segments = { start: 0xffd8, notes: 0xffe1, picture: 0xffda };
/** Longer notes have other things in them. */
const notesLength = 128 * 1024;

/** The tagged values of a photo, in the byte order of its camera. */
class Notes {
  readonly #view: DataView;
  readonly #isLittle: boolean;

  constructor(view: DataView) {
    this.#view = view;
    this.#isLittle = view.getUint16(0) === 0x4949;
  }

  /** By tag, where each value's bytes stand. */
  read(table: number): Map<number, number> {
    const entries = new Map<number, number>();
    const count = this.#view.getUint16(table, this.#isLittle);
    for (let entry = table + 2; entry < table + 2 + 12 * count; entry += 12) {
      entries.set(this.#view.getUint16(entry, this.#isLittle), entry + 8);
    }
    return entries;
  }
  number(at = 0): number {
    return this.#view.getUint32(at, this.#isLittle);
  }
  letter(at = 0): string {
    return String.fromCharCode(this.#view.getUint8(at));
  }
  /** Degrees, minutes and seconds, each a fraction. */
  angle(at = 0): number {
    const start = this.number(at);
    const fraction = (index: number) =>
      this.number(start + 8 * index) / (this.number(start + 8 * index + 4) || 1);
    return fraction(0) + fraction(1) / 60 + fraction(2) / 3600;
  }
}

function findNotes(view: DataView): Notes | null {
  if (view.getUint16(0) !== segments.start) return null;
  for (let at = 2; view.getUint16(at) !== segments.picture; at += 2 + view.getUint16(at + 2)) {
    const isExif = view.getUint16(at) === segments.notes && view.getUint32(at + 4) === 0x45786966;
    if (isExif) return new Notes(new DataView(view.buffer, at + 10));
  }
  return null;
}

/** Null when the photo doesn't say. */
export async function placeOf(photo: Blob): Promise<Place | null> {
  const view = new DataView(await photo.slice(0, notesLength).arrayBuffer());
  try {
    const notes = findNotes(view);
    const gps = notes?.read(notes.number(4)).get(tags.gps);
    if (!notes || gps === undefined) return null;
    const values = notes.read(notes.number(gps));
    if (!values.has(tags.latitude) || !values.has(tags.longitude)) return null;
    const isSouth = notes.letter(values.get(tags.latitudeSide)) === "S";
    const isWest = notes.letter(values.get(tags.longitudeSide)) === "W";
    return {
      Latitude: notes.angle(values.get(tags.latitude)) * (isSouth ? -1 : 1),
      Longitude: notes.angle(values.get(tags.longitude)) * (isWest ? -1 : 1),
    };
  } catch {
    // Cut short, or no photo at all.
    return null;
  }
}
