/** Drop-downs with a label, and the one of line styles: the element's pane and the tool palette have the same ones. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiDropDownControl,
  MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { ColorScheme as KitColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { setShown } from "../../controls/paneViews.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import type { LineStyle } from "../vocabulary.ts";

const pickerWidth = 128;
const optionHeight = 32;

export interface LabeledPicker {
  label?: MobileVylUiTextView;
  picker: MobileVylUiDropDownControl;
}

/** Small texts beside controls. */
export function createLabel(text: string): MobileVylUiTextView {
  const label = new MobileVylUiTextView();
  label.Configure({ text: { text, size: 16, color: ColorScheme.current.DrawerForeground } });
  label.GetWidthFromPlatformTarget();
  label.GetHeightFromPlatformTarget();
  return label;
}

/**
 * Puts a drop-down below the last view, or beside it. The hooks have the owner as `this`. `selected` also hears of the initial
 * choice; a position that there isn't leaves the drop-down empty.
 */
export function AddPicker<Owner>(
  owner: Owner,
  lastView: MobileVylUiView,
  labelText: string | null | undefined,
  create: (this: Owner, picker: MobileVylUiDropDownControl) => MobileVylUiView,
  configure: (this: Owner, picker: MobileVylUiDropDownControl, view: any, position: number) => unknown,
  selected: (this: Owner, picker: MobileVylUiDropDownControl, position: number) => unknown,
  position: number,
  count: number,
  opensUpwards?: boolean | null,
  isRightOfLastView = false,
): LabeledPicker {
  const { SmallMargin } = LayoutScheme.current;
  const container = lastView.GetParent() as MobileVylUiContainerView;
  const picker = new MobileVylUiDropDownControl();
  if (typeof opensUpwards === "boolean") picker.SetOpenUpwards(opensUpwards);
  picker.SetWidth(pickerWidth);
  picker.SetOptionHeight(optionHeight);
  picker.SetBackgroundColor(KitColorScheme.Light.PickerInactiveBackground);
  picker.OnCreateOptionView = () => create.call(owner, picker);
  picker.OnConfigureOptionView = (view, index) => configure.call(owner, picker, view, index);
  picker.OnOptionSelected = (index) => selected.call(owner, picker, index);
  picker.SetVisibleOptionRowsCount(count);
  picker.SetOptionCount(count);
  if (isRightOfLastView) picker.AlignTopToTop(lastView);
  else picker.AlignTopToBottom(lastView, SmallMargin);

  const label = labelText ? createLabel(labelText) : undefined;
  const leftmost = label ?? picker;
  if (isRightOfLastView) leftmost.AlignLeftToRight(lastView, SmallMargin);
  else leftmost.AlignLeftToLeft(container, SmallMargin);
  if (label) {
    picker.AlignLeftToRight(label, SmallMargin);
    label.VerticalAxisCenterline().Align(picker.VerticalAxisCenterline());
    container.AddView(label);
  }
  container.AddView(picker);
  if (position >= 0 && position < count) picker.SelectOption(position);
  return { label, picker };
}

/** Only in the open list, whose rows are placed before they are filled: the closed box is filled first. */
export const ShouldHighlightPickerItemView = (view: MobileVylUiView, isSelected: boolean): boolean =>
  isSelected && view.GetParent() !== null;

/** The colours of an option. The others leave the drop-down's own background and border to be seen. */
export function optionColors(isHighlighted: boolean): { background: number; foreground: number } {
  const { Light } = KitColorScheme;
  return isHighlighted
    ? { background: Light.PickerActiveBackground, foreground: Light.PickerActiveForeground }
    : { background: 0x00000000, foreground: Light.PickerInactiveForeground };
}

// Line styles. The owner keeps which one is current.

export interface LineStyleOwner {
  GetLineStyles(): readonly LineStyle[];
  /** Of the current one. */
  GetLineStyleIndex(): number;
  /** Hears only of other positions than the current one. */
  SetLineStyleIndex(position: number): void;
}

/** A built-in style has a number and a picture, a custom one its name. */
class LineStyleItem extends MobileVylUiContainerView {
  declare readonly number: MobileVylUiTextView;
  declare readonly icon: MobileVylUiIconView;
  declare readonly label: MobileVylUiTextView;

  constructor() {
    super();
    const { SmallMargin } = LayoutScheme.current;
    this.number = this._AddText();
    this.number.SetWidth(12);
    this.label = this._AddText();
    this.label.AlignRightToRight(this);
    const icon = new MobileVylUiIconView();
    icon.SetDimensions(64, 24);
    icon.AlignLeftToRight(this.number, SmallMargin);
    icon.VerticalAxisCenterline().Align(this.number.VerticalAxisCenterline());
    this.AddView(icon);
    this.icon = icon;
    // Touches are for the option that it stands in.
    this.SetDisablePointerEvents();
  }
  private _AddText(): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({ text: { size: 14, verticalAlignment: VerticalAlignment.Middle } });
    view.GetHeightFromPlatformTarget();
    view.AlignLeftToLeft(this, LayoutScheme.current.SmallMargin);
    view.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(view);
    return view;
  }

  ShowStyle({ id, name }: LineStyle, isHighlighted: boolean): void {
    const isBuiltIn = id < 8;
    const { background, foreground } = optionColors(isHighlighted);
    this.SetBackgroundColor(background);
    this.number.SetText(isBuiltIn ? name : "");
    this.label.SetText(isBuiltIn ? "" : name);
    for (const text of [this.number, this.label]) text.SetTextColor(foreground);
    if (isBuiltIn) this.icon.SetPath(new MobileVylUiResourcePath(`linestyle_${name}_64.png`));
    this.icon.SetIconColor(foreground);
    setShown(this.number, isBuiltIn);
    setShown(this.icon, isBuiltIn);
    setShown(this.label, !isBuiltIn);
  }
}

export function AddLineStylePicker(
  owner: LineStyleOwner,
  lastView: MobileVylUiView,
  opensUpwards?: boolean | null,
  isRightOfLastView = false,
  hasNoLabel = false,
): LabeledPicker {
  const labeled = AddPicker(
    owner,
    lastView,
    hasNoLabel ? null : OrvendelUi.l10n.LABEL_LineStyleColon,
    CreateLineStyleItem,
    ConfigureLineStyleItem,
    OnLineStyleSelected,
    owner.GetLineStyleIndex(),
    owner.GetLineStyles().length,
    opensUpwards,
    isRightOfLastView,
  );
  // Screen readers would else say nothing but "0".
  const name = () => owner.GetLineStyles()[owner.GetLineStyleIndex()]?.name ?? "";
  Object.assign(labeled.picker, { GetTooltip: () => `${OrvendelUi.l10n.LABEL_LineStyleColon} ${name()}` });
  return labeled;
}
export const CreateLineStyleItem = (): MobileVylUiView => new LineStyleItem();

export function ConfigureLineStyleItem(
  this: LineStyleOwner,
  _picker: MobileVylUiDropDownControl,
  view: LineStyleItem,
  position: number,
): void {
  const style = this.GetLineStyles()[position];
  const isCurrent = position === this.GetLineStyleIndex();
  if (style) view.ShowStyle(style, ShouldHighlightPickerItemView(view, isCurrent));
}
export function OnLineStyleSelected(
  this: LineStyleOwner,
  picker: MobileVylUiDropDownControl,
  position: number,
): void {
  if (position === this.GetLineStyleIndex()) return;
  this.SetLineStyleIndex(position);
  picker.ReloadOptions();
}
