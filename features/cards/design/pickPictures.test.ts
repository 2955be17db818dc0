import { files } from '@/platform/files/files';
import { setPickedImage } from '@/platform/media/media.node';
import {
  drawnPictures,
  knownPictures,
  setEncodedBytes,
} from '@/platform/picture-editor/pictureEditor.node';
import { resolveUCardBackgroundCrop } from '../records/backgroundImage';
import { pickUCardDesignBackground } from './pickBackground';
import { pickUCardDesignSignature } from './pickSignature';

const COPY = `${files.cacheDirectory}ImagePicker/photo.jpg`;
const OWN = 'file:///pictures/photo.jpg';

/**
 * Writes a file, registers its pixel size with the editor and makes it the next pick; `sizes` are
 * the byte counts that the picker reports, and an empty list means that it knows none.
 */
async function offer(uri: string, width: number, height: number, sizes = [5000]): Promise<void> {
  await files.writeText(uri, 'a photo');
  knownPictures.set(uri, { width, height });
  setPickedImage({ uri, width, height, sizes });
}

beforeEach(() => {
  drawnPictures.length = 0;
  setEncodedBytes(() => 1000);
});

test('a photo is cut at full size, in the first size and quality that the service takes', async () => {
  await offer(COPY, 4000, 3000);
  const photo = await pickUCardDesignBackground();
  if (!photo) throw new Error('No photo');
  expect([photo.width, photo.height]).toEqual([4000, 3000]);

  const tried: string[] = [];
  setEncodedBytes((width, quality) => {
    tried.push(`${width} ${quality}`);
    // Bytes depend on the attempt: only below 1400 wide and below quality 0.9 does the result drop
    // to 500,000, which is accepted, while 500,001 is one byte too many.
    return width < 1400 && quality < 0.9 ? 500_000 : 500_001;
  });
  const crop = resolveUCardBackgroundCrop(4000, 3000, null, 90);
  const background = await photo.renderCrop(crop);
  expect(background.uri).toMatch(/^data:image\/jpeg;base64,/);
  // At 1400 wide all four qualities fail; at 1050 the first one, 0.9, isn't below 0.9 and fails
  // too, so 0.8 is the first that passes.
  expect(tried).toEqual(['1400 0.9', '1400 0.8', '1400 0.7', '1400 0.6', '1050 0.9', '1050 0.8']);

  // A cut 20 pixels narrower no longer agrees with what the framing rules give for its size, so it
  // is refused.
  await expect(photo.renderCrop({ ...crop, width: crop.width - 20 })).rejects.toMatchObject({
    reason: 'invalid',
  });
  photo.release();
  await expect(photo.renderCrop(crop)).rejects.toMatchObject({ reason: 'invalid' });
  expect(drawnPictures.every((picture) => picture.isReleased)).toBe(true);
  expect(await files.readSize(COPY)).toBeNull();
});

test('a photo that is given up while it is cut stays until that has ended', async () => {
  await offer(COPY, 1400, 880);
  const photo = await pickUCardDesignBackground();
  // Not awaited, so that the release on the next line falls into the running render.
  const render = photo?.renderCrop(resolveUCardBackgroundCrop(1400, 880, null, 0));
  photo?.release();
  expect(await files.readSize(COPY)).not.toBeNull();
  await expect(render).rejects.toMatchObject({ reason: 'invalid' });
  expect(await files.readSize(COPY)).toBeNull();
});

test.each([
  ['without a known size', 1400, 880, [], 'invalid'],
  ['of too many bytes', 1400, 880, [20 * 1_048_576 + 1], 'tooLarge'],
  ['of too many pixels', 6000, 5000, [5000], 'tooLarge'],
  ['that is too small', 600, 400, [5000], 'tooSmall'],
])(
  'a photo %s is refused, and only the copy removed',
  async (_name, width, height, sizes, reason) => {
    await offer(COPY, width, height, sizes);
    await expect(pickUCardDesignBackground()).rejects.toMatchObject({ reason });
    expect(await files.readSize(COPY)).toBeNull();
    await offer(OWN, width, height, sizes);
    await expect(pickUCardDesignBackground()).rejects.toMatchObject({ reason });
    expect(await files.readSize(OWN)).not.toBeNull();
  },
);

test('a signature fits its box, and the user keeps the picture', async () => {
  await offer(OWN, 1000, 1000);
  expect(await pickUCardDesignSignature()).toMatchObject({
    uri: expect.stringMatching(/^data:image\/png;base64,/),
  });
  // The last picture drawn is the resized one: 1000 × 1000 comes down to 120 × 120.
  expect(drawnPictures.at(-1)).toMatchObject({ width: 120, height: 120, isReleased: true });
  expect(await files.readSize(OWN)).not.toBeNull();
  setEncodedBytes(() => 200_001);
  await expect(pickUCardDesignSignature()).rejects.toMatchObject({ reason: 'tooLarge' });
});
