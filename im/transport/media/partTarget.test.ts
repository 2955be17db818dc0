/*
 * Checks that the service's answer about where to put a part is accepted only when it matches the
 * part asked for, and that its address, length and headers are each checked with an error of their
 * own.
 */
import { IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { readPartTarget } from './partTarget';

const part = { uploadId: 'u', partNumber: 2, length: 6 };
const uploadUrl = `https://${IM_MEDIA_STORAGE_HOST}/u/2?signature=secret`;
const target = { uploadUrl, uploadId: 'u', partNumber: 2, method: 'PUT' };

test('the signed headers go along, and the length', () => {
  // Headers ignores the case of names, so the given length and the one set by the code end up as
  // one entry.
  const headers = { 'Content-Type': 'image/png', 'X-Amz-Meta-1': 'a', 'CONTENT-LENGTH': '6' };
  const read = readPartTarget({ ...target, headers }, part);
  expect(read.url).toBe(uploadUrl);
  expect(Object.fromEntries(read.headers)).toEqual({
    'content-length': '6',
    'content-type': 'image/png',
    'x-amz-meta-1': 'a',
  });
});

// Each row changes one field of a good target. The last shows that the bare prefix "x-amz-" is not
// enough: a name must follow it.
test.each([
  ['TARGET', { method: 'POST' }],
  ['TARGET', { partNumber: 1 }],
  ['TARGET', { uploadId: 'v' }],
  ['TARGET', { uploadUrl: uploadUrl.replace('https', 'http') }],
  ['TARGET', { uploadUrl: uploadUrl.replace('https://', 'https://me:me@') }],
  ['TARGET', { uploadUrl: `${uploadUrl}#a` }],
  ['TARGET', { uploadUrl: 'https://elsewhere.example/?signature=secret' }],
  ['TARGET', { uploadUrl: 'https://[?signature=secret' }],
  ['LENGTH', { headers: { 'content-length': '5' } }],
  ['HEADERS', { headers: { Authorization: 'Bearer a' } }],
  ['HEADERS', { headers: { 'x-amz-': 'a' } }],
])('refused, without a word of the address: %s %j', (code, change) => {
  // Given an Error, toThrow compares the whole message, so an address added to it would fail the
  // test.
  const read = () => readPartTarget({ ...target, ...change }, part);
  expect(read).toThrow(new Error(`MEDIA_UPLOAD_${code}_INVALID`));
});
