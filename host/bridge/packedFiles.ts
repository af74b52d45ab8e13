/** Records with files, for browsers that keep none among them, as Safari in private windows: their bytes stand in for them. */

interface PackedFile {
  bytes: ArrayBuffer;
  type: string;
}

export const holdsFile = (value: any): boolean =>
  value instanceof Blob || (value?.constructor === Object && Object.values(value).some(holdsFile));

export async function packFiles(value: any): Promise<any> {
  if (value instanceof Blob)
    return { bytes: await value.arrayBuffer(), type: value.type } satisfies PackedFile;
  if (value?.constructor !== Object) return value;
  const parts = Object.entries(value).map(async ([name, part]) => [name, await packFiles(part)]);
  return Object.fromEntries(await Promise.all(parts));
}

export function unpackFiles(value: any): any {
  if (value?.bytes instanceof ArrayBuffer) return new Blob([value.bytes], { type: value.type });
  if (value?.constructor !== Object) return value;
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, unpackFiles(part)]));
}
