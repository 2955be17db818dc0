/*
 * Pins down the small pure helpers of the tab bar: the text of a badge, the choice of an icon name
 * and the splitting of a colour.
 */
import type { BottomTabConfig } from '@/frame/app-config/bottomTabs';
import { resolveBottomTabIconName } from './bottomTabIcons';
import { formatUnread } from './formatUnread';
import { splitOpacity } from './splitOpacity';

// An infinite count is treated like zero, so only the open-ended flag decides between a bare dot
// and nothing. The cut lies above 99, which is itself still shown in full.
test.each([
  [0, false, null],
  [-3, false, null],
  [Number.POSITIVE_INFINITY, true, ''],
  [0, true, ''],
  [5, false, '5'],
  [5, true, '5+'],
  [99, false, '99'],
  [100, true, '99+'],
])('%d unread, open-ended %s: %j', (count, isOpenEnded, text) => {
  expect(formatUnread(count, isOpenEnded)).toBe(text);
});

// A known icon name wins over the code. Codes are matched exactly, so the trailing space in the
// third row leads to the circle.
test.each([
  ['box', 'activity', 'box'],
  ['circle', 'activity', 'calendar-star'],
  ['unheard-of', 'activity ', 'circle'],
  ['', 'tessamund-box', 'box'],
])('icon %j of the tab %j is drawn as %s', (iconName, code, expected) => {
  expect(resolveBottomTabIconName({ iconName, code } as BottomTabConfig)).toBe(expected);
});

test('a translucent colour becomes a plain one and its opacity', () => {
  expect(splitOpacity('rgba(10, 20,30,0.5)')).toEqual({ color: 'rgb(10, 20, 30)', opacity: 0.5 });
  expect(splitOpacity('#FFF')).toEqual({ color: '#FFF', opacity: 1 });
});
