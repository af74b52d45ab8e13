import { beforeEach, expect, test } from "vitest";
import {
  answerData,
  buildForm,
  resetForms,
  takePosts,
  takeRequest,
  takeRequests,
  typeText,
} from "../../../test/support/formHost.ts";
import type { TextField } from "./elements/TextField.ts";

beforeEach(resetForms);

const bound = (ElementId: string, Binding: string) => ({ DataBinding: { ElementId, Binding } });
const form = {
  Controls: [{ Panel: { Children: [{ TextBox: { ElementId: "serial", Width: 100, Height: 40 } }] } }],
  DataBindings: [bound("serial", "Serial")],
  RelatedObjects: [{ RelatedObject: { Type: "S:Pump" } }],
};

test("a form shows its record, and each change goes to the host and into the record", async () => {
  const { builder, element } = await buildForm(form);
  expect(takePosts()).toEqual([["LoadComplete", "{}"]]);
  await answerData({ Serial: "12" });
  expect(takePosts()).toEqual([["LoadComplete", "{}"]]);
  const serial = element<TextField>("serial");
  expect(serial.GetText()).toBe("12");
  typeText(serial, "12");
  expect(takeRequests()).toEqual([]);
  typeText(serial, "123");
  const request = takeRequest("DataChanged");
  expect(request.data).toMatchObject({
    Binding: "S:Pump.Serial",
    NonFullBinding: "Serial",
    Value: "123",
    RelatedData: { __base__: "S:Pump" },
  });
  expect(builder.m_fullData).toEqual({ Serial: "123" });
  await request.fail();
  expect(serial.m_valid).toBe(false);
  typeText(serial, "12");
  await takeRequest("DataChanged").succeed();
  expect(serial.m_valid).toBe(true);
});

test("controls ask for their values themselves when the form names no bindings", async () => {
  const { builder } = await buildForm({ Controls: { TextBox: { Binding: "P", ElementId: "p" } } });
  expect(takePosts()).toEqual([]);
  expect(takeRequest("InitFormData").data.requests).toEqual([{ Binding: "P", ElementId: "p" }]);
  expect(builder.m_usesFormLevelBindings).toBe(false);
});
