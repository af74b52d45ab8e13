/**
 * Values for the virtual mouse's point: coordinates, or distance and angle. It mirrors what the host's precision drawing is set
 * to. A press only asks the host for a change; the panel changes when the host reports it.
 */
import { ButtonState, Cursor, HorizontalAlignment, VerticalAlignment } from "../../bridge/enums.ts";
import type { Message } from "../../bridge/Message.ts";
import { MobileVyl } from "../../bridge/MobileVyl.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import { MobileVylUiTextView } from "../../controls/MobileVylUiTextView.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import { Colors } from "./colors.ts";
import { type PictureName, setIcon } from "./pictures.ts";
import { type TextKey, textOf } from "./texts.ts";
import { RegularBVirtualMouseButton, RegularVirtualMouseButton } from "./VirtualMouseButtonBase.ts";
import type { VirtualMouseControl } from "./VirtualMouseControl.ts";
import { VirtualMouseNumericEntryPanel } from "./VirtualMouseNumericEntryPanel.ts";
import { VirtualMouseNumericEntryTextView } from "./VirtualMouseNumericEntryTextView.ts";

/** How the host numbers the coordinates. */
export const ItemField = { Dist: 0, Angle: 1, X: 2, Y: 3, Z: 4 } as const;
/**
 * The union of the values above, 0 to 4, under the same name as the object that holds them.
 */
export type ItemField = (typeof ItemField)[keyof typeof ItemField];

const RotationMode = { Top: 1, Front: 2, Side: 3, View: 4, ACS: 5 } as const;
const CompassMode = { Polar: 0, Rectangular: 1 } as const;

const AngularMode = { Invalid: 0, Degrees: 1, DegMin: 2, DegMinSec: 3, Centesimal: 4, Radians: 5 } as const;

/**
 * Invalid has no entry, so looking it up gives undefined rather than a unit.
 */
const angleUnits: Record<number, string> = {
  [AngularMode.Degrees]: "o",
  [AngularMode.DegMin]: "o",
  [AngularMode.DegMinSec]: "o",
  [AngularMode.Centesimal]: "grad",
  [AngularMode.Radians]: "rad",
};

interface Row {
  field: ItemField;
  icon: PictureName;
  hint: TextKey;
}
/**
 * The one place that ties a row's name to its field number, picture and hint. The satisfies clause
 * checks each row while the literal keys remain, and RowName is taken from those.
 */
const rows = {
  x: { field: ItemField.X, icon: "TolvexDrawX", hint: "XValue" },
  y: { field: ItemField.Y, icon: "TolvexDrawY", hint: "YValue" },
  z: { field: ItemField.Z, icon: "TolvexDrawZ", hint: "ZValue" },
  distance: { field: ItemField.Dist, icon: "TolvexDrawDistance", hint: "DistanceValue" },
  angle: { field: ItemField.Angle, icon: "TolvexDrawAngle", hint: "AngleValue" },
} as const satisfies Record<string, Row>;
type RowName = keyof typeof rows;
const rowNames = Object.keys(rows) as RowName[];
/**
 * The way back from a reported number to a row: 3 gives "y". The comparison is strict, so an
 * unknown number or the string "3" gives undefined, and the callers then do nothing.
 */
const rowOf = (field: unknown) => rowNames.find((name) => rows[name].field === field);

type ByRow<View> = Record<RowName, View>;
const rotations = ["top", "side", "front", "quick", "cycle", "acs", "view"] as const;
type RotationName = (typeof rotations)[number];

