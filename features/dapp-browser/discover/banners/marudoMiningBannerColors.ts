/** The mining service's own look, the same in light and dark. */
export const marudoMiningBannerColors = {
  background: '#080a08',
  surface: '#1b211a',
  accent: '#c0f641',
  onAccent: '#121908',
  title: '#f2f4ed',
  description: '#a0aa99',
  edge: '#465c2d',
};
