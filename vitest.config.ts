import { availableParallelism } from "node:os";
import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { findChromium } from "./scripts/chromium.js";

const pages = "**/*.page.test.ts";
/** They open the built app many times, each in a browser of its own. */
const wholeApp = "test/*.test.ts";
/** They set the time zone, or mock modules without saying by what. Neither works in a thread. */
const needProcesses = [
  "src/OstrelUi/forms/elements/inputs.test.ts",
  "src/OstrelUi/text/dates.test.ts",
  "host/services/forms.test.ts",
];

export default defineConfig({
  publicDir: false,
  test: {
    // A busy machine is slow, not wrong.
    testTimeout: 120_000,
    hookTimeout: 180_000,
    // As long as `patience.ts` has the other waits last.
    expect: { poll: { timeout: 30_000 } },
    setupFiles: ["test/support/patience.ts"],
    // With a single one, files in threads would share their globals.
    maxWorkers: Math.max(availableParallelism() - 1, 2),
    projects: [
      {
        extends: true,
        test: {
          name: "node",
          include: ["{src,host,test}/**/*.test.ts"],
          exclude: [pages, wholeApp, ...needProcesses],
          // Much faster than a process for each file.
          pool: "vmThreads",
        },
      },
      {
        extends: true,
        test: { name: "node-processes", include: needProcesses },
      },
      {
        extends: true,
        test: {
          name: "app",
          include: [wholeApp],
          exclude: [pages],
          // After the others, and few at a time: else the machine has no time left for anybody's pages.
          sequence: { groupOrder: 1 },
          maxWorkers: 3,
          // Each opens dozens of pages.
          testTimeout: 900_000,
          retry: 1,
        },
      },
      {
        extends: true,
        test: {
          name: "page",
          include: [`{src,host,test}/${pages}`],
          setupFiles: ["test/support/freshPage.ts"],
          retry: 1,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              // Models are drawn also where there is no graphics card.
              launchOptions: { executablePath: findChromium(), args: ["--enable-unsafe-swiftshader"] },
            }),
            instances: [{ browser: "chromium", viewport: { width: 1024, height: 768 } }],
          },
        },
      },
    ],
  },
});
