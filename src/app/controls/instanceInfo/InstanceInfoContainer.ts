/**
 * What an element is: its class and its facts, by categories that open and close. One pane a frontstage shows whichever element
 * was picked last.
 */
import { ButtonState, FontWeight } from "../../../framework/bridge/enums.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { nameButton } from "../../../framework/controls/localizedText.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiExpandableListView,
  MobileVylUiImageView,
  MobileVylUiListView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  MVC_REQUEST_LOCATE,
  MVC_REQUEST_SEARCH,
  ORVENDEL_MESSAGE_HideAttributeGroups,
  ORVENDEL_MESSAGE_ShowAttributeGroup,
} from "../../../gen/messages.ts";
import { OstrelUiSegmentedButton } from "../../../OstrelUi/widgets/OstrelUiSegmentedButton.ts";
import { getIcon } from "../../featureIcons.ts";
import { GPS } from "../../GPS.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { CommonGroupRow } from "../attributeGroups/groupRows.ts";
import { type AttributeGroup, colorOf } from "../attributeGroups/groups.ts";
import type { ManualEntryDialog } from "../attributeGroups/ManualEntryDialog.ts";
import { findDrawer } from "../drawers.ts";
import { setShown } from "../paneViews.ts";
import { CancelViewSearch, DrawerIndex } from "../search/constants.ts";
import { CommonGroupsListItemHeight, ListItemHeight } from "./constants.ts";
import { FormInfoContainer } from "./FormInfoContainer.ts";
import { PropertyHeader, PropertyRow } from "./propertyRows.ts";

/**
 * A section of the property list as the host sends it. `DisplayLabel` is what the user reads;
 * `Name` is the key under which a property's value is found. `CategoryName` serves here to
 * recognise the miscellaneous facts.
 */
interface Category {
  DisplayLabel?: string;
  CategoryName?: string;
  Properties?: readonly { DisplayLabel?: string; Name?: string }[];
}
/**
 * The element's facts by property name, and its title under `$JxClassLabel`.
 */
type Values = Readonly<Record<string, unknown>>;

/** The data of the message that brings an element. */
export interface ElementInfo {
  /**
   * Never examined here, just stored and sent back to the host, hence `unknown`.
   */
  MvcId?: unknown;
  Coord?: unknown;
  /** Of the highlight that concerns the element. 0 is none. */
  id?: number;
  /**
   * Taken over in the model viewer; other frontstages ignore them.
   */
  attribute_groups?: AttributeGroup[];
  instance?: { MvcIconKey?: string; Data?: Values; Headers?: readonly Category[] };
}

/**
 * The value stays as the host sent it and becomes text when its row is configured.
 */
interface Property {
  label?: string;
  value: unknown;
}

const propertyHeight = 52;
const iconSize = 26;
const buttonSize = 48;
const segmentWidth = 100;
/** Facts that belong to no category. */
const miscellaneous = "Miscellaneous";

/**
 * `UpdatePanelData` stores an element and gives the lists their counts; the lists then fetch rows
 * through the hooks, which look them up in `m_data`, `m_headers` and `m_attributeGroups` by index.
 * Arrays and counts therefore have to change together. Presses on a group go to the host as
 * messages without altering any marks; those change when `UpdatePanelGroupData` brings the result.
 */
export class InstanceInfoContainer extends MobileVylUiContainerView {
  /** By category. */
  declare m_data: Property[][];
  /**
   * Same order as `m_data`: entry n is the title of section n.
   */
  declare m_headers: unknown[];
  /** The element, as the host names it. */
  declare m_mvcId: unknown;
  declare m_coord: unknown;
  /**
   * 0 when no group is highlighted. Handed to the manual entry dialog, so that it knows the
   * present highlight.
   */
  declare m_hiliteId: number;
  /** What the element has in common with others. */
  declare m_attributeGroups: AttributeGroup[];
  /** In whose drawer it stands. */
  declare readonly m_frontstageId: string;
  declare readonly m_imageView: MobileVylUiImageView;
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_locateButton: MobileVylUiButton;
  declare readonly m_infoPicker: OstrelUiSegmentedButton;
  declare readonly m_attributeGroupsList: MobileVylUiListView;
  declare readonly m_listView: MobileVylUiExpandableListView;
  declare readonly m_formInfoContainer: FormInfoContainer;

