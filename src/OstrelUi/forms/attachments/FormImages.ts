/** The chain's link for pictures and attached files. */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiAbsolutePath } from "../../../framework/ui.ts";
import { memberOf } from "../data/values.ts";
import { FormTables } from "../elements/FormTables.ts";
import { Image } from "../elements/Image.ts";

export class FormImages extends FormTables {
  _LoadImage(request: { FileId: unknown; ElementId: string }): void {
    this.IncrementRequests();
    const elements = this.m_elementDic;
    const end = (answer?: unknown) => {
      // Another form's pictures are counted anew.
      if (this.__destroyed || this.m_elementDic !== elements) return;
      this.DisplayImage(answer);
      this.DecrementRequests();
    };
    MobileVyl.Project.RequestApplicationQuery("LoadImage", request).Then(end, () => end());
  }
  /** The answer to "LoadImage" or the host's signal, whichever has the path. */
  DisplayImage(answer: unknown): void {
    const image = this.m_elementDic[String(memberOf(answer, "ElementId"))];
    const path = memberOf(answer, "FilePath");
    if (image instanceof Image && typeof path === "string" && path) {
      image.SetPath(new MobileVylUiAbsolutePath(path));
    }
  }
}
