/** The native class of views with pages to swipe through. */
import "./pages.css";
import { PagedHorizontalScrollView } from "./PagedHorizontalScrollView.ts";
import { defineViewClass } from "./views.ts";

defineViewClass("PortableUiPagedHorizontalScrollView", () => new PagedHorizontalScrollView());