  /**
   * Gives the hooks arrays to read before the first element has come.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_data = [];
    this.m_headers = [];
    this.m_mvcId = "";
    this.m_coord = "";
    this.m_hiliteId = 0;
    this.m_attributeGroups = [];
  }

  constructor() {
    super();
    // Fixed when the pane is built. It decides for good whether the pane shows groups, even if
    // another frontstage opens later.
    this.m_frontstageId = ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId() ?? "";
    this.Configure({
      id: "InstanceInfoContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "properties_light_24.png",
      drawerTooltip: OrvendelUi.l10n.Label_Details,
      drawerPriority: 0,
    });
    const { DrawerMarginTop, DrawerMarginLeft, DrawerMarginRight, SmallMargin, DrawerWidth } =
      LayoutScheme.current;

    const icon = new MobileVylUiImageView();
    // Stands in until the first element brings its own icon.
    icon.SetPath(new MobileVylUiResourcePath("empty.png"));
    icon.SetDimensions(iconSize, iconSize);
    icon.LeftTopCorner().Align(this.LeftTopCorner());
    icon.SetLeftInset(DrawerMarginLeft);
    icon.SetTopInset(DrawerMarginTop);
    this.AddView(icon);
    this.m_imageView = icon;

    const label = new MobileVylUiTextView();
    label.Configure({
      height: iconSize,
      text: { size: 18, weight: FontWeight.Bold, color: ColorScheme.current.DrawerForeground },
    });
    // Held at both sides, so the title gets the width that icon and margins leave.
    label.AlignLeftToRight(icon, SmallMargin);
    label.AlignTopToTop(icon);
    label.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(label);
    this.m_label = label;

    // The order matters from here on: the picker hangs below the locate button, the groups below
    // the picker and the property list below the groups. Each needs the field of the one before
    // it.
    this.m_locateButton = this._CreateLocateButton();
    this.m_infoPicker = this._CreateInfoPicker();

    const groups = new MobileVylUiListView();
    // Arrow functions, so that `this` in the hooks is the pane and not the list.
    groups.CreateItemView = () => this.CreateCommonGroupsItem();
    groups.ConfigureItemView = (row, position) =>
      this.ConfigureCommonGroupsItem(row as CommonGroupRow, position);
    // No height until an element has groups, which lets the property list begin right below the
    // picker.
    groups.Configure({ rowHeight: CommonGroupsListItemHeight, height: 0 });
    groups.AlignLeftToLeft(this);
    groups.AlignRightToRight(this);
    groups.AlignTopToBottom(this.m_infoPicker);
    this.AddView(groups);
    this.m_attributeGroupsList = groups;

    this.m_listView = this._CreateListView();
    const forms = new FormInfoContainer();
    forms.SetWidth(DrawerWidth);
    forms.AlignLeftToLeft(this);
    forms.AlignTopToBottom(this.m_infoPicker);
    forms.AlignBottomToBottom(this);
    this.AddView(forms);
    this.m_formInfoContainer = forms;
    // Comes after both pages are built, because the picker's callback shows and hides them through
    // their fields.
    this.m_infoPicker.SetSelectedSegment(0);
    // Inspections have a pane of their own: without a height nobody gets to their page here.
    this.m_infoPicker.SetSegmentHeight(0);
    this.m_infoPicker.Hide();
  }

  private _CreateLocateButton(): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({ id: "Locate", width: buttonSize, height: buttonSize, icon: { icon: "locate.png" } });
    nameButton(button, "TOOLTIP_ShowElement");
    // Passed without binding: the button has to be `this` when it runs, so the method can't use
    // the pane's fields.
    button.OnApplyStyle(this._OnApplyStyle);
    button.OnPressed(() => this.LocateBtnPress());
    button.AlignLeftToLeft(this.m_imageView);
    button.AlignTopToBottom(this.m_imageView, LayoutScheme.current.SmallMargin);
    this.AddView(button);
    return button;
  }
  /** Of the locate button, which is `this` here. */
  _OnApplyStyle(this: MobileVylUiView, state: ButtonState): void {
    const { DrawerActiveButton, DrawerInactiveButton } = ColorScheme.current;
    // Just the pressed state stands out; any other state, whatever it is, gets the inactive
    // colour.
    this.SetBackgroundColor(state === ButtonState.Pressed ? DrawerActiveButton : DrawerInactiveButton);
  }
  private _CreateInfoPicker(): OstrelUiSegmentedButton {
    const { Label_Details, Label_Inspections } = OrvendelUi.l10n;
    // The order of the titles is a contract with `OnInfoItemSelected`, which takes 0 for the
    // details and 1 for the inspections.
    const picker = new OstrelUiSegmentedButton([Label_Details, Label_Inspections], segmentWidth);
    picker.OnItemSelected = (index) => this.OnInfoItemSelected(index);
    picker.AlignLeftToLeft(this);
    picker.AlignTopToBottom(this.m_locateButton, LayoutScheme.current.SmallMargin);
    this.AddView(picker);
    return picker;
  }
  /**
   * Stretched between the groups and the bottom of the pane, so it gives up as much height as the
   * groups take.
   */
  private _CreateListView(): MobileVylUiExpandableListView {
    const list = new MobileVylUiExpandableListView();
    list.Configure({ rowHeight: propertyHeight, sectionHeaderHeight: ListItemHeight });
    list.CreateSectionHeaderView = () => this.CreateSectionHeader();
    list.ConfigureSectionHeaderView = (view, section) =>
      this.ConfigureSectionHeader(view as PropertyHeader, section);
    list.OnSectionExpanded = (view, section) => this.SectionExpanded(view as PropertyHeader, section);
    list.OnSectionCollapsed = (view, section) => this.SectionCollapsed(view as PropertyHeader, section);
    list.CreateItemView = () => this.CreateItem();
    list.ConfigureItemView = (view, position, section) =>
      this.ConfigureItem(view as PropertyRow, position, section);
    list.AlignLeftToLeft(this);
    list.AlignRightToRight(this);
    list.AlignTopToBottom(this.m_attributeGroupsList);
    list.AlignBottomToBottom(this);
    this.AddView(list);
    // A list that scrolls takes the pointer away, which is nothing to the drawer.
    this._ListenTo(list, "EPC", () => true);
    return list;
  }

