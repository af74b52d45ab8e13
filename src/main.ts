/** The layer's entry: evaluating it starts the framework on the host whose global functions are there. */
import { startFramework } from "./framework/startup.ts";

startFramework();
