/** Basis points that the screen offers at once. */
export const SLIPPAGE_PRESETS = [50, 100, 200] as const;

const PERCENT = /^(\d{0,2})(?:\.(\d{1,2}))?$/;
const MAX_BASIS_POINTS = 500;

/** The typed percentage in basis points; null for anything outside 0.01 to 5 %. */
export function customSlippageBps(text: string): number | null {
  const match = PERCENT.exec(text.trim().replace(',', '.'));
  if (!match) return null;
  const [, whole = '', fraction = ''] = match;
  const basisPoints = Number(whole) * 100 + Number(fraction.padEnd(2, '0'));
  return basisPoints >= 1 && basisPoints <= MAX_BASIS_POINTS ? basisPoints : null;
}

/** 75 basis points are "0.75". */
export function slippagePercent(basisPoints: number): string {
  return String(basisPoints / 100);
}
