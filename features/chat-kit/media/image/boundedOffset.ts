/** An edge of the picture can come to the frame's edge, and no further; what fits stays in the middle. */
export function boundedOffset(
  value: number,
  imageSize: number,
  viewportSize: number,
  scale: number,
): number {
  'worklet';
  const bound = Math.max(0, (imageSize * scale - viewportSize) / 2);
  return Math.min(bound, Math.max(-bound, value));
}
