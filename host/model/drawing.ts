/**
 * How the models' pictures are drawn. The host says it when it starts: the sample data come later, with the first request for
 * them, and the first list of models needs its pictures.
 */
type DrawViews = typeof import("./engine/drawViews.ts").drawViews;

export const drawing: {
  /** Loads what draws. Without a page there are no pictures. */
  load: (() => Promise<DrawViews>) | null;
  /** Whether model files get theirs as well, as soon as they are listed: that is work which tests can do without. */
  hasFilePictures: boolean;
} = { load: null, hasFilePictures: false };