const messagePrefix = "MobileVyl.Message.VirtualMouse.";
/** What the host reports, in the order in which the types are told to the bus. */
const onMessage: Record<string, (panel: VirtualMouseTolvexDrawPanel, data: any) => void> = {
  FieldValueChanged: (panel, data) => panel.updateFieldValue(data),
  FieldValuesChanged: (panel, data) => panel.updateFieldValues(data),
  FieldLockChanged: (panel, data) => panel.updateFieldLock(data),
  CompassModeChanged: (panel, data) => panel.updateCompassMode(data?.compassMode),
  // The panel displays no rotation mode, so this report changes nothing here.
  RotationModeChanged: () => {},
  SmartLockStatusChanged: (panel, data) => panel.updateSmartLockStatus(data?.status),
  CompassLocationChanged: (panel, data) => panel._ShowCompassLocation(data?.compass),
};

/**
 * Two flows meet here and must stay apart. Presses and key pad values go out through
 * m_virtualMouse, while reports come in through _HandleMessage and are written to the fields under
 * _Report, so that they are not sent out again. Which panel shows depends on panelsStack alone:
 * change that and call _UpdatePanels, rather than showing or hiding a panel directly.
 */
export class VirtualMouseTolvexDrawPanel extends MobileVylUiContainerView {
  declare readonly m_virtualMouse: VirtualMouseControl;
  declare readonly coordinatesPanel: {
    button: ByRow<MobileVylUiButton>;
    unitLabel: ByRow<MobileVylUiTextView>;
    input: ByRow<VirtualMouseNumericEntryTextView>;
  };
  declare readonly rotationPanel: { button: Record<RotationName, MobileVylUiButton> };
  declare readonly smartLockButton: MobileVylUiButton;
  declare readonly compassModeButton: MobileVylUiButton;
  declare readonly originButton: MobileVylUiButton;
  /** Leads to the rotations. */
  declare readonly orientationButton: MobileVylUiButton;

  declare readonly rectModeCoordinatesPanel: MobileVylUiContainerView;
  declare readonly polarModeCoordinatesPanel: MobileVylUiContainerView;
  declare readonly rotationSelectionPanel: MobileVylUiContainerView;
  declare readonly numericEntryPanel: VirtualMouseNumericEntryPanel;
  /** Both show beside the coordinates. */
  declare readonly buttonsPanel: MobileVylUiContainerView;
  declare readonly zCoordinatePanel: MobileVylUiContainerView;
  declare readonly closePanelButton: MobileVylUiButton;
  /** The coordinates, and what lies over them, if anything. The last one shows. */
  declare panelsStack: MobileVylUiContainerView[];

  /**
   * Kept as the host reports it, even when it is neither of the known modes.
   */
  declare m_compassMode: unknown;
  /** False while fields show what the host has reported: none of it goes back. */
  declare updateFields: boolean;

