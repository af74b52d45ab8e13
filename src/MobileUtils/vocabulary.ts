/**
 * The words that the layer and the host's utility services share, as types: where a text has one of them, the compiler
 * finds a mistyped name. Everywhere else the constants serve.
 */
import type * as keys from "./gen/keys.ts";
import type * as messages from "./gen/messages.ts";

export type MessageName = (typeof messages)[keyof typeof messages];

/** A member of the records that travel. */
export type Key = (typeof keys)[keyof typeof keys];
