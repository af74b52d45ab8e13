/**
 * What lies over the model while one walks through it: sticks to go and to look around, a slider to rise and sink, and what the
 * host tells of the eye's place. A switcher leads to selecting elements and back.
 */
import { Corners, OrientationMode } from "../../framework/bridge/enums.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  ConfigurableUiControl,
  ConfigurableUiManager,
  type IConfigurableCreateInfo,
  type VylViewportControl,
} from "../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
} from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { DeviceIsPhone } from "../device.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { Analytics } from "../services/Analytics.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import type { SpringControl } from "../torvisk/SpringControl.ts";
import { TorviskIconButton } from "../torvisk/TorviskIconButton.ts";
import { TorviskJoystick } from "../torvisk/TorviskJoystick.ts";
import { TorviskSlider } from "../torvisk/TorviskSlider.ts";
import { ElevationIndicatorViewWpf } from "./ElevationIndicatorViewWpf.ts";
import { OstrelUiCompassView } from "./OstrelUiCompassView.ts";
import { type ElevationIndicator, OstrelUiElevationIndicatorView } from "./OstrelUiElevationIndicatorView.ts";
import { OstrelUiEyeView } from "./OstrelUiEyeView.ts";
import { WalkTopDrawerItem } from "./WalkTopDrawerItem.ts";
import { OstrelUiWalkUtils } from "./walkButtonStyle.ts";
import { steerElevation, steerLook, steerTravel } from "./walkSteering.ts";

/**
 * Compare modes with ===, since walking is 0 and would pass for "no mode" in a truth test. Before
 * the first DoWalk the mode is undefined, which equals neither.
 */
const MODE_WALK = 0;
const MODE_SELECT_ELEMENTS = 1;

/** Where the switcher stands: below the main button. */
const BACKBUTTON_OFFSET = 88;
const EDGE_OFFSET = 8;

/**
 * The tooltips are read from here when the buttons are built, so a text that changes later doesn't
 * reach buttons that already stand.
 */
const WalkUi = {
  l10n: englishTexts("Tools", ["TOOL_TOOLTIP_Walk", "TOOL_TOOLTIP_Selection", "WALK_TurnWithDeviceLabel"]),
};

/** The drawers of the walk screen, as far as they are needed here. */
interface Drawer extends ConfigurableUiControl {
  Open(): unknown;
  Close(): unknown;
  InsertDrawerItemAtIndex(view: MobileVylUiContainerView, index: number): void;
}

const frontstage = (id: string) => ConfigurableUiManager.GetManager().Frontstage(id);
/**
 * The result may be missing, so callers go on with `?.`. It is looked up anew on each call and not
 * kept.
 */
const viewportOf = (frontstageId: string) =>
  frontstage(frontstageId).GetControl<VylViewportControl>("vylView");
const startTool = (toolId: string) => MobileVyl.StartTool({ toolId });
/**
 * This starts a tool like the other helpers do, so where another tool is to follow, that one must
 * be started after it.
 */
const clearSelection = () => startTool("Ostrel.Tool.ClearSelection");
const startWalkTool = () => startTool("VylPlatform.Tool.View.WalkMobile");

function createImage(name: string): MobileVylUiImageView {
  const image = new MobileVylUiImageView();
  image.SetPath(new MobileVylUiResourcePath(name));
  return image;
}

/**
 * The pane is always in one of two modes once built. DoWalk and DoSelectElements switch between
 * them, each returning early if its mode already holds. The walking controls are built once on a
 * base plate and then only hidden and shown, while the switcher sits on the pane itself and so
 * stays in both modes. Steering goes out through the functions given to the sticks and the slider;
 * the eye's place comes back through OnWalkInfo, and sizes come through OnLayout.
 */
export class OstrelUiWalkControlPane extends ConfigurableUiControl {
  /** Where the viewport ends its turning with the device when walking ends. */
  static VylViewMainFrontstageId = "3dModel";

  declare readonly m_walkContainer: MobileVylUiContainerView;
  // Null where the screen has none.
  declare readonly topDrawerControl: Drawer | null;
  declare readonly rightDrawerControl: Drawer | null;
  /**
   * True until elements are first selected. It decides which walk tool a desktop starts and
   * whether the start of selecting is announced.
   */
  declare firstTime: boolean;
  declare m_mode: number | undefined;
  declare walkSelectSwitcher: MobileVylUiContainerView | null;
  declare walkButton: MobileVylUiButton | null;
  declare selectElementsButton: MobileVylUiButton | null;

