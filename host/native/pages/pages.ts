/** The native class of views with pages to swipe through. */
import "./pages.css";
import { defineViewClass } from "../views/views.ts";
import { PagedHorizontalScrollView } from "./PagedHorizontalScrollView.ts";

defineViewClass("PortableUiPagedHorizontalScrollView", () => new PagedHorizontalScrollView());
