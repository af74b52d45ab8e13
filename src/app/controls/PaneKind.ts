/**
 * One kind of pane of the drawers: it knows which pane of that kind is there, puts a new one in, takes it out, and hands it what
 * the host tells. `panes.ts` lists all kinds.
 */
import type { Message } from "../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../framework/bridge/MessageManager.ts";
import type { DrawerPane, MobileVylUiDrawer } from "./drawer/MobileVylUiDrawer.ts";
import { type DrawerFrontstage, findDrawer, openFrontstageId } from "./drawers.ts";

interface Traits {
  /** Where it stands among the panes. Without one, the pane's own `m_drawerPriority` says so, or it comes last. */
  index?: number;
  /** Each frontstage has a pane of its own. Scripts then find a table by frontstage id. */
  isPerFrontstage?: boolean;
  /** Scripts, and `last`, go on finding the pane after its end, until the next one comes. */
  isRemembered?: boolean;
}

interface Place {
  /** The open one, unless another is named. */
  frontstage?: DrawerFrontstage;
  /** Whether the new pane shows at once, as it does when this is left out. */
  isSelected?: boolean;
}

/** The key of a kind that has one pane for the whole app. */
const whole = "";

export class PaneKind<Pane extends DrawerPane> {
  readonly index: number | undefined;
  readonly #name: string;
  readonly #traits: Traits;
  readonly #panes: Record<string, Pane | null>;
  #rivals: readonly PaneKind<DrawerPane>[] = [];

  /** Scripts find the pane under the name, on the global object. With a dot it stands in a name space: "Redlines.Instance". */
  constructor(name: string, traits: Traits = {}) {
    this.#name = name;
    this.#traits = traits;
    this.index = traits.index;
    this.#panes = traits.isPerFrontstage
      ? { walk: null, modelViewer: null, redlineViewer: null }
      : { [whole]: null };
  }

  #keyOf(frontstage?: string): string {
    return this.#traits.isPerFrontstage ? (frontstage ?? openFrontstageId()) : whole;
  }

  /** The pane that is there: the open frontstage's, or the named one's. */
  find(frontstage?: DrawerFrontstage): Pane | null {
    const pane = this.last(frontstage);
    return pane?.__destroyed ? null : pane;
  }
  /** As `find`, but a remembered pane may have gone from the screen. */
  last(frontstage?: DrawerFrontstage): Pane | null {
    return this.#panes[this.#keyOf(frontstage)] ?? null;
  }

  /** A new pane takes the place of the one before. Null where the frontstage has no drawer: then none is made. */
  replace(create: () => Pane, { frontstage, isSelected }: Place = {}): Pane | null {
    const drawer = findDrawer(frontstage);
    if (!drawer) return null;
    const { m_drawer } = drawer;
    const closesWhenEmpty = m_drawer.m_autoCloseAndHideOnEmpty;
    // It may lose its last pane for a moment, and stays as people have it.
    m_drawer.m_autoCloseAndHideOnEmpty = false;
    try {
      this.#makeRoom(m_drawer, frontstage);
      this.#takeOut(frontstage);
      const pane = create();
      this.keep(pane, frontstage);
      if (this.index === undefined) drawer.AddDrawerItem(pane, isSelected);
      else drawer.InsertDrawerItemAtIndex(pane, this.index, isSelected);
      return pane;
    } finally {
      m_drawer.m_autoCloseAndHideOnEmpty = closesWhenEmpty;
      m_drawer._CloseWhenEmpty();
    }
  }
  /** Selects the pane in the open frontstage's drawer, and makes it only when there is none. The drawer may be closed. */
  show(create: () => Pane): Pane | null {
    const drawer = findDrawer();
    const pane = this.find();
    if (!drawer || !pane || pane.GetParent() !== drawer.m_drawer) return this.replace(create);
    this.#makeRoom(drawer.m_drawer);
    drawer.SelectDrawerItem(pane);
    return pane;
  }
  /**
   * Takes the pane out of whichever drawer holds it, which is its end. Another pane that showed still does; else the first one
   * shows.
   */
  remove(frontstage?: DrawerFrontstage): void {
    this.#takeOut(frontstage);
  }
  #takeOut(frontstage?: DrawerFrontstage): void {
    const pane = this.find(frontstage);
    const drawer = pane?.GetParent() as MobileVylUiDrawer | null | undefined;
    if (!pane || !drawer) return;
    // Also in a drawer that isn't seen now.
    const selected = drawer.m_items.find((item) => item.m_visible);
    drawer.RemoveDrawerItem(pane);
    if (selected === pane) drawer.SelectDrawerItemAtIndex(0);
    else drawer.SelectDrawerItem(selected);
  }

  /** For a pane that somebody else puts into a drawer. It is forgotten at its end. */
  keep(pane: Pane | null, frontstage?: DrawerFrontstage): void {
    const key = this.#keyOf(frontstage);
    this.#panes[key] = pane;
    if (this.#traits.isRemembered) return;
    pane?._UntilEnd(() => {
      if (this.#panes[key] === pane) this.#panes[key] = null;
    });
  }

  /** Gives a handler for a message of the host's that is meant for the pane. While there is none, the message is ignored. */
  hears(act: (pane: Pane, message: Message) => unknown): MessageHandlerFunction {
    return (message) => {
      const pane = this.find();
      if (pane) act(pane, message);
    };
  }

  /** Panes of these kinds share one place: in a drawer, each that comes sends the others away. */
  static takeTurns(kinds: readonly PaneKind<any>[]): void {
    for (const kind of kinds) kind.#rivals = kinds.filter((other) => other !== kind);
  }
  #makeRoom(drawer: MobileVylUiDrawer, frontstage?: DrawerFrontstage): void {
    for (const rival of this.#rivals) {
      if (rival.find(frontstage)?.GetParent() === drawer) rival.remove(frontstage);
    }
  }

  /** At the app's start, when the name spaces are there. */
  publish(): void {
    const [name, nameSpace] = this.#name.split(".").reverse();
    let owner: Record<string, any> = globalThis;
    if (nameSpace) {
      owner[nameSpace] ??= {};
      owner = owner[nameSpace];
    }
    if (this.#traits.isPerFrontstage) {
      owner[name] = this.#panes;
      return;
    }
    Object.defineProperty(owner, name, {
      configurable: true,
      enumerable: true,
      get: () => this.last(),
      set: (pane) => this.keep(pane),
    });
  }
}
