import { expect, test, vi } from "vitest";
import { getPackedColorInt, rgbaToArgb } from "./colors.ts";
import { __extends, using } from "./globals.ts";
import { convertJavaTypeToJniIdentifier, functionSignature, getNetTypeIdentifier } from "./hostTypes.ts";
import { LOGW } from "./log.ts";
import { MessageCarrier } from "./MessageCarrier.ts";
import { mobilevyl } from "./nameSpace.ts";
import { createAndroidStyleFilePath, createWindowsStyleFilePath, isFilePathAbsolute } from "./paths.ts";
import { QvSharedResource } from "./QvSharedResource.ts";

test("ids start at 101 and are counted apart from resources", () => {
  expect([mobilevyl.uid(), mobilevyl.uid()]).toEqual([101, 102]);
  expect(mobilevyl.createSharedResourceId()).toBe(1);
});

test("colours pack into signed numbers", () => {
  expect(getPackedColorInt(255, 0, 0)).toBe(0xff0000ff | 0);
  expect(getPackedColorInt(255, 255, 255, 255)).toBe(-1);
  expect(getPackedColorInt(77)).toBe(77);
  expect((getPackedColorInt as () => number)()).toBe(0);
  expect(rgbaToArgb(0xffff00ff)).toBe(0xffffff00 | 0);
});

test("paths", () => {
  expect(["file:///a/b", "/a", "\\a", "a/b", "a", ""].map(isFilePathAbsolute)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(createAndroidStyleFilePath("file:///a/file:///b")).toBe("/a/file:///b");
  expect(createAndroidStyleFilePath("file://host/a")).toBe("file://host/a");
  expect(createWindowsStyleFilePath("file:///c:/a")).toBe("c:\\a");
});

test("type names turn into the host's signatures", () => {
  const forms = {
    "int[]": "[I",
    "java.lang.String[]": "[Ljava/lang/String;",
    void: "V",
    "": "",
    "android.app.Activity": "Landroid/app/Activity;",
  };
  for (const [name, form] of Object.entries(forms)) expect(convertJavaTypeToJniIdentifier(name)).toBe(form);
  expect(convertJavaTypeToJniIdentifier("a.b.C$D", true)).toBe("a/b/C$D");
  expect(functionSignature("int, java.lang.String,  java.lang.String, boolean", "void")).toEqual({
    argumentLetters: "ILjava/lang/String;Ljava/lang/String;Z",
    resultLetter: "V",
    signature: "(ILjava/lang/String;Ljava/lang/String;Z)V",
  });
  expect(
    ["System.Nullable<bool>", "uint", "string", "A.B"].map((name) => getNetTypeIdentifier(name, true)),
  ).toEqual(["N", "i", "$", "L"]);
});

test("a broadcast goes in order until a listener takes it", () => {
  const carrier = new MessageCarrier();
  const heard: string[] = [];
  const first = () => {
    heard.push("first");
    carrier.RegisterMessageListener("m", () => heard.push("registered meanwhile"));
    carrier.UnregisterMessageListener("m", first);
  };
  carrier.RegisterMessageListener("m", first);
  carrier.RegisterMessageListener("other", () => heard.push("other"));
  carrier.RegisterMessageListener("m", function (this: unknown, value) {
    heard.push(`second ${value} ${this === carrier}`);
    return true;
  });
  carrier.RegisterMessageListener("m", () => heard.push("third"));
  expect(carrier.BroadcastMessage("m", [5])).toBe(true);
  expect(heard).toEqual(["first", "second 5 true"]);
  expect(carrier.BroadcastMessage("unknown")).toBe(false);
});

test("one unregistering removes every registration of a listener; a destroyed carrier ends its broadcast", () => {
  const carrier = new MessageCarrier();
  const listener = vi.fn();
  for (const name of ["a", "a", "b"]) carrier.RegisterMessageListener(name, listener);
  carrier.BroadcastMessage("a");
  expect(listener).toHaveBeenCalledTimes(2);
  carrier.UnregisterMessageListener("a", listener);
  expect(carrier.m_messageListenerEvents).toEqual(["b"]);
  carrier.UnregisterMessageListener(null, listener);
  expect(carrier.m_messageListeners).toEqual([]);

  carrier.RegisterMessageListener("a", () => {
    carrier.__destroyed = true;
  });
  carrier.RegisterMessageListener("a", listener);
  expect(carrier.BroadcastMessage("a")).toBe(false);
  expect(listener).toHaveBeenCalledTimes(2);
});

test("a shared resource comes into use and falls out of it at its thresholds", () => {
  const order: string[] = [];
  const note = (what: string, result = false) => {
    order.push(what);
    return result;
  };
  const resource = new QvSharedResource(
    () => note("activate", true),
    () => note("deactivate"),
    () => note("finalize"),
  );
  resource.OnActivate = () => note("activated");
  resource.OnFinalize = () => note("finalized");
  resource.Data = "payload";
  resource.ReferenceCount = 1;
  resource.ReferenceCount = 2;
  expect(resource.Active).toBe(true);
  resource.ReferenceCount = 0;
  expect(order).toEqual(["activate", "activated", "deactivate", "finalize", "finalized"]);
  expect(resource.Data).toBeNull();
  expect(new QvSharedResource().Id).toBeUndefined();
});

test("a message alone is logged in the framework's name space", () => {
  const log = vi.fn();
  Object.assign(globalThis, { __logw: log });
  LOGW("text");
  LOGW("space", "text");
  expect(log.mock.calls).toEqual([
    ["Portable UI", "text"],
    ["space", "text"],
  ]);
});

test("using joins name spaces that are there and replaces everything else, once", () => {
  const scope = globalThis as Record<string, unknown>;
  const there = { kept: 1 };
  scope.usedSpace = there;
  scope.UsedClass = class {};
  class UsedClass {}
  const nameSpace = { usedSpace: { added: 2 }, UsedClass };
  using(nameSpace);
  expect(scope.usedSpace).toBe(there);
  expect(there).toEqual({ kept: 1, added: 2 });
  expect(scope.UsedClass).toBe(UsedClass);
  scope.UsedClass = null;
  using(nameSpace);
  expect(scope.UsedClass).toBeNull();
});

test("scripts derive from classes: operations are inherited, class-level members are copied as they are", () => {
  class Root {
    static GetLevel() {
      return Base.level;
    }
  }
  class Base extends Root {
    static level = 1;
    static given = "base";
    Inherited() {
      return "base";
    }
    Replaced() {
      return "base";
    }
  }
  class Derived {
    static given = "derived";
    Replaced() {
      return "derived";
    }
  }
  function Script() {}
  for (const derived of [Derived, Script] as any[]) {
    __extends(derived, Base);
    expect(derived.GetLevel()).toBe(1);
    expect(new derived()).toBeInstanceOf(Base);
    expect(new derived().Inherited()).toBe("base");
    expect(new derived().constructor).toBe(derived);
  }
  Base.level = 2;
  expect((Derived as any).level).toBe(1);
  expect(Derived.given).toBe("derived");
  expect(new Derived().Replaced()).toBe("derived");
});
