/** Holds other controls and scrolls. A form's root is one, so that the keyboard needn't hide any of them. */
import { LOGE } from "../../../framework/bridge/log.ts";
import { MobileVylUiVerticalScrollView } from "../../../framework/ui.ts";
import { type FlowPanel, startFlow } from "../layout/flow.ts";
import { type FormElement, forControls, formContainer } from "./formElement.ts";

export class Panel extends formContainer(MobileVylUiVerticalScrollView, "Panel") implements FlowPanel {
  declare binding: unknown;
  declare IsFlow: boolean;
  declare ContentSpacing: number;
  declare ContentPadding: number;
  declare leftElement: FormElement | null;
  declare topElement: FormElement | null;
  declare tallestElement: FormElement | null;
  declare needsScrollPadding: boolean;
  /** Where the outermost child ends, when the children have fixed places. */
  declare m_rightMostPosition: number;
  /** Whether it is as wide as what it stands in. */
  declare m_fillsWidth: boolean;
  /** What it then leaves at either side. */
  declare m_sideGap: number;
  /** The form's own panel is at least that wide. */
  declare m_isRoot: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.binding = null;
    this.IsFlow = false;
    this.ContentSpacing = 0;
    this.ContentPadding = 0;
    this.leftElement = null;
    this.topElement = null;
    this.tallestElement = null;
    this.needsScrollPadding = false;
    this.m_rightMostPosition = 0;
    this.m_fillsWidth = false;
    this.m_sideGap = 0;
    this.m_isRoot = false;
  }

  OnLoad(): void {
    this._RunScripts(this.LoadEvents);
  }
  OnUnload(): void {
    this._RunScripts(this.UnloadEvents);
  }

  /** As wide as its outermost child needs, when those have fixed places. */
  _SetContentWidth(width: number): void {
    this.m_rightMostPosition = width;
    this._FitWidth((this.m_isRoot && this.m_builder?.m_formView?.GetWidth()) || this.absoluteWidth);
  }
  _FitWidth(room: number): void {
    const needed = Math.max(this.m_rightMostPosition, this.m_fillsWidth ? 0 : this.absoluteWidth);
    if (needed > room) this.SetWidth(needed);
    else if (this.m_fillsWidth) this.UnsetWidth();
    else if (this.m_isRoot) this.SetWidth(room);
  }

  GetPanelWidth(): number {
    const width = this.GetWidth();
    if (width > 0) return width;
    LOGE(`FormBuilder Panel.GetWidth returned ${width}, returning previous width of ${this.absoluteWidth}`);
    return this.absoluteWidth;
  }
  /** Lays the rows anew: for another width, or without what a rule has hidden. */
  ResetFlow(): void {
    this.absoluteWidth = this.GetPanelWidth();
    startFlow(this);
    forControls(this, (control) => {
      // Of a date, people see the picker that lies over its field on desktops.
      const seen = (control as { DatePicker?: FormElement | null }).DatePicker ?? control;
      // What doesn't follow the others lies on one of them.
      if (control.rowNumber === 0 || !seen.m_visible) return;
      const isPanel = control instanceof Panel;
      if (control.IsPercent) {
        control.absoluteWidth = (this.absoluteWidth * control.Width) / 100;
        if (!isPanel) control.absoluteWidth -= this.ContentSpacing;
      } else if (isPanel && control.m_fillsWidth) {
        control.absoluteWidth = this.absoluteWidth - 2 * control.m_sideGap;
      }
      this.m_builder?.LayoutInFlow(control, this);
    });
  }
}

/** Where controls follow one another, the others close up, or make room. */
export function showControl(control: FormElement, isShown: boolean): void {
  const { m_parent: parent, m_visible: wasShown } = control;
  if (isShown) control.Show();
  else control.Hide();
  if (isShown !== wasShown && parent instanceof Panel && parent.IsFlow) parent.ResetFlow();
}
