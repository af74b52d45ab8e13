/**
 * Parts of the app that the shell calls when they are there. Each one's start puts it here; nobody keeps a copy, since a part may
 * come and go. The panes of the drawers stand in `controls/panes.ts`.
 */
import type { Message } from "../framework/bridge/Message.ts";

export interface OptionalParts {
  /** Follows the device's position. */
  GPS: {
    RespondToMessage(message: Message): void;
    Prep(): void;
    /** `isRemembered` keeps the state for `RestoreState`. */
    Stop(isRemembered?: boolean): void;
    RestoreState(): void;
  } | null;

  OstrelUiProjectPicker: { LoadLocalizedText(): void } | null;
  ZendryProfileDialog: {
    LoadLocalizedText(): void;
    SetHideSignOut(isHidden: boolean): void;
    SetShowZendryClientMessage(isShown: boolean): void;
  } | null;
}

export const optionalParts: OptionalParts = {
  GPS: null,
  OstrelUiProjectPicker: null,
  ZendryProfileDialog: null,
};
