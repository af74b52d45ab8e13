/** The list of a collection's forms, beside the form. Whichever is pressed is asked of the host. */
import { Borders, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiButton, MobileVylUiVerticalScrollView } from "../../../framework/ui.ts";
import { Alert } from "../../dialogs/alerts.ts";
import type { Sides, TextConfiguration } from "../../views/configure.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { captionOf, expandEntries, sortEntries } from "../data/collection.ts";
import type { CollectionEntry } from "../data/definition.ts";
import { white } from "../layout/styles.ts";
import { l10n } from "../texts.ts";

const black = 0x000000ff;
const itemHeight = 50;
const labelPadding: Sides = [5, 0, 5, 0];

interface BorderArgs {
  width?: number;
  color?: number;
  position?: Borders;
}
export interface CollectionArgs {
  leftSide?: boolean;
  width?: number;
  background?: number;
  border?: BorderArgs;
}
export interface ListItemArgs {
  background?: number;
  border?: BorderArgs;
  text?: TextConfiguration["text"];
}
export interface HeaderArgs extends ListItemArgs {
  show?: boolean;
}

/** A line of the list. What it has no word for stays as it was, except for the background, the border and the padding. */
class Line extends MobileVylUiButton {
  constructor(caption: string) {
    super();
    this.SetHeight(itemHeight);
    this.SetLabel(caption);
    this.GetLabelView()?.SetIsMultiline(true);
  }
  /**
   * Writes the completed border back into the given object, which many lines share. The object
   * itself stays the same one, as setSelectProperties needs. A border of { width: 3 } becomes 3
   * wide, black and at the bottom.
   */
  override Configure(args: ListItemArgs): void {
    args.border = { width: 1, color: black, position: Borders.Bottom, ...args.border };
    this.SetBackgroundColor(args.background ?? white);
    // The fallback still matters after the merge: a width given as undefined overwrites the
    // default there.
    this.SetBorderWidth(args.border.width ?? 1, args.border.position);
    this.SetBorderColor(args.border.color ?? black);
    const { size, color, weight, alignment, verticalAlignment, padding } = args.text ?? {};
    this.GetLabelView()?.Configure({
      text: {
        size,
        color,
        weight,
        alignment,
        verticalAlignment: verticalAlignment ?? VerticalAlignment.Middle,
        padding: padding ?? labelPadding,
      },
    });
  }
}

class ListItem extends Line {
  declare formIndex: number;
  declare list: CollectionList;

  /**
   * Reads its entry from the list, so the list must have expanded its entries before. The index is
   * a place among the expanded ones.
   */
  constructor(list: CollectionList, formIndex: number) {
    super(captionOf(list.m_forms[formIndex]));
    this.list = list;
    this.formIndex = formIndex;
    this.OnPressed(() => {
      // The screen around hears of the press before the form is asked for. Once the list is
      // destroyed there is no builder, and a press does nothing.
      list.m_builder?.SendCollectionRequestedForm();
      list.FormSelected(formIndex);
    });
  }
}

class Header extends Line {
  constructor() {
    super("Forms");
  }
  override Configure(args: HeaderArgs): void {
    super.Configure(args);
    // Each call sets the caption anew, so arguments without a text bring "Forms" back.
    this.SetLabel(args.text?.text ?? "Forms");
  }
}

/**
 * Its views are the header, if shown, and then one line for each entry of m_forms in the same
 * order. A press marks the line and asks the host for the form; the builder shows it, or calls
 * back when it doesn't come, and the mark then returns to the form on screen.
 */
export class CollectionList extends MobileVylUiVerticalScrollView {
  static readonly ListItem = ListItem;
  static readonly Header = Header;

  declare m_builder: FormBuilder | null;
  /** One for each item. */
  declare m_forms: CollectionEntry[];
  /** The one that is marked: its form is on screen, or on its way. */
  declare m_selectedIndex: number | undefined;
  declare m_collectionArgs: CollectionArgs;
  declare m_defaultListItemArgs: ListItemArgs;
  declare m_selectedListItemArgs: ListItemArgs;
  declare m_headerArgs: HeaderArgs;

