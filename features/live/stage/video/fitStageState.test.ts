/*
 * Checks what is left out as the area shrinks, from a whole stage down to a tile and a flat strip.
 */
import { fitStageState } from './fitStageState';

const stage = {
  width: 390,
  height: 600,
  captionInset: 0,
  compact: false,
  hasName: false,
  hasHint: true,
  loading: false,
  // Sizes stay as they are, so the expected values follow from the plain line heights.
  scaled: (size: number) => size,
};

test.each([
  ['a whole stage', {}, { showsMark: true, showsName: false, showsHint: true, fontSize: 16 }],
  [
    'a stage with the host’s name',
    { hasName: true },
    { hasAvatar: true, avatarSize: 80, showsName: true },
  ],
  [
    'a tile',
    { width: 191, height: 304, captionInset: 23, compact: true, hasName: true },
    { isSmall: true, avatarSize: 24, titleLines: 3, showsName: false, showsHint: false },
  ],
  ['a narrow stage', { width: 140 }, { isSmall: true }],
  ['a flat stage', { height: 60 }, { showsMark: false, titleLines: 3 }],
])('%s shows what fits', (_, change, expected) => {
  // The flat stage: three lines of 14 make 42, and with a mark of 24 and two gaps of 4 that is 74,
  // more than the 60 there are.
  expect(fitStageState({ ...stage, ...change })).toMatchObject(expected);
});