  /** Holds all that belongs to walking. */
  declare basePlate: MobileVylUiContainerView | null;
  /**
   * The two sticks and the slider get no default: they are undefined until AddWalkControls has
   * run.
   */
  declare travelJoystick: TorviskJoystick;
  declare viewJoystick: TorviskJoystick;
  declare elevationSlider: TorviskSlider;
  declare elevationIndicator: ElevationIndicator | null;
  declare compass: OstrelUiCompassView | null;
  declare eye: OstrelUiEyeView | null;
  /** Beside the eye, on desktops. */
  declare leftEyeLine: MobileVylUiImageView | null;
  declare rightEyeLine: MobileVylUiImageView | null;
  /** The base plate's size as the readouts follow it. */
  declare width: number | undefined;
  declare height: number | undefined;

  // Turning the view with the device. Desktops can't.
  declare m_useGryo: boolean;
  declare gyroToggleButton: TorviskIconButton | null;
  /** Shows while it does. */
  declare gyroToggleButtonBase: MobileVylUiImageView | null;
  declare topDrawerContainer: WalkTopDrawerItem | null;
  /**
   * Set by a tracked zoom and cleared by the next press, which starts the walk tool again.
   */
  declare m_hasZoomed: boolean;

  constructor(createInfo: IConfigurableCreateInfo, containerView: MobileVylUiContainerView) {
    super(createInfo, containerView);
    this.m_walkContainer = containerView;
    // Both drawers must be known before DoWalk, which hides the right one and, on desktops, fills
    // and opens the top one.
    this.topDrawerControl = frontstage("walk").GetControl<Drawer>("topDrawerControl");
    this.rightDrawerControl = frontstage("walk").GetControl<Drawer>("drawer");
    this.FitInView(containerView);
    // This comes before the listeners because OnSettingsChange uses the sticks without checking
    // that they exist.
    this.DoWalk();
    this._ListenToMessages("Ostrel.Message.WalkInfo", (message) => this.OnWalkInfo(message));
    if (this.IsWpfPlatform()) {
      this._ListenToMessages("Ostrel.Tool.Settings.Change", (message) => this.OnSettingsChange(message));
    }
    this._UntilEnd(() => this._End());
    Analytics.log("WALK");
    this.FixZoomIssue();
  }

  /**
   * The fields are only declared in the class, so they bring no initialisers of their own that
   * could overwrite what is set here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.firstTime = true;
    this.walkSelectSwitcher = null;
    this.walkButton = null;
    this.selectElementsButton = null;
    this.basePlate = null;
    this.elevationIndicator = null;
    this.compass = null;
    this.eye = null;
    this.leftEyeLine = null;
    this.rightEyeLine = null;
    this.m_useGryo = false;
    this.gyroToggleButton = null;
    this.gyroToggleButtonBase = null;
    this.topDrawerContainer = null;
    this.m_hasZoomed = false;
  }

  private _End(): void {
    clearSelection();
    MobileVyl.Messages.Send(new Message("Ostrel.Message.CloseWalkTool", {}));
    // Desktops never get the gyroscope button, so there is no turning to cancel. Elsewhere it is
    // cancelled whether or not the button was on.
    if (this.IsWpfPlatform()) return;
    viewportOf(OstrelUiWalkControlPane.VylViewMainFrontstageId)?.CancelAlignWithGyroscope();
  }

  // Walking, or selecting.

  DoWalk(): void {
    if (this.m_mode === MODE_WALK) return;
    this.rightDrawerControl?.Hide();
    // The first call builds the controls, later ones just show the plate again.
    this.AddWalkControls();
    this._ShowMode(MODE_WALK);
    MobileVyl.Messages.SendToUiThread(new Message("Ostrel.Message.HideOutputPrompt", { message: "" }));
    // Clearing starts a tool of its own, so it has to come before the walk tool is started below.
    clearSelection();
    if (this.IsWpfPlatform()) {
      // The drawer gets its item, or the item reads its setting again, before the drawer opens.
      this.AddTopDrawer();
      this.topDrawerControl?.Open();
      // Start is used for the first walk of this pane; coming back from selecting uses Restart.
      startTool(this.firstTime ? "Ostrel.Tool.DragWalkStart" : "Ostrel.Tool.DragWalkRestart");
    } else {
      startWalkTool();
    }
    // The mode must be set before the layout is asked for, because OnLayout ignores sizes that
    // come in any other mode.
    this.m_mode = MODE_WALK;
    // The device may have been turned meanwhile.
    this.basePlate?.RequestSystemViewLayout();
  }

  DoSelectElements(): void {
    if (this.m_mode === MODE_SELECT_ELEMENTS) return;
    this.HideWalkControls();
    this._ShowMode(MODE_SELECT_ELEMENTS);
    // Forgetting the size makes the next layout count even if nothing changed. Otherwise leaving
    // at 1200 by 800 and coming back at 1200 by 800 would end early in OnLayout.
    this.width = undefined;
    this.height = undefined;
    startTool("VylPlatform.Tool.SelectElements");
    if (this.IsWpfPlatform()) {
      // This reads firstTime, so it must stay ahead of the line that clears it.
      if (this.firstTime) MobileVyl.Messages.Send(new Message("Ostrel.Message.SelectElementsStart", {}));
      this.topDrawerControl?.Close();
      this.topDrawerControl?.Hide();
    }
    this.firstTime = false;
    this.m_mode = MODE_SELECT_ELEMENTS;
  }

  /**
   * The mode comes as an argument because m_mode still holds the old one when this is called. One
   * button becomes active and the other inactive.
   */
  private _ShowMode(mode: number): void {
    this.AddWalkSelectSwitcher();
    this.walkButton?.SetActive(mode === MODE_WALK);
    this.selectElementsButton?.SetActive(mode === MODE_SELECT_ELEMENTS);
  }

