import { defineConfig } from "vite";

/** The web app: the stand-in host with the layer on it. */
export default defineConfig({
  publicDir: false,
  build: { outDir: "dist/web", emptyOutDir: true, target: "es2022" },
});
