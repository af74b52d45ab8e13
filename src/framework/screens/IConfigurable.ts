/** The base of every object that the host creates from the screens' layout files. */

import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ActionCallback } from "../bridge/pluginActions.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { viewTypes } from "../views/ViewBase.ts";
import { ConfigurableUiManager } from "./ConfigurableUiManager.ts";

export interface IConfigurableCreateInfo {
  classId: string;
  /** The host's id of the object, sent back to it as it came. */
  uniqueId: string;
  /** The id in the layout. Objects that are no controls have their unique id here. */
  id: string;
  viewContext: MobileVylUiViewContext;
  // A derived class may add these for the base constructor.
  viewType?: number;
  platformViewClass?: string;
}

export class IConfigurable extends MobileVylUiContainerView {
  declare m_uniqueId: string;

  /** The context's container and the options from the layout are there for derived classes. */
  constructor(createInfo: IConfigurableCreateInfo, _containerView: MobileVylUiContainerView, _options?: any) {
    super(
      createInfo.viewType ?? viewTypes.container,
      null,
      createInfo.platformViewClass ?? MobileVylUiContainerView.PlatformViewClass,
      createInfo.viewContext,
    );
    this.m_uniqueId = createInfo.uniqueId;
    this.SetForcePointerEventsPassThrough();
  }

  GetUniqueId(): string {
    return this.m_uniqueId;
  }

  /** Asks the host something in this object's name. The record of options is changed. */
  Request(
    requestId: string,
    options?: Record<string, unknown> | null,
    successCallback?: ActionCallback,
    errorCallback?: ActionCallback,
    abortUpdate?: boolean,
  ): void {
    const request = Object.assign(options ?? {}, { requestId, uniqueId: this.m_uniqueId, abortUpdate });
    ConfigurableUiManager.GetManager()._SendControlRequest(request, successCallback, errorCallback);
  }
}
