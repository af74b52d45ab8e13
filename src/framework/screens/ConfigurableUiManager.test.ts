/*
 * Drives the manager of the configurable screens from the host's side: `tell` delivers messages as
 * JSON text, and the requests sent back are parsed into `requests`. `Listening` logs what reaches
 * an object, which shows whether notifications arrive and in what order. The manager is a single
 * instance that lives through all the tests, so only the two logs start anew.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import type { IConfigurableCreateInfo } from "./IConfigurable.ts";
import { ConfigurableUiEvent, ConfigurableUiManager, IConfigurable } from "./index.ts";

/**
 * Objects, waiting notifications and reported class ids stay from test to test. A new test needs
 * unique ids of its own, and the backstage test needs that nobody has asked for the backstage
 * before.
 */
const manager = ConfigurableUiManager.GetManager();

let heard: unknown[];
let requests: Record<string, unknown>[];

/**
 * Listeners are registered in the constructor because the manager delivers waiting notifications
 * as soon as the object is made.
 */
class Listening extends IConfigurable {
  constructor(createInfo: IConfigurableCreateInfo, container: any, options: any) {
    super(createInfo, container, options);
    for (const name of ["first", "second"])
      this.RegisterMessageListener(name, (value) => heard.push([name, value]));
  }
}
manager.RegisterControl("Listening", Listening);

function tell(message: string, uniqueId: string, content: object = {}): void {
  const text = JSON.stringify({ message, uniqueId, ...content });
  host.layer.__onMobileVylMessageReceived("MobileVyl.Message.IConfigurable", text);
}
const notify = (uniqueId: string, notification: string, notificationArgs: unknown) =>
  tell("notification", uniqueId, { notification, notificationArgs });

beforeEach(() => {
  heard = [];
  requests = [];
  host.answers.executeMobileVylPluginAction = (_action, text) => {
    requests.push(JSON.parse(text));
    return '{"responseType":0}';
  };
});

test("notifications wait for their object, and reach it in order", () => {
  notify("early", "second", 1);
  notify("early", "first", { n: 2 });
  // Without `isFrontstageControl: false` the message is ignored. The next one fails for want of a
  // class, and neither may use up the waiting notifications.
  tell("initialized", "early", { classId: "Listening" });
  tell("initialized", "early", { classId: "Unknown", isFrontstageControl: false });
  expect(heard).toEqual([]);
  tell("initialized", "early", { classId: "Listening", isFrontstageControl: false });
  notify("early", "second", 3);
  expect(heard).toEqual([
    ["second", 1],
    ["first", { n: 2 }],
    ["second", 3],
  ]);
});

test("what the host gets wrong changes nothing", () => {
  // Drops the warning that the previous test caused with its unknown class.
  host.takeLog();
  tell("opened", "stray", { classId: "Listening", id: "stray", options: {} });
  tell("initialized", "", { classId: "Listening", isFrontstageControl: false });
  notify("early", "", 1);
  // Sent twice, yet the log has one line: the manager remembers which class ids it has reported.
  for (const _ of "ab") tell("initialized", "x", { classId: "Nobody", isFrontstageControl: false });
  expect(heard).toEqual([]);
  expect(host.takeLog()).toEqual([
    "No frontstage is open for control 'stray' of type 'Listening'",
    "No class is registered for type 'Nobody'",
  ]);
});

test("an object's requests carry its own id", () => {
  tell("initialized", "asking", { classId: "Listening", isFrontstageControl: false });
  const object = manager.m_nonFrontstageControls.get("asking");
  // The id in the arguments must not win over the object's own.
  object?.Request("update", { uniqueId: "other", size: 1 });
  object?.Request("open", null, null, null, true);
  expect(requests).toEqual([
    { requestId: "update", uniqueId: "asking", size: 1 },
    { requestId: "open", uniqueId: "asking", abortUpdate: true },
  ]);
});

test("a frontstage that the host has yet to create can be opened, and nothing else", () => {
  const frontstage = manager.Frontstage("later");
  expect([frontstage.IsOpen(), frontstage.IsModal(), frontstage.GetControls().size]).toEqual([
    false,
    false,
    0,
  ]);
  expect(requests).toEqual([]);
  frontstage.Open({ page: 2 });
  expect(requests).toEqual([
    {
      requestId: "openFrontstage",
      frontstageId: "later",
      params: { page: 2 },
      closeBackstage: false,
      abortUpdate: true,
    },
  ]);
});

test("calls wait for the backstage, which is asked for once", () => {
  manager.Backstage().Open(() => {});
  manager.Backstage().GetItem("help", () => {});
  manager.Backstage().ActivateItem("about");
  expect(requests).toEqual([{ requestId: "initializeBackstage", abortUpdate: true }]);

  // The manager registered its own listener in its constructor, so the calls that waited run
  // before this one.
  manager.RegisterMessageListener(ConfigurableUiEvent.BackstageInitialized, () => heard.push("initialized"));
  class Backstage extends Listening {
    constructor(...values: ConstructorParameters<typeof Listening>) {
      super(...values);
      // Has to come last in the constructor: the manager runs the waiting calls on this object at
      // once, before `tell` returns and before the object is in `m_nonFrontstageControls`.
      manager._OnBackstageInitialized(this as any);
    }
    Open() {
      heard.push("open");
    }
    GetItem(id: string) {
      heard.push(id);
    }
    ActivateItem(id: string) {
      heard.push(id);
    }
  }
  manager.RegisterControl("TestBackstage", Backstage);
  tell("initialized", "menu", { classId: "TestBackstage", isFrontstageControl: false });
  expect(heard).toEqual(["open", "help", "about", "initialized"]);
  expect(manager.Backstage()).toBe(manager.m_nonFrontstageControls.get("menu"));
});
