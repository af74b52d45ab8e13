/**
 * What a new inspection is to be. Some choices depend on others: what belongs to a choice is asked for when that is made, and until it
 * is there nothing can be confirmed. Whoever shows the dialog reads its values by their labels after OK, when it has closed.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { ListeningCarrier } from "../../../framework/bridge/ListeningCarrier.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextField,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { TextToolButton } from "../../../OstrelUi/buttons/TextToolButton.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { whenSessionEnds } from "../../../OstrelUi/services/session.ts";
import { l10n } from "../../../OstrelUi/text/l10n.ts";
import { ToolbarDialog } from "../../../OstrelUi/toolbars/ToolbarDialog.ts";
import { setShown } from "../../controls/paneViews.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme } from "../../schemes.ts";
import { ShowError } from "../errors.ts";
import { fitTitle } from "../fitTitle.ts";
import { CloseDrawer, OpenDrawer } from "../logIn.ts";
import { ask } from "../requests.ts";
import { type Entry, EntryDropDown } from "./EntryDropDown.ts";

type Callback = (() => unknown) | null;

/** Remembers what was typed, for when the dialog has closed. */
interface TextEntry extends MobileVylUiTextField {
  m_value: string;
}

/** A list of the service's: who gives it, and how its entries are read. */
interface EntryList {
  /**
   * The name of the request. `member` is the property of its answer that has the list.
   */
  operation: string;
  member: string;
  textKey: string;
  valueKey: string;
}
const types: EntryList = {
  operation: "GetInspectionTypes",
  member: "inspectionTypes",
  textKey: "INSP_TYPE_NAME",
  valueKey: "INSP_TYPE",
};
const categories: EntryList = {
  operation: "GetCategoryTypes",
  member: "categoryTypes",
  textKey: "INSP_CATEGORY_NAME",
  valueKey: "INSP_CATEGORY_TYPE",
};
const organisations: EntryList = {
  operation: "GetPromoterOrgs",
  member: "promoterOrgs",
  textKey: "ORG_NAME",
  valueKey: "ORG_REF",
};
const districts: EntryList = {
  operation: "GetPromoterDistricts",
  member: "promoterDistricts",
  textKey: "DIST_NAME",
  valueKey: "DIST_REF",
};

const routineType = 7;
const apparatusCategory = 16;
const occupancyCategory = 14;
const longestLocation = 120;

const inset = 20;
const white = 0xffffffff;

/**
 * 0 and false count as filled, as a reference may be 0.
 */
const isFilled = (value: unknown): boolean => value !== null && value !== undefined && value !== "";

/** Its lists are on their way. Who asks again meanwhile gets one dialog all the same. */
let loading: ZOVCreateInspectionDialog | null = null;

/**
 * Serves for one showing. A `Show…Inspection` method loads the lists, builds the fields with
 * `AddView` and calls `Show`; `End` finishes it for good. The fields stay in `m_views` after that,
 * so that the callback of OK can read them.
 */
export class ZOVCreateInspectionDialog extends ListeningCarrier {
  /**
   * The sizes are read when the content and the fields are made, so a change has to come before
   * the first of them.
   */
  m_width: number;
  m_height: number;
  m_labelWidth: number;
  /**
   * The most a field gets: where the dialog has less room, its fields are narrower.
   */
  m_controlWidth: number;
  m_controlHeight: number;
  m_maxDropDownRows: number;
  /** The drawer makes room for the dialog, and comes back after it. */
  m_closeDrawer: boolean;
  /** By label. */
  m_views = new Map<string, MobileVylUiView>();
  /**
   * Made by the first `AddView`, or by `Show` if there was none.
   */
  m_contentView: MobileVylUiContainerView | null = null;
  m_cancelButton: TextToolButton | null = null;
  /**
   * Null until `Show`. Fields that are filled before then have no button to show or hide.
   */
  m_okButton: TextToolButton | null = null;
  m_dialog: ToolbarDialog<MobileVylUiContainerView> | null = null;

