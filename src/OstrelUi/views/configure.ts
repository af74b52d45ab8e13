/**
 * `Configure`: a view set up from one block of values. A left-out value leaves the view as it is; null goes to the setter. A
 * class with further keys overrides it, and calls `super.Configure` first.
 */
import {
  type FontWeight,
  HorizontalAlignment,
  type LineBreakMode,
  VerticalAlignment,
} from "../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiButtonControl,
  MobileVylUiExpandableListView,
  MobileVylUiGridView,
  MobileVylUiListView,
  MobileVylUiResourcePath,
  MobileVylUiSectionListView,
  MobileVylUiTextInputView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import type { GridListSelectionType } from "../torvisk/torviskEnums.ts";
import { extend } from "./extend.ts";

/** Left, top, right, bottom. */
export type Sides = readonly [left: number, top: number, right: number, bottom: number];

/**
 * Each key is optional, and undefined counts as left out. In `border` and `corner` this holds for
 * each inner key too: a border of only a width leaves the colour alone.
 */
export interface ViewConfiguration {
  /** The name of the host's view. */
  id?: string;
  background?: number | null;
  width?: number;
  height?: number;
  border?: { width?: number; color?: number };
  corner?: { radius?: number };
  /** For panes of the model viewer's drawer: their tab, and their place among the others. */
  drawerIcon?: string;
  drawerTooltip?: string;
  drawerPriority?: number;
  /** What the fill layout leaves free around the view. */
  margin?: Sides;
}

export interface TextConfiguration extends ViewConfiguration {
  text?: {
    text?: string | null;
    size?: number;
    color?: number;
    weight?: FontWeight;
    alignment?: HorizontalAlignment;
    verticalAlignment?: VerticalAlignment;
    padding?: Sides;
    /** For texts that can't be edited. */
    lineBreakMode?: LineBreakMode;
  };
}

/**
 * Without `title` the other keys only restyle a label that is there already.
 */
interface TitleConfiguration {
  title?: string;
  color?: number;
  size?: number;
}

export interface ButtonConfiguration extends ViewConfiguration {
  title?: TitleConfiguration & { weight?: FontWeight };
  /** The name of a packaged image; white, and 24 by 24, unless told otherwise. */
  icon?: { icon?: string; color?: number | null; width?: number | null; height?: number | null };
}

/**
 * Here the icon is just a name, without colour or size, and the title takes no weight.
 */
export interface ButtonControlConfiguration extends ViewConfiguration {
  title?: TitleConfiguration;
  icon?: string;
  backgroundImage?: string;
}

export interface ListConfiguration extends ViewConfiguration {
  rowHeight?: number;
  selectionType?: GridListSelectionType;
}
export interface SectionListConfiguration extends ListConfiguration {
  sectionHeaderHeight?: number;
}
export interface GridConfiguration extends ListConfiguration {
  columnWidth?: number;
  verticalSpacing?: number;
  minimumHorizontalSpacing?: number;
}

/**
 * These declarations only tell the type checker of the methods. The methods themselves exist once
 * `addConfigure` has run, so it has to come before the first call of `Configure`.
 */
declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    m_margin?: Sides | null;
    /** Sets up `thisView`, which is the view itself unless another one is given. */
    Configure(args: ViewConfiguration, thisView?: MobileVylUiView): void;
  }
}
declare module "../../framework/controls/MobileVylUiTextView.ts" {
  interface MobileVylUiTextView {
    Configure(args: TextConfiguration): void;
  }
}
declare module "../../framework/controls/MobileVylUiButton.ts" {
  interface MobileVylUiButton {
    Configure(args: ButtonConfiguration): void;
  }
}
declare module "../../framework/controls/MobileVylUiButtonControl.ts" {
  interface MobileVylUiButtonControl {
    Configure(args: ButtonControlConfiguration): void;
    /** For buttons over other content: translucent, with a thin border. All of these write their values into `args`. */
    ConfigureHudButton(args: ButtonControlConfiguration): void;
    ConfigureSmallHudButton(args: ButtonControlConfiguration): void;
    ConfigureLargeHudButton(args: ButtonControlConfiguration): void;
  }
}
declare module "../../framework/lists/MobileVylUiListView.ts" {
  interface MobileVylUiListView {
    Configure(args: ListConfiguration): void;
  }
}
declare module "../../framework/lists/MobileVylUiSectionListView.ts" {
  interface MobileVylUiSectionListView {
    Configure(args: SectionListConfiguration): void;
  }
}
declare module "../../framework/lists/MobileVylUiExpandableListView.ts" {
  interface MobileVylUiExpandableListView {
    Configure(args: SectionListConfiguration): void;
  }
}
declare module "../../framework/lists/MobileVylUiGridView.ts" {
  interface MobileVylUiGridView {
    Configure(args: GridConfiguration): void;
  }
}

