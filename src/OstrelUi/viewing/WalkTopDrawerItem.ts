/**
 * The desktop's switch for the sticks of the walk screen, in the drawer above it. The choice is kept from run to run; whoever shows
 * the sticks hears of it by a message, which the host hands back.
 */
import { Corners } from "../../framework/bridge/enums.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { SwitchControl } from "../buttons/SwitchControl.ts";
import { LocalizeStrings } from "../text/localisation.ts";

const nameSpace = "Quorvel.OstrelDesktopState";
const tool = "Ostrel.Tool.DesktopWalk";
const setting = "showJoysticks";
const texts = englishTexts("Tools", ["WALK_ShowJoysticksLabel"]);

export class WalkTopDrawerItem extends MobileVylUiContainerView {
  declare readonly m_showJoysticksLabel: MobileVylUiTextView;
  declare readonly m_showJoysticksToggle: SwitchControl;

  /** Whether the sticks are to show; null when the message is about something else. */
  static ReadChange(data: { tool?: unknown; setting?: unknown; value?: unknown } | null): boolean | null {
    return data?.tool === tool && data.setting === setting ? data.value === "true" : null;
  }

  constructor() {
    super();
    this.Configure({ background: 0x2a2f34ff, height: 80 });
    this.SetCornerRadius(9, Corners.Bottom);
    const label = new MobileVylUiTextView();
    label.Configure({
      height: 30,
      text: { color: 0xffffffff, size: 17, text: texts.WALK_ShowJoysticksLabel },
    });
    label.AlignTopToTop(this, 10);
    label.AlignLeftToLeft(this, 10);
    this.AddView(label);
    this.m_showJoysticksLabel = label;
    LocalizeStrings("Tools", texts, () => {
      if (!label.__destroyed) label.SetText(texts.WALK_ShowJoysticksLabel);
    });
    const toggle = new SwitchControl();
    toggle.AlignRightToRight(this, 10);
    toggle.AlignTopToTop(label);
    toggle.AlignBottomToBottom(label);
    const choose = (isOn: boolean) => {
      MobileVyl.LocalState.SaveValue(nameSpace, tool + setting, String(isOn));
      tellChange(isOn);
    };
    toggle.OnChecked = () => choose(true);
    toggle.OnUnchecked = () => choose(false);
    this.AddView(toggle);
    this.m_showJoysticksToggle = toggle;
    this.ReadSetting();
  }

  /** Brings the switch and the sticks to what was chosen last. */
  ReadSetting(): void {
    const take = (value: unknown) => {
      const isOn = value === "true";
      this.m_showJoysticksToggle.SetState(isOn);
      tellChange(isOn);
    };
    this._TakeLatest("setting", MobileVyl.LocalState.GetValue(nameSpace, tool + setting), take, take);
  }
}

function tellChange(isOn: boolean): void {
  MobileVyl.Messages.SendToUiThread(
    new Message("Ostrel.Tool.Settings.Change", { tool, setting, value: String(isOn) }),
  );
}
