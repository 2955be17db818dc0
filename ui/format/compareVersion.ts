/** Compares "1.10.0" with "1.9.9" part by part; what is missing or unreadable counts as 0. */
export function compareVersion(a?: string | null, b?: string | null): -1 | 0 | 1 {
  const left = readParts(a);
  const right = readParts(b);
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference !== 0) return difference > 0 ? 1 : -1;
  }
  return 0;
}

function readParts(version: string | null | undefined): number[] {
  return (version || '0.0.0').split('.').map((part) => Number.parseInt(part, 10) || 0);
}
