/** The built layer on a host without a screen: what its start costs, and its messages. */
import { createContext, Script } from "node:vm";
import { installRecordingHost } from "../test/support/installRecordingHost.ts";
import { type Measure, time } from "./measure.ts";

const roundTrips = 100_000;

/** Evaluates the layer in a context of its own, with a work thread that writes each request down. */
function start(layer: Script, requests: string[]) {
  const context = createContext({});
  const host = installRecordingHost(context);
  Object.assign(context, {
    __sendMobileVylMessageToWorkThread: (_type: string, text: string) => requests.push(text),
  });
  layer.runInContext(context);
  return { context, receive: host.layer.__onMobileVylMessageReceived };
}

export async function measureBridge(source: string): Promise<Measure[]> {
  const startTime = await time(() => start(new Script(source), []));

  const requests: string[] = [];
  const { context, receive } = start(new Script(source), requests);
  const request: (count: number) => void = new Script(`
    var answered = 0;
    (count) => {
      const { MobileVyl, Message } = quorvel.mobilevyl;
      for (let i = 0; i < count; i++) {
        MobileVyl.Messages.Send(new Message("Bench", { index: i })).Then((data) => { answered += data; });
      }
    }
  `).runInContext(context);
  const makeRoundTrips = async () => {
    request(roundTrips);
    for (const text of requests.splice(0)) {
      const id = JSON.parse(text).__mobilevyl_message_id;
      receive(
        "__mobilevyl_response_message",
        `{"__mobilevyl_message_id":"${id}","__mobilevyl_message_response_status":"success","__mobilevyl_message_data":1}`,
      );
    }
    // The handlers come after the work that runs now.
    await new Promise(setImmediate);
    if (context.answered !== roundTrips) throw new Error("Not every request was answered");
    context.answered = 0;
  };

  return [
    { name: "Evaluate and start the layer", value: startTime, unit: "ms" },
    {
      name: "100,000 requests with their replies",
      value: await time(makeRoundTrips, 7, 3),
      unit: "ms",
      target: 1000,
    },
  ];
}
