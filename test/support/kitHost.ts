/** As `recordingHost.ts`, with the kit on the framework: for tests of the kit's views in Node. */
import { startOstrelUi } from "../../src/OstrelUi/startup.ts";
import { host } from "./recordingHost.ts";

startOstrelUi();
host.take();

export { host };
