/** Reads JSON with line comments: two slashes between any two tokens, up to the end of the line. */

const pattern = /(?:\s|\/\/.*)*("(?:[^"\\\n]|\\.)*"|[\w.+-]+|.|$)/y;

/** Throws an error of one line, which tells the line of the text and what is wrong there. */
export function parseJson(text: string): unknown {
  let token = "";
  let end = 0;

  function next(): void {
    pattern.lastIndex = end;
    token = pattern.exec(text)?.[1] ?? "";
    end = pattern.lastIndex;
  }

  function fail(expected: string): never {
    const line = text.slice(0, end).split("\n").length;
    throw new Error(`line ${line}: ${expected} expected instead of ${token || "the end"}`);
  }

  function take(expected: string): void {
    if (token !== expected) fail(expected);
    next();
  }

  function list<T>(last: string, element: () => T): T[] {
    const elements: T[] = [];
    next();
    while (token !== last) {
      if (elements.length > 0) take(",");
      elements.push(element());
    }
    next();
    return elements;
  }

  function member(): [string, unknown] {
    if (token[0] !== '"') fail("a key");
    const key = value() as string;
    take(":");
    return [key, value()];
  }

  function value(): unknown {
    if (token === "{") return Object.fromEntries(list("}", member));
    if (token === "[") return list("]", value);
    let plain: unknown;
    try {
      plain = JSON.parse(token);
    } catch {
      fail("a value");
    }
    next();
    return plain;
  }

  next();
  const whole = value();
  if (token) fail("the end");
  return whole;
}
