/** Which of the device's apps shows the way to a place. */
import { RadioButton } from "../../../OstrelUi/settings/choiceButtons.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import { type LoadedSettings, margin } from "./shared.ts";

/** By the index of their buttons. The second one is forced on the device. */
const apps = ["Apple Maps", "Google Maps"];

export class DirectionsContainer extends CategoryContainer {
  declare readonly m_radioButtons: RadioButton[];

  constructor() {
    super(OrvendelUi.l10n.preference_category_driving_directions, 110);
    this.m_radioButtons = apps.map((app, index) => {
      const button = new RadioButton(app, false);
      button.RegisterPlatformTargetPressGestureListener();
      button.OnPressGesture = () => this.OnSelected(index);
      button.AlignLeftToLeft(this, margin);
      // The first button is higher than its circle.
      this._PlaceBelow(button, index === 0 ? -2 : 0);
      return button;
    });
    this._ShowSelected(0);
  }

  OnSelected(index: number): void {
    this._ShowSelected(index);
    this._Save("force_google_maps", index === 1);
  }
  private _ShowSelected(selected: number): void {
    for (const [index, button] of this.m_radioButtons.entries()) button.SetSelected(index === selected);
  }

  LoadSettings(settings: LoadedSettings): void {
    this._ShowStored(settings, "force_google_maps", (isForced) => this._ShowSelected(isForced ? 1 : 0));
  }
}
