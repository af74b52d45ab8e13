/**
 * The host's part in the app's screens: reads the layout files, decides which screen is open, and answers what the
 * layer's objects ask.
 */
import type { Store } from "../services/service.ts";
import { Backstage } from "./Backstage.ts";
import type { Scope } from "./expressions.ts";
import { Frontstages } from "./Frontstages.ts";
import { type Answer, LayerObject, type Request, type Send } from "./LayerObject.ts";
import { checkTools, readLayout } from "./layout.ts";

export interface ScreensOptions {
  /** The layout files' texts by their paths within the assets. */
  files: Record<string, string>;
  send: Send;
  /** Calls in line with what has been sent. */
  later(call: () => void): void;
  state: Store & { onChange(listener: (key: string) => void): void };
  /** A text in the user's language. */
  text(nameSpace: string, name: string): string;
  /** The platform's name, as the layout files compare it. */
  platform: string;
  /** Has the layer hear where the menu stands, if that moves. */
  endMenuMovement(): void;
}

export class Screens {
  readonly #answers = new Map<string, Answer>();
  readonly #frontstages: Frontstages;
  readonly #backstage: Backstage;
  readonly frontstageIds: readonly string[];
  /** The pages with which frontstages begin, by the scripts that would bring them. */
  readonly firstPages: ReadonlyMap<string, string>;

  /** Throws a `LayoutError` when a file is wrong. Users of the built app needn't wait until everything is read. */
  constructor({ files, send, later, state, text, platform, endMenuMovement }: ScreensOptions) {
    const keysRead = new Set<string>();
    const scope: Scope = {
      getState(key) {
        keysRead.add(key);
        return state.get(key);
      },
      text,
      platform,
    };
    const layout = readLayout({ texts: files, scope });
    if (import.meta.env.DEV) checkTools(layout);
    const { menu, frontstages } = layout;
    this.frontstageIds = [...frontstages.keys()];
    const controls = [...frontstages.values()].flatMap((frontstage) => frontstage.controls);
    const pages = controls.map(({ options }) => options as Record<string, string>);
    this.firstPages = new Map(
      pages
        .filter((page) => page.initialViewGroupSourceFile)
        .map((page) => [page.initialViewGroupSourceFile, page.initialViewGroupName]),
    );

    const object = new LayerObject("backstage", send);
    this.#backstage = new Backstage(menu, scope, object, endMenuMovement);
    this.#answers.set(object.uniqueId, (request) => this.#backstage.answer(request));
    this.#frontstages = new Frontstages(frontstages.values(), {
      scope,
      state,
      send,
      later,
      answers: this.#answers,
      closeBackstage: () => this.#backstage.close(),
    });

    // Some values change with every movement of a finger; no item shows those.
    state.onChange((key) => {
      if (!keysRead.has(key)) return;
      this.#backstage.refresh();
      this.#frontstages.refresh();
    });
  }

  /** A modal frontstage covers the one that is open, and leads back to it. */
  isModal(frontstageId: string): boolean {
    return this.#frontstages.isModal(frontstageId);
  }

  /** Opens a frontstage, for the host itself. */
  open(frontstageId: string, parameters?: unknown): void {
    this.#frontstages.open(frontstageId, parameters);
  }

  /** Changes the tool bars, for the host itself. */
  startTask(id: string): void {
    this.#frontstages.startTask(id);
  }

  /** Has the layer make the menu before anything there asks for it, so that a swipe finds it. */
  initializeMenu(): void {
    this.#backstage.initialize();
  }

  /** To be called each time that the menu has opened, also when the user has pulled it. */
  menuOpened(): void {
    this.#backstage.opened();
  }

  /** The plugin action of that name. What follows from a request is sent afterwards. */
  handleUiControlRequest = (request: Request): object | undefined => {
    if (request.uniqueId !== undefined) {
      // An object that is gone may still ask; nobody waits for the answer.
      return this.#answers.get(request.uniqueId)?.(request);
    }
    const { requestId, frontstageId, params, closeBackstage } = request;
    if (requestId === "openFrontstage") this.#frontstages.open(frontstageId, params, closeBackstage);
    if (requestId === "initializeBackstage") this.#backstage.initialize();
  };
}
