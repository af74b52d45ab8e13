import { defineConfig, type Plugin } from "vite";

/** The layer can only be evaluated once the host is there, but it can be on its way before. */
const fetchLayerEarly: Plugin = {
  name: "fetch-layer-early",
  transformIndexHtml: {
    order: "post",
    handler(_html, { bundle, filename }) {
      if (!filename.endsWith("/index.html")) return [];
      const chunks = Object.values(bundle ?? {}).filter((output) => output.type === "chunk");
      const layer = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith("/src/main.ts"));
      return [layer?.fileName, ...(layer?.imports ?? [])]
        .filter((name) => name !== undefined)
        .map((name) => ({
          tag: "link",
          attrs: { rel: "modulepreload", crossorigin: true, href: `/${name}` },
        }));
    },
  },
};

/** The web app: the stand-in host with the layer on it. */
export default defineConfig({
  publicDir: false,
  plugins: [fetchLayerEarly],
  build: {
    outDir: "dist/web",
    emptyOutDir: true,
    target: "es2022",
    // What the host begins with comes as one file: the browser fetches few at a time, and the layer is among them.
    rolldownOptions: {
      output: { codeSplitting: { groups: [{ name: "host", test: /\/host\/start\.ts$/ }] } },
    },
  },
});
