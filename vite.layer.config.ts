import { defineConfig } from "vite";

/** The layer alone, as one classic script that any host can evaluate. */
export default defineConfig({
  publicDir: false,
  build: {
    outDir: "dist",
    emptyOutDir: true,
    target: "es2022",
    minify: false,
    modulePreload: false,
    lib: { entry: "src/main.ts", formats: ["iife"], name: "__orvendelLayer", fileName: () => "layer.js" },
  },
});
