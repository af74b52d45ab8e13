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
import { type PictureName, picturePath } from "./pictures.ts";
import { VirtualMouseLocalizedStrings } from "./texts.ts";
import { RegularBVirtualMouseButton, RegularVirtualMouseButton } from "./VirtualMouseButtonBase.ts";
import type { VirtualMouseControl } from "./VirtualMouseControl.ts";
import { VirtualMouseNumericEntryPanel } from "./VirtualMouseNumericEntryPanel.ts";
import { VirtualMouseNumericEntryTextView } from "./VirtualMouseNumericEntryTextView.ts";

/** How the host numbers the coordinates. */
export const ItemField = { Dist: 0, Angle: 1, X: 2, Y: 3, Z: 4 } as const;
export type ItemField = (typeof ItemField)[keyof typeof ItemField];

const RotationMode = { Top: 1, Front: 2, Side: 3, View: 4, ACS: 5 } as const;
const CompassMode = { Polar: 0, Rectangular: 1 } as const;

/** By the host's angular mode: degrees in three forms, gradians, radians. */
const angleUnits = ["", "o", "o", "o", "grad", "rad"];

interface Row {
  field: ItemField;
  icon: PictureName;
  hint: keyof typeof VirtualMouseLocalizedStrings;
}
const rows = {
  x: { field: ItemField.X, icon: "TolvexDrawX", hint: "TEXT_XValue" },
  y: { field: ItemField.Y, icon: "TolvexDrawY", hint: "TEXT_YValue" },
  z: { field: ItemField.Z, icon: "TolvexDrawZ", hint: "TEXT_ZValue" },
  distance: { field: ItemField.Dist, icon: "TolvexDrawDistance", hint: "TEXT_DistanceValue" },
  angle: { field: ItemField.Angle, icon: "TolvexDrawAngle", hint: "TEXT_AngleValue" },
} as const satisfies Record<string, Row>;
type RowName = keyof typeof rows;
const rowNames = Object.keys(rows) as RowName[];
const rowOf = (field: unknown) => rowNames.find((name) => rows[name].field === field);

type ByRow<View> = Record<RowName, View>;
const rotations = ["top", "side", "front", "quick", "cycle", "acs", "view"] as const;
type RotationName = (typeof rotations)[number];

const messagePrefix = "MobileVyl.Message.VirtualMouse.";
/** What the host reports, in the order in which the types are told to the bus. */
const onMessage: Record<string, (panel: VirtualMouseTolvexDrawPanel, data: any) => void> = {
  FieldValueChanged: (panel, data) => panel._ShowFieldValue(data),
  FieldValuesChanged: (panel, data) => {
    for (const change of data ?? []) panel._ShowFieldValue(change);
  },
  FieldLockChanged: (panel, data) => panel._ShowFieldLock(data),
  CompassModeChanged: (panel, data) => panel._ShowCompassMode(data?.compassMode),
  RotationModeChanged: () => {},
  SmartLockStatusChanged: (panel, data) => panel.m_smartLockButton.SetActive(data?.status === true),
  CompassLocationChanged: (panel, data) => panel._ShowCompassLocation(data?.compass),
};

export class VirtualMouseTolvexDrawPanel extends MobileVylUiContainerView {
  declare readonly m_virtualMouse: VirtualMouseControl;
  declare readonly coordinatesPanel: {
    button: ByRow<MobileVylUiButton>;
    unitLabel: ByRow<MobileVylUiTextView>;
    input: ByRow<VirtualMouseNumericEntryTextView>;
  };
  declare readonly rotationPanel: { button: Record<RotationName, MobileVylUiButton> };
  declare readonly m_smartLockButton: MobileVylUiButton;
  declare readonly m_compassModeButton: MobileVylUiButton;
  declare readonly m_originButton: MobileVylUiButton;

