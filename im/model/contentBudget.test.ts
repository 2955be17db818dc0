/*
 * Checks the size estimate for message content: exact figures, a comparison with real JSON, and
 * the error at each limit.
 */
import { transportContentBytes } from './contentBudget';

const nested = (levels: number): unknown => (levels === 0 ? 'deep' : { a: nested(levels - 1) });

// For { content: 'abc' }: 2 for the braces, 9 for the quoted key, 2 for its punctuation and 5 for
// the quoted value make 18.
test.each([
  [{ content: 'abc' }, 18],
  [{ a: 1 }, 31],
  [{ x: [1, true, null] }, 46],
  [{ a: '漢' }, 12],
  [{ a: '😀' }, 13],
  [{ a: '\ud83d' }, 15],
  [{ a: '\n' }, 15],
  [{ a: undefined }, 7],
])('estimates %j', (content, bytes) => {
  expect(transportContentBytes(content)).toBe(bytes);
});

test('the estimate covers the real text', () => {
  const content = { 'k"ey': ['é\u0001\\', '漢字😀\udc00', -1.234567890123456e-300, { b: false }] };
  const bytes = Buffer.byteLength(JSON.stringify(content));
  expect(transportContentBytes(content)).toBeGreaterThanOrEqual(bytes);
});

test('takes content up to its limits', () => {
  // The 9 bytes are 2 for the braces, 3 for the key, 2 for its punctuation and 2 for the text's
  // quotes.
  const text = 'a'.repeat(65_536 - 9);
  const shared = { a: 1 };
  expect(transportContentBytes({ a: text })).toBe(65_536);
  // One object may occur twice side by side; only an object inside itself is refused.
  expect(transportContentBytes({ list: [shared, shared] })).toBeGreaterThan(0);
  expect(transportContentBytes(nested(8))).toBeGreaterThan(0);
  expect(() => transportContentBytes({ a: `${text}a` })).toThrow('IM_CONTENT_TOO_LARGE');
  expect(() => transportContentBytes(nested(9))).toThrow('IM_CONTENT_STRUCTURE_LIMIT');
  // The object, the list and 2047 numbers make 2049 nodes, one above the limit, while the bytes
  // still fit.
  expect(() => transportContentBytes({ a: Array(2047).fill(1) })).toThrow(
    'IM_CONTENT_STRUCTURE_LIMIT',
  );
});

test('refuses what is no plain data', () => {
  const circle: Record<string, unknown> = {};
  circle.self = circle;
  const refused = [[1], null, circle, { a: new Date() }, { a: new Map() }, { a: Number.NaN }];
  for (const content of refused) {
    expect(() => transportContentBytes(content)).toThrow('IM_CONTENT_INVALID');
  }
});
