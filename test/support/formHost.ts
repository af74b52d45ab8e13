/** For tests of forms in Node: answers what a form asks for, and keeps the text of each field. */

import {
  MobileVylUiContainerView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../src/framework/ui.ts";
import { FormBuilder } from "../../src/OstrelUi/forms/builder/FormBuilder.ts";
import type { DefinitionAnswer, FormDefinition } from "../../src/OstrelUi/forms/data/definition.ts";
import type { FormElement } from "../../src/OstrelUi/forms/elements/formElement.ts";
import { settled, takeRequest, takeRequests } from "./hostRequests.ts";
import { host } from "./kitHost.ts";

/** What each native view shows. */
const texts = new Map<unknown, string>();

/** Before each test: an empty screen. */
export function resetForms(): void {
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  host.answers = {
    setText(this: unknown, text: string) {
      texts.set(this, text);
    },
    getEditTextValue: (target) => texts.get(target) ?? "",
    __sendMobileVylMessageToUiThread: (type, text) => posts.push([type, text]),
  };
  host.take();
  takePosts();
  host.takeLog();
}
/** The user's text, as a host reports it. */
export function typeText(element: MobileVylUiView, text: string): void {
  texts.set(element.GetPlatformTarget(), text);
  (element as MobileVylUiView & { _OnChange(): unknown })._OnChange();
}

const posts: [type: string, text: string][] = [];
/** The messages that the form has posted since the last time. */
export const takePosts = () => posts.splice(0);

/** Loads a builder into a container of that size. Its definition isn't answered yet. */
export function loadBuilder(width = 600, height = 800) {
  const container = new MobileVylUiContainerView();
  const builder = MobileVylUiViewGroup.Load(FormBuilder, container);
  host.place(container.GetId(), 0, 0, width, height);
  host.place(builder.m_formView?.GetId() ?? -1, 0, 0, width, height);
  return { builder, container };
}

/** The form is built; its data are asked for. */
export async function buildForm(form: FormDefinition, answer: DefinitionAnswer = {}) {
  const { builder, container } = loadBuilder();
  await takeRequest("RequestFormDef").succeed({ ...answer, Form: form });
  const element = <Element = FormElement>(id: string) => builder.m_elementDic[id] as Element;
  return { builder, container, element };
}

/** The form has its data: those of the record, by the property that each element is bound to. */
export async function openForm(
  form: FormDefinition,
  record: Record<string, unknown> = {},
  types: Record<string, string> = {},
) {
  const opened = await buildForm(form);
  await answerData(record, types);
  return opened;
}
export async function answerData(record: Record<string, unknown>, types: Record<string, string> = {}) {
  const request = takeRequest("InitFormData");
  const BoundData = request.data.requests.map(
    ({ Binding, ElementId }: { Binding: string; ElementId: string }) => {
      const property = Binding.split(".").pop() ?? "";
      return { Binding, ElementId, Value: record[property] ?? null, DataType: types[property] ?? "String" };
    },
  );
  await request.succeed({ BoundData, FullData: record });
}

export { settled, takeRequest, takeRequests };
