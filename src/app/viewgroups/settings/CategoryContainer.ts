/**
 * A group of settings under a title. Its controls report what they show and what the user does alike: `_Choose` tells the two
 * apart. What the user has chosen stays when the stored settings come later.
 */
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { LabeledSwitch } from "./LabeledSwitch.ts";
import {
  Configs,
  type LoadedSettings,
  LocalState,
  margin,
  type SettingKey,
  type StoredSettings,
  settingOf,
} from "./shared.ts";

/** The page's width from which on everything has the size that it should have. */
const ampleWidth = 702;
const usualGap = 10;

export class CategoryContainer extends MobileVylUiContainerView {
  declare readonly m_hRule: MobileVylUiContainerView;
  declare readonly m_leastHeight: number;
  /** The next switch goes below it. */
  declare previousComp: MobileVylUiView | null;
  declare m_chosen: Set<string>;
  declare m_isShowingStored: boolean;
  declare m_isFitting: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.previousComp = null;
    this.m_chosen = new Set();
    this.m_isShowingStored = false;
    this.m_isFitting = false;
  }

  /** It gets higher when its content is. */
  constructor(title: string, height: number) {
    super();
    this.m_leastHeight = height;
    this.SetHeight(height);
    const label = new MobileVylUiTextView();
    label.Configure(Configs.CategoryLabel);
    label.SetText(title);
    label.SetAutoFontScaling(true);
    label.AlignLeftToLeft(this, margin);
    label.AlignRightToRight(this, margin);
    label.AlignTopToTop(this);
    this.AddView(label);
    this.m_hRule = new MobileVylUiContainerView();
    this.m_hRule.Configure(Configs.HorizontalRule);
    this.m_hRule.AlignLeftToLeft(this, margin);
    this.m_hRule.AlignRightToRight(this, margin);
    this.m_hRule.AlignTopToBottom(label, 4);
    this.AddView(this.m_hRule);
    this._ListenTo(this, "ELC", (_left: number, _top: number, width: number) =>
      this._Arrange(width - 2 * margin, width < ampleWidth),
    );
  }

  // Content.

  AddLabeledSwitch(text: string, verticalSpace?: number | null): LabeledSwitch {
    const labeledSwitch = new LabeledSwitch(text);
    labeledSwitch.AlignLeftToLeft(this, margin);
    this._PlaceBelow(labeledSwitch, verticalSpace || usualGap);
    return labeledSwitch;
  }
  /** The view becomes the one that the next goes below. */
  protected _PlaceBelow(view: MobileVylUiView, gap = usualGap): void {
    view.AlignTopToBottom(this.previousComp ?? this.m_hRule, gap);
    this.AddView(view);
    this.previousComp = view;
  }

  /** The room between the page's margins has changed. */
  protected _Arrange(room: number, _isNarrow: boolean): void {
    for (const view of this.m_views) if (view instanceof LabeledSwitch) view.SetRoom(room);
  }

  override _OnAddView(view: MobileVylUiView): void {
    super._OnAddView(view);
    this._ListenTo(view, "ELC", () => this._FitLater());
  }
  /** Once for all that is being laid out. */
  private _FitLater(): void {
    if (this.m_isFitting) return;
    this.m_isFitting = true;
    this._CallLater(() => {
      this.m_isFitting = false;
      const bottoms = this.m_views.filter((view) => view.IsVisible()).map((view) => view.GetBottomPosition());
      this.SetHeight(
        Math.max(this.m_leastHeight, ...bottoms.map((bottom) => bottom - this.GetTopPosition())),
      );
    });
  }

  // Settings.

  /** Has the control show the stored value, or the default. What it reports meanwhile is nobody's choice. */
  protected _ShowStored<Key extends SettingKey>(
    settings: LoadedSettings,
    key: Key,
    show: (value: StoredSettings[Key]) => unknown,
  ): void {
    if (!this.m_chosen.has(key)) this._WithoutChoice(() => show(settingOf(settings, key)));
  }
  protected _WithoutChoice(show: () => unknown): void {
    this.m_isShowingStored = true;
    try {
      show();
    } finally {
      this.m_isShowingStored = false;
    }
  }
  /** Does what follows from a choice of the user's. */
  protected _Choose(key: string, act: () => unknown): void {
    if (this.m_isShowingStored) return;
    this.m_chosen.add(key);
    act();
  }
  protected _Save(key: SettingKey, value: unknown): void {
    this._Choose(key, () => LocalState.SaveValue(key, value));
  }
}