  constructor(
    width?: number | null,
    height?: number | null,
    labelWidth?: number | null,
    controlWidth?: number | null,
    controlHeight?: number | null,
    maxDropDownRows?: number | null,
    closeDrawer?: boolean | null,
  ) {
    super();
    // 0 gives the default here, just as null does. For `m_closeDrawer` only null and undefined do,
    // so false is kept.
    this.m_width = width || 520;
    this.m_height = height || 130;
    this.m_labelWidth = labelWidth || 100;
    this.m_controlWidth = controlWidth || 240;
    this.m_controlHeight = controlHeight || 32;
    this.m_maxDropDownRows = maxDropDownRows || 15;
    this.m_closeDrawer = closeDrawer ?? true;
    // Neither callback runs when the session takes the dialog away.
    this._UntilEnd(whenSessionEnds(() => this.End()));
  }
  /** The dialog goes, if it is there, and what comes now is for nobody. Panes hand this to `_UntilEnd`. */
  End(): void {
    // The listening stops first, so an answer still on its way can't build or fill anything. The
    // check below lets this be called before there is a dialog, and again after it has gone.
    this._StopListening();
    this.__destroyed = true;
    if (this.m_dialog && !this.m_dialog.__destroyed) this.m_dialog.Dismiss();
  }

  /** An inspection of works that are known. */
  ShowAdHocInspection(
    labels: { typeLabel: string; categoryLabel: string },
    okCallback?: Callback,
    cancelCallback?: Callback,
  ): void {
    // The categories are asked for while the fields are made, and the dialog doesn't wait for
    // them: it opens with OK hidden until they are there.
    this._Load(types, null, (entries) => {
      const [type, category] = this.CreateTypeAndCategoryDropDowns(entries);
      this.AddView(labels.typeLabel, type);
      this.AddView(labels.categoryLabel, category);
      this.Show("Create Ad Hoc Inspection", okCallback, cancelCallback);
    });
  }
  /** One of a street, for apparatus that is defective or for what nobody can be held to. */
  ShowOtherInspection(
    title: string,
    labels: {
      orgLabel: string;
      districtLabel: string;
      locationLabel: string;
      typeLabel: string;
      categoryLabel: string;
    },
    isDefective: boolean,
    okCallback?: Callback,
    cancelCallback?: Callback,
  ): void {
    // These replace the constructor's sizes, before any field is made. With the default height of
    // 32, five rows take 5 * 32 + 6 * 20 = 280 of the 282.
    this.m_width = 730;
    this.m_height = 282;
    this.m_labelWidth = 120;
    this.m_controlWidth = 410;
    // For lists that depend on no other field. The first entry is selected at once, so these hold
    // OK back only when their list is empty.
    const createFixed = (entries: Entry[], { textKey, valueKey }: EntryList) => {
      const dropDown = this.NewDropDown(entries, textKey, valueKey, () => this.ShowHideOKButton());
      dropDown.SelectFirst();
      return dropDown;
    };
    const categoryType = isDefective ? apparatusCategory : occupancyCategory;
    // Each list is asked for when the one before has come. If one fails, its error is shown, the
    // chain stops there and no dialog opens.
    this._Load(types, { inspectionType: routineType }, (typeEntries) =>
      this._Load(categories, { categoryType }, (categoryEntries) =>
        this._Load(organisations, null, (organisationEntries) => {
          const [organisation, district] = this.CreatePromoterDropDowns(organisationEntries);
          this.AddView(labels.orgLabel, organisation);
          this.AddView(labels.districtLabel, district);
          this.AddView(labels.locationLabel, this.NewTextField(longestLocation));
          this.AddView(labels.typeLabel, createFixed(typeEntries, types));
          this.AddView(labels.categoryLabel, createFixed(categoryEntries, categories));
          this.Show(title, okCallback, cancelCallback);
        }),
      ),
    );
  }
  /** Without the list there is no dialog. */
  private _Load({ operation, member }: EntryList, data: unknown, show: (entries: Entry[]) => unknown): void {
    // A dialog that loads several lists comes here several times and must not end itself. Another
    // one that is still loading is ended, so its answers build nothing.
    if (loading !== this) loading?.End();
    loading = this;
    // The loading sign and the dialog share this one promise with its time limit, so both see the
    // same outcome.
    const answer = inTime(ask(operation, data), patience.work);
    new LoadingCount().until(answer, null, patience.work);
    this._TakeLatest(
      "list",
      answer,
      (lists) => show(recordsOf(lists[member])),
      (error) => ShowError(error),
    );
  }

  // Values.

