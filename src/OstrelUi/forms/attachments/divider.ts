import { MobileVylUiContainerView } from "../../../framework/ui.ts";

const color = 0xc4c4c4ff | 0;

/** A line along the parent's lower edge. Whoever wants it adds it. */
export function createDivider(parent: MobileVylUiContainerView): MobileVylUiContainerView {
  const divider = new MobileVylUiContainerView();
  divider.SetBackgroundColor(color);
  divider.SetHeight(1);
  divider.LeftBottomCorner().Align(parent.LeftBottomCorner());
  divider.AlignRightToRight(parent);
  return divider;
}
