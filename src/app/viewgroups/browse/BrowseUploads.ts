/**
 * The half of the Browse page that sends markup to a repository. The page derives from it, tells it where people are, and calls
 * `_StartUploads` once it has its texts.
 */
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";

export abstract class BrowseUploads extends MobileVylUiViewGroup {
  /** The repository's folder whose items came last: what is uploaded goes there. */
  m_currentItemId: string | null = null;
  /** Whether people are here to upload. */
  m_uploadMarkup = false;
  /** The frontstage to which they return. */
  m_uploadOrigin = "modelViewer";

  /** Listens to the host's signals about uploads. Ends with the page. */
  protected _StartUploads(): void {}

  /** Asks for the name under which the markup is uploaded. */
  OnUploadtoKtpPressed(): void {}

  /** Leads back to where people came from. Nothing that has begun is stopped. */
  OnCancel(): void {}
}