  GetViewValue(view?: MobileVylUiView | null): unknown {
    // Null while nothing is selected, which keeps OK hidden.
    if (view instanceof EntryDropDown) return view.m_selectedValue;
    // The remembered text comes first, as the field itself may be gone once the dialog has closed.
    // The field is asked only if nothing is remembered.
    if (view instanceof MobileVylUiTextField) return (view as TextEntry).m_value || view.GetText();
    return null;
  }
  GetViewValueByLabel(label: string): unknown {
    // A label that no field has gives null.
    return this.GetViewValue(this.m_views.get(label));
  }
  /** By the labels' texts. */
  GetViewValues(labels: Readonly<Record<string, string>>): Record<string, unknown> {
    // The keys are the texts, not the properties: `{ orgLabel: "Organisation" }` gives `{
    // Organisation: "a" }`. So the texts within one dialog have to differ.
    return Object.fromEntries(Object.values(labels).map((label) => [label, this.GetViewValueByLabel(label)]));
  }
  AllViewsHaveValues(): boolean {
    return [...this.m_views.values()].every((view) => isFilled(this.GetViewValue(view)));
  }
  ShowHideOKButton(): void {
    // Called from every field's hook, thus also before `Show` has made the button and after the
    // dialog has gone.
    if (this.m_okButton && !this.m_okButton.__destroyed) {
      setShown(this.m_okButton, this.AllViewsHaveValues());
    }
  }

  // Fields.

  CreateTypeAndCategoryDropDowns(inspectionTypes: Entry[]): [EntryDropDown, EntryDropDown] {
    return this.CreateDependentDropDowns(inspectionTypes, types, categories, "inspectionType");
  }
  CreatePromoterDropDowns(promoterOrgs: Entry[]): [EntryDropDown, EntryDropDown] {
    return this.CreateDependentDropDowns(promoterOrgs, organisations, districts, "promoterOrg");
  }
  /** The second one has what belongs to the choice in the first. The host is told that choice under `paramName`. */
  CreateDependentDropDowns(
    parentData: Entry[],
    parent: EntryList,
    child: EntryList,
    paramName: string,
  ): [EntryDropDown, EntryDropDown] {
    // The child has to be there first: selecting in the parent empties and fills it.
    const childDropDown = this.NewDropDown([], child.textKey, child.valueKey, () => this.ShowHideOKButton());
    // `parentDropDown` is used within its own hook. That works because the hook runs only on a
    // selection, and the first one is made below, when the constant is set.
    const parentDropDown = this.NewDropDown(parentData, parent.textKey, parent.valueKey, () =>
      this._LoadChild(parentDropDown, childDropDown, child, paramName),
    );
    // This already asks for the child's list. If the parent has no entries nothing is selected or
    // asked for, and the empty child keeps OK hidden.
    parentDropDown.SelectFirst();
    return [parentDropDown, childDropDown];
  }
  private _LoadChild(
    parent: EntryDropDown,
    child: EntryDropDown,
    { operation, member }: EntryList,
    paramName: string,
  ): void {
    // Used both to empty the child and to fill it.
    const fill = (entries: Entry[]) => {
      const names = entries.map((entry) => entry[child.m_textKey]);
      // Has to be set before the entries, whose texts depend on it. North, North and South are
      // three names but two different ones, so the values are shown.
      child.m_showValues = new Set(names).size < names.length;
      child.SetEntries(entries);
      child.SelectFirst();
      // An empty list selects nothing and so calls no hook: without this line OK would stay
      // visible over a choice that is gone.
      this.ShowHideOKButton();
    };
    // What is there belongs to another choice.
    fill([]);
    // The operation is also the key for the latest request: after another choice in the parent,
    // the answer to the earlier one is ignored. After an error the child stays empty, and OK
    // hidden, until the parent is chosen from again.
    const answer = ask(operation, { [paramName]: parent.m_selectedValue });
    this._TakeLatest(
      operation,
      answer,
      (lists) => fill(recordsOf(lists[member])),
      (error) => ShowError(error),
      { patience: patience.work },
    );
  }
  NewDropDown(
    data: Entry[],
    textKey: string,
    valueKey: string,
    optionSelected: () => unknown,
  ): EntryDropDown {
    const dropDown = new EntryDropDown();
    dropDown.SetWidth(this.m_controlWidth);
    dropDown.SetOptionHeight(this.m_controlHeight);
    dropDown.m_textKey = textKey;
    dropDown.m_valueKey = valueKey;
    // `SetEntries` reads this limit, so it has to be set before.
    dropDown.m_mostRows = this.m_maxDropDownRows;
    dropDown.OnSelected = optionSelected;
    // Selects nothing. Whoever wants a first choice calls `SelectFirst`, which runs the hook.
    dropDown.SetEntries(data);
    return dropDown;
  }
  NewTextField(maxLength: number): MobileVylUiTextField {
    const field = Object.assign(new MobileVylUiTextField(), { m_value: "" }) as TextEntry;
    field.SetDimensions(this.m_controlWidth, this.m_controlHeight);
    field.SetBackgroundColor(white);
    field.SetTextPadding(8, 0, 8, 0);
    // 0 or less means no limit.
    if (maxLength > 0) field.SetUserInputCharacterLimit(maxLength);
    // Keeps the text up to date with every change, and OK with it.
    field.OnChange = () => {
      field.m_value = field.GetText();
      this.ShowHideOKButton();
    };
    return field;
  }

