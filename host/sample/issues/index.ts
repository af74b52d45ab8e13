/** Where parts of the pump house are in each other's way, and what was found unfinished there. */
import type { Schema } from "../../forms/description.ts";
import type { Issue, IssueRecord, Project } from "../../issues/description.ts";
import { act, box, form, list, panel, remarks, rules, text, title } from "../forms/build.ts";

/**
 * The model that each issue made here names in its record.
 */
export const issuesModel = "Pump House.vornix";
/**
 * A path on the device; only the first clash has it as an attachment.
 */
const picture = "/device/Pictures/pump house.jpg";

/**
 * The properties that clashes and punch items have in common; each schema spreads them first and
 * adds its own. The number, author and day of creation are read-only.
 */
const shared: Schema[string] = {
  $JxClassKey: { type: "Hidden" },
  $JxInstanceId: { type: "Hidden" },
  IdNumber: { type: "String", isReadOnly: true },
  Subject: { type: "String", isRequired: true },
  Closed: { type: "Boolean" },
  CreatedBy: { type: "String", isReadOnly: true },
  CreatedOn: { type: "Date", isReadOnly: true },
  Remarks: { type: "String" },
};
/**
 * This key stands in three places that must agree: in the schema, as the form's type and as
 * $JxClassKey of the records. The same goes for the next one.
 */
const clash = "Works:Clash";
const punch = "Works:PunchItem";

/** In their usual colour, read-only texts could hardly be read. */
const darken = (...properties: string[]) =>
  rules({ Load: [[[], properties.map((property) => act("Style", "FontColor=0x1F2933FF", property))]] });

/**
 * The choices for "Assignee". The clashes that have one spell the name just as it is here.
 */
const people = ["Ada Lund", "Bo Ohlsen", "Carla Meyn"];

/**
 * Makes an issue from what is special about it. The number is both what people read and the
 * instance's id, so it must occur only once. Comments come as author, date and text; without
 * comments or pictures the lists are empty, not missing.
 */
function issue(
  type: string,
  number: string,
  more: Partial<IssueRecord>,
  comments: [author: string, date: string, text: string][] = [],
  pictures: string[] = [],
): Issue {
  // "more" is spread last, so it replaces the defaults: C-009 is closed and C-017 has another
  // author that way. Comments get ids such as "C-014-0" and pictures "C-014-p0"; the "p" keeps the
  // two from having the same id. These ids follow the position, so reordering the comments changes
  // them.
  return {
    record: {
      $JxClassKey: type,
      $JxInstanceId: number,
      IdNumber: number,
      Subject: "",
      Closed: false,
      Model: issuesModel,
      CreatedBy: "Ada Lund",
      CreatedOn: "2026-03-12",
      Remarks: null,
      ...more,
    },
    comments: comments.map(([Author, DateModified, Text], index) => ({
      $JxInstanceId: `${number}-${index}`,
      Text,
      Author,
      DateModified,
    })),
    attachments: pictures.map((FileName, index) => ({ $JxInstanceId: `${number}-p${index}`, FileName })),
  };
}

/**
 * "Overlap" is in millimetres, from 0 to 1000, and may have a fraction, as in 12.5. Clashes
 * without an assignee or a due day say null, so that the property is there all the same. The two
 * texts that "darken" gets are the read-only ones on this panel; another one would have to be
 * added there too. C-017 is under "later" and not among the issues.
 */
export const clashIssues: Project = {
  schema: {
    [clash]: {
      ...shared,
      Overlap: { type: "Double", min: 0, max: 1000 },
      Assignee: { type: "String" },
      Due: { type: "Date" },
    },
  },
  forms: [
    {
      id: "clash",
      name: "Clash",
      form: form({ type: clash }, [
        panel(
          [
            title("Clash"),
            text("Subject", "Subject", { IsRequired: true }),
            text("Overlap in mm", "Overlap", { Width: 48 }),
            text("Due on", "Due", { Width: 48 }),
            list("Who solves it?", "Assignee", people),
            box("Closed", "Closed"),
            remarks("Remarks", "Remarks"),
            text("Created by", "CreatedBy", { Width: 48 }),
            text("Created on", "CreatedOn", { Width: 48 }),
          ],
          darken("CreatedBy", "CreatedOn"),
        ),
      ]),
    },
  ],
  issues: [
    issue(
      clash,
      "C-014",
      {
        Subject: "Suction pipe meets the crane's rail",
        Overlap: 85,
        Assignee: "Bo Ohlsen",
        Due: "2026-04-17",
      },
      [
        ["Ada Lund", "2026-03-12T08:40:00.000", "The rail can't move: it carries two tonnes."],
        [
          "Bo Ohlsen",
          "2026-03-13T13:05:00.000",
          "Then the pipe goes 120 mm lower, below the rail. I have asked the supplier whether the flange can be turned, so that the valve's wheel stays in reach.",
        ],
        ["Carla Meyn", "2026-03-16T07:20:00.000", "Fine with me."],
      ],
      [picture],
    ),
    issue(
      clash,
      "C-015",
      { Subject: "Cable tray runs through the door", Overlap: 240, Assignee: null, Due: null },
      [["Carla Meyn", "2026-03-14T10:00:00.000", "The door opens inwards."]],
    ),
    issue(clash, "C-016", {
      Subject: "Air duct too close to the motor",
      Overlap: 12.5,
      Assignee: null,
      Due: null,
    }),
    issue(clash, "C-009", {
      Subject: "Beam in front of the window",
      Overlap: 310,
      Assignee: "Carla Meyn",
      Due: "2026-02-20",
      Closed: true,
    }),
  ],
  later: [
    issue(clash, "C-017", {
      Subject: "Handrail meets the ladder",
      Overlap: 40,
      Assignee: null,
      Due: null,
      CreatedBy: "Carla Meyn",
    }),
  ],
};

/**
 * Both kinds of punch item have the same fields, so only the title differs. "Subject" isn't marked
 * as required on this form, though the shared schema says it is.
 */
const punchForm = (name: string) =>
  form({ type: punch }, [
    panel([title(name), text("Subject", "Subject"), box("Closed", "Closed"), remarks("Remarks", "Remarks")]),
  ]);

/**
 * One class with two forms: FormDefinitionID in a record names the form by its id, "defect" or
 * "missing". As it is plain text, a new or renamed form needs the same id in the records. Both
 * added properties are hidden, since they aren't for people to fill in.
 */
export const punchItems: Project = {
  schema: { [punch]: { ...shared, FormDefinitionID: { type: "Hidden" }, ElementId: { type: "Hidden" } } },
  forms: [
    { id: "defect", name: "Defect", form: punchForm("Defect") },
    { id: "missing", name: "Missing part", form: punchForm("Missing part") },
  ],
  issues: [
    issue(punch, "P-101", { Subject: "Paint on the north wall peels", FormDefinitionID: "defect" }, [
      ["Ada Lund", "2026-03-18T09:15:00.000", "About two square metres."],
    ]),
    issue(punch, "P-102", { Subject: "Grating over the sump is loose", FormDefinitionID: "defect" }),
    issue(punch, "P-098", { Subject: "No sign at the eye wash", FormDefinitionID: "missing", Closed: true }),
  ],
  later: [issue(punch, "P-103", { Subject: "Valve 17 has no name plate", FormDefinitionID: "missing" })],
};
