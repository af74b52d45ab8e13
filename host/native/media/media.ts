/** The native classes that play films and sounds, and the device's viewer for files. */
import "./media.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { onPost } from "../../bridge/messages.ts";
import { defineViewClass } from "../views/views.ts";
import { MediaView } from "./MediaView.ts";
import { previewFile } from "./preview.ts";

defineViewClass("PortableUiVideoPlaybackView", () => new MediaView("video"));
defineViewClass("PortableUiAudioPlaybackView", () => new MediaView("audio"));
defineHostClass("com.quorvel.elbury.NativeUtils", { previewFile });
onPost("Orvendel.Message.OpenEmbeddedFile", ({ fileName }) => previewFile(String(fileName)));
