/** The chain's link for how a form looks: places and sizes, rows that follow the width, styles, and the way round the keyboard. */
import { LOGE, LOGW } from "../../../framework/bridge/log.ts";
import { mobilevyl } from "../../../framework/bridge/nameSpace.ts";
import { MobileVylUiContext, MobileVylUiTextInputView } from "../../../framework/ui.ts";
import type { ElementDefinition, ElementEntry, StyleGroup } from "../data/definition.ts";
import { createTable, isBinding, readNumeral } from "../data/values.ts";
import { type FormElement, forControls } from "../elements/formElement.ts";
import type { LabeledControl } from "../elements/LabeledControl.ts";
import { Panel } from "../elements/Panel.ts";
import type { TextField } from "../elements/TextField.ts";
import { type FlowPanel, placeInFlow } from "../layout/flow.ts";
import { alignShare, CorrectPositioning, type FormParent, readPlace } from "../layout/geometry.ts";
import {
  convertHtmlColorCodeToHexadecimal,
  MergeStyles,
  showBox,
  showText,
  toColor,
} from "../layout/styles.ts";
import { FormRules } from "./FormRules.ts";

const flowLayout = 1;
const defaultGap = 10;
/** Borders of controls would be cut off at a labelled control's edge. */
const clippingAllowance = { android: 5, wpf: 6 };
const scrollBarHeight = 15;
const rowGap = 12;
const sheetRowHeight = 200;
const subSectionEnd = "SubSectionEnd";

export class FormLayout extends FormRules {
  isPhone = true;
  m_styleGroups: Record<string, StyleGroup | undefined> = createTable();
  /** Lines that end a section, to be placed below it once its texts are there. */
  m_subSectionEnds: FormElement[] = [];
  m_flowRowNumber = 0;
  /** The longest label of each row, where values are shown as a list of properties. */
  m_flowRowDic: Record<number, FormElement | undefined> = {};
  /** The text control that has the keyboard. */
  m_selectedInput: (FormElement & Partial<Pick<TextField, "DontResetScroll">>) | null = null;
  /** Where the form stood before the keyboard pushed it up. */
  m_scrolledFrom: number | null = null;

  // Styles.