/** What each key does, in the order in which they are applied. */
type Keys<View, Values> = { [Key in keyof Values]?: (view: View, value: NonNullable<Values[Key]>) => void };

/**
 * Walks through the table's keys, not those of the values. So the table fixes the order however
 * the caller wrote the block, and a key that it doesn't know is ignored, such as `text` given to a
 * plain container.
 */
function apply<View, Values extends object>(
  view: View,
  values: Values | null | undefined,
  keys: Keys<View, Values>,
): void {
  // Inner blocks such as `text` or `border` are often left out; they end here.
  if (!values) return;
  for (const key in keys) {
    const value = values[key];
    // Null is for the setter to judge.
    if (value !== undefined) keys[key]?.(view, value as NonNullable<typeof value>);
  }
}

const border: Keys<MobileVylUiView, NonNullable<ViewConfiguration["border"]>> = {
  width: (view, width) => view.SetBorderWidth(width),
  color: (view, color) => view.SetBorderColor(color),
};
const general: Keys<MobileVylUiView, ViewConfiguration> = {
  id: (view, id) => view.SetPlatformTargetId(id),
  background: (view, color) => view.SetBackgroundColor(color),
  width: (view, width) => view.SetWidth(width),
  height: (view, height) => view.SetHeight(height),
  // An inner block goes through `apply` again with a table of its own, so its parts are left out
  // or set one by one.
  border: (view, values) => apply(view, values, border),
  corner: (view, corner) => apply(view, corner, { radius: (_, radius) => view.SetCornerRadius(radius) }),
  // The drawer's keys and the margin are only stored on the view for others to read; no setter is
  // called.
  drawerIcon: (view, icon) => {
    view.m_drawerIcon = icon;
  },
  drawerTooltip: (view, tooltip) => {
    view.m_drawerTooltip = tooltip;
  },
  drawerPriority: (view, priority) => {
    view.m_drawerPriority = priority;
  },
  margin: (view, margin) => {
    view.m_margin = margin;
  },
};

type TextKeys = Keys<MobileVylUiTextView, NonNullable<TextConfiguration["text"]>>;
/**
 * What labels and text inputs have in common. The line break is missing, so one block can serve
 * both and an input keeps its own mode.
 */
const inputText: TextKeys = {
  text: (view, text) => view.SetText(text),
  size: (view, size) => view.SetTextSize(size),
  color: (view, color) => view.SetTextColor(color),
  weight: (view, weight) => view.SetTextWeight(weight),
  alignment: (view, alignment) => view.SetTextAlignment(alignment),
  verticalAlignment: (view, alignment) => view.SetTextVerticalAlignment(alignment),
  // Null means no padding; spreading null itself would throw.
  padding: (view, padding) => view.SetTextPadding(...(padding ?? [0, 0, 0, 0])),
};
const text: TextKeys = {
  ...inputText,
  lineBreakMode: (view, mode) => view.SetTextLineBreakMode(mode),
};
/**
 * Only the look. The title's words are set by the button's own `Configure`, since the label may
 * not exist before that.
 */
const title: Keys<MobileVylUiTextView, NonNullable<ButtonConfiguration["title"]>> = {
  color: inputText.color,
  size: inputText.size,
  weight: inputText.weight,
};

const list: Keys<MobileVylUiListView, ListConfiguration> = {
  rowHeight: (view, height) => view.SetRowHeight(height),
  selectionType: (view, type) => view.SetSelectionType(type),
};
/**
 * Shared by two list classes that have the same setters.
 */
const sectionList: Keys<
  MobileVylUiSectionListView | MobileVylUiExpandableListView,
  SectionListConfiguration
> = {
  rowHeight: (view, height) => view.SetRowHeight(height),
  sectionHeaderHeight: (view, height) => view.SetSectionHeaderHeight(height),
  selectionType: (view, type) => view.SetSelectionType(type),
};
const grid: Keys<MobileVylUiGridView, GridConfiguration> = {
  rowHeight: (view, height) => view.SetRowHeight(height),
  columnWidth: (view, width) => view.SetColumnWidth(width),
  verticalSpacing: (view, spacing) => view.SetVerticalSpacing(spacing),
  minimumHorizontalSpacing: (view, spacing) => view.SetMinimumHorizontalSpacing(spacing),
  selectionType: (view, type) => view.SetSelectionType(type),
};

