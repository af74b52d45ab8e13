/** The two looks that come with the framework, built from its theme files. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import {
  MobileVylUiCompositeConfigurableTheme,
  type ThemesOfClasses,
} from "./MobileVylUiCompositeConfigurableTheme.ts";
import { MobileVylUiConfigurableTheme } from "./MobileVylUiConfigurableTheme.ts";
import { MobileVylUiQvStdButtonTheme } from "./MobileVylUiQvStdButtonTheme.ts";
import { MobileVylUiTheme } from "./MobileVylUiTheme.ts";

const load = (file: string) =>
  MobileVylUiTheme.LoadConfiguration(MobileVylUiTheme.GetStandardConfigsPathPrefix() + file);

const buttonFiles = [
  "button/disabled-button.json",
  "button/default-button.json",
  "button/default-button-active-state.json",
  "button/default-button-hovered-state.json",
];

function themesOfClasses(baseViewFile: string): ThemesOfClasses {
  const { MobileVylUiView, MobileVylUiButton, MobileVylUiSwitchControl } = mobilevyl.ui;
  return [
    [MobileVylUiView, new MobileVylUiConfigurableTheme(load(baseViewFile))],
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
    super(themesOfClasses("std-dark/base-view.json"));
  }
}
