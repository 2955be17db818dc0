/** The decimal red, green and blue of a hex colour: "#7C5CFF" gives "124 92 255", "#abc" gives "170 187 204". */
export function rgbTriplet(hex: string): string {
  return channels(hex).join(' ');
}

export function rgbaFromHex(hex: string, alpha: number): string {
  return `rgba(${channels(hex).join(',')},${alpha})`;
}

/** Warnings are bright yellow, which can be read neither as text on a light page nor under a light label. */
export function darken(hex: string): string {
  return `rgb(${channels(hex).map((channel) => Math.round(channel * 0.55))})`;
}

function channels(hex: string): number[] {
  const digits = hex.replace(/^#/, '');
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return [0, 2, 4].map((start) => Number.parseInt(full.slice(start, start + 2), 16));
}
