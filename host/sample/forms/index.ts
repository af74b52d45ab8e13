/** The forms of the sample screen "forms", and what their records hold. */
import type { ListRow, Schema, ServedForm } from "../../forms/description.ts";
import {
  act,
  box,
  button,
  form,
  is,
  list,
  panel,
  photos,
  picture,
  placed,
  remarks,
  rules,
  table,
  text,
  title,
} from "./build.ts";

/**
 * Records hold the number, people read the label: the pump's 2 is "Worn". The vibration form's
 * rules compare with 3, so the numbers must stay in step with them.
 */
const conditions: ListRow[] = [
  { Value: 1, DisplayLabel: "Good" },
  { Value: 2, DisplayLabel: "Worn" },
  { Value: 3, DisplayLabel: "Broken" },
];
const people: ListRow[] = [
  { Value: "Ada Lund", UserId: "u1" },
  { Value: "Bo Ohlsen", UserId: "u2" },
  { Value: "Carla Meyn", UserId: "u3" },
];
/**
 * `Line` is what the form with dependent lists chooses by, and its values must match the three
 * lines offered there. One line and one label contain an apostrophe, the sign that also quotes
 * texts in rules.
 */
const parts: ListRow[] = [
  { Value: "Impeller", Line: "Cooling" },
  { Value: "Shaft seal", Line: "Cooling" },
  { Value: "Bearing 6204", DisplayLabel: "Bearing 6204 (Crane's)", Line: "Drain" },
  { Value: "Float switch", Line: "Drain" },
  { Value: "Dosing valve", Line: "Crane's" },
];

/**
 * By class, then by property. The class names are those that the forms give as their type or as
 * related types, and a binding's last part is looked for among the properties: "Motor.Maker" is
 * `Maker` of "Works:Motor".
 */
const schema: Schema = {
  "Works:Pump": {
    Serial: { type: "String", isRequired: true },
    Line: { type: "String" },
    Part: { type: "String" },
    Parts: { type: "String" },
    Flow: { type: "Double", min: 0, max: 500 },
    Starts: { type: "Integer", min: 0 },
    Inspected: { type: "Date" },
    NextInspection: { type: "Date" },
    Condition: { type: "Integer", options: conditions },
    IsRunning: { type: "Boolean" },
    IsStopped: { type: "Boolean" },
    StopReason: { type: "String" },
    Inspector: { type: "String" },
    InspectorId: { type: "String" },
    Remarks: { type: "String" },
    Latitude: { type: "Double", min: -90, max: 90 },
    Longitude: { type: "Double", min: -180, max: 180 },
    BearingA: { type: "Double" },
    BearingB: { type: "Double" },
    BearingC: { type: "Double" },
    Highest: { type: "Double" },
    Average: { type: "Double" },
    Readings: { type: "Array" },
    FactoryKey: { type: "Hidden" },
  },
  "Works:Motor": { Maker: { type: "String" }, Power: { type: "Double", min: 0 } },
  "Works:Site": { Name: { type: "String" }, Access: { type: "String" }, IsSafe: { type: "Boolean" } },
  "Works:Reading": {
    Taken: { type: "Date" },
    Value: { type: "Double" },
    State: { type: "String" },
    Note: { type: "String" },
  },
};

/**
 * The record that the sample forms share; whoever needs more spreads it into a new one. Null marks
 * a field not filled in. The results agree with the two bearings that have values: the highest of
 * 2.1 and 3.4 is 3.4, their average 2.75. `Motor` is nested under the alias by which the forms
 * bind to it.
 */
const pump = {
  Serial: "P-0417",
  Line: "Cooling",
  Part: null,
  Parts: "Impeller,Shaft seal",
  Flow: 118.5,
  Starts: 1204,
  Inspected: "2026-03-12",
  NextInspection: null,
  Condition: 2,
  IsRunning: true,
  IsStopped: false,
  StopReason: null,
  Inspector: "Ada Lund",
  InspectorId: "u1",
  Remarks: "Runs quietly since the bearing was changed.",
  Latitude: null,
  Longitude: null,
  BearingA: 2.1,
  BearingB: 3.4,
  BearingC: null,
  Highest: 3.4,
  Average: 2.75,
  FactoryKey: "17-A",
  Motor: { Maker: "Norvik", Power: 22 },
};

/**
 * One reading a week from 5 January 2026. `Date.UTC` carries days beyond the month's end over:
 * index 4 asks for 33 January and gets 2 February. Values swing between 1.2 and 2.8 with one
 * decimal. Index 6, 13 and so on are to be checked and have a note, so three readings show none of
 * these and fifty show seven.
 */