  /**
   * Replaces everything known of the element before. What the message leaves out becomes empty or
   * 0, so nothing of the previous element remains.
   */
  UpdatePanelData(data: ElementInfo): void {
    const { MvcId, Coord, id, attribute_groups: groups, instance } = data;
    this.m_mvcId = MvcId;
    this.m_coord = Coord;
    this.m_hiliteId = id ?? 0;
    this.m_attributeGroups = this.m_frontstageId === "modelViewer" ? recordsOf(groups) : [];
    // The half row tells that there are more.
    const shownGroups = this.m_attributeGroups.length > 2 ? 2.5 : this.m_attributeGroups.length;
    // Two groups get two rows, five get 2.5 and are scrolled, and none gives a height of 0.
    this.m_attributeGroupsList.SetHeight(shownGroups * CommonGroupsListItemHeight);
    this.m_attributeGroupsList.SetItemCount(this.m_attributeGroups.length);
    this.m_imageView.SetPath(new MobileVylUiResourcePath(getIcon(instance?.MvcIconKey, "large")));
    this.m_label.SetText(toText(instance?.Data?.$JxClassLabel));
    this._ShowProperties(recordsOf(instance?.Headers), instance?.Data ?? {});
    // A new element starts on the details, whichever page was open.
    this.m_infoPicker.SetSelectedSegment(0);
  }
  /** All categories open, whatever the user has closed before. */
  private _ShowProperties(categories: readonly Category[], values: Values): void {
    const list = this.m_listView;
    // Both arrays are mapped from the same categories, which keeps titles and rows together. They
    // are filled before the list hears of any count, since its hooks read them.
    this.m_headers = categories.map(({ DisplayLabel }) => DisplayLabel);
    this.m_data = categories.map((category) => this.FilterPropertiesWithHeader(category, values));
    for (const [section, properties] of this.m_data.entries()) {
      list.SetItemCount(properties.length, section, true);
      list.ExpandSection(section, true);
    }
    // The header is left out when the miscellaneous facts are the sole category, as a title would
    // tell nothing. Two categories keep their headers, even if one is miscellaneous. The check of
    // the length comes first, so `categories[0]` is read only if it exists.
    const needsHeaders = categories.length !== 1 || categories[0].CategoryName !== miscellaneous;
    list.SetSectionHeaderHeight(needsHeaders ? ListItemHeight : 0);
    list.SetSectionCount(categories.length);
    // Otherwise the list could stay as far down as the last element was scrolled.
    list.m_listView.ScrollToTop();
  }
  /**
   * Despite the name a property isn't dropped for lack of a value: it keeps its row, with
   * undefined. With the values { H: 3 }, a property labelled "Height" and named "H" gives { label:
   * "Height", value: 3 }.
   */
  FilterPropertiesWithHeader(itemHeader: Category, instanceData: Values): Property[] {
    return recordsOf(itemHeader.Properties).map(({ DisplayLabel, Name }) => ({
      label: DisplayLabel,
      value: instanceData[Name ?? ""],
    }));
  }

