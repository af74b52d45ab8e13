/*
 * Runs the settings page against a simulated host and checks what it shows, what it saves and what
 * it tells. open loads the page and keeps its requests unanswered, so a test decides when and how
 * each is answered; openWith answers the settings at once. What the page sent is then read by
 * takeSent, which also empties the record, so each call covers the time since the last. The mocks
 * set up before each test let switches report their state at once, later or never.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiSwitchControl,
  MobileVylUiTextInputView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { SettingsViewGroup } from "./SettingsViewGroup.ts";

/**
 * The platform test puts its spies on this object, which works because the page gets the same one
 * from GetContext.
 */
const context = MobileVylUiContext.GetContext();
const proxy = {
  proxy_mode: 2,
  proxy_auto_config_url: "http://pac.example",
  proxy_server: "proxy.example",
  proxy_port: 3128,
  proxy_credentials_enabled: true,
  credentials: { username: "robin", password: "********" },
};
/** Nothing is as it is by default. */
const stored = {
  display: {
    lang_preference: "de",
    precision_preference: 3,
    background_color_override: true,
    background_color_red: 10,
    background_color_green: 20,
    background_color_blue: 30,
  },
  redlines: { enabled_redlines_reduce_photos: true },
  directions: { force_google_maps: true },
  misc: {
    enabled_changesets: true,
    favorite_drawer_autoclose: false,
    override_max_element_factor: true,
    max_element_factor: -50,
    override_dynamic_stop_interval: true,
    dynamic_stop_interval: 200,
  },
  proxy,
  pip: { enabled_analytics: true },
  logging: { have_logging_config_file: false, detailed_logging_enabled_date: new Date().toISOString() },
};

/** When the host tells of the states that switches were given. */
let tellOfState: (report: () => void) => unknown;
/**
 * Given for the language in the application's state, which decides whether logging appears. It is
 * apart from the stored lang_preference.
 */
let language: string;
/** What was written into the application's state. */
let written: Record<string, unknown>;

/** What has been asked of the host and told to it since the last time, but for the use of features. */
function takeSent(): unknown[] {
  // Gathers messages to both threads and names each by the last part of its type. Saved values are
  // shortened to key and value, so that expectations can read ["precision_preference", 2].
  const posts = host
    .take("__sendMobileVylMessageToUiThread", "__sendMobileVylMessageToWorkThread")
    .map(([, type, text]) => {
      const data = JSON.parse(String(text));
      return [String(type).split(".").at(-1), data.__mobilevyl_message_data ?? data] as const;
    });
  return posts
    .filter(([name]) => name !== "TrackFeature" && name !== "LogFlurryEvent")
    .map(([name, data]) => (name === "SaveValue" ? [data.key, data.value] : [name, data]));
}

const loadPage = () => MobileVylUiViewGroup.Load(SettingsViewGroup, new MobileVylUiContainerView());
/**
 * A sample of three switches that are on in the stored settings and off by default, so one
 * comparison tells which of the two is shown.
 */
const switchesOf = (page: SettingsViewGroup): LabeledSwitch[] => [
  page.m_displayContainer?.m_backgroundToggle as LabeledSwitch,
  ...(page.m_miscContainer ? [page.m_miscContainer.m_memoryUsage.toggle] : []),
  ...(page.m_pipContainer ? [page.m_pipContainer.m_pipToggle] : []),
];

/** Opens the page; the settings' answer is still to come. */
async function open() {
  // Drops requests left from before, so that the ones found below belong to this page.
  takeRequests();
  const page = loadPage();
  const requests = takeRequests();
  const [settings] = requests.filter(({ name }) => name === "Orvendel.Query.LoadAppSettings");
  // The language preference is read by a request of its own, apart from the settings, and can
  // therefore succeed or fail independently.
  const [language] = requests.filter(({ data }) => data?.key === "lang_preference");
  return { page, settings, language };
}

/**
 * The language request stays unanswered here. What was sent while loading is thrown away, so the
 * test sees just what its own steps cause.
 */
async function openWith(settings: object) {
  const opened = await open();
  await opened.settings.succeed(settings);
  takeSent();
  return opened.page;
}

