/** Rows that show a group: its colour, its name over its values, and a button. The rest of the row is one target. */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import { nameButton } from "../../../framework/controls/localizedText.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiListView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { NamedTarget } from "../../../OstrelUi/widgets/NamedTarget.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { CommonGroupsListItemHeight } from "../instanceInfo/constants.ts";
import { AttributeRowHeight, RowHeight } from "./constants.ts";
import { type Attribute, lineOf } from "./groups.ts";

/**
 * Lays out a row for a group of attributes: a swatch at the left, a bold label over a list of
 * "alias: value" lines, and a button at the right. A shared builder makes and stacks these views,
 * and the concrete rows choose the button's icon, size and tooltip. The group's own name, colour
 * and values are not set here; they are filled in through the fields that each row exposes.
 */
const swatchSize = 24;
const labelHeight = 26;

class AttributeList extends MobileVylUiListView {
  /**
   * Declared without a value, so that no field is defined after super() has run and what
   * _SetDefaults assigned earlier is not wiped.
   */
  declare m_attributes: readonly Attribute[];
  declare m_textColor: number;

  constructor() {
    super();
    this.SetRowHeight(AttributeRowHeight);
    // The list lies inside the row's target, so it must not take presses or scrolling for itself.
    this.SetDisablePointerEvents();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_attributes = [];
    this.m_textColor = ColorScheme.current.ActiveText;
  }

  SetAttributes(attributes?: readonly Attribute[]): void {
    // The records are stored before the count is set, because ConfigureItemView looks them up by
    // position. Without attributes the list becomes empty.
    this.m_attributes = attributes ?? [];
    this.SetItemCount(this.m_attributes.length);
  }
  SetAttributeTextColor(color: number): void {
    this.m_textColor = color;
    // The colour reaches a line only in ConfigureItemView, so lines already on screen need this
    // update.
    this.Update();
  }
  override CreateItemView(): MobileVylUiView {
    const line = new MobileVylUiTextView();
    line.Configure({ text: { size: 13 } });
    return line;
  }
  override ConfigureItemView(line: MobileVylUiTextView, position: number): void {
    // A position past the end yields a line made from an empty record instead of an exception.
    line.SetText(lineOf(this.m_attributes[position] ?? {}));
    line.SetTextColor(this.m_textColor);
  }
}

abstract class AttributeGroupRow extends MobileVylUiContainerView {
  declare readonly groupColor: MobileVylUiContainerView;
  declare readonly attributeList: AttributeList;
  /** Takes the row's presses. */
  declare readonly tapOverlay: NamedTarget;

  /**
   * To be called once, from the subclass's constructor after super(). The label and button are
   * returned because each subclass keeps them under names of its own.
   */
  protected _Build(icon: string, buttonWidth: number, buttonHeight: number) {
    const { DrawerMarginLeft, SmallMargin } = LayoutScheme.current;
    const { DrawerForeground, DrawerRowPressed } = ColorScheme.current;
    const color = new MobileVylUiContainerView();
    color.SetDimensions(swatchSize, swatchSize);
    color.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), DrawerMarginLeft);

    const button = new MobileVylUiButton();
    button.Configure({
      width: buttonWidth,
      height: buttonHeight,
      icon: { icon, color: DrawerForeground, width: 24, height: 24 },
    });
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());

    const label = new MobileVylUiTextView();
    label.Configure({
      height: labelHeight,
      text: { size: 14, weight: FontWeight.Bold, color: DrawerForeground },
    });
    label.AlignTopToTop(this);
    const list = new AttributeList();
    // The list gets what the label leaves: the row's height less 26.
    list.AlignTopToBottom(label);
    list.AlignBottomToBottom(this);
    for (const view of [label, list]) {
      view.AlignLeftToRight(color, SmallMargin);
      view.AlignRightToLeft(button);
    }

    const overlay = new NamedTarget();
    overlay.FitInView(this);
    // Colours carry their opacity in the lowest byte, so 0 is fully transparent and the views
    // beneath stay visible until a press.
    overlay.SetBackgroundColor(0);
    overlay.SetPointerDownBackgroundColor(DrawerRowPressed);
    overlay.RegisterPlatformTargetPressGestureListener();
    for (const view of [color, label, list, overlay, button]) this.AddView(view);
    // The lists below the button are part of the target.
    overlay.BringToFront();
    button.BringToFront();
    // The fields are readonly and this is no constructor, so a plain assignment would not compile.
    Object.assign(this, { groupColor: color, attributeList: list, tapOverlay: overlay });
    return { label, button };
  }
}

/** Of what the picked element has in common with others. */
export class CommonGroupRow extends AttributeGroupRow {
  declare readonly groupLabel: MobileVylUiTextView;
  /** Finds the group's elements. */
  declare readonly groupMembers: MobileVylUiButton;

  constructor() {
    super();
    const height = CommonGroupsListItemHeight;
    // The row's height serves as both sides, which makes the button a square as high as the row.
    const { label, button } = this._Build("chevronright_light_24.png", height, height);
    this.groupLabel = label;
    this.groupMembers = button;
    button.SetTooltip(OrvendelUi.l10n.search);
  }
}

/** Of a highlight. */
export class HighlightRow extends AttributeGroupRow {
  declare readonly itemLabel: MobileVylUiTextView;
  declare readonly turnOffGroup: MobileVylUiButton;

  constructor() {
    super();
    const { label, button } = this._Build("cancel_16.png", RowHeight, RowHeight);
    this.itemLabel = label;
    this.turnOffGroup = button;
    nameButton(button, "TOOLTIP_TurnOffHighlight");
  }
}