  LocateBtnPress(): void {
    // Taken before the wait. If another element arrives while following is being stopped, the one
    // that was shown at the press is still located.
    const element = this.m_mvcId;
    // Following ends first, then the view's search, and then the host is asked to show the
    // element.
    GPS.StopFollowing().Then(() => {
      CancelViewSearch();
      MobileVyl.Messages.Send(new Message(MVC_REQUEST_LOCATE, element));
    });
  }

  // The list's hooks.

  CreateSectionHeader(): PropertyHeader {
    return new PropertyHeader();
  }
  ConfigureSectionHeader(view: PropertyHeader, section: number): void {
    view.m_title.SetText(toText(this.m_headers[section]));
  }
  SectionExpanded(headerView: PropertyHeader, _section: number): void {
    headerView.ShowExpanded(true);
  }
  SectionCollapsed(headerView: PropertyHeader, _section: number): void {
    headerView.ShowExpanded(false);
  }
  CreateItem(): PropertyRow {
    return new PropertyRow();
  }
  ConfigureItem(view: PropertyRow, position: number, section: number): void {
    // A section or position without data leaves the row as it is instead of throwing.
    const property = this.m_data[section]?.[position];
    if (!property) return;
    const value = toText(property.value);
    // The address is looked for in the finished text, so it matches what the row shows.
    view.ShowProperty(toText(property.label), value, this.GetUrl(value));
  }
  /** The address that the value begins with: all up to its first space. */
  GetUrl(value: string): string | null {
    // The scheme has to stand at the very start, in capitals or not; a text with an address
    // further in gives null. Nothing but a space ends the match, so a comma or a line break stays
    // part of it.
    return /^(https?|mt):\/\/[^ ]*/i.exec(value)?.[0] ?? null;
  }

  // What the element has in common with others. The host highlights it, and reports what it has done.

