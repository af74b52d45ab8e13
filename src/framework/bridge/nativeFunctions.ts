/** The host classes and functions that views, controls and the UI context call directly, looked up once at start. */
import { attempt } from "./log.ts";
import type {
  InstanceFunction,
  MobileVylUiJavaClassWrapper,
  StaticFunction,
} from "./MobileVylUiJavaClassWrapper.ts";
import { MobileVylUiPlatformInterface } from "./MobileVylUiPlatformInterface.ts";

/**
 * Each class name holds its functions, and each function a triple: "static" or "instance", the
 * argument types, the result type. Both the lookups in declareNativeFunctions and the types of
 * `native` are derived from this table, so a new entry needs no other change. Separate argument
 * types with a comma and one space, because HostValues in hostTypes.ts splits them exactly there;
 * an empty string means no arguments. A function name is a key, so a class can declare just one
 * overload of it. A class with an empty object still gets its wrapper. `as const` keeps the texts
 * as literal types, which the types below take apart.
 */
const declarations = {
  "com.quorvel.android.vyl.ScriptUi": {
    createDialog: [
      "static",
      "com.quorvel.android.vyl.ScriptUiContext, int, java.lang.CharSequence",
      "android.app.AlertDialog",
    ],
    createSpecialDialog: [
      "static",
      "com.quorvel.android.vyl.ScriptUiContext, int, java.lang.String",
      "android.app.AlertDialog",
    ],
    createTransformationMethod: ["static", "int", "android.text.method.TransformationMethod"],
    setViewWidthFrameLayout: ["static", "android.view.View, int", "void"],
    setViewHeightFrameLayout: ["static", "android.view.View, int", "void"],
    setViewLeftPositionFrameLayout: ["static", "android.view.View, int", "void"],
    setViewTopPositionFrameLayout: ["static", "android.view.View, int", "void"],
    setGridViewItemDimensions: ["static", "android.view.View, int, int", "void"],
    requestListViewUpdate: ["static", "android.widget.AbsListView", "void"],
    getDrawableResourceBitmap: ["static", "java.lang.String", "android.graphics.Bitmap"],
    getDrawableResourceBitmapAbsolute: ["static", "java.lang.String", "android.graphics.Bitmap"],
    setViewBackgroundImage: [
      "static",
      "android.widget.ImageView, java.lang.String, boolean, boolean",
      "void",
    ],
    createBackgroundImageView: [
      "static",
      "com.quorvel.android.vyl.ScriptUiContext, android.view.ViewGroup",
      "android.widget.ImageView",
    ],
    getTmpObject: ["static", "", "java.lang.Object"],
    createGraphicsPath: ["static", "", "android.graphics.Path"],
    createStrokedShapeDrawable: [
      "static",
      "android.graphics.Path, int, float, float, float",
      "android.graphics.drawable.ShapeDrawable",
    ],
    createFilledShapeDrawable: [
      "static",
      "android.graphics.Path, int, float, float",
      "android.graphics.drawable.ShapeDrawable",
    ],
    createLayerDrawable: [
      "static",
      "int, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable, android.graphics.drawable.Drawable",
      "android.graphics.drawable.LayerDrawable",
    ],
    setViewBackground: ["static", "android.view.View, int, int, int, int, int", "void"],
    getDirectoryFileNames: ["static", "java.lang.String", "java.lang.String"],
    isPathDirectory: ["static", "java.lang.String", "boolean"],
    isPathFile: ["static", "java.lang.String", "boolean"],
    requestDelayedCallback: ["static", "int, long, com.quorvel.android.vyl.ScriptUiContext", "void"],
    setListViewItemHeight: ["static", "android.view.View, int", "void"],
    getEditTextValue: ["static", "android.widget.EditText", "java.lang.String"],
    setViewOnClickListener: ["static", "android.view.View", "void"],
    setViewLongClickListener: ["static", "android.view.View", "void"],
    setViewStateListBackgroundDrawable: [
      "static",
      "android.view.View, java.lang.String, java.lang.String, java.lang.String, java.lang.String",
      "void",
    ],
    setImageViewStateListImageDrawable: [
      "static",
      "android.widget.ImageView, java.lang.String, java.lang.String, java.lang.String, java.lang.String",
      "void",
    ],
    setImageViewImage: ["static", "android.widget.ImageView, java.lang.String", "void"],
    setImageViewImageAbsolute: ["static", "android.widget.ImageView, java.lang.String", "void"],
    loadFile: ["static", "android.view.View, java.lang.String", "void"],
    executeScript: ["static", "android.view.View, java.lang.String", "void"],
    openUrl: ["static", "java.lang.String", "void"],
    formatDate: ["static", "java.lang.String, int, int", "java.lang.String"],
    copyText: ["static", "java.lang.String", "void"],
    forceCloseSoftKeyboard: ["static", "android.app.Activity", "void"],
    getDeviceIdiom: ["static", "android.app.Activity", "int"],
    getDeviceScreenWidth: ["static", "android.app.Activity", "float"],
    getDeviceScreenHeight: ["static", "android.app.Activity", "float"],
    getAppVersion: ["static", "", "java.lang.String"],
  },
  "com.quorvel.android.vyl.ScriptUiContext": {
    getActiveActivity: ["static", "", "android.app.Activity"],
    getActiveContext: ["static", "", "com.quorvel.android.vyl.ScriptUiContext"],
    isPermissionGranted: ["instance", "java.lang.String", "boolean"],
  },
  "com.quorvel.android.vyl.PortableUiViewProxy": {
    getLeftPositionRelativeToWindow: ["instance", "", "double"],
    getTopPositionRelativeToWindow: ["instance", "", "double"],
    getListViewItemViewId: ["static", "android.widget.ListView, int", "int"],
    getGridViewItemViewId: ["static", "android.widget.GridView, int", "int"],
  },
  "android.view.View": {
    setPadding: ["instance", "int, int, int, int", "void"],
    setEnabled: ["instance", "boolean", "void"],
    setSelected: ["instance", "boolean", "void"],
    getTop: ["instance", "", "int"],
    getScrollX: ["instance", "", "int"],
    getScrollY: ["instance", "", "int"],
    setBackgroundDrawable: ["instance", "android.graphics.drawable.Drawable", "void"],
    setContentDescription: ["instance", "java.lang.CharSequence", "void"],
  },
  "android.view.ViewGroup": {
    setClipChildren: ["instance", "boolean", "void"],
    getChildAt: ["instance", "int", "android.view.View"],
  },
  "android.widget.TextView": {
    setText: ["instance", "java.lang.CharSequence", "void"],
    setHint: ["instance", "java.lang.CharSequence", "void"],
    setTextColor: ["instance", "int", "void"],
    setTextSize: ["instance", "float", "void"],
    getText: ["instance", "", "java.lang.CharSequence"],
    setGravity: ["instance", "int", "void"],
    setTypeface: ["instance", "android.graphics.Typeface, int", "void"],
    setSingleLine: ["instance", "boolean", "void"],
    setTransformationMethod: ["instance", "android.text.method.TransformationMethod", "void"],
    setTextIsSelectable: ["instance", "boolean", "void"],
  },
  "android.widget.AdapterView": {
    setEmptyView: ["instance", "android.view.View", "void"],
  },
  "android.widget.ListView": {
    getFirstVisiblePosition: ["instance", "", "int"],
  },
  "android.widget.ImageView": {
    setImageBitmap: ["instance", "android.graphics.Bitmap", "void"],
  },
  "android.widget.GridView": {
    getFirstVisiblePosition: ["instance", "", "int"],
    setColumnWidth: ["instance", "int", "void"],
    setHorizontalSpacing: ["instance", "int", "void"],
    setVerticalSpacing: ["instance", "int", "void"],
  },
  "android.graphics.Bitmap": {
    getWidth: ["instance", "", "int"],
    getHeight: ["instance", "", "int"],
  },
  "android.graphics.Path": {
    moveTo: ["instance", "float, float", "void"],
    lineTo: ["instance", "float, float", "void"],
    close: ["instance", "", "void"],
  },
  "android.app.Dialog": {},
  "android.app.AlertDialog": {
    show: ["instance", "", "void"],
    dismiss: ["instance", "", "void"],
    setMessage: ["instance", "java.lang.CharSequence", "void"],
    setTitle: ["instance", "java.lang.CharSequence", "void"],
  },
  "com.quorvel.android.vyl.PortableUiIconView": {},
  "android.widget.EditText": {
    getSelectionStart: ["instance", "", "int"],
    getSelectionEnd: ["instance", "", "int"],
  },
} as const;

