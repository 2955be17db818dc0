/*
 * Pins the limits for attachments at their edges, the encodings chosen to stay within them, and
 * the reading of media metadata. An expected undefined means accepted in the policy checks, but a
 * value left out in the metadata checks.
 */
import {
  attachmentPolicyError,
  attachmentSizeError,
  imageUploadEncoding,
  MIB,
  videoUploadEncoding,
} from './attachmentPolicy';
import { parseNativeImMediaMetadata } from './mediaMetadata';

// The same 100 MiB file is refused as a source, where 50 MiB is the limit, yet passes as received,
// where it is 300 MiB.
test.each([
  ['image', 10 * MIB, undefined, 'upload', undefined],
  ['image', 10 * MIB + 1, undefined, 'upload', 'social.mediaImageSizeExceeded'],
  ['image', 25 * MIB, undefined, 'source', undefined],
  ['file', 100 * MIB, undefined, 'source', 'social.mediaFileSizeExceeded'],
  ['file', 100 * MIB, undefined, 'received', undefined],
  ['file', 0, undefined, 'upload', 'social.mediaUnavailable'],
  ['file', 1.5, undefined, 'upload', 'social.mediaUnavailable'],
  ['video', 1, 300, 'upload', undefined],
  ['video', 1, 300.5, 'upload', 'social.mediaVideoDurationExceeded'],
  ['video', 1, undefined, 'received', 'social.mediaVideoDurationUnavailable'],
  ['voice', 1, undefined, 'upload', 'social.mediaVoiceDurationUnavailable'],
  ['voice', 1, 61, 'upload', 'social.mediaVoiceDurationExceeded'],
  ['voice', 1, undefined, 'received', undefined],
] as const)('%s of %d bytes and %s s, %s: %s', (kind, size, duration, stage, error) => {
  expect(attachmentPolicyError(kind, size, duration, stage)).toBe(error);
});

test('an unknown size passes the first look, a large one does not', () => {
  expect(attachmentSizeError('file', undefined)).toBeUndefined();
  expect(attachmentSizeError('file', 51 * MIB)).toBe('social.mediaFileSizeExceeded');
});

test('encodings fit the upload', () => {
  // Attempts count from 0 and there are three encodings, so 3 is the first without one.
  expect(imageUploadEncoding(3)).toBeUndefined();
  expect(videoUploadEncoding(10).bitrate).toBe(2_000_000);
  // The 100 MiB are lowered to the 50 MiB limit: 52,428,800 × 0.8 × 8 = 335,544,320 bits, over 300
  // s about 1,118,481 a second, less 128,000 for sound.
  expect(videoUploadEncoding(300, 100 * MIB).bitrate).toBe(990_481);
});

// Broken JSON still gives an object, with both fields undefined.
test.each([
  ['{"kind":"zant.video","duration":3,"originalName":" a.mp4 "}', 'a.mp4', 3],
  ['{"kind":"zant.video","duration":0,"originalName":" "}', undefined, undefined],
  ['{"duration":3}', undefined, undefined],
  ['null', undefined, undefined],
  ['{', undefined, undefined],
])('reads the metadata %s', (extra, originalName, videoDuration) => {
  expect(parseNativeImMediaMetadata(extra)).toEqual({ originalName, videoDuration });
});
