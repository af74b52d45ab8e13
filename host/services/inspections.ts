/**
 * The inspection service: what the pages of inspections and street works ask. Each request is answered by a message of its name
 * with the bare data; errors are records of the service's own kind.
 */
import { records } from "../bridge/records.ts";
import type { Inspector, Place } from "../inspections/description.ts";
import { InspectionError, InspectionServer } from "../inspections/InspectionServer.ts";
import { inspections } from "../inspections/index.ts";
import {
  describeInspection,
  distanceBetween,
  placeOfSite,
  placeOfWorks,
  worksOf,
} from "../inspections/info.ts";
import { positionNow } from "../model/position.ts";
import { session } from "../model/session.ts";
import { samplePassword } from "../sample/services/account.ts";
import { enabledKey, inspectorKey } from "./inspectionState.ts";
import { type Handler, type Service, type ServiceContext, ServiceError } from "./service.ts";

/** As far as one walks, in metres. */
const nearby = 100;

/**
 * Marks the refusals that have to do with logging in: a wrong name or password, and requests that
 * need an inspector when there is none.
 */
const logInRefused = 1;
const refusal = (description: string, type = "Inspection Server", WSErrorId?: number) =>
  new ServiceError({ responseInfo: { type, description, ...(WSErrorId && { WSErrorId }) } });

async function connect({ delay }: ServiceContext): Promise<void> {
  if (inspections.isConnected) return;
  // Loaded with the first request that needs it, not at the start.
  const { reference, inspections: samples } = await import("../sample/inspections/index.ts");
  // Asked again after the wait: several requests may have been loading the samples together, and
  // only the first to come back may connect. A second server would take the place of the one
  // already in use.
  if (!inspections.isConnected)
    inspections.connect(new InspectionServer(reference, samples(), records, (ms) => delay(ms)));
}
/**
 * Needs the connection, so it is for handlers wrapped in handled, which connects first.
 */
const reference = () => inspections.server.reference;

function inspectorOf({ store }: ServiceContext): Inspector | undefined {
  const id = store.get(inspectorKey);
  // An id that belongs to no inspector counts as nobody logged in, as does the undefined that a
  // logout stores.
  return reference().inspectors.find(({ USER_ID }) => USER_ID === id);
}

const handled =
  (answer: Handler): Handler =>
  async (data, context) => {
    try {
      await connect(context);
      return await answer(data, context);
    } catch (error) {
      if (!(error instanceof InspectionError)) throw error;
      // The undefined type lets the default of refusal apply. Errors of other kinds were thrown on
      // unchanged above.
      throw refusal(error.message, undefined, error.isLogInRefused ? logInRefused : undefined);
    }
  };

/** For who is logged in, once what the device has is there. */
const withData = (answer: Handler): Handler =>
  handled(async (data, context) => {
    // Checked before the start, so nothing is started for someone who isn't logged in. The handled
    // around it turns this error into a refusal.
    if (!inspectorOf(context)) throw new InspectionError("Please log in to the inspection server.", true);
    await inspections.start();
    return answer(data, context);
  });

/** Easting and northing. Null while no model is open. */
function placeOfDevice(): Place | null {
  if (!session.model) return null;
  const { place, route } = session.model.description;
  const [x, y] = positionNow(route).at;
  // The position counts from the model's own place: an easting of 5000 and an x of 20 give 5020.
  return { x: place.easting + x, y: place.northing + y };
}

const logInService: Service = {
  "ZOV.Message.IsZOVProject": (_, { state }) => ({ IsZOVProject: state.get(enabledKey) === true }),
  "ZOV.Message.GetProjectDetails": handled(
    async () => (await import("../sample/inspections/index.ts")).project,
  ),
  "ZOV.Message.IsLoggedIn": handled((_, context) => ({ loggedIn: inspectorOf(context) !== undefined })),
  "ZOV.Message.Login": handled(async ({ username, password }, context) => {
    await context.delay(500);
    // " User1 " finds "user1". The password is compared exactly as typed.
    const name = String(username).trim().toLowerCase();
    const inspector = reference().inspectors.find(({ userName }) => userName === name);
    if (!inspector || password !== samplePassword) {
      const names = reference().inspectors.map(({ userName }) => userName);
      throw refusal(
        `The user name or the password is wrong. Sample users: ${names.join(", ")}. Password: ${samplePassword}`,
        "Log In",
        logInRefused,
      );
    }
    context.store.set(inspectorKey, inspector.USER_ID);
  }),
  "ZOV.Message.Logout": (_, { store }) => store.set(inspectorKey, undefined),
  "ZOV.Message.InitializeCache": withData(() => {}),
  "ZOV.Message.ResetGraphics": withData(() => inspections.onChange()),
};

const listService: Service = {
  "ZOV.Message.GetInspectors": withData(() => ({
    inspectors: reference().inspectors.map(({ USER_ID, INSPECTOR_NAME }) => ({ USER_ID, INSPECTOR_NAME })),
  })),
  "ZOV.Message.GetInspectionInfo": withData(() => ({
    inspectionInfo: inspections.all.map((inspection) => describeInspection(inspection, reference())),
  })),
  "ZOV.Message.GetInspectionInfoNearby": withData(() => {
    const device = placeOfDevice();
    const found = inspections.all
      .map((inspection) => {
        // Only the first site counts. The empty object stands in when an inspection has none, and
        // the place of its works is tried next.
        const [site = {}] = inspection._InspectionSiteInspections;
        const place = placeOfSite(site) ?? placeOfWorks(worksOf(inspection, reference()));
        // NaN stands for an unknown distance. It is never <= nearby, so the filter drops such
        // inspections before they could upset the sorting; with no model open the list is empty.
        return { inspection, distance: device && place ? distanceBetween(device, place) : Number.NaN };
      })
      .filter(({ distance }) => distance <= nearby)
      .sort((one, other) => one.distance - other.distance);
    // Both lists come from the same sorted array, so each distance has the place of its
    // inspection, the nearest first.
    return {
      inspectionInfo: found.map(({ inspection }) => describeInspection(inspection, reference())),
      distances: found.map(({ distance }) => distance),
    };
  }),
};

export const inspectionService: Service = { ...logInService, ...listService };

/**
 * Its result is undefined: the message is taken and nothing else happens.
 */
const nothing: Handler = () => {};

/** Nobody waits for their answers. */
export const inspectionMessages: Service = {
  "ZOV.Message.RefreshViewFilters": nothing,
};

export function startInspections(): void {}