const readings = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    Taken: new Date(Date.UTC(2026, 0, 5 + 7 * index)).toISOString().slice(0, 10),
    Value: Math.round(20 + 8 * Math.sin(index / 4)) / 10,
    State: index % 7 === 6 ? "Check" : "OK",
    Note: index % 7 === 6 ? "Louder than last week" : null,
  }));

/**
 * The aliases are the first part of bindings such as "Motor.Power" and "Readings.Taken", and must
 * be the record's property names too. `Motor` is one object there, `Readings` an array.
 */
const pumpTypes = { type: "Works:Pump", related: { Motor: "Works:Motor", Readings: "Works:Reading" } };

/**
 * The widths are percents of the table and add up to 100. `as const` keeps each kind a literal
 * that the column type accepts, but makes the array readonly: the form spreads it into a new one.
 */
const readingColumns = [
  { caption: "Taken", kind: "TextBox", width: 30, property: "Taken" },
  {
    caption: "State",
    kind: "SelectList",
    width: 25,
    property: "State",
    more: { ListItems: '["OK","Check"]' },
  },
  { caption: "Note", kind: "TextBox", width: 45, property: "Note" },
] as const;

/**
 * A row has 96 percent to share, so two neighbours of 48 stand side by side, and a control without
 * a width takes the row for itself. Where the options come from differs: the parts name a list
 * that is served with the form, the others a query beginning with "@". The button's rule has an
 * empty list of conditions, so its prompt depends on no field. The last argument names the two
 * fields that take a position.
 */
const maintenance = form(
  pumpTypes,
  [
    panel([
      title("Pump maintenance"),
      picture("pump house"),
      text("Serial number", "Serial", { IsRequired: true }),
      text("Flow in m³/h", "Flow", { Width: 48 }),
      text("Starts", "Starts", { Width: 48 }),
      text("Inspected on", "Inspected", { Width: 48 }),
      text("Next inspection", "NextInspection", { Width: 48 }),
      list("Condition", "Condition", "@condition"),
      list("Inspector", "Inspector", "@userlist"),
      list("Parts used", "Parts", "Parts", { IsSingleSelect: false }),
      text("Motor's maker", "Motor.Maker", { Width: 48 }),
      text("Motor's power in kW", "Motor.Power", { Width: 48 }),
      box("Runs again", "IsRunning"),
      remarks("Remarks", "Remarks"),
      text("Factory key", "FactoryKey", { IsReadOnly: true }),
      photos("Photos and videos", "photos"),
      photos("Name plate", "plate", true),
      text("Latitude", "Latitude", { Width: 48 }),
      text("Longitude", "Longitude", { Width: 48 }),
      table("Readings", [...readingColumns]),
      button("What do I do when it leaks?", {
        ...rules({ Click: [[[], [act("PromptUser", "Close both valves, then call the control room.")]]] }),
      }),
    ]),
  ],
  { GpsBindingType: "two values", GpsFirstBinding: "Latitude", GpsSecondBinding: "Longitude" },
);

/**
 * Put into a template the array becomes "BearingA,BearingB,BearingC", which makes the arguments of
 * `Max` and `Average` below.
 */
const bearings = ["BearingA", "BearingB", "BearingC"];
const red = "BackgroundColor=0xFFC9C9FF";
/**
 * Makes the field for one bearing: "A" is bound to "BearingA", and three fields of 32 percent fill
 * a row. A change above 4.5 colours that field. The second rule has no condition and writes both
 * results, from all three bearings, into the fields whose ids are "Highest" and "Average".
 */
const bearing = (name: string) =>
  text(`Bearing ${name}`, `Bearing${name}`, {
    Width: 32,
    ...rules({
      Change: [
        [[is(`Bearing${name}`, ">", "'4.5'")], [act("Style", red, `Bearing${name}`)]],
        [[], [act("Math", `Max(${bearings})`, "Highest"), act("Math", `Average(${bearings})`, "Average")]],
      ],
    }),
  });

/**
 * Rules have no "else", so each choice is written twice, with "=" and with "<>". The targets are
 * element ids: "reason" is the inner panel, "advice" the title without a text, which has no
 * binding and gets its words from the rules. The change rules wait for a change, so the panel has
 * a load rule as well: the sample pump isn't stopped, and the question why must be hidden from the
 * start.
 */
