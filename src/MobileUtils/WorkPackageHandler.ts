/** Work packages, and what belongs to them. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export class WorkPackageHandler extends BaseHandler {
  GetWorkPackage(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.GetWorkPackage", { ItemId: itemId }, ...callbacks);
  }
  GetCSWorkPackage(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.GetCSWorkPackage", { ItemId: itemId }, ...callbacks);
  }
  GetWorkPackages(projectId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.GetWorkPackage", { ItemId: projectId }, ...callbacks);
  }
  GetLinkedObjects(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.GetLinkedObjects", { ItemId: itemId }, ...callbacks);
  }
  GetAttachedObjects(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.GetAttachedObjects", { ItemId: itemId }, ...callbacks);
  }
  RefreshNavigationItem(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkPackageHandler.RefreshNavigationItem", { ItemId: itemId }, ...callbacks);
  }
}