  constructor(virtualMouse: VirtualMouseControl) {
    super();
    this.m_virtualMouse = virtualMouse;
    // The cast covers objects that are still empty. Each _AddRow call below fills in one name, and
    // Clear and SetViewInfo count on all of them being there.
    this.coordinatesPanel = { button: {}, unitLabel: {}, input: {} } as typeof this.coordinatesPanel;
    this.SetDimensions(292, 268);
    this.SetBackgroundColor(Colors.VirtualMouseBackground);
    this.SetBorderWidth(1);
    this.SetBorderColor(Colors.VirtualMouseBorder);
    this.SetCornerRadius(10);
    this.SetCursor(Cursor.None);

    this.buttonsPanel = this._AddPanel(32, 22, 228, 42);
    const addModeButton = (left: number, icon: PictureName, onPressed: () => void) => {
      const button = new RegularBVirtualMouseButton();
      setIcon(button, icon);
      button.OnPressed(onPressed);
      return place(button, this.buttonsPanel, left, 0);
    };
    // Asks for the opposite of what the button shows. The button itself follows in
    // updateSmartLockStatus.
    this.smartLockButton = addModeButton(0, "TolvexDrawSmartLock", () =>
      virtualMouse.SetSmartLockEnabled(!this.smartLockButton.IsActive()),
    );
    this.compassModeButton = addModeButton(62, "TolvexDrawPolar", () => {
      // Any mode other than Rectangular, an unknown one included, makes the press ask for
      // Rectangular.
      const isRectangular = this.m_compassMode === CompassMode.Rectangular;
      virtualMouse.SetCompassMode(isRectangular ? CompassMode.Polar : CompassMode.Rectangular);
    });
    this.originButton = addModeButton(124, "TolvexDrawOrigin", () => virtualMouse.MoveCompassToOrigin());
    this.orientationButton = addModeButton(186, "TolvexDrawRotate", () =>
      this.showPanel(this.rotationSelectionPanel, true),
    );

    // Lies in the same place as the polar panel below, since just one of the two shows at a time.
    // The z row starts right under both, at 88 + 116 = 204, and serves either mode.
    this.rectModeCoordinatesPanel = this._AddPanel(32, 88, 236, 116);
    this._AddRow("x", this.rectModeCoordinatesPanel, 0);
    this._AddRow("y", this.rectModeCoordinatesPanel, 58);
    this.polarModeCoordinatesPanel = this._AddPanel(32, 88, 236, 116);
    this._AddRow("angle", this.polarModeCoordinatesPanel, 0);
    this._AddRow("distance", this.polarModeCoordinatesPanel, 58);
    this.zCoordinatePanel = this._AddPanel(32, 204, 236, 42);
    this._AddRow("z", this.zCoordinatePanel, 0);

    this.rotationSelectionPanel = this._AddPanel(42, 24, 250, 244);
    this.rotationPanel = { button: addRotationButtons(this.rotationSelectionPanel, virtualMouse) };
    this.numericEntryPanel = place(new VirtualMouseNumericEntryPanel(this), this, 42, 24);
    this.numericEntryPanel.SetDimensions(250, 244);
    this.closePanelButton = place(createCloseButton(), this, 4, 24);
    this.closePanelButton.OnPressed(() => this.hideTopmostPanel());

    // Comes after all panels are made, because _UpdatePanels goes through every one of them.
    this.showPanel(this.rectModeCoordinatesPanel, false);
    // Added last, so that a report finds the buttons, fields and panels it writes to.
    MobileVyl.Messages.AddHandler(this);
    this._UntilEnd(() => MobileVyl.Messages.RemoveHandler(this));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // The constructor puts the first coordinates panel in. From then on the stack holds one or two
    // panels.
    this.panelsStack = [];
    this.m_compassMode = CompassMode.Rectangular;
    this.updateFields = true;
  }

  private _AddPanel(left: number, top: number, width: number, height: number): MobileVylUiContainerView {
    const panel = place(new MobileVylUiContainerView(), this, left, top);
    panel.SetDimensions(width, height);
    return panel;
  }

  /** A button that locks the value, the value, and its unit. */
  private _AddRow(name: RowName, panel: MobileVylUiContainerView, top: number): void {
    const { icon, hint } = rows[name];
    const button = place(new RegularBVirtualMouseButton(), panel, 0, top);
    setIcon(button, icon);
    // The press does not mark the button as locked; updateFieldLock does that on the host's
    // report.
    button.OnPressed(() => this.onFieldLockChanged(name));

    const unitLabel = new MobileVylUiTextView();
    unitLabel.SetWidth(20);
    unitLabel.SetTextSize(14);
    unitLabel.SetTextColor(Colors.VirtualMouseForeground);
    unitLabel.SetTextAlignment(HorizontalAlignment.Left);
    unitLabel.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // The unit has a fixed width at the right edge, and the input below stretches between it and
    // the button, with 16 free on either side. The unit therefore has to exist before the input is
    // aligned.
    unitLabel.AlignRightToRight(panel);
    unitLabel.AlignTopToTop(button);
    unitLabel.AlignBottomToBottom(button);
    panel.AddView(unitLabel);

    const input = new VirtualMouseNumericEntryTextView(this, textOf(hint));
    // Takes the place of the empty OnChange on this one field. It runs for each changed text, and
    // updateFields tells a value from the key pad from one that the host reported.
    input.OnChange = () => {
      if (this.updateFields) this.onItemFieldValueChanged(name);
    };
    input.AlignLeftToRight(button, 16);
    input.AlignRightToLeft(unitLabel, 16);
    input.AlignTopToTop(button);
    input.AlignBottomToBottom(button);
    panel.AddView(input);

    const { coordinatesPanel } = this;
    coordinatesPanel.button[name] = button;
    coordinatesPanel.unitLabel[name] = unitLabel;
    coordinatesPanel.input[name] = input;
    input.SetPlatformTargetId(`VirtualMouse_${name}`);
  }

