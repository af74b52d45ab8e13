/** How an image is to be loaded. The host gets the record as it is: its keys are part of the wire. */
export interface ImageLoadOptions {
  /** Decode the image at its own size, not at the view's. */
  ignoreViewDimensions?: boolean;
  width?: number;
  height?: number;
  /** Without scaling it in memory. */
  simpleLoad?: boolean;
  cacheSystemImageObject?: boolean;
  cacheId?: string;
  /** The place of the showing item in its list. */
  cacheIndex?: number | string;
}

export class MobileVylUiImageLoadOptions implements ImageLoadOptions {
  declare ignoreViewDimensions?: boolean;
  declare width?: number;
  declare height?: number;
  declare simpleLoad: boolean;
  declare cacheSystemImageObject?: boolean;
  declare cacheId?: string;
  declare cacheIndex?: number;

  constructor(ignoreViewDimensions?: boolean | null, preferredWidth?: number, preferredHeight?: number) {
    if (ignoreViewDimensions) this.SetIgnoreViewDimensions(true);
    if (preferredWidth && preferredHeight) this.SetPreferredDimensions(preferredWidth, preferredHeight);
    this.SetSimpleLoad(false);
  }

  SetPreferredDimensions(width: number, height: number): void {
    this.width = width;
    this.height = height;
  }
  SetIgnoreViewDimensions(ignore: boolean): void {
    this.ignoreViewDimensions = ignore;
  }
  SetCacheSystemImageObject(state: boolean, cacheId?: string, cacheIndex = 0): void {
    this.cacheSystemImageObject = state;
    this.cacheId = cacheId;
    this.cacheIndex = cacheIndex;
  }
  SetSimpleLoad(state: boolean): void {
    this.simpleLoad = state;
  }
}
