/*
 * Pins down the arithmetic of sheet heights and bottom paddings without rendering a sheet. Styles
 * are flattened before they are compared, so the result of their order counts and not the shape of
 * the array.
 */
import { StyleSheet } from 'react-native';
import {
  getScreenBottomActionPaddingBottom,
  getSheetContentPaddingBottom,
  getSheetFooterPaddingBottom,
  getSystemBottomInset,
} from './bottomInsets';
import {
  type BottomSheetSizing,
  getSheetMaxHeight,
  getSheetScrollMaxHeight,
  resolveBottomSheetSize,
  resolveSheetPanelStyle,
} from './sheetSize';

// An inset of 0 is raised to the floor of 24, which gives 24, 24 + 20 and 24 + 32; 48 lies above
// the floor and takes its place.
test.each([
  [0, [24, 44, 56]],
  [48, [48, 68, 80]],
])('a bottom inset of %d gives the paddings %j', (inset, paddings) => {
  expect([
    getSheetContentPaddingBottom(inset),
    getScreenBottomActionPaddingBottom(inset),
    getSheetFooterPaddingBottom(inset),
  ]).toEqual(paddings);
});

test('the inset measured at start still counts', () => {
  expect(getSystemBottomInset(16, 30)).toBe(30);
});

// 800 × 0.85 is 680, less 24 makes 656. A window of 282 comes to 239 and is raised to 240, and a
// negative inset counts as 0.
test.each([
  [800, 24, 656],
  [900, 40, 725],
  [282, 0, 240],
  [800, -10, 680],
])(
  'a sheet in a window %d high with a top inset of %d is at most %d high',
  (height, top, bound) => {
    expect(getSheetMaxHeight(height, top)).toBe(bound);
  },
);

test("the caller's own height and padding stand", () => {
  expect([getSheetScrollMaxHeight(656, true), getSheetScrollMaxHeight(656, false)]).toEqual([
    636, 656,
  ]);
  const style = resolveSheetPanelStyle(656, 24, { maxHeight: 900, paddingBottom: 0 });
  expect(StyleSheet.flatten(style)).toEqual({ maxHeight: 900, paddingBottom: 0 });
});

describe('a sheet with its own share of the window', () => {
  const sheet = (sizing: Partial<BottomSheetSizing>, height = 800) =>
    StyleSheet.flatten(
      resolveBottomSheetSize(
        { height, topInset: 24, bottomInset: 0 },
        {
          avoidKeyboard: false,
          respectBottomSafeArea: true,
          contentStyle: null,
          keyboardHeight: 0,
          ...sizing,
        },
      ).panelStyle,
    );

  // The ratio 0.3 is raised to 0.5 and 0.99 lowered to 0.96. Half of 400 is 200, so the minimum of
  // 240 steps in. Over the keyboard 800 - 24 - 300 leaves 476; without `avoidKeyboard` the same
  // keyboard changes nothing.
  test.each([
    [{ heightRatio: 0.3 }, 800, { minHeight: 400, maxHeight: 400, paddingBottom: 24 }],
    [{ heightRatio: 0.99 }, 800, { minHeight: 768, maxHeight: 768, paddingBottom: 24 }],
    [{ heightRatio: 0.5 }, 400, { minHeight: 240, maxHeight: 240, paddingBottom: 24 }],
    [{ avoidKeyboard: true, keyboardHeight: 300 }, 800, { maxHeight: 476, paddingBottom: 8 }],
    [{ keyboardHeight: 300 }, 800, { maxHeight: 656, paddingBottom: 24 }],
  ])('%j in %d', (sizing, height, style) => {
    expect(sheet(sizing, height)).toEqual(style);
  });
});
