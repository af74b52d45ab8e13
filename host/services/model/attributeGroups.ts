/** Highlights all elements that share the values of one. Each change is told by a report of what is highlighted now. */
import { highlights, type ShownGroup } from "../../model/highlights.ts";
import { session } from "../../model/session.ts";
import { uncoverPicture } from "../drawer.ts";
import type { Handler, Service, ServiceContext } from "../service.ts";

const describe = ({ isManual, elementId: _, ...group }: ShownGroup) => ({ ...group, is_manual: isManual });

/** Marks in the pane of an element go only with a report that names none. */
function report({ signal }: ServiceContext): void {
  const hilites = Object.fromEntries(highlights.all.map((group) => [group.id, describe(group)]));
  const tell = (instanceHilite: object | null) =>
    signal("Orvendel.Message.UpdateAttributeGroupForTab", {
      instanceHilite,
      hilites,
      count: highlights.all.length,
    });
  tell(null);
  const { model, selected } = session;
  const own = selected && model?.groupsOf(selected).map(highlights.find).find(Boolean);
  if (own) tell(describe(own));
}

export const attributeGroupService: Service = {
  "Orvendel.Message.ShowAttributeGroup": ({ instance_info, definition, is_manual }, context) => {
    highlights.add(
      definition,
      instance_info === undefined ? null : Number(instance_info),
      is_manual === true,
    );
    report(context);
  },

  /** One group of an element, or a list of highlights. */
  "Orvendel.Message.HideAttributeGroups": (data, context) => {
    const groups: { id?: number }[] = Array.isArray(data) ? data : [highlights.find(data.definition) ?? {}];
    highlights.remove(groups.flatMap(({ id }) => id ?? []));
    report(context);
  },

  "Orvendel.Message.ZoomAttributeGroup": ((groups: { id: number }[], context) => {
    const elements = groups.flatMap(({ id }) => session.highlights.get(id)?.elements ?? []);
    session.locate(elements);
    uncoverPicture(context);
  }) satisfies Handler,
};
