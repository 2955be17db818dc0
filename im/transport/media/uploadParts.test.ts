/*
 * Checks how a file is divided into parts, and which parts already at the service are accepted
 * when an upload resumes.
 */
import { validateUploadedParts } from './uploadParts';

const MAX = 8 * 1024 * 1024;
const part = (partNumber: number, sizeBytes: number, etag = 'e') => ({
  partNumber,
  sizeBytes,
  etag,
});

// Ten bytes in parts of four make 4 + 4 + 2: three parts, the last of two bytes.
test.each([
  ['none yet', 10, 4, [], 3],
  ['the shorter last one', 10, 4, [part(3, 2)], 3],
  ['the largest', MAX + 1, MAX, [part(1, MAX)], 2],
])('parts that fit: %s', (_case, total, chunk, parts, count) => {
  expect(validateUploadedParts(total, chunk, parts)).toBe(count);
});

// The same three parts: the third may hold only two bytes, and there is no fourth.
test.each([
  ['too long for the last', [part(3, 4)]],
  ['one beyond the last', [part(4, 4)]],
  ['the same twice', [part(2, 4), part(2, 4)]],
  ['one without a mark', [part(1, 4, '')]],
])('parts that would make another file: %s', (_case, parts) => {
  expect(() => validateUploadedParts(10, 4, parts)).toThrow('MEDIA_UPLOAD_PARTS_INVALID');
});

test.each([
  [0, 4],
  [10, 0],
  [10, 2.5],
  [10, MAX + 1],
])('%d bytes in parts of %d are refused', (total, chunk) => {
  expect(() => validateUploadedParts(total, chunk, [])).toThrow('MEDIA_UPLOAD_SESSION_INVALID');
});
