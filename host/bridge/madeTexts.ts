/**
 * Texts in a language that we don't have: accented, and a third longer than the English ones. They show which texts are read from
 * the host, and what has too little room.
 */

/** What a translator leaves alone: placeholders, tags and entities of HTML, addresses, and patterns and names of files. */
export const kept =
  /%(?:\d+\$)?(?:\.\d+)?[sdXf%]|<[^>]*>|&#?\w+;|\w+:\/\/[^\s<]+|\*\.[\w*]+|\b\w+\.(?:txt|json|html?|pdf)\b/g;

const plain = "aceghiklnorstuzACEGHIKLNORSTUZ";
const accented = "áçéĝĥíķļñóřšťúžÁÇÉĜĤÍĶĻÑÓŘŠŤÚŽ";
const accents = new Map([...plain].map((letter, index) => [letter, accented[index]]));

/** Every third letter stands twice. */
function stretch(text: string): string {
  let count = 0;
  return text.replace(/[a-z]/gi, (letter) => {
    const made = accents.get(letter) ?? letter;
    count += 1;
    return count % 3 === 2 ? made + made.toLowerCase() : made;
  });
}

export function makeText(english: string): string {
  const keep = english.match(kept) ?? [];
  return english
    .split(kept)
    .map((part, index) => stretch(part) + (keep[index] ?? ""))
    .join("");
}
