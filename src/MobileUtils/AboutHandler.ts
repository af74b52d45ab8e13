/** What the host tells of itself. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export class AboutHandler extends BaseHandler {
  GetInfo(...callbacks: Callbacks) {
    return this._Request("MU.AboutHandler.GetInfo", {}, ...callbacks);
  }
}
