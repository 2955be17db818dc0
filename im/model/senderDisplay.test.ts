/*
 * Checks that a sender's display comes through with its known fields, or not at all. The second
 * test breaks one field at a time.
 */
import { parseImMessageSenderDisplay } from './senderDisplay';

const DISPLAY = { userId: 'u1', name: 'Ana', observedAt: '2026-03-02T10:00:00Z' };

test('keeps the known fields of a sender', () => {
  // The address before the filler has 18 characters, so the whole is exactly 2048, the longest
  // allowed.
  const portraitUri = `https://a.example/${'a'.repeat(2048 - 18)}`;
  const display = { ...DISPLAY, nickname: 'An', portraitUri };
  expect(parseImMessageSenderDisplay({ ...display, role: 'admin' }, 'u1')).toEqual(display);
});

test.each([
  { userId: 'u2' },
  { name: ' ' },
  { name: 'a'.repeat(257) },
  { observedAt: 'soon' },
  { nickname: 'a'.repeat(257) },
  { portraitUri: 'a'.repeat(2049) },
  { publicUid: 1 },
])('refuses the whole display for %j', (fault) => {
  expect(parseImMessageSenderDisplay({ ...DISPLAY, ...fault }, 'u1')).toBeUndefined();
});
