import type { Message } from "../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../framework/bridge/MessageManager.ts";
import { type OptionalParts, optionalParts } from "../optionalParts.ts";

/** Hands a message of the host's to the pane. While there is none, the message is ignored. */
export const onPane =
  <Name extends keyof OptionalParts>(name: Name) =>
  (act: (pane: NonNullable<OptionalParts[Name]>, message: Message) => void): MessageHandlerFunction =>
  (message) => {
    const pane = optionalParts[name];
    if (pane) act(pane, message);
  };
