/** The button of a command of the menu. The menu stays open. */
import type { BackstageCommand } from "./BackstageCommand.ts";
import { BackstageItemControl } from "./BackstageItemControl.ts";

export class BackstageCommandControl extends BackstageItemControl<BackstageCommand> {
  override _OnActivated(): void {
    this.m_item._Execute();
  }
}
