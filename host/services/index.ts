/** Answers the requests of the layer that no other part of the host takes, from small sample data. */
import { namesOf } from "../bridge/faults.ts";
import { hostText } from "../bridge/strings.ts";
import { accountService } from "./account/account.ts";
import { appService } from "./app.ts";
import { frameworkService } from "./framework.ts";
import { noData, type Service, type ServiceContext, ServiceError } from "./service.ts";

export { beSignedIn, contextOfRequest, endSession, restoreAccount } from "./account/account.ts";

/** What the bridge sends back: first the message, when there is one, then the reply on the bus. */
export interface Answer {
  status: "success" | "error";
  data?: unknown;
  /**
   * The data of a message that bears the request's own name, or the query's: how utility requests are answered. Without an "Id" it
   * goes to the oldest request of that name, and waits until those before it are answered.
   */
  message?: { Id?: unknown; [member: string]: unknown };
}

/** Answered by a message, whatever their names begin with. */
const utilityServices: Service = { ...accountService };

/** Answered on the bus. */
const busServices: Service = { ...appService, ...frameworkService };

/** Queries whose answer also comes as a message of their name. */
const answeredTwice = /^(Clash)?Issues\.Message\./;

/** Answered by a message with the bare data, which the oldest request of its name takes. */
const namedServices: Service = {};

let loading: Promise<void> | undefined;
let isLoaded = false;

/** Those that the first page can do without come after it, or when one of them is first asked for. */
export function loadServices(): Promise<void> {
  loading ??= import("./others.ts").then(
    (others) => {
      Object.assign(utilityServices, others.utilityServices);
      Object.assign(busServices, others.busServices);
      Object.assign(namedServices, others.namedServices);
      isLoaded = true;
    },
    (error) => {
      // The next request tries again.
      loading = undefined;
      throw error;
    },
  );
  return loading;
}

/** Whose services haven't come, for want of a network. Only utility requests have an id of their own. */
function answerWithoutServices(type: string, data: any): Answer {
  const { record } = new ServiceError({ Message: hostText("noNetwork"), Description: type });
  if (type.startsWith("ZOV.Message.")) return { status: "success", message: describeFailure(record) };
  if (data?.Id === undefined) return { status: "error", data: record };
  return { status: "success", message: { Id: data.Id, Error: record } };
}

/**
 * Answers a request with the data that came with it. Null when no service knows the message; the promise never rejects.
 */
export function answer(type: string, data: any, context: ServiceContext): Promise<Answer | null> | null {
  const isKnown = [utilityServices, busServices, namedServices].some((services) =>
    Object.hasOwn(services, type),
  );
  if (!isKnown && !isLoaded) {
    return loadServices().then(
      () => answer(type, data, context),
      () => answerWithoutServices(type, data),
    );
  }
  // Some can be asked for either way.
  const isUtility =
    Object.hasOwn(utilityServices, type) && !(data?.Id === undefined && Object.hasOwn(busServices, type));
  if (isUtility || /^MU[._]/.test(type)) return answerUtility(type, data, context);
  if (!isKnown) return null;
  if (Object.hasOwn(namedServices, type)) return answerByName(type, data, context);
  return run(busServices, type, data, context).then(
    (reply): Answer => ({
      status: "success",
      data: reply,
      ...(answeredTwice.test(data?.requestType) && { message: reply as NonNullable<Answer["message"]> }),
    }),
    (error): Answer => ({ status: "error", data: recordOf(type, error) }),
  );
}

/** The bus only learns that the request was taken. Result or failure travel in the message, under the request's id. */
async function answerUtility(type: string, data: any, context: ServiceContext): Promise<Answer> {
  const reply = await run(utilityServices, type, data?.Data, context).then(
    (result) => ({ Data: result ?? null }),
    (error) => ({ Error: recordOf(type, error) }),
  );
  return { status: "success", message: { Id: data?.Id, ...reply } };
}

async function answerByName(type: string, data: any, context: ServiceContext): Promise<Answer> {
  const message = await run(namedServices, type, data, context).then(
    (result): NonNullable<Answer["message"]> => ({ ...(result as object) }),
    (error) => describeFailure(recordOf(type, error)),
  );
  return { status: "success", message };
}
const describeFailure = (record: ServiceError["record"]) => ({
  error:
    "responseInfo" in record
      ? record.responseInfo
      : { type: record.MessageTitle, description: record.Message },
});

async function run(
  services: Service,
  type: string,
  data: unknown,
  context: ServiceContext,
): Promise<unknown> {
  if (namesOf(type, data).some((name) => context.fail?.has(name)))
    throw new ServiceError({ Message: hostText("madeToFail"), Description: type });
  if (!Object.hasOwn(services, type)) {
    throw new ServiceError({ Message: hostText("noSuchService"), Description: type });
  }
  return services[type](data ?? noData, context);
}

function recordOf(type: string, error: unknown) {
  if (error instanceof ServiceError) return error.record;
  const failure = new ServiceError({
    Message: hostText("noAnswer"),
    Description: `${type}: ${error}`,
  });
  return { ...failure.record, Internal: true };
}
