/**
 * Clash issues and punch items. Their queries are answered twice: by the reply, and by a message of the query's name. Progress and
 * errors of a synchronisation are signals.
 */
import type { AppMessage } from "../../src/gen/vocabulary.ts";
import { isOffline } from "../bridge/network.ts";
import { hostText } from "../bridge/strings.ts";
import { FormError } from "../forms/Forms.ts";
import { type Family, families, type Issue, type IssueRecord } from "../issues/description.ts";
import { issues } from "../issues/index.ts";
import { userMedia } from "../native/media/userMedia.ts";
import { type Handler, memory, type Service, type ServiceContext, ServiceError } from "./service.ts";

/** The model whose issues are asked for; all of the project's without one. */
const scopes = memory(() => new Map<Family, string>());

/**
 * What a setting is worth while the store holds nothing for it. The keys also drive the rest: a
 * fourth member here would give the type Setting a name, Settings.Load a value and the queries a
 * Settings.Set… of its own.
 */
const usualSettings = { Filter: null, HideClosedItems: false, SyncOnStartup: false };
type Setting = keyof typeof usualSettings;

const storeKey = (family: Family, setting: Setting) => `user.issues.${family}.${setting}`;
/**
 * The fallback is taken for null and undefined alone, so a stored false stays false and isn't
 * replaced by the usual value.
 */
const readSetting = (family: Family, setting: Setting, { store }: ServiceContext) =>
  store.get(storeKey(family, setting)) ?? usualSettings[setting];

/**
 * The same name, such as AppSettings.<family>.HideClosedItems, is the member of a loaded reply and
 * the member that a setter reads from its data. Change one and the other has to follow.
 */
const settingQueries = (family: Family): Record<string, Handler> => {
  const name = (setting: Setting) => `AppSettings.${family}.${setting}`;
  const settings = Object.keys(usualSettings) as Setting[];
  const load = (context: ServiceContext, which: readonly Setting[]) =>
    Object.fromEntries(which.map((setting) => [name(setting), readSetting(family, setting, context)]));
  return {
    "Settings.Load": (_, context) => load(context, settings),
    "Settings.GetSyncOnStartup": (_, context) => load(context, ["SyncOnStartup"]),
    ...Object.fromEntries(
      settings.map((setting): [string, Handler] => [
        `Settings.Set${setting}`,
        (data, { store }) => {
          store.set(storeKey(family, setting), data[name(setting)]);
          return {};
        },
      ]),
    ),
  };
};

/** The filter names members of the issues, with the values that they must have. */
const fits = (record: IssueRecord, filter: unknown): boolean =>
  typeof filter !== "object" ||
  Object.entries(filter ?? {}).every(([member, value]) => record[member] === value);

/**
 * An issue must pass three tests: the model in scope, the switch for closed ones, and the filter.
 * An empty scope counts as none, so the issues of each model pass.
 */
async function list(family: Family, context: ServiceContext): Promise<Issue[]> {
  const model = scopes(context).get(family);
  const hidesClosed = readSetting(family, "HideClosedItems", context);
  // A filter of null lets each issue through: its typeof is "object", but fits then finds no
  // members to compare.
  const filter = readSetting(family, "Filter", context);
  return (await issues[family].all()).filter(
    ({ record }) =>
      (!model || record.Model === model) && !(hidesClosed && record.Closed) && fits(record, filter),
  );
}

/**
 * Steps are told by signals while the query itself is still waiting for its reply. Being offline
 * is told twice, by the OnError signal and by the error that the query ends with, both with the
 * same text.
 */
async function synchronise(family: Family, { signal, delay, isOver }: ServiceContext): Promise<object> {
  const tell = (type: "OnMessage" | "OnError", Message: string) =>
    signal(`${family}.Message.${type}` as AppMessage, { Message });
  tell("OnMessage", hostText("issuesAsking"));
  await delay(600);
  // Asked after the first wait, so a network that goes away during it is still noticed before the
  // download is announced.
  if (isOffline()) {
    const Message = hostText("noNetwork");
    tell("OnError", Message);
    throw new ServiceError({ Message });
  }
  tell("OnMessage", hostText("issuesDownloading"));
  await delay(600);
  // A context without isOver counts as still going on. If it is over by now, nothing is received,
  // yet the query is answered as usual.
  if (!isOver?.()) await issues[family].receive();
  return {};
}

