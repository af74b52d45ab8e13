import { MobileVylUiAssetPath } from "./MobileVylUiAssetPath.ts";

/** An asset where the platform keeps its own. On this one that is where all are. */
export class MobileVylUiPlatformAssetPath extends MobileVylUiAssetPath {}
