/** The two looks that come with the framework, built from its theme files. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import {
  MobileVylUiCompositeConfigurableTheme,
  type ThemesOfClasses,
} from "./MobileVylUiCompositeConfigurableTheme.ts";
import { MobileVylUiConfigurableTheme } from "./MobileVylUiConfigurableTheme.ts";
import { MobileVylUiQvStdButtonTheme } from "./MobileVylUiQvStdButtonTheme.ts";
import { MobileVylUiTheme } from "./MobileVylUiTheme.ts";
import { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

/**
 * Pairs view classes with themes and hands the list to the composite theme, which picks the entry
 * of the nearest class for a view. The light and the dark theme share buttons and switches; they
 * differ in the file for plain views and in the text colour. All files are loaded while a theme is
 * being constructed, not when this module is imported.
 */
const load = (file: string) =>
  MobileVylUiTheme.LoadConfiguration(MobileVylUiTheme.GetStandardConfigsPathPrefix() + file);

/**
 * The `Target` inside each file, not its place here, decides which state it serves: "Disabled" for
 * the first, "Enabled" for the second. Order matters only if two files claim the same target, when
 * the later one wins.
 */
const buttonFiles = [
  "button/disabled-button.json",
  "button/default-button.json",
  "button/default-button-active-state.json",
  "button/default-button-hovered-state.json",
];

/** Texts and pictures have no background of their own: they lie on buttons, coloured bars and selected rows, too. */
function themesOfClasses(baseViewFile: string, textSettings: Record<string, unknown> = {}): ThemesOfClasses {
  // The classes are read from the namespace at the time of the call, so they must have been put
  // there before a standard theme is constructed.
  const { MobileVylUiView, MobileVylUiTextView, MobileVylUiFileView } = mobilevyl.ui;
  const { MobileVylUiButton, MobileVylUiSwitchControl } = mobilevyl.ui;
  const texts = new MobileVylUiThemeConfiguration(Object.entries(textSettings));
  // An entry whose theme has no settings still has an effect: as the nearest class it keeps the
  // base view's settings, background included, away from pictures.
  return [
    [MobileVylUiView, new MobileVylUiConfigurableTheme(load(baseViewFile))],
    [MobileVylUiTextView, new MobileVylUiConfigurableTheme(texts)],
    [MobileVylUiFileView, new MobileVylUiConfigurableTheme()],
    [MobileVylUiButton, new MobileVylUiQvStdButtonTheme(buttonFiles.map(load))],
    [MobileVylUiSwitchControl, new MobileVylUiConfigurableTheme(load("switch/default-switch.json"))],
  ];
}

export class QuorvelStandardLightTheme extends MobileVylUiCompositeConfigurableTheme {
  constructor() {
    super(themesOfClasses("std-light/base-view.json"));
  }
}

export class QuorvelStandardDarkTheme extends MobileVylUiCompositeConfigurableTheme {
  constructor() {
    // The four numbers become the arguments of `SetTextColor` on text views. The light theme
    // passes no text settings, so it leaves their colour alone.
    super(themesOfClasses("std-dark/base-view.json", { SetTextColor: [255, 255, 255, 255] }));
  }
}
