/**
 * The chain's link for select lists, and for where their options come from: the definition, the project's members, the values that
 * a schema allows, or a query, which may depend on other values of the form.
 */

import { inTime } from "../../../framework/bridge/inTime.ts";
import { attempt, LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { readBoundValue } from "../data/bindings.ts";
import type { ElementDefinition } from "../data/definition.ts";
import { isBinding, memberOf } from "../data/values.ts";
import { SelectList } from "../elements/SelectList.ts";
import type { FormParent } from "../layout/geometry.ts";
import { dependsOnData, fillQuery } from "../rules/queries.ts";
import { isJxName } from "../rules/values.ts";
import { l10n } from "../texts.ts";
import { FormLayout } from "./FormLayout.ts";
import { whenTold } from "./whenTold.ts";

const userListSource = "@userlist";
const userQuery = "ProjectMembers";
/** Before people can ask for the options again, in milliseconds. */
const patience = 10_000;

type OptionRequest = { ElementId: string } & (
  | { Query: string }
  | { ClassName: string; PropertyName: string }
);

export class FormOptions extends FormLayout {
  /** The project's members, once a list has asked for them. */
  m_userList: unknown[] = [];
  /** The latest questions for options without which the form isn't complete. */
  readonly #awaited = new WeakMap<SelectList, Promise<unknown>>();

  BuildSelectList(definition: ElementDefinition, parent: FormParent): SelectList {
    const list = new SelectList(this._Self);
    const id = this.BuildControl(list, definition, parent);
    list.SetPlaceholderText(definition.DisplayLabel ?? "");
    const { IsSingleSelect: isSingle } = definition;
    if (isSingle !== undefined && (!isSingle || isSingle === "false")) list.EnableMultiSelect();
    this._RequestValue(definition, id, true);
    list.SetReadOnly(this._IsReadOnly(definition));
    this._Self._ChainInput(list);
    if (definition.ListItems) this.#LoadOptions(list, String(definition.ListItems));
    return list;
  }

  #LoadOptions(list: SelectList, source: string): void {
    if (source.startsWith("[")) {
      attempt("reading a list's options", () => {
        const items = JSON.parse(source);
        list.SetListItems(items.length > 0 ? items : [""]);
        list.SetOptionCount(items.length);
      });
    } else if (source.startsWith(userListSource)) this.#LoadUsers(list, source);
    else if (source.startsWith("@")) this.#RequestSchemaOptions(list);
    else {
      list.listString = source;
      this.RequestDynamicListQuery(list.id, source, true);
    }
  }
  #LoadUsers(list: SelectList, source: string): void {
    list.listString = source;
    list.isUserList = true;
    if (this.m_userList.length > 0) list.SetListItems(this.m_userList);
    else this.RequestDynamicListQuery(list.id, userQuery, true);
  }
  #RequestSchemaOptions(list: SelectList): void {
    const [, property = ""] = this.ConvertToFullBinding(list.Binding).split(":");
    const [ClassName, PropertyName] = property.split(".");
    if (!PropertyName) {
      LOGE(`No property of a schema has the options of ${list.id}`);
      return;
    }
    this.#Request(list, "InitSchemaSelectOptions", { ClassName, PropertyName, ElementId: list.id });
  }

  /** Asks for a list's options with the form's values of now. At first, the list begins to follow those values. */
  RequestDynamicListQuery(elementId: string, queryString: string, initial = false): void {
    const list = this.m_elementDic[elementId];
    if (!(list instanceof SelectList)) return;
    const { query, names } = list.isUserList
      ? { query: userQuery, names: [] }
      : fillQuery(queryString, {
          ...this.m_fullData,
          ...this.GetFormDataReference(),
          ...(queryString.includes(":") && this.#ReadByFullBinding()),
        });
    if (initial) for (const name of names) this.RegisterChangeListener(elementId, name);
    this.#Request(list, "InitSelectOptions", { Query: query, ElementId: elementId });
  }
  /** Queries may name properties as the host does. */
  #ReadByFullBinding(): Record<string, unknown> {
    const read = (binding: string) => [
      this.ConvertToFullBinding(binding),
      readBoundValue(this._EditedRecord, binding),
    ];
    return Object.fromEntries(Object.values(this.m_bindingDic).filter(isBinding).map(read));
  }
  isJxName(name: unknown, data?: Record<string, unknown> | null): boolean {
    return isJxName(name, data);
  }
  /** When a form is built, its values aren't known: lists that depend on them ask again. */
  _RequestDependentOptions(): void {
    for (const id in this.m_elementDic) {
      const list = this.m_elementDic[id];
      if (!(list instanceof SelectList) || list.isUserList || !dependsOnData(list.listString)) continue;
      for (const [key, ids] of Object.entries(this.m_changeListeners)) {
        this.m_changeListeners[key] = ids.filter((listener) => listener !== id);
      }
      this.RequestDynamicListQuery(id, list.listString, true);
    }
  }

  #Request(list: SelectList, name: string, request: OptionRequest, isAgain = false): void {
    const reply = MobileVyl.Project.RequestApplicationQuery(name, request);
    const told = whenTold(reply, "ListItems", "ElementId");
    const answer: Promise<any> = isAgain ? list._OrEarlier("options", told) : told;
    const before = list.ListItems;
    const isFirst = !before;
    if (isFirst) list.SetOptionText(l10n.LABEL_LoadingDotDotDot);
    list.m_retry = null;
    list._TakeLatest(
      "options",
      answer,
      (options) => this.ReturnSelectOptions({ ...options, ElementId: list.id }),
      () => {
        // Some hosts send the options by a signal, and leave the question open.
        if (list.ListItems !== before) return;
        if (isFirst) list.SetOptionText("");
        list._OfferRetry(() => this.#Request(list, name, request, true));
      },
      { patience },
    );
    if (name === "InitSelectOptions") this.#Count(list, answer);
  }
  #Count(list: SelectList, answer: Promise<unknown>): void {
    if (!this.#awaited.has(list)) this.IncrementRequests();
    this.#awaited.set(list, answer);
    const end = () => this.#awaited.get(list) === answer && this.#EndCount(list);
    inTime(answer, patience).Then(end, end);
  }
  #EndCount(list: SelectList): void {
    // Another form's lists are counted anew.
    const isShown = !this.__destroyed && this.m_elementDic[list.id] === list;
    if (this.#awaited.delete(list) && isShown) this.DecrementRequests();
  }

  /** The answer to a request for options, or a signal with the same data. */
  ReturnSelectOptions(answer: unknown): void {
    const data = answer instanceof Message ? answer.GetData() : answer;
    const list = this.m_elementDic[String(memberOf(data, "ElementId"))];
    if (!(list instanceof SelectList)) {
      LOGE(`No select list found with for data: ${JSON.stringify(data)}`);
      return;
    }
    const items = memberOf(data, "ListItems");
    if (list.isUserList && Array.isArray(items)) this.m_userList = items;
    list.SetListItems(items);
    if (answer instanceof Message) this.#EndCount(list);
  }
}
