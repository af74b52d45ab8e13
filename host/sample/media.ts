/** A short film and a sound that lie on the device. The film was drawn by a script, the sound is made here. */
import { keepFile } from "../bridge/files.ts";
import { storeMedia } from "../native/media/mediaFiles.ts";
import film from "./pump.webm?url";

/** Two tones in turn, as a file of 8-bit samples. */
function createAlarm(): string {
  const rate = 8000;
  const samples = Uint8Array.from({ length: 2 * rate }, (_, index) => {
    const seconds = index / rate;
    const pitch = Math.floor(seconds * 4) % 2 === 0 ? 660 : 880;
    return 128 + 40 * Math.sin(2 * Math.PI * pitch * seconds);
  });
  const header = new DataView(new ArrayBuffer(44));
  const writeText = (offset: number, text: string) => {
    for (const [index, letter] of [...text].entries()) header.setUint8(offset + index, letter.charCodeAt(0));
  };
  writeText(0, "RIFF");
  header.setUint32(4, 36 + samples.length, true);
  writeText(8, "WAVEfmt ");
  header.setUint32(16, 16, true);
  header.setUint16(20, 1, true);
  header.setUint16(22, 1, true);
  header.setUint32(24, rate, true);
  header.setUint32(28, rate, true);
  header.setUint16(32, 1, true);
  header.setUint16(34, 8, true);
  writeText(36, "data");
  header.setUint32(40, samples.length, true);
  return URL.createObjectURL(new Blob([header, samples], { type: "audio/wav" }));
}

const filmPath = "/device/Videos/pump.webm";
storeMedia(filmPath, film);
storeMedia("/device/Sounds/alarm.wav", createAlarm());

/** From now on it plays without a network. */
export async function keepFilm(): Promise<void> {
  storeMedia(filmPath, await keepFile(film));
}