  GetVirtualMouse(): VirtualMouseControl {
    return this.m_virtualMouse;
  }

  // Which panel shows.

  private _UpdatePanels(): void {
    const top = this.panelsStack.at(-1);
    // One panel means plain coordinates. With a second one over them, the z row and the mode
    // buttons give way to the back button.
    const isModal = this.panelsStack.length > 1;
    const panels = [
      this.rectModeCoordinatesPanel,
      this.polarModeCoordinatesPanel,
      this.rotationSelectionPanel,
      this.numericEntryPanel,
    ];
    // The coordinates panel underneath is hidden as well, not just covered.
    for (const panel of panels) setShown(panel, panel === top);
    setShown(this.zCoordinatePanel, !isModal);
    setShown(this.buttonsPanel, !isModal);
    setShown(this.closePanelButton, isModal);
  }
  _IsOnTop(panel: MobileVylUiContainerView): boolean {
    return this.panelsStack.at(-1) === panel;
  }
  /** Over the coordinates, or in place of all that is there. */
  private showPanel(panel: MobileVylUiContainerView, modal: boolean): void {
    // A modal panel replaces the one that already lies over the coordinates: [rect, rotation]
    // becomes [rect, key pad]. The stack thus never grows beyond two, and one step back leads to
    // the coordinates.
    this.panelsStack = modal ? [this.panelsStack[0], panel] : [panel];
    this._UpdatePanels();
  }
  /** The coordinates themselves stay. */
  private hideTopmostPanel(): void {
    // Lets Clear call this without knowing whether anything lies over the coordinates.
    if (this.panelsStack.length < 2) return;
    // Has to come before the pop, while the key pad can still be recognized as the top. OnClose
    // forgets the typed text and the field.
    if (this._IsOnTop(this.numericEntryPanel)) this.numericEntryPanel.OnClose();
    this.panelsStack.pop();
    this._UpdatePanels();
  }
  ShowNumericEntryPanel(field: VirtualMouseNumericEntryTextView): void {
    // Set before the key pad shows, since Submit drops the answer when there is no field.
    this.numericEntryPanel.SetActiveTextView(field);
    this.showPanel(this.numericEntryPanel, true);
  }
  CloseNumericEntryPanel(): void {
    this.hideTopmostPanel();
  }

  // What the user wants.

  private onItemFieldValueChanged(name: RowName): void {
    // Sends the text as it stands; a field that shows its hint sends an empty string.
    this.m_virtualMouse.SetItemFieldValue(rows[name].field, this.coordinatesPanel.input[name].GetText());
  }
  /** Sending a value locks it. */
  private onFieldLockChanged(name: RowName): void {
    // Active means that the host last reported the field as locked. Unlocking sends no value,
    // locking sends the one in the field.
    if (this.coordinatesPanel.button[name].IsActive()) {
      this.m_virtualMouse.SetFieldLock(rows[name].field, false);
    } else {
      this.onItemFieldValueChanged(name);
    }
  }

  // What the host reports.

  _GetMessageTypes(): readonly string[] {
    // The prefix added here is cut off again in _HandleMessage, so the table's keys must equal the
    // ends of the type names: "FieldLockChanged" stands for
    // "MobileVyl.Message.VirtualMouse.FieldLockChanged".
    return Object.keys(onMessage).map((name) => messagePrefix + name);
  }
  _HandleMessage(message: Message): void {
    // A type without an entry is ignored. Missing data becomes an empty object, which the update
    // methods can take apart without throwing; the field is then undefined and matches no row.
    onMessage[message.GetType().slice(messagePrefix.length)]?.(this, message.GetData() ?? {});
  }

