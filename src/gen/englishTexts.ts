/**
 * The app's English texts, which a screen shows until the host has translated them, and when it can't. They stand in
 * `assets/texts/en.json` by name space, where hosts find them as well.
 */
import texts from "../../assets/texts/en.json";

type Texts = typeof texts;

export type TextNameSpace = keyof Texts;
export type TextName<NameSpace extends TextNameSpace> = keyof Texts[NameSpace] & string;

/** A new table with these texts, or with all of the name space. It is the caller's own: the host's texts may go into it. */
export function englishTexts<NameSpace extends TextNameSpace, Name extends TextName<NameSpace>>(
  nameSpace: NameSpace,
  names?: readonly Name[],
): Record<Name, string> {
  const all = texts[nameSpace] as Record<Name, string>;
  return names ? (Object.fromEntries(names.map((name) => [name, all[name]])) as typeof all) : { ...all };
}
