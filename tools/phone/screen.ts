/** In density-independent pixels. */
export const SCREEN = {
  width: 411,
  height: 890,
  scale: 2.625,
  insets: { top: 24, right: 0, bottom: 24, left: 0 },
};