  /** Once. */
  AddWalkSelectSwitcher(): void {
    if (this.walkSelectSwitcher) return;
    const scale = DeviceIsPhone() ? 0.85 : 1;
    const switcher = new MobileVylUiContainerView();
    // At full scale two buttons of 50 and a border of 1 on each side make 102 high and 52 wide. A
    // phone takes 0.85 of that, so 86.7 by 44.2.
    switcher.Configure({
      width: 52 * scale,
      height: 102 * scale,
      background: 0x00000080,
      border: { width: 1, color: 0xc0c0c0ff },
      corner: { radius: 9 * scale },
    });
    // On iOS the status bar's height is added to the offset: a bar of 20 would put the switcher at
    // 108 instead of 88.
    const statusBar = this.IsIosPlatform()
      ? MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos()
      : 0;
    switcher.AlignLeftToLeft(this, EDGE_OFFSET);
    switcher.AlignTopToTop(this, BACKBUTTON_OFFSET + statusBar);

    // The helper leaves the vertical place to the caller, since the first button hangs on the
    // switcher and the second on the first.
    const addButton = (id: string, icon: string, tooltip: keyof typeof WalkUi.l10n, corners: Corners) => {
      const button = new MobileVylUiButton();
      button.Configure({
        id,
        width: 50 * scale,
        height: 50 * scale,
        background: 0,
        icon: { icon, width: 32 * scale, height: 32 * scale },
      });
      // The radius is one less than the switcher's 9, as the button lies 1 inside it, and only the
      // outer corners are rounded.
      button.SetCornerRadius(8 * scale, corners);
      button.SetTooltip(WalkUi.l10n[tooltip]);
      button.OnApplyStyle((state) => OstrelUiWalkUtils.ApplyButtonStyle(button, state));
      button.AlignLeftToLeft(switcher, 1);
      switcher.AddView(button);
      return button;
    };
    this.walkButton = addButton("Btn_DoWalk", "walk.png", "TOOL_TOOLTIP_Walk", Corners.Top);
    this.walkButton.AlignTopToTop(switcher, 1);
    this.walkButton.OnPressed(() => this.DoWalk());
    this.selectElementsButton = addButton(
      "Btn_DoSelect",
      "select_element.png",
      "TOOL_TOOLTIP_Selection",
      Corners.Bottom,
    );
    this.selectElementsButton.AlignTopToBottom(this.walkButton);
    this.selectElementsButton.OnPressed(() => this.DoSelectElements());
    // Added to the pane and not to the base plate, so that it stays when the plate is hidden and
    // the way back to walking remains.
    this.AddView(switcher);
    this.walkSelectSwitcher = switcher;
  }
  RemoveWalkSelectSwitcher(): void {
    if (this.walkSelectSwitcher) this.RemoveView(this.walkSelectSwitcher);
    // With the field null, the next _ShowMode builds a new switcher.
    this.walkSelectSwitcher = null;
    this.walkButton = null;
    this.selectElementsButton = null;
  }

