/** Buttons, switches and links. */

export {};
