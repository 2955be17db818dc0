/*
 * Checks what becomes of a picked file before it is sent: pictures are encoded, films transcoded,
 * and what is too large is refused. Files live in a map in memory, so its keys tell which ones are
 * left at the end. The source must survive in every case, joined at most by the file that is
 * returned.
 */
import { type ImAttachment, MIB } from '@/im/model/attachmentPolicy';
import { fileContents } from '@/platform/files/files.node';
import { setVideoCompressor } from '@/platform/media/loadVideoCompressor.node';
import type { VideoCompressorOptions } from '@/platform/media/types';
import { knownPictures, setEncodedBytes } from '@/platform/picture-editor/pictureEditor.node';
import { prepareChatAttachment } from './prepareChatAttachment';

const SOURCE = 'file:///picked/source';
const always = () => true;

/**
 * Puts a file of that many bytes at `SOURCE`; the attachment itself states no size.
 */
function pick(size: number, attachment: Partial<ImAttachment>): ImAttachment {
  fileContents.set(SOURCE, new Uint8Array(size));
  return { kind: 'image', uri: SOURCE, ...attachment };
}

beforeEach(() => {
  // Leftovers of an earlier test would otherwise turn up in the lists of keys.
  fileContents.clear();
  knownPictures.set(SOURCE, { width: 4000, height: 6000 });
  // Without a compressor a film can only go as it is; the tests of transcoding set their own.
  setVideoCompressor(null);
});

// A row holds the encoded size of each attempt in MiB, the dimensions the attachment claims, and
// those expected. In the second row two attempts are refused, and the third, 1600 high, is 4000 ×
// 1600 / 6000 = 1067 wide.
test.each([
  ['small at once', [1.5], { width: 4000, height: 6000 }, { width: 1707, height: 2560 }],
  ['small at last', [3, 2.5, 2.25], { width: 4000, height: 6000 }, { width: 1067, height: 1600 }],
  ['small already', [1], { width: 1200, height: 900 }, { width: 1200, height: 900 }],
  ['of a size nobody knows', [1], {}, { width: 2560, height: 1920 }],
])('a picture that is %s goes out as JPEG', async (_name, sizes, told, sent) => {
  // The landscape rows need a landscape source. At 1200 × 900, the full width of 2560 gives a
  // height of 1920.
  if (sent.width >= sent.height) knownPictures.set(SOURCE, { width: 1200, height: 900 });
  const left = [...sizes];
  setEncodedBytes(() => (left.shift() ?? 0) * MIB);
  const picture = pick(20 * MIB, { name: 'photo.heic', ...told });
  const prepared = await prepareChatAttachment(picture, always);
  expect(prepared).toMatchObject({ ...sent, name: 'photo.jpg', mimeType: 'image/jpeg' });
  // The last size in the row is the one kept, so no attempt was skipped.
  expect(prepared.size).toBe((sizes.at(-1) ?? 0) * MIB);
  // The refused attempts must have been deleted by now.
  expect([...fileContents.keys()]).toEqual([SOURCE, prepared.uri]);
});

test.each<[string, number, Partial<ImAttachment>, number | undefined, string]>([
  ['a picture that stays too large', 20, {}, undefined, 'social.mediaCompressionFailed'],
  ['a large original', 12, { original: true }, undefined, 'social.mediaImageSizeExceeded'],
  ['a document over the limit', 30, { kind: 'file' }, 25, 'social.mediaUploadSizeExceeded'],
  [
    'a film that can only go as it is',
    60,
    { kind: 'video', duration: 9 },
    undefined,
    'social.mediaVideoSizeExceeded',
  ],
  ['an empty file', 0, { kind: 'file' }, undefined, 'social.mediaUnavailable'],
])('%s is refused, and leaves no other file', async (_name, mib, attachment, limit, message) => {
  // No attempt gets below 11 MiB, so the picture in the first row runs out of encodings.
  setEncodedBytes(() => 11 * MIB);
  const picked = pick(mib * MIB, attachment);
  // An absent limit stays undefined this way instead of becoming NaN.
  await expect(prepareChatAttachment(picked, always, limit && limit * MIB)).rejects.toThrow(
    message,
  );
  expect([...fileContents.keys()]).toEqual([SOURCE]);
});

// At 990,481 bits a second, 300 seconds come to about 37 MB. The same total spread over 60 seconds
// would allow some 4.95 million bits a second, yet 2,000,000 is expected.
test.each([
  [300, 990_481],
  [60, 2_000_000],
])('a film of %i seconds is transcoded at %i bits a second', async (duration, bitrate) => {
  let asked: VideoCompressorOptions | undefined;
  setVideoCompressor({
    compress: async (_uri, options) => {
      asked = options;
      fileContents.set('file:///cache/new.mp4', new Uint8Array(MIB));
      return 'file:///cache/new.mp4';
    },
    cancelCompression: () => {},
  });
  const film = pick(200 * MIB, { kind: 'video', name: 'film.mov', duration });
  const prepared = await prepareChatAttachment(film, always);
  expect(asked).toMatchObject({ bitrate, maxSize: 1280 });
  // The name takes the new extension, and the size is that of the new file, not of the 200 MiB
  // source.
  expect(prepared).toMatchObject({ uri: 'file:///cache/new.mp4', name: 'film.mp4', size: MIB });
});

test('once nobody waits for it, a transcoding is called off and its file removed', async () => {
  let isWanted = true;
  const cancelled: string[] = [];
  setVideoCompressor({
    compress: async (_uri, { getCancellationId }, onProgress) => {
      // Calling off needs this id, so it is handed over before the film stops being wanted.
      getCancellationId('film-1');
      onProgress(0.1);
      isWanted = false;
      // The first progress after that moment, and the chance to notice that nobody waits any more.
      onProgress(0.2);
      // The compressor delivers its file in spite of being called off, so the file has to be
      // removed afterwards.
      fileContents.set('file:///cache/new.mp4', new Uint8Array(MIB));
      return 'file:///cache/new.mp4';
    },
    cancelCompression: (id) => cancelled.push(id),
  });
  const film = pick(MIB, { kind: 'video', duration: 9 });
  await expect(prepareChatAttachment(film, () => isWanted)).rejects.toThrow('IDENTITY_STALE');
  // The id appears once: the transcoding is called off a single time.
  expect([cancelled, [...fileContents.keys()]]).toEqual([['film-1'], [SOURCE]]);
});