beforeEach(() => {
  vi.restoreAllMocks();
  language = "en";
  written = {};
  tellOfState = (report) => report();
  // Stands in for the platform's switch: a new state is reported through the same callbacks as a
  // press, by way of tellOfState, and an unchanged state is not reported at all.
  vi.spyOn(MobileVylUiSwitchControl.prototype, "SetState").mockImplementation(function (
    this: MobileVylUiSwitchControl,
    isOn: boolean,
  ) {
    if (isOn === this.GetState()) return;
    tellOfState(() => (isOn ? this._OnChecked() : this._OnUnchecked()));
  });
  vi.spyOn(MobileVylUiTextInputView.prototype, "GetText").mockImplementation(function (
    this: MobileVylUiTextInputView,
  ) {
    return this.m_shownText;
  });
  host.answers.executeMobileVylPluginAction = (action, text) => {
    const { requestId, arg } = JSON.parse(text);
    // Records by the last part of the key, so a key ending in ".Red" is found as written.Red.
    if (requestId === "SetValue") written[arg.key.split(".").at(-1)] = arg.value;
    if (action === "getLocalizedStringsRequest") return JSON.stringify({ responseType: 1 });
    // Other values are echoed, so a request that sets one gets it back, and one that carries none
    // gets undefined.
    const value = arg?.key === "Orvendel.UiState.Language" ? language : arg?.value;
    return JSON.stringify({ responseType: 1, value });
  };
  // Vitest runs a function returned from beforeEach as cleanup after the test, so no page outlives
  // its test.
  return () => MobileVylUiViewGroup.UnloadLoadedViewGroup();
});

test("who opens the page and leaves it has changed nothing", async () => {
  const atOnce = tellOfState;
  const later = (report: () => void) => setTimeout(report);
  const never = () => {};
  // Three habits of reporting times two sets of settings make six cases; the page must stay silent
  // in each.
  const cases = [atOnce, later, never].flatMap((habit) =>
    [stored, {}].map((settings) => ({ habit, settings })),
  );
  for (const { habit, settings } of cases) {
    tellOfState = habit;
    const { page, settings: request, language } = await open();
    await settled();
    await language.succeed("de");
    await request.succeed(settings);
    // Gives reports put off by the timer the chance to arrive before the states are compared.
    await settled();
    expect(switchesOf(page).map((view) => view.GetState())).toEqual(Array(3).fill(settings === stored));
    expect(takeSent()).toEqual([]);
    page.Unload();
    // With stored settings the state is known and is told on leaving. With empty ones it is not,
    // and the default must not be sent.
    expect(takeSent()).toEqual(settings === stored ? [["FlurryState", { state: true }]] : []);
    expect(written).toEqual({});
  }
});

test("what the host answers shows, and the covers follow the switches", async () => {
  const {
    m_displayContainer: display,
    m_miscContainer: misc,
    m_loggingContainer: logging,
  } = await openWith(stored);
  expect(display?.m_languagePicker.m_selectedOptionIndex).toBe(2);
  expect(display?.m_precisionDropDown.m_selectedOptionIndex).toBe(3);
  expect(display?.m_colorPicker.GetRGBValue()).toEqual({ red: 10, green: 20, blue: 30 });
  expect(display?.m_colorPickerCover.IsVisible()).toBe(false);
  // A factor of -50 gives 50 - 25 = 25; an interval of 200 ms is 5 frames a second, the left end
  // of the slider.
  expect([misc?.m_memoryUsage.slider.GetCurrentValue(), misc?.m_frameRate.slider.GetCurrentValue()]).toEqual([
    25, 0,
  ]);
  expect(misc?.m_memoryUsage.sliderDisablePane.IsVisible()).toBe(false);
  expect(misc?.m_favoritesToggle.GetState()).toBe(false);
  expect(logging?.m_detailedToggle.GetState()).toBe(true);
  // After loading, a change counts as the user's: the cover returns and the flag is saved, but the
  // factor is left alone.
  misc?.m_memoryUsage.toggle.SetState(false);
  expect(misc?.m_memoryUsage.sliderDisablePane.IsVisible()).toBe(true);
  expect(takeSent()).toEqual([["override_max_element_factor", false]]);
});

test("settings that don't arrive show by their defaults, and are not written back", async () => {
  const { page, settings, language: languageRequest } = await open();
  await languageRequest.succeed("fr");
  takeSent();
  await settings.fail();
  const { m_displayContainer: display, m_miscContainer: misc, m_loggingContainer: logging } = page;
  expect(display?.m_languagePicker.m_selectedOptionIndex).toBe(4);
  expect(display?.m_precisionDropDown.m_selectedOptionIndex).toBe(9);
  expect(display?.m_colorPickerCover.IsVisible()).toBe(true);
  // Defaults differ by switch: change sets are off, while closing the drawer is on.
  expect([misc?.m_changeSetsToggle.GetState(), misc?.m_favoritesToggle.GetState()]).toEqual([false, true]);
  // With no proxy record there is no panel, so leaving the page cannot save one.
  expect([page.m_proxyContainer?.m_panel, logging?.m_detailedToggle.GetState()]).toEqual([null, false]);
  page.Unload();
  expect(takeSent()).toEqual([]);
});

