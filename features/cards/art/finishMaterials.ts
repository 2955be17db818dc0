import type { UCardFinish } from '../records/cardValues';

export interface UCardFinishMaterial {
  /** The card's gradient, at the offsets of `GRADIENT_OFFSETS`. */
  stops: readonly [string, string, string, string, string];
  /** All text, marks and rules. */
  ink: string;
  chip: { face: string; engraving: string; signal: string };
  /** The decorative ellipses of the front. */
  line: string;
  swatch: string;
  /** The veil over a photo, and the ink on it. */
  photo: { tint: string; opacity: number; ink: string };
}

export const GRADIENT_OFFSETS = [0, 0.22, 0.51, 0.78, 1] as const;

export const UCARD_FINISH_MATERIALS: Readonly<Record<UCardFinish, UCardFinishMaterial>> = {
  obsidian: {
    stops: ['#37393c', '#292b2d', '#222427', '#2b2d30', '#1b1d1f'],
    ink: '#e8dfcf',
    chip: { face: '#d7c39c', engraving: '#756343', signal: '#d1bc96' },
    line: '#d7c7a219',
    swatch: '#2c2e31',
    photo: { tint: '#101214', opacity: 0.6, ink: '#fff7e8' },
  },
  titanium: {
    stops: ['#edf1f4', '#d7dfe5', '#e4eaee', '#edf1f4', '#d9e1e6'],
    ink: '#27323c',
    chip: { face: '#aab6be', engraving: '#4f5c67', signal: '#54636e' },
    line: '#596b7a20',
    swatch: '#dce4e9',
    photo: { tint: '#e9eef1', opacity: 0.62, ink: '#202832' },
  },
  champagne: {
    stops: ['#ead9b8', '#d6bf95', '#e4d1ab', '#f0e2c5', '#d7c096'],
    ink: '#382d22',
    chip: { face: '#c9ac7e', engraving: '#6b4e2d', signal: '#705132' },
    line: '#6d533823',
    swatch: '#dfc9a2',
    photo: { tint: '#f2deb6', opacity: 0.62, ink: '#2d2112' },
  },
};
