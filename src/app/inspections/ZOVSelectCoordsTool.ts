/**
 * Picks a place on the map: a bar over the picture, in which the host's tool runs meanwhile. Each tap moves the place, and "Done" hands
 * the last one over.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import type { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  ConfigurableUiControl,
  ConfigurableUiManager,
  type IConfigurableCreateInfo,
} from "../../framework/screens/index.ts";
import { type MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { unseenTime } from "../../framework/views/hastyPresses.ts";
import { joinOverlays } from "../../OstrelUi/dialogs/overlays.ts";
import { TorviskTextToolButton } from "../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbar } from "../../OstrelUi/torvisk/TorviskToolbar.ts";
import { fitTitle } from "./fitTitle.ts";
import { HasValue } from "./requests.ts";
import { zoomTo } from "./zoomTo.ts";

interface Point {
  x: number;
  y: number;
}
type OnSelected = (x: number, y: number) => unknown;
/** What has a place on the map. Works also have the one where people dig. */
export interface PlacedRecord {
  X_COORD?: number | null;
  Y_COORD?: number | null;
  SITE_X_COORD?: number | null;
  SITE_Y_COORD?: number | null;
}

const frontstageId = "zov_select_coords";
/** The host tells of a tap when the finger has left the map. */
const longestTap = 2 * unseenTime;
const hintHeight = 32;
const hintColor = 0x000000a0;
const white = 0xffffffff;

/** Opens the tool's screen over the one that is there. `setUp` gets the tool, and starts it. */
export function openCoordsTool(setUp: (tool: ZOVSelectCoordsTool) => unknown): void {
  const find = () => ConfigurableUiManager.GetManager().Frontstage(frontstageId);
  find().Open(undefined, true, () => {
    // Before the first time there was only a stand-in for the frontstage.
    const tool = find().GetControl<ZOVSelectCoordsTool>("selectCoordsTool");
    if (tool) setUp(tool);
  });
}

export class ZOVSelectCoordsTool extends ConfigurableUiControl {
  declare m_toolbar: TorviskToolbar;
  declare m_hint: MobileVylUiTextView;
  declare m_point: Point | null;
  declare m_callback: OnSelected | null;
  declare m_isDismissed: boolean;

  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options?: unknown) {
    super(info, container, options);
    const cancel = new TorviskTextToolButton(() => this.Dismiss(), "Cancel");
    const done = new TorviskTextToolButton(() => this.Dismiss(this.m_point), "Done");
    this.m_toolbar = new TorviskToolbar("Select Site Location", [cancel], [done], true);
    fitTitle(this.m_toolbar);
    this.m_toolbar.Attach(container);
    this._AddHint(container);
    this._ListenToMessages("ZOV.Message.Signal.CoordinatesChanged", (message) => this._OnPoint(message));
    this._UntilEnd(joinOverlays({ views: [this.m_toolbar], onBack: () => this.Dismiss() }));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_point = null;
    this.m_callback = null;
    this.m_isDismissed = false;
  }

  /** Until the first place is picked. */
  private _AddHint(container: MobileVylUiContainerView): void {
    const hint = new MobileVylUiTextView();
    hint.Configure({
      height: hintHeight,
      background: hintColor,
      text: {
        text: "Tap the place on the map, then Done.",
        size: 14,
        color: white,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    hint.SetDisablePointerEvents();
    hint.AlignTopToBottom(this.m_toolbar);
    hint.AlignLeftToLeft(container);
    hint.AlignRightToRight(container);
    container.AddView(hint);
    this.m_hint = hint;
  }

  private _OnPoint(message: Message): void {
    // The second tap of a double one was meant for the button that has led here. The device's clock may have been set back since.
    if (Math.abs(Date.now() - this.m_madeAt) < longestTap) return;
    const { x, y }: Partial<Point> = message.GetData() ?? {};
    if (this.m_isDismissed || !Number.isFinite(x) || !Number.isFinite(y)) return;
    this.m_point = { x, y } as Point;
    this.m_hint.Hide();
  }

  SetTitle(title: string): void {
    this.m_toolbar.SetTitle(title);
  }
  SetCoordsSelectedCallback(callback: OnSelected | null): void {
    this.m_callback = callback;
  }
  StartTool(): void {
    MobileVyl.StartTool({ toolId: "Orvendel.Tool.ZOV.Select" }).Catch(() => {});
  }
  /** Begins where the site is, or its works if nobody has placed the site yet. */
  Activate(site?: PlacedRecord | null, works?: PlacedRecord | null): void {
    const places = [
      [site?.X_COORD, site?.Y_COORD],
      [works?.SITE_X_COORD, works?.SITE_Y_COORD],
      [works?.X_COORD, works?.Y_COORD],
    ];
    const [x, y] = places.find((place) => place.every(HasValue)) ?? places[0];
    zoomTo(x ?? undefined, y ?? undefined, { checkBounds: true });
    this.StartTool();
  }

  /** Back to the screen beneath. Without a point nobody is told. */
  override Dismiss(point?: Point | null): void {
    if (this.m_isDismissed) return;
    this.m_isDismissed = true;
    const frontstage = this.GetFrontstage();
    frontstage?.Request("ExitTool");
    frontstage?.Close();
    if (point) this.m_callback?.(point.x, point.y);
  }
}