  // What belongs to walking.

  AddWalkControls(): void {
    // A plate that exists already carries its controls, so building again would double them.
    if (this.basePlate) {
      this.basePlate.Show();
      return;
    }
    const plate = new MobileVylUiContainerView();
    this.basePlate = plate;
    plate.FitInView(this);
    this.travelJoystick = new TorviskJoystick(steerTravel, "joystick_knob_walk.png");
    this.travelJoystick.SetPlatformTargetIdPrefix("Walk");
    const travelInset = DeviceIsPhone() ? 20 : 30;
    this.travelJoystick.AlignLeftToLeft(plate, travelInset);
    this.travelJoystick.AlignBottomToBottom(plate, travelInset);
    plate.AddView(this.travelJoystick);
    // The order counts: the slider and the scale are aligned to the look stick, which must exist
    // by then.
    this._AddViewJoystick(plate);
    this._AddElevation(plate);
    this._AddReadouts(plate);
    plate.RequestLayoutChangedCallback();
    plate.OnLayoutChanged = (left, top, width, height) => this.OnLayout(left, top, width, height);
  }
  HideWalkControls(): void {
    this.basePlate?.Hide();
  }

  private _AddViewJoystick(plate: MobileVylUiContainerView): void {
    const stick = new TorviskJoystick(steerLook, "joystick_knob_look.png");
    stick.SetPlatformTargetIdPrefix("Eye");
    this.viewJoystick = stick;
    const isDesktop = this.IsWpfPlatform();
    const isPhone = DeviceIsPhone();
    // The insets are 30 on a desktop, 7 on a phone and 9 on other devices.
    const inset = isDesktop ? 30 : isPhone ? 7 : 9;
    stick.AlignRightToRight(plate, inset);
    stick.AlignBottomToBottom(plate, inset);
    plate.AddView(stick);
    // Desktops keep the stick's own size and picture and get no gyroscope button.
    if (isDesktop) return;
    const size = isPhone ? 134 : 196;
    stick.SetDimensions(size, size);
    stick.baseLayer.SetPath(new MobileVylUiResourcePath("joystick_boundary_bottom_right_button.png"));
    this._AddGyroscopeToggle(stick, isPhone);
  }

  /** In the stick's corner. While the view turns with the device, the stick's pictures give way to the button's own. */
  private _AddGyroscopeToggle(stick: TorviskJoystick, isPhone: boolean): void {
    const size = isPhone ? 44 : 64;
    const backing = createImage("joystick_knob.png");
    // The backing shares its place with the button and must not take presses from it.
    backing.SetDisablePointerEvents();
    const toggle = new TorviskIconButton(
      () => this._ToggleGyroscope(),
      "gyro.png",
      WalkUi.l10n.WALK_TurnWithDeviceLabel,
      0xffffffff,
      0x008be1ff,
    );
    toggle.SetIconSize(isPhone ? 28 : 32);
    toggle.SetPlatformTargetId("Btn_Gyroscope");
    // Both become children of the stick, with the backing added first so that it lies behind the
    // button.
    for (const view of [backing, toggle]) {
      view.SetDimensions(size, size);
      view.AlignRightToRight(stick);
      view.AlignBottomToBottom(stick);
      stick.AddView(view);
    }
    // Hidden to match m_useGryo, which starts as false.
    backing.Hide();
    this.gyroToggleButton = toggle;
    this.gyroToggleButtonBase = backing;
  }
  private _ToggleGyroscope(): void {
    // Flipped first: everything below reads the new state.
    this.m_useGryo = !this.m_useGryo;
    const viewport = viewportOf("walk");
    if (this.m_useGryo) viewport?.AlignWithGyroscope(true, OrientationMode.CompassHeading, true);
    else viewport?.CancelAlignWithGyroscope();
    this.gyroToggleButton?.SetIconName(this.m_useGryo ? "joystick_icon.png" : "gyro.png");
    // The two pictures are hidden one by one, not the stick as a whole, because the button is the
    // stick's child and would vanish with it.
    const { baseLayer, knob } = this.viewJoystick;
    for (const image of [baseLayer, knob]) {
      if (this.m_useGryo) image?.Hide();
      else image?.Show();
    }
    if (this.m_useGryo) this.gyroToggleButtonBase?.Show();
    else this.gyroToggleButtonBase?.Hide();
  }

