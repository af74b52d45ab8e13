/**
 * The inspection service: what the pages of inspections and street works ask. Each request is answered by a message of its name
 * with the bare data; errors are records of the service's own kind.
 */
import type { AppMessage } from "../../../src/gen/vocabulary.ts";
import { namesOf } from "../../bridge/faults.ts";
import { hostText } from "../../bridge/strings.ts";
import type { Data, Place, Street } from "../../inspections/description.ts";
import { InspectionError } from "../../inspections/InspectionServer.ts";
import { refusalOf } from "../../inspections/Inspections.ts";
import { inspections } from "../../inspections/index.ts";
import {
  describeInspection,
  distanceBetween,
  findWorks,
  placeOfSite,
  placeOfWorks,
  updateInfo,
} from "../../inspections/info.ts";
import { createAdhoc, createOther } from "../../inspections/newInspections.ts";
import { positionNow } from "../../model/position.ts";
import { session } from "../../model/session.ts";
import { samplePassword } from "../../sample/services/account.ts";
import { type Service, type ServiceContext, ServiceError } from "../service.ts";
import { describeError, inspectorOf, reference, withInspections, withServer } from "./inspectionAccess.ts";
import { inspectionFormService } from "./inspectionForms.ts";
import { inspectionMapMessages, inspectionMapService } from "./inspectionMap.ts";
import { enabledKey, inspectorKey } from "./inspectionState.ts";

/** As far as one walks, in metres. */
const nearby = 100;

/** Easting and northing. Null while no model is open. */
function placeOfDevice(): Place | null {
  // The model's description gives the place of its origin, and the position on the route is added
  // to it: easting 1000 and x 5 give 1005.
  if (!session.model) return null;
  const { place, route } = session.model.description;
  const [x, y] = positionNow(route).at;
  return { x: place.easting + x, y: place.northing + y };
}
/**
 * Null when the device or the place is unknown. A distance of 0 is a real one, so callers have to
 * test for null and not for falsy values.
 */
function distanceTo(place: Place | null): number | null {
  const device = placeOfDevice();
  return device && place && distanceBetween(device, place);
}

/**
 * Being logged in can't be required here, as these requests ask for it or change it. Those that
 * read the list of inspectors go through withServer, which connects first.
 */
const logInService: Service = {
  "ZOV.Message.IsZOVProject": (_, { state }) => ({ IsZOVProject: state.get(enabledKey) === true }),
  "ZOV.Message.GetProjectDetails": async () => (await import("../../sample/inspections/index.ts")).project,
  "ZOV.Message.IsLoggedIn": withServer((_, context) => ({ loggedIn: inspectorOf(context) !== undefined })),
  "ZOV.Message.Login": withServer(async ({ username, password }, context) => {
    // Awaited before the name is looked at, so a failure to reach the server is told as such and
    // not as a wrong password.
    await inspections.server.reach();
    // " Ada " becomes "ada". Only the typed name is changed, so the names in the list have to be
    // in lower case to be found.
    const name = String(username).trim().toLowerCase();
    const inspector = reference().inspectors.find(({ userName }) => userName === name);
    if (!inspector || password !== samplePassword) {
      const names = reference().inspectors.map(({ userName }) => userName);
      const hint = `Sample users: ${names.join(", ")}. Password: ${samplePassword}`;
      // The true marks it as a refused log-in, which gives the error its WSErrorId.
      throw new InspectionError(`The user name or the password is wrong. ${hint}`, true);
    }
    // This number is all that inspectorOf needs to find the inspector at later requests.
    context.store.set(inspectorKey, inspector.USER_ID);
  }),
  "ZOV.Message.Logout": (_, { store }) => {
    // Has to come before onChange: the map looks up the inspector there, and would draw the
    // symbols again if the number were still stored.
    store.set(inspectorKey, undefined);
    inspections.onChange();
  },
  "ZOV.Message.InitializeCache": withInspections(() => {}),
};

