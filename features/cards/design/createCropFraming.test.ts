/*
 * Checks dragging, pinching and turning through the crop that results from the store, as the crop
 * editor does.
 */
import { resolveUCardBackgroundCrop } from '../records/backgroundImage';
import { createCropFraming } from './createCropFraming';

const PHOTO = { width: 4000, height: 3000 };
const FRAME = 350;

function openFraming(photo = PHOTO) {
  const framing = createCropFraming(photo);
  const crop = () => {
    const { framing: held, rotation } = framing.store.getState();
    return resolveUCardBackgroundCrop(photo.width, photo.height, held, rotation);
  };
  return { ...framing, crop };
}

test('the photo follows the finger and stops at its edge', () => {
  const { zoom, startDrag, crop } = openFraming();
  // Two steps give a zoom of 1.25 × 1.25 = 1.5625, which leaves room to drag.
  zoom('in');
  zoom('in');
  const before = crop();
  const drag = startDrag(FRAME);
  drag({ x: 35, y: 0 });
  // 35 of 350 points is a tenth of the frame, so the crop moves by a tenth of its width.
  expect(crop().originX).toBe(before.originX - Math.round(before.width / 10));
  drag({ x: 10_000, y: 10_000 });
  expect(crop()).toMatchObject({ originX: 0, originY: 0, width: before.width });
});

test('a pinch keeps the photo under the fingers, and ends at the smallest crop', () => {
  const { startPinch, crop } = openFraming();
  const underFingers = (x: number) => crop().originX + (x * crop().width) / FRAME;
  const point = underFingers(200);
  const pinch = startPinch(FRAME, { x: 200, y: 110 });
  pinch({ x: 200, y: 110 }, 2);
  // A precision of -1 allows a difference below 5 pixels, which leaves room for rounding.
  expect(underFingers(200)).toBeCloseTo(point, -1);
  pinch({ x: Number.NaN, y: 110 }, 3);
  pinch({ x: 200, y: 110 }, 100);
  // The NaN step is ignored, and a scale of 100 is cut to the maximum zoom.
  expect(crop().width).toBe(700);
});

test('a turned photo keeps its middle; one that would be too small stays', () => {
  const { turn, crop, zoom } = openFraming();
  zoom('in');
  turn();
  const { originX, originY, width, height, rotation } = crop();
  // The middle (2000, 1500) turns into x = 3000 - 1500 and y = 2000.
  expect([originX + width / 2, originY + height / 2, rotation]).toEqual([1500, 2000, 90]);

  const small = openFraming({ width: 800, height: 500 });
  small.turn();
  expect(small.store.getState()).toMatchObject({ rotation: 0, isTooSmallToTurn: true });
  small.reset();
  expect(small.store.getState().isTooSmallToTurn).toBe(false);
});
