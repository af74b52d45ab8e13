/** The native classes that play films and sounds. */
import "./media.css";
import { defineViewClass } from "../views/views.ts";
import { MediaView } from "./MediaView.ts";

defineViewClass("PortableUiVideoPlaybackView", () => new MediaView("video"));
defineViewClass("PortableUiAudioPlaybackView", () => new MediaView("audio"));