const listService: Service = {
  "ZOV.Message.GetInspectors": withInspections(() => ({
    inspectors: reference().inspectors.map(({ USER_ID, INSPECTOR_NAME }) => ({ USER_ID, INSPECTOR_NAME })),
  })),
  "ZOV.Message.GetInspectionInfo": withInspections(async () => {
    // Comes before the list is read, so that entries left in a form that closed without a save are
    // in it.
    await inspections.restoreDraft();
    // The map shows what other tabs have saved as well.
    inspections.onChange();
    return {
      inspectionInfo: inspections.all.map((inspection) => describeInspection(inspection, reference())),
    };
  }),
  "ZOV.Message.GetInspectionInfoNearby": withInspections(async () => {
    await inspections.restoreDraft();
    const found = inspections.all
      .map((inspection) => {
        // An inspection without sites gets an empty one here, and the place of its works is tried
        // next.
        const [site = {}] = inspection._InspectionSiteInspections;
        const place = placeOfSite(site) ?? placeOfWorks(findWorks(inspection, reference()));
        // An unknown distance becomes infinite, so the filter drops the inspection. While no model
        // is open, that holds for all of them and the answer is empty. At a limit of 100, a
        // distance of 100 stays and 100.5 goes.
        return { inspection, distance: distanceTo(place) ?? Number.POSITIVE_INFINITY };
      })
      .filter(({ distance }) => distance <= nearby)
      .sort((one, other) => one.distance - other.distance);
    // Both lists come from the same sorted array, nearest first, so a distance belongs to the
    // inspection at the same index.
    return {
      inspectionInfo: found.map(({ inspection }) => describeInspection(inspection, reference())),
      distances: found.map(({ distance }) => distance),
    };
  }),
  "ZOV.Message.GetUpdatedInfo": withInspections((data) => updateInfo(data, inspections, reference())),

  "ZOV.Message.GetStreets": withInspections(() => ({ streets: reference().streets })),
  "ZOV.Message.GetWorksInStreet": withInspections(({ street }: { street: Street | Street[] }) => {
    // One street or an array of them: both end up as a flat list. The set keeps works from being
    // listed twice if a street is given twice.
    const numbers = new Set([street].flat().map((one) => one?.STR_USRN));
    const works = reference().works.filter(({ STR_USRN }) => numbers.has(STR_USRN));
    // In the order of the works, with null where the distance isn't known; unlike the search
    // nearby, nothing is left out.
    return { works, distances: works.map((one) => distanceTo(placeOfWorks(one))) };
  }),
  "ZOV.Message.GetWorks": withInspections(({ inspection }: { inspection: Data }) => ({
    works: reference().worksSites.get(Number(inspection.WORKS_ID)) ?? [],
  })),
};

/** Tells the layer how an exchange with the server went, after the answer to the request. It may be made to fail. */
async function signalEnd(
  exchange: () => Promise<unknown>,
  { delay, signal, fail }: ServiceContext,
  type: AppMessage,
  data?: object,
): Promise<void> {
  // The signal's names are looked up in the context's set of things that are to fail. Without such
  // a set nothing is cut.
  const isCut = namesOf(type, null).some((name) => fail?.has(name));
  const cut = async () => {
    throw new InspectionError("The connection to the inspection server was lost. Please try again.");
  };
  // allSettled doesn't reject, so a failed exchange still leads to a signal. The delay lets the
  // answer to the request go out first, even if the exchange is done at once. When it is cut, the
  // real exchange isn't started.
  const [end] = await Promise.allSettled([(isCut ? cut : exchange)(), delay(0)]);
  const success = end.status === "fulfilled";
  // The data is spread first, so it can't replace success. An error is added only after a failure.
  signal(type, { ...data, success, ...(!success && { error: describeError(end.reason) }) });
}

const exchangeService: Service = {
  "ZOV.Message.PullServerData": withInspections((_, context) => {
    // Not awaited: the page gets its answer at once and learns of the end by the signal.
    signalEnd(() => inspections.pull(), context, "ZOV.Message.Signal.ServerDataPulled");
  }),
  "ZOV.Message.BatchUpload": withInspections(async (_, { delay, signal }) => {
    const { sent, refused } = await inspections.sendFinished();
    // With no refusal the answer is empty and a message follows it: 3 sent gives the text with
    // that number, 0 the one that nothing was there to send.
    if (refused.length === 0) {
      const message = sent > 0 ? hostText("inspectionsSent", sent) : hostText("noInspectionToSend");
      delay(0).then(() => signal("MVC.Command.ShowPopupMessage", { message }));
      return;
    }
    // One refusal is enough to make the whole answer an error. It lists the refused inspections,
    // each with its works or the word "Inspection" as type; those that were sent aren't mentioned.
    const errors = refused.map((inspection) => ({
      error: { type: String(inspection.WORKS_REF || "Inspection"), description: refusalOf(inspection) },
    }));
    throw new ServiceError({ responseInfo: { errors } });
  }),
};