  private _AddElevation(plate: MobileVylUiContainerView): void {
    const isPhone = DeviceIsPhone();
    const { viewJoystick: stick } = this;
    const slider = new TorviskSlider(steerElevation, "slider_knob_elevation.png");
    this.elevationSlider = slider;
    slider.SetPlatformTargetIdPrefix("Elevation");
    // The width is fixed, while the height is the one the slider itself asks for.
    slider.SetDimensions(48, slider.SliderHeight);
    slider.AlignRightToRight(stick);
    // A phone hangs the slider from the top of the plate; elsewhere it stands 50 above the stick.
    if (isPhone) slider.AlignTopToTop(plate, LayoutScheme.current.SmallMargin);
    else slider.AlignBottomToTop(stick, 50);
    plate.AddView(slider);

    // Both classes fit ElevationIndicator, so OnWalkInfo needn't know which one draws the scale.
    const indicator = this.IsWpfPlatform()
      ? new ElevationIndicatorViewWpf()
      : new OstrelUiElevationIndicatorView();
    this.elevationIndicator = indicator;
    indicator.SetPlatformTargetId("ElevationIndicator");
    indicator.SetWidth(200);
    // On a phone the scale stands left of the slider and takes its height from it. Elsewhere it
    // fills the room from 30 under the plate's top to 20 above the slider. In both cases two
    // alignments settle the height, so only the width is set.
    if (isPhone) {
      indicator.AlignRightToLeft(slider, 8);
      indicator.AlignTopToTop(slider);
      indicator.AlignBottomToBottom(slider);
    } else {
      indicator.AlignRightToRight(stick);
      indicator.AlignBottomToTop(slider, 20);
      indicator.AlignTopToTop(plate, 30);
    }
    plate.AddView(indicator);
  }

  /** Half the dial lies below the screen. */
  private _AddReadouts(plate: MobileVylUiContainerView): void {
    const compass = new OstrelUiCompassView();
    compass.SetPlatformTargetId("Compass");
    compass.HorizontalAxisCenterline().Align(plate.HorizontalAxisCenterline());
    // The dial's middle is tied to the plate's bottom edge, so this holds for whatever size
    // OnLayout gives it later.
    compass.VerticalAxisCenterline().Align(plate.BottomEdge());
    plate.AddView(compass);
    this.compass = compass;
    const eye = new OstrelUiEyeView();
    eye.HorizontalAxisCenterline().Align(plate.HorizontalAxisCenterline());
    eye.AlignBottomToBottom(plate, DeviceIsPhone() ? -16 : 0);
    plate.AddView(eye);
    this.eye = eye;
    if (!this.IsWpfPlatform()) return;
    // The lines get their size and place in _LayOutOnDesktop, as these depend on the eye's size.
    this.leftEyeLine = createImage("HorizontalLine.png");
    this.rightEyeLine = createImage("HorizontalLine.png");
    plate.AddView(this.leftEyeLine);
    plate.AddView(this.rightEyeLine);
  }

  OnWalkInfo(message: Message): void {
    // A message without data becomes an empty object, so that reading its fields doesn't throw.
    const info = message.GetData() ?? {};
    this.compass?.SetCompassAngle(info.XYAngle);
    this.eye?.SetVerticalAngle(info.ZAngle);
    this.elevationIndicator?.SetMaxElevation(info.MaxElevation);
    this.elevationIndicator?.SetMinElevation(info.MinElevation);
    this.elevationIndicator?.SetCurrentElevation(info.CurrentElevation);
    this.elevationIndicator?.SetElevationLabel(info.ElevationLabel);
  }

