/**
 * The layer's entry: evaluating it starts the framework on the host whose global functions are there. The messenger and the
 * progress manager listen to the host's services from then on, whichever screen is open.
 */
import { startFramework } from "./framework/startup.ts";
import "./MobileUtils/Messenger.ts";
import "./MobileUtils/ProgressManager.ts";

startFramework();
