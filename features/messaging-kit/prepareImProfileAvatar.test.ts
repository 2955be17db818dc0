/*
 * Runs the avatar preparation on the node versions of the file store and the picture editor, where
 * a test sets how many bytes an encoded side takes.
 */
import { fileContents } from '@/platform/files/files.node';
import { knownPictures, setEncodedBytes } from '@/platform/picture-editor/pictureEditor.node';
import { prepareImProfileAvatar } from './prepareImProfileAvatar';

const LIMIT = 131_072;

function prepare(width: number, height: number, bytes: (side: number) => number) {
  knownPictures.set('file:///hill.png', { width, height });
  setEncodedBytes(bytes);
  return prepareImProfileAvatar({ uri: 'file:///hill.png', width, height });
}

// Exactly 131,072 bytes still pass. The noisy picture gives one byte too many at sides 384 and
// 320, so only the attempt at 256 fits.
test.each([
  ['a large picture', 4000, 3000, () => LIMIT],
  ['a noisy one, smaller', 4000, 4000, (side: number) => (side > 256 ? LIMIT + 1 : 1000)],
  ['a small one as it is', 200, 200, () => 1000],
])('%s becomes a small file, and no other one stays', async (_case, width, height, bytes) => {
  const before = fileContents.size;
  const { uri } = await prepare(width, height, bytes);
  expect(fileContents.get(uri)?.length).toBeLessThanOrEqual(LIMIT);
  // One file more than before: what the failed attempts wrote must be gone.
  expect(fileContents.size).toBe(before + 1);
});

test.each([
  ['one that stays too large', 400, 'too-large'],
  ['one without a size', 0, 'invalid-image'],
])('%s is refused', async (_case, side, code) => {
  await expect(prepare(side, side, () => LIMIT + 1)).rejects.toMatchObject({ code });
});
