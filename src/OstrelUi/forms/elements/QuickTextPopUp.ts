/** The canned texts at their button. The one that is pressed is added to what the text control has. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiListView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { screenContainer } from "../../dialogs/overlays.ts";
import type { QuickTextButton } from "./QuickTextButton.ts";

const rowHeight = 48;
const border = 1;
/** By how much it lies over the button. */
const overlap = 2;
/**
 * The longest text sets the width within these limits: 5 characters give 50 and so 100, 20 give
 * 200, and 45 give 450 and so 300.
 */
const widths = { least: 100, most: 300, character: 10 };
const greatestHeight = 300;
/** After a turn of the device the form lays its rows anew first, in milliseconds. */
const settling = 50;

export class QuickTextPopUp extends MobileVylUiContainerView {
  declare m_button: QuickTextButton;
  declare m_strings: string[];
  /** Beneath it: a press there closes both. */
  declare m_cancelButton: Cover;
  declare m_listView: MobileVylUiListView;

  constructor(button: QuickTextButton) {
    super();
    const { Binding, id } = button.m_textBox;
    button._popUpVisible = true;
    this.m_button = button;
    // Without a builder the list is simply empty, and the pop-up still opens and closes.
    this.m_strings = button.m_builder?.GetBoundQuickTextStrings(Binding, id) ?? [];
    this.m_cancelButton = new Cover({ owner: button, close: () => this._OnClose(), closesWhenPressed: true });
    this.Configure({ background: 0xffffffff, border: { width: border, color: 0x000000ff } });
    // Needs m_strings for the size and m_cancelButton for the alignment, so both are set before.
    this._Place();
    this._ListenTo(this.m_cancelButton, "ELC", () => void this._CallLater(() => this._Place(), settling));
    this._CreateList();
    this.m_cancelButton.AddView(this);
    this.m_cancelButton.Open();
    this.m_listView.SetItemCount(this.m_strings.length);
    this._CallLater(() => this.m_listView.FlashScrollIndicators(), 25);
  }

  /** Above the button or below it, wherever there is more room, and never beyond the screen. */
  private _Place(): void {
    const button = this.m_button;
    const screen = screenContainer();
    // The 0 matters when there are no strings: Math.max of nothing would be -Infinity.
    const longest = Math.max(0, ...this.m_strings.map(({ length }) => length));
    const width = Math.min(Math.max(longest * widths.character, widths.least), widths.most);
    const top = button.GetTopPositionRelativeToScreen() - (screen?.GetTopPositionRelativeToScreen() ?? 0);
    const left = button.GetLeftPositionRelativeToScreen() - (screen?.GetLeftPositionRelativeToScreen() ?? 0);
    const bottom = top + button.GetHeight();
    const below = (screen?.GetHeight() ?? 0) - bottom;
    // Three texts want 3 * 48 + 2 = 146. Seven would want 338 and get 300, and the list scrolls.
    const wanted = Math.min(this.m_strings.length * rowHeight + 2 * border, greatestHeight);
    // On WPF it goes below as long as it fits there; elsewhere the larger side wins. With 400
    // above, 152 below and 146 wanted, WPF opens it below and the others above.
    const isAbove = this.IsWpfPlatform() ? below + overlap < wanted : top > below;
    const height = Math.min(wanted, Math.max(top, below, rowHeight));
    this.SetDimensions(width, height);
    // The right edges line up, unless that would start left of the screen: a button at 500 that is
    // 48 wide puts a list of 200 at 348, while one at 20 puts it at 0.
    this.AlignLeftToLeft(this.m_cancelButton, Math.max(left + button.GetWidth() - width, 0));
    this.AlignTopToTop(this.m_cancelButton, isAbove ? top - overlap - height : bottom - overlap);
  }
  private _CreateList(): void {
    const list = new MobileVylUiListView();
    this.m_listView = list;
    list.SetRowHeight(rowHeight);
    list.SelectItemsOnViewPressGesture = true;
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (view, position) =>
      this._ConfigureItemView(view as MobileVylUiTextView, position);
    list.OnItemSelected = (position) => this._OnItemSelected(position);
    list.FitInView(this, border, border, border, border);
  }

  _CreateItemView(): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.SetIsMultiline(true);
    view.Configure({
      text: { size: 14, padding: [5, 5, 5, 5], verticalAlignment: VerticalAlignment.Middle },
    });
    return view;
  }
  _ConfigureItemView(view: MobileVylUiTextView, position: number): void {
    // Only the text depends on the position; the looks are the same for all rows and are given
    // when the view is made.
    view.SetText(this.m_strings[position]);
  }
  _OnItemSelected(position: number): void {
    const textBox = this.m_button.m_textBox;
    // The text goes to the very end with nothing put between, so a blank has to be part of the
    // canned text itself.
    textBox.SetText(textBox.GetText() + this.m_strings[position]);
    textBox.OnChange();
    this._OnClose();
  }

  /** Not while the list is at work. */
  _OnClose(): void {
    // The flag is cleared at once, so the button can open a new pop-up with its own cover, while
    // this cover leaves its parent only in a later call.
    this.m_cancelButton.Close();
    this.m_button._popUpVisible = false;
    this._CallLater(() => this.m_cancelButton._RemoveFromParent());
  }
}
