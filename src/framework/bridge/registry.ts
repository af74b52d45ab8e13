/** Small operations over the shared registries. */
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { MobileVylUiViewGroup } from "../views/MobileVylUiViewGroup.ts";
import { MessageCarrier } from "./MessageCarrier.ts";
import { mobilevyl } from "./nameSpace.ts";

/** A bare carrier of listeners. */
export function createMessageHandler(): MessageCarrier {
  return new MessageCarrier();
}

/** Registers the view under another id, by which the host then speaks to it. */
export function changeViewId(view: MobileVylUiView, id: number): void {
  mobilevyl.s_views.delete(view.m_id);
  view.m_id = id;
  mobilevyl.s_views.set(id, view);
}

/** The outermost group that contains the given one. */
export function findActiveGroup(group: MobileVylUiViewGroup): MobileVylUiViewGroup {
  return group.m_group ? findActiveGroup(group.m_group) : group;
}

/** Desktop hosts take texts as objects of their own; others take them as they are. */
export function createNetStringObject(text: string): string {
  return text;
}
