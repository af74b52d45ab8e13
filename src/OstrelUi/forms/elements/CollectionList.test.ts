/*
 * Plays the host for a collection of forms and checks which form is listed, marked, asked for and
 * shown. The helpers answer the builder's first request with a list of entries, press a line by
 * its caption and hand back the request that the press caused, still unanswered. So each test
 * decides when and in which order replies come, late, empty or failed ones among them. The tests
 * share one simulated host, which is reset before each. Requests and posts are taken from it in
 * the order of the steps, so a step that leaves some behind affects the next check.
 */
import { beforeEach, expect, test } from "vitest";
import {
  loadBuilder,
  resetForms,
  settled,
  takePosts,
  takeRequest,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { type HostRequest, signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { MobileVylUiButton } from "../../../framework/ui.ts";
import type { CollectionEntry } from "../data/definition.ts";

beforeEach(resetForms);

/**
 * The caption is the FormId unless `more` says otherwise, so captions in the expectations name the
 * entries.
 */
const entry = (FormId: string, Order: number, more: Partial<CollectionEntry> = {}): CollectionEntry => ({
  FormId,
  Order,
  RelationshipDisplayName: FormId,
  ...more,
});
/**
 * One text box whose binding stands in the form's list, not in the control. The related object
 * without an alias is the form's own record, so "C" is asked for as "S:Base.C".
 */
const form = (Binding: string, more = {}) => ({
  Form: {
    Controls: [{ Panel: { Children: [{ TextBox: { ElementId: "text" } }] } }],
    DataBindings: [{ DataBinding: { ElementId: "text", Binding } }],
    RelatedObjects: [{ RelatedObject: { Type: "S:Base" } }],
  },
  ...more,
});
/**
 * Returns once the list is built. With entries in it, the request for the first one's form is then
 * still open, and the test has to answer it.
 */
async function load(Forms: CollectionEntry[], more = {}) {
  const { builder } = loadBuilder();
  await takeRequest("RequestFormDef").succeed({ Forms, ...more });
  const list = builder.m_formList;
  if (!list) throw new Error("There is no list");
  const items = () => list.GetViews() as MobileVylUiButton[];
  // Presses through the button's own handler, as a person would, and returns the open request for
  // that form.
  const press = (caption: string) => {
    const item = items().find((view) => view.GetLabelView()?.m_text === caption);
    item?._OnPressed(item);
    return takeRequest("RequestCollForm");
  };
  const captions = () => items().map((item) => item.GetLabelView()?.m_text);
  const marked = () => items().flatMap((item) => (item.IsActive() ? [item.GetLabelView()?.m_text] : []));
  return { builder, list, press, captions, marked };
}
/**
 * Lets pending promises finish, then fires what was put off by a timer, then lets the consequences
 * finish too. This is how a test makes a wait for the host run out.
 */
const waitInVain = async () => {
  await settled();
  host.runDelayed();
  await settled();
};
/**
 * Given out of order on purpose. "None" repeats but has no number of forms, which counts as 0, so
 * it must vanish from the list.
 */
const forms = () => [
  entry("Report", 2),
  entry("Summary", 0),
  entry("Site # of #", 1, { Multiform: true, NumberOfForms: 3, Relationship: "Sites" }),
  entry("None", 1, { Multiform: true }),
];

test("forms are listed in their order, one that repeats as often as it does, and the first is asked for", async () => {
  const { list, captions, marked, press, builder } = await load(forms());
  // Only the first "#" becomes the number; the second one stays in the caption.
  expect(captions()).toEqual(["Summary", "Site 1 of #", "Site 2 of #", "Site 3 of #", "Report"]);
  expect(list.m_forms.map(({ InstanceNumber }) => InstanceNumber)).toEqual([undefined, 0, 1, 2, undefined]);
  expect(marked()).toEqual(["Summary"]);
  await takeRequest("RequestCollForm").succeed(form("P"));
  // Empties the posts so far, so that the next check sees only what the press itself sends.
  takePosts();
  const second = press("Site 2 of #");
  expect(takePosts()).toEqual([["CollectionRequestedForm", "{}"]]);
  await second.succeed(form("P"));
  const data = takeRequest("InitFormData");
  // The caption counts from 1 and the instance number from 0: "Site 2 of #" is instance 1. The
  // FormId is the same for all three sites, so only this number tells them apart.
  expect(data.data).toMatchObject({ formId: "Site # of #", instanceNumber: 1 });
  await data.succeed({ BoundData: [], FullData: { P: "base", Sites: { P: "site" } } });
  typeText(builder.m_elementDic.text as never, "new");
  // The entry names "Sites" as its relationship, so the typed text goes to that member, and the
  // property of the same name in the base record stays.
  expect(builder.m_fullData).toEqual({ P: "base", Sites: { P: "new" } });
  // Without the related record there is nowhere to write. The text must not land in the base
  // record instead.
  builder.m_fullData = { P: "base", Sites: null };
  typeText(builder.m_elementDic.text as never, "nowhere");
  expect(builder.m_fullData).toEqual({ P: "base", Sites: null });
});

test("the form that was pressed last shows, and until then changes are those of the one on screen", async () => {
  const { builder, press, marked } = await load([entry("A", 0), entry("B", 1), entry("C", 2)]);
  await takeRequest("RequestCollForm").succeed(form("P"));
  await takeRequest("InitFormData").succeed({ BoundData: [], FullData: {} });
  // Both requests are open at once, while A is still on screen.
  const [b, c] = [press("B"), press("C")];
  typeText(builder.m_elementDic.text as never, "typed");
  expect(takeRequest("DataChanged").data.formId).toBe("A");
  // The replies come in the wrong order: B's arrives after C's and must not replace it.
  await c.succeed(form("C"));
  await b.succeed(form("B"));
  expect([builder.m_shownEntry?.FormId, takeRequest("InitFormData").data.requests[0].Binding]).toEqual([
    "C",
    "S:Base.C",
  ]);
  takePosts();
  // Two ways to get no form: the request fails, or it succeeds with nothing in it and the wait for
  // a signal runs out.
  const endInVain = [
    () => press("A").fail(),
    // There is no such form, nor does one come by a signal.
    () => press("A").succeed({}).then(waitInVain),
  ];
  for (const end of endInVain) {
    await end();
    // Either way the mark returns from A to C, whose form never left the screen, and the last post
    // ends the loading.
    expect([marked(), builder.m_shownEntry?.FormId, takePosts().at(-1)]).toEqual([
      ["C"],
      "C",
      ["LoadComplete", "{}"],
    ]);
  }
});

test("after a failure people go on with the form on screen, also when the other one comes late", async () => {
  const { press, builder } = await load([entry("A", 0), entry("B", 1)]);
  await takeRequest("RequestCollForm").succeed(form("A"));
  await takeRequest("InitFormData").succeed({ BoundData: [], FullData: {} });
  const late = press("B");
  await waitInVain();
  // The wait is over by now, so this reply finds nobody who still asks for it.
  await late.succeed(form("B"));
  expect(builder.m_shownEntry?.FormId).toBe("A");
});

test("the first form shows however late it comes: there is none that it would replace", async () => {
  const { builder } = await load([entry("A", 0), entry("B", 1)]);
  const late = takeRequest("RequestCollForm");
  // The same wait as in the test before, but with no form on screen the question stays open.
  await waitInVain();
  await late.succeed(form("A"));
  expect(builder.m_shownEntry?.FormId).toBe("A");
});

// Each case is what happens between the press on B and the signal that brings its form.
test.each<[reply: string, (request: HostRequest) => unknown]>([
  ["no reply", () => {}],
  ["an empty reply", (request) => request.succeed({})],
  ["no reply for long", waitInVain],
])("a form that comes by a signal is that of the entry pressed last, after %s", async (_, reply) => {
  const { press, marked } = await load([entry("A", 0), entry("B", 1)]);
  await takeRequest("RequestCollForm").succeed(form("A"));
  await reply(press("B"));
  // The signal carries no FormId, so the builder has to know by itself that the form belongs to B.
  await signal("FormDefResponse", form("B"));
  const data = takeRequest("InitFormData");
  await data.succeed({ BoundData: [], FullData: {} });
  // Gives any timer that is still running its chance, so that a late error dialog would be seen
  // below.
  await waitInVain();
  expect([data.data.formId, marked(), host.take("createSpecialDialog")]).toEqual(["B", ["B"], []]);
  // From now on such a signal brings the form on screen anew.
  await signal("FormDefResponse", form("B"));
  expect(takeRequest("InitFormData").data.formId).toBe("B");
});

test("a form is read-only when it says so, else when its collection does", async () => {
  const { builder, press } = await load([entry("A", 0), entry("B", 1)], { IsReadOnly: true });
  const states: boolean[] = [];
  // The form's own false wins over the collection's true.
  await takeRequest("RequestCollForm").succeed(form("P", { IsReadOnly: false }));
  states.push(builder.m_isReadOnly);
  // This form says nothing, so the collection's true holds.
  await press("B").succeed(form("P"));
  states.push(builder.m_isReadOnly);
  // Another collection takes its place.
  builder.ReturnFormDef({ Forms: [entry("C", 0)] });
  // Neither the form nor the new collection says anything. The true of the collection before must
  // not linger.
  await takeRequest("RequestCollForm").succeed(form("P"));
  states.push(builder.m_isReadOnly);
  expect(states).toEqual([false, true, false]);
});

test("an entry that can't be read costs the others nothing", async () => {
  // A caption of null reads as an empty text, and a single repetition keeps the entry.
  const odd = { Order: 1, RelationshipDisplayName: null, Multiform: true, NumberOfForms: 1 };
  const { captions } = await load([null, { ...odd, FormId: "a" }, entry("B", 2)] as never);
  expect(captions()).toEqual(["", "B"]);
});

test("a form whose controls name their bindings has none of the form's before", async () => {
  const { builder, press } = await load([entry("A", 0), entry("B", 1)]);
  await takeRequest("RequestCollForm").succeed(form("Old"));
  // The control has the same ElementId as the one in A's form, so a binding left over from there
  // would be found for it. The controls also come as one object here, not as a list.
  await press("B").succeed({ Form: { Controls: { TextBox: { ElementId: "text", Binding: "New" } } } });
  await takeRequest("InitFormData").succeed({ BoundData: [], FullData: {} });
  typeText(builder.m_elementDic.text as never, "x");
  expect(takeRequest("DataChanged").data.Binding).toBe("New");
});

test("an empty collection asks for nothing and keeps nobody waiting", async () => {
  await load([]);
  // With no first entry to ask for, the loading has to be ended at once.
  expect([takeRequests(), takePosts()]).toEqual([[], [["LoadComplete", "{}"]]]);
});