  CreateCommonGroupsItem(): CommonGroupRow {
    return new CommonGroupRow();
  }
  /**
   * Sets the handlers anew each time, since a row may stand for another group than before. They
   * remember the position, and look the group up there when pressed.
   */
  ConfigureCommonGroupsItem(rowView: CommonGroupRow, position: number): void {
    const group = this.m_attributeGroups[position];
    if (!group) return;
    const { ActiveText, InactiveText } = ColorScheme.current;
    // An id of 0 or null means no highlight and gives the inactive colour.
    const textColor = group.id ? ActiveText : InactiveText;
    rowView.groupLabel.SetText(toText(group.label));
    rowView.groupLabel.SetTextColor(textColor);
    rowView.groupColor.SetBackgroundColor(colorOf(group));
    rowView.attributeList.SetAttributes(group.attributes);
    rowView.attributeList.SetAttributeTextColor(textColor);
    rowView.tapOverlay.SetTooltip(toText(group.label));
    // The button that searches for the members is offered for a highlighted group only.
    setShown(rowView.groupMembers, group.selected === true);
    rowView.groupMembers.OnPressed(() => this.OnCommonGroupSearch(position));
    // `group.selected` is read at the press and not now. `UpdatePanelGroupData` changes the same
    // object, so the press goes by the latest mark.
    rowView.tapOverlay.OnPressGesture = () =>
      this.OnCommonGroupsColorButtonClicked(group.selected === true, position);
    rowView.tapOverlay.OnLongPressGesture = () => this.OnAttributeGroupLongPress(rowView, position);
  }
  /**
   * Works as a switch: a highlighted group is to be hidden, another one shown. The whole group
   * goes along as its definition, together with the element.
   */
  OnCommonGroupsColorButtonClicked(isHilited: boolean, position: number): void {
    const type = isHilited ? ORVENDEL_MESSAGE_HideAttributeGroups : ORVENDEL_MESSAGE_ShowAttributeGroup;
    const definition = this.m_attributeGroups[position];
    MobileVyl.Messages.Send(new Message(type, { instance_info: this.m_mvcId, definition, is_manual: false }));
  }
  /** The search pane shows what is found. */
  OnCommonGroupSearch(position: number): void {
    const group = this.m_attributeGroups[position];
    LOGE(`OnCommonGroupSearch=${JSON.stringify(group)}`);
    MobileVyl.Messages.Send(
      new Message(MVC_REQUEST_SEARCH, {
        action: "query",
        page_length: 1000,
        limit: false,
        noTextQuery: true,
        attribute_group: group,
        id: group.id ?? 0,
      }),
    );
    // The query has been sent by now. Without a drawer in the open frontstage it still runs, and
    // just the change of pane falls away.
    findDrawer()?.SelectDrawerItemAtIndex(DrawerIndex);
  }
  OnAttributeGroupLongPress(_rowView: CommonGroupRow, position: number): boolean {
    const dialog = ConfigurableUiManager.GetManager()
      .Frontstage()
      ?.GetControl<ManualEntryDialog>("manualEntryDialog");
    const group = this.m_attributeGroups[position];
    // Does nothing where the frontstage has no such dialog; the method returns true all the same.
    dialog?.ShowDialog(group, this.m_hiliteId, dialog.ValidationTypes.NumbersOnly);
    return true;
  }
  /** Marks the group that is highlighted. Those after it keep their marks. */
  UpdatePanelGroupData(instanceHilite?: AttributeGroup | null): void {
    // With groups A, B and C and a highlight labelled B, A is cleared, B takes the colour and id,
    // and the loop ends before C. With null, or a label that no group has, all are cleared. Of two
    // groups with the same label the first is marked.
    for (const group of this.m_attributeGroups) {
      const isHighlighted = instanceHilite != null && group.label === instanceHilite.label;
      group.selected = isHighlighted;
      // The pane's own background, so the colour field of a group without highlight can't be told
      // from the pane.
      group.color = isHighlighted ? instanceHilite.color : ColorScheme.current.DrawerBackground;
      group.id = isHighlighted ? instanceHilite.id : null;
      // Written on each pass, so it ends as the id of the marked group, or 0 if there is none.
      // Without groups it stays as it was.
      this.m_hiliteId = group.id ?? 0;
      if (isHighlighted) break;
    }
    // The marks have changed in the group objects alone; the rows take them over when they are
    // configured again.
    this.m_attributeGroupsList.Update();
  }

  // The other page.

  OnInfoItemSelected(index: number): void {
    // Two separate comparisons: any index but 0 and 1 would hide both pages.
    this.ToggleFormInfo(index === 1);
    this.ToggleInstanceInfo(index === 0);
  }
  ToggleFormInfo(show: boolean): void {
    setShown(this.m_formInfoContainer, show);
  }
  /**
   * Groups and properties make up one page and have to be switched together.
   */
  ToggleInstanceInfo(show: boolean): void {
    setShown(this.m_attributeGroupsList, show);
    setShown(this.m_listView, show);
  }
}
