/**
 * A list of sections that open and close. To the list inside, a closed section has no items; their real number is kept
 * here. Screens are told each section's state with its header view, so that the header can show it.
 */
import { Exception } from "../bridge/globals.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiSectionListView } from "./MobileVylUiSectionListView.ts";

/** The host gives a header view to one section after the other. */
interface HeaderState {
  /** The one it shows. */
  section: number;
  /** What the screen was last told with this view, so what the view looks like. */
  isExpanded: boolean;
}

export class MobileVylUiExpandableListView extends MobileVylUiContainerView {
  // What a section's status may be. Below 0 it is open.
  static readonly StatusExpandedNotified = -3;
  static readonly StatusExpandedNeedsNotification = -2;
  static readonly StatusExpanded = -1;
  static readonly StatusCollapsed = 1;
  static readonly StatusCollapsedNeedsNotification = 2;
  static readonly StatusCollapsedNotified = 3;

  // By section.
  declare m_sectionCounts: number[];
  declare m_sectionStatus: number[];
  declare m_sectionHeaderViews: Array<MobileVylUiView | null>;
  declare m_toggleSectionOnHeaderPressGesture: boolean;
  declare m_listView: MobileVylUiSectionListView;
  declare m_headerStates: WeakMap<MobileVylUiView, HeaderState>;

