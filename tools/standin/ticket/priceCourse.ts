const SECOND = 1000;

/** The price changes this often. */
export const MOVE_MS = 3 * SECOND;

/** Cents around which the price wanders. */
const MIDDLE = 1500;
/** Waves of chance: how long one takes in moves, and how many cents it reaches up and down. */
const WAVES = [
  [864_000, 200],
  [115_000, 60],
  [10_800, 30],
  [1000, 12],
  [120, 5],
  [9, 3],
] as const;

/** The price at a moment, in cents: always the same one, so nothing of the past need be kept. */
export function priceAt(time: number): number {
  const move = Math.floor(time / MOVE_MS);
  return Math.round(
    WAVES.reduce((price, [length, height], wave) => {
      const position = move / length;
      const start = Math.floor(position);
      const from = chance(start, wave);
      const to = chance(start + 1, wave);
      return price + (from + (to - from) * (position - start)) * height;
    }, MIDDLE),
  );
}

/** From -1 to 1; the same for the same two numbers. */
function chance(number: number, salt: number): number {
  return dice(number, salt, 2001) / 1000 - 1;
}

/** A whole number below `sides`; the same for the same two numbers. */
export function dice(number: number, salt: number, sides: number): number {
  let hash = Math.imul(number | 0, 0x9e3779b1) ^ Math.imul(salt + 1, 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 15), 0xc2b2ae35);
  hash = Math.imul(hash ^ (hash >>> 13), 0x27d4eb2f);
  return ((hash ^ (hash >>> 16)) >>> 0) % sides;
}