  private _Report(write: () => void): void {
    // SetText calls OnChange before it returns, so a flag held during the write is enough. The
    // finally block restores it even if the write throws; otherwise later input would no longer
    // reach the host.
    this.updateFields = false;
    try {
      write();
    } finally {
      this.updateFields = true;
    }
  }
  updateFieldValue({ field, value }: { field: unknown; value: unknown }): void {
    const name = rowOf(field);
    // Null and undefined empty the field, while 0 is kept and shows as "0".
    if (name) this._Report(() => this.coordinatesPanel.input[name].SetText(String(value ?? "")));
  }
  updateFieldValues(changes: unknown): void {
    // Data that is not an array is ignored. Each change is handled alone, so one with an unknown
    // field does not hold up the rest.
    if (Array.isArray(changes)) for (const change of changes) this.updateFieldValue(change);
  }
  updateFieldLock({ field, locked }: { field: unknown; locked: unknown }): void {
    const name = rowOf(field);
    // Anything but true, a missing value included, shows as unlocked.
    if (name) this.coordinatesPanel.button[name].SetActive(locked === true);
  }

  updateSmartLockStatus(status: unknown): void {
    this.smartLockButton.SetActive(status === true);
  }

  /** What lay over the coordinates goes. The key pad keeps what was typed. */
  updateCompassMode(mode: unknown): void {
    this.m_compassMode = mode;
    const isRectangular = mode === CompassMode.Rectangular;
    // The mode is already stored at this point, but for an unknown one the picture and the panels
    // stay as they are.
    if (!isRectangular && mode !== CompassMode.Polar) return;
    // The button shows what it leads to.
    setIcon(this.compassModeButton, isRectangular ? "TolvexDrawPolar" : "TolvexDrawRectangular");
    // Replaces the whole stack without calling the key pad's OnClose, so its field stays set too.
    // Submit checks _IsOnTop for that reason.
    this.showPanel(isRectangular ? this.rectModeCoordinatesPanel : this.polarModeCoordinatesPanel, false);
  }

  /** Nothing can be turned or moved to where it is already. */
  _ShowCompassLocation(compass: { x: number; y: number } | undefined): void {
    if (!compass) return;
    const cursor = this.m_virtualMouse.GetCursorLocation();
    // Both coordinates are compared exactly. Without a cursor location the comparison is with
    // undefined, so both buttons are enabled.
    const isElsewhere = cursor?.x !== compass.x || cursor?.y !== compass.y;
    this.rotationPanel.button.quick.SetEnabled(isElsewhere);
    this.originButton.SetEnabled(isElsewhere);
  }

  // What the virtual mouse tells.

  /** Empties the fields and closes what lies over them. The host hears nothing. */
  Clear(): void {
    // Emptying a filled field runs its OnChange, which outside _Report would send an empty value
    // to the host.
    this._Report(() => {
      for (const name of rowNames) {
        this.coordinatesPanel.button[name].SetActive(false);
        this.coordinatesPanel.input[name].SetText("");
      }
    });
    this.hideTopmostPanel();
  }

  SetStorageUnitsInfo(info: { distance?: { master?: { label?: string } }; angle?: number } | null): void {
    const { unitLabel } = this.coordinatesPanel;
    // All lengths share the master unit's label; the angle has its own unit below. When the info
    // or a part of it is missing, the text passed is undefined.
    for (const name of ["x", "y", "z", "distance"] as const) {
      unitLabel[name].SetText(info?.distance?.master?.label);
    }
    unitLabel.angle.SetText(angleUnits[info?.angle ?? AngularMode.Invalid]);
  }

