/** Boxes that follow each other: edges, corners, middles, shares of a size, and one that follows a hidden view. */
import type { SampleScreen } from "./index.ts";

const gap = 8;

export const alignment: SampleScreen = (container, ui) => {
  // The view joins its parent before it is returned, so the Align calls that follow work on a view
  // already in the tree. Without a parent argument it goes into the container; the cells pass area
  // instead.
  const box = (id: string, r: number, g: number, b: number, parent = container) => {
    const view = new ui.MobileVylUiContainerView();
    parent.AddView(view);
    view.SetPlatformTargetId(id);
    view.SetBackgroundColor(r, g, b);
    return view;
  };

  const header = box("header", 38, 70, 110);
  header.SetHeight(56);
  header.AlignLeftToLeft(container);
  header.AlignRightToRight(container);
  header.AlignTopToTop(container);

  const side = box("side", 224, 231, 240);
  side.SetWidth(96);
  side.AlignTopToBottom(header);
  side.AlignBottomToBottom(container);

  // Cells of a grid, in percentages of the area that holds them.
  const area = box("area", 245, 246, 248);
  area.AlignLeftToRight(side, gap);
  area.AlignTopToBottom(header, gap);
  area.AlignRightToRight(container, gap);
  area.AlignBottomToBottom(container, gap);
  for (let i = 0; i < 9; i++) {
    // For i from 0 to 8 the red part runs from 120 to 216 and the blue one from 210 down to 114,
    // so both stay within 0 to 255.
    const cell = box(`cell ${i}`, 120 + i * 12, 170, 210 - i * 12, area);
    // Columns start at 2, 34.5 and 67 percent, rows likewise. Cell 4 gets left and top 34.5, and
    // 100 - 34.5 - 31 = 34.5 from the right and bottom. Each cell thus takes 31 percent, with 1.5
    // between neighbours and 2 at the outer edges.
    const left = (i % 3) * 32.5 + 2;
    const top = Math.floor(i / 3) * 32.5 + 2;
    cell.LeftTopCorner().Align(area.LeftTopCorner(), left, true, top, true);
    cell.RightBottomCorner().Align(area.RightBottomCorner(), 100 - left - 31, true, 100 - top - 31, true);
  }

  const middle = box("middle", 200, 60, 60);
  middle.SetDimensions(80, 80);
  // Half of 80, which makes the square a circle.
  middle.SetCornerRadius(40);
  middle.Midpoint().Align(area.Midpoint());

  const beside = box("beside", 60, 140, 80);
  beside.SetDimensions(40, 24);
  beside.LeftEdgeMidpoint().Align(middle.RightEdgeMidpoint(), gap);

  const hidden = box("hidden", 0, 0, 0, side);
  hidden.SetDimensions(48, 48);
  hidden.Midpoint().Align(side.Midpoint());
  hidden.Hide();
  const follower = box("follower", 230, 160, 40);
  follower.SetDimensions(48, 12);
  // The hidden view was given its size and place before, and follower takes its left and top from
  // them. The two have different parents: hidden lies in side, follower in the container.
  follower.AlignLeftToLeft(hidden);
  follower.AlignTopToBottom(hidden);

  const framed = box("framed", 255, 255, 255);
  framed.SetDimensions(64, 32);
  framed.SetBorderWidth(2, ui.enums.Borders.Bottom | ui.enums.Borders.Left);
  framed.SetBorderColor(200, 60, 60);
  framed.RightEdgeMidpoint().Align(header.RightEdgeMidpoint(), gap);
};
