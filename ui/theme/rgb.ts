/** The decimal red, green and blue of a hex colour: "#7C5CFF" gives "124 92 255", "#abc" gives "170 187 204". */
export function rgbTriplet(hex: string): string {
  return channels(hex).join(' ');
}

export function rgbaFromHex(hex: string, alpha: number): string {
  return `rgba(${channels(hex).join(',')},${alpha})`;
}

function channels(hex: string): number[] {
  const digits = hex.replace(/^#/, '');
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return [0, 2, 4].map((start) => Number.parseInt(full.slice(start, start + 2), 16));
}
