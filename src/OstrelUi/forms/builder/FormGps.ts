/** The chain's link that fills a form's position in from the device, where the record has none yet. */

import { locationServices } from "../../../framework/bridge/LocationServicesManager.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { readBoundValue } from "../data/bindings.ts";
import type { FormDefinition } from "../data/definition.ts";
import { toFormText } from "../data/values.ts";
import { FormData } from "./FormData.ts";

const asText = "storeAsString";

export class FormGps extends FormData {
  m_usesGPS = false;
  /** Latitude and longitude apart; else both in one text. */
  m_2ValueGPS = false;
  m_firstGPSBinding: string | null = null;
  m_secondGPSBinding: string | null = null;

  _ReadGpsSettings({ GpsBindingType, GpsFirstBinding, GpsSecondBinding }: FormDefinition): void {
    this.m_2ValueGPS = Boolean(GpsBindingType) && GpsBindingType !== asText;
    this.m_usesGPS = Boolean(GpsBindingType && GpsFirstBinding && (GpsSecondBinding || !this.m_2ValueGPS));
    this.m_firstGPSBinding = GpsFirstBinding ?? null;
    this.m_secondGPSBinding = GpsSecondBinding ?? null;
  }
  /** The bindings that the position goes to. */
  _GetGpsBindings(): string[] {
    if (!this.m_usesGPS) return [];
    const bindings = this.m_2ValueGPS
      ? [this.m_firstGPSBinding, this.m_secondGPSBinding]
      : [this.m_firstGPSBinding];
    return bindings as string[];
  }

  RequestGPS(): void {
    if (!this._LacksPosition()) return;
    const shown = this.m_elementDic;
    locationServices.beginTracking({ accuracy: 1, continuous: false });
    locationServices.getLastPoint(
      ({ latitude, longitude }) => {
        if (latitude == null || longitude == null) {
          LOGE("RequestGPS Error");
          return;
        }
        // Another form may have come meanwhile, or people have entered a position themselves.
        if (this.__destroyed || this.m_elementDic !== shown || !this._LacksPosition()) return;
        const values = this.m_2ValueGPS ? [latitude, longitude] : [`<${latitude}, ${longitude}>`];
        for (const [index, binding] of this._GetGpsBindings().entries()) {
          this.SendChangeRequest(binding, values[index]);
        }
      },
      () => LOGE("RequestGPS Error"),
    );
  }
  /** Null is none. An empty text, and a record without the property, want none. Nor does one that is half there. */
  private _LacksPosition(): boolean {
    if (this.m_isReadOnly) return false;
    const [first, second] = this._GetGpsBindings().map((binding) =>
      readBoundValue(this._EditedRecord, binding),
    );
    return first === null && toFormText(second) === "";
  }
}
