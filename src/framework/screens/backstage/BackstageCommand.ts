/** An item of the menu that runs what the app has set for it. */
import { LOGW } from "../../bridge/log.ts";
import { BackstageItem } from "./BackstageItem.ts";

export class BackstageCommand extends BackstageItem {
  m_commandHandler: (() => unknown) | null = null;

  /** In place of an earlier handler. */
  OnExecuted(handler: (() => unknown) | null): void {
    this.m_commandHandler = handler;
  }
  _Execute(): void {
    if (this.m_commandHandler) this.m_commandHandler();
    else LOGW(`Command handler for backstage command '${this.id}' is not set.`);
  }
}
