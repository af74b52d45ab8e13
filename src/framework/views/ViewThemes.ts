/** The themes that style the base view: its own, and those that it gets from its classes, its screen and its parent. */
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import type { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";
import { type ThemedClass, themeListOwner, themeListsOf } from "./classThemes.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { ViewBase } from "./ViewBase.ts";

type ThemeList = readonly MobileVylUiTheme[];

const themeManager = () => mobilevyl.s_themeManager;

/** Makes a new list only where there is something to add: most views have no theme but the default one. */
const join = (themes: ThemeList, more: ThemeList | undefined): ThemeList =>
  more && more.length > 0 ? [...themes, ...more] : themes;

let onlyDefault: ThemeList = [];
function defaultThemes(): ThemeList {
  const theme = mobilevyl.s_defaultTheme;
  if (onlyDefault[0] !== theme) onlyDefault = theme ? [theme] : [];
  return onlyDefault;
}

export class ViewThemes extends ViewBase {
  /** The list of the themes that apply to every view of the class. A class without one of its own has its base's. */
  declare static readonly ThemeListName: ThemeListName;

  AddTheme(theme: MobileVylUiTheme): void {
    if (this.m_themes.includes(theme)) return;
    this.m_themes.push(theme);
    themeManager()?.ApplyThemesForCreate([theme], this._Self);
    for (const child of [...this.m_views]) themeManager()?.ApplyThemesForSetParent([theme], child);
  }
  // A theme ends while it is still in the list: the manager looks there for other ways on which it reaches the view.
  RemoveTheme(theme: MobileVylUiTheme): void {
    if (!this.m_themes.includes(theme)) return;
    themeManager()?.ApplyThemesForRemoveThemes([theme], this._Self);
    this.m_themes.splice(this.m_themes.indexOf(theme), 1);
  }
  ClearThemes(includeChildViews = false): void {
    themeManager()?.ApplyThemesForRemoveThemes([...this.m_themes], this._Self);
    this.m_themes = [];
    if (includeChildViews) for (const child of [...this.m_views]) child.ClearThemes(true);
  }
  ReapplyThemes(includeChildViews = false): void {
    themeManager()?.ReapplyThemes(this._GetThemes(), this._Self);
    if (includeChildViews) for (const child of [...this.m_views]) child.ReapplyThemes(true);
  }

  /** For every view of the class, those that exist included. */
  static AddTheme(theme: MobileVylUiTheme): void {
    const owner = themeListOwner(this);
    const themes = mobilevyl[owner.ThemeListName];
    if (themes.includes(theme)) return;
    themes.push(theme);
    themeManager()?.ApplyThemesForStaticAddTheme(theme, owner as ThemedClass & typeof MobileVylUiView);
  }
  static RemoveTheme(theme: MobileVylUiTheme): void {
    const themes = mobilevyl[themeListOwner(this).ThemeListName];
    if (!themes.includes(theme)) return;
    themeManager()?.ApplyThemesForRemoveThemes([theme]);
    themes.splice(themes.indexOf(theme), 1);
  }
  static ClearThemes(): void {
    const themes = mobilevyl[themeListOwner(this).ThemeListName];
    themeManager()?.ApplyThemesForRemoveThemes([...themes]);
    themes.length = 0;
  }

  /** The default theme, then those of the view's classes, base first. */
  _GetDefaultThemes(): ThemeList {
    let themes = defaultThemes();
    for (const list of themeListsOf(this.constructor)) themes = join(themes, list);
    return themes;
  }
  /** All themes of the view, later ones stronger. */
  _GetThemes(): ThemeList {
    const ofScreen = join(this._GetDefaultThemes(), this.m_viewGroup?.m_themes);
    return join(join(ofScreen, this.m_parent?.m_themes), this.m_themes);
  }

  override _ApplyThemesForCreate(): void {
    themeManager()?.ApplyThemesForCreate(this._GetThemes(), this._Self);
  }
  _ApplyThemesForSetParent(): void {
    themeManager()?.ApplyThemesForSetParent(this._GetThemes(), this._Self);
  }
  _ApplyThemesForAddView(child: MobileVylUiView): void {
    themeManager()?.ApplyThemesForAddView(this._GetThemes(), this._Self, child);
  }
  _ApplyThemesForDestroy(): void {
    themeManager()?.ApplyThemesForDestroy(this._GetThemes(), this._Self);
  }
}