  constructor() {
    super();
    const list = new MobileVylUiSectionListView();
    this.m_listView = list;
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, position, section) => this.ConfigureItemView(view, position, section);
    list.CreateSectionHeaderView = () => this._CreateHeader();
    list.ConfigureSectionHeaderView = (view, section) => this._ConfigureHeader(view, section);
    // Else the host asks for the header of a section of which no screen has heard.
    list.SetSectionCount(0, true);
    this.AddView(list);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_sectionCounts = [];
    this.m_sectionStatus = [];
    this.m_sectionHeaderViews = [];
    this.m_toggleSectionOnHeaderPressGesture = true;
    this.m_headerStates = new WeakMap();
  }

  // Hooks for screens.

  OnSectionExpanded(_headerView: MobileVylUiView, _section: number): void {}
  OnSectionCollapsed(_headerView: MobileVylUiView, _section: number): void {}
  CreateItemView(): MobileVylUiView {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureItemView(_view: MobileVylUiView, _position: number, _section: number): void {}
  CreateSectionHeaderView(): MobileVylUiView {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureSectionHeaderView(_view: MobileVylUiView, _section: number): void {}

  // Headers.

  private _CreateHeader(): MobileVylUiView {
    const header = this.CreateSectionHeaderView();
    if (!this.m_toggleSectionOnHeaderPressGesture) return header;
    // For hosts that tell screen readers of it. Nothing pops up.
    const isExpanded = () => this.m_headerStates.get(header)?.isExpanded ?? false;
    Object.assign(header, { IsExpanded: isExpanded, HasChildren: () => true });
    header.RegisterPlatformTargetPressGestureListener();
    header.OnPressGesture = () => {
      const shown = this.m_headerStates.get(header);
      if (shown && !this.__destroyed) this.ToggleSection(shown.section);
      return false;
    };
    return header;
  }
  private _ConfigureHeader(header: MobileVylUiView, section: number): void {
    const isExpanded = this.m_headerStates.get(header)?.isExpanded ?? false;
    this.m_sectionHeaderViews[section] = header;
    this.m_headerStates.set(header, { section, isExpanded });
    this.ConfigureSectionHeaderView(header, section);
    // A section that was never toggled says nothing, unless the view still looks like another one that is open.
    if (this.m_sectionStatus[section] !== Class.StatusCollapsed) this._Announce(header, section);
    else if (isExpanded) this._Tell(header, section);
  }
  /** Tells the screen how the section is, and remembers that it knows. */
  private _Announce(header: MobileVylUiView, section: number): void {
    this._Tell(header, section);
    this.m_sectionStatus[section] = this.IsSectionExpanded(section)
      ? Class.StatusExpandedNotified
      : Class.StatusCollapsedNotified;
  }
  private _Tell(header: MobileVylUiView, section: number): void {
    const isExpanded = this.IsSectionExpanded(section);
    const state = this.m_headerStates.get(header);
    if (state) state.isExpanded = isExpanded;
    if (isExpanded) this.OnSectionExpanded(header, section);
    else this.OnSectionCollapsed(header, section);
  }

  // Opening and closing.

  IsSectionExpanded(section: number): boolean {
    return this.m_sectionStatus[section] < 0;
  }
  ExpandSection(section: number, suppressPlatformTargetUpdate = false): void {
    this._SetExpanded(section, true, suppressPlatformTargetUpdate);
  }
  CollapseSection(section: number, suppressPlatformTargetUpdate = false): void {
    this._SetExpanded(section, false, suppressPlatformTargetUpdate);
  }
  ToggleSection(section: number, suppressPlatformTargetUpdate = false): void {
    this._SetExpanded(section, !this.IsSectionExpanded(section), suppressPlatformTargetUpdate);
  }
  private _SetExpanded(section: number, expanded: boolean, suppressPlatformTargetUpdate: boolean): void {
    if (this.IsSectionExpanded(section) === expanded) return;
    this.m_sectionStatus[section] = expanded
      ? Class.StatusExpandedNeedsNotification
      : Class.StatusCollapsedNeedsNotification;
    // It may show another section by now. The host's reload fills it again.
    const header = this.m_sectionHeaderViews[section];
    if (header) this._Announce(header, section);
    this.m_listView.SetItemCount(
      expanded ? this.m_sectionCounts[section] : 0,
      section,
      suppressPlatformTargetUpdate,
    );
  }
  /** Of headers made from now on. */
  SuppressToggleSectionOnHeaderPressGesture(): void {
    this.m_toggleSectionOnHeaderPressGesture = false;
  }

  // Counts.

  /** New sections are closed and empty. */
  SetSectionCount(count: number, suppressPlatformTargetUpdate = false): void {
    this._GrowTo(count);
    for (const list of [this.m_sectionCounts, this.m_sectionStatus, this.m_sectionHeaderViews])
      list.length = count;
    this.m_listView.SetSectionCount(count, suppressPlatformTargetUpdate);
  }
  private _GrowTo(count: number): void {
    while (this.m_sectionCounts.length < count) this.m_sectionCounts.push(0);
    while (this.m_sectionStatus.length < count) this.m_sectionStatus.push(Class.StatusCollapsed);
    while (this.m_sectionHeaderViews.length < count) this.m_sectionHeaderViews.push(null);
  }
  GetSectionCount(): number {
    return this.m_listView.GetSectionCount();
  }
  /** May come before the section count. */
  SetItemCount(count: number, section: number, suppressPlatformTargetUpdate = false): void {
    this._GrowTo(section + 1);
    this.m_sectionCounts[section] = count;
    const shown = this.IsSectionExpanded(section) ? count : 0;
    this.m_listView.SetItemCount(shown, section, suppressPlatformTargetUpdate);
  }
  /** 0 for a closed section. */
  GetItemCount(section: number): number {
    return this.m_listView.GetItemCount(section);
  }

  // The list inside.

  SetRowHeight(height: number): void {
    this.m_listView.SetRowHeight(height);
  }
  GetRowHeight(): number {
    return this.m_listView.GetRowHeight();
  }
  SetSectionHeaderHeight(height: number): void {
    this.m_listView.SetSectionHeaderHeight(height);
  }
  GetSectionHeaderHeight(): number {
    return this.m_listView.GetSectionHeaderHeight();
  }
  Update(): void {
    this.m_listView.Update();
  }
  FlashScrollIndicators(): void {
    this.m_listView.FlashScrollIndicators();
  }
  override GetViewForFocus(): MobileVylUiView {
    return this.m_listView;
  }

  override _OnDestroy(): void {
    if (this.__destroyed) return;
    this.m_sectionCounts = [];
    this.m_sectionStatus = [];
    this.m_sectionHeaderViews = [];
    super._OnDestroy();
  }
}

const Class = MobileVylUiExpandableListView;
