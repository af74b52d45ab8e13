/**
 * How labels show values on a page that a host's script has registered as "PropertiesPage": as a list of properties, whose rows are
 * as high as their texts.
 */
import { ImageStretchMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContext,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { BasicTextButton } from "../../buttons/BasicTextButton.ts";
import { formatDateText } from "../../text/dates.ts";
import { isOn, toFormText } from "../data/values.ts";
import { readOnlyColors } from "../layout/styles.ts";
import { l10n } from "../texts.ts";
import type { Label } from "./Label.ts";

const iconSize = 20;
const iconRoom = 24;
const buttonWidth = 100;

export function isPropertySheet(presenter: MobileVylUiViewGroup | null): boolean {
  const page = MobileVylUiViewGroup.GetRegisteredViewGroupConstructor("PropertiesPage");
  return page !== undefined && presenter instanceof page;
}

export function showProperty(label: Label, dataType: string | undefined, value: unknown): void {
  if (dataType === "Boolean") {
    showBoolean(label, isOn(value));
    return;
  }
  const text = dataType === "Date" ? formatDateText(toFormText(value)) : toFormText(value);
  label.GetHeightFromPlatformTarget();
  if (!text) {
    label.SetText(l10n.LABEL_Empty);
    label.SetTextColor(readOnlyColors.text);
    label.SetTextVerticalAlignment(VerticalAlignment.Top);
    return;
  }
  label.SetText(text);
  label.SetTooltip(text);
  label.m_parent?.UnsetHeight();
  if (label.IsWpfPlatform()) label.EnableTextSelection();
  else offerCopy(label, text);
}

function showBoolean(label: Label, isTrue: boolean): void {
  const image = new MobileVylUiImageView();
  image.SetPath(new MobileVylUiResourcePath(isTrue ? "bool_true.png" : "bool_false.png"));
  image.SetImageStretchMode(ImageStretchMode.Fill);
  image.SetDimensions(iconSize, iconSize);
  image.AlignTopToTop(label);
  image.AlignLeftToLeft(label, -iconRoom);
  label.m_parent?._AddView(image);
  label.SetLeftInset(iconRoom);
  label.SetLocalizedText(isTrue ? "LABEL_Yes" : "LABEL_No", "OstrelUi");
}

/** A long press brings a button to copy the text. Only one stands there at a time: it goes at the next touch beside it. */
function offerCopy(label: Label, text: string): void {
  label.RegisterPlatformTargetLongPressGestureListener();
  label.OnLongPressGesture = () => {
    const button = new BasicTextButton(null, null, l10n.LABEL_Copy);
    button.SetWidth(buttonWidth);
    button.OnPressed(() => {
      MobileVylUiContext.GetContext().CopyText(text);
      button.Dismiss();
    });
    button.PresentForContext(label, MobileVylUiView.PresentForContextPosition.TopLeft, 0, undefined, true);
    return true;
  };
}
