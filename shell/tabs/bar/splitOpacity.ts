const RGBA = /^rgba\(\s*([\d.]+)\s*,\s*([\d.]+)\s*,\s*([\d.]+)\s*,\s*([\d.]+)\s*\)$/;

/** The lines of a drawing cross: its opacity must apply to the whole, or the crossings show. */
export function splitOpacity(color: string): { color: string; opacity: number } {
  const [, red, green, blue, alpha] = RGBA.exec(color) ?? [];
  return alpha === undefined
    ? { color, opacity: 1 }
    : { color: `rgb(${red}, ${green}, ${blue})`, opacity: Number(alpha) };
}