  AddView(labelText: string, view: MobileVylUiView): void {
    this.m_contentView ??= this._CreateContent();
    const content = this.m_contentView;
    // Taken before this row is added: it is the field of the row above, or null for the first row.
    const last = this.GetLastView();
    const label = new MobileVylUiTextView();
    label.Configure({
      width: this.m_labelWidth,
      height: this.m_controlHeight,
      text: {
        text: labelText,
        size: 14,
        color: white,
        alignment: HorizontalAlignment.Right,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    label.AlignLeftToLeft(content, inset);
    if (last) label.AlignTopToBottom(last, inset);
    else label.AlignTopToTop(content, inset);
    view.AlignLeftToRight(label, inset);
    view.VerticalAxisCenterline().Align(label.VerticalAxisCenterline());
    // The label goes in before the field, so that the field is the last view and the next row is
    // placed below it.
    content.AddView(label);
    content.AddView(view);
    // Puts the field among those that must have a value before OK appears.
    this.m_views.set(labelText, view);
  }
  GetLastView(): MobileVylUiView | null {
    return this.m_contentView?.GetViews().at(-1) ?? null;
  }
  private _CreateContent(): MobileVylUiContainerView {
    const content = new MobileVylUiContainerView();
    content.Configure({
      width: this.m_width,
      height: this.m_height,
      background: ColorScheme.current.DialogBackground,
    });
    // On a phone the dialog is narrower: the fields end within it.
    this._ListenTo(content, "ELC", (_left: number, _top: number, width: number) => {
      // Three insets: before the label, between label and field, and after the field. At a width
      // of 730 and a label of 120 there is room for 550, so a field of 410 keeps its width; at 400
      // it gets 220.
      const room = width - this.m_labelWidth - 3 * inset;
      for (const view of this.m_views.values()) view.SetWidth(Math.min(this.m_controlWidth, room));
    });
    return content;
  }

  Show(title: string, okCallback?: Callback, cancelCallback?: Callback): void {
    // The loading is over. From here on another dialog that loads doesn't end this one.
    if (loading === this) loading = null;
    if (this.m_closeDrawer) CloseDrawer();
    const cancel = new TextToolButton(null, l10n.BUTTON_Cancel);
    const ok = new TextToolButton(null, l10n.BUTTON_OK);
    this.m_cancelButton = cancel;
    this.m_okButton = ok;
    this.m_contentView ??= this._CreateContent();
    const dialog = new ToolbarDialog(title, this.m_contentView, [cancel], [ok]);
    this.m_dialog = dialog;
    fitTitle(dialog.GetToolbar());
    const close = (callback?: Callback) => {
      // A second press, or the back key after a press, finds the dialog gone and runs no callback
      // again.
      if (dialog.__destroyed) return;
      // The dialog closes and the drawer returns before the callback runs, so whatever the
      // callback opens comes after both.
      this.End();
      if (this.m_closeDrawer) OpenDrawer();
      callback?.();
    };
    ok.OnPressed(() => close(okCallback));
    cancel.OnPressed(() => close(cancelCallback));
    dialog.OnBackKey = () => close(cancelCallback);
    // The fields were filled before the button existed, so its state is settled here, before the
    // dialog is seen.
    this.ShowHideOKButton();
    const context = MobileVylUiContext.GetContext();
    const screen = context.GetDefaultViewContext().GetContainerView();
    dialog.PresentCentered(screen, 10 + context.GetApplicationStatusBarHeightIos(), true);
  }
}
