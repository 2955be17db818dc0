export function isNonEmpty(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

export function textOrNone(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}

export function numberOrNone(value: unknown): number | undefined {
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

export function isOneOf<T>(value: unknown, choices: readonly T[]): value is T {
  return choices.some((choice) => choice === value);
}

/** The digits stand in either letter case, the "0x" before them in one. */
export function isEvmAddress(value: unknown): value is string {
  return typeof value === 'string' && /^0x[\da-fA-F]{40}$/.test(value);
}

/** Counts characters as people do: an emoji is one. Long texts aren't counted at all. */
export function hasLength(text: string, min: number, max: number): boolean {
  if (text.length < min || text.length > max * 2) return false;
  const length = Array.from(text).length;
  return length >= min && length <= max;
}

/** A trimmed name on one line. */
export function readName(value: unknown, min: number, max: number): string | undefined {
  const name = typeof value === 'string' ? value.trim() : '';
  return hasLength(name, min, max) && !/[\r\n\t]/.test(name) ? name : undefined;
}
