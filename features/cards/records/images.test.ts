/*
 * Checks the geometry of card backgrounds and signatures on plain numbers, without image files.
 * Crops are tried over many photo sizes, zooms and centres for properties that must hold for each;
 * the output sizes and the signature's scaling are compared with worked values.
 */
import {
  initialUCardBackgroundRotation,
  resolveUCardBackgroundCrop,
  UCARD_BACKGROUND_MIN_WIDTH,
  ucardBackgroundOutputSizes,
} from './backgroundImage';
import { fitUCardSignature } from './signatureImage';

/**
 * The smallest landscape photo, odd sizes that provoke rounding, two portraits that have to be
 * turned, and a strip hardly higher than the minimum.
 */
const PHOTOS = [
  [700, 440],
  [701, 441],
  [1999, 1001],
  [440, 700],
  [3000, 4000],
  [5000, 447],
] as const;

test.each(PHOTOS)('a crop of %i × %i lies in the photo and gives itself back', (width, height) => {
  const rotation = initialUCardBackgroundRotation(width, height);
  // A crop is measured in the turned photo, so its bounds swap: 440 × 700 is cropped within 700 ×
  // 440.
  const [right, bottom] = rotation === 0 ? [width, height] : [height, width];
  const widest = resolveUCardBackgroundCrop(width, height, null, rotation);
  // The last zoom is the greatest one for this photo, at which the crop has shrunk to the minimum
  // width.
  for (const zoom of [1, 1.1, 1.25, widest.width / UCARD_BACKGROUND_MIN_WIDTH]) {
    // -50 and 9999 lie outside these photos, so the crop has to be pushed back inside.
    for (const center of [-50, 0.5, 333.3, 9999]) {
      const framing = { centerX: center, centerY: center, zoom };
      const crop = resolveUCardBackgroundCrop(width, height, framing, rotation);
      expect(crop.originX).toBeGreaterThanOrEqual(0);
      expect(crop.originY).toBeGreaterThanOrEqual(0);
      expect(crop.originX + crop.width).toBeLessThanOrEqual(right);
      expect(crop.originY + crop.height).toBeLessThanOrEqual(bottom);
      // Cropping the result again without a framing must take all of it; a rounding that broke the
      // aspect ratio would shave off pixels here.
      const again = resolveUCardBackgroundCrop(crop.width, crop.height, null, 0);
      expect(again).toEqual({ ...crop, originX: 0, originY: 0, rotation: 0 });
    }
  }
});

test('the most that can be zoomed in leaves the smallest crop', () => {
  const { width } = resolveUCardBackgroundCrop(3000, 2000, null, 0);
  const framing = { centerX: 1500, centerY: 1000, zoom: width / UCARD_BACKGROUND_MIN_WIDTH };
  expect(resolveUCardBackgroundCrop(3000, 2000, framing, 0).width).toBe(700);
});

// A width of 1000 yields no 1050, which would enlarge it, and a width of 700 is not listed twice.
test('smaller outputs are tried only where they are smaller', () => {
  const sizes = (width: number, height: number) =>
    ucardBackgroundOutputSizes(resolveUCardBackgroundCrop(width, height, null, 0)).map(
      (size) => size.width,
    );
  expect([sizes(4000, 3000), sizes(1000, 700), sizes(700, 440)]).toEqual([
    [1400, 1050, 700],
    [1000, 700],
    [700],
  ]);
});

test('a photo that is too small either way is refused', () => {
  // 699 is enough for the height but one short of the width of 700, and turning a square does not
  // help.
  expect(() => initialUCardBackgroundRotation(699, 699)).toThrow(
    expect.objectContaining({ reason: 'tooSmall' }),
  );
});

test.each([
  [720, 240, 360, 120],
  [100, 50, 100, 50],
  [10000, 1, 360, 1],
  [1080, 1920, 67, 120],
])('a signature of %i × %i is drawn as %i × %i', (width, height, toWidth, toHeight) => {
  expect(fitUCardSignature(width, height)).toEqual({ width: toWidth, height: toHeight });
});
