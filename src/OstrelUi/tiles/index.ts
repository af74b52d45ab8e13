/** What the browsers of files and models show. */
export { ThumbnailTile } from "./ThumbnailTile.ts";