const vibration = form(
  { type: "Works:Pump" },
  [
    panel(
      [
        title("Vibration in mm/s"),
        ...["A", "B", "C"].map(bearing),
        text("Highest", "Highest", { Width: 48, IsReadOnly: true }),
        text("Average", "Average", { Width: 48, IsReadOnly: true }),
        box("The pump was stopped", "IsStopped", {
          ...rules({
            Change: [
              [[is("IsStopped", "=", "'true'")], [act("Style", "Show", "reason")]],
              [[is("IsStopped", "<>", "'true'")], [act("Style", "Hide", "reason")]],
            ],
          }),
        }),
        panel([text("Why was it stopped?", "StopReason")], {
          ElementId: "reason",
          Height: 90,
          StyleGroup: "Warning",
        }),
        list("Condition", "Condition", "@condition", {
          ...rules({
            Change: [
              [
                [is("Condition", "=", "'3'")],
                [act("ChangeValue", "'Out of order: call the workshop.'", "advice")],
              ],
              [[is("Condition", "<>", "'3'")], [act("ChangeValue", "''", "advice")]],
            ],
          }),
        }),
        title("", { ElementId: "advice", StyleGroup: "Advice" }),
      ],
      rules({ Load: [[[is("IsStopped", "<>", "'true'")], [act("Style", "Hide", "reason")]]] }),
    ),
  ],
  {
    styles: [
      { Name: "Warning", BackgroundColor: "#FFF3C4", BorderColor: "#F0B429", BorderWidth: 2, BorderSide: 1 },
      { Name: "Advice", FontColor: "#BA2525", IsItalic: true, FontSize: 16 },
    ],
  },
);

/**
 * Two controls are bound to `Line`. An element id is by default the binding, so the text field
 * needs one of its own, or both would be called "Line". The query for the parts has the list's
 * property on one side and the record's on the other.
 */
const dependent = form({ type: "Works:Pump" }, [
  panel([
    title("Order a part"),
    list("Line", "Line", ["Cooling", "Drain", "Crane's"]),
    list("Part for that line", "Part", "Parts[Line=Line]"),
    text("Or for a line that you type", "Line", { ElementId: "typed line" }),
  ]),
]);

/**
 * Its bindings start at a site, not at the pump: the collection below shows it for the pump's
 * `Sites`.
 */
const siteForm = form({ type: "Works:Site" }, [
  panel([
    title("Site"),
    text("Name", "Name"),
    remarks("How to get in", "Access"),
    box("Safe to enter", "IsSafe"),
  ]),
]);
const summary = form({ type: "Works:Pump" }, [
  panel([title("Summary"), text("Serial number", "Serial"), remarks("Remarks", "Remarks")]),
]);
/**
 * For a motor as the record itself, hence "Maker" and not "Motor.Maker" as in the forms of the
 * pump.
 */
const motorForm = form({ type: "Works:Motor" }, [
  panel([title("Motor"), text("Maker", "Maker"), text("Power in kW", "Power")]),
]);

/**
 * Has the column for the value, which the maintenance form leaves out. The widths 27, 15, 24 and
 * 34 make 100 again, and the height replaces the table's usual 300.
 */
const weekly = form(pumpTypes, [
  panel([
    title("Weekly readings"),
    table(
      "Readings",
      [
        { caption: "Taken", kind: "TextBox", width: 27, property: "Taken" },
        { caption: "mm/s", kind: "TextBox", width: 15, property: "Value" },
        {
          caption: "State",
          kind: "SelectList",
          width: 24,
          property: "State",
          more: { ListItems: '["OK","Check"]' },
        },
        { caption: "Note", kind: "TextBox", width: 34, property: "Note" },
      ],
      { Height: 480 },
    ),
  ]),
]);

const choice = (Id: number, Name: string, RequireComment = false) => ({
  Id,
  Answer: { Name, RequireComment },
});
/**
 * Answer ids come from the question's number: question 4 has 41, 42 and 43. They stay unique as
 * long as numbers aren't used twice and a question has fewer than ten answers. Only "No" asks for
 * a comment.
 */
const question = (number: number, Name: string) => ({
  Question: { Name },
  SurveyAnswers: [
    choice(10 * number + 1, "Yes"),
    choice(10 * number + 2, "No", true),
    choice(10 * number + 3, "Not here"),
  ],
});
/**
 * The third question is one to write an answer to: a single choice without a name that requires a
 * comment. Its id 31 is written by hand but keeps to the same numbering, which is why the next
 * section goes on with 4.
 */
const safety = {
  Sections: [
    {
      Name: "Before you begin",
      SurveyQuestions: [
        question(1, "Is the pump locked off?"),
        question(2, "Is the area dry and lit?"),
        { Question: { Name: "Who else is on site?" }, SurveyAnswers: [choice(31, "", true)] },
      ],
    },
    {
      Name: "At the pump",
      SurveyQuestions: [
        question(4, "Are the guards in place?"),
        question(5, "Is the pipe free of pressure?"),
        question(6, "Can everybody reach the emergency stop without stepping over pipes or cables?"),
      ],
    },
  ],
};
/**
 * The control has no binding, so it adds nothing to the form's data bindings. Questions and
 * answers are in the record under the two names with FM_SURVEY; the answer 11 given there is "Yes"
 * to the first question.
 */
