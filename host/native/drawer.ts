/** The native class of the layout with the menu's drawer. */
import "./drawer.css";
import { DrawerLayoutView } from "./DrawerLayoutView.ts";
import { defineViewClass } from "./views.ts";

defineViewClass("PortableUiDrawerLayoutView", () => new DrawerLayoutView());
