/** The drawer beside the picture, as far as the host has a say. */
import { viewports } from "../model/viewports.ts";
import type { ServiceContext } from "./service.ts";

/** An open drawer covers a narrower picture. */
const drawerAndPicture = 600;

/** To be called when the picture shows what somebody asked for in the drawer: where that covers it, it closes. */
export function uncoverPicture({ signal }: ServiceContext): void {
  const width = viewports.current?.camera.width ?? Number.POSITIVE_INFINITY;
  if (width < drawerAndPicture) signal("MVC.Command.FocusToMap");
}