type Declarations = typeof declarations;
/**
 * Replaces one dot per step: "android.view.View" splits into "android" and "view.View", and ends
 * as "android_view_View". The result must agree with the replaceAll in declareNativeFunctions,
 * since the cast of `native` keeps the compiler from noticing a difference.
 */
type Underscored<S extends string> = S extends `${infer Head}.${infer Tail}`
  ? `${Head}_${Underscored<Tail>}`
  : S;
/**
 * Turns a triple into the type of its wrapper: isPathFile becomes
 * StaticFunction<"java.lang.String", "boolean">. Whatever isn't "static" counts as an instance
 * function, just as in declareNativeFunctions. An entry of another shape becomes never, so that
 * using it doesn't compile.
 */
type Wrapper<Declared> = Declared extends readonly [
  infer Kind,
  infer Arguments extends string,
  infer R extends string,
]
  ? Kind extends "static"
    ? StaticFunction<Arguments, R>
    : InstanceFunction<Arguments, R>
  : never;
type FunctionsOf<C extends keyof Declarations> = {
  /**
   * Renames each key while mapping: setPadding of "android.view.View" becomes
   * s_android_view_View_setPadding. The class name in front keeps functions of the same name
   * apart, such as getFirstVisiblePosition of ListView and of GridView. `& string` is there
   * because a template literal type doesn't accept symbol keys.
   */
  [F in keyof Declarations[C] & string as `s_${Underscored<C>}_${F}`]: Wrapper<Declarations[C][F]>;
};
/**
 * The conditional runs for each member of the union and puts it in a parameter position; what is
 * inferred from several parameter positions is their intersection. Without this step
 * NativeFunctions would hold a union of the classes' functions, and no single function could be
 * read from it, as none is common to all classes.
 */
