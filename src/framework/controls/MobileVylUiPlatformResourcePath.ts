import { MobileVylUiResourcePath } from "./MobileVylUiResourcePath.ts";

/** One of the framework's own images, under the name that it has among the host's. */
export class MobileVylUiPlatformResourcePath extends MobileVylUiResourcePath {
  constructor(path: string) {
    super(`mobilevyl__${path.replace("/", "__")}`);
  }
}
