/*
 * Builds a section from a header of fixed height, a box in it that takes the presses, and an
 * interior that hangs below. A press flips `m_expandState`; then the icon, the interior and the
 * section's own height are brought in line with it, and a hook is called last.
 * `m_interiorContainerHeight` carries the interior's height over the time that it is folded to 0.
 * The section's height is set in `UpdateHeight` alone, which goes by `m_expandState`.
 */
import { FontWeight } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { CreateResourceIconView } from "../../OstrelUi/icons.ts";
import { ColorScheme } from "../schemes.ts";

const headerHeight = 40;
const gap = 8;
const iconSize = 24;
const expandedIcon = "expand_box_minus.png";
const collapsedIcon = "expand_box_plus.png";

/** What opens and closes the section. Screen readers hear by its title what it is, and whether it is open. */
class SectionBox extends MobileVylUiContainerView {
  declare readonly m_section: CollapsibleSection;

  constructor(section: CollapsibleSection) {
    super();
    this.m_section = section;
  }
  /**
   * Reads the title when asked. The box is made before `m_sectionHeader` is set, so it can't be
   * asked until the section's constructor has got that far.
   */
  GetTooltip(): string {
    return this.m_section.m_sectionHeader.GetText();
  }
  IsExpanded(): boolean {
    return this.m_section.m_expandState;
  }
}

/**
 * A part of a panel that folds away under its title. Its owner fills the interior, and calls `UpdateHeight` when that has
 * another height.
 */
export class CollapsibleSection extends MobileVylUiContainerView {
  declare readonly m_headerContainer: MobileVylUiContainerView;
  /** What is pressed in the header. */
  declare readonly m_headerStateContainer: MobileVylUiContainerView;
  declare readonly m_headerState: MobileVylUiIconView;
  declare readonly m_sectionHeader: MobileVylUiTextView;
  declare readonly m_interiorContainer: MobileVylUiContainerView;
  declare m_interiorContainerHeight: number;
  declare m_expandState: boolean;

  /**
   * The fields are only declared, so no initialiser runs after `super()` that would overwrite what
   * is set here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_interiorContainerHeight = 0;
    this.m_expandState = true;
  }

  constructor(title: string, interiorContainer: MobileVylUiContainerView) {
    super();
    const { DrawerForeground, DrawerContextPane } = ColorScheme.current;
    const header = new MobileVylUiContainerView();
    header.Configure({ height: headerHeight, background: DrawerContextPane });
    this.m_headerContainer = header;

    const box = new SectionBox(this);
    box.SetDimensions(headerHeight, headerHeight);
    box.LeftEdgeMidpoint().Align(header.LeftEdgeMidpoint());
    box.RegisterPlatformTargetPressGestureListener();
    // Looks the method up at the press, so an override in a derived class is the one that runs.
    box.OnPressGesture = () => this.OnExpansionStateChanged();
    this.m_headerStateContainer = box;

    const icon = CreateResourceIconView(expandedIcon, DrawerForeground, iconSize, iconSize);
    icon.Midpoint().Align(box.Midpoint());
    // The icon lies over the middle of the box and would otherwise take the presses meant for it.
    icon.SetDisablePointerEvents();
    box.AddView(icon);
    this.m_headerState = icon;

    const text = new MobileVylUiTextView();
    text.Configure({
      height: 32,
      text: { text: title, color: DrawerForeground, size: 18, weight: FontWeight.Bold },
    });
    text.GetWidthFromPlatformTarget();
    text.LeftEdgeMidpoint().Align(box.RightEdgeMidpoint());
    this.m_sectionHeader = text;

    this.FillV([header], 0, 0, 0, null);
    this.AddView(box);
    this.AddView(text);
    // The same gap is counted in `UpdateHeight`; the two must change together.
    interiorContainer.AlignTopToBottom(header, gap);
    interiorContainer.AlignLeftToLeft(this, gap);
    interiorContainer.AlignRightToRight(this, gap);
    this.AddView(interiorContainer);
    this.m_interiorContainer = interiorContainer;
  }

  // Hooks.
  OnSectionExpanded(): void {}
  OnSectionCollapsed(): void {}

  OnExpansionStateChanged(): void {
    // Flipped first, because `UpdateHeight` chooses by it. `CollapseSection` called on its own
    // while this is true would hide the interior but leave the section at its full height.
    this.m_expandState = !this.m_expandState;
    if (this.m_expandState) this.ExpandSection();
    else this.CollapseSection();
  }

  /** Follows the interior, whose height it remembers for the next time that the section is opened. */
  UpdateHeight(): void {
    this.m_interiorContainerHeight = this.m_interiorContainer.GetHeight();
    // An interior of 75 makes 40 + 8 + 75 = 123 when open; folded, 40 is left, without the gap.
    this.SetHeight(this.m_expandState ? headerHeight + gap + this.m_interiorContainerHeight : headerHeight);
  }

  ExpandSection(): void {
    this.m_headerState.SetPath(new MobileVylUiResourcePath(expandedIcon));
    // Folding left the interior at 0. Its height has to be back before `UpdateHeight` measures it,
    // or 0 would be remembered.
    this.m_interiorContainer.SetHeight(this.m_interiorContainerHeight);
    this.m_interiorContainer.Show();
    this.UpdateHeight();
    this.OnSectionExpanded();
  }
  CollapseSection(): void {
    this.m_headerState.SetPath(new MobileVylUiResourcePath(collapsedIcon));
    // While the interior still has its height.
    this.UpdateHeight();
    this.m_interiorContainer.Hide();
    this.m_interiorContainer.SetHeight(0);
    this.OnSectionCollapsed();
  }
}