/**
 * Makes the handlers for checking and for sending, which differ only in the method they call. Both
 * answer at once and report the end by the same signal.
 */
const push =
  (kind: "validate" | "send") =>
  ({ inspection }: { inspection: Data }, context: ServiceContext) => {
    const $JxInstanceId = String(inspection.$JxInstanceId);
    // The result isn't used. If the lookup throws, that happens while the request is still being
    // answered, so the page gets an error instead of a later signal.
    inspections.get($JxInstanceId);
    // Only the id is handed on, so what counts is the inspection as it is stored, not the record
    // that came with the request.
    const exchange = () => inspections[kind]($JxInstanceId);
    const data = { inspection: { $JxInstanceId } };
    signalEnd(exchange, context, "ZOV.Message.Signal.InspectionPushed", data);
  };

const pushService: Service = {
  "ZOV.Message.ValidateInspection": withInspections(push("validate")),
  "ZOV.Message.SendInspection": withInspections(push("send")),
  "ZOV.Message.GetPushingInspections": withInspections(() => ({
    inspections: inspections.pushing.map(($JxInstanceId) => ({ $JxInstanceId })),
  })),
  "ZOV.Message.GetValidationData": withInspections(({ inspection }) => {
    // Takes the errors out of the report, so that the page gets them as a list of their own and
    // the report without them.
    const { ValidationReportValidationErrors_ValidationError: validationErrors, ...validationReport } =
      inspections.get(inspection.$JxInstanceId).InspectionValidationReport;
    return { validationReport, validationErrors };
  }),
};

/**
 * The choices for a new inspection, and its creation. Types are all listed when none is asked for.
 * Categories go by their own type if one is given, otherwise by the inspection type they belong
 * to. An unknown promoter has no districts. Creating stores nothing here: the page gets the result
 * and opens the form with it.
 */
const creationService: Service = {
  "ZOV.Message.GetInspectionTypes": withInspections(({ inspectionType }) => ({
    inspectionTypes: reference().inspectionTypes.filter(
      ({ INSP_TYPE }) => inspectionType === undefined || INSP_TYPE === inspectionType,
    ),
  })),
  "ZOV.Message.GetCategoryTypes": withInspections(({ inspectionType, categoryType }) => ({
    categoryTypes: reference()
      .categories.filter(({ types, INSP_CATEGORY_TYPE }) =>
        categoryType === undefined ? types.includes(inspectionType) : INSP_CATEGORY_TYPE === categoryType,
      )
      .map(({ INSP_CATEGORY_TYPE, INSP_CATEGORY_NAME }) => ({ INSP_CATEGORY_TYPE, INSP_CATEGORY_NAME })),
  })),
  "ZOV.Message.GetPromoterOrgs": withInspections(() => ({
    promoterOrgs: reference().promoters.map(({ ORG_REF, ORG_NAME }) => ({ ORG_REF, ORG_NAME })),
  })),
  "ZOV.Message.GetPromoterDistricts": withInspections(({ promoterOrg }) => ({
    promoterDistricts: reference().promoters.find(({ ORG_REF }) => ORG_REF === promoterOrg)?.districts ?? [],
  })),
  "ZOV.Message.CreateOtherInspection": withInspections((data, context) =>
    createOther(data, reference(), inspectorOf(context)?.USER_ID),
  ),
  "ZOV.Message.CreateAdhocInspection": withInspections((data, context) =>
    createAdhoc(data, reference(), inspectorOf(context)?.USER_ID),
  ),
};

/**
 * Spread into one object, so a message name must be in one service only: a later one would replace
 * an earlier one without notice.
 */
export const inspectionService: Service = {
  ...logInService,
  ...listService,
  ...exchangeService,
  ...pushService,
  ...creationService,
  ...inspectionFormService,
  ...inspectionMapService,
};

/** Nobody waits for their answers. */
export const inspectionMessages: Service = {
  "ZOV.Message.DropFormData": () => inspections.dropDraft(),
  ...inspectionMapMessages,
};