  declare readonly m_rectangularPanel: MobileVylUiContainerView;
  declare readonly m_polarPanel: MobileVylUiContainerView;
  declare readonly m_rotationPanel: MobileVylUiContainerView;
  declare readonly m_numericEntryPanel: VirtualMouseNumericEntryPanel;
  /** Both show beside the coordinates. */
  declare readonly m_buttonsPanel: MobileVylUiContainerView;
  declare readonly m_zPanel: MobileVylUiContainerView;
  declare readonly m_closeButton: MobileVylUiButton;
  /** The coordinates, which show unless another panel lies over them. */
  declare m_basePanel: MobileVylUiContainerView;
  declare m_modalPanel: MobileVylUiContainerView | null;

  declare m_compassMode: unknown;
  /** While fields show what the host has reported: none of it goes back. */
  declare m_isReporting: boolean;

  constructor(virtualMouse: VirtualMouseControl) {
    super();
    this.m_virtualMouse = virtualMouse;
    this.coordinatesPanel = { button: {}, unitLabel: {}, input: {} } as typeof this.coordinatesPanel;
    this.SetDimensions(292, 268);
    this.SetBackgroundColor(Colors.VirtualMouseBackground);
    this.SetBorderWidth(1);
    this.SetBorderColor(Colors.VirtualMouseBorder);
    this.SetCornerRadius(10);
    this.SetCursor(Cursor.None);

    this.m_buttonsPanel = this._AddPanel(32, 22, 228, 42);
    const addModeButton = (left: number, icon: PictureName, onPressed: () => void) => {
      const button = new RegularBVirtualMouseButton();
      button.SetIcon(picturePath(icon));
      button.OnPressed(onPressed);
      return place(button, this.m_buttonsPanel, left, 0);
    };
    this.m_smartLockButton = addModeButton(0, "TolvexDrawSmartLock", () =>
      virtualMouse.SetSmartLockEnabled(!this.m_smartLockButton.IsActive()),
    );
    this.m_compassModeButton = addModeButton(62, "TolvexDrawPolar", () => {
      const isRectangular = this.m_compassMode === CompassMode.Rectangular;
      virtualMouse.SetCompassMode(isRectangular ? CompassMode.Polar : CompassMode.Rectangular);
    });
    this.m_originButton = addModeButton(124, "TolvexDrawOrigin", () => virtualMouse.MoveCompassToOrigin());
    addModeButton(186, "TolvexDrawRotate", () => this._ShowModalPanel(this.m_rotationPanel));

    this.m_rectangularPanel = this._AddPanel(32, 88, 236, 116);
    this._AddRow("x", this.m_rectangularPanel, 0);
    this._AddRow("y", this.m_rectangularPanel, 58);
    this.m_polarPanel = this._AddPanel(32, 88, 236, 116);
    this._AddRow("angle", this.m_polarPanel, 0);
    this._AddRow("distance", this.m_polarPanel, 58);
    this.m_zPanel = this._AddPanel(32, 204, 236, 42);
    this._AddRow("z", this.m_zPanel, 0);

    this.m_rotationPanel = this._AddPanel(42, 24, 250, 244);
    this.rotationPanel = { button: addRotationButtons(this.m_rotationPanel, virtualMouse) };
    this.m_numericEntryPanel = place(new VirtualMouseNumericEntryPanel(this), this, 42, 24);
    this.m_numericEntryPanel.SetDimensions(250, 244);
    this.m_closeButton = place(createCloseButton(), this, 4, 24);
    this.m_closeButton.OnPressed(() => this._CloseModalPanel());

    this.m_basePanel = this.m_rectangularPanel;
    this._ShowTopPanel();
    MobileVyl.Messages.AddHandler(this);
    this._UntilEnd(() => MobileVyl.Messages.RemoveHandler(this));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_modalPanel = null;
    this.m_compassMode = CompassMode.Rectangular;
    this.m_isReporting = false;
  }

  private _AddPanel(left: number, top: number, width: number, height: number): MobileVylUiContainerView {
    const panel = place(new MobileVylUiContainerView(), this, left, top);
    panel.SetDimensions(width, height);
    return panel;
  }

