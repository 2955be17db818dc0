import { MAX_PARTS } from './cacheIndex';

const PART_UNITS = 131_072;

/** Cuts a row's text into parts that the record store takes; a character is never cut in two. */
export function splitRow(text: string): string[] {
  const parts: string[] = [];
  for (let start = 0; start < text.length; ) {
    if (parts.length === MAX_PARTS) throw new Error('IM cache row exceeds storage budget');
    const end = start + PART_UNITS;
    const isCut = end < text.length && isHighSurrogate(text.charCodeAt(end - 1));
    const part = text.slice(start, isCut ? end - 1 : end);
    parts.push(part);
    start += part.length;
  }
  return parts;
}

function isHighSurrogate(unit: number): boolean {
  return unit >= 0xd800 && unit <= 0xdbff;
}
