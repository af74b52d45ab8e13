/**
 * The pane of the redline that is open in the editor: its title, dates and further fields, its photos and films. The host has a new
 * one made when something changes, except for the title.
 */
import {
  DateFormat,
  FontWeight,
  TextFieldReturnKeyType,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiTextField,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  FTI_REDLINES_LAYER_ADD_PHOTO,
  FTI_REDLINES_LAYER_ADD_VIDEO,
  FTI_REDLINES_LAYER_FIT,
} from "../../../gen/features.ts";
import {
  ORVENDEL_MESSAGE_AddMarkupAttachment,
  ORVENDEL_MESSAGE_DeleteMarkup,
  ORVENDEL_MESSAGE_DeleteMarkupAttachment,
  ORVENDEL_MESSAGE_EditMarkupAttachment,
  ORVENDEL_MESSAGE_ZoomToRedline,
} from "../../../gen/messages.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { DismissKeyboard } from "../../../OstrelUi/device.ts";
import { Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { tellFailure } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { panes } from "../../controls/panes.ts";
import { createIcon } from "../../controls/paneViews.ts";
import { type MediaOwner, MediaPane } from "../../media/MediaPane.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { FinishContainer } from "../../screens.ts";
import { FormatLocalizedDate } from "../../texts.ts";
import type { CollapsibleSection } from "../../widgets/CollapsibleSection.ts";
import {
  GetUploadFolder,
  isSameId,
  type RedlineRecord,
  sendTitle,
  UpdateSubmissionDate,
} from "../records.ts";
import { sharing } from "../sharing/SharingPane.ts";

const iconSize = 32;
const toolSize = 48;
const white = 0xffffffff;
const black = 0x000000ff;

const formatDate = (date: string) => FormatLocalizedDate(date, DateFormat.Medium);
/**
 * The present moment as ISO text in UTC, which `formatDate` turns into a local form for display.
 */
const now = () => new Date().toISOString();

/**
 * Builds all its views once, in the constructor, from `m_itemData`. Afterwards just the title and
 * the date of last sharing are changed in place, through `TitleChanged` and `ShowSubmissionDate`.
 * `MediaPane` and the `sharing` mixin bring the media and upload parts; the overrides and getters
 * below tell them which redline, project and messages to use.
 */
export class RedlinePropertiesContainer extends sharing(MediaPane) {
  declare readonly m_itemData: RedlineRecord;
  declare m_project: ProjectRecord | null;
  /** After a visit to the repositories, Back leads to the model. */
  declare m_overrideBackButton: boolean;
  declare readonly m_titleField: MobileVylUiTextField;
  declare readonly m_shareButton: MobileVylUiButton;
  declare m_submissionDate: MobileVylUiTextView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_overrideBackButton = false;
  }

  constructor(itemData: RedlineRecord, project?: ProjectRecord | null) {
    super();
    this.m_itemData = itemData;
    this.m_project = project ?? null;
    this.Configure({
      id: "RedlinePropertiesContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "redlineproperties_24.png",
    });
    this.SetDrawerTooltip(OrvendelUi.l10n.Label_Details);
    // The order is needed: the tools are aligned below `m_titleField`, and the info container is
    // given the share button that `_CreateToolBar` returns.
    this.m_titleField = this._CreateTitle();
    this.m_shareButton = this._CreateToolBar();
    this._CreateInfoContainer(this.m_shareButton);
    // Null without further fields; the spread below then leaves no gap between dates and media.
    const extraData = this.SetupExtraDataSection();
    this._PlaceSections(
      this._CreateSection(OrvendelUi.l10n.Label_Dates, this.SetupDatesContainer()),
      ...(extraData ? [extraData] : []),
      this._CreateMediaSection(itemData.redlineImageFilePaths),
    );
  }

  // The title.

  private _CreateTitle(): MobileVylUiTextField {
    const { title, statusData } = this.m_itemData;
    const { DrawerMarginLeft, DrawerMarginTop, DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    const icon = createIcon("redline_32.png", iconSize);
    icon.LeftTopCorner().Align(this.LeftTopCorner(), DrawerMarginLeft, false, DrawerMarginTop);
    this.AddView(icon);
    // Only a plain `true` locks the title. Without `statusData` it can be edited.
    const isReadOnly = statusData?.readOnlyTitle === true;
    // A locked title is white on a transparent ground, as the colour 0 has no alpha, and so looks
    // like a label. One that can be edited is black on white.
    const field = new MobileVylUiTextField();
    field.Configure({
      height: iconSize,
      background: isReadOnly ? 0 : white,
      corner: { radius: 5 },
      text: {
        size: 17,
        color: isReadOnly ? white : black,
        padding: [4, 0, 4, 0],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    field.SetTooltip(OrvendelUi.l10n.name);
    field.SetPlaceholderText(OrvendelUi.l10n.redline_dialogfragment_title);
    if (title) field.SetText(toText(title));
    if (isReadOnly) field.SetEditable(false);
    else {
      // A locked field gets none of these handlers, so nothing is sent for it. Otherwise the title
      // goes out at each change, and once more on the return key and on leaving the field. Only
      // the sending on a change tells people of a failure, so one lost connection doesn't bring
      // several alerts.
      field.SetReturnKeyType(TextFieldReturnKeyType.Done);
      field.OnReturnKeyPress = () => {
        this.RedlineNameChanged();
        DismissKeyboard();
        return true;
      };
      field.OnChange = () => void this.RedlineNameChanged().Then(null, tellFailure);
      // Says nothing new, and may come when the redline is deleted.
      field.OnBlur = () => void this.RedlineNameChanged();
    }
    field.AlignLeftToRight(icon, SmallMargin);
    field.AlignRightToRight(this, DrawerMarginRight);
    field.AlignTopToTop(icon);
    this.AddView(field);
    return field;
  }
  /** The host judges it when people leave the editor. */
  RedlineNameChanged(): Promise<unknown> {
    // Sends whatever the field holds, even nothing; no check is made here. The promise is returned
    // so that each caller decides what to do about a failure.
    return sendTitle(this.m_itemData.id, this.m_titleField.GetText());
  }
  /** The host has given it another title. */
  TitleChanged(title: string): void {
    this.m_titleField.SetText(toText(title));
  }

  // The tools.

  private _CreateToolBar(): MobileVylUiButton {
    const { l10n } = OrvendelUi;
    // The closure names `share` before it has its value. That works because it runs on a press,
    // long after the assignment.
    const share = this._AddTool("action_32.png", l10n.LABEL_Share, () => this.ShowUploadPane(share));
    share.AlignLeftToLeft(this, LayoutScheme.current.SmallMargin);
    const fit = this._AddTool("fitview_light_32.png", l10n.TOOL_TOOLTIP_FitView, () =>
      this.OnFitViewButtonPressed(this.m_itemData.name),
    );
    fit.AlignLeftToRight(share);
    // The question names the title as it stands in the field at the moment of the press, which may
    // be newer than the record's. An empty field falls back to the record.
    const remove = this._AddTool("trash_light_24.png", l10n.redline_delete_confirmation_title, () =>
      this.OnTrashButtonPressed(
        this.m_itemData.name,
        this.m_titleField.GetText() || toText(this.m_itemData.title),
      ),
    );
    remove.AlignLeftToRight(fit);
    return share;
  }
  /**
   * Sets the vertical place alone, below the title. The caller has to align the button sideways:
   * the first to the pane's left, each further one to the button before it.
   */
  private _AddTool(icon: string, tooltip: string, onPressed: () => unknown): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({
      width: toolSize,
      height: toolSize,
      icon: { icon, color: ColorScheme.current.AppBarForeground },
    });
    button.SetTooltip(tooltip);
    button.OnPressed(onPressed);
    button.AlignTopToBottom(this.m_titleField, LayoutScheme.current.SmallMargin);
    this.AddView(button);
    return button;
  }
  OnFitViewButtonPressed(redlineModelName?: string): void {
    Analytics.trackFeature(FTI_REDLINES_LAYER_FIT);
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ZoomToRedline, { redlineModelName }));
  }
  /** The host deletes it when people are back at the model. */
  OnTrashButtonPressed(redlineModelName: string | undefined, title: string): void {
    const { redline_delete_confirmation, redline_delete_confirmation_title } = OrvendelUi.l10n;
    // The message is built now but sent only by `remove`, which is handed to the opening of the
    // model viewer. If people decline, neither happens.
    const request = new Message(ORVENDEL_MESSAGE_DeleteMarkup, { redlineModelName });
    const remove = () => MobileVyl.Messages.Send(request).Then(null, tellFailure);
    const close = Confirm(
      sprintf(redline_delete_confirmation, title),
      (isOk) => {
        if (isOk) ConfigurableUiManager.GetManager().Frontstage("modelViewer").Open(undefined, true, remove);
      },
      redline_delete_confirmation_title,
    );
    this._UntilEnd(close);
  }

  // The sections.

  /** A bold label, and the value below it. */
  AddLabeledValue(
    container: MobileVylUiContainerView,
    label: string,
    value: string,
    lastView?: MobileVylUiView | null,
  ): MobileVylUiTextView {
    const { SmallMargin } = LayoutScheme.current;
    // Makes both views in one pass, the bold label at index 0 and the value at index 1. The
    // value's view is returned, so that a caller can pass it as `lastView` for the next pair or
    // change its text later.
    const [name, text] = [label, value].map((shown, i) => {
      const view = new MobileVylUiTextView();
      view.Configure({
        text: {
          text: shown,
          size: 16,
          weight: i === 0 ? FontWeight.Bold : FontWeight.Normal,
          color: ColorScheme.current.DrawerForeground,
        },
      });
      // Long texts wrap, and the height follows from the text as laid out. What comes next is
      // aligned to the bottom of this view, so it moves down accordingly.
      view.SetIsMultiline(true);
      view.GetHeightFromPlatformTarget();
      view.AlignLeftToLeft(container);
      view.AlignRightToRight(container);
      container.AddView(view);
      return view;
    });
    if (lastView) name.AlignTopToBottom(lastView, SmallMargin);
    else name.AlignTopToTop(container);
    text.AlignTopToBottom(name);
    return text;
  }
  SetupDatesContainer(): MobileVylUiContainerView {
    const { l10n } = OrvendelUi;
    const { creationDate, submissionDate } = this.m_itemData;
    const container = new MobileVylUiContainerView();
    // Without a creation date the present moment is shown; the record isn't changed by that.
    const created = this.AddLabeledValue(
      container,
      l10n.Label_Created,
      formatDate(toText(creationDate) || now()),
    );
    const shared = submissionDate ? formatDate(toText(submissionDate)) : l10n.Label_Never;
    // Kept in a field because `ShowSubmissionDate` replaces its text after sharing. It is also the
    // lowest view, which `FinishContainer` is given to close the container.
    this.m_submissionDate = this.AddLabeledValue(container, l10n.Label_LastShared, shared, created);
    FinishContainer(container, this.m_submissionDate);
    return container;
  }
  /** Null where the redline has no further fields. */
  SetupExtraDataSection(): CollapsibleSection | null {
    // `visible` may be one object, a list of them or missing. `[{ a: 1 }, { b: 2 }]` gives the
    // fields `a` and `b` in this order and the values `{ a: 1, b: 2 }`. A missing one becomes
    // `[undefined]`, which gives no fields and so no section.
    const visible = this.m_itemData.extraData?.visible;
    const parts = Array.isArray(visible) ? visible : [visible];
    const fields = parts.flatMap((part) => Object.keys(part ?? {}));
    if (fields.length === 0) return null;
    const container = this.SetupExtraDataContainer(Object.assign({}, ...parts), fields);
    return this._CreateSection(OrvendelUi.l10n.LABEL_ExtraData, container);
  }
  SetupExtraDataContainer(
    values: Readonly<Record<string, unknown>>,
    fields: readonly string[],
  ): MobileVylUiContainerView {
    const container = new MobileVylUiContainerView();
    let last: MobileVylUiView | null = null;
    // Each pair hangs below the value of the one before; the first has null and goes to the
    // container's top.
    for (const field of fields) last = this.AddLabeledValue(container, field, toText(values[field]), last);
    if (last) FinishContainer(container, last);
    return container;
  }

  // Sharing.

  GetProjectInfo(): ProjectRecord | null {
    // The project given to the constructor wins; otherwise the list of redlines is asked, if that
    // pane is open.
    return this.m_project ?? panes.redlines.find()?.GetProjectInfo() ?? null;
  }
  _GetUploadOrigin(): "redlineViewer" {
    return "redlineViewer";
  }
  ShowUploadPane(contextView: MobileVylUiView): void {
    // Null instead of a list of ids when the redline has no upload folder.
    const ids = GetUploadFolder(this.m_itemData) ? [this.m_itemData.id] : null;
    this._ShowShareChoice(contextView, MobileVylUiView.PresentForContextPosition.BottomRight, ids);
  }
  /**
   * More than a getter: it first marks this redline as shared now, so it mustn't be called merely
   * to look. It returns the ids of the other redlines in the list, or an empty array when the list
   * pane isn't open.
   */
  GetUnusedRedlinesForSave(): unknown[] {
    this.UpdateSubmissionDate();
    const redlines = panes.redlines.find()?.GetRedlines() ?? [];
    return redlines.map(({ id }) => id).filter((id) => !isSameId(id, this.m_itemData.id));
  }
  /** It is shared now. */
  UpdateSubmissionDate(): void {
    const date = now();
    // This is the imported function, not the method calling itself. Record and view get the same
    // `date`, so they can't differ.
    UpdateSubmissionDate(this.m_itemData, date);
    this.ShowSubmissionDate(date);
  }
  ShowSubmissionDate(date: string): void {
    this.m_submissionDate.SetText(formatDate(date));
  }
  GetOverrideBackButton(): boolean {
    return this.m_overrideBackButton;
  }
  SetOverrideBackButton(isOverridden: boolean): void {
    this.m_overrideBackButton = isOverridden;
  }

  // Photos and films.

  override ShowMediaButtonPane(contextView: MobileVylUiView): void {
    super.ShowMediaButtonPane(contextView, MobileVylUiView.PresentForContextPosition.BottomLeft);
  }
  /**
   * Tells `MediaPane` which messages add, edit and delete an attachment of a redline, and under
   * which features photos and films are counted.
   */
  protected override _GetMediaOwner(): MediaOwner {
    return {
      messages: {
        add: ORVENDEL_MESSAGE_AddMarkupAttachment,
        edit: ORVENDEL_MESSAGE_EditMarkupAttachment,
        delete: ORVENDEL_MESSAGE_DeleteMarkupAttachment,
      },
      features: { photoFile: FTI_REDLINES_LAYER_ADD_PHOTO, videoFile: FTI_REDLINES_LAYER_ADD_VIDEO },
    };
  }
  /** The host adds a photo to the redline that is open. It isn't another one's. */
  protected override _FindCurrent(): MediaPane | null {
    // This pane may have been replaced by a newer one while a photo was on its way, so the open
    // pane is looked up and compared by id. With another redline open, or none, the answer is
    // null.
    const open = panes.redlineProperties.find();
    return open && isSameId(open.m_itemData.id, this.m_itemData.id) ? open : null;
  }
}
