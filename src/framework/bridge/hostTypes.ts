/** The forms in which hosts name the types of their functions. */
import { mobilevyl } from "./nameSpace.ts";

interface Values {
  void: undefined;
  boolean: boolean;
  int: number;
  long: number;
  float: number;
  double: number;
  "java.lang.String": string;
  "java.lang.CharSequence": string;
}

/** What a value of a host type is here, by the type's name. One of any other class is an object of the host's. */
export type HostValue<Type extends string> = Type extends keyof Values ? Values[Type] : HostHandle;

type HostArgument<Type extends string> = Type extends "java.lang.String"
  ? string | null
  : Type extends keyof Values
    ? Values[Type]
    : HostHandle | null | undefined;

/** The arguments for the names of their types, with commas between them. */
export type HostValues<Types extends string> = Types extends ""
  ? []
  : Types extends `${infer First}, ${infer Others}`
    ? [HostArgument<First>, ...HostValues<Others>]
    : [HostArgument<Types>];

const javaLetters: Record<string, string> = {
  boolean: "Z",
  byte: "B",
  char: "C",
  short: "S",
  int: "I",
  long: "J",
  float: "F",
  double: "D",
};

/**
 * The type-signature form of a Java type name, as native interfaces write it. In the class-lookup form a class is its
 * name with slashes and nothing more.
 */
export function convertJavaTypeToJniIdentifier(typeName: string | undefined, forClassLookup = false): string {
  if (!typeName) return "";
  const isArray = typeName.endsWith("[]");
  const name = isArray ? typeName.slice(0, -2) : typeName;
  const path = name.replaceAll(".", "/");
  if (forClassLookup && !isArray) return path;
  if (name === "void") return "V";
  return (isArray ? "[" : "") + (javaLetters[name] ?? `L${path};`);
}

const netLetters: Record<string, string> = {
  bool: "Z",
  byte: "B",
  sbyte: "b",
  char: "C",
  decimal: "E",
  double: "D",
  float: "F",
  int: "I",
  uint: "i",
  long: "J",
  ulong: "j",
  short: "S",
  ushort: "s",
  string: "$",
  void: "V",
  "System.Nullable<bool>": "N",
};

/**
 * The desktop host's letter of a .NET type. Other types than the built-in ones are queued for the host to read back,
 * unless that is suppressed.
 */
export function getNetTypeIdentifier(typeName: string | undefined, suppressObjectType = false): string {
  if (!typeName) return "";
  const letter = netLetters[typeName];
  if (letter) return letter;
  if (!suppressObjectType && mobilevyl.s_platformInterface) {
    mobilevyl.s_objectTypes.push(mobilevyl.s_platformInterface.GetClass(typeName));
  }
  return "L";
}

/** The argument letters and the whole signature of a function, from its type names in readable form. */
export function functionSignature(argumentTypes: string | undefined, resultType: string) {
  const argumentLetters = (argumentTypes ?? "")
    .split(",")
    .map((type) => convertJavaTypeToJniIdentifier(type.trim()))
    .join("");
  const resultLetter = convertJavaTypeToJniIdentifier(resultType);
  return { argumentLetters, resultLetter, signature: `(${argumentLetters})${resultLetter}` };
}
