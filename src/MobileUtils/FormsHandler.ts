/** Forms of a repository's items: lists, templates, creating, opening, closing and synchronising. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

/**
 * Forms are addressed under different keys, depending on the request: `$RemoteId` where a folder
 * already takes `ItemId`, `ItemId` itself when a form is deleted, and `FormId` in `SetForm`. Check
 * the payload before copying a call from one method to another.
 */
export class FormsHandler extends BaseHandler {
  GetCachedFormsOnly(itemId: string, ...callbacks: CallbacksWithCompletion) {
    // The name sent differs from the method's name, so look for both when tracing this request.
    return this._Request("MU.FormsHandler.GetCachedFormsDefs", { ItemId: itemId }, ...callbacks);
  }
  GetServerAndCachedForms(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsHandler.GetServerAndCachedForms", { ItemId: itemId }, ...callbacks);
  }
  /** Hosts know this request and the next one by names that begin with `MU_`. */
  GetServerAndCachedFormsWithCachedPriority(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU_FormsHandler.GetServerAndCachedFormsWithCachedPriority",
      { ItemId: itemId },
      ...callbacks,
    );
  }
  GetServerAndCachedFormsWithServerPriority(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU_FormsHandler.GetServerAndCachedFormsWithServerPriority",
      { ItemId: itemId },
      ...callbacks,
    );
  }
  /**
   * Both ids are strings, so swapping folder and form compiles but asks for something else.
   */
  GetTemplates(folderId: string, formId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.FormsHandler.GetTemplates",
      { ItemId: folderId, $RemoteId: formId },
      ...callbacks,
    );
  }
  /**
   * The screen width is passed on as given; no unit is converted here.
   */
  CreateNewForm(
    itemId: string,
    isReadOnly: boolean,
    screenWidth: number,
    ...callbacks: CallbacksWithCompletion
  ) {
    return this._Request(
      "MU.FormsHandler.CreateNewForm",
      { ItemId: itemId, ReadOnly: isReadOnly, ScreenWidth: screenWidth },
      ...callbacks,
    );
  }
  /**
   * Ten strings stand in a row, and the compiler can't notice when two of them are swapped.
   * Callers must keep exactly this order.
   */
  OpenNewForm(
    folderId: string,
    formId: string,
    timestamp: string,
    formClass: string,
    formClassName: string,
    formClassGroup: string,
    formName: string,
    templateId: string,
    relationshipClassId: string,
    dataSchemaName: string,
    ...callbacks: CallbacksWithCompletion
  ) {
    // Several keys differ from the parameters they carry: the timestamp goes as `DateTime`,
    // `relationshipClassId` as `RelationshipId` and `dataSchemaName` as `ClassSchema`. No value is
    // checked or given a default.
    return this._Request(
      "MU.FormsHandler.OpenNewForm",
      {
        ItemId: folderId,
        $RemoteId: formId,
        DateTime: timestamp,
        Class: formClass,
        ClassName: formClassName,
        ClassGroup: formClassGroup,
        Name: formName,
        TemplateId: templateId,
        RelationshipId: relationshipClassId,
        ClassSchema: dataSchemaName,
      },
      ...callbacks,
    );
  }
  /**
   * Names only the folder. To say which form is meant, use `OpenExistingFormWithId`.
   */
  OpenExistingForm(folderId: string, isReadOnly: boolean, ...callbacks: Callbacks) {
    return this._Request(
      "MU.FormsHandler.OpenExistingForm",
      { ItemId: folderId, ReadOnly: isReadOnly },
      ...callbacks,
    );
  }
  GetRelatedForms(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsHandler.GetRelatedForms", { ItemId: itemId }, ...callbacks);
  }
  /**
   * The source is given by id but the target by name, which is sent as `ClassName`.
   */
  GetRelationships(sourceId: string, targetName: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.FormsHandler.GetRelationships",
      { ItemId: sourceId, ClassName: targetName },
      ...callbacks,
    );
  }
  /**
   * The two flags are neighbours of the same type: `true, false` asks for a read-only form,
   * `false, true` for a writable one whose id is marked as a form definition's.
   */
  OpenExistingFormWithId(
    folderId: string,
    formId: string,
    isReadOnly: boolean,
    isFormDefId: boolean,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.FormsHandler.OpenExistingFormWithId",
      { ItemId: folderId, $RemoteId: formId, ReadOnly: isReadOnly, IsFormDefId: isFormDefId },
      ...callbacks,
    );
  }
  CloseForm(folderId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.CloseForm", { ItemId: folderId }, ...callbacks);
  }
  /**
   * Has the same payload as `CloseForm`. The request name alone decides whether changes are to be
   * kept, so the two must not be mixed up.
   */
  CloseWithoutSavingForm(folderId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.CloseWithoutSavingForm", { ItemId: folderId }, ...callbacks);
  }
  DeleteForm(formId: string, ...callbacks: Callbacks) {
    // The host's name for this is plain `Delete`, and the form's id takes the place of the item's.
    return this._Request("MU.FormsHandler.Delete", { ItemId: formId }, ...callbacks);
  }
  /**
   * The models are sent whole and unchecked, and an empty list still makes a request.
   */
  SyncAllToServer(folderId: string, models: readonly unknown[], ...callbacks: Callbacks) {
    return this._Request(
      "MU.FormsHandler.SyncAllToServer",
      { ItemId: folderId, SyncList: models },
      ...callbacks,
    );
  }
  SyncFormToServer(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsHandler.SyncFormToServer", { ItemId: itemId }, ...callbacks);
  }
  SetForm(id: string, ...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.SetForm", { FormId: id }, ...callbacks);
  }
  SetTemplate(id: string, ...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.SetTemplate", { TemplateId: id }, ...callbacks);
  }
  /**
   * The payload is empty here and in the next method. Neither says which form is done, so the host
   * has to know it from what went before.
   */
  DoneWithSaving(...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.DoneWithSaving", {}, ...callbacks);
  }
  DoneWithoutSaving(...callbacks: Callbacks) {
    return this._Request("MU.FormsHandler.DoneWithoutSaving", {}, ...callbacks);
  }
}