test("an answer that comes after the user's choice leaves that alone", async () => {
  const { page, settings, language: languageRequest } = await open();
  const { m_displayContainer: display, m_miscContainer: misc } = page;
  display?.m_languagePicker.SelectOption(1);
  display?.m_precisionDropDown.SelectOption(2);
  // On and off again ends where the switch began, yet it counts as a choice, so the stored true
  // must not replace it. The memory switch was not touched and does take its stored value.
  misc?.m_changeSetsToggle.SetState(true);
  misc?.m_changeSetsToggle.SetState(false);
  takeSent();
  await languageRequest.succeed("de");
  await settings.succeed(stored);
  expect(display?.m_languagePicker.m_selectedOptionIndex).toBe(1);
  expect(display?.m_precisionDropDown.m_selectedOptionIndex).toBe(2);
  expect([misc?.m_changeSetsToggle.GetState(), misc?.m_memoryUsage.toggle.GetState()]).toEqual([false, true]);
  expect(takeSent()).toEqual([]);

  // A failed language request must not undo a choice either, so this is tried on a page of its
  // own.
  const failing = await open();
  const picker = failing.page.m_displayContainer?.m_languagePicker;
  picker?.SelectOption(1);
  await failing.language.fail();
  expect(picker?.m_selectedOptionIndex).toBe(1);
});

test("who presses a switch before the host has told how it was set has chosen, each time", async () => {
  const { page, settings } = await open();
  const reports: (() => void)[] = [];
  // Reports are queued instead of run, so the presses pushed below come after the page has set the
  // switch but before the host has told of it.
  tellOfState = (report) => reports.push(report);
  await settings.succeed(stored);
  const toggle = page.m_pipContainer?.m_pipToggle;
  const press = (isOn: boolean) =>
    reports.push(() => (isOn ? toggle?.m_switch._OnChecked() : toggle?.m_switch._OnUnchecked()));
  // The stored state is on. The first press therefore contradicts the report still waiting, and
  // the second repeats what that report says.
  const presses = [false, true, false];
  presses.forEach(press);
  takeSent();
  // Reports added while the loop runs are reached too, since an array's iterator looks at the
  // current length at each step.
  for (const report of reports) report();
  // Three presses give three saves. The host's own report, which comes first in the queue, adds
  // none.
  expect([takeSent(), toggle?.GetState()]).toEqual([
    presses.map((isOn) => ["enabled_analytics", isOn]),
    false,
  ]);
});

test("a language that can't be read is neither shown as another nor wiped", async () => {
  const first = await open();
  await first.settings.succeed(stored);
  await first.language.fail();
  // Index 2 comes from the display settings, which hold "de"; the failed request leaves it
  // standing.
  expect(first.page.m_displayContainer?.m_languagePicker.m_selectedOptionIndex).toBe(2);
  expect(takeSent()).toEqual([]);
});

test("each choice is saved at once, and told where the host has to know", async () => {
  const { m_displayContainer: display, m_miscContainer: misc } = await openWith(stored);
  display?.m_precisionDropDown.SelectOption(2);
  // Choosing the same precision again neither saves nor tells anything, so one save and one
  // message are expected from two calls.
  display?.m_precisionDropDown.SelectOption(2);
  expect(takeSent()).toEqual([
    ["precision_preference", 2],
    ["UpdatePrecision", {}],
  ]);
  display?.m_languagePicker.SelectOption(0);
  misc?.m_changeSetsToggle.SetState(false);
  expect(takeSent()).toEqual([
    ["lang_preference", ""],
    ["enabled_changesets", false],
    ["ClearChangeSetsCredentials", {}],
  ]);
  display?.m_backgroundToggle.SetState(false);
  display?.m_colorPicker.UpdateSlider(1, 2, 3);
  // Colours and their override go into the application's state rather than through the messages
  // that takeSent reads.
  expect(written).toEqual({ Override: false, Red: 1, Green: 2, Blue: 3 });
});