  constructor(builder: FormBuilder, forms: CollectionEntry[]) {
    super();
    this.m_builder = builder;
    // The very array that was passed in, not a copy: the expansion below changes it in place, so
    // both sides see the same entries.
    this.m_forms = forms;
    this.m_collectionArgs = builder.m_collectionArgs;
    this.m_defaultListItemArgs = builder.m_defaultListItemArgs;
    this.m_selectedListItemArgs = builder.m_selectedListItemArgs;
    this.m_headerArgs = builder.m_headerArgs;
    // Screens that hold the host's list find the items in it.
    forms.splice(0, forms.length, ...expandEntries(sortEntries(forms.filter(Boolean))));
    this.Configure(this.m_collectionArgs);
    // The header has to come first, since items are found by their index behind it.
    if (this.m_headerArgs.show) this._AddLine(new Header(), this.m_headerArgs);
    for (const index of forms.keys()) this._AddLine(new ListItem(this, index), this.m_defaultListItemArgs);
  }

  override Configure({ background, border }: CollectionArgs): void {
    this.SetBackgroundColor(background ?? white);
    this.SetBorderWidth(border?.width ?? 1, border?.position);
    this.SetBorderColor(border?.color ?? black);
  }
  private _AddLine(line: Line, args: ListItemArgs): void {
    // Read before the new line is added, as it would otherwise be placed below itself.
    const above = this.GetViews().at(-1);
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    if (above) line.AlignTopToBottom(above);
    else line.AlignTopToTop(this);
    line.Configure(args);
    this.AddView(line);
  }

  setSelectProperties(index: number, args: ListItemArgs): void {
    // With a header, item 0 is view 1; without one, it is view 0.
    const line = this.GetViews()[index + Number(Boolean(this.m_headerArgs.show))] as Line | undefined;
    line?.Configure(args);
    // Compares the objects, not what is in them: a copy of the selected look would style the line
    // but not mark it.
    line?.SetActive(args === this.m_selectedListItemArgs);
  }
  /**
   * The old line is reset before the new one is set. When the marked line is pressed again both
   * are the same, and in the other order it would lose its mark.
   */
  private _Mark(index: number | undefined): void {
    if (this.m_selectedIndex !== undefined)
      this.setSelectProperties(this.m_selectedIndex, this.m_defaultListItemArgs);
    if (index !== undefined) this.setSelectProperties(index, this.m_selectedListItemArgs);
    this.m_selectedIndex = index;
  }
  /** Marks the entry whose form is on screen: another may have been asked for in vain. */
  _MarkShown(entry: CollectionEntry | null): void {
    // Finds the entry by identity, so entries with the same FormId, such as the forms of one that
    // repeats, stay apart. One that isn't in this list leaves nothing marked.
    const index = entry ? this.m_forms.indexOf(entry) : -1;
    const shown = index < 0 ? undefined : index;
    if (shown !== this.m_selectedIndex) this._Mark(shown);
  }

  /** Until its form comes, people go on with the one on screen. */
  FormSelected(index: number): void {
    const entry = this.m_forms[index];
    const builder = this.m_builder;
    if (!entry || !builder) return;
    this._Mark(index);
    // Only the FormId goes to the host. Which of several instances is meant is known from the
    // entry that the builder gets beside the answer.
    const answer = MobileVyl.Project.RequestApplicationQuery("RequestCollForm", { FormId: entry.FormId });
    builder._RequestForm(answer, entry, () => {
      // It would replace the one that people go on with.
      if (builder.m_shownEntry) builder._ForgetQuestion("definition");
      this._MarkShown(builder.m_shownEntry);
      Alert(l10n.OSTREL_UnknownError, null, l10n.LABEL_Error);
    });
  }
  /**
   * The marked entry, whose form may still be on its way; the builder's m_shownEntry is the one on
   * screen.
   */
  GetSelectedForm(): CollectionEntry | undefined {
    return this.m_selectedIndex === undefined ? undefined : this.m_forms[this.m_selectedIndex];
  }
  GetSelectedFormIndex(): number | undefined {
    return this.m_selectedIndex;
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_builder = null;
  }
}
