/** Lists what is highlighted in the picture. It is in the drawer while there is anything. */
import { FontWeight, HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGW } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiSectionListView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
} from "../../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_HideAttributeGroups,
  ORVENDEL_MESSAGE_ZoomAttributeGroup,
} from "../../../gen/messages.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { AttributeRowHeight, HeaderHeight, RowHeight } from "./constants.ts";
import { HighlightRow } from "./groupRows.ts";
import { type AttributeGroup, colorOf } from "./groups.ts";

/**
 * The groups go as an array even when there is just one, so both messages carry the same shape.
 */
function send(type: string, groups: readonly AttributeGroup[]): void {
  MobileVyl.Messages.Send(new Message(type, groups));
}

export class ActiveAttributeGroupsContainer extends MobileVylUiContainerView {
  /**
   * What the last UpdateGroups brought, in the order of the rows: ConfigureItem finds a row's
   * group here by position, and turning off all sends the whole array.
   */
  declare m_groups: AttributeGroup[];
  /** In whose drawer it stands. */
  declare readonly m_frontstageId: string;
  declare readonly m_title: MobileVylUiTextView;
  declare readonly m_scrollContainer: MobileVylUiVerticalScrollView;
  /**
   * Not readonly, unlike its neighbours: UpdateGroups puts another list here whenever the row
   * height changes, so don't keep a reference to it elsewhere.
   */
  declare m_listView: MobileVylUiSectionListView;
  declare readonly m_turnOffAllButton: MobileVylUiButton;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_groups = [];
  }

  constructor() {
    super();
    this.m_frontstageId = ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId() ?? "";
    this.Configure({
      id: "ActiveAttributeGroupsContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "attributegroup_light_24.png",
      drawerPriority: 0,
    });
    const { DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    const title = new MobileVylUiTextView();
    title.Configure({
      height: 48,
      text: { size: 18, weight: FontWeight.Bold, color: ColorScheme.current.DrawerForeground },
    });
    title.AlignLeftToLeft(this, DrawerMarginLeft);
    title.AlignRightToRight(this, DrawerMarginRight);
    title.AlignTopToTop(this);
    this.AddView(title);
    this.m_title = title;

    const scroll = new MobileVylUiVerticalScrollView();
    scroll.AlignLeftToLeft(this);
    scroll.AlignRightToRight(this);
    scroll.AlignTopToBottom(title);
    scroll.AlignBottomToBottom(this);
    this.AddView(scroll);
    this.m_scrollContainer = scroll;

    // The button has to exist before the first _CreateList, which aligns it with the bottom of the
    // list.
    const button = new MobileVylUiButton();
    button.Configure({
      id: "TurnOffAll",
      width: 160,
      height: 50,
      title: { title: " ", color: ColorScheme.current.DrawerForeground },
    });
    // The handler reads m_groups when pressed, so it sends the groups of that moment, not the
    // empty array from construction.
    button.OnPressed(() => this._TurnOffGroups());
    this.m_turnOffAllButton = button;
    scroll.AddView(button);
    // A first list for rows without values. UpdateGroups replaces it as soon as a group has
    // attributes.
    this.m_listView = this._CreateList(RowHeight);
    // Comes last because it writes to both the title and the button. The section header gets its
    // text in ConfigureSectionHeader instead.
    this.SetLocalizedText();
  }
  /** Rows that exist would keep their height. */
  private _CreateList(rowHeight: number): MobileVylUiSectionListView {
    const list = new MobileVylUiSectionListView();
    list.Configure({ rowHeight, sectionHeaderHeight: HeaderHeight });
    // Each new list needs its four hooks set again, since they belong to the list and not to this
    // container.
    list.CreateItemView = () => this.CreateItem();
    list.ConfigureItemView = (row, position) => this.ConfigureItem(row as HighlightRow, position);
    list.CreateSectionHeaderView = () => this.CreateSectionHeader();
    list.ConfigureSectionHeaderView = (row) => this.ConfigureSectionHeader(row as MobileVylUiTextView);
    list.AlignLeftToLeft(this.m_scrollContainer);
    list.AlignRightToRight(this.m_scrollContainer);
    list.AlignTopToTop(this.m_scrollContainer);
    this.m_scrollContainer.AddView(list);
    // Done for every list made here: the button stands under the list, and the one it was aligned
    // with before is about to be removed by UpdateGroups.
    this.m_turnOffAllButton.TopEdgeMidpoint().Align(list.BottomEdgeMidpoint(), 0, false, 8);
    return list;
  }

  SetLocalizedText(): void {
    const { Label_HighlightsByCommonAttributes, Label_TurnOffAll } = OrvendelUi.l10n;
    this.SetDrawerTooltip(Label_HighlightsByCommonAttributes);
    this.m_title.SetText(Label_HighlightsByCommonAttributes);
    this.m_turnOffAllButton.SetLabel(Label_TurnOffAll);
  }

  /** A table by id, or a list. */
  UpdateGroups(groups?: Readonly<Record<string, AttributeGroup>> | readonly AttributeGroup[] | null): void {
    // Object.values reads a table and an array alike, and null or undefined gives no groups. In a
    // table, keys that are whole numbers come in ascending order, whatever order they were written
    // in.
    this.m_groups = recordsOf(Object.values(groups ?? {}));
    for (const group of this.m_groups) LOGW(JSON.stringify(group));
    const count = this.m_groups.length;
    // All rows share one height, so the group with the most attributes decides it. The leading 0
    // covers an empty list, where Math.max would otherwise give -Infinity. Groups with one and
    // three values give 3 lines and rows of 48 + 18 * 3 = 102.
    const lines = Math.max(0, ...this.m_groups.map(({ attributes }) => attributes?.length ?? 0));
    const rowHeight = RowHeight + AttributeRowHeight * lines;
    // A report that leaves the longest group as long as before keeps the list and only refreshes
    // its size and count.
    if (rowHeight !== this.m_listView.GetRowHeight()) {
      const old = this.m_listView;
      // The new list is in place, with the button under it, before the old one goes.
      this.m_listView = this._CreateList(rowHeight);
      this.m_scrollContainer.RemoveView(old);
    }
    // The list gets the height of all its content, so that the surrounding scroll view does the
    // scrolling and the button follows the last row. Two rows of 102 and the header make 2 * 102 +
    // 24 = 228. Without groups just the header's 24 remain.
    this.m_listView.SetHeight(count * rowHeight + HeaderHeight);
    this.m_listView.SetItemCount(count, 0);
    this.m_listView.SetSectionCount(1);
  }

  // The list's hooks.

  CreateItem(): HighlightRow {
    return new HighlightRow();
  }
  ConfigureItem(row: HighlightRow, position: number): void {
    const group = this.m_groups[position];
    // A position beyond the current groups leaves the row as it is.
    if (!group) return;
    const name = toText(group.label);
    // Only a real true marks a group as entered by hand. Other truthy values don't.
    row.itemLabel.SetText(group.is_manual === true ? `${name} - ${OrvendelUi.l10n.Label_ManualEntry}` : name);
    row.groupColor.SetBackgroundColor(colorOf(group));
    row.attributeList.SetAttributes(group.attributes);
    row.tapOverlay.SetTooltip(name);
    // Both handlers are set at each configuring and hold the group itself, not its position. A row
    // that is configured again thus acts on the group it shows now, and a later change of m_groups
    // can't make it hit a neighbour.
    row.tapOverlay.OnPressGesture = () => this._ZoomToGroup(group);
    row.turnOffGroup.OnPressed(() => this._TurnOffGroup(group));
  }
  CreateSectionHeader(): MobileVylUiTextView {
    const header = new MobileVylUiTextView();
    header.Configure({
      background: ColorScheme.current.DrawerContextPane,
      text: { size: 14, color: ColorScheme.current.DrawerForeground, alignment: HorizontalAlignment.Center },
    });
    return header;
  }
  ConfigureSectionHeader(header: MobileVylUiTextView): void {
    header.SetText(OrvendelUi.l10n.Label_Visible);
  }

  /**
   * None of these three senders changes m_groups or the rows. The list stays as it is until
   * UpdateGroups is called with a new state.
   */
  _TurnOffGroups(): void {
    send(ORVENDEL_MESSAGE_HideAttributeGroups, this.m_groups);
  }
  _TurnOffGroup(group: AttributeGroup): void {
    send(ORVENDEL_MESSAGE_HideAttributeGroups, [group]);
  }
  _ZoomToGroup(group: AttributeGroup): void {
    send(ORVENDEL_MESSAGE_ZoomAttributeGroup, [group]);
  }
}
