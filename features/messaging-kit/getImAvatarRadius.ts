/**
 * A quarter of the side, rounded to a whole number: 44 gives 11.
 */
export function getImAvatarRadius(size: number): number {
  return Math.round(size * 0.25);
}
