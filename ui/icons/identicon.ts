export const IDENTICON_SIDE = 8;

/** What an address looks like: the cells of a square that is the same on its left and its right. */
export interface Identicon {
  background: string;
  color: string;
  spotColor: string;
  /** Row by row: 0 shows the background, 1 the colour, 2 the spot colour. */
  cells: readonly (0 | 1 | 2)[];
}

/** The same address always gives the same picture, in any letter case, with and without "0x". */
export function createIdenticon(address: string): Identicon {
  const random = createRandom(address.toLowerCase().replace(/^0x/, ''));
  const hue = Math.floor(random() * 360);
  const cells: (0 | 1 | 2)[] = [];
  for (let row = 0; row < IDENTICON_SIDE; row++) {
    const half = Array.from({ length: IDENTICON_SIDE / 2 }, () => pickCell(random()));
    cells.push(...half, ...half.reverse());
  }
  return {
    background: `hsl(${hue}, 62%, 82%)`,
    color: `hsl(${(hue + 40 + Math.floor(random() * 120)) % 360}, 58%, 46%)`,
    spotColor: `hsl(${(hue + 180 + Math.floor(random() * 90)) % 360}, 70%, 58%)`,
    cells,
  };
}

function pickCell(value: number): 0 | 1 | 2 {
  if (value < 0.43) return 0;
  return value < 0.86 ? 1 : 2;
}

/** Numbers from 0 to 1 that follow from the text alone. */
function createRandom(text: string): () => number {
  let state = 0x811c9dc5;
  for (const letter of text) state = Math.imul(state ^ letter.charCodeAt(0), 0x01000193);
  return () => {
    state = Math.imul(state ^ (state >>> 15), 0x2c1b3c6d) + 0x9e3779b9;
    return ((state ^ (state >>> 12)) >>> 0) / 2 ** 32;
  };
}
