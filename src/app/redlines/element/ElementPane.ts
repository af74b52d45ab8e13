/**
 * A pane of the drawer that shows one piece of markup: what it is, how it looks, its photos and films. The host has a new one made
 * for each element, and whenever it changes one by itself.
 */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { MobileVylUiIconView, MobileVylUiResourcePath, MobileVylUiTextView } from "../../../framework/ui.ts";
import { type Attachment, MediaPane } from "../../media/MediaPane.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import {
  CreateLineStyles,
  type ElementType,
  FindColor,
  GetLineStyleIndex,
  LABEL_SIZE,
  LEADER_SIZE,
  type LineStyle,
  LocalizeRedlineGlobals,
  leaderSizeWords,
  type MarkupColor,
  type MarkupEntry,
  type MarkupWeight,
  REDLINE_FILL,
  REDLINE_SIZE,
  REDLINE_TYPE,
  REDLINE_WEIGHT,
  sizeWords,
  TEXT_ALIGNMENT,
  TEXT_SIZE,
  TEXTBOX_WEIGHT,
  typeOf,
} from "../vocabulary.ts";

/** An element as the host describes it. What its type doesn't have is left out. */
export interface MarkupElementInfo {
  /** By which the host knows it again. */
  elId: unknown;
  /**
   * `typeOf` turns it into an entry of the type table, which gives the pane its name and icon and
   * decides which table of weights applies.
   */
  type?: string;
  /** Of texts and callouts, the frame's. */
  color?: number;
  textColor?: number;
  /**
   * From 0 to 1, as in the pane's own field. Missing or unreadable, it counts as 0.
   */
  transparency?: number;
  filled?: number;
  /**
   * Matched against the `width` of the entries. One that fits none of them is still sent back
   * unchanged with a new fill.
   */
  weight?: number;
  lineStyle?: number;
  lineStyleName?: string;
  customLineStyles?: LineStyle[];
  symbolName?: string;
  sizeMultiplier?: number;
  description?: string;
  label?: string;
  /**
   * Null and missing both count as 1.5.
   */
  labelScale?: number | null;
  /**
   * One of `sizeWords`. Any other word leaves the size open, and no choice is taken for it.
   */
  textSize?: string;
  alignment?: number;
  leaderSize?: string;
  ductWidth?: number;
  imageFilePaths?: Attachment[];
}

const iconSize = 32;
/** The last entry of a table stands for all values that it lacks. */
const entryOf = <Entry>(table: readonly Entry[], isIt: (entry: Entry) => boolean): Entry =>
  table.find(isIt) ?? (table.at(-1) as Entry);
/** One that the host doesn't name stays open. */
const byWord = (table: readonly MarkupEntry[], words: readonly string[], word: unknown) =>
  table[words.indexOf(word as string)] as MarkupEntry | undefined;

/**
 * The constructor stores the host's description, unpacks it with `UpdateInfo` and then builds icon
 * and header from the type. Subclasses read the unpacked fields for their controls and write edits
 * to those fields alone. Calling `UpdateInfo` again therefore puts back what `m_itemData` holds.
 */
export abstract class ElementPane extends MediaPane {
  declare m_itemData: MarkupElementInfo;
  declare m_redlineType: ElementType;
  /**
   * From one of two tables, depending on `IsText`. Entries are compared by identity, so they
   * mustn't be mixed.
   */
  declare m_weight: MarkupWeight;
  declare m_lineStyle: number | undefined;
  declare m_lineStyleName: string | undefined;
  declare m_lineStyles: readonly LineStyle[];
  declare m_color: MarkupColor;
  declare m_textColor: MarkupColor;
  /** From 0, opaque, to 1. */
  declare m_transparency: number;
  declare m_fill: (typeof REDLINE_FILL)[number];
  declare m_symbol: string;
  declare m_symbolSize: (typeof REDLINE_SIZE)[number];
  declare m_description: string;
  declare m_textSize: MarkupEntry | undefined;
  declare m_textAlignment: (typeof TEXT_ALIGNMENT)[number] | undefined;
  declare m_leaderSize: MarkupEntry | undefined;
  declare m_labelSize: (typeof LABEL_SIZE)[number];
  declare m_label: string;
  /**
   * Makes `AddLabelField` put the focus into the field as soon as it is built.
   */
  declare m_labelExpected: boolean;
  declare m_ductWidth: number;

