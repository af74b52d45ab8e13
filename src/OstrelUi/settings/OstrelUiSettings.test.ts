/*
 * Builds the settings control against a simulated host and checks which pages it shows, under
 * which titles and which one first. The host's answer to requests for texts is replaced: it wraps
 * each name in angle brackets, notes what was asked, and fails for one name space. A helper opens
 * the control, waits for the titles and reduces the result to titles and the selected page's
 * class.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { OstrelUiSettings, type SettingsOptions } from "./OstrelUiSettings.ts";

class Maps extends MobileVylUiContainerView {}
class Units extends MobileVylUiContainerView {}

/** The name spaces that the host was asked for, with the names. */
let asked: Record<string, string[]>;

beforeEach(() => {
  vi.restoreAllMocks();
  asked = {};
  host.answers.executeMobileVylPluginAction = (action, text) => {
    if (action !== "getLocalizedStringsRequest") return undefined;
    const { nameSpace, names } = JSON.parse(text);
    asked[nameSpace] = names;
    if (nameSpace === "Broken") throw new Error("no");
    return JSON.stringify({
      responseType: 1,
      ...Object.fromEntries(names.map((name: string) => [name, `<${name}>`])),
    });
  };
  // The registry is static and outlives a test; registering again just sets the same entry.
  // "Nobody" is left out on purpose of the cases below, as a class that isn't known.
  OstrelUiSettings.RegisterSettingsPage("Maps", Maps);
  OstrelUiSettings.RegisterSettingsPage("Units", Units);
});

async function open(options: SettingsOptions, openParameters: object | null = null) {
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockReturnValue({
    GetOpenParameters: () => openParameters,
  } as never);
  const viewContext = MobileVylUiContext.GetContext().GetDefaultViewContext();
  const createInfo = { classId: "SettingsControl", uniqueId: "1", id: "1", viewContext };
  const control = new OstrelUiSettings(createInfo, new MobileVylUiContainerView(), options);
  // The pages are built only once the titles have been answered, so nothing can be read before
  // this.
  await settled();
  // Without any known page there is no settings view; both results are then undefined, which
  // toEqual({}) accepts.
  const pages = control.m_settingsView?.GetMultiPageView().m_pagesList;
  return {
    titles: pages?.map(({ name }) => name),
    selected: pages?.find(({ selector }) => selector?.IsActive())?.page.constructor,
  };
}

const page = (classId: string, l10nNamespace?: string, l10nLabelId?: string) => ({
  classId,
  l10nNamespace,
  l10nLabelId,
});

test("pages whose class is known show, in order; the frontstage's opener may say which one first", async () => {
  const initialPages = [page("Nobody", "A", "x"), page("Maps", "A", "maps"), page("Units", "B", "units")];
  expect(
    await open({ initialPages, initiallySelectedPage: "Maps" }, { initiallySelectedPage: "Units" }),
  ).toEqual({
    titles: ["<maps>", "<units>"],
    selected: Units,
  });
  // Names are gathered per name space before classes are looked up, so "x" is asked for although
  // its page never shows.
  expect(asked).toMatchObject({ A: ["x", "maps"], B: ["units"] });
  // An unregistered class can't be selected, so the first page that shows is taken.
  expect(await open({ initialPages, initiallySelectedPage: "Nobody" })).toMatchObject({ selected: Maps });
  expect(await open({ initialPages: [page("Nobody")] })).toEqual({});
});

test("a page without a title is known by its class", async () => {
  const initialPages = [page("Maps", "Broken", "maps"), page("Units")];
  // One page's request fails and the other names no text at all; both fall back to the class id.
  expect((await open({ initialPages })).titles).toEqual(["Maps", "Units"]);
});
