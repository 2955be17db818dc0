/*
 * Checks the division of the header at narrow, ordinary and wide sizes, for several languages and
 * text scales.
 */
import { getModeHeaderGeometry } from './modeHeaderGeometry';

// At 250 wide, 18 of padding and 160 of tools leave 72, less than the 92 that two full touch
// targets need. The gap therefore falls to 0, and each segment gets (72 - 4) / 2 = 34.
test.each([
  [393, 2, 'zh-Hans', 1, { gap: 8, switchWidth: 164, leastSegmentWidth: 44, rowHeight: 44 }],
  [393, 3, 'en', 1, { gap: 8, switchWidth: 199, hasTwoLines: false, switchHeight: 32 }],
  [360, 3, 'th', 1, { gap: 8, switchWidth: 166, hasTwoLines: true, switchHeight: 44 }],
  [412, 3, 'vi', 1, { switchWidth: 218, hasTwoLines: true, rowHeight: 52 }],
  [412, 3, 'zh-Hant', 1, { switchWidth: 218, hasTwoLines: false, rowHeight: 44 }],
  [320, 3, 'zh-Hans', 1, { isTight: false }],
  [320, 3, 'zh-Hans', 18 / 14, { isTight: true }],
  [250, 2, 'en', 1, { gap: 0, switchWidth: 72, leastSegmentWidth: 34, rowHeight: 44 }],
  [599, 3, 'en', 1, { isWide: false, switchWidth: 258 }],
  [600, 3, 'en', 1, { isWide: true, switchWidth: 258 }],
  [800, 3, 'en', 1.3, { switchWidth: 342, hasTwoLines: true, switchHeight: 54, rowHeight: 62 }],
])('%d wide, %d modes, %s at scale %d', (width, modes, language, fontScale, expected) => {
  const geometry = getModeHeaderGeometry({ width, fontScale, language, hasStocks: modes === 3 });
  // Only the fields named in a row are compared.
  expect(geometry).toMatchObject(expected);
});