  /** A button that locks the value, the value, and its unit. */
  private _AddRow(name: RowName, panel: MobileVylUiContainerView, top: number): void {
    const { field, icon, hint } = rows[name];
    const button = place(new RegularBVirtualMouseButton(), panel, 0, top);
    button.SetIcon(picturePath(icon));
    button.OnPressed(() => this._OnLockPressed(name));

    const unitLabel = new MobileVylUiTextView();
    unitLabel.SetWidth(20);
    unitLabel.SetTextSize(14);
    unitLabel.SetTextColor(Colors.VirtualMouseForeground);
    unitLabel.SetTextAlignment(HorizontalAlignment.Left);
    unitLabel.SetTextVerticalAlignment(VerticalAlignment.Middle);
    unitLabel.AlignRightToRight(panel);
    unitLabel.AlignTopToTop(button);
    unitLabel.AlignBottomToBottom(button);
    panel.AddView(unitLabel);

    const input = new VirtualMouseNumericEntryTextView(this, VirtualMouseLocalizedStrings[hint]);
    input.OnChange = () => {
      if (!this.m_isReporting) this._SendValue(name);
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
    input.SetPlatformTargetId(`VirtualMouse_${ItemFieldName(field)}`);
  }

  GetVirtualMouse(): VirtualMouseControl {
    return this.m_virtualMouse;
  }

  // Which panel shows.

  private _ShowTopPanel(): void {
    const top = this.m_modalPanel ?? this.m_basePanel;
    const isModal = this.m_modalPanel !== null;
    const panels = [
      this.m_rectangularPanel,
      this.m_polarPanel,
      this.m_rotationPanel,
      this.m_numericEntryPanel,
    ];
    for (const panel of panels) setShown(panel, panel === top);
    setShown(this.m_zPanel, !isModal);
    setShown(this.m_buttonsPanel, !isModal);
    setShown(this.m_closeButton, isModal);
  }
  _IsOnTop(panel: MobileVylUiContainerView): boolean {
    return this.m_modalPanel === panel;
  }
  private _ShowModalPanel(panel: MobileVylUiContainerView): void {
    this.m_modalPanel = panel;
    this._ShowTopPanel();
  }
  private _CloseModalPanel(): void {
    if (this._IsOnTop(this.m_numericEntryPanel)) this.m_numericEntryPanel.OnClose();
    this.m_modalPanel = null;
    this._ShowTopPanel();
  }
  ShowNumericEntryPanel(field: VirtualMouseNumericEntryTextView): void {
    this.m_numericEntryPanel.SetActiveTextView(field);
    this._ShowModalPanel(this.m_numericEntryPanel);
  }
  CloseNumericEntryPanel(): void {
    this._CloseModalPanel();
  }

  // What the user wants.

  private _SendValue(name: RowName): void {
    this.m_virtualMouse.SetItemFieldValue(rows[name].field, this.coordinatesPanel.input[name].GetText());
  }
  /** Sending a value locks it. */
  private _OnLockPressed(name: RowName): void {
    if (this.coordinatesPanel.button[name].IsActive()) {
      this.m_virtualMouse.SetFieldLock(rows[name].field, false);
    } else {
      this._SendValue(name);
    }
  }

  // What the host reports.

  _GetMessageTypes(): readonly string[] {
    return Object.keys(onMessage).map((name) => messagePrefix + name);
  }
  _HandleMessage(message: Message): void {
    onMessage[message.GetType().slice(messagePrefix.length)]?.(this, message.GetData());
  }

  private _Report(write: () => void): void {
    this.m_isReporting = true;
    try {
      write();
    } finally {
      this.m_isReporting = false;
    }
  }
  _ShowFieldValue({ field, value }: { field: unknown; value: unknown }): void {
    const name = rowOf(field);
    if (name) this._Report(() => this.coordinatesPanel.input[name].SetText(String(value ?? "")));
  }
  _ShowFieldLock({ field, locked }: { field: unknown; locked: unknown }): void {
    const name = rowOf(field);
    if (name) this.coordinatesPanel.button[name].SetActive(locked === true);
  }

  /** What lay over the coordinates goes. The key pad keeps what was typed. */
  _ShowCompassMode(mode: unknown): void {
    this.m_compassMode = mode;
    const isRectangular = mode === CompassMode.Rectangular;
    if (!isRectangular && mode !== CompassMode.Polar) return;
    // The button shows what it leads to.
    this.m_compassModeButton.SetIcon(
      picturePath(isRectangular ? "TolvexDrawPolar" : "TolvexDrawRectangular"),
    );
    this.m_basePanel = isRectangular ? this.m_rectangularPanel : this.m_polarPanel;
    this.m_modalPanel = null;
    this._ShowTopPanel();
  }

  /** Nothing can be turned or moved to where it is already. */
  _ShowCompassLocation(compass: { x: number; y: number } | undefined): void {
    if (!compass) return;
    const cursor = this.m_virtualMouse.GetCursorLocation();
    const isElsewhere = cursor?.x !== compass.x || cursor?.y !== compass.y;
    this.rotationPanel.button.quick.SetEnabled(isElsewhere);
    this.m_originButton.SetEnabled(isElsewhere);
  }

  // What the virtual mouse tells.

  /** Empties the fields and closes what lies over them. The host hears nothing. */
  Clear(): void {
    this._Report(() => {
      for (const name of rowNames) {
        this.coordinatesPanel.button[name].SetActive(false);
        this.coordinatesPanel.input[name].SetText("");
      }
    });
    this._CloseModalPanel();
  }

  SetStorageUnitsInfo(info: { distance?: { master?: { label?: string } }; angle?: number } | null): void {
    const { unitLabel } = this.coordinatesPanel;
    for (const name of ["x", "y", "z", "distance"] as const) {
      unitLabel[name].SetText(info?.distance?.master?.label);
    }
    unitLabel.angle.SetText(angleUnits[info?.angle ?? 0]);
  }

  /** A plan has no heights, and one side only. */
  SetViewInfo(info: { is3d?: boolean } | null): void {
    const is3d = info?.is3d === true;
    const { button, input, unitLabel } = this.coordinatesPanel;
    for (const view of [button.z, input.z, unitLabel.z]) setShown(view, is3d);
    for (const name of ["side", "front", "cycle"] as const) this.rotationPanel.button[name].SetEnabled(is3d);
  }
}

function ItemFieldName(field: ItemField): string {
  return Object.keys(ItemField).find((name) => ItemField[name as keyof typeof ItemField] === field) as string;
}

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
  button.SetIcon(picturePath("Back"), Colors.VirtualMouseForeground, 19, 33);
  button.OnApplyStyle((state) => {
    if (state in backgrounds) button.SetBackgroundColor(backgrounds[state]);
    return false;
  });
  return button;
}

