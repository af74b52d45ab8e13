/** One street works with its permit conditions, to be read. */
import { FormBuilder } from "../../../OstrelUi/forms/builder/FormBuilder.ts";
import { FormPage } from "./FormPage.ts";

export class ZOVWorksFormViewGroup extends FormPage {
  m_works: unknown = null;

  override GetName(): string {
    return "ZOVWorksForm";
  }
  override OnLoad({ works }: { works?: unknown } = {}): void {
    this.m_works = works;
    this._BuildPage();
    this.PresentFormBuilder();
  }
  /** Calls back when the first form is there. */
  PresentFormBuilder(callback?: () => unknown): void {
    this._PresentForms(FormBuilder, "LoadWorksFormCollection", { works: this.m_works }, () => {
      const stop = this._ListenToMessages("LoadComplete", () => {
        stop();
        callback?.();
      });
    });
  }
  override Exit(): void {
    this.m_works = null;
    this.Unload();
  }
}
