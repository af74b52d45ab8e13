/** The small language of the layout files: what an item shows, and when it shows at all. */

import { viewportOpenKey } from "../bridge/stateKeys.ts";

/** What expressions can see. */
export interface Scope {
  /** The application state's value, undefined when it has none. */
  getState(key: string): unknown;
  text(nameSpace: string, name: string): string;
  platform: string;
}

/** Some expressions read the options of the item they belong to. */
export type Expression = (scope: Scope, options: Record<string, unknown>) => unknown;

const values: Record<string, Expression> = {
  true: () => true,
  false: () => false,
  // The host finds its assets by their paths within the folder.
  "MobileVyl.paths.assetsRootDirectory": () => "",
  "MobileVyl.system.platform": (scope) => scope.platform,
  [viewportOpenKey]: (scope) => scope.getState(viewportOpenKey) ?? false,
};

/** Take as many arguments as their functions here do. */
const functions: Record<string, (...values: Expression[]) => Expression> = {
  iif:
    (condition, yes, no) =>
    (...given) =>
      (condition(...given) ? yes : no)(...given),
  "MobileVyl.abstractUiState.getValue":
    (key, otherwise) =>
    (...given) =>
      given[0].getState(String(key(...given))) ?? otherwise(...given),
};

/** Throws an error that tells what is wrong. */
export function parseExpression(text: string): Expression {
  const tokens: string[] = text.match(/"[^"]*"|[\w.]+|\S/g) ?? [];
  let at = 0;

  function fail(expected: string): never {
    throw new Error(`${expected} expected instead of ${tokens[at] ?? "the end"} in ${text}`);
  }

  function take(expected: string): void {
    if (tokens[at] !== expected) fail(expected);
    at += 1;
  }

  function comparison(): Expression {
    if (tokens[at] === "Not") {
      at += 1;
      const negated = comparison();
      return (...given) => !negated(...given);
    }
    const left = joined();
    if (tokens[at] !== "=") return left;
    at += 1;
    const right = joined();
    return (...given) => left(...given) === right(...given);
  }

  function joined(): Expression {
    const first = operand();
    if (tokens[at] !== "&") return first;
    at += 1;
    const rest = joined();
    return (...given) => `${first(...given) ?? ""}${rest(...given) ?? ""}`;
  }

  function operand(): Expression {
    const token = tokens[at] ?? fail("a value");
    if (Object.hasOwn(functions, token)) return call(functions[token]);
    if (Object.hasOwn(values, token)) {
      at += 1;
      return values[token];
    }
    if (token === "this.options") return option();
    if (token === "(") {
      at += 1;
      const inner = comparison();
      take(")");
      return inner;
    }
    const literal = /^".*"$/.test(token) ? token.slice(1, -1) : Number(token);
    if (Number.isNaN(literal)) fail("a value");
    at += 1;
    return () => literal;
  }

  function call(create: (typeof functions)[string]): Expression {
    at += 1;
    const operands: Expression[] = [];
    for (let i = 0; i < create.length; i++) {
      take(i === 0 ? "(" : ",");
      operands.push(comparison());
    }
    take(")");
    return create(...operands);
  }

  function option(): Expression {
    at += 1;
    take("[");
    const name = tokens[at++] ?? fail("a name");
    take("]");
    return (_, options) => options[name];
  }

  const whole = comparison();
  if (at < tokens.length) fail("the end");
  return whole;
}
