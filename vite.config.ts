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

const escapeUnit = (unit: string) => `\\u${unit.charCodeAt(0).toString(16).padStart(4, "0")}`;

/** Browsers read scripts faster that are in ASCII alone. */
const escapeOthers: Plugin = {
  name: "escape-others",
  // The last step: what makes the code small would take the escapes out again.
  generateBundle(_options, bundle) {
    for (const output of Object.values(bundle)) {
      if (output.type === "chunk") output.code = output.code.replace(/[^\0-\x7f]/g, escapeUnit);
    }
  },
};

/** The web app: the stand-in host with the layer on it. */
export default defineConfig({
  publicDir: false,
  plugins: [fetchLayerEarly, escapeOthers],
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