const queriesOf = (family: Family): Record<string, Handler> => {
  const own = issues[family];
  // Serves SaveFormData and ModifyIssue alike: what arrives is handed on whole, and the reply
  // waits until the save has finished.
  const save: Handler = async (added) => {
    await own.save(added);
    return {};
  };
  return {
    ...settingQueries(family),
    SetScope({ VornixFileName }, context) {
      // A query without a file name stores an empty text, which takes the limit away again. The
      // scope is kept for each family and context, and both the list and CreateIssue read it.
      scopes(context).set(family, String(VornixFileName ?? ""));
      return {};
    },
    SyncIssues: (_, context) => synchronise(family, context),
    // Answers with the bare records of the issues that pass scope and settings, whereas
    // GetIssuesWithAllData returns the whole issues.
    GetIssues: async (_, context) => ({ issues: (await list(family, context)).map(({ record }) => record) }),
    // Looks through all issues of the family, not through the filtered list, so a closed issue is
    // found by its id even while closed ones are hidden. Without a list of wanted issues the reply
    // is empty.
    GetIssuesWithAllData: async ({ issues: wanted }) => {
      const ids = new Set((wanted ?? []).map(({ $JxInstanceId }: IssueRecord) => $JxInstanceId));
      return { issues: (await own.all()).filter(({ record }) => ids.has(record.$JxInstanceId)) };
    },
    LoadFormDataForResult: async ({ $JxInstanceId }) => ({
      formData: (await own.find($JxInstanceId)).record,
    }),
    async ReadyForm({ data, definition }) {
      await own.open(data?.$JxInstanceId, definition);
      return {};
    },
    GetIssueComments: async ({ issueId }) => ({
      comments: (await own.find(issueId?.$JxInstanceId)).comments,
    }),
    GetIssueAttachments: async ({ issueId }) => ({
      attachments: (await own.find(issueId?.$JxInstanceId)).attachments,
    }),
    SaveFormData: save,
    ModifyIssue: save,
    // Being offline isn't an error here: the query succeeds and carries a flag.
    RetrieveFormDefinitions: async (_, { delay }) => {
      await delay(300);
      return { withNetworkError: isOffline() };
    },
    // A form's id stands in two members, Id and Definition.
    GetFormDefinitions: () => ({
      formDefinitions: own.project.forms.map(({ id, name }) => ({ Id: id, Name: name, Definition: id })),
    }),
    CreateIssue: async ({ comments, attachments, FormDefinitionID, ElementId }, context) => {
      // Members that the form doesn't give. An empty user name becomes null, the day is the first
      // ten characters of the ISO time and so a day in UTC, and a missing ElementId adds no member
      // at all.
      const more = {
        CreatedBy: context.state.get("QuorvelZendry_DisplayUserName") || null,
        CreatedOn: new Date().toISOString().slice(0, 10),
        Model: scopes(context).get(family) ?? "",
        ...(ElementId && { ElementId: String(ElementId) }),
      };
      return { issue: await own.create(String(FormDefinitionID), more, { comments, attachments }) };
    },
  };
};

/** People may read why the issue wasn't taken. */
const withIssues =
  (answer: Handler): Handler =>
  async (data, context) => {
    try {
      // The await is needed: a promise returned without it would fail outside this try, and a
      // FormError would pass unchanged.
      return await answer(data, context);
    } catch (error) {
      // A FormError alone is turned into an answer with its message. Others, such as the
      // ServiceError of synchronise, go on as they are.
      if (error instanceof FormError) throw new ServiceError({ Message: error.message });
      throw error;
    }
  };

/**
 * Each family gets its own set of handlers under its own prefix, so a handler knows its family
 * without reading it from the data.
 */
export const issueQueries: Record<string, Handler> = Object.fromEntries(
  families.flatMap((family) =>
    Object.entries(queriesOf(family)).map(([name, answer]) => [
      `${family}.Message.${name}`,
      withIssues(answer),
    ]),
  ),
);

export const issueService: Service = {
  /** A form was left without a save. It names all its pictures, also those that issues have. */
  "Torvisk.Method.RemoveTemporaryRedlineImages": async ({ redlineImagePaths }) => {
    let paths: string[] = (redlineImagePaths ?? []).map(({ FileName }: { FileName: string }) => FileName);
    // One family after the other, each given what the one before it left. Of a, b and c, if the
    // first returns b and c and the second returns b, just b is deleted. Asking them side by side
    // would need the results to be intersected.
    for (const family of families) paths = await issues[family].findUnused(paths);
    await userMedia.delete(paths);
  },
};
