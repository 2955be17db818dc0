const FULL_ADDRESS = /^0x([0-9a-f]{4})[0-9a-f]{32}([0-9a-f]{4})$/i;
const SHORT_ADDRESS = /^0x([0-9a-f]{4})(?:\.\.\.|…)([0-9a-f]{4})$/i;

/** The letter that stands in for a picture; an address has none that would tell it from others. */
export function avatarInitial(name: string): string {
  const trimmed = name.trim();
  if (/^0x/i.test(trimmed)) return '?';
  const [first = '?'] = trimmed;
  return first.toUpperCase();
}

/** The beginning and the end of the first text that is an address. */
export function avatarAddressLines(
  ...texts: readonly (string | undefined)[]
): readonly [string, string] | undefined {
  for (const text of texts) {
    const address = text?.trim() ?? '';
    const [, start, end] = FULL_ADDRESS.exec(address) ?? SHORT_ADDRESS.exec(address) ?? [];
    if (start && end) return [start, end];
  }
  return undefined;
}
