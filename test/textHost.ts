/**
 * A small host, written from the documents for hosts alone: it shows the layer's screens as lines of text, in a bare engine.
 * Whoever starts a native host may begin like this.
 */
import { createContext, runInContext } from "node:vm";

type Json = Record<string, any>;
/** A global function of the layer's, by the kinds of its result and argument. */
type Getter = `${"String" | "Integer" | "Boolean"}ObjectInterfaceValue${"String" | "Integer"}`;

/** Native view, proxy and target at once. View contexts hold their root container as their only child. */
interface View {
  id: number;
  parent: View | null;
  children: View[];
  text: string;
  isHidden: boolean;
}

const newView = (id: number): View => ({ id, parent: null, children: [], text: "", isHidden: false });
const attach = (view: View, parent: View) => {
  view.parent = parent;
  parent.children.push(view);
};
const detach = (view: View) => {
  if (view.parent) view.parent.children = view.parent.children.filter((child) => child !== view);
  view.parent = null;
};
const itself = (object: unknown) => object;
const nothing = () => undefined;

export class TextHost {
  #root = newView(-1);
  #nextId = -1;
  #eventId = 0;
  readonly #answer: (action: string, data: Json) => Json | undefined;
  readonly #layer: Json;

  /** What the layer calls on views and classes, by name. All else does nothing here. */
  readonly #functions: Record<string, (...values: any[]) => unknown> = {
    setTmpValues: (_context, id) => {
      this.#nextId = id;
    },
    createPortableUiView: () => newView(this.#nextId),
    createPortableUiViewContext: () => {
      const context = newView(this.#nextId);
      attach(newView(context.id + 1), context);
      return context;
    },
    getPortableUiViewProxy: itself,
    getPortableUiViewContextProxy: itself,
    View_OnCreate: itself,
    getView: (context: View) => context.children[0],
    setDefaultViewContext: (_context, viewContext) => {
      this.#root = viewContext;
    },
    ViewContext_SetContainerView: attach,
    ViewContext_Add: (context: View) =>
      this.#later(() => this.#call(context, "_OnPlatformContainerViewCreated")),
    View_AddToParent: attach,
    View_AddDrawer: (layout: View, drawer: View) => attach(drawer, layout),
    View_AddContentContainer: (layout: View, content: View) => attach(content, layout),
    View_RemoveFromParent: detach,
    View_Hide: (view: View) => {
      view.isHidden = true;
    },
    View_Show: (view: View) => {
      view.isHidden = false;
    },
    setText: (view: View, text: string) => {
      view.text = text;
    },
    requestDelayedCallback: (id, milliseconds) =>
      this.#later(() => this.#get("BooleanObjectInterfaceValueInteger", id, 0), milliseconds),
  };

  /** `answer` gives the members of the answer to an action, or nothing when the host can't. */
  constructor(script: string, answer: (action: string, data: Json) => Json | undefined) {
    this.#answer = answer;
    this.#layer = createContext(this.#globals());
    runInContext(script, this.#layer);
    this.#layer.__setMobileVylScriptPlatformContextDimensions(1024, 768);
    for (const code of [-3, -5]) this.#layer.__onMessageForMobileVylScriptUiContext(code, 0, 0, 0, -1);
    this.#layer.onDeviceReady();
  }

  #globals(): Json {
    const silent = ["__logv", "__logd", "__logi", "__logw", "__loge", "releaseNativeObjectWrapper"];
    return {
      ...Object.fromEntries(silent.map((name) => [name, nothing])),
      __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: 1,
      TARNWICK_WPF_DOUBLECLICK_TIME: 500,
      executeScriptFromFile: (path: string) => {
        throw new Error(`No script ${path}`);
      },
      getScriptValueFromFile: nothing,
      createMobileVylUiContextJavaClassWrapper: (name: string) => ({ name }),
      createMobileVylUiContextJavaClassFunctionWrapper: (
        _class: object,
        name: string,
        ...types: string[]
      ) => {
        const usual = types[2].startsWith("L") ? {} : 0;
        return { Call: this.#functions[name] ?? (() => usual) };
      },
      __sendMobileVylMessageToUiThread: (type: string, text?: string) =>
        this.#later(() => this.#layer.__onMobileVylMessageReceived(type, text)),
      __sendMobileVylMessageToWorkThread: (_type: string, text: string) => {
        const { __mobilevyl_message_id } = JSON.parse(text);
        const reply = { __mobilevyl_message_id, __mobilevyl_message_response_status: "error" };
        this.signal("__mobilevyl_response_message", reply);
      },
      executeMobileVylPluginAction: (action: string, text: string) => {
        const answer = this.#answer(action, JSON.parse(text));
        return JSON.stringify({ ...answer, responseType: answer ? 1 : -1 });
      },
    };
  }

  /** The layer is never called from inside one of its own calls. */
  #later(work: () => void, milliseconds = 0): void {
    setTimeout(work, milliseconds);
  }
  #get(getter: Getter, id: number, value: string | number): any {
    return this.#layer[`__getMobileVylScript${getter}`](id, value);
  }
  /** An operation of a view or view context. */
  #call(view: View, operation: string): any {
    const id = this.#get("IntegerObjectInterfaceValueString", -1, `${view.id} ${operation}`);
    if (!id) return undefined;
    const result = this.#get("StringObjectInterfaceValueInteger", id, 0);
    this.#get("BooleanObjectInterfaceValueInteger", -6, id);
    return result;
  }

  signal(type: string, data: Json): void {
    this.#later(() => this.#layer.__onMobileVylMessageReceived(type, JSON.stringify(data)));
  }
  notify(uniqueId: string, notification: string, notificationArgs?: unknown): void {
    const data = { message: "notification", uniqueId, notification, notificationArgs };
    this.signal("MobileVyl.Message.IConfigurable", data);
  }
  /** Opens a first screen with the controls, as layout files have them. */
  open(id: string, controls: Json[]): void {
    const tell = (data: Json) => this.signal("MobileVyl.Message.IConfigurable", data);
    tell({
      message: "initialized",
      uniqueId: id,
      classId: "Frontstage",
      isFrontstageControl: false,
      options: { id },
    });
    this.notify(id, "opening");
    for (const options of controls) {
      tell({ message: "opened", uniqueId: options.id, classId: options.classId, id: options.id, options });
    }
    this.notify(id, "opened");
  }

  /** What shows, by its text, or by its name where it has only a picture. */
  #shown(view = this.#root): Array<[text: string, view: View]> {
    if (view.isHidden) return [];
    const text = view.text || this.#call(view, "GetTooltip");
    const inside = view.children.flatMap((child) => this.#shown(child));
    return text ? [[text, view], ...inside] : inside;
  }
  get lines(): string[] {
    return this.#shown().map(([text]) => text);
  }
  /** Nothing has a size here, so a view is all corner. */
  tap(line: string): void {
    const view = this.#shown().find(([text]) => text === line)?.[1];
    const { __onMobileVylScriptPlatformContextPointerEvent: report } = this.#layer;
    this.#eventId += 1;
    for (const type of [0, 2, 7]) report(type, 0, 0, 0, view?.id, this.#eventId, 0, 0);
  }
}
