/** The layout files that come with the app. */

const files = import.meta.glob<string>("../../assets/UIConfig/**/*.json", {
  eager: true,
  query: "?raw",
  import: "default",
});

/** Their texts, by their paths within the assets. */
export const layoutFiles: Record<string, string> = Object.fromEntries(
  Object.entries(files).map(([path, text]) => [path.replace("../../assets/", ""), text]),
);