  ApplyStyle(element: FormElement, styleName?: string | null, parentStyle?: StyleGroup | null): void {
    const style = this.GetStyle(styleName, parentStyle);
    if (!style) return;
    element.Style = style;
    if (styleName === subSectionEnd) {
      this.#MakeLine(element, style);
      return;
    }
    showBox(element, style);
    showText(element.formControlType === "Button" ? this._GetLabelOf(element) : element, style);
  }
  private _GetLabelOf(element: FormElement) {
    return (element as FormElement & { GetLabelView?(): FormElement | null }).GetLabelView?.() ?? null;
  }
  #MakeLine(element: FormElement, style: StyleGroup): void {
    const color = toColor(style.BorderColor);
    if (color !== undefined) element.SetBackgroundColor(color);
    element.SetTopOffset(element.m_height);
    element.SetHeight(1);
    this.m_subSectionEnds.push(element);
  }
  /** None when neither the name nor the parent gives one. */
  GetStyle(styleName?: string | null, parentStyle?: StyleGroup | null): StyleGroup | null {
    if (!styleName) return parentStyle ?? null;
    const group = this.m_styleGroups[styleName];
    if (group) return MergeStyles(parentStyle, group);
    LOGW(`Control asked for ${styleName} but it isn't defined`);
    return parentStyle ?? null;
  }
  MergeStyles(parentStyle: StyleGroup | null | undefined, childStyle: StyleGroup): StyleGroup {
    return MergeStyles(parentStyle, childStyle);
  }
  convertHtmlColorCodeToHexadecimal(color: string | number): string | number {
    return convertHtmlColorCodeToHexadecimal(color);
  }

  // Places.

  CorrectPositioning(definition: ElementDefinition): void {
    CorrectPositioning(definition);
  }

  /** What every control but a panel needs once it is made: its place, id, style and scripts. Gives the id. */
  BuildControl(element: FormElement, definition: ElementDefinition, parent: FormParent): string {
    if (!isBinding(definition.Binding)) {
      definition.Binding = this.m_usesFormLevelBindings
        ? this.m_bindingDic[definition.ElementId ?? ""]
        : null;
    }
    const { left, top, width, height, isPercent } = readPlace(definition);
    if (isPercent) {
      element.IsPercent = true;
      element.Width = width;
      element.absoluteWidth = ((parent.absoluteWidth ?? 0) * width) / 100 - (parent.ContentSpacing ?? 0);
      alignShare(element, parent, left < 100 ? left : 0, width);
    } else {
      element.absoluteWidth = width;
      element.SetWidth(width);
      if (!parent.IsFlow) element.AlignLeftToLeft(parent, left);
    }
    element.SetHeight(height + this.#GetAllowance(element));
    const id = this.SetId(element, definition.ElementId, definition.Name);
    if (parent.IsFlow) this.LayoutInFlow(element, parent as FlowPanel);
    else element.AlignTopToTop(parent, top);
    this.ApplyStyle(element, definition.StyleGroup, parent.Style);
    this.AttachScripts(element, definition);
    element.Binding = (definition.Binding as string | undefined) ?? null;
    return id;
  }
  #GetAllowance(element: FormElement): number {
    if (element.formControlType !== "LabeledControl") return 0;
    if (element.IsWpfPlatform()) return clippingAllowance.wpf;
    return element.IsAndroidPlatform() ? clippingAllowance.android : 0;
  }

  BuildPanel(definition: ElementDefinition, parent: FormParent): Panel {
    const panel = new Panel(this._Self);
    panel.IsFlow = readNumeral(definition.LayoutType) === flowLayout;
    if (panel.IsFlow) {
      panel.ContentSpacing = readNumeral(definition.ContentSpacing) ?? defaultGap;
      panel.ContentPadding = readNumeral(definition.ContentPadding) ?? defaultGap;
    }
    this.SetId(panel, definition.ElementId);
    this.#PlacePanel(panel, definition, parent);
    this.ApplyStyle(panel, definition.StyleGroup, parent.Style);
    panel.binding = definition.Binding ?? null;
    const { Children: children } = definition;
    if (Array.isArray(children)) panel.needsScrollPadding = this.NeedsScrollPadding(children);
    if (children) this._Self.BuildForm(Array.isArray(children) ? children : [children], panel);
    panel.SetOnPressGesture(() => this.#OnPanelPressed());
    this.AttachScripts(panel, definition);
    return panel;
  }
  /** Panels also hear of presses on their texts, which want the keyboard. */
  #OnPanelPressed(): void {
    const pressed = mobilevyl.s_views.get(MobileVylUiContext.GetContext().GetPointerDownTargetId());
    if (!(pressed instanceof MobileVylUiTextInputView)) this.BlurInputs();
  }
  #PlacePanel(panel: Panel, definition: ElementDefinition, parent: FormParent): void {
    const { left, top, width, height, isPercent } = readPlace(definition);
    const parentWidth = parent.absoluteWidth ?? 0;
    panel.m_fillsWidth = width === 0;
    panel.m_isRoot = !panel.m_fillsWidth && !isPercent && parent === this.m_formView;
    if (panel.m_fillsWidth) {
      panel.m_sideGap = left;
      panel.absoluteWidth = parentWidth - 2 * left;
      panel.AlignRightToRight(parent, left);
      panel.AlignLeftToLeft(parent, left);
    } else if (isPercent) {
      panel.IsPercent = true;
      panel.Width = width;
      panel.absoluteWidth = (parentWidth * width) / 100;
      alignShare(panel, parent, left <= 100 ? left : 0, width);
    } else {
      panel.absoluteWidth = width;
      panel.SetWidth(width);
      if (!parent.IsFlow) panel.SetLeftPosition(left);
    }
    if (height === 0) {
      panel.AlignTopToTop(parent, top);
      panel.AlignBottomToBottom(parent, top);
    } else {
      panel.SetHeight(height);
      if (!parent.IsFlow) panel.SetTopPosition(top);
    }
    if (parent.IsFlow) this.LayoutInFlow(panel, parent as FlowPanel);
  }

  LayoutInFlow(element: FormElement, panel: FlowPanel): void {
    if (placeInFlow(panel, element)) this.m_flowRowNumber += 1;
    element.rowNumber = this.m_flowRowNumber;
  }

  /** After the form's area has changed its size. */
  ResetFlow(): void {
    const panels = Object.values(this.m_elementDic).filter((element) => element instanceof Panel);
    // What has its place would only be told it again. A panel tells those in it their new width.
    const changed = new Set(panels.filter((panel) => panel.GetWidth() !== panel.absoluteWidth));
    for (const panel of panels) {
      if (!panel.IsFlow) this.#FitPanel(panel);
      else if (changed.has(panel)) panel.ResetFlow();
    }
  }
  /** Children at fixed places keep them; the panel reaches to the last one, and as far as what it stands in. */
  #FitPanel(panel: Panel): void {
    if (panel.m_fillsWidth || panel.m_isRoot) panel._FitWidth(panel.m_parent?.GetWidth() ?? 0);
    // Some platforms misplace a scrolled one after a turn.
    if (panel.IsIosPlatform() && panel.GetScrollOffset() !== 0) panel.ScrollToVerticalOffset(0);
  }

  /** Whether a desktop's scroll bar will take some of the width: only they have one. */
  NeedsScrollPadding(children: readonly ElementEntry[]): boolean {
    if (!MobileVylUiContext.GetContext().IsWpfPlatform()) return false;
    let width = 0;
    let height = 0;
    for (const [definition] of children.map(Object.values)) {
      width += readNumeral(definition.Width) ?? 0;
      if (width < 100) continue;
      height += readNumeral(definition.Height) ?? 0;
      width = readNumeral(definition.Width) ?? 0;
    }
    return height + scrollBarHeight > (this.m_parent?.GetHeight() ?? 0);
  }

  /** Where values are shown as a list of properties, a row begins below the longest text of the row before. */
  RealignElements(label: FormElement & { GetText(): string }): void {
    const control = label.m_parent as unknown as LabeledControl;
    const row = control.rowNumber;
    const longest = this.m_flowRowDic[row] as typeof label | undefined;
    if (!longest || label.GetText().length > longest.GetText().length) this.m_flowRowDic[row] = label;
    this.#PlaceBelowRow(control, row - 1);
    control.SetHeight(control.absoluteWidth || sheetRowHeight);
  }
  #PlaceBelowRow(element: FormElement, row: number): void {
    const above = this.m_flowRowDic[row];
    if (above) element.AlignTopToBottom(above, rowGap);
  }
  _RealignSubSectionEnds(): void {
    for (const line of this.m_subSectionEnds) {
      if (line.rowNumber > 1) this.#PlaceBelowRow(line, line.rowNumber - 1);
    }
  }

  /** The height that a table's header, footer or row needs for what stands in it. On a phone that may be several lines. */
  calculateMaxHeight(container: FormParent): number {
    const lines = new Map<number, number>();
    // What doesn't follow the others lies on one of them.
    forControls(container, ({ rowNumber, m_height }) => {
      if (rowNumber > 0) lines.set(rowNumber, Math.max(lines.get(rowNumber) ?? 0, m_height));
    });
    const heights = [...lines.values()].reduce((sum, height) => sum + height, 0);
    const gaps = Math.max(lines.size - 1, 0) * (container.ContentSpacing ?? 0);
    return heights + gaps + 2 * (container.ContentPadding ?? 0);
  }

  // The keyboard, where the host doesn't scroll by itself.

  OnKeyboardShow(width: number, height: number): void {
    this._CallLater(() => this.#ShowAboveKeyboard(Math.min(width, height)), 5);
  }
  #ShowAboveKeyboard(keyboardHeight: number): void {
    const input = this.m_selectedInput;
    const panel = this._GetRootPanel();
    if (!input || !panel) {
      LOGE("no selected input");
      return;
    }
    const bottom = input.GetTopPositionRelativeToScreen() + input.GetHeight();
    const free = MobileVylUiContext.GetContext().GetDeviceScreenHeight() - keyboardHeight;
    const offset = panel.GetScrollOffset();
    if (free >= bottom) return;
    this.m_scrolledFrom = offset;
    panel.ScrollToVerticalOffset(offset + bottom - free);
  }
  OnKeyboardHide(): void {
    if (this.m_selectedInput && !this.m_selectedInput.DontResetScroll) this._ScrollBack();
  }
  /** To where the form stood before the keyboard came. */
  _ScrollBack(): void {
    if (this.m_scrolledFrom === null) return;
    this._GetRootPanel()?.ScrollToVerticalOffset(this.m_scrolledFrom);
    this.m_scrolledFrom = null;
  }
  /** The form's first panel, which scrolls. */
  _GetRootPanel(): Panel | null {
    const root = this.m_formView?.GetViews()[0];
    return root instanceof Panel ? root : null;
  }
}