  OnLayout(_left: number, _top: number, width: number, height: number): void {
    // A size that comes while selecting is not stored either, so it can't make a later one look
    // unchanged.
    if (this.m_mode !== MODE_WALK || !this.IsVisible()) return;
    if (width === this.width && height === this.height) return;
    this.width = width;
    this.height = height;
    if (this.IsWpfPlatform()) {
      this._LayOutOnDesktop(width, height);
      return;
    }
    // The dial follows the width alone and is rounded down: 1024 wide gives 460.8, so 460. The eye
    // keeps one size.
    const dial = Math.floor(0.45 * width);
    this.compass?.SetDimensions(dial, dial);
    this.eye?.SetDimensions(160, 64);
  }
  /** Where the dial would be too small, all of it goes. */
  private _LayOutOnDesktop(width: number, height: number): void {
    const { compass, eye, basePlate: plate } = this;
    if (!compass || !eye || !plate) return;
    const least = Math.min(width, height);
    // With 1200 by 800 and a best size of 500 the dial gets 400, half the shorter side. If the
    // shorter side is under 400 the dial falls below 200, and a host that names no size gives 0;
    // both hide the plate.
    const dial = Math.min(0.5 * least, compass.GetCompassSize());
    if (dial < 200) {
      // The sticks, the slider and the scale go too, since they lie on the same plate. The size is
      // already stored, so the same one won't be worked out again.
      plate.Hide();
      return;
    }
    // Undoes the hiding from an earlier, smaller layout.
    plate.Show();
    compass.SetDimensions(dial, dial);
    const eyeSize = Math.min(0.08 * least, eye.GetEyeSize());
    eye.SetDimensions(eyeSize, eyeSize);
    const lineWidth = Math.min(0.08 * least, 44);
    // The left line ends where the eye begins. With a width of 1200, an eye of 60 and a line of 44
    // the inset is 600 - 30 - 44 = 526, and the line reaches to 570, the eye's left edge. The
    // right line mirrors it.
    const inset = width / 2 - eyeSize / 2 - lineWidth;
    this.leftEyeLine?.AlignLeftToLeft(plate, inset);
    this.rightEyeLine?.AlignRightToRight(plate, inset);
    for (const line of [this.leftEyeLine, this.rightEyeLine]) {
      // A line of 44 is 2 thick, and its lower edge lies half the eye's height above the bottom.
      line?.SetDimensions(lineWidth, lineWidth / 22);
      line?.AlignBottomToBottom(plate, eyeSize / 2);
    }
  }

  /** Zooming ends the walk tool: the next finger on a stick takes it up again. */
  FixZoomIssue(): void {
    this._ListenToMessages("MVC.Command.TrackEvent", (message) => {
      // Once set, the mark stays through later events of other types until a press clears it.
      this.m_hasZoomed ||= message.GetData()?.type === "zoom_view";
    });
  }
  /** The press ends here. */
  override _OnPointerDown(): void {
    if (!this.m_hasZoomed) return;
    // Cleared before the start, so several zooms in a row lead to one restart.
    this.m_hasZoomed = false;
    startWalkTool();
  }

  /** Who goes elsewhere with a finger on a stick doesn't walk on. */
  override _OnHide(): void {
    super._OnHide();
    // The list allows undefined because hiding may come before the controls are built.
    const sticks: (SpringControl | undefined)[] = [
      this.travelJoystick,
      this.viewJoystick,
      this.elevationSlider,
    ];
    for (const stick of sticks) stick?.LetGo();
  }

  // On desktops the sticks can be hidden.

  AddTopDrawer(): void {
    if (this.topDrawerContainer) {
      // The item is put in once; later walks only have it read its setting again.
      this.topDrawerContainer.ReadSetting();
      return;
    }
    // Without a drawer nothing is built, so a later call tries again.
    if (!this.topDrawerControl) return;
    this.topDrawerContainer = new WalkTopDrawerItem();
    this.topDrawerControl.InsertDrawerItemAtIndex(this.topDrawerContainer, 0);
  }
  OnSettingsChange(message: Message): void {
    const isShown = WalkTopDrawerItem.ReadChange(message.GetData());
    // Null means that the message tells nothing about the sticks, so they stay as they are.
    if (isShown === null) return;
    // The controls are switched singly and the plate is left alone, so the choice outlasts a
    // change to selecting and back.
    for (const stick of [this.travelJoystick, this.viewJoystick, this.elevationSlider]) {
      if (isShown) stick.Show();
      else stick.Hide();
    }
  }
}

/** The walk screen opens by a button of the model viewer. */
export function startWalkScreen(): void {
  // No pane is made here: the class is only made known under its name.
  ConfigurableUiManager.GetManager().RegisterControl("OstrelUiWalkControlPane", OstrelUiWalkControlPane);
  LocalizeStrings("Tools", WalkUi.l10n);
  MobileVyl.Messages.AddHandlerFunction("Ostrel.Message.StartWalkTool", () => {
    // What was selected in the model is let go before the walk screen opens.
    clearSelection();
    frontstage("walk").Open(undefined, true);
  });
}