  declare readonly m_imageView: MobileVylUiIconView;
  declare readonly m_header: MobileVylUiTextView;

  constructor(id: string, info: MarkupElementInfo, isLabelExpected = false) {
    super();
    // Comes before the name of the type is read, which the tooltip and the header both do further
    // down.
    LocalizeRedlineGlobals();
    const { DrawerBackground, DrawerForeground } = ColorScheme.current;
    const { DrawerMarginLeft, DrawerMarginTop, DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    this.Configure({
      id,
      background: DrawerBackground,
      drawerIcon: "properties_light_24.png",
      drawerPriority: 0,
    });
    // `UpdateInfo` works from this field, and the lines after it need the type that it finds.
    this.m_itemData = info;
    this.UpdateInfo(isLabelExpected);
    // "Details" is the redline's own pane beside it.
    this.SetDrawerTooltip(this.m_redlineType.name);

    const icon = new MobileVylUiIconView();
    icon.SetPath(new MobileVylUiResourcePath(this.m_redlineType.image));
    icon.SetDimensions(iconSize, iconSize);
    icon.SetIconColor(DrawerForeground);
    icon.AlignLeftToLeft(this, DrawerMarginLeft);
    icon.AlignTopToTop(this, DrawerMarginTop);
    this.AddView(icon);
    this.m_imageView = icon;
    const header = new MobileVylUiTextView();
    header.Configure({
      height: 48,
      text: {
        text: this.m_redlineType.name,
        size: 24,
        color: DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // Both are centred on one line, so the header, 48 high, reaches 8 above and 8 below the icon
    // of 32.
    header.VerticalAxisCenterline().Align(icon.VerticalAxisCenterline());
    header.AlignLeftToRight(icon, SmallMargin);
    header.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(header);
    this.m_header = header;
  }

  IsText(): boolean {
    // Compares with the entries themselves, so `m_redlineType` must have been set by `typeOf`
    // before.
    return this.m_redlineType === REDLINE_TYPE.TEXT || this.m_redlineType === REDLINE_TYPE.CALLOUT;
  }

  UpdateInfo(isLabelExpected = false): void {
    const info = this.m_itemData;
    // The type has to come first, because `IsText` reads it to choose the table for the weight.
    this.m_redlineType = typeOf(info.type);
    this.m_weight = entryOf(
      this.IsText() ? TEXTBOX_WEIGHT : REDLINE_WEIGHT,
      ({ width }) => width === info.weight,
    );
    this.m_lineStyle = info.lineStyle;
    this.m_lineStyleName = info.lineStyleName;
    this.m_lineStyles = CreateLineStyles(info.customLineStyles);
    this.m_color = FindColor(info.color);
    this.m_textColor = FindColor(info.textColor);
    // A missing value becomes NaN and then 0, which is opaque. A number given as text, such as
    // "0.4", is accepted.
    this.m_transparency = Number(info.transparency) || 0;
    this.m_fill = REDLINE_FILL[info.filled ? 1 : 0];
    this.m_symbol = toText(info.symbolName);
    // Without a multiplier the comparison is with NaN, which equals nothing, so the last entry is
    // taken.
    this.m_symbolSize = entryOf(REDLINE_SIZE, ({ multiplier }) => multiplier === Number(info.sizeMultiplier));
    this.m_description = toText(info.description);
    // An unknown word has index -1, at which the table has nothing, so the field is undefined. The
    // first size picked then differs from it and is sent.
    this.m_textSize = byWord(TEXT_SIZE, sizeWords, info.textSize);
    this.m_leaderSize = byWord(LEADER_SIZE, leaderSizeWords, info.leaderSize);
    // Unlike the weight, this has no entry to fall back on: an alignment that isn't in the table
    // leaves the field undefined.
    this.m_textAlignment = TEXT_ALIGNMENT.find(({ justification }) => justification === info.alignment);
    this.m_labelSize = entryOf(LABEL_SIZE, ({ scale }) => scale === (info.labelScale ?? 1.5));
    this.m_label = toText(info.label);
    this.m_labelExpected = isLabelExpected;
    this.m_ductWidth = Number(info.ductWidth) || 0;
  }

  GetLineStyles(): readonly LineStyle[] {
    return this.m_lineStyles;
  }
  GetLineStyleIndex(): number {
    // The bare name is the imported function, not this method, so it doesn't call itself.
    return GetLineStyleIndex(this.m_lineStyle, this.m_lineStyleName, this.m_lineStyles);
  }
}
