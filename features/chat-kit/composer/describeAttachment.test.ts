/*
 * Pins the texts for sizes, formats and lengths at their edges: 1023 bytes still counts in bytes
 * while 1024 turns to KiB, and a MIME type wins over a file name's ending.
 */
import { attachmentBytes, attachmentFormat, attachmentLength } from './describeAttachment';

test.each([
  [0, '—'],
  [undefined, '—'],
  [1023, '1023 B'],
  [1024, '1.0 KiB'],
  [1.5 * 1024 * 1024, '1.5 MiB'],
])('%s bytes are %s', (size, text) => {
  expect(attachmentBytes(size)).toBe(text);
});

test('format and length are told as they are known', () => {
  expect(attachmentFormat({ mimeType: 'image/png', name: 'a.jpg' })).toBe('image/png');
  expect(attachmentFormat({ name: 'plan.v2.pdf' })).toBe('PDF');
  expect(attachmentFormat({ name: 'plan' })).toBeUndefined();
  expect([attachmentLength(75), attachmentLength(600)]).toEqual(['1:15', '10:00']);
});
