import { defineConfig } from "vite";

/** The web app: the stand-in host with the layer on it. */
export default defineConfig({
  publicDir: false,
  // What draws the models is larger than all the rest, and is loaded when the first one is opened.
  build: { outDir: "dist/web", emptyOutDir: true, target: "es2022", chunkSizeWarningLimit: 600 },
});
