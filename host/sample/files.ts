/** The picture files that lie on the device: photos from the site, and previews of the sample models. All are drawn here. */
import { storePicture } from "../images/load.ts";

interface SamplePicture {
  /** A whole SVG document. */
  svg: string;
  width: number;
  height: number;
  /** In milliseconds since 1970. */
  lastModified: number;
}

/**
 * The drawings below have 640 and 480 written into their paths, so these can't change alone.
 */
const width = 640;
const height = 480;

/** Something to see under a sky that names the time of day. */
function scene(day: string, sky: [string, string], ground: string, things: string): SamplePicture {
  // The ground starts at y = 340 and is painted over the sky, the things over both. Without an
  // aspect ratio to preserve, the picture fills whatever box it is given.
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="none">` +
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${sky[0]}"/><stop offset="1" stop-color="${sky[1]}"/>` +
    `</linearGradient><path d="M0 0h640v480H0z" fill="url(#sky)"/><path d="M0 340h640v140H0z" fill="${ground}"/>` +
    `${things}</svg>`;
  // A day without a time is read as midnight UTC: "2024-03-11" gives 1710115200000 in every time
  // zone.
  return { svg, width, height, lastModified: Date.parse(day) };
}

const pumpHouse =
  '<path d="M150 200h300v180H150z" fill="#C9CED6"/><path d="M130 200l170-80 170 80z" fill="#7A3B36"/>' +
  '<path d="M270 280h60v100h-60z" fill="#3B4A5C"/><path d="M180 240h50v50h-50zM370 240h50v50h-50z" fill="#8FC1DE"/>' +
  '<path d="M450 330h190M450 350h190" stroke="#E0A63A" stroke-width="12"/>';

/**
 * `y` is the middle of the stroke: 170 covers 159 to 181.
 */
const pipe = (y: number, colour: string) => `<path d="M0 ${y}h640" stroke="${colour}" stroke-width="22"/>`;
/**
 * The posts and beams come last and so stand in front of the pipes. The beams at 222 and 322 lie
 * just below the pipes at 200 and 300.
 */
const pipeRack =
  `${pipe(170, "#D8DEE6")}${pipe(200, "#3C8DBC")}${pipe(270, "#D9822B")}${pipe(300, "#6F9E4B")}` +
  '<path d="M90 130v290M320 130v290M550 130v290M60 222h520M60 322h520" stroke="#59636E" stroke-width="16"/>';

/**
 * Painted from back to front: shadow, body, lid, ladder. The lid's ellipse spans 150 to 490, as
 * the body does.
 */
const tank =
  '<ellipse cx="320" cy="400" rx="190" ry="34" fill="#0003"/><path d="M150 170h340v220a170 30 0 0 1-340 0z" fill="#DDE3EA"/>' +
  '<ellipse cx="320" cy="170" rx="170" ry="30" fill="#F5F7FA"/><path d="M450 165v240M474 160v236" stroke="#7C8794" stroke-width="5"/>' +
  '<path d="M450 200h24m-24 34h24m-24 34h24m-24 34h24m-24 34h24m-24 34h24" stroke="#7C8794" stroke-width="5"/>';

const valve =
  '<path d="M0 300h640" stroke="#8A95A3" stroke-width="70"/><path d="M250 250h140v100H250z" fill="#5C6773"/>' +
  '<path d="M320 250v-90" stroke="#5C6773" stroke-width="22"/><path d="M220 150h200" stroke="#D33A34" stroke-width="24" stroke-linecap="round"/>';

/**
 * The colour at the top of the sky comes first, then the one at the bottom.
 */
const morning: [string, string] = ["#8FB8DE", "#F3E3D0"];
const noon: [string, string] = ["#4E94D4", "#CFE4F5"];
const evening: [string, string] = ["#4A4E78", "#F0A36B"];
const studio: [string, string] = ["#E8ECF1", "#F8FAFC"];

/** By absolute path. */
const samplePictures: Record<string, SamplePicture> = {
  "/device/Pictures/pump house.jpg": scene("2024-03-11", morning, "#7C8F63", pumpHouse),
  "/device/Pictures/pipe rack.jpg": scene("2024-05-20", noon, "#B7A98E", pipeRack),
  "/device/Pictures/tank.jpg": scene("2023-10-30", evening, "#5B5A55", tank),
  "/device/Pictures/valve.jpg": scene("2024-05-21", noon, "#A79F92", valve),
  "/device/Thumbnails/Pump House.png": scene("2024-03-12", studio, "#DCE2E9", pumpHouse),
  "/device/Thumbnails/Pipe Rack.png": scene("2024-05-27", studio, "#DCE2E9", pipeRack),
  "/device/Thumbnails/Tank 7.png": scene("2023-11-02", studio, "#DCE2E9", tank),
};

// Runs on import. The SVG is taken out, and the store gets size, date and a data URL instead. The
// encoding is needed: a bare "#" of a colour would end the URL's data there.
for (const [path, { svg, ...picture }] of Object.entries(samplePictures)) {
  storePicture(path, { ...picture, url: `data:image/svg+xml,${encodeURIComponent(svg)}` });
}