test("sliders save whole factors and milliseconds", async () => {
  const { m_miscContainer: misc } = await openWith(stored);
  // Some hosts tell of the positions that sliders were given.
  misc?.m_memoryUsage.slider._OnValueChanged(25);
  misc?.m_frameRate.slider._OnValueChanged(0);
  expect(takeSent()).toEqual([]);
  // Begins at 50 because the sliders stand at 25 and 0 after loading; this way each position
  // differs from the one before on both sliders, and each yields a save.
  const saved = [50, 0, 25, 75, 100].map((position) => {
    misc?.m_memoryUsage.slider._OnValueChanged(position);
    misc?.m_frameRate.slider._OnValueChanged(position);
    return takeSent().map((entry) => (entry as unknown[])[1]);
  });
  // Pairs of factor and interval. At 75 the factor is -100 + 150 = 50, and the rate is 5 + 0.75 *
  // 55 = 46.25 frames a second, so 21.6 ms are cut to 21.
  expect(saved).toEqual([
    [0, 30],
    [-100, 200],
    [-50, 53],
    [50, 21],
    [100, 16],
  ]);
  // The finger has left the slider before its last move is told.
  misc?.m_memoryUsage.slider._OnDragCompleted(60);
  misc?.m_memoryUsage.slider._OnValueChanged(60);
  // The end of the drag and the late move name the same position, 60, which must lead to one save:
  // -100 + 120 = 20.
  expect(takeSent()).toEqual([["max_element_factor", 20]]);
});

test("detailed logging is on for a day; the host learns of a change once it is saved", async () => {
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
  const toggleFor = async (logging: object) =>
    (await openWith({ ...stored, logging })).m_loggingContainer?.m_detailedToggle as LabeledSwitch;
  const states = [];
  // Covers both sides of the 24 hours: 23 is on, 24 is already off. A start one hour ahead counts
  // as on; null and text that is no date count as off.
  for (const start of [hoursAgo(23), hoursAgo(24), hoursAgo(-1), null, "soon"]) {
    states.push((await toggleFor({ detailed_logging_enabled_date: start })).GetState());
  }
  expect(states).toEqual([true, false, true, false, false]);

  const toggle = await toggleFor({});
  toggle.SetState(true);
  const [save] = takeRequests();
  // The saved value is the time of switching on, so anything within the last minute will do.
  expect(Date.now() - Date.parse(save.data.value)).toBeLessThan(60_000);
  await save.succeed();
  // The message is sent after the save has succeeded, because the host would otherwise be told of
  // a value it does not have yet.
  expect(takeRequests().map(({ name }) => name)).toEqual(["Orvendel.Message.UpdateLogging"]);
  toggle.SetState(false);
  const [end] = takeRequests();
  // Switching off saves null in place of a time. That save then fails, so no message may follow.
  expect(end.data.value).toBeNull();
  await end.fail();
  expect(takeRequests()).toEqual([]);

  // Where a configuration file exists, a message takes the place of the switch.
  const { m_loggingContainer: byFile } = await openWith({ logging: { have_logging_config_file: true } });
  expect([byFile?.m_detailedToggle, byFile?.m_configFileMessage].map((view) => view?.IsVisible())).toEqual([
    false,
    true,
  ]);
});

test("each platform has its categories, and the log is for those who read English", async () => {
  const shown = async (platform: "IsAndroidPlatform" | "IsIosPlatform" | "IsWpfPlatform", code: string) => {
    for (const name of ["IsAndroidPlatform", "IsIosPlatform", "IsWpfPlatform"] as const) {
      // Exactly one platform answers true at a time; a later call replaces the values set by the
      // one before.
      vi.spyOn(context, name).mockReturnValue(name === platform);
    }
    language = code;
    const page = await openWith(stored);
    // Logging is added by a further answer after the settings, so the list is read once that has
    // had time to arrive.
    await settled();
    return page.m_scrollContainer
      ?.GetViews()
      .map((view) => [view.constructor.name.replace("Container", ""), view.m_height]);
  };
  // Shared by iOS and WPF. Android's proxy category is lower, 430 instead of 558, because
  // ProxySettings reports automatic and PAC modes as unsupported there.
  const common = [
    ["Misc", 300],
    ["Proxy", 558],
    ["PIP", 120],
  ];
  expect(await shown("IsAndroidPlatform", "en")).toEqual([
    ["Display", 380],
    ["Misc", 300],
    ["Proxy", 430],
    ["PIP", 120],
    ["Logging", 140],
  ]);
  // Redlines and Directions appear between Display and Misc, and German leaves out Logging.
  expect(await shown("IsIosPlatform", "de")).toEqual([
    ["Display", 380],
    ["Redlines", 80],
    ["Directions", 110],
    ...common,
  ]);
  // The slice drops PIP. Logging is absent despite English, since it is added only where PIP
  // exists.
  expect(await shown("IsWpfPlatform", "en")).toEqual([["Display", 347], ...common.slice(0, 2)]);
});