type UnionToIntersection<U> = (U extends unknown ? (member: U) => void : never) extends (all: infer I) => void
  ? I
  : never;

/** Every declared class as `s_<class>` and every function as `s_<class>_<function>`, dots turned into underscores. */
export type NativeFunctions = Record<`s_${Underscored<keyof Declarations>}`, MobileVylUiJavaClassWrapper> &
  UnionToIntersection<{ [C in keyof Declarations]: FunctionsOf<C> }[keyof Declarations]> & {
    /**
     * Typed by hand because the table lists no functions for "android.app.Dialog"; the last line
     * of declareNativeFunctions supplies the value.
     */
    s_android_app_Dialog_show: InstanceFunction<"", "void">;
  };

/**
 * Empty until declareNativeFunctions has run, although the cast says otherwise: a member read
 * earlier is undefined. The object is filled in place, so modules may import it at any time, but
 * should read its members when they call them and not while loading.
 */
export const native = {} as NativeFunctions;

/** Looks them all up. Needs the platform interface. */
export function declareNativeFunctions(): void {
  // The same object under a looser type, since the compiler can't check member names that are put
  // together at run time.
  const members = native as Record<string, unknown>;
  for (const [className, functions] of Object.entries(declarations)) {
    const classMember = `s_${className.replaceAll(".", "_")}`;
    // Not wrapped in attempt, unlike the functions below: an exception here leaves
    // declareNativeFunctions, and the classes further down the table stay undeclared.
    const wrapper = MobileVylUiPlatformInterface.GetAndroidInterface().GetClass(className);
    members[classMember] = wrapper;
    // For a class declared with an empty object this loop has no rounds, and the wrapper set above
    // is all it gets.
    for (const [name, [kind, argumentTypes, resultType]] of Object.entries(functions)) {
      // Kept as a function because it may run more than once. If the first lookup throws, attempt
      // logs it and the member becomes an object whose Call looks the function up anew each time.
      // The error then reaches the caller of that one function, while start goes on with the rest.
      const find = () => wrapper._GetFunction(name, argumentTypes, resultType, kind === "static");
      // For example s_android_widget_TextView_setText. The name also goes into the log when the
      // lookup fails, which tells which entry of the table the host didn't provide.
      const member = `${classMember}_${name}`;
      // A host may lack one: then only what calls it fails.
      if (!attempt(`looking up ${member}`, () => (members[member] = find())))
        members[member] = { Call: (...values: unknown[]) => find().Call(...values) };
    }
  }
  // Has to follow the loop, as the member it copies is set there; earlier it would copy undefined.
  // Both names then stand for one and the same object, found through the AlertDialog class,
  // including the substitute with its late lookup if the host lacks the function.
  native.s_android_app_Dialog_show = native.s_android_app_AlertDialog_show;
}
