/** Reads the XML of forms: elements and their texts. Attributes say nothing there, and other kinds of XML aren't read. */

export interface XmlElement {
  name: string;
  children: XmlElement[];
  text: string;
}

const entities: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };

/**
 * Goes over the text once and never over its own result: &amp;lt; becomes &lt; and stays that.
 * &#x41; and &#65; both give A.
 */
const decode = (text: string): string =>
  text.replace(/&(?:#x([\da-f]+)|#(\d+)|(\w+));/gi, (whole, hexadecimal, decimal, name) => {
    // A name that isn't in the table, in that very case, stays as it was written.
    if (name) return entities[name] ?? whole;
    return String.fromCodePoint(hexadecimal ? Number.parseInt(hexadecimal, 16) : Number(decimal));
  });

/**
 * Sticky, so that each match must begin where the last one ended and nothing is skipped. Quoted
 * values are taken whole, since they may contain the sign that ends a tag.
 */
const token = /<\?[\s\S]*?\?>|<!--[\s\S]*?-->|<(\/?)([\w:.-]+)((?:"[^"]*"|'[^']*'|[^"'>])*?)(\/?)>|([^<]+)/y;

/** The outermost element. Throws when the text is no such XML. */
export function readXml(text: string): XmlElement {
  const root: XmlElement = { name: "", children: [], text: "" };
  const open = [root];
  // The pattern is shared by all calls, and one that threw may have left its position in the
  // middle of another text.
  token.lastIndex = 0;
  while (token.lastIndex < text.length) {
    const place = token.lastIndex;
    const match = token.exec(text);
    if (!match) throw new SyntaxError(`The XML can't be read from character ${place} on`);
    const [, isEnd, name, , isEmpty, content] = match;
    const current = open[open.length - 1];
    if (content) current.text += decode(content);
    else if (isEnd) {
      if (open.length === 1 || current.name !== name) throw new SyntaxError(`</${name}> ends nothing`);
      open.pop();
    } else if (name) {
      const element = { name, children: [], text: "" };
      current.children.push(element);
      if (!isEmpty) open.push(element);
    }
  }
  if (open.length > 1) throw new SyntaxError(`<${open[open.length - 1].name}> has no end`);
  if (root.children.length !== 1) throw new SyntaxError("The XML must have one outermost element");
  return root.children[0];
}
