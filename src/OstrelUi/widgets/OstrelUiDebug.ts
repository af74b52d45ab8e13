/**
 * For trying a page's layout on a device. `OstrelUiDebug.ShowControls(page)` puts two squares into its lower right corner: one drags
 * that corner, so that the page can be seen in other sizes, the other outlines every view.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../framework/ui.ts";

const size = 48;
const handleColors = { idle: 0xff000030, pressed: 0xff0000ff };
const outlineColors = { idle: 0x0000ff30, pressed: 0x0000ffff };
const outline = { color: 0xff00ffff, width: 1 };

type Colors = typeof handleColors;

interface Hooks {
  onDown?: () => void;
  onMove?: () => void;
  onUp: () => void;
  onCancel?: () => void;
}

/** What it is pressed for stays with it. */
function createSquare(colors: Colors, { onDown, onMove, onUp, onCancel }: Hooks): MobileVylUiContainerView {
  const square = new MobileVylUiContainerView();
  square.Configure({ width: size, height: size, background: colors.idle });
  // Builds one handler: it recolours the square unless the colour is null, runs the hook if there
  // is one, and returns true either way. Moves pass null, so the pressed colour set on the way
  // down lasts through a drag.
  const react = (color: number | null, hook?: () => void) => () => {
    if (color !== null) square.SetBackgroundColor(color);
    hook?.();
    return true;
  };
  square.OnPointerDown = react(colors.pressed, onDown);
  square.OnPointerMove = react(null, onMove);
  square.OnPointerUp = react(colors.idle, onUp);
  square.OnPointerCancel = react(colors.idle, onCancel);
  return square;
}

function forEachView(view: MobileVylUiView, call: (view: MobileVylUiView) => void): void {
  call(view);
  // The view comes before its children, and the list is copied so that a call which adds or
  // removes children can't disturb the loop.
  for (const child of [...view.m_views]) forEachView(child, call);
}

/** Each view gets its own border back. */
function createOutlineButton(page: MobileVylUiContainerView): MobileVylUiContainerView {
  const borders = new Map<MobileVylUiView, { color: number; width: number }>();
  const toggle = () => {
    // The map is also the switch: empty means the outlines are off. Turning them on always records
    // at least the page itself, so the next press finds entries and turns them off.
    if (borders.size > 0) {
      // A view destroyed while outlined is skipped, and one added meanwhile has no entry and is
      // not touched.
      for (const [view, border] of borders) if (!view.__destroyed) setBorder(view, border);
      borders.clear();
    } else {
      forEachView(page, (view) => {
        // The old border has to be read before the outline overwrites it, or the outline itself
        // would be put back later.
        borders.set(view, { color: view.GetBorderColor(), width: view.GetBorderWidth() });
        setBorder(view, outline);
      });
    }
  };
  // With only `onUp` given, a cancelled press just returns to the idle colour and toggles nothing.
  return createSquare(outlineColors, { onUp: toggle });
}
function setBorder(view: MobileVylUiView, { color, width }: { color: number; width: number }): void {
  view.SetBorderColor(color);
  view.SetBorderWidth(width);
}

function createReadout(): MobileVylUiTextView {
  const readout = new MobileVylUiTextView();
  readout.Configure({
    width: 128,
    height: size,
    background: 0x00000030,
    text: {
      size: 12,
      color: 0x000000ff,
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
    },
  });
  readout.Hide();
  return readout;
}

/** The page takes its new size when the handle is let go. */
function createResizeHandle(page: MobileVylUiContainerView, readout: MobileVylUiTextView) {
  // Looked up at each use, so the limits follow the container's current size.
  const screen = () =>
    MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView() as MobileVylUiContainerView;
  // A drag shifts only the handle while the page keeps its size, so the sum is the size the page
  // would get: 400 wide with the handle at -80 gives 320.
  const newWidth = () => page.GetWidth() + handle.m_xTranslation;
  const newHeight = () => page.GetHeight() + handle.m_yTranslation;
  const show = () => readout.SetText(`${Math.trunc(newWidth())} x${Math.trunc(newHeight())}`);
  // The handle is aligned to the page's corner, which moves with a resize. A translation left in
  // place would be added on top of that and counted again by the next drag.
  const putBack = () => {
    handle.SetXTranslation(0);
    handle.SetYTranslation(0);
    readout.Hide();
  };
  const handle = createSquare(handleColors, {
    onDown: () => {
      show();
      readout.Show();
    },
    onMove: () => {
      // Moves that arrive while no pointer is down must not change anything.
      if (!handle.m_pointerDown) return;
      // Growth stops at the container's edge: a page 400 wide in a container of 500 lets the
      // handle go at most 100 to the right.
      handle.SetXTranslation(Math.min(handle.m_xTranslation, screen().GetWidth() - page.GetWidth()));
      handle.SetYTranslation(Math.min(handle.m_yTranslation, screen().GetHeight() - page.GetHeight()));
      show();
    },
    onUp: () => {
      // The distances between the two lower right corners. They depend on the handle's
      // translation, so they are worked out before `putBack` sets it to 0. In a container 500
      // wide, a page of 400 dragged by -80 becomes 320 and gets 180.
      const right = screen().GetWidth() - newWidth();
      const bottom = screen().GetHeight() - newHeight();
      page.RightBottomCorner().Align(screen().RightBottomCorner(), right, false, bottom);
      putBack();
    },
    onCancel: putBack,
  });
  handle.SetDragOnPointerEvent();
  return handle;
}

export const OstrelUiDebug = {
  /** Anything but a page is left alone. */
  ShowControls(page: unknown): void {
    // A view group without a container view is passed over too.
    const container = page instanceof MobileVylUiViewGroup ? page.GetContainerView() : null;
    if (!container) return;
    const readout = createReadout();
    const handle = createResizeHandle(container, readout);
    const button = createOutlineButton(container);
    // Only the handle is tied to the page. The readout sits to its left and the button above it,
    // so both follow the handle when it is dragged or the page is resized.
    handle.RightBottomCorner().Align(container.RightBottomCorner());
    readout.RightTopCorner().Align(handle.LeftTopCorner());
    button.RightBottomCorner().Align(handle.RightTopCorner());
    for (const view of [handle, readout, button]) container.AddView(view);
  },
};