  /** A plan has no heights, and one side only. */
  SetViewInfo(info: { is3d?: boolean } | null): void {
    // Missing info counts as a plan.
    const is3d = info?.is3d === true;
    const { button, input, unitLabel } = this.coordinatesPanel;
    for (const view of [button.z, input.z, unitLabel.z]) setShown(view, is3d);
    // The other rotations, top, quick, acs and view, are not touched here. Quick depends on where
    // the compass is, in _ShowCompassLocation.
    for (const name of ["side", "front", "cycle"] as const) this.rotationPanel.button[name].SetEnabled(is3d);
  }
}

/**
 * Hands the view back with its own type, so that it can be made, placed and stored in one
 * expression.
 */
function place<View extends MobileVylUiView>(
  view: View,
  container: MobileVylUiContainerView,
  left: number,
  top: number,
): View {
  view.LeftTopCorner().Align(container.LeftTopCorner(), left, false, top);
  container.AddView(view);
  return view;
}

function setShown(view: MobileVylUiView, isShown: boolean): void {
  // Show and Hide are called just on a real change, though _UpdatePanels goes through all panels
  // each time.
  if (view.m_visible === isShown) return;
  if (isShown) view.Show();
  else view.Hide();
}

function createCloseButton(): MobileVylUiButton {
  const backgrounds: Record<number, number> = {
    [ButtonState.Normal]: Colors.RegularBVirtualMouseButton,
    [ButtonState.Disabled]: Colors.RegularBVirtualMouseButton,
    [ButtonState.MouseOver]: Colors.RegularBVirtualMouseButton_MouseOver,
    [ButtonState.Pressed]: Colors.RegularBVirtualMouseButton_Pressed,
  };
  const button = new MobileVylUiButton();
  button.SetDimensions(34, 42);
  button.SetCornerRadius(4);
  button.SetCursor(Cursor.None);
  setIcon(button, "Back", Colors.VirtualMouseForeground, 19, 33);
  button.OnApplyStyle((state) => {
    // A state without an entry keeps the color that was set before.
    if (state in backgrounds) button.SetBackgroundColor(backgrounds[state]);
    return false;
  });
  return button;
}

function addRotationButtons(
  panel: MobileVylUiContainerView,
  mouse: VirtualMouseControl,
): Record<RotationName, MobileVylUiButton> {
  const add = (
    frame: [number, number, number, number],
    look: PictureName | { text: TextKey },
    press: () => void,
  ) => {
    // The numbers are left, top, width and height, counted from the corner of the panel.
    const [left, top, width, height] = frame;
    const button = place(new RegularVirtualMouseButton(), panel, left, top);
    button.SetDimensions(width, height);
    // A plain string names a picture; a text comes wrapped in an object so that the two can be
    // told apart.
    if (typeof look === "string") setIcon(button, look);
    else button.SetLabel(textOf(look.text));
    button.OnPressed(press);
    return button;
  };
  // Gives back a handler with the mode bound to it. Nothing is sent while the buttons are being
  // made.
  const turn = (mode: number) => () => mouse.SetStandardRotationMode(mode);
  // Every row is 228 wide: three buttons end at 160 + 68, two at 120 + 108, and a single one takes
  // it all. The keys must cover each RotationName, as the return type demands.
  return {
    top: add([0, 0, 68, 48], "ModelTop", turn(RotationMode.Top)),
    side: add([80, 0, 68, 48], "ModelSide", turn(RotationMode.Side)),
    front: add([160, 0, 68, 48], "ModelFront", turn(RotationMode.Front)),
    quick: add([0, 60, 228, 32], { text: "RotateToCursor" }, () => mouse.RotateToCurrentPoint()),
    cycle: add([0, 104, 228, 32], { text: "Cycle" }, () => mouse.CycleRotationMode()),
    acs: add([0, 148, 108, 32], { text: "Acs" }, turn(RotationMode.ACS)),
    view: add([120, 148, 108, 32], { text: "View" }, turn(RotationMode.View)),
  };
}
