/*
 * Checks which media descriptions are accepted unchanged, which error each bad one gets, and that
 * a malformed file id fails before any request.
 */
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { httpRequests } from '@/platform/http/http.node';
import { getChatMediaVariants, validatedMedia } from './chatMedia';

const file = `${'0a'.repeat(16)}.jpg`;
const original = { url: `https://${IM_MEDIA_STORAGE_HOST}/a` };
const thumbnail = { url: `https://${IM_MEDIA_CDN_HOST}/a` };
const image = {
  file,
  mediaId: file,
  kind: 'image',
  name: 'a.jpg',
  mimeType: 'image/jpeg',
  sizeBytes: 10,
  variants: { original, thumbnail, screen: null },
};

test('media pass as they are', () => {
  // The very same object comes back, with its null variant; the voice message below does without
  // smaller copies.
  expect(validatedMedia(image)).toBe(image);
  const voice = { ...image, kind: 'audio', variants: { original } };
  expect(validatedMedia(voice)).toBe(voice);
});

// Each row spoils one field of the good image. Every object inherits "toString", so a kind must be
// looked up among own keys; 26,214,401 is one byte more than 25 × 1024 × 1024.
test.each([
  ['VARIANTS', { mediaId: 'other' }],
  ['VARIANTS', { kind: 'toString' }],
  ['VARIANTS', { kind: 'video' }],
  ['VARIANTS', { sizeBytes: 26_214_401 }],
  ['VARIANTS', { variants: { thumbnail } }],
  ['VARIANT_ORIGIN', { variants: { original: thumbnail } }],
  ['VARIANT_ORIGIN', { variants: { original, thumbnail: original } }],
  ['VARIANT_ORIGIN', { variants: { original: { url: 'no address' } } }],
])('refused: %s %j', (code, change) => {
  expect(() => validatedMedia({ ...image, ...change })).toThrow(new Error(`MEDIA_${code}_INVALID`));
});

test('what is no id of a file is not asked for', async () => {
  await expect(getChatMediaVariants(file.toUpperCase())).rejects.toThrow('MEDIA_FILE_INVALID');
  expect(httpRequests).toHaveLength(0);
});