const white = 0xffffffff;
const iconSize = 24;
const desktopBackground = 0x2a2f34ff;

/**
 * The size is a default: callers run this before they apply the title's values, so a given size
 * still wins.
 */
function centre(titleView: MobileVylUiTextView, size: number): void {
  titleView.SetTextAlignment(HorizontalAlignment.Center);
  titleView.SetTextVerticalAlignment(VerticalAlignment.Middle);
  titleView.SetTextSize(size);
}

/**
 * Gives each class its own `Configure`, which stands in place of the general one for that class.
 * That is why each begins by applying the `general` table itself; without that line, width or
 * background would be lost there.
 */
export function addConfigure(): void {
  extend(MobileVylUiView, {
    Configure(args, thisView) {
      apply(thisView ?? this, args, general);
    },
  });
  extend(MobileVylUiTextView, {
    Configure(args) {
      apply(this, args, general);
      apply(this, args.text, text);
    },
  });
  extend(MobileVylUiTextInputView, {
    Configure(args) {
      apply(this, args, general);
      apply(this, args.text, inputText);
    },
  });
  extend(MobileVylUiButton, {
    Configure(args) {
      apply(this, args, general);
      // An empty title counts as given; only undefined leaves the label alone.
      if (args.title?.title !== undefined) {
        this.SetLabel(args.title.title);
        const label = this.GetLabelView();
        if (label) centre(label, 18);
      }
      // Asked for again outside the branch, so that a block with only a colour also reaches a
      // label from an earlier call. With no label the values are dropped.
      const label = this.GetLabelView();
      if (label) apply(label, args.title, title);
      const { icon } = args;
      // Covers a missing block as well as a name that is undefined or null.
      if (icon?.icon == null) return;
      // Null is filled in like a missing value. This writes into the caller's block, so one that
      // is used again carries these values along.
      icon.color ??= white;
      icon.width ??= iconSize;
      icon.height ??= iconSize;
      this.SetIcon(new MobileVylUiResourcePath(icon.icon), icon.color, icon.width, icon.height);
    },
  });
  extend(MobileVylUiButtonControl, {
    Configure(args) {
      apply(this, args, general);
      if (args.title?.title !== undefined) {
        this.SetTitle(args.title.title);
        const titleView = this.GetTextView();
        // Off the desktop the title keeps the alignment and size it has.
        if (titleView && this.IsWpfPlatform()) centre(titleView, 20);
      }
      const titleView = this.GetTextView();
      if (titleView) apply(titleView, args.title, { color: title.color, size: title.size });
      if (args.icon !== undefined) this.SetIconImages(args.icon);
      if (args.backgroundImage !== undefined) this.SetBackgroundImages(args.backgroundImage);
      // Done on each call, whatever the block holds.
      this.RegisterPlatformTargetPressGestureListener();
      // Null counts as a given background, undefined does not. A later call without a background
      // therefore brings this colour back on the desktop, even over one that was set before.
      if (this.IsWpfPlatform() && args.background === undefined) this.SetBackgroundColor(desktopBackground);
    },
    ConfigureHudButton(args) {
      const translucent = { background: 0x00000080, border: { width: 1, color: 0xc0c0c0ff } };
      // The preset comes after the caller's values and overwrites them, and `border` and `corner`
      // are replaced whole: a caller's border colour is gone. Other keys, such as the title, stay.
      this.Configure(Object.assign(args, translucent, { corner: { radius: 8 } }));
    },
    ConfigureSmallHudButton(args) {
      // Writes the size into `args` and passes the same object on, so all presets end in one call
      // of `Configure`.
      this.ConfigureHudButton(Object.assign(args, { width: 52, height: 52 }));
    },
    ConfigureLargeHudButton(args) {
      this.ConfigureHudButton(Object.assign(args, { width: 74, height: 74 }));
    },
  });
  extend(MobileVylUiListView, {
    Configure(args) {
      apply(this, args, general);
      apply(this, args, list);
    },
  });
  // One implementation for both classes; the type argument names their union, so that it fits
  // either.
  for (const listClass of [MobileVylUiSectionListView, MobileVylUiExpandableListView]) {
    extend<MobileVylUiSectionListView | MobileVylUiExpandableListView>(listClass, {
      Configure(args: SectionListConfiguration) {
        apply(this, args, general);
        apply(this, args, sectionList);
      },
    });
  }
  extend(MobileVylUiGridView, {
    Configure(args) {
      apply(this, args, general);
      apply(this, args, grid);
    },
  });
}
