/*
 * Checks the comparison of major versions and the clean-up of release notes.
 */
import { isMajorVersionUpdate, normalizeUpdateContent } from './updateText';

// 10.0 to 9.9 shows that numbers are compared, not strings; "next" parses to NaN, which is never
// smaller.
test.each([
  ['1.9.3', '2.0.0', true],
  ['v2.1', 'V2.9', false],
  ['next', '2.0', false],
  ['10.0', '9.9', false],
])('from %s to %s is a major update: %s', (current, latest, isMajor) => {
  expect(isMajorVersionUpdate(current, latest)).toBe(isMajor);
});

test('release notes become plain lines', () => {
  const notes = '<p>Fixes</p><UL><li class="x">A</li><li>B &amp; C</li></UL>One<br />two &lt;3';
  expect(normalizeUpdateContent(notes)).toBe('Fixes\n- A\n- B & C\nOne\ntwo <3');
  expect(normalizeUpdateContent('<p> &nbsp; </p>')).toBe('');
});