const survey = form({ type: "Works:Pump" }, [
  panel([
    title("Safety check"),
    { GenericControl: { KeyType: "Survey", ElementId: "survey", IsPercent: true, Width: 96, Height: 480 } },
  ]),
]);

/** Fixed places, as on paper: wider than a phone. */
const certificate = form(pumpTypes, [
  {
    Panel: {
      Width: 720,
      Height: 0,
      StyleGroup: "Page",
      Children: [
        title("Certificate", { IsPercent: false, LeftPosition: 20, TopPosition: 16, Width: 300 }),
        ...placed("Serial number", "Serial", 20, 64),
        ...placed("Inspected on", "Inspected", 370, 64),
        ...placed("Inspector", "Inspector", 20, 134),
        ...placed("Motor's maker", "Motor.Maker", 370, 134),
      ],
    },
  },
]);

/**
 * `Serial` is in the schema, `Colour` and `Age` are neither there nor in the record: this is the
 * sample of bindings that lead nowhere.
 */
const faulty = form({ type: "Works:Pump" }, [
  panel([
    title("An old form"),
    text("Serial number", "Serial"),
    text("Colour", "Colour"),
    text("Age", "Age"),
  ]),
]);

/**
 * Shared by reference among all the sample forms. The key under `pictures` is the file id that the
 * maintenance form's image names, the path one of those under which the sample pictures are
 * stored.
 */
const common = {
  schema,
  isStoredAtOnce: true,
  lists: { Parts: parts, ProjectMembers: people },
  pictures: { "pump house": "/device/Pictures/pump house.jpg" },
};

/**
 * `more` comes last and replaces whole properties, nothing is merged. Whoever adds to the record
 * must therefore spread `pump` again, and the read-only certificate repeats its form in a
 * definition of its own.
 */
const one = (id: string, Form: ReturnType<typeof form>, more: Partial<ServedForm> = {}): ServedForm => ({
  ...common,
  id: `sample.${id}`,
  definition: { Auid: id, Form },
  record: pump,
  ...more,
});

/** By the names that people see. */
export const sampleForms: Readonly<Record<string, ServedForm>> = {
  "Pump maintenance": one("maintenance", maintenance, {
    record: { ...pump, Readings: readings(3) },
    uploads: {
      photos: [{ name: "pipe rack.jpg", remoteId: "r-1", filePath: "/device/Pictures/pipe rack.jpg" }],
    },
  }),
  "Vibration, with rules": one("vibration", vibration),
  "Lists that follow others": one("dependent", dependent),
  "Several forms": one("collection", summary, {
    definition: {
      Forms: [
        { FormId: "motor", Order: 2, RelationshipDisplayName: "Motor", Relationship: "Motor" },
        { FormId: "summary", Order: 0, RelationshipDisplayName: "Summary", Relationship: null },
        {
          FormId: "site",
          Order: 1,
          RelationshipDisplayName: "Site #",
          Relationship: "Sites",
          Multiform: true,
          NumberOfForms: 3,
        },
      ],
    },
    forms: {
      summary: { Auid: "summary", Form: summary },
      site: { Auid: "site", Form: siteForm },
      motor: { Auid: "motor", Form: motorForm },
    },
    record: {
      ...pump,
      Sites: ["Pump pit", "Valve chamber", "Control cabinet"].map((Name) => ({
        Name,
        Access: null,
        IsSafe: false,
      })),
    },
  }),
  "Fifty readings": one("readings", weekly, { record: { ...pump, Readings: readings(50) } }),
  "Safety check": one("survey", survey, {
    record: {
      ...pump,
      FM_SURVEY_Definition: safety,
      FM_SURVEY_Instance: { Id: "s-1", Answers: [{ SurveyInstanceId: "s-1", SurveyAnswerId: 11 }] },
    },
  }),
  "Certificate, read-only": one("certificate", certificate, {
    definition: { Auid: "certificate", IsReadOnly: true, Form: certificate },
  }),
  "Missing bindings": one("faulty", faulty),
};

/**
 * Offered for the pump's remarks and for the notes of readings alike, so a change here shows in
 * both.
 */
const findings = ["Nothing to report", "Leaks at the shaft seal", "Louder than last week", "Needs paint"];
/** Canned texts for whoever stands in the rain, by full binding. */
export const quickTexts: Readonly<Record<string, string[]>> = {
  "Works:Pump.Remarks": findings,
  "Works:Pump.StopReason": ["It leaked", "It got hot", "The grid was down"],
  "Works:Reading.Note": findings,
};
