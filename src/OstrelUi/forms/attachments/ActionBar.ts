/** The title bar over attached files: it closes them, and offers the ways to add another one. */
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { MenuList } from "./MenuList.ts";

type Action = () => unknown;

/** From the gallery, a new photo, a new video. */
export type AddActions = readonly [Action, Action, Action];

const nameSpace = "Rozorirar";
const labels = ["ISSUES_LABEL_UseGalleryPhoto", "ISSUES_LABEL_TakePhoto", "ISSUES_LABEL_TakeVideo"];

const inset = 8;
const buttonHeight = 60;
const titleHeight = 40;
const titleSize = 24;
const iconSize = 24;
const addWidth = iconSize + 50;
const menuWidth = 192;

export class ActionBar extends MobileVylUiContainerView {
  declare m_titleText: MobileVylUiTextView;
  declare m_addButton: MobileVylUiButton;
  declare m_doneButton: MobileVylUiButton;
  /** Both only while the menu is open. */
  declare overlay: Cover | null;
  declare m_menu: MenuList | null;

  constructor(callbacks: AddActions, closeFunction: Action) {
    super();
    this.SetBackgroundColor(42, 47, 52, 255);
    this.m_titleText = this._AddTitle();
    this.m_addButton = this._AddAddButton(callbacks);
    this.m_doneButton = this._AddDoneButton(closeFunction);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.overlay = null;
    this.m_menu = null;
  }

  private _AddTitle(): MobileVylUiTextView {
    const title = new MobileVylUiTextView();
    title.SetTextColor(255, 255, 255, 255);
    title.SetTextSize(titleSize);
    title.SetLocalizedText("ISSUES_LABEL_Attachments", nameSpace);
    title.GetWidthFromPlatformTarget();
    title.SetHeight(titleHeight);
    title.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    title.AlignBottomToBottom(this);
    this.AddView(title);
    return title;
  }
  private _AddAddButton(callbacks: AddActions): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.SetIcon(new MobileVylUiResourcePath("add.png"), 0xffffffff, iconSize, iconSize);
    button.SetLocalizedTooltip("TOOLTIP_AddAttachment", nameSpace);
    button.SetDimensions(addWidth, buttonHeight);
    button.AlignTopToTop(this, inset);
    button.AlignRightToRight(this, inset);
    // The desktop has only files to choose from.
    button.OnPressed(() => (this.IsWpfPlatform() ? callbacks[0]() : this.showMenu(callbacks, this)));
    this.AddView(button);
    return button;
  }
  private _AddDoneButton(closeFunction: Action): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.SetLabel("");
    button.GetLabelView()?.SetTextColor(0x80c5f0ff);
    button.GetWidthFromPlatformTarget();
    button.SetHeight(buttonHeight);
    button.AlignTopToTop(this, inset);
    button.AlignLeftToLeft(this, inset);
    button.SetLocalizedLabel("ISSUES_LABEL_Done", nameSpace);
    button.OnPressed(closeFunction);
    this.AddView(button);
    return button;
  }

  /** Below the anchor's right corner. */
  showMenu(callbacks: AddActions, anchor: MobileVylUiView): void {
    this.hideMenu();
    const options = callbacks.map((callback, index) => ({
      Name: labels[index],
      TapEvent: () => {
        this.hideMenu();
        callback();
      },
    }));
    this.overlay = new Cover({ owner: this, closesWhenPressed: true, close: () => this.hideMenu() });
    this.m_menu = new MenuList(options, menuWidth, anchor);
    this.overlay.AddView(this.m_menu);
    this.overlay.Open();
  }
  hideMenu(): void {
    this.overlay?._RemoveFromParent();
    this.overlay = null;
    this.m_menu = null;
  }
}