function addRotationButtons(
  panel: MobileVylUiContainerView,
  mouse: VirtualMouseControl,
): Record<RotationName, MobileVylUiButton> {
  const texts = VirtualMouseLocalizedStrings;
  const add = (
    frame: [number, number, number, number],
    look: PictureName | { text: string },
    press: () => void,
  ) => {
    const [left, top, width, height] = frame;
    const button = place(new RegularVirtualMouseButton(), panel, left, top);
    button.SetDimensions(width, height);
    if (typeof look === "string") button.SetIcon(picturePath(look));
    else button.SetLabel(look.text);
    button.OnPressed(press);
    return button;
  };
  const turn = (mode: number) => () => mouse.SetStandardRotationMode(mode);
  return {
    top: add([0, 0, 68, 48], "ModelTop", turn(RotationMode.Top)),
    side: add([80, 0, 68, 48], "ModelSide", turn(RotationMode.Side)),
    front: add([160, 0, 68, 48], "ModelFront", turn(RotationMode.Front)),
    quick: add([0, 60, 228, 32], { text: texts.TEXT_RotateToCursor }, () => mouse.RotateToCurrentPoint()),
    cycle: add([0, 104, 228, 32], { text: texts.TEXT_Cycle }, () => mouse.CycleRotationMode()),
    acs: add([0, 148, 108, 32], { text: texts.TEXT_ACS }, turn(RotationMode.ACS)),
    view: add([120, 148, 108, 32], { text: texts.TEXT_View }, turn(RotationMode.View)),
  };
}
