/*
 * Checks parseMuteTime with padded, out-of-range and malformed texts; 7:05 is 7 * 60 + 5.
 */
import { parseMuteTime } from './muteTimes';

test.each([
  [' 7:05 ', 425],
  ['23:59', 1439],
  ['24:00', null],
  ['12:60', null],
  ['1230', null],
  ['', null],
])('"%s" is minute %s', (text, minute) => {
  expect(parseMuteTime(text)).toBe(minute);
});
