/** The native class of the layout with the menu's drawer. */
import "./drawer.css";
import { defineViewClass } from "../views/views.ts";
import { DrawerLayoutView } from "./DrawerLayoutView.ts";

defineViewClass("PortableUiDrawerLayoutView", () => new DrawerLayoutView());
